// What is held, what it cost, what it brought, and what a part of it would sell for.
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { listed } from '../tool.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import type { Period } from '../words/spans.ts';
import { allOwned, coinsBeside, countedName, quantityOf, type Thing } from './estate.ts';
import { change } from './market.ts';
import { isUnlisted } from './subjects.ts';
import { meantBy } from './sums.ts';
import { type Asked, sumOf, type Tell, type Told, told } from './told.ts';

/**
 * Turns the things a question is about into sentences in Persian, English and Arabic about worth,
 * area, gain, cost, purchase dates and possible sales. An answerer gets the basis, the things and
 * the frame of the question, and wraps its text with told; where it has nothing to say it may
 * return undefined. Amounts stay in rials through the arithmetic and are formatted by
 * money.ofRials at the end. worthText is the shared sentence on which several answerers fall back,
 * and a time in the frame sends gain to change and cost to costThen. Nothing here writes a record.
 */
const mostCounted = 100;

/** "۳ واحد «ربع‌سکه»، هر کدام …، روی هم …". */
export function worthText(basis: Basis, thing: Thing): string {
  const { t, money } = basis;
  const { name, quantity, worth } = thing;
  // Must come before the unit price below, which divides by the quantity.
  if (quantity === 0) return t(`«${name}» ثبت نکرده‌ای.`, `You have recorded no “${name}”.`, `لم تسجّل «${name}».`);
  if (worth === null) {
    return t(
      `قیمت «${name}» ثبت نشده، برای همین در جمع دارایی‌ها حساب نمی‌شود. در صفحه‌ی خودش می‌توانی قیمتش را بنویسی.`,
      `Nobody recorded what “${name}” is worth, so it does not count among your assets. You can write it on its page.`,
      `لم تُسجَّل قيمة «${name}»، لذلك لا تُحسب ضمن أصولك. يمكنك كتابتها في صفحتها.`,
    );
  }
  const sum = money.ofRials(worth);
  // A price per square metre needs a positive area, which also keeps the division from a zero. A
  // worth of 3 billion over 300 metres gives 10 million a metre.
  const metre = thing.area > 0 ? money.ofRials(worth / thing.area) : '';
  if (!thing.isTraded)
    return t(
      `«${name}» حدود ${sum} می‌ارزد${metre && `؛ متری ${metre}`}.`,
      `“${name}” is worth about ${sum}${metre && `, ${metre} a square metre`}.`,
      `يساوي «${name}» نحو ${sum}${metre && `؛ المتر بـ${metre}`}.`,
    );
  const [held, each] = [countedName(basis, thing, quantity), money.ofRials(worth / quantity)];
  // With a single piece the unit price would repeat the sum, and from 100 on it is left out. Three
  // coins worth 300 million add "100 million each"; 100 grams or more tell the sum alone.
  const isMany = quantity > 1 && quantity < mostCounted;
  const [fa, en, ar] = isMany
    ? [`، هر ${thing.unit === 'gram' ? 'گرم' : 'کدام'} ${each}`, `, ${each} each`, `، ${each} للواحد`]
    : ['', '', ''];
  return t(
    `${held} داری که الان ${sum} می‌ارزد${fa}.`,
    `You hold ${held}, worth ${sum} now${en}.`,
    `لديك ${held} بقيمة ${sum} الآن${ar}.`,
  );
}

/**
 * Decides by the word alone whether something is said to belong to a person: a relative or a given
 * name.
 */
const isOwner = (word: string) => isRelative(word) || isGivenName(word);

/**
 * One thing gets its full sentence, several get a headline and a list with the sentence of each.
 * The notes about jewellery and about a person's share explain why a traded thing is answered with
 * the whole holding, and are put before the text only when one thing is meant.
 */
