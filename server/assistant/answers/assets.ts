// What is owned: how much of it, what it is worth, what it cost and what it gained; all of it, with and without what is owed.
import { wealthOf } from '#core/model/advice/figures.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { kindsSaid } from '../books/held.ts';
import {
  countText,
  holdingsOf,
  homesOf,
  isCoin,
  isGold,
  type Owned,
  onAccounts,
  typeName,
  withCoins,
} from '../books/owned.ts';
import { type Answer, type Asked, formRows, markOf, type Row, type SlotName, type Tell, unmarked } from '../form.ts';
import { linksTo } from '../pages.ts';
import { isOfQuestion, read } from '../referring-words.ts';
import { dayOf, inAll, isAnswer, joined, listed, nothing, only, sentenceOf } from '../say.ts';
import { isIn, type Period, periodFrom } from '../slots/calendar.ts';
import { sumFor } from '../slots/money.ts';
import type { NamedKind } from '../slots/names.ts';
import { comparable } from '../slots/same-things.ts';
import type { Slots } from '../slots/slots.ts';
import { tellingWords } from '../telling.ts';
import { chequesBeside } from './cheques.ts';
import { gramsSaid, leftThere, ofAllMoney, percentIn, placeIn, saysBuy, saysIf, sells } from './supposed.ts';

/**
 * `day` is left out of the row altogether when `since` is empty, so a row never carries an
 * undefined day.
 */
const rowOf = ({ kind, id, name, rials, since }: Owned): Row => ({
  ...{ kind, id, name, rials },
  ...(since && { day: since }),
});

/**
 * Sums current worth in rials; an empty list gives 0, which callers such as `all` add up without a
 * check.
 */
const worthOfAll = (some: readonly Owned[]) => some.reduce((sum, { rials }) => sum + rials, 0);

/** @param isAlone all that is known of it is told then */
function lineOf(basis: Basis, one: Owned, form: string, isAlone = false): string {
  const { t, money, language } = basis;
  const { name, held, rials, cost, profit, since, count, metres } = one;
  // An unknown cost is turned into 0 here only so that the sum can be formatted. Whatever shows
  // `spent` or `eachThen` tests `cost !== null` first, so that 0 is never told as a price.
  const [worthIt, spent] = [rials, cost ?? 0].map((sum) => money.ofRials(sum));
  // Something measured in metres is priced by the metre, everything else by the piece: 10,000,000
  // rials for a count of 4 gives 2,500,000 each.
  const [each, eachThen] = [rials, cost ?? 0].map((sum) => money.ofRials(sum / (metres ?? count)));
  // A worth of 0 means that no price was found, not that the thing is worthless, so it is told as
  // unknown.
  const worth =
    rials > 0
      ? t(`${worthIt} می‌ارزد`, `worth ${worthIt}`, `بقيمة ${worthIt}`)
      : t('قیمتش معلوم نیست', 'its price is unknown', 'سعره غير معروف');
  const paid =
    cost !== null
      ? t(`${spent} خریده‌ای`, `bought for ${spent}`, `اشتريته بـ${spent}`)
      : t('قیمت خریدش ثبت نشده', 'what it cost is not recorded', 'سعر شرائه غير مسجل');
  // Gives something falsy unless the thing stands alone and has metres; the `filter(Boolean)` at
  // the end drops it from the line.
  const perMetre = (sum = '') => isAlone && metres && t(`متری ${sum}`, `${sum} a square metre`, `المتر بـ${sum}`);
  // For a single piece this would only repeat its worth, so it is told from two pieces up.
  const ofPiece =
    isAlone && rials > 0 && count > 1 && t(`قیمت امروز ${each}`, `today’s price is ${each}`, `سعر اليوم ${each}`);
  const day = since ? t(`از ${dayOf(basis, since)}`, `since ${dayOf(basis, since)}`, `منذ ${dayOf(basis, since)}`) : '';
  // The percentage is measured against the cost and has no sign, because the words for gain or
  // loss tell the direction: a loss of 50 on a cost of 200 reads 25 percent. A cost that is null
  // or 0 shows no percentage, which also avoids dividing by zero.
  const share = profit !== null && cost ? ` (${formatPercent((100 * Math.abs(profit)) / cost, language)})` : '';
  const sum = money.ofRials(Math.abs(profit ?? 0)) + share;
  const gain =
    profit === null
      ? t('سودش معلوم نیست', 'its gain is unknown', 'ربحه غير معروف')
      : profit >= 0
        ? t(`${sum} سود`, `${sum} gained`, `ربح ${sum}`)
        : t(`${sum} زیان`, `${sum} lost`, `خسارة ${sum}`);
  // Puts what was asked for first: the gain for a question about profit, the price paid for one
  // about cost. Forms without an entry here, such as worth and count, fall back to the list after
  // `??`. Entries may be false, null or empty text, and must stay so to be filtered out below.
  const parts = {
    'asset.profit': [gain, worth],
    'asset.paid': [paid, cost !== null && perMetre(eachThen), day, held, worth],
  }[form] ?? [held, worth, rials > 0 && perMetre(each), ofPiece, isAlone && cost !== null && paid];
  return `${name}: ${parts.filter(Boolean).join(t('، ', ', ', '، '))}`;
}

/**
 * A comparison names its second thing in `what2`, so both slots are searched wherever names of
 * owned things are wanted.
 */
const things: readonly SlotName[] = ['what', 'what2'];
const owning: readonly NamedKind[] = ['asset', 'belonging'];

