// "از خرج خونه", "نه، دیروز بود", "۵۳۰ نه ۳۵۰": whatever is nothing but an account, a time or a sum puts right what was just told.
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { addJalaliMonths, formatJalaliDateLong, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsCalled } from './books/usual.ts';
import { type Heard, hear } from './ear/hear.ts';
import { type Facts, type Mark, type Meant, type Next, type SlotName, textOfMarks, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { asUsed, changed, isAdded, isBoughtToo, isCard, isWrittenOver, replaced, understandOpen } from './going-on.ts';
import { isName, read } from './referring-words.ts';
import type { Talk } from './respond.ts';
import { isSum, nearestSum, readCount, sumsIn } from './slots/money.ts';
import { namesNothing, Slots } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isAmong, tellingWords } from './telling.ts';
import { hasCome, isLoan, isPaidBy, isPromised, tellsReturn } from './told/direction.ts';
import { isGivenName, isRelative, isTitle } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

const list = (words: string) => words.replaceAll(' ', '|').replaceAll('_', '\\s+');

const no =
  "i’m_sorry i'm_sorry i_am_sorry عه اه وای خب آخ پوزش_می‌خواهم عذر_می‌خواهم معذرت_می‌خواهم معذرت_میخوام نه نخیر na nah ببخشید ببخش اشتباه_شد اشتباه_گفتم اصلاح تصحیح_می‌کنم تصحیح وایسا صبر_کن no not sorry oops wait correction لا مو مش بل عفوا عفوًا آسف آسفة استنى استني لحظة تصحيح";
const small = {
  fa: 'از با به تو توی تا برای برا واسه مال بابت تاریخش تاریخ_پرداخت تاریخ_خرید تاریخ موعدش سررسیدش مبلغش مبلغ پولش حدود بذارش بذار بزنش بکنش بکن بنویس همش همه‌ش همه‌اش',
  en: "actually make_it make_that change_it_to it_was that_was it_is it’s it's i_meant the_amount amount the_payment_date the_date_of_payment payment_date the_date date should_be should_read was is due from with by into onto in to on at for i_paid paid_it paid put_it",
  ar: 'جان چان ذلك هذا من على عن إلى الى في ب كان كانت وكان وكانت دفعتها دفعته دفعت كلها كله خليها خليه خلها اجعلها اجعله المبلغ السعر تاريخ_الدفع التاريخ الموعد قصدي أقصد سيعيدها سيعيده سيرجعها يرجعها يرجعه سأعيدها سأعيده دخلها دخله سجلها سجله حطها حطه ضعها',
};
const behind = {
  fa: 'زدیم دادیم کشیدیم ریختیم پرداخت_کردم پرداخت_کردیم پرداخت_شد پرداخت_گردید پرداخت_شده_است حساب_کردم حساب_کردیم حساب_کرد بود بوده شد است هست دادم داد کشیدم کشید زدم ریختم رفت اومد کن بزن بذار بنویس بکن خریدم خریدیم خریدمش گرفتم گرفتیم رفتم رفتیم پس_میده میده ببخشید رو را هم لطفا لطفاً تا عدد دونه کیلو گرم نفر نفره نفری بودیم',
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

const paidOut = /^t\.(?:expense|lent|paid_back|cheque_given|instalment|bought|put_aside)$/;
/** What came in is no account from which bread was paid: "حقوق امیر اومد", "استلمت راتبي". */
const isIncome = (text: string, { form }: Meant): boolean => paidOut.test(form) && hasCome(text);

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
  // "نه ۱۲ تا بود", after ten millions that were moved
  const isCounted = counted.test(of.text) && (has('count') || !/تا(?!\p{L})/u.test(of.text));
  // "نه ۸ و نیم گرم بود": gold is weighed.
  const [unit = ''] = counted.exec(of.text) ?? [];
  if ((isOfPieces || isCounted) && readCount(said).value <= mostPieces)
    return { slot: 'count', said: `${said} ${unit}`.trim() };
  // "No, 42.6" is as much again, whatever such things cost.
  const money = isOfPieces ? undefined : read(said);
  const near = money && facts.rials && money.perhaps.length > 0 ? nearestSum(money, facts.rials) : undefined;
  return { slot: isOfPieces ? 'each' : 'amount', said: near ? of.basis.money.ofRials(near) : said };
}