export const worth: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  const [one, ...others] = things;
  if (!one) return;
  // "طلاهای مامانم": nobody writes down whose it is.
  const isOfSomebody = one.isTraded && frame.subjects.some(({ to }) => isOwner(frame.reading.words[to]?.word ?? ''));
  const said = frame.reading.words.map(({ word }) => word);
  const isJewel = one.isTraded && frame.subjects.some((subject) => subject.isJewel || isUnlisted(said, subject.from));
  // Jewellery goes first: where both a piece of jewellery and an owner are named, only the note
  // about the weight is told.
  const apart = isJewel
    ? t('وزنش جدا ثبت نشده. همه‌ی طلا: ', 'Its weight is not recorded. All the gold: ', 'وزنه غير مسجل. كل الذهب: ')
    : isOfSomebody
      ? t('جدا به نام کسی ثبت نشده. همه‌اش: ', 'It is not recorded by person. All of it: ', 'غير مسجل باسم أحد. الكل: ')
      : '';
  if (others.length === 0)
    return told(apart + worthText(basis, one) + (frame.signs.has('all') ? coinsBeside(basis, one) : ''), things);
  const total = money.ofRials(sumOf(things.map((thing) => thing.worth)));
  // toSorted sorts a copy, so the list below keeps the order in which the things came. A thing
  // without a recorded worth counts as 0 here and cannot pass one that has a positive worth.
  const [first] = things.toSorted((a, b) => (b.worth ?? 0) - (a.worth ?? 0));
  const head =
    frame.want === 'dearer'
      ? t(`«${first!.name}» بیشتر می‌ارزد.`, `“${first!.name}” is worth more.`, `«${first!.name}» يساوي أكثر.`)
      : t(`روی هم ${total} می‌ارزد.`, `Altogether it is worth ${total}.`, `تساوي مجتمعة ${total}.`);
  return told([head, listed(things.map((thing) => worthText(basis, thing)))].join('\n\n'), things);
};

/** "زمینمون چند متره" */
export const area: Tell = ({ basis: { t, language }, things }) => {
  // Things without an area are dropped from the text and from what told receives. If none is left,
  // the answer is undefined rather than an empty sentence.
  const known = things.filter((thing) => thing.area > 0);
  const lines = known.map(({ name, area: size }) => {
    const much = formatNumber(size, { language });
    return t(`«${name}» ${much} متر است.`, `“${name}” has ${much} square metres.`, `مساحة «${name}» ${much} مترًا.`);
  });
  return known.length > 0 ? told(lines.join(' '), known, 'list_properties') : undefined;
};

/**
 * Goes over all that allOwned gives, whatever things were asked about, and passes told an empty
 * list of things. Entries without a recorded worth still get a line, with words in place of the
 * sum.
 */
export const list: Tell = ({ basis }) => {
  const { t, money } = basis;
  const all = allOwned(basis);
  if (all.length === 0) return;
  const unknown = t('قیمتش ثبت نشده', 'its worth is not recorded', 'قيمته غير مسجلة');
  const lines = all.map((thing) => {
    const held = thing.isTraded ? ` (${quantityOf(basis, thing, thing.quantity)})` : '';
    return `${thing.name}${held}: ${thing.worth === null ? unknown : money.ofRials(thing.worth)}`;
  });
  const total = money.ofRials(sumOf(all.map((thing) => thing.worth)));
  return told(
    [t(`روی هم ${total} می‌ارزد.`, `Altogether it is worth ${total}.`, `تساوي مجتمعة ${total}.`), listed(lines)].join(
      '\n\n',
    ),
    [],
  );
};

/**
 * Shared by gainText and cost, for a thing that is held but has no purchase price.
 */
const unpriced = ({ t }: Basis, { name }: Thing) =>
  t(`قیمت خرید «${name}» ثبت نشده است.`, `Nobody recorded what “${name}” cost.`, `لم يُسجَّل سعر شراء «${name}».`);

/** "۱۶۲ میلیون سود (۸۲٪)" */
export function gainText(basis: Basis, thing: Thing): string {
  const { t, money, language } = basis;
  const { name, gain, percent } = thing;
  // Without a gain there are two cases: a thing that is held lacks its purchase price, while for a
  // quantity of 0 worthText says that nothing is recorded.
  if (gain === null) return thing.quantity > 0 ? unpriced(basis, thing) : worthText(basis, thing);
  // The sign is taken off because the sentence itself says gained or lost. A gain of -20 million
  // is told as "lost 20 million". A missing percent is shown as 0.
  const [sum, part] = [money.ofRials(Math.abs(gain)), formatPercent(Math.abs(percent ?? 0), language)];
  // A gain of exactly 0 takes the first sentence.
  return gain >= 0
    ? t(
        `«${name}» از خرید تا حالا ${sum} سود داده است (${part}).`,
        `“${name}” gained ${sum} since you bought it (${part}).`,
        `حقق «${name}» ربحًا قدره ${sum} منذ الشراء (${part}).`,
      )
    : t(
        `«${name}» از خرید تا حالا ${sum} ضرر داده است (${part}).`,
        `“${name}” lost ${sum} since you bought it (${part}).`,
        `خسر «${name}» ${sum} منذ الشراء (${part}).`,
      );
}

