// "از خرج خونه", "نه، دیروز بود", "۵۳۰ نه ۳۵۰": whatever is nothing but an account, a time or a sum puts right what was just told.
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { formatJalaliDateLong, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsCalled } from './books/usual.ts';
import type { Heard } from './ear/hear.ts';
import type { Facts, Mark, Meant, SlotName } from './form.ts';
import { forms } from './forms.ts';
import { asUsed, changed, isAdded, isBoughtToo, isCard, isWrittenOver, replaced, understandOpen } from './going-on.ts';
import { isName, read } from './referring-words.ts';
import type { Talk } from './respond.ts';
import { isSum, readCount, sumsIn } from './slots/money.ts';
import { namesNothing, Slots } from './slots/slots.ts';
import { isAmong, tellingWords } from './telling.ts';
import { isGivenName, isRelative, isTitle } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

const list = (words: string) => words.replaceAll(' ', '|').replaceAll('_', '\\s+');

const no =
  "i’m_sorry i'm_sorry i_am_sorry عه اه وای خب آخ پوزش_می‌خواهم عذر_می‌خواهم معذرت_می‌خواهم معذرت_میخوام نه نخیر na nah ببخشید ببخش اشتباه_شد اشتباه_گفتم اصلاح تصحیح_می‌کنم تصحیح وایسا صبر_کن no not sorry oops wait correction لا مو مش بل عفوا عفوًا آسف آسفة استنى استني لحظة تصحيح";
const small = {
  fa: 'از با به تو توی تا برای برا واسه مال بابت تاریخش تاریخ_پرداخت تاریخ_خرید تاریخ موعدش سررسیدش مبلغش مبلغ پولش حدود بذارش بذار بزنش بکنش بکن بنویس همش همه‌ش همه‌اش',
  en: "actually make_it make_that change_it_to it_was that_was it_is it’s it's i_meant the_amount amount the_payment_date the_date_of_payment payment_date the_date date should_be should_read was is due from with by into onto in to on at for i_paid paid_it paid put_it",
  ar: 'جان چان من على عن إلى الى في ب كان كانت وكان وكانت دفعتها دفعته دفعت كلها كله خليها خليه خلها اجعلها اجعله المبلغ السعر تاريخ_الدفع التاريخ الموعد قصدي أقصد سيعيدها سيعيده سيرجعها يرجعها يرجعه سأعيدها سأعيده دخلها دخله سجلها سجله حطها حطه ضعها',
};
const behind = {
  fa: 'پرداخت_کردم پرداخت_کردیم پرداخت_شد پرداخت_گردید پرداخت_شده_است حساب_کردم حساب_کردیم حساب_کرد بود بوده شد است هست دادم داد کشیدم کشید زدم ریختم رفت اومد کن بزن بذار بنویس بکن خریدم خریدیم خریدمش گرفتم گرفتیم رفتم رفتیم پس_میده میده ببخشید رو را هم لطفا لطفاً تا عدد دونه کیلو نفر نفره نفری بودیم',
  en: 'please paid actually instead sorry i_mean i_meant',
  ar: 'كان كانت دفعت لو_سمحت من_فضلك آسف',
};
const opening = new RegExp(`^(?:${list([no, ...Object.values(small)].join(' '))})(?=[\\s،,.:])[\\s،,.:]+`, 'iu');
const closing = new RegExp(`[\\s،,.]+(?:${list(Object.values(behind).join(' '))})[\\s.!]*$`, 'iu');
/** Where it went, and not from where it came. */
const target = new RegExp(`^(?:(?:${list(no)})[\\s،,.]+)*(?:به|تو|توی|to|into|إلى|الى)\\s`, 'iu');
const denies = new RegExp(`^(?:${list(no)})(?=[\\s،,.:])`, 'iu');
/** "نه" alone is no nine. */
const isNo = (said: string): boolean => denies.test(`${said} `);
const instead = /\s(?:نه|مو|مش|لا|not)[،,]?\s/u;
const second = /\s(?:نه|لا|مو|not)[،,]/u;
/** "not lunch, dinner" */
const notFirst = new RegExp(`^(?:(?:${list(no)})[\\s،,.]+)*(?:not|مو|مش)\\s`, 'iu');
const between = /\s*(?:\s(?:نه|مو|مش|لا|not)(?:[،,]\s*|\s+)|[،,](?!\d)\s*)/u;