/** Who asks what "سکه" there is means those of all sizes; its price is that of the whole one. */
const withAllCoins = (slots: Slots): Slots => {
  // "Gold coins" are no fewer than "coins".
  const isCoins = (said: string) => {
    // Words of the question itself are ignored, except "half" and "quarter": those tell one size
    // of coin from another, and dropping them would widen a question about quarter coins to all
    // coins.
    const isBeside = (word: string) => isOfQuestion(word) && !read(word).has('half', 'quarter');
    // What remains after taking out gold, the words of the question and a plural ending that
    // stands apart is the real name. "Gold coins" is left with one word, "quarter coins" with two,
    // and only a single word can count as coins in general.
    const words = said
      .split(' ')
      .filter((word) => !slots.isCalled('طلا', word) && !isBeside(word) && !/^ها/u.test(word));
    return words.length === 1 && slots.isCalled('سکه', words[0]!);
  };
  // "Three quarter coins" are so many of that kind.
  const bare = (said: string) => {
    // The number is cut off only if the rest still names an asset. "Three quarter coins" becomes
    // "quarter coins", while a phrase whose rest names nothing stays whole. A number below 1 is no
    // count of pieces and is kept.
    const [first = '', ...rest] = said.split(' ');
    return (read(first).number ?? 0) >= 1 && slots.named(rest.join(' '), 'asset').length > 0 ? rest.join(' ') : said;
  };
  return slots.with(slots.marks.map((mark) => ({ ...mark, said: isCoins(mark.said) ? 'سکه‌ها' : bare(mark.said) })));
};

/**
 * `\b` knows no Persian or Arabic letters, so the lookarounds on `\p{L}` mark where a word begins
 * and ends. The other patterns here do the same.
 */
const saysSold = /(?<!\p{L})(?:فروخت\p{L}*|sold|g[eo]t for (?:it|them)|did \p{L}+ sell|بع(?:ت|نا)\p{L}*)(?!\p{L})/iu;

/** "طلا رو چند فروختیم؟" sounds like what it cost, and is told alone. */
export function soldOf({ basis, slots, text }: Asked): Answer | undefined {
  // A supposed sale ("if we sold") has no record to tell of. Returning undefined lets `asset` and
  // `effect` go on to their own answers.
  if (!saysSold.test(text) || saysIf(text)) return;
  const { t, money, recordsOf } = basis;
  // Looks up assets by name in two places: first in the marked slots, then in the remaining
  // telling words of the question. The first list that yields an id wins, so loose words never add
  // to a thing that was marked.
  const idsIn = (some: readonly string[]) => some.flatMap((said) => slots.named(said, 'asset').map(({ id }) => id));
  // "خرداد که برای تعمیر خونه طلا فروختیم"
  const ids = [slots.all(...things), tellingWords(text)].map(idsIn).find(({ length }) => length > 0) ?? [];
  // Sales without a day are dropped here, and the `!` on `tarikhForoush` below relies on that.
  const all = recordsOf('daraei-foroush', DaraeiForoush).filter(
    ({ daraeiTypeId, tarikhForoush: day }) => day && ids.includes(daraeiTypeId),
  );
  const period = slots.period();
  const then = all.filter(({ tarikhForoush: day }) => !period || isIn(period, day));
  // If nothing was sold in the period asked for, the first sale on record is told instead, and
  // `time` then puts "no sale is recorded" for that period before it. With no sale at all the list
  // stays empty.
  const sales = then.length > 0 ? then : all.slice(0, 1);
  const time = then.length === 0 && period ? `${period.name}${t('، ', ': ', ': ')}` : '';
  const none = `${time}${t('فروشی ثبت نشده.', 'no sale is recorded.', 'لا بيع مسجلًا.')}`;
  // Only when an asset was named is "no sale" an answer. Otherwise undefined sends the question
  // back to the caller.
  if (sales.length === 0) return ids.length > 0 ? nothing(sentenceOf(none)) : undefined;
  const rows = sales.map((sale) => {
    // The sum is converted from the currency of the sale; if no rate is found it counts as 0
    // rials.
    const rials = basis.rates.inRials(readAmount(sale.mablaghForoush), sale.foroushCurrencyId ?? '') ?? 0;
    const id = sale.daraeiTypeId;
    return { kind: 'asset', id, name: typeName(basis, id), day: sale.tarikhForoush!, rials } as const;
  });
  const lines = sales.map((sale, at) => {
    const { id, name, rials, day } = rows[at]!;
    const count = readAmount(sale.meghdar);
    // `rials / count` is the price of one piece: 3 pieces sold for 30,000,000 rials make
    // 10,000,000 each. It is shown only if the count is not 1.
    const [on, sum, each] = [dayOf(basis, day), money.ofRials(rials), money.ofRials(rials / count)];
    const [many, unit] = [count, 1].map((some) => countText(basis, id, some));
    const worth = money.ofRials((findType(basis.db, basis.owner, id)?.pricing(basis.now) ?? 0) * count);
    const today = t(`الان ${worth} می‌ارزد`, `It is worth ${worth} now`, `وقيمته الآن ${worth}`);
    const part = count === 1 ? '' : t(`؛ ${unit} ${each}`, `, ${each} for ${unit}`, `، أي ${unit} بـ${each}`);
    const why = sale.description ? ` (${sale.description})` : '';
    return t(
      `${on} ${many} ${name} را ${sum} فروختی${part}${why}. ${today}.`,
      `You sold ${many} of ${name} on ${on} for ${sum}${part}${why}. ${today}.`,
      `بعت ${many} ${name} في ${on} بـ${sum}${part}${why}. ${today}.`,
    );
  });
  const rials = rows.reduce((sum, one) => sum + one.rials, 0);
  // `count` is the number of sales, not of pieces sold. `asset` reads it to decide whether a
  // question about worth is answered by these sales, so it must stay set here.
  const facts = { rials, count: sales.length, day: rows[0]!.day, rows };
  return { text: (time && `${none} `) + listed(lines), facts, links: linksTo(basis, 'asset', rows) };
}