export const gain: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  if (things.length === 0) return;
  // With a period in the question it is no longer about the gain since purchase, so change answers
  // instead.
  if (frame.time) return change({ basis, things, frame });
  // Only known gains enter the headline and its total; things without one still get their own
  // sentence from gainText.
  const known = things.filter((thing) => thing.gain !== null);
  // The highest gain wins, and among losses the smallest: -5 million stands before -20 million.
  const [best] = known.toSorted((one, other) => (other.gain ?? 0) - (one.gain ?? 0));
  const isCompared = frame.signs.has('or') || /بیشتر|کمتر|کدوم|کدام/.test(frame.reading.text);
  const total = money.ofRials(sumOf(known.map((thing) => thing.gain)), { signed: true });
  // A headline needs at least two known gains, since with one it would only repeat the sentence
  // below. It names the best thing for a comparison and the signed total otherwise.
  const head =
    known.length < 2 || !best
      ? ''
      : isCompared
        ? t(`«${best.name}» بیشتر.`, `“${best.name}” more.`, `«${best.name}» أكثر.`)
        : t(`روی هم ${total}.`, `${total} altogether.`, `${total} إجمالًا.`);
  return told([head, ...things.map((thing) => gainText(basis, thing))].filter(Boolean).join(' '), things);
};

/** "زنجیری که شهریور خریدم گرمی چند افتاد" */
function costThen(basis: Basis, thing: Thing, { from, to, name: when }: Period): Told {
  const { t, money, recordsOf, rates } = basis;
  // The period includes its start and excludes its end, so a purchase right at the boundary
  // belongs to one period only. A missing date is left out, and so is an unreadable one, because
  // NaN fails both comparisons.
  const isThen = (day: string | null) => day !== null && Date.parse(day) >= +from && Date.parse(day) < +to;
  const bought = recordsOf('daraei', DaraeiKarbari).filter(
    ({ daraeiTypeId, tarikhKharid }) => daraeiTypeId === thing.id && isThen(tarikhKharid),
  );
  const quantity = sumOf(bought.map(({ meghdar }) => Number(meghdar)));
  // Each purchase is converted from its own currency before adding, since the records may differ
  // in currency.
  const paid = sumOf(
    bought.map(({ mablaghKharid, kharidCurrencyId }) => rates.inRials(Number(mablaghKharid), kharidCurrencyId)),
  );
  const { name } = thing;
  // Keeps the unit price below from dividing by 0. Purchases whose prices add up to 0 get this
  // same answer.
  if (quantity === 0 || paid === 0)
    return told(
      t(
        `${when} خریدی از «${name}» ثبت نشده است.`,
        `${when}: no purchase of “${name}” is recorded.`,
        `${when}: لا شراء مسجل من «${name}».`,
      ),
      [thing],
    );
  // The unit price is weighted by quantity: 2 coins for 50 million and 3 for 100 million make 5
  // for 150 million, so 30 million each.
  const [much, sum, each] = [countedName(basis, thing, quantity), money.ofRials(paid), money.ofRials(paid / quantity)];
  return told(
    t(
      `${when} ${much} را ${sum} خریدی، هر ${thing.unit === 'gram' ? 'گرم' : 'کدام'} ${each}.`,
      `${when}: you bought ${much} for ${sum}, ${each} each.`,
      `${when}: اشتريت ${much} بـ${sum}، ${each} للواحد.`,
    ),
    [thing],
  );
}

/** "سکه‌ها رو چند خریدیم": each kind for itself. */
const ofEach =
  (tell: Tell): Tell =>
  (asked) => {
    const { things } = asked;
    // An empty list also goes straight through, so the wrapped function must still check for a
    // missing thing.
    if (things.length < 2) return tell(asked);
    const each = things.flatMap((thing) => tell({ ...asked, things: [thing] }) ?? []);
    // All or nothing: if one thing has no answer, the whole is undefined, so that no thing is
    // silently left out. Only the texts are carried over; other fields of the single answers are
    // dropped.
    return each.length === things.length ? told(each.map(({ text }) => text).join('\n\n'), things) : undefined;
  };

/**
 * ofEach hands over at most one thing, which is why only the first is read. A period is answered
 * from the purchase records by costThen, otherwise the stored cost of the thing is used.
 */