function placeIn(of: Said): Mark | undefined {
  const { text, basis, slots, isFor } = of;
  const said = rightOf(of)?.replace(/(?:credit|debit|bank) (?=card)/i, '');
  // "حقوق نرگس" is an account, and no payday; "پس‌انداز چقدر داره" says more than that.
  const isName = said && (slots.named(said, 'account').length > 0 || said.split(' ').length <= longestKind);
  // "کارت مامان" is one that the household does not know, and nothing that was bought.
  const isOfSomebody =
    said && anyCard.test(said) && said.split(' ').length <= longestName && said.split(/[\s'’]+/u).some(isSomebody);
  if (!isFor('account') || !said || !(isOfSomebody || (isName && accountsCalled({ basis, slots }, said).length === 1)))
    return;
  return { slot: isFor('to') && target.test(text) ? 'to' : 'account', said };
}

const until = /(?<!\p{L})(?:تا|حتى|لحد|لغاية|until|till|by|due|(?:موعد|سررسید|مهلت|مهلة)\p{L}*)(?!\p{L})/iu;

function timeIn(of: Said): Mark | undefined {
  const { basis, slots, facts, isFor } = of;
  const isOld = (time: string) => {
    const { from } = slots.with([{ slot: 'when', said: time }]).period() ?? {};
    return from !== undefined && facts.day !== undefined && dayNumber(from) === dayNumber(facts.day);
  };
  const said = of.pieces.length > 1 ? rightOf(of, isOld) : of.pieces[0]!;
  // "دیروزم یک و نیم" was paid, and is no hour.
  const [day = '', ...rest] = said?.split(' ') ?? [];
  const isPaidThen = of.meant.form !== 'd.remind' && isPrice(rest.join(' ')) && /^D/.test(plainWords(day));
  if (!said || isPaidThen) return;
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
  const day = jalaliToDate(year, month, Number.parseInt(said.replace(/^the /i, ''), 10));
  // What was paid "on the 29th" was paid before today.
  const then = isFor('due') || +day <= basis.now ? day : addJalaliMonths(day, -1);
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

const cameTo = /\s(?:(?:همه?ش |it |all )?(?:شد|came to|comes to|made it)|صار\p{L}*|طلع\p{L}*)(?!\p{L})/iu;
/** "با کیک شد ۲۶۰", "with the tip it came to 260": what was added is in it. */
const inAll = /^(?:با|with|مع)\s+(?:the\s+)?\S+\s+(.+?)[.!\s]*$/iu;

/** What a card gets for it; undefined for whatever says more than one value. */
function correctionIn(of: Said): Mark | undefined {
  const { text, pieces, slots, meant, isFor } = of;
  const [said] = pieces;
  const [, all = ''] = inAll.exec(text.replace(cameTo, ' ')) ?? [];
  const sum = isFor('amount') && cameTo.test(text) && isPrice(all) ? sumIn({ ...of, pieces: [all] }) : undefined;
  if (sum) return sum;
  // "من حساب نکردم، نرگس حساب کرد"
  const payer = text.split(/[^\p{L}]+/u).find((word) => isSomebody(word) && isPaidBy(text, word));
  const isOnlyPaid = payer && isFor('account') && !forThing.test(text) && sumsIn(text).length === 0;
  if (isOnlyPaid && accountsCalled(of, payer).length === 1) return { slot: 'account', said: payer };
  if (!said || isNo(said) || isBoughtToo(text) || /[؟?]\s*$/.test(text)) return;
  if (isFor('amount') && meant.form !== 'd.remind' && pieces.every(isPrice)) return sumIn(of);
  if (isIncome(text, meant) && slots.named(said, 'account').length > 0) return;
  const found = placeIn(of) ?? dayIn(of);
  if (found) return found;
  // "نه واسه لپ‌تاپ هستی" is another goal.
  if (meant.form === 't.put_aside' && slots.named(said, 'goal').length === 1)
    return { slot: meant.marks.some(({ slot }) => slot === 'to') ? 'to' : 'what', said };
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
  // "مال پریروزه", where the sum was asked for, is right all the same.
  return mark.slot === asked || !['what', 'who'].includes(asked) ? mark : undefined;
}

const ofSaved: readonly SlotName[] = ['amount', 'account', 'when'];

const sums: readonly SlotName[] = ['amount', 'each', 'count'];
const values: readonly SlotName[] = [...sums, 'account', 'to', 'when', 'due'];
const surely = 0.6;
/** "پولشو ریختن به حساب من" */
const itsMoney = /^(?:پولش\p{L}*|پولو|the money|المصاري|الفلوس|المبلغ)\s/iu;
const forThing = /(?<!\p{L})(?:for|on|برای?|واسه|بابت|پول)\s+\p{L}/iu;
/** Money that went, came, was put or was taken says nothing new of it. */
const moved =
  /^(?:took|put|went|came|withdrew|transferred|deposited|sent|landed|(?:wallet|purse|کیف|جیب|محفظة|جيب)\p{L}*|واریز|ریخت\p{L}*|برداشت\p{L}*|کشید\p{L}*|گرفت\p{L}*|گذاشت\p{L}*|زدم?|رفت|اومد|و?(?:أخ[ذد]|اخ[ذد]|دفع|حط|سحب|دخل|وصل|إج|اج|استلم|نزل|حو[ّ]?ل|راح|طلع)\p{L}*)$/u;
/** "کارت کشیدم" names none. */
const anyCard = /(?<!\p{L})(?:کارت|card|بطاقة|كارت|كرت)(?!\p{L})/iu;
const needsThing = /^t\.(?:expense|income|refund|bought|sold)$/;

/** What it names is what the card is for, whichever language calls it so. */
const isOfThing = (slots: Slots, { marks }: Meant, { slot, said }: Mark): boolean =>
  slot === 'what' &&
  marks.some((old) => {
    const name = old.said.replace(/^و(?=\S{3})/u, '');
    const isIn = ({ word }: { readonly word: string }) =>
      isAmong(tellingWords(name), word) || slots.isCalled(name, word);
    return old.slot === 'what' && wordsOf(said).every(isIn);
  });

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
  const isOfCard = (form: string) => /^(?:d\.edit|same|no|thing\..*)$/.test(form);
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
  const isSame =
    cards.every(({ form }) => form === heardAs) && (denies.test(text) || (needsThing.test(heardAs) && !hasThing));
  const isNew = share > surely && !isOfCard(heardAs) && !isTold && !isSame;
  const isLikely = shareOf((form) => isCard(form) || isOfCard(form)) > shareOf(() => true) / 2;
  // "It went into the household account", "أخدتن كاش": nothing but an account, and that money moved.
  const said = slots.accountIn(text) ?? anyCard.exec(text)?.[0];
  // "از کارت خودم، حقوق نرگس" says which one it is.
  const behind = (said && /[،,]\s*([^،,]+)$/u.exec(text)?.[1]) || '';
  const place = slots.named(behind, 'account').length === 1 ? behind : said;
  const beside = place
    ? read(bare(text).replace(said!, ' , ').replace(place, ' , ')).names.flatMap(({ said }) => said.split(/\s+/))
    : [];
  const isPlaceOnly = place !== undefined && beside.every((word) => moved.test(word));
  const isOfIt = (itsMoney.test(text) || isPlaceOnly) && !read(text).has('which', 'when', 'amount');
  if (!isOfIt && (isNew || !isLikely)) return;
  const all = cards.map((card) => {
    // "No, 200 dollars, 30 million": these were bought before, too, and are no account.
    const isSameThing = (mark: Mark) => isOfThing(slots, card, mark);
    const marks = heard
      .marksFor(isOfIt && heardAs === 'same' ? heardAs : card.form)
      .filter((mark) => !namesNothing(mark.said) && !itsMoney.test(`${mark.said} `) && !isSameThing(mark));
    const { slot = 'account' } = marks.find((mark) => mark.slot === 'account' || mark.slot === 'to') ?? {};
    if (isPlaceOnly) return { card, marks: asUsed(card.form, [{ slot, said: place }]) };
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

const remains = /(?<!\p{L})(?:و?باقي|و?بقي|باقی\p{L}*|مونده|مانده|left|remain\w*|still owes?)(?!\p{L})/iu;
const ofPayment = /^t\.(?:expense|income|refund|paid_back|got_back)$/;

/** "باقي له عشرين", "بقیه‌اش را پنج‌شنبه می‌دهم": what is still to be paid puts nothing right of what was. */
function restOwed(text: string, { last, open = [] }: Talk, heard: Heard): Meant | undefined {
  const { form, marks = [] } = last?.meant.meant ?? {};
  if (!form || open.length > 0 || !ofPayment.test(form) || /[؟?]\s*$/.test(text)) return;
  const isOut = /^t\.(?:expense|paid_back)$/.test(form);
  const [who] = [...marks.filter(({ slot }) => slot === 'who'), ...marks.filter(({ slot }) => slot === 'what')];
  const whose: readonly Mark[] = who ? [{ slot: 'who', said: who.said }] : [];
  const loan = isOut ? 't.borrowed' : 't.lent';
  const said = heard.marksFor(loan).filter(({ slot }) => slot === 'amount' || slot === 'due');
  if (!remains.test(text) || !said.some(({ slot }) => slot === 'amount'))
    return isPromised(text) ? { form: 'd.remind', marks: heard.marksFor('d.remind') } : undefined;
  if (form.endsWith('_back')) return { form: isOut ? 'owing.one' : 'owed.one', marks: whose };
  return { form: loan, marks: [...whose, ...said] };
}

/** "الصيدلية كاش", "parking was 20": it is the payment behind the card that this puts right. */
export function nextPutRight(text: string, { listener, last }: Talk): { meant: Meant; next: Next } | undefined {
  const { meant, next, ask } = last?.meant ?? {};
  if (!last || last.isSaved || !meant || !next || ask || isAdded(text) || /[؟?]\s*$/.test(text)) return;
  const slots = new Slots(listener, []);
  const marks = hear(text).marksFor(next.meant.form);
  const marked = marks.filter(({ slot }) => slot === 'what');
  const unheard = read(unmarked(text, marks)).names.map(({ said }): Mark => ({ slot: 'what', said }));
  const things = marked.length > 0 ? marked : unheard;
  const isOf = (of: Meant) => things.length > 0 && things.every((mark) => isOfThing(slots, of, mark));
  const said = marks.filter(
    (mark) => values.includes(mark.slot) && !next.meant.marks.some((old) => old.said === mark.said),
  );
  if (!isOf(next.meant) || isOf(meant) || said.length === 0) return;
  // Of "روغن ۳۱۰، ماکارونی ۸۵" only that one.
  const before = next.meant.marks;
  const from = before.findIndex((mark) => isOf({ form: '', marks: [mark] }));
  const end = before.findIndex(({ slot }, at) => at > from && slot === 'what');
  const to = end < 0 ? before.length : end;
  const all = [...before.slice(0, from), ...replaced(before.slice(from, to), said), ...before.slice(to)];
  return { meant: changed(last, meant, []), next: { text: textOfMarks(all), meant: { ...next.meant, marks: all } } };
}

/** "قراره ۱ اسفند پس بده", "for new tyres": when the loan just told comes back, and what it was for. */
function ofLoan(text: string, { last }: Talk, heard: Heard): Meant | undefined {
  const { meant, ask } = last?.meant ?? {};
  if (!last || last.isSaved || !meant || ask || !/^t\.(?:lent|borrowed)$/.test(meant.form)) return;
  const [form, slot] = tellsReturn(text) ? ['d.remind', 'due'] : ['t.expense', forThing.test(text) ? 'what' : ''];
  const said = heard.marksFor(form).filter((mark) => mark.slot === slot);
  return said.length > 0 && sumsIn(unmarked(text, said)).length === 0 ? changed(last, meant, said) : undefined;
}

const apiece =
  /^(?:هر ?(?:کدوم|کدام|یکی)(?:ش|شون)?|دونه[\s\u200c]?ای|each|apiece|للواحد[ةه]?|كل واحد[ةه]?)(?:\s(?:بود|one|of them))?[.!]*$/iu;
const formerly = /(?<!\p{L})(?:اصلش|قیمت\S* اصلی\S*|originally|original price|أصله|أصلها|سعره الأصلي)(?!\p{L})/iu;
const asLoan: Readonly<Record<string, string>> = { 't.income': 't.borrowed', 't.expense': 't.lent' };

/** "هرکدوم", "قرضه": the same, understood in another way. */
function retold(text: string, { last, open = [] }: Talk): Meant | undefined {
  const { meant, ask } = last?.meant ?? {};
  if (!last || last.isSaved || !meant || ask || open.length > 0) return;
  const has = (slot: SlotName) => meant.marks.some((mark) => mark.slot === slot);
  // "اصلش ۳ و ۲۰۰ بود" is no price that was paid.
  if (formerly.test(text)) return changed(last, meant, []);
  const isOfEach = apiece.test(text.trim()) && has('count');
  const form = has('who') && isLoan(text) && text.split(' ').length < fewWords ? asLoan[meant.form] : undefined;
  if (!form && !isOfEach) return;
  const marks = meant.marks.map((mark) =>
    isOfEach && mark.slot === 'amount' ? { ...mark, slot: 'each' as const } : mark,
  );
  return changed(last, { form: form ?? meant.form, marks }, []);
}
const fewWords = 4;

/** What the ear hears of the card that waits, or of those among which the person may choose. */
export function heardOfCard(text: string, talk: Talk, heard: Heard): readonly Meant[] | undefined {
  const only =
    retold(text, talk) ?? withdrawn(text, talk, heard) ?? ofLoan(text, talk, heard) ?? restOwed(text, talk, heard);
  if (only) return [only];
  const found = putRight(text, talk, heard) ?? understandOpen(text, talk.open ?? []);
  return found.length > 0 ? found : undefined;
}

const putsRight = /(?<!\p{L})(?:نه|لا|مو|مش|not|بود|was|كان|كانت|طلع)(?!\p{L})/iu;

/** "الطماطة ٩٠ مو ٨٠": what the card is for tells nothing new. */
function withoutThing(text: string, card: Meant | undefined, slots: Slots): string {
  const [, first = '', rest = ''] = /^(?:the )?(\S+)\s+(.+)$/iu.exec(text) ?? [];
  return card && putsRight.test(rest) && isOfThing(slots, card, { slot: 'what', said: first }) ? rest : text;
}

/** The card before with what was put right, or each of those among which the person may choose. */
export function correctedBy(typed: string, { listener, last, open = [] }: Talk): readonly Meant[] | undefined {
  const slots = new Slots(listener, []);
  const text = withoutThing(typed, last?.meant.meant, slots);
  const pieces = bare(text).split(between).map(bare);
  const house = { text, pieces, basis: listener.basis, slots };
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
  const cards = open[0] && isCard(open[0].form) ? open.filter(({ form }) => isCard(form)) : [];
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
  return mark && [changed(last, meant, [mark])];
}