/** What came in is no account from which bread was paid: "حقوق امیر اومد", "استلمت راتبي". */
const comesIn = /(?<!\p{L})(?:اومد|آمد|رسید|ریختن?|وصل|وصلت|استلمت|إجت|اجت|received|got|came in)(?!\p{L})/iu;
const paidOut = /^t\.(?:expense|lent|paid_back|cheque_given|instalment|bought|put_aside)$/;
const isIncome = (text: string, { form }: Meant): boolean => paidOut.test(form) && comesIn.test(text);

/** "دو کیلو بود" */
const counted = /(?<!\p{L})(?:کیلو|گرم|عدد|تا|دونه|دانه|نفر\p{L}*|kilos?|grams?|pieces|كيلو|غرام|حبات)(?!\p{L})/iu;
const mostPieces = 20;
/** "پول نقد", "the cash" */
const longestKind = 2;
const longestName = 3;

const dayOnly = /^(?:the )?\d{1,2}\s?(?:st|nd|rd|th|م|ام)$/iu;

/** Without all that only links it to what was said before. */
function bare(text: string): string {
  const less = text
    .trim()
    .replace(/[.!]+$/, '')
    .replace(opening, '')
    .replace(closing, '');
  return less === text ? text : bare(less);
}

/** A card, and what is said about it. */
interface Said {
  readonly text: string;
  /** What is left of it, at "۵۳۰ نه ۳۵۰" both. */
  readonly pieces: readonly string[];
  readonly basis: Basis;
  readonly slots: Slots;
  readonly meant: Meant;
  readonly facts: Facts;
  readonly isFor: (slot: SlotName) => boolean;
}

/** Of "مترو بود نه تاکسی" the first is right, of "دیروز نه، پریروز" the second; what the card has already is not. */
function rightOf({ text, pieces }: Said, isOld: (piece: string) => boolean = () => false): string | undefined {
  const others = pieces.filter((one) => !isOld(one));
  if (pieces.length === 1 || others.length === 1) return others[0];
  const isSecond = second.test(text) || notFirst.test(text);
  return pieces.length === 2 && (isSecond || instead.test(text)) ? pieces[isSecond ? 1 : 0] : undefined;
}

function sumIn(of: Said): Mark | undefined {
  const { slots, meant, facts, isFor } = of;
  const read = (sum: string) => slots.with([{ slot: 'amount', said: sum }]).money();
  const isOld = (sum: string) => {
    const money = read(sum);
    return [money?.rials, ...(money?.perhaps ?? [])].includes(facts.rials ?? 0);
  };
  const said = of.pieces.length > 1 ? rightOf(of, isOld) : of.pieces[0];
  if (!said) return;
  // "١٢٠ دولار" are how many of them were sold.
  if (sumsIn(said).length > 1) return;
  if (read(said)?.rials === null) return isFor('count') ? { slot: 'count', said } : undefined;
  // "نه، سه تا" after "دو تا دونه‌ای ۳۴۰"
  const has = (wanted: SlotName) => meant.marks.some(({ slot }) => slot === wanted);
  const isOfPieces = has('each') && !has('amount');
  const isCount = (isOfPieces || counted.test(of.text)) && readCount(said).value <= mostPieces;
  return { slot: isCount ? 'count' : isOfPieces ? 'each' : 'amount', said };
}

function placeIn(of: Said): Mark | undefined {
  const { text, basis, slots, isFor } = of;
  const said = rightOf(of);
  // "حقوق نرگس" is an account, and no payday; "پس‌انداز چقدر داره" says more than that.
  const isName = said && (slots.named(said, 'account').length > 0 || said.split(' ').length <= longestKind);
  if (!isFor('account') || !isName || accountsCalled({ basis, slots }, said).length !== 1) return;
  return { slot: isFor('to') && target.test(text) ? 'to' : 'account', said };
}

const until = /(?<!\p{L})(?:تا|حتى|لحد|لغاية|until|till|by)(?!\p{L})/iu;