export const cost: Tell = ofEach(({ basis, things, frame }) => {
  const { t, money } = basis;
  const [thing] = things;
  if (!thing) return;
  if (frame.time) return costThen(basis, thing, frame.time);
  // "چند خریدیم و الان چنده"
  const present = frame.signs.has('now') ? worthText(basis, thing) : '';
  // Checks for null and not for falsiness, so a cost of 0 is still told as a price. A thing no
  // longer held gets the sentence of worthText instead.
  if (thing.cost === null)
    return told(
      thing.quantity > 0 ? [unpriced(basis, thing), present].join(' ').trim() : worthText(basis, thing),
      things,
    );
  const sum = money.ofRials(thing.cost);
  const { name } = thing;
  // The average is told for traded things only, and left out when it is missing or 0.
  const each = thing.isTraded && thing.average ? money.ofRials(thing.average) : '';
  const [fa, en, ar] = each
    ? [
        `؛ میانگین هر ${thing.unit === 'gram' ? 'گرم' : 'واحد'} ${each}`,
        `; ${each} each on average`,
        `؛ بمعدل ${each} للواحد`,
      ]
    : ['', '', ''];
  const text = t(
    `«${name}» را ${sum} خریدی${fa}.`,
    `You paid ${sum} for “${name}”${en}.`,
    `اشتريت «${name}» بـ${sum}${ar}.`,
  );
  return told([text, present].join(' ').trim(), things);
});

export const whenBought: Tell = ofEach(({ basis, things, frame }) => {
  const { t, language, money } = basis;
  const [thing] = things;
  if (!thing) return;
  // Newest first, so the head is the latest purchase and the end of the rest is the earliest. With
  // purchases in 1400, 1401 and 1402, last is 1402 and before.at(-1) is 1400.
  const [last, ...before] = thing.bought.toSorted((one, other) => Date.parse(other) - Date.parse(one));
  const { name } = thing;
  if (!last)
    return told(
      t(
        `تاریخ خرید «${name}» ثبت نشده است.`,
        `Nobody recorded when “${name}” was bought.`,
        `لم يُسجَّل تاريخ شراء «${name}».`,
      ),
      things,
    );
  const day = formatJalaliDateLong(last, language);
  const first = before.length > 0 ? formatJalaliDateLong(before.at(-1)!, language) : '';
  // One is added because the latest purchase was taken out of before.
  const times = formatNumber(before.length + 1, { language });
  // "سکه‌ها رو کی خریدیم چقد دادیم"
  const sum = frame.signs.has('howMuch') && thing.cost ? money.ofRials(thing.cost) : '';
  const paid = sum && t(` برایش ${sum} دادی.`, ` You paid ${sum}.`, ` دفعت ${sum}.`);
  const text = first
    ? t(
        `«${name}» را ${times} بار خریدی؛ اولین بار ${first} و آخرین بار ${day}.`,
        `You bought “${name}” ${times} times, first on ${first} and last on ${day}.`,
        `اشتريت «${name}» ${times} مرات؛ أولها ${first} وآخرها ${day}.`,
      )
    : t(`«${name}» را ${day} خریدی.`, `You bought “${name}” on ${day}.`, `اشتريت «${name}» في ${day}.`);
  return told(`${text}${paid}`, things);
});

/** "باغ پدری رو چند حساب کردی" and "با کسر طلافروش": where the figures come from. */
export const fees: Tell = ({ basis, things }: Asked) => {
  const { t } = basis;
  // Things not held are left out, as worthText would add that none is recorded. The general
  // explanation is told even when nothing remains.
  const own = things.filter(({ quantity }) => quantity > 0);
  const head = t(
    'نه، قیمت‌ها قیمت روز بازار است؛ کسری طلافروش و اجرت ساخت از آن کم نشده، پس موقع فروش کمی کمتر می‌گیری.',
    'No. These are market prices: what a jeweller keeps and what the making cost are not taken off, so a sale brings a little less.',
    'لا، هذه أسعار السوق؛ لم يُخصم منها ما يأخذه الصائغ ولا أجرة الصياغة، فستحصل عند البيع على أقل قليلًا.',
  );
  return told([head, ...own.map((thing) => worthText(basis, thing))].join(' '), things, 'get_market_prices');
};