/** "How much gold did we buy this year?" */
function boughtIn(basis: Basis, found: readonly Owned[], period: Period) {
  const { t, money, rates, recordsOf } = basis;
  // Keeps purchases that fall into the period and belong to one of the types in `found`; both the
  // total and the lines are built from this one list, so they agree.
  const own = recordsOf('daraei', DaraeiKarbari).filter(({ daraeiTypeId, tarikhKharid: day }) => {
    return isIn(period, day) && found.some(({ id }) => id === daraeiTypeId);
  });
  const rialsOf = ({ mablaghKharid, kharidCurrencyId }: DaraeiKarbari) =>
    rates.inRials(readAmount(mablaghKharid), kharidCurrencyId ?? '') ?? 0;
  const rials = own.reduce((sum, one) => sum + rialsOf(one), 0);
  // Makes one line for each type, not for each purchase: buying 2 and later 3 of the same gives
  // one line with 5 and the sum of both prices. Types that were not bought in the period give no
  // line, and if none is left the text says that nothing was bought.
  const lines = found.flatMap(({ id, name }) => {
    const bought = own.filter(({ daraeiTypeId }) => daraeiTypeId === id);
    const count = bought.reduce((sum, { meghdar }) => sum + readAmount(meghdar), 0);
    const many = countText(basis, id, count);
    const sum = money.ofRials(bought.reduce((all, one) => all + rialsOf(one), 0));
    return bought.length === 0
      ? []
      : t(`${many} ${name} خریدی: ${sum}`, `bought ${many} of ${name} for ${sum}`, `اشتريت ${many} ${name} بـ${sum}`);
  });
  const none = t('چیزی از آن نخریدی', 'you bought none of it', 'لم تشترِ منه شيئًا');
  return { rials, text: `${period.name}${t('،', ':', ':')} ${joined(basis, lines) || none}.` };
}

/** "اون طلای هجده عیاری که داریم" is not eighteen of anything. */
const numberIn = ({ slots, text }: Asked): number | undefined =>
  read(unmarked(text, slots.marks).replace(/\S+\s?(?:عیار|قیراط|karat|carat)\p{L}*/giu, ' ')).number;

/**
 * Counts only when the question names no period of its own; see how `ofOther` picks its time.
 */
const theLast = /(?<!\p{L})(?:آخرین|last (?:time|bought)|the last|[آا]خر (?:بار|دفعه|مر[ةه]))(?!\p{L})/iu;
/** The day on which any of it was bought last. */
function lastBought({ recordsOf, now, language }: Basis, found: readonly Owned[]): Period | undefined {
  // Purchases without a day are left out, so that `Math.max` compares real times only.
  const days = recordsOf('daraei', DaraeiKarbari)
    .filter(({ daraeiTypeId }) => found.some(({ id }) => id === daraeiTypeId))
    .flatMap(({ tarikhKharid: day }) => (day ? +new Date(day) : []));
  // With no days `Math.max` gives -Infinity; the check of the length below keeps that from ever
  // becoming a period.
  const from = startOfDay(Math.max(...days));
  return days.length > 0 ? periodFrom(from, startOfDay(from, 1), now, language) : undefined;
}

/**
 * Tells "how much is still lacking" from "how much is there": with such a word a question about a
 * goal goes to `goal.left` and not to `goal.saved`.
 */
const lacks = /(?<!\p{L})(?:short|lack\p{L}*|missing|left|کم|کمه|کم دار\p{L}*|مونده|مانده|ناقص\p{L}*|باقي)(?!\p{L})/iu;
/**
 * Open at its end, so that endings may follow, as in "gained" or "profits".
 */
const gains = /(?<!\p{L})(?:سود|profit|gain|earn|made|ر?ربح)/iu;
/**
 * Goes by type, not by entry: two entries with the same id are one type, and so is an empty list.
 */
const isOfOneType = (meant: readonly Owned[]) => new Set(meant.map(({ id }) => id)).size < 2;

/** "Two coins and ten grams of gold" */
function eachCounted({ answerAs, basis, form, slots, text }: Asked): Answer | undefined {
  // Cuts the question at "and", also where the letter is joined to a following word of three
  // letters or more, and prices each part by itself. A part that lacks a thing or a number falls
  // away.
  const each = text.split(/\s(?:و|and)\s|\sو(?=\p{L}{3})/u).flatMap((part) => {
    // Stands in when no marked thing lies in this part, and only if the word names exactly one
    // asset; an ambiguous word is passed over.
    const other = part.split(' ').find((word) => slots.named(word, 'asset').length === 1);
    const thing = slots.in(...things).find(({ said }) => part.includes(said)) ?? markOf('what', other)[0];
    // The thing is taken out before the number is read, so that a number in its name is not taken
    // for how many there are. Grams go before a plain number.
    const [grams, { number }] = [gramsSaid(part), read(unmarked(part, thing ? [thing] : []))];
    const count = grams ? `${grams} گرم` : number && `${number}`;
    return thing && count ? answerAs('price.now', [thing, { slot: 'count', said: count }]) : [];
  });
  // One counted part is an ordinary question, which `ofOther` handles; only from two up is there
  // something to add together.
  if (each.length < 2 || !/\.(?:worth|count)$/.test(form)) return;
  const rials = each.reduce((sum, { facts }) => sum + (facts?.rials ?? 0), 0);
  const lines = each.map((one) => one.text);
  return { text: inAll(basis, basis.money.ofRials(rials), lines), facts: { rials, count: each.length } };
}

const withIt = /(?<!\p{L})(?:با|with|would|می\u200c?شه|بيصير|و?ب(?:فلوس|مصاري))(?!\p{L})/iu;
/** "How many coins could we buy with our savings?" */
function boughtWith(asked: Asked): Answer | undefined {
  const { answerAs, last, slots, text } = asked;
  // After a question about a count, a follow-up need not say "with" again.
  const isWith = last?.form === 'asset.count' || withIt.test(text);
  const isOfAll = saysBuy(text) && ofAllMoney.test(text);
  // "What could I get for my savings?"
  const paid = { ...asked, text: text.replace(/(?<=(?:get|buy) .*)for(?= my| our)/iu, 'with') };
  const account = saysBuy(text) || isWith ? placeIn(paid) : undefined;
  // A named account gives its own balance. Only if none was found, and the question speaks of
  // buying with all the money, is the balance of all accounts taken.
  const place = account ? answerAs('balance.one', markOf('account', account)) : isOfAll && answerAs('balance.all', []);
  const held = place ? place.facts?.rials : undefined;
  // The name of the paying account may itself sound like an asset. Words that contain it are
  // skipped, so that the source of the money is not taken for what is bought.
  const isTraded = (said: string) => slots.named(said, 'asset').length > 0 && (!account || !said.includes(account));
  const traded = [...slots.all(...things), ...tellingWords(text)].find(isTraded);
  // What is bought by the gram is gold.
  const of = markOf('what', traded ?? 'طلا');
  // The balance is in rials but is handed on as text in toman, ten rials each: 5,000,000 rials
  // become "500000 تومان". A balance that is 0 or missing gives no answer here, and the question
  // is treated as one about what is held.
  return held ? answerAs('price.now', [...of, ...markOf('amount', `${held / 10} تومان`)]) : undefined;
}