function timeIn(of: Said): Mark | undefined {
  const { basis, slots, facts, isFor } = of;
  const isOld = (time: string) => {
    const { from } = slots.with([{ slot: 'when', said: time }]).period() ?? {};
    return from !== undefined && facts.day !== undefined && dayNumber(from) === dayNumber(facts.day);
  };
  const said = of.pieces.length > 1 ? rightOf(of, isOld) : of.pieces[0]!;
  if (!said) return;
  const then = slots.with([{ slot: 'when', said }]).period();
  // What is lent until the end of Bahman was not lent then.
  const isUntil = until.test(of.text) && then?.ahead !== undefined;
  const isAhead =
    isUntil || (then && (+then.from > basis.now || then.isRest || (then.ahead !== undefined && then.kind !== 'day')));
  return { slot: isFor('due') && (isAhead || !isFor('when')) ? 'due' : 'when', said };
}

/** "۲۰ ام" is one of the month that was said before, and "۸" no day where a reminder has one. */
function dayIn({ pieces, basis, facts, meant, isFor }: Said): Mark | undefined {
  const said = toLatinDigits(pieces[0]!);
  if (!facts.day || pieces.length > 1) return;
  if (meant.form === 'd.remind' && /^\d{1,2}$/.test(said)) return { slot: 'due', said: `ساعت ${said}` };
  if (!dayOnly.test(said)) return;
  const { year, month } = toJalali(facts.day);
  const then = jalaliToDate(year, month, Number.parseInt(said.replace(/^the /i, ''), 10));
  return { slot: isFor('due') ? 'due' : 'when', said: formatJalaliDateLong(then, basis.language) };
}

/** "پارسا", "Mr Karimi" */
function isSomebody(said: string): boolean {
  const [first = '', ...more] = said.split(' ');
  return more.length === 0
    ? isGivenName(spelled(first)) || isRelative(spelled(first))
    : more.length < 3 && isTitle(first);
}
/** "۰" is no sum. */
const isPrice = (said: string): boolean => isSum(said) && /[1-9\p{L}]/u.test(toLatinDigits(said));

/** What a card gets for it; undefined for whatever says more than one value. */
function correctionIn(of: Said): Mark | undefined {
  const { text, pieces, slots, meant, isFor } = of;
  const [said] = pieces;
  if (!said || isNo(said) || isBoughtToo(text) || /[؟?]\s*$/.test(text)) return;
  if (isFor('amount') && meant.form !== 'd.remind' && pieces.every(isPrice)) return sumIn(of);
  if (isIncome(text, meant) && slots.named(said, 'account').length > 0) return;
  const found = placeIn(of) ?? dayIn(of);
  if (found) return found;
  // "به علی", "that was for Parsa", "من رضا مو من مينا", "قصدي لهستي"
  const people = pieces.map((one) => (isSomebody(one) ? one : one.replace(/^ل(?=\S{3})/u, '')));
  if (people.every(isSomebody)) {
    const before = meant.marks.flatMap((mark) => (mark.slot === 'who' ? spelled(mark.said) : []));
    const who = rightOf({ ...of, pieces: people }, (one) => before.some((known) => known.includes(spelled(one))));
    return isFor('who') && who ? { slot: 'who', said: who } : undefined;
  }
  if (pieces.every(slots.isTime)) return timeIn(of);
  // "مترو بود نه تاکسی"
  const isNamed = pieces.length === 2 && !pieces.some((one) => isSum(one) || /\d/.test(toLatinDigits(one)));
  const known = meant.marks.flatMap((mark) => (mark.slot === 'what' ? mark.said : []));
  const isKnown = (one: string) => known.some((old) => old.includes(one) || slots.isCalled(old, one));
  const thing = isNamed && (instead.test(text) || pieces.some(isKnown)) ? rightOf(of, isKnown) : undefined;
  return isFor('what') && thing && thing.split(' ').length <= longestName ? { slot: 'what', said: thing } : undefined;
}

const times: readonly SlotName[] = ['due', 'when'];
const places: readonly SlotName[] = ['account', 'to'];

/** What was asked for is answered by a value of its kind. */
function asAnswer(mark: Mark, asked: SlotName): Mark | undefined {
  if ([times, places].some((kind) => kind.includes(asked) && kind.includes(mark.slot))) return { ...mark, slot: asked };
  return mark.slot === asked || !['what', 'who', 'amount', 'each', 'count'].includes(asked) ? mark : undefined;
}

const ofSaved: readonly SlotName[] = ['amount', 'account', 'when'];