/** "مشتری ۲ و ۶۰۰ میده، چقد سوده": held against what it cost. */
export const soldGain: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  const [thing, ...others] = things;
  // A comparison needs one single thing with a cost; a missing cost or one of 0 gives no answer.
  if (!thing?.cost || others.length > 0) return;
  const { worth: present, cost: paid, name } = thing;
  const [offer, ...more] = meantBy(frame, () => present ?? paid);
  // More than one possible offer is left unanswered rather than choosing between them.
  if (!offer || more.length > 0) return;
  // The difference loses its sign because the sentence says more or less: an offer of 2.6 billion
  // against a cost of 2 billion gives "600 million more". An offer equal to the cost is told as 0
  // more.
  const [sum, was, rest] = [offer, paid, Math.abs(offer - paid)].map((rials) => money.ofRials(rials));
  const [fa, en, ar] = present
    ? [
        ` ارزش ثبت‌شده‌اش ${money.ofRials(present)} است.`,
        ` It is recorded as worth ${money.ofRials(present)}.`,
        ` قيمته المسجلة ${money.ofRials(present)}.`,
      ]
    : ['', '', ''];
  return told(
    offer >= paid
      ? t(
          `اگر «${name}» را ${sum} بفروشی، ${rest} بیشتر از قیمت خرید (${was}) می‌گیری.${fa}`,
          `If you sell “${name}” for ${sum}, you get ${rest} more than you paid (${was}).${en}`,
          `إن بعت «${name}» بـ${sum} تحصل على ${rest} أكثر مما دفعت (${was}).${ar}`,
        )
      : t(
          `اگر «${name}» را ${sum} بفروشی، ${rest} کمتر از قیمت خرید (${was}) می‌گیری.${fa}`,
          `If you sell “${name}” for ${sum}, you get ${rest} less than you paid (${was}).${en}`,
          `إن بعت «${name}» بـ${sum} تحصل على ${rest} أقل مما دفعت (${was}).${ar}`,
        ),
    things,
  );
};

/** "قیمت زمینو بکن ۲ میلیارد": an estimate is written on the page of the thing. */
export const writeWorth: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  const [thing, ...others] = things;
  if (!thing || others.length > 0) return;
  const [said, ...more] = meantBy(frame, () => thing.worth ?? thing.cost ?? 0);
  // "متری هشت میلیون، سیصد متر"
  const area = frame.signs.has('unit') ? frame.counts.find(({ unit }) => /^متر/.test(unit))?.value : undefined;
  // A price per metre is multiplied by the metres counted in the sentence: 8 million times 300 is
  // 2.4 billion. Without such a count the figure stands as the whole price.
  const rials = said && said * (area ?? 1);
  if (!rials || more.length > 0) return;
  const [sum, { name }] = [money.ofRials(rials), thing];
  // Only tells the person what to write and where; the record stays as it is.
  return told(
    t(
      `قیمت را خودت در صفحه‌ی «${name}» بنویس: ${sum}. از اینجا نمی‌توانم عوضش کنم.`,
      `Write ${sum} on the page of “${name}” yourself: I cannot change it from here.`,
      `اكتب ${sum} بنفسك في صفحة «${name}»؛ لا يمكنني تغييره من هنا.`,
    ),
    things,
  );
};

/** A thing for another is a sale and a purchase, and each has a price of its own. */
export const swapped: Tell = ({ basis, things }) => {
  const { t } = basis;
  const [thing] = things;
  if (!thing) return;
  // isAsking is set on top of the told answer because the text asks for the price of the first
  // deal. Only the first thing is named, though all are passed on.
  return {
    ...told(
      t(
        `معاوضه دو کار است. اول بگو «${thing.name}» را چند حساب کردید، مثلاً «ماشین را ۵۰۰ میلیون فروختم»؛ بعد خرید تازه را بگو.`,
        `A swap is two deals. Tell me first at what price “${thing.name}” went, such as “I sold the car for 500 million”, and then what you bought.`,
        `المبادلة صفقتان. أخبرني أولًا بكم حُسب «${thing.name}»، مثل «بعت السيارة بـ ٥٠٠ مليون»، ثم بما اشتريت.`,
      ),
      things,
    ),
    isAsking: true,
  };
};

/** "پارسال چقد طلا داشتیم": at the prices of that time. */
export const heldThen: Tell = ({ basis, things, frame: { time } }) => {
  const { t, money, db, owner, now } = basis;
  if (!time || things.length === 0) return;
  // The holding is taken at the end of the period, but not later than now: for a month still
  // running, its end lies ahead and now is used.
  const at = Math.min(+time.to, now);
  const { holdings } = belongings(db, owner, now).portfolioAt(at);
  const texts = things.map((thing) => {
    // A holding that is listed with a quantity of 0 counts as not held. The sum told is the value
    // from that past portfolio, not the present worth of the thing.
    const held = holdings.find(({ typeId, quantity }) => typeId === thing.id && quantity > 0);
    const [much, sum] = [countedName(basis, thing, held?.quantity ?? 0), money.ofRials(held?.value ?? 0)];
    return held
      ? t(
          `${time.name} ${much} داشتی که آن وقت ${sum} می‌ارزید.`,
          `${time.name}: you held ${much}, worth ${sum} then.`,
          `${time.name}: كان لديك ${much} بقيمة ${sum} حينها.`,
        )
      : t(
          `${time.name} «${thing.name}» نداشتی.`,
          `${time.name}: you held no “${thing.name}”.`,
          `${time.name}: لم يكن لديك «${thing.name}».`,
        );
  });
  return told(texts.join(' '), things);
};