/** "Did the land gain more than the flat?", where one of them was heard. */
function besideIt({ slots, text }: Asked, all: readonly Owned[]): string | undefined {
  // The word must name something that is really among `all`, not just any known asset.
  const isOther = (word: string) => slots.named(word, ...owning).some(({ id }) => all.some((one) => one.id === id));
  const isOfOne = slots.naming(...things).length === 1 && read(text).has('more');
  return isOfOne ? tellingWords(unmarked(text, slots.marks)).find(isOther) : undefined;
}

/** What sounds like a question about all that is held, but is asked of a part or of a price. */
function ofOther(asked: Asked, meant: readonly Owned[], period: Period | undefined): Answer | undefined {
  const { basis, form, slots, text } = asked;
  // `effect` sends an "if" back to `asset.worth` only when there is no percentage, so for the same
  // text the two forms cannot pass the question back and forth.
  if (form === 'asset.worth' && saysIf(text) && percentIn(text)) return asked.answerAs('price.effect');
  // "How much are 200 dollars worth?"
  const grams = gramsSaid(text);
  const isTraded = (form === 'asset.worth' || grams) && !period && meant.every(({ kind }) => kind === 'asset');
  const number = numberIn(asked) ?? 0;
  // "If I sold both": whoever names a price names more than there are.
  const isSold = sells.test(text) && number <= Math.max(...meant.map(({ count }) => count));
  const isOpen = form === 'asset.worth' && !slots.has('amount') && (!saysIf(text) || isSold);
  const many = grams ?? (isOpen ? number : 0);
  // One count cannot be spread over different types, so all that is meant must be of one type.
  // Coins are the exception, since they can be counted together whatever their size.
  if (isTraded && (slots.has('count') || many) && (isOfOneType(meant) || meant.every(({ id }) => isCoin(id)))) {
    // A count that is already marked is kept; a second one is added only when the number came from
    // the plain text.
    const count = slots.has('count') ? [] : [{ slot: 'count', said: `${many}${grams ? ' گرم' : ''}` } as const];
    return asked.answerAs('price.now', [...slots.marks, ...count]);
  }
  // From here on only purchases matter. A period that begins in the future can hold none, and the
  // question goes back to `asset`.
  if (form !== 'asset.paid' || (period && +period.from > basis.now)) return;
  const time = period ?? (theLast.test(text) ? lastBought(basis, meant) : undefined);
  if (!time) return;
  const bought = boughtIn(basis, meant, time);
  // `meant` has at least one entry here, because `asset` answers an empty list before it calls
  // this method; `meant[0]!` depends on that order.
  return {
    text: bought.text,
    facts: { rials: bought.rials, rows: meant.map(rowOf) },
    links: linksTo(basis, meant[0]!.kind, meant),
  };
}

/** "ماشین رو اگه ۵۰۰ بخرن چقدر سوده", "اگه دلار بشه ۱۶۰ دلارامون چند میشه", "نصف طلامونو بفروشیم" */
function supposedOf(asked: Asked, meant: readonly Owned[]): readonly Owned[] {
  const { form, slots, text } = asked;
  // Half of 10 coins worth 400 is told as 5 worth 200. The cost is set to null and `held` to empty
  // text, because both describe the whole and would be wrong beside the halved worth.
  if (form === 'asset.worth' && /(?<!\p{L})(?:نصف|نص|half (?:of|the|our|my))(?!\p{L})/iu.test(text))
    return meant.map((one) => ({ ...one, rials: one.rials / 2, cost: null, count: one.count / 2, held: '' }));
  const number = numberIn(asked);
  const isSupposed = form === 'asset.profit' || (form === 'asset.worth' && saysIf(text));
  // A bare number passes for money only in an "if" question; elsewhere it may well be a count.
  const amount = saysIf(text) && number ? slots.with([{ slot: 'amount', said: `${number}` }]).money() : undefined;
  // One supposed price fits one type only, so with several types the question is answered from
  // real prices.
  const told = isSupposed && isOfOneType(meant) ? (slots.money() ?? amount) : undefined;
  // There "۱۶۰ دلار" are no dollars.
  const price = told?.foreign ? slots.with([{ slot: 'amount', said: `${told.foreign.count}` }]).money() : told;
  // The very same array must be returned when nothing is supposed: `asset` compares `found !==
  // meant` to know whether the figures are supposed, and a copy would make real ones look so.
  if (!price) return meant;
  return meant.map((one) => {
    // The price that was told is worked out beside today's price of one piece, then multiplied by
    // the count. If `sumFor` gives 1,200 for one and 3 are held that cost 3,000, the worth becomes
    // 3,600 and the profit 600. Without a known cost the profit stays unknown.
    const rials = one.count * sumFor(price, one.rials / one.count);
    return { ...one, rials, profit: one.cost === null ? null : rials - one.cost };
  });
}

/** "We are putting some gold aside" leaves none out. */
const putAside = /(?<!\p{L})(?:put|set|lay)\p{L}*\s(?:\S+\s){1,4}(?:aside|by)(?!\p{L})/iu;

/**
 * Works as a chain of early returns, and their order matters. Sales, purchases with one's money
 * and goals are ruled out first, then the things meant are narrowed down, then counted, priced or
 * supposed questions branch off. What is left is told from `found`, sorted by the measure that the
 * form asks for.
 */