const sums: readonly SlotName[] = ['amount', 'each', 'count'];
const values: readonly SlotName[] = [...sums, 'account', 'to', 'when', 'due'];
const surely = 0.6;
/** "پولشو ریختن به حساب من" */
const itsMoney = /^(?:پولش\p{L}*|پولو|the money|المصاري|الفلوس|المبلغ)\s/iu;
const forThing = /(?<!\p{L})(?:for|on|برای|واسه|بابت|پول)\s+\p{L}/iu;
/** Money that went, came, was put or was taken says nothing new of it. */
const moved =
  /^(?:took|put|went|came|withdrew|transferred|deposited|sent|landed|واریز|ریخت\p{L}*|برداشت\p{L}*|کشید\p{L}*|گرفت\p{L}*|گذاشت\p{L}*|زدم?|رفت|اومد|و?(?:أخ[ذد]|اخ[ذد]|دفع|حط|سحب|دخل|وصل|إج|اج|استلم|نزل|حو[ّ]?ل|راح|طلع)\p{L}*)$/u;
/** "کارت کشیدم" names none. */
const anyCard = /(?<!\p{L})(?:کارت|card|بطاقة|كارت|كرت)(?!\p{L})/iu;
const needsThing = /^t\.(?:expense|income|refund|bought|sold)$/;

/**
 * "المصاري إجت عحساب أمير", "that came out of savings": right after a card, whoever tells nothing new and names nothing but an
 * account, a day or a sum speaks of that card.
 */
function putRight(text: string, { listener, last, open = [] }: Talk, heard: Heard): readonly Meant[] | undefined {
  const slots = new Slots(listener, []);
  const { meant, ask } = last?.meant ?? {};
  // Of an expense and a sale only the sale brought money.
  const cards = (open.length > 0 ? open : meant && !ask ? [meant] : []).filter((card) => !isIncome(text, card));
  if (cards.length === 0 || !cards.every(({ form }) => isCard(form)) || /[؟?]\s*$/.test(text)) return;
  const isOfCard = (form: string) => /^(?:d\.edit|same|no|thing\.account)$/.test(form);
  const shareOf = (isMeant: (form: string) => boolean) =>
    heard.forms.reduce((sum, { form, share }) => (isMeant(form) ? sum + share : sum), 0);
  const [{ form: heardAs, share }] = heard.forms as [Heard['forms'][0]];
  // "دخلها بالكاش" has no sum, and is nothing new.
  const isTold = heardAs.startsWith('t.') && !heard.marksFor(heardAs).some(({ slot }) => sums.includes(slot));
  // Nor has "٧٥٠ طلع" anything for which it was paid.
  const hasThing =
    isAdded(text) ||
    forThing.test(text) ||
    read(text).names.filter(({ said }) => !isSum(said) && !counted.test(said)).length > 1;
  const isSame = needsThing.test(heardAs) && cards.every(({ form }) => form === heardAs) && !hasThing;
  const isNew = share > surely && !isOfCard(heardAs) && !isTold && !isSame;
  const isLikely = shareOf((form) => isCard(form) || isOfCard(form)) > shareOf(() => true) / 2;
  // "It went into the household account", "أخدتن كاش": nothing but an account, and that money moved.
  const place = slots.accountIn(text) ?? anyCard.exec(text)?.[0];
  const beside = place ? read(bare(text).replace(place, ' , ')).names.flatMap(({ said }) => said.split(/\s+/)) : [];
  const isPlaceOnly = place !== undefined && beside.every((word) => moved.test(word));
  const isOfIt = (itsMoney.test(text) || isPlaceOnly) && !read(text).has('which', 'when', 'amount');
  if (!isOfIt && (isNew || !isLikely)) return;
  const all = cards.map((card) => {
    const isPlace = ({ slot, said }: Mark) =>
      slot === 'what' &&
      said.split(' ').length <= longestKind &&
      accountsCalled({ basis: listener.basis, slots }, said.replace(/^بال/u, '')).length === 1;
    // "No, 200 dollars, 30 million": these were bought before, too, and are no account.
    const isSameThing = ({ slot, said }: Mark) =>
      slot === 'what' &&
      card.marks.some(
        (old) => old.slot === 'what' && wordsOf(said).every(({ word }) => slots.isCalled(old.said, word)),
      );
    const marks = heard
      .marksFor(card.form)
      .filter((mark) => !namesNothing(mark.said) && !itsMoney.test(`${mark.said} `) && !isSameThing(mark))
      .map((mark) => (isPlace(mark) ? { ...mark, slot: 'account' as const } : mark));
    if (isPlaceOnly && marks.every(({ slot }) => slot !== 'account' && slot !== 'to'))
      return { card, marks: asUsed(card.form, [{ slot: 'account', said: place }]) };
    // "و٥٠ بقشيش" was paid, too.
    const isFurther = isAdded(text) && marks.some(({ slot }) => sums.includes(slot));
    const isValue = marks.length > 0 && !isFurther && marks.every(({ slot }) => values.includes(slot));
    return isValue ? { card, marks: asUsed(card.form, marks) } : undefined;
  });
  if (!all.every((one) => one !== undefined)) return;
  if (open.length > 0) return all.map(({ card, marks }) => ({ form: card.form, marks: replaced(card.marks, marks) }));
  const [{ card, marks }] = all as [(typeof all)[0]];
  return last!.isSaved && !isWrittenOver(last!) ? [{ form: 'd.edit', marks }] : [changed(last!, card, marks)];
}