const asset: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const past = soldOf(asked);
  // A question about worth gives way only to sales that were really found; the other forms also
  // accept the sentence that no sale is recorded.
  const sold = form === 'asset.worth' && !past?.facts?.count ? undefined : past;
  if (sold) return sold;
  // "Against what we paid back then": what was gained counts from that day anyway.
  const isSincePaid = form === 'asset.profit' && !slots.all('when').some((said) => asked.text.includes(said));
  const time = slots.period();
  // For profit a single day is ignored when the words that marked it do not stand in this
  // question. Longer periods are kept.
  const period = isSincePaid && time?.kind === 'day' ? undefined : time;
  const isOver = period !== undefined && +period.to <= now;
  const bought = form === 'asset.count' || ofAllMoney.test(asked.text) ? boughtWith(asked) : undefined;
  if (bought) return bought;
  const isOfWorth = /\.(?:worth|count)$/.test(form);
  // Once a period is over, holdings are taken as they stood at its end. Homes are read without a
  // date.
  const all = [...holdingsOf(basis, isOver ? +period.to : now), ...homesOf(basis)];
  const beside = form === 'asset.profit' ? besideIt(asked, all) : undefined;
  // Runs once more with the second thing added. `besideIt` wants exactly one named thing, so the
  // rerun ends as long as the new mark is counted as named.
  if (beside) return asset({ ...asked, slots: slots.with([...slots.marks, { slot: 'what2', said: beside }]) });
  // Money on accounts joins in only if a thing was named; a general question about assets leaves
  // it out, and so does one about a past period.
  const dollars = isOfWorth && !isOver && slots.has(...things) ? onAccounts(basis) : [];
  const known = [...all, ...dollars];
  // "Our index fund" is called so where the app shows it.
  const isShown = ({ name }: Owned) => comparable(name).toLowerCase() === comparable(slots.all(...things).join());
  // A name that matches in full beats the looser search by `only`, which could bring in other
  // things that share a word with it. That search may also give a finished answer in place of a
  // list, hence the `isAnswer` checks below.
  const called = known.some(isShown)
    ? known.filter(isShown)
    : only({ basis, slots: withAllCoins(slots) }, known, ({ name }) => name, owning, things);
  const isPutBy = putAside.test(asked.text);
  const isGoal = (said: string) => slots.named(said, 'goal').length > 0;
  // In a phrase such as "putting aside" the name of the goal may have been marked as something
  // left out, so that slot is searched as well.
  const goal = [...slots.all(...things), ...(isPutBy ? slots.all('without') : [])].find(isGoal);
  // "How many grams have I put by for my gold set?"
  if ((isAnswer(called) || isPutBy) && goal && asked.heard === form)
    return asked.answerAs(form === 'asset.count' && !lacks.test(asked.text) ? 'goal.saved' : 'goal.left', [
      { slot: 'what', said: goal },
    ]);
  // A bangle that was written down as paid, and is nowhere among what is owned
  const isPaidFor = form === 'asset.paid' && slots.all(...things).some((said) => slots.titles(said).length > 0);
  if (isAnswer(called)) return isPaidFor ? asked.answerAs('thing.last') : called;
  const named = slots.all(...things).join(' ');
  // "دلارهای سفر" are those of that account alone.
  const isSaid = (own: string) => tellingWords(`${named} ${asked.text}`).some((word) => slots.isCalled(own, word));
  // "Altogether, those for the trip and those at home" are all of them.
  const isOfAll = read(asked.text).has('all', 'together');
  // An account counts as meant by itself only if every telling word of its name is said in the
  // question; one shared word is not enough.
  const there = isOfAll ? [] : dollars.filter(({ name }) => tellingWords(name).every(isSaid));
  // "اون ششصد تایی که نگه داشتیم"
  const number = slots.count() ?? numberIn(asked);
  // A number may point at a holding by its size: of 600 and 20 pieces, "the 600" picks the first.
  // Without a number nothing matches, and the next line falls back to all of `called`.
  const counted = called.filter(({ count }) => count === number);
  const meant = [there, counted].find(({ length }) => length > 0) ?? called;
  // "How much gold did Tara buy?", which nobody wrote down among what is owned
  if (meant.length === 0 && form === 'asset.paid') return asked.answerAs('spent.sum');
  const none = named
    ? t(`«${named}» نداری.`, `You own no “${named}”.`, `لا تملك «${named}».`)
    : t('هیچ دارایی‌ای ثبت نشده.', 'Nothing is recorded that you own.', 'لا شيء مسجل مما تملك.');
  if (meant.length === 0) return nothing(none, linksTo(basis, 'asset'));
  // `eachCounted` comes first because `ofOther` knows a single count and would lose the second one
  // in "two coins and ten grams".
  const other = eachCounted(asked) ?? ofOther(asked, meant, period);
  if (other) return other;
  const found = supposedOf(asked, meant);
  const isSupposed = found !== meant;
  const { has } = read(asked.text);
  const isOfTwo = (slots.naming(...things).length > 1 || has('which')) && has('more', 'most');
  // What went up more did so for what it had cost.
  const isRise = isOfTwo && form === 'asset.profit' && !gains.test(asked.text);
  // The measure asked for: gain, cost or worth. It decides the order, the total and the rows in
  // the facts, so these three cannot drift apart.
  const sizeOf = ({ profit, cost, rials }: Owned) =>
    form === 'asset.profit' ? profit : form === 'asset.paid' ? cost : rials;
  // A rise is ranked by gain over cost: 50 gained on 100 (0.5) goes before 80 gained on 400 (0.2).
  // An unknown cost divides by Infinity and ranks as 0; an unknown measure goes to the very end.
  const rankOf = (one: Owned) => (isRise ? (one.profit ?? 0) / (one.cost ?? Infinity) : sizeOf(one)) ?? -Infinity;
  const sorted = found.toSorted((a, b) => rankOf(b) - rankOf(a));
  // `sorted` is never empty, since an empty `meant` has been answered above and `supposedOf` keeps
  // the number of entries.
  const [first, ...others] = sorted as [Owned, ...Owned[]];
  const rials = found.reduce((sum, one) => sum + (sizeOf(one) ?? 0), 0);
  const count = found.reduce((sum, one) => sum + one.count, 0);
  // "How many coins do we have?" wants their number first.
  const isCounted = form === 'asset.count' && (isOfOneType(found) || found.every(({ id }) => isCoin(id)));
  // The count is put first only for things that can be counted together; adding up pieces of
  // unlike things would give a number without meaning.
  const sum = `${isCounted ? `${countText(basis, first.id, count)}${t('، ', ', ', '، ')}` : ''}${money.ofRials(rials)}`;
  // The fuller line, with the price paid and the price of a piece, is kept for a single real thing
  // and left out for supposed figures.
  const lines = sorted.map((one) => lineOf(basis, one, form, others.length === 0 && !isSupposed));
  const [next] = isOfTwo ? others : [];
  const least = next && sizeOf(next);
  // The difference is between the two highest only: 300 against 120 is told as 180 more, while the
  // lines below still list all the others.
  const more = least && money.ofRials(Math.abs(sizeOf(first)! - least));
  const compared =
    more &&
    (isRise
      ? t(`«${first.name}» بیشتر گران شده:`, `“${first.name}” went up more:`, `«${first.name}» ارتفع أكثر:`)
      : t(`«${first.name}» ${more} بیشتر است:`, `“${first.name}” is ${more} more:`, `«${first.name}» أكثر بـ${more}:`));
  // Coins are gold, too.
  const isOfGold = isGold(first.id) && isOfWorth && !isSupposed && slots.in('without').length === 0;
  // Summed over `all` and not over `found`, because the point is to mention coins that the
  // question about gold did not cover.
  const coins = isOfGold ? worthOfAll(all.filter(({ id }) => isCoin(id))) : 0;
  const ofCoins = money.ofRials(coins);
  const withCoins =
    coins > 0 &&
    t(`سکه‌ها هم ${ofCoins} می‌ارزند.`, `The coins are worth ${ofCoins}, too.`, `والمسكوكات بقيمة ${ofCoins}.`);
  // "If we sold the car and paid off its loan?"
  const isAfterLoan =
    isOfWorth && others.length === 0 && (sells.test(asked.text) || kindsSaid(asked.text).includes('plan'));
  // The loan is found by asking `loan.left` with the name as it was said. If there is none, or
  // nothing is left of it, no sentence about a loan is added.
  const loan = isAfterLoan ? asked.answerAs('loan.left', [{ slot: 'what', said: named }]).facts?.rials : undefined;
  // A worth of 900 with 250 still owed leaves 250 and 650 to be told.
  const [owed, rest] = [loan ?? 0, first.rials - (loan ?? 0)].map((sum) => money.ofRials(sum));
  const afterLoan =
    loan &&
    t(`بعد از ${owed} وامش ${rest} می‌ماند.`, `After its loan (${owed}): ${rest}.`, `بعد قرضه ${owed} يبقى ${rest}.`);
  const note = first.note && t(`«${first.note}»`, `“${first.note}”`, `«${first.note}»`);
  const one = [`${lines[0]}.`, afterLoan, withCoins, note].filter(Boolean).join(' ');
  // A total of 0 is not told; the lines alone then say what is known.
  const many = rials ? inAll(basis, sum, lines) : listed(lines);
  const isRunning = period !== undefined && period.kind !== 'day' && !isOver;
  const since =
    isRunning && form === 'asset.profit' ? t('از وقتی خریدی: ', 'Since you bought it: ', 'منذ شرائه: ') : '';
  // "How much gold did we buy this year?" sounds like how much there is.
  const boughtThen = isRunning && form === 'asset.count' ? ` ${boughtIn(basis, meant, period).text}` : '';
  // `rials` and the rows hold the measure asked for and not always the worth: cost for
  // `asset.paid`, gain for `asset.profit`. Unknown ones count as 0.
  return {
    text:
      (isOver ? `${period.name}: ` : since) +
      (compared ? `${compared}\n\n${listed(lines)}` : others.length > 0 ? many : one) +
      boughtThen,
    facts: {
      ...{ rials, count, ...(first.since && { day: first.since }) },
      rows: sorted.map((owned) => ({ ...rowOf(owned), rials: sizeOf(owned) ?? 0 })),
    },
    links: linksTo(basis, first.kind, meant),
    ...(there.length === 1 && { own: [{ slot: 'what', said: first.name }] }),
  };
};

/**
 * Anchored at both ends, so only a general word for money fits. "Cash" leaves out all accounts,
 * while a phrase with a name in it does not match and is looked up as a single account.
 */
const isMoney = /^(?:ال)?(?:پول|نقد|نقود|فلوس|مصاری|حساب|money|cash|accounts?)(?:ها|ای|هام|هامون|م|مون)?(?: نقد)?$/u;

/** "چقدر از داراییمون طلاست" */
const ofWhole = /(?<!\p{L})(?:چقدر?|how much|قديش|كم)\s(?:از|of|من)(?!\p{L})/iu;

/** "سهم طلا و سکه از کل دارایی" */
function shareOf({ basis, slots, text }: Asked, all: readonly Owned[], rials: number): Answer | undefined {
  const named = withAllCoins(slots);
  const ids = named.all(...things).flatMap((said) => withCoins(said, named.named(said, ...owning)));
  const own = all.filter(({ id }) => ids.includes(id));
  // Returns undefined unless something named is owned and the question asks for a percentage or
  // "how much of"; `all` then goes on with the full account.
  if (own.length === 0 || !(read(text).has('percent') || ofWhole.test(text))) return;
  return partOf(basis, own, worthOfAll(own), rials);
}

/**
 * The part comes from the caller and need not be the worth of `own`. `shareOf` passes that worth
 * against everything, 250 of 1,000 being 25 percent; `effect` passes the changed part of the same
 * things, so 10 percent of 1,000 is told as 100.
 */
function partOf(basis: Basis, own: readonly Owned[], rials: number, whole: number): Answer {
  const { t, money, language } = basis;
  const [part, total] = [rials, whole].map((sum) => money.ofRials(sum));
  const percent = formatPercent((rials / whole) * 100, language);
  const names = own.map(({ name }) => name).join(t('، ', ', ', '، '));
  return {
    text: t(
      `${part}، یعنی ${percent} از ${total}: ${names}.`,
      `${part}, ${percent} of ${total}: ${names}.`,
      `${part}، أي ${percent} من ${total}: ${names}.`,
    ),
    facts: { rials, rows: own.map(rowOf) },
    links: linksTo(basis, 'asset'),
  };
}