/** "قرضه", where it may be a loan or an income: the one whose name holds all that is said. */
export function chosenBy(text: string, { open = [] }: Talk): Meant | undefined {
  const words = tellingWords(bare(text));
  const isCalled = ({ form }: Meant) => {
    const label = forms.get(form)!.label.flatMap(tellingWords);
    return words.length > 0 && words.every((word) => isAmong(label, word));
  };
  const [only, ...others] = open.filter(isCalled);
  return others.length === 0 ? only : undefined;
}

/** "نه", "پاکش کن", "cancel that": the card that waits is written down no more. */
function withdrawn(text: string, { last, open = [] }: Talk, heard: Heard): Meant | undefined {
  const { meant, card } = last?.meant ?? {};
  if (!last || !card || last.isSaved || !meant || !isCard(meant.form) || open.length > 0) return;
  const { form, share } = heard.forms[0]!;
  const isDropped = form === 'd.delete' && share > surely && heard.marksFor(form).every(({ said }) => !isName(said));
  return isDropped || isNo(bare(text)) ? { form: 'no', marks: [], replaces: last.id } : undefined;
}

/** What the ear hears of the card that waits, or of those among which the person may choose. */
export function heardOfCard(text: string, talk: Talk, heard: Heard): readonly Meant[] | undefined {
  const dropped = withdrawn(text, talk, heard);
  if (dropped) return [dropped];
  const found = putRight(text, talk, heard) ?? understandOpen(text, talk.open ?? []);
  return found.length > 0 ? found : undefined;
}

/** The card before with what was put right, or each of those among which the person may choose. */
export function correctedBy(text: string, { listener, last, open = [] }: Talk): readonly Meant[] | undefined {
  const pieces = bare(text).split(between).map(bare);
  const house = { text, pieces, basis: listener.basis, slots: new Slots(listener, []) };
  const correction = (meant: Meant, facts: Facts, uses = forms.get(meant.form)?.uses ?? []) =>
    isCard(meant.form)
      ? correctionIn({
          ...house,
          meant,
          facts,
          isFor: (slot) => uses.includes(slot) && !(slot === 'account' && isIncome(text, meant)),
        })
      : undefined;
  // A sum or a day is no answer to a question that may have been meant, too.
  const cards = open.filter(({ form }) => isCard(form));
  if (open.length > 0) {
    const all = cards.map((meant) => ({ meant, mark: correction(meant, { day: new Date(listener.basis.now) }) }));
    return all.length > 0 && all.every(({ mark }) => mark)
      ? all.map(({ meant, mark }) => ({ form: meant.form, marks: replaced(meant.marks, [mark!]) }))
      : undefined;
  }
  const { meant, facts = {}, ask } = last?.meant ?? {};
  if (!last || !meant) return;
  if (last.isSaved && !isWrittenOver(last)) {
    const mark = correction(meant, facts, facts.rows?.[0]?.kind === 'transaction' ? ofSaved : undefined);
    return mark && [{ form: 'd.edit', marks: [mark] }];
  }
  const said = correction(meant, facts);
  const mark = said && ask ? asAnswer(said, ask.slot) : said;
  // Money from a machine is still cash, whatever account it came from.
  const target = meant.form === 't.transfer' && mark?.slot === 'account' ? facts.rows?.[1]?.name : undefined;
  const isKept = target !== undefined && !meant.marks.some(({ slot }) => slot === 'to');
  return mark && [changed(last, meant, isKept ? [mark, { slot: 'to', said: target }] : [mark])];
}