/**
 * Needs both settling and a need or cost in one phrase. With "left" in the question it asks what
 * remains, and `all` does not send it on to the debts.
 */
const paysOff =
  /(?<!\p{L})(?:(?:صاف|تسویه)\s.*(?:می\u200c?ش\p{L}+|لازم\p{L}*|باید)|(?:need|take|cost) .*(?:pay|settle|clear)|[أن]?سد+د?.*(?:بيصير|لازم|بدنا|بدي))(?!\p{L})/iu;
/**
 * Serves two forms with one calculation: `assets.all` adds up accounts, assets and property, and
 * `assets.net` also adds what others owe and subtracts debts. `isNet` switches each of these
 * steps, so a new component has to be placed on both sides of it.
 */
const all: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  const isNet = asked.form === 'assets.net';
  // "What would it take to pay off all debts?"
  if (isNet && paysOff.test(asked.text) && !read(asked.text).has('left')) return asked.answerAs('owing.all');
  const books = booksFor(basis, now);
  const { assets, debts } = wealthOf(books);
  // "What is left of the savings once the debts are paid?"
  const there = isNet ? leftThere(asked, 'debt') : undefined;
  if (there) return there;
  // What is net is without debts anyway.
  if (isNet && slots.marks.every(({ slot, said }) => slot !== 'without' || kindsSaid(said).length > 0))
    slots.in('without');
  // Every name that is left out is resolved to ids, cutting Arabic lists at the joined "and". The
  // ids then filter holdings, homes and accounts alike through `isKept`.
  const without = slots
    .leftOut((said) =>
      said.split(/\s+و(?=ال)/u).flatMap((one) => {
        const owned = slots.named(one, ...owning);
        // Without the home: the account for what it costs stays.
        return owned.length > 0 ? owned : slots.named(one, 'account');
      }),
    )
    .map(({ id }) => id);
  const isKept = ({ id }: { readonly id: string }) => !without.includes(id);
  const [held, homes] = [holdingsOf(basis), homesOf(basis)].map((some) => some.filter(isKept)) as [Owned[], Owned[]];
  // "Besides money" is without all accounts.
  const isWithoutMoney = slots.marks.some(({ slot, said }) => slot === 'without' && isMoney.test(comparable(said)));
  if (isWithoutMoney) slots.in('without');
  // An account without a known balance counts as 0.
  const cash = books.accounts
    .filter((one) => !isWithoutMoney && isKept(one))
    .reduce((sum, { id }) => sum + (books.balances.get(id) ?? 0), 0);
  // What is owed to us is no possession, and belongs to what is left after the debts.
  const owed = assets - books.assets;
  // Working out the wealth again without goals separates two claims. If `assets` is 1,000,
  // `books.assets` 700 and the sum without goals 900, then 300 is owed in all: 200 by people and
  // 100 saved for goals.
  const ofPeople = wealthOf({ ...books, goals: [] }).assets - books.assets;
  const [owned, land] = [worthOfAll(held), worthOfAll(homes)];
  const rials = cash + owned + land + (isNet ? owed - debts : 0);
  const share = isNet ? undefined : shareOf(asked, [...held, ...homes], rials);
  if (share) return share;
  // "Just the gold?", but "all with the gold" is all.
  const isOfSome = slots.all(...things).some((said) => slots.named(said, ...owning).length > 0);
  // Must come after `shareOf`, or a question about the share of gold would be answered with the
  // worth of the gold alone.
  if (isOfSome && !isNet && !read(asked.text).has('plus', 'all') && !slots.has('without'))
    return asked.answerAs('asset.worth');
  // These parts add up to exactly `rials` in both forms, so the list always explains the total
  // above it. Whoever changes the sum has to change the parts too. Parts of 0 are not listed.
  const parts = [
    [t('حساب‌ها', 'Accounts', 'الحسابات'), cash],
    [t('دارایی‌ها', 'Assets', 'الأصول'), owned],
    [t('املاک', 'Property', 'العقارات'), land],
    [t('طلب', 'What others owe you', 'ما لك على الآخرين'), isNet ? ofPeople : 0],
    [t('پول هدف‌ها', 'Saved for goals', 'المدخر للأهداف'), isNet ? owed - ofPeople : 0],
    [t('بدهی', 'Debts', 'الديون'), isNet ? -debts : 0],
  ] as const;
  const lines = parts.flatMap(([name, sum]) => (sum === 0 ? [] : `${name}: ${money.ofRials(sum)}`));
  // The pages count no property.
  const [total, onPages, ofDebts, claims, left] = [rials, rials - land, debts, owed, rials + owed - debts].map((sum) =>
    money.ofRials(sum),
  );
  // The net sum is told twice if there is property, with it and without it, so that it can be
  // matched with what the pages show.
  const head = !isNet
    ? t(`روی هم ${total} دارایی داری.`, `Altogether you own ${total}.`, `تملك إجمالًا ${total}.`)
    : t(`خالص دارایی‌ات ${total} است`, `Your net worth is ${total}`, `صافي ثروتك ${total}`) +
      (land > 0 ? t(`، بدون املاک ${onPages}.`, `, ${onPages} without property.`, `، ودون العقارات ${onPages}.`) : '.');
  // Told only if nothing was left out, because debts and claims belong to the whole: 1,000 owned,
  // 300 claimed and 400 in debts leave 900.
  const withDebts =
    without.length === 0 && !isWithoutMoney && debts > 0
      ? t(
          `با ${ofDebts} بدهی و ${claims} طلب، ${left} می‌ماند.`,
          `With ${ofDebts} of debts and ${claims} that others owe you, ${left} is left.`,
          `مع ديون ${ofDebts} وما لك ${claims}، يبقى ${left}.`,
        )
      : '';
  // For the net form `rials` in the facts is without property, though the text starts with the sum
  // that includes it; code that reads the facts must not expect the first number of the text.
  return {
    text: [head, listed(lines), isNet ? chequesBeside(basis) : withDebts].filter(Boolean).join('\n\n'),
    facts: { rials: isNet ? rials - land : rials, rows: [...held, ...homes].map(rowOf) },
    links: linksTo(basis, 'asset'),
  };
};

const yearMs = 365 * dayMs;

/** Beside gold and the dollar, in which people here think of inflation. */
const inflation: Tell = ({ basis }) => {
  const { t, now, db, owner, language } = basis;
  const held = belongings(db, owner, now);
  // Looks back one year, or to the first holding if that is more recent, so the growth is never
  // measured from a time before anything was held.
  const from = Math.max(now - yearMs, held.first);
  // The base of the growth below, so 0 or less is turned away before it divides. From 1,000 to
  // 1,300 with 100 put in meanwhile is a growth of 20 percent, not 30.
  const before = held.worthAt(from + 1).totalValue;
  if (held.isEmpty || before <= 0)
    return nothing(t('هنوز سابقه‌ای از آن نیست.', 'There is no history of it yet.', 'لا سجل له بعد.'));
  // What was put in meanwhile is no growth.
  const grown = ((held.worthAt(now).totalValue - held.addedBetween(from, now)) / before - 1) * 100;
  // Measures over the same stretch, from `from` to `now`, as the growth of the assets; otherwise
  // the three percentages could not be compared. The code has to be one that `market` lists.
  const changeOf = (code: string) => {
    const type = findType(db, owner, market.find((one) => one.code === code)!.id)!;
    return (type.pricing(now)! / type.pricing(from)! - 1) * 100;
  };
  const [dollar, gold] = [changeOf('usd_market'), changeOf('gold_18k')];
  const [own, usd, grams] = [grown, dollar, gold].map((percent) => formatPercent(percent, language));
  // Only the dollar decides this, and a tie counts as ahead. Gold is listed beside it without
  // changing the verdict.
  const isAhead = grown >= dollar;
  return {
    text: [
      isAhead
        ? t('از دلار جلوتر بوده‌اند.', 'They did better than the dollar.', 'كانت أفضل من الدولار.')
        : t('از دلار عقب مانده‌اند.', 'They fell behind the dollar.', 'تخلّفت عن الدولار.'),
      listed([
        t(`دارایی‌های تو: ${own}`, `Your assets: ${own}`, `أصولك: ${own}`),
        t(`دلار: ${usd}`, `The dollar: ${usd}`, `الدولار: ${usd}`),
        t(`طلا: ${grams}`, `Gold: ${grams}`, `الذهب: ${grams}`),
      ]),
    ].join('\n\n'),
    facts: { yes: isAhead, count: grown },
    links: linksTo(basis, 'asset'),
  };
};

/** What the last day did to everything that is held. */
const effect: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, now, db, owner } = basis;
  const sold = soldOf(asked);
  if (sold) return sold;
  const percent = percentIn(asked.text);
  // "If the dollar hits 200 thousand"
  if (saysIf(asked.text) && !percent && asked.slots.has('what')) return asked.answerAs('asset.worth');
  // Homes come in only if a thing was named, so a drop of ten percent in general is not applied to
  // property.
  const homes = asked.slots.has(...things) ? homesOf(basis) : [];
  // Accounts and homes take part in a supposed percentage only. The changes of the last day are
  // read from market quotes of holdings.
  const all = [...holdingsOf(basis), ...(percent ? [...onAccounts(basis), ...homes] : [])];
  const held = only(asked, all, ({ name }) => name, owning, things);
  if (isAnswer(held)) return held;
  // "If gold drops 10 percent, how much am I out?"
  if (percent && held.length > 0) return partOf(basis, held, (worthOfAll(held) * percent) / 100, worthOfAll(held));
  // The change in price of one piece times the count: from 100 to 105 with 4 pieces makes 20. A
  // type that is not found gets a pricing that gives undefined, and whatever lacks either price is
  // dropped.
  const changes = held.flatMap(({ id, name, count }) => {
    const { currentPrice, prevPrice24h } = quoteOf(findType(db, owner, id)?.pricing ?? (() => undefined), now);
    return currentPrice && prevPrice24h ? { id, name, rials: (currentPrice - prevPrice24h) * count } : [];
  });
  if (changes.length === 0)
    return nothing(t('قیمت بازار ندارند.', 'They have no market price.', 'لا سعر لها في السوق.'));
  const total = changes.reduce((sum, { rials }) => sum + rials, 0);
  const sum = money.ofRials(total, { signed: true });
  return {
    text: `${t(`قیمت‌ها در یک روز گذشته دارایی‌ات را ${sum} تغییر دادند.`, `Prices changed what you own by ${sum} in the last day.`, `غيّرت الأسعار ما تملكه بمقدار ${sum} خلال اليوم الأخير.`)}\n\n${listed(changes.map(({ name, rials }) => `${name}: ${money.ofRials(rials, { signed: true })}`))}`,
    facts: { rials: total, rows: changes.map((one) => ({ kind: 'asset', ...one })) },
    links: linksTo(basis, 'asset'),
  };
};

const uses: readonly SlotName[] = ['what'];
const source = 'list_assets';

/**
 * Forms in one row share a method, which tells them apart by `form`. A further form added to the
 * first row would be told by worth, unless `lineOf` and `sizeOf` learn of it.
 */
export const assetForms = {
  ...formRows('asset.worth:belonging_worth asset.count asset.profit:best_asset asset.paid', {
    ...{ tell: asset, key: 'holding', uses, source },
    label: ['آنچه داری', 'What you own', 'ما تملكه'],
  }),
  ...formRows('assets.all assets.net:net_worth', {
    ...{ tell: all, key: 'everything', uses, source: 'get_net_worth' },
    label: ['کل دارایی', 'All that you own', 'كل ما تملك'],
  }),
  ...formRows('assets.inflation', {
    ...{ tell: inflation, key: 'inflation', uses: [], source },
    label: ['دارایی‌ها در برابر گرانی', 'Your assets against rising prices', 'أصولك مقابل الغلاء'],
  }),
  ...formRows('price.effect', {
    ...{ tell: effect, key: 'price_effect', uses: [], source },
    label: ['اثر قیمت‌ها بر دارایی', 'What prices do to your assets', 'أثر الأسعار في أصولك'],
  }),
};
