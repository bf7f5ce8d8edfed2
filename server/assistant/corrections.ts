// "از خرج خونه", "نه، دیروز بود", "۵۳۰ نه ۳۵۰": whatever is nothing but an account, a time or a sum puts right what was just told.
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { addJalaliMonths, dayInMonth, formatJalaliDateLong, toJalali } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { flowOf } from './books/entries.ts';
import { openWith, openWithPeople } from './books/people.ts';
import { accountsCalled, accountsNamed } from './books/usual.ts';
import { type Heard, hear } from './ear/hear.ts';
import {
  type Facts,
  hasSlot,
  inSlot,
  type Mark,
  type Meant,
  markOf,
  type SlotName,
  sums,
  textOfMarks,
  unmarked,
} from './form.ts';
import { forms } from './forms.ts';
import { asUsed, changed, isCard, isWrittenOver, understandOpen } from './going-on.ts';
import { isAdded, isName, read } from './referring-words.ts';
import { replaced } from './replaced.ts';
import type { Talk } from './reply.ts';
import { isSum, nearestSum, readCount, sumsIn } from './slots/money.ts';
import { isCash, namesNothing, Slots, saysOwnAccount } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { asksSomething, isAmong, tellingWords } from './telling.ts';
import { shareAmong } from './told/came-back.ts';
import { isPutRight, laterThan } from './told/changes.ts';
import { hasCome, isGiven, isPaidBy, isPaidByMe, isUnpaid, promises, remains, tellsReturn } from './told/direction.ts';
import { asMuch, isBought, isFurther, paidByI, theirCard, theirCardIn, withOwnDay } from './told/marks.ts';
import { paymentsIn } from './told/money.ts';
import { numberIn } from './told/papers.ts';
import type { Part } from './told/part-of-last.ts';
import { bare, denies, denying, isNo, isOnlySmall, withoutReason } from './told/small-words.ts';
import { findTurn, lastTurns, type Turn } from './turns.ts';
import { isGivenName, isRelative, isTitle } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

/** Where it went, and not from where it came. */
const target = new RegExp(`${denying}*(?:به|تو|توی|to|into|إلى|الى)\\s`, 'iu');
/** "not lunch, dinner" */
const notFirst = new RegExp(`${denying}*(?<!\\p{L})(?:not|مو|مش)\\s`, 'iu');
/** "For the trip" tells what it was for, whatever account is called so. */
const purpose = new RegExp(`${denying}*(?:for|برای?|واسه|بابت|عن)\\s`, 'iu');
const instead = /\s(?:نه|مو|مش|لا|not)[،,]?\s/u;
const second = /\s(?:نه|لا|مو|not)[،,]/u;
const between = /\s*(?:\s(?:نه|مو|مش|لا|not)(?:[،,]\s*|\s+)|[،,](?!\d)\s*)/u;

const paidOut = /^t\.(?:expense|lent|paid_back|cheque_given|instalment|bought|put_aside)$/;
/** What came in is no account from which bread was paid: "حقوق امیر اومد", "استلمت راتبي". */
const isIncome = (text: string, { form }: Meant): boolean => paidOut.test(form) && hasCome(text);

/** "دو کیلو بود" */
const counted =
  /(?<!\p{L})(?:جلسه|sessions|حصص|جلسات|کیلو|گرم|عدد|تا|دونه|دانه|نفر\p{L}*|kilos?|grams?|pieces|of them|منهم|كيلو|غرام|حبات)(?!\p{L})/iu;
const mostPieces = 20;
/** How many times as much or as little the right sum may be. */
const mostSlip = 8;
/** "پول نقد", "the cash" */
const longestKind = 2;
const longestName = 3;

const dayOnly = /^(?:the )?\d{1,2}\s?(?:st|nd|rd|th|م|ام)$/iu;

/** "پارسا", "Mr Karimi", "خواهرم لیلا" */
function isSomebody(said: string): boolean {
  const [first = '', ...more] = said.replace(/^(?:my|our)\s/i, '').split(' ');
  const isCalled = (word: string) => isGivenName(spelled(word)) || isRelative(spelled(word));
  return [first, ...more].every(isCalled) || (more.length > 0 && more.length < 3 && isTitle(first));
}
/** "۰" is no sum. */
const isPrice = (said: string): boolean => isSum(said) && /[1-9\p{L}]/u.test(toLatinDigits(said));

/** A card, and what is said about it. */
interface Said {
  readonly text: string;
  readonly basis: Basis;
  readonly slots: Slots;
  readonly meant: Meant;
  readonly facts: Facts;
  readonly isFor: (slot: SlotName) => boolean;
}

/** The card has it already. */
function isOld({ slots, meant, facts }: Said, said: string): boolean {
  const money = isPrice(said) && !said.includes(':') ? slots.with([{ slot: 'amount', said }]).money() : undefined;
  if (money) return [money.rials, ...money.perhaps].includes(facts.rials ?? 0);
  const from = slots.isTime(said) ? slots.with([{ slot: 'when', said }]).period()?.from : undefined;
  if (from) return facts.day !== undefined && dayNumber(from) === dayNumber(facts.day);
  return meant.marks.some((mark) => spelled(mark.said).includes(spelled(said)) || slots.isCalled(mark.said, said));
}

/**
 * What is right of it: of "Saturday, not the Friday" only Saturday, of "دیروز نه، پریروز" the second. What is denied, or only
 * says why, need not be understood.
 */
function rightIn(of: Said): { readonly right: readonly string[]; readonly isDenied: boolean } {
  const { text, meant, slots } = of;
  const said = bare(text);
  const pieces = said
    .split(between)
    .map(bare)
    .filter((one) => isNo(one) || !isOnlySmall(one));
  const isSecond = second.test(said) || notFirst.test(text);
  const isDenied = isSecond || instead.test(said);
  // "لا مو مبارح اول مبارح"
  const [first = '', ...others] = pieces;
  const old =
    others.length === 0 && notFirst.test(text) && meant.marks.find(({ said }) => first.startsWith(`${said} `));
  if (old) return { right: [first.slice(old.said.length + 1)], isDenied };
  if (others.length === 0) return { right: pieces, isDenied: false };
  // "لا، كانوا مليونين، الباقي بتجيبو": whatever follows says why.
  const isValue = (one: string) => isPrice(one) || slots.isTime(one) || accountsCalled(of, one).length === 1;
  const isReason = (one: string) =>
    !isValue(one) &&
    sumsIn(one).length === 0 &&
    !too.test(one.replace(/forgot|نسيت/iu, '')) &&
    (denies.test(text) || !wordsOf(one).some(({ word }) => isBought(word)));
  if (isValue(first) && (denies.test(text) || putsRight.test(text)) && others.every(isReason))
    return { right: [first], isDenied: false };
  // "It was Thursday not Friday" may say what the card has already; "نه" stands before or behind it.
  const fresh = /\s(?:not|مو|مش)\s/u.test(said) ? [] : pieces.filter((one) => !isOld(of, one));
  if (fresh.length === 1) return { right: fresh, isDenied };
  if (isDenied && pieces.length === 2) return { right: [pieces[isSecond ? 1 : 0]!], isDenied };
  return { right: pieces, isDenied: false };
}

function sumIn(of: Said, said: string): Mark | undefined {
  const { slots, meant, facts, isFor } = of;
  const money = slots.with([{ slot: 'amount', said }]).money();
  // "١٢٠ دولار" are how many of them were sold.
  if (sumsIn(said).length > 1) return;
  if (money?.rials === null) return isFor('count') ? { slot: 'count', said } : undefined;
  const has = (wanted: SlotName) => meant.marks.some(({ slot }) => slot === wanted);
  // "نه، سه تا" after "دو تا دونه‌ای ۳۴۰"
  const isOfPieces = has('each') && !has('amount');
  // "نه ۱۲ تا بود", after ten millions that were moved
  const isCounted = counted.test(of.text) && (has('count') || !/تا(?!\p{L})/u.test(of.text));
  // "دو تا بود", "اتنين", after a yoghurt for 45 thousand
  const isBare = sumsIn(said).length === 0;
  const nearest =
    isBare && money && facts.rials && needsThing.test(meant.form) ? nearestSum(money, facts.rials) : undefined;
  const isFar = nearest && Math.abs(Math.log(nearest / facts.rials!)) > Math.log(mostSlip);
  // "نه ۸ و نیم گرم بود": gold is weighed.
  const [unit = ''] = counted.exec(of.text) ?? [];
  if ((isOfPieces || isCounted || isFar) && readCount(said).value <= mostPieces)
    return { slot: 'count', said: `${said} ${unit}`.trim() };
  if (isOfPieces) return { slot: 'each', said };
  // "No, 42.6" is as much again, whatever such things cost.
  const near = money && facts.rials && money.perhaps.length > 0 ? nearestSum(money, facts.rials) : undefined;
  return { slot: 'amount', said: near ? of.basis.money.ofRials(near) : said };
}

function placeIn({ text, basis, slots, isFor }: Said, typed: string): Mark | undefined {
  const said = typed.replace(/(?:credit|debit|bank) (?=card)/i, '');
  const count = said.split(' ').length;
  // "حقوق نرگس" is an account, and no payday; "پس‌انداز چقدر داره" says more than that.
  const isName = slots.named(said, 'account').length > 0 || count <= longestKind;
  // "کارت مامان" is one that the household does not know, and nothing that was bought.
  const isOfSomebody = anyCard.test(said) && count <= longestName && said.split(/[\s'’]+/u).some(isSomebody);
  const isOwn = count <= longestKind && saysOwnAccount(said);
  const isPlace = isOfSomebody || isOwn || (isName && accountsCalled({ basis, slots }, said).length === 1);
  // "۸۵۰ با کارت امیر" says more.
  if (!isFor('account') || purpose.test(text) || !isPlace || isPrice(said.split(' ', 1)[0]!)) return;
  // "به کارت رحمت زد"
  return { slot: isFor('to') && target.test(text) ? 'to' : 'account', said: slots.accountIn(said) ?? said };
}

const until = /(?<!\p{L})(?:تا|حتى|لحد|لغاية|until|till|by|due|(?:موعد|سررسید|مهلت|مهلة)\p{L}*)(?!\p{L})/iu;

/** @param said "هفته پیش بود، سه شنبه" is one day */
function timeIn({ text, basis, slots, meant, isFor }: Said, said: string): Mark | undefined {
  const periodOf = (typed: string) => slots.with([{ slot: 'when', said: typed }]).period();
  const then = periodOf(said);
  // "پنجشنبه بود", after what was paid "هفته پیش"
  const [week] = meant.marks.flatMap((mark) => (mark.slot === 'when' ? mark.said : []));
  const whole = week && periodOf(week)?.kind === 'week' ? `${week} ${said}` : '';
  if (whole && periodOf(whole)?.kind === 'day') return { slot: 'when', said: whole };
  // What is lent until the end of Bahman was not lent then.
  const isUntil = [until.test(text), tellsReturn(text), promises(text)].includes(true) && then?.ahead !== undefined;
  // "Saturday, not Friday", after a loan until Friday
  const isOfDue = meant.marks.some(({ slot }) => slot === 'due') && then?.ahead !== undefined && !isPaidByMe(text);
  const isAhead =
    isUntil ||
    isOfDue ||
    (then && (+then.from > basis.now || then.isRest || (then.ahead !== undefined && then.kind !== 'day')));
  return { slot: isFor('due') && (isAhead || !isFor('when')) ? 'due' : 'when', said };
}

/** "۲۰ ام" is one of the month that was said before, and "۸" or "ten" no day where a reminder has one. */
function dayIn({ basis, facts, meant, isFor }: Said, typed: string): Mark | undefined {
  const said = toLatinDigits(typed);
  if (!facts.day) return;
  const hour = meant.form === 'd.remind' && isSum(said) ? readCount(said).value : 0;
  if (hour > 0 && hour <= 24) return { slot: 'due', said: `ساعت ${hour}` };
  if (!dayOnly.test(said)) return;
  const slot = isFor('due') ? 'due' : 'when';
  const number = said.replace(/\D/g, '');
  // "Make that the 28th", after the 25th of January
  const [old = ''] = meant.marks.flatMap((mark) => (mark.slot === slot ? toLatinDigits(mark.said) : []));
  if (/\bG\d/.test(plainWords(old))) return { slot, said: old.replace(/\d+(?:st|nd|rd|th)?/, number) };
  const day = dayInMonth(toJalali(facts.day), Number(number));
  // What was paid "on the 29th" was paid before today.
  const then = isFor('due') || +day <= basis.now ? day : addJalaliMonths(day, -1);
  return { slot, said: formatJalaliDateLong(then, basis.language) };
}

/** "مال امیر بود", but "با مال امیر" */
const forWhom = /(?:^|\s)(?:(?:for|برای?|واسه|(?<!(?:با|از)\s)مال)\s+|ل)$/iu;

const cameTo = /\s(?:(?:همه?ش |it |all )?(?:شد|came to|comes to|made it)|صار\p{L}*|طلع\p{L}*)(?!\p{L})/iu;
/** "با دو تا کتاب شد ۴۹۰", "یه پتو هم بود، شد ۳۵۰": what was added is in it. */
const inAll = /^(?:با|with|مع)\s|.\s(?:هم|too|also|كمان)\s(?:بود|داشت|داشتیم|was|were)(?!\p{L})/iu;
/** "330 with the tip", but "330 with my card" */
const allWith = /^(.+?)\s+(?:با|with|including|مع)\s+(?:the\s+)?(.+?)[.!\s]*$/iu;

/** The new sum, where it tells what came on top, too. */
function wholeIn(of: Said): string | undefined {
  const plain = of.text.replace(cameTo, ' ');
  const words = plain.split(/[\s،,.!]+/);
  const price = words.map((_, at) => words.slice(at).join(' ')).find((one, at) => at > 0 && isPrice(one));
  if (cameTo.test(of.text) && inAll.test(of.text.replace(denies, '')) && price) return price;
  const [, whole = '', added = ''] = allWith.exec(plain) ?? [];
  const isOther = /\p{N}/u.test(added) || isSomebody(added) || anyCard.test(added) || counted.test(whole);
  return isPrice(bare(whole)) && !isOther && accountsCalled(of, added).length === 0 ? bare(whole) : undefined;
}

/** "بلیطا رو امیر حساب کرد" */
const payerIn = (text: string): string | undefined =>
  text.split(/[^\p{L}]+/u).find((word) => isSomebody(word) && (theirCardIn(text) || isPaidBy(text, word)));

/** What a card gets for it; undefined for whatever says more than one value. */
function correctionIn(of: Said): Mark | undefined {
  const { text, slots, meant, isFor } = of;
  const isOfMoney = isFor('amount') && meant.form !== 'd.remind';
  const whole = isOfMoney ? wholeIn(of) : undefined;
  if (whole) return sumIn(of, whole);
  // "من حساب نکردم، نرگس حساب کرد"
  const theirs = theirCardIn(text);
  const payer = payerIn(text);
  const isOld = ({ word }: { readonly word: string }) =>
    !isBought(word) || isOfThing(slots, meant, { slot: 'what', said: word });
  const isThis = meant.marks.some(({ slot, said }) => slot === 'what' && text.includes(said));
  const isOther = (forThing.test(text) && !isThis) || !wordsOf(text).every(isOld);
  const isOnlyPaid = isFor('account') && !isOther && sumsIn(text).length === 0;
  if (isOnlyPaid && payer && accountsCalled(of, payer).length === 1) return { slot: 'account', said: payer };
  if (isOnlyPaid && theirs && !payer) return { slot: 'account', said: theirs };
  if (paidByI(text) && !anyCard.test(text) && isFor('account') && text.split(' ').length <= 2 * longestName)
    return { slot: 'account', said: of.basis.t('من', 'me', 'أنا') };
  const { right, isDenied } = rightIn(of);
  const [said, ...others] = right;
  if (!said || isNo(said) || isAdded(text) || /[؟?]/.test(text)) return;
  if (isOfMoney && right.every(isPrice)) return others.length === 0 ? sumIn(of, said) : undefined;
  if (isIncome(text, meant) && slots.named(said, 'account').length > 0) return;
  const who = isSomebody(said) ? said : said.replace(/^ل(?=\S{3})/u, '');
  const isNamed = others.length === 0 && isSomebody(who);
  // "That was for Amir" tells nothing of his account.
  const isForThem = isNamed && isFor('who') && forWhom.test(text.slice(0, text.indexOf(who)));
  const found = isForThem || others.length > 0 ? undefined : (placeIn(of, said) ?? dayIn(of, said));
  if (found) return found;
  // "نه واسه لپ‌تاپ هستی" is another goal, and "نه یخچال بود" another loan.
  const kind = /^t\.(?:put_aside|(instalment))$/.exec(meant.form);
  if (kind && slots.named(said, kind[1] ? 'plan' : 'goal').length === 1)
    return { slot: hasSlot(meant.marks, 'to') ? 'to' : 'what', said };
  // "به علی", "that was for Parsa", "من رضا مو من مينا", "قصدي لهستي"
  if (isNamed) return isFor('who') ? { slot: 'who', said: who } : undefined;
  const time = right.join(' ');
  if (slots.isTime(time)) return timeIn(of, time);
  // "مترو بود نه تاکسی", "oops, the electrician"
  const isAnother = isDenied || ((denies.test(text) || putsRight.test(text)) && said.split(' ').every(isBought));
  const isShort = bare(text).split(' ').length <= 2 * longestName;
  const isThing = isAnother && isShort && isName(said) && !/\p{N}/u.test(text) && !isSum(said);
  return isThing && isFor('what') ? { slot: 'what', said } : undefined;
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

const values: readonly SlotName[] = [...sums, 'account', 'to', 'when', 'due'];
const surely = 0.6;
/** "پولشو ریختن به حساب من" */
const itsMoney = /^(?:پولش\p{L}*|پولو|the money|المصاري|الفلوس|المبلغ)\s/iu;
const forThing = /(?<!\p{L})(?:for|on|برای?|واسه|بابت|پول)\s+(?!it\b|that\b|them\b)\p{L}/iu;
/** Money that went, came, was put or was taken says nothing new of it. */
const moved =
  /^(?:در|خود(?:م|ش|مون)|straight|directly|gave|him|her|them|مستقیم|داد\p{L}*|به(?:ش|شون|شان)|took|put|went|came|withdrew|transferred|deposited|sent|landed|(?:wallet|purse|کیف|پول|جیب|محفظة|جيب)\p{L}*|واریز|ریخت\p{L}*|برداشت\p{L}*|کشید\p{L}*|گرفت\p{L}*|گذاشت\p{L}*|زدم?|رفت|اومد|و?(?:أخ[ذد]|اخ[ذد]|دفع|حط|سحب|دخل|وصل|إج|اج|استلم|نزل|حو[ّ]?ل|راح|طلع)\p{L}*)$/u;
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
  const [{ form: heardAs, share }] = heard.forms as [Heard['forms'][0]];
  // "دخلها بالكاش" has no sum, and is nothing new.
  const isTold = heardAs.startsWith('t.') && !heard.marksFor(heardAs).some(({ slot }) => sums.includes(slot));
  // Nor has "٧٥٠ طلع" anything for which it was paid.
  const isMore = isFurther(text, heard.marksFor('t.expense'));
  const hasThing =
    isMore ||
    forThing.test(text) ||
    read(text).names.filter(({ said }) => !isSum(said) && !counted.test(said)).length > 1;
  const isSame =
    cards.every(({ form }) => form === heardAs) && (denies.test(text) || (needsThing.test(heardAs) && !hasThing));
  const isNew = share > surely && !isOfCard(heardAs) && !isTold && !isSame;
  const isLikely = shareAmong(heard, (form) => isCard(form) || isOfCard(form)) > shareAmong(heard, () => true) / 2;
  // "It went into the household account", "أخدتن كاش": nothing but an account, and that money moved.
  const said = slots.accountIn(text) ?? theirCard.exec(text)?.[0] ?? anyCard.exec(text)?.[0];
  // "از کارت خودم، حقوق نرگس" says which one it is.
  const behind = (said && /[،,]\s*([^،,]+)$/u.exec(text)?.[1]) || '';
  const place = slots.named(behind, 'account').length === 1 || saysOwnAccount(behind) ? behind : said;
  const rest = place ? bare(text).replace(said!, ' , ').replace(place, ' , ').split(',') : [];
  const parts = rest.map(bare).filter((one) => one && !isOnlySmall(one));
  const beside = read(parts.join(' , ')).names.flatMap(({ said }) => said.split(/\s+/));
  const isPlaceOnly =
    place !== undefined && beside.every((word) => moved.test(word) || isCash(word)) && !parts.some(isPrice);
  const isOfIt = (itsMoney.test(text) || isPlaceOnly) && !read(text).has('which', 'when', 'amount');
  if (!isOfIt && (isNew || !isLikely)) return;
  const all = cards.map((card) => {
    // "No, 200 dollars, 30 million": these were bought before, too, and are no account.
    const isSameThing = (mark: Mark) => isOfThing(slots, card, mark);
    const marks = heard
      .marksFor(isOfIt && heardAs === 'same' ? heardAs : card.form)
      .filter((mark) => !namesNothing(mark.said) && !itsMoney.test(`${mark.said} `) && !isSameThing(mark));
    const { slot = 'account' } = marks.find((mark) => mark.slot === 'account' || mark.slot === 'to') ?? {};
    // "كاش انطانياهن": the same again, and nothing new but the place.
    const isAgain = place !== undefined && heardAs === card.form && marks.every((mark) => place.includes(mark.said));
    if (isPlaceOnly || isAgain) return { card, marks: asUsed(card.form, [{ slot, said: place }]) };
    // "و٥٠ بقشيش" was paid, too.
    const isOther = isMore && marks.some(({ slot }) => sums.includes(slot));
    const isValue = marks.length > 0 && !isOther && marks.every(({ slot }) => values.includes(slot));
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

/** "پاکش کن": that one, and none that it names. */
const dropsIt = ({ forms: [first], marksFor }: Heard): boolean =>
  first?.form === 'd.delete' && first.share > surely && marksFor(first.form).every(({ said }) => !isName(said));

/** "نه", "پاکش کن", "cancel that": the card that waits is written down no more. */
function withdrawn(text: string, { last, open = [] }: Talk, heard: Heard): Meant | undefined {
  const { meant, card } = last?.meant ?? {};
  if (!last || !card || last.isSaved || !meant || !isCard(meant.form) || open.length > 0) return;
  // "هنوز پولشو نداده", right after the sale: no money has come yet.
  const isOpen = ofPayment.test(meant.form) && isUnpaid(text) && sumsIn(text).length === 0;
  return dropsIt(heard) || isOpen || isNo(bare(text)) ? { form: 'no', marks: [], replaces: last.id } : undefined;
}

const ofPayment = /^t\.(?:expense|income|sold|refund|paid_back|got_back)$/;

const timesIn = ({ marksFor }: Heard): readonly Mark[] =>
  marksFor('d.remind').filter(({ slot }) => times.includes(slot));

/** What stays open with whoever just paid a part of it. */
function restOf({ listener, last, open = [] }: Talk, { form, marks }: Meant, isOut: boolean) {
  const who = marks.find(({ slot }) => slot === 'who')?.said;
  if (!who || !form.endsWith('_back')) return;
  const all = openWith(new Slots(listener, []), openWithPeople(listener.basis), who);
  const debts = all.filter(({ kind, rials }) => kind === 'debt' && rials < 0 === isOut);
  const owed = debts.reduce((sum, { rials }) => sum + Math.abs(rials), 0);
  const said = marks.filter((mark) => mark.slot === 'amount' && isPrice(mark.said));
  const money = open.length > 0 ? new Slots(listener, said).money() : undefined;
  const paid = money ? nearestSum(money, owed) : last?.isSaved ? 0 : (last?.meant.facts.rials ?? 0);
  return { name: debts[0]?.name ?? who, rials: owed - paid };
}

/** "سهم نسرین هم من حساب کردم ۱۵۰، بعدا میده": who was not spoken of owes a sum of their own. */
function owedBeside(text: string, { last, open = [] }: Talk, heard: Heard): Meant | undefined {
  const { form = '', marks: before = [] } = last?.meant.meant ?? {};
  const marks = heard.marksFor('t.lent');
  const isOther = ({ slot, said }: Mark) => slot === 'who' && !before.some((mark) => mark.said.includes(said));
  const [side] = heard.forms.filter((one) => /^t\.(?:lent|borrowed)$/.test(one.form));
  const isOwed = side?.form === 't.lent' && [remains.test(text), promises(text), isUnpaid(text)].includes(true);
  const isOfCard = ofPayment.test(form) && open.length === 0 && !/[؟?]\s*$/.test(text);
  return isOwed && isOfCard && hasSlot(marks, 'amount') && marks.some(isOther) ? { form: 't.lent', marks } : undefined;
}

const theRest = /(?<!\p{L})(?:بقی|باقی|the rest(?!\p{L})|و?الباقي(?!\p{L}))/iu;
/** "باقي له عشرين", "بقیه‌اش را پنج‌شنبه می‌دهم": what is still to be paid puts nothing right of what was. */
function restOwed(text: string, talk: Talk, heard: Heard): Meant | undefined {
  const { listener, last, open = [] } = talk;
  const card = open.length > 0 ? open.find(({ form }) => form.endsWith('_back')) : last?.meant.meant;
  if (!card || !ofPayment.test(card.form) || /[؟?]\s*$/.test(text)) return;
  const { form, marks } = card;
  const slots = new Slots(listener, []);
  const { t, money, now } = listener.basis;
  const then = slots.timesIn(text).find(({ period }) => period.ahead ?? +period.from > now)?.said;
  // "بقیه‌ش افتاد بهمن"
  const isLater = promises(text) || (theRest.test(text) && then !== undefined && !isGiven(text));
  const isOut = /^t\.(?:expense|paid_back)$/.test(form);
  const [who] = [...marks.filter(({ slot }) => slot === 'who'), ...marks.filter(({ slot }) => slot === 'what')];
  const whose: readonly Mark[] = who ? [{ slot: 'who', said: who.said }] : [];
  // "بقیه‌شم همین الان زد به حسابم"
  const rest = restOf(talk, card, isOut);
  const left = rest && rest.rials > 0 ? money.ofRials(rest.rials) : undefined;
  if (left && theRest.test(text) && !isLater && sumsIn(text).length === 0)
    return { form, marks: [...whose, ...markOf('amount', left), ...markOf('account', slots.accountIn(text))] };
  const loan = isOut ? 't.borrowed' : 't.lent';
  const amount = heard.marksFor(loan).filter(({ slot }) => slot === 'amount');
  const due = then ? markOf('due', then) : timesIn(heard);
  const isBack = form.endsWith('_back');
  if (isLater && (sumsIn(text).length === 0 || (isBack && amount.length > 0))) {
    // "بقیه‌ش رو آخر بهمن میده" names neither whom nor how much.
    const sum = amount[0]?.said ?? left ?? t('بقیه‌ی پول', 'The rest', 'الباقي');
    const side = isOut ? t('به', 'to', 'إلى') : t('از', 'from', 'من');
    return { form: 'd.remind', marks: [...markOf('what', rest && `${sum} ${side} ${rest.name}`), ...due] };
  }
  if (!(remains.test(text) || isLater) || amount.length === 0) return;
  if (isBack) return { form: isOut ? 'owing.one' : 'owed.one', marks: whose };
  return { form: loan, marks: [...whose, ...amount, ...due] };
}

const both =
  /(?<!\p{L})(?:both|all of (?:it|them)|هر ?(?:دو|سه)\p{L}*|جفتش\p{L}*|هم(?:ه\u200c?)?ش(?:ون|و)|(?:ال)?[تا]?تنين|الاثنين|كلاهما|كلهم?|[تث]ن[يت]نات\p{L}*)(?!\p{L})/iu;
const firstOne = /(?<!\p{L})(?:اولی|قبلی\p{L}*|the first one|the one before|الأولى?|اللي قبلها?)(?!\p{L})/iu;

/** The payment told before the last one, whose card waits, too. */
function cardBefore({ db, person, last }: Talk): Turn | undefined {
  const turn = last && findTurn(db, person.id, last.id);
  const [, ...others] = turn ? lastTurns(db, person.id, turn.sessionId) : [];
  const corrected = [last, ...others].map((one) => one?.meant.meant?.replaces);
  const before = others.find(({ id }) => !corrected.includes(id));
  const form = before?.meant.meant?.form ?? '';
  return ofPayment.test(form) && form === last!.meant.meant?.form && !before!.isSaved ? before : undefined;
}

/** "الصيدلية كاش", "parking was 20", "شال رو حذف کن", "هر دوتاش نقد": what this puts right is the payment behind the card, or before. */
export function nextPutRight(typed: string, talk: Talk): Part | undefined {
  const text = withoutReason(typed);
  const { listener, last } = talk;
  const { meant, next, ask } = last?.meant ?? {};
  if (!last || last.isSaved || !meant || !isCard(meant.form) || ask || isAdded(text) || /[؟?]\s*$/.test(text)) return;
  const earlier = next ? undefined : cardBefore(talk);
  const other = next?.meant ?? earlier?.meant.meant;
  if (!other) return;
  const [slots, heard] = [new Slots(listener, []), hear(text)];
  const isDropped = heard.forms[0]!.form === 'd.delete';
  const from = slots.accountIn(text) ?? payerIn(text);
  // "ناهارو نقد دادم" may be heard as one.
  const isPlace = ({ said }: Mark) => from !== undefined && said.includes(from);
  const all = heard.marksFor(isDropped ? 'd.delete' : other.form).filter((mark) => !isPlace(mark));
  const marks = [...all, ...markOf('account', from)];
  const marked = marks.filter(({ slot }) => slot === 'what');
  const unheard = read(unmarked(text, marks)).names.map(({ said }): Mark => ({ slot: 'what', said }));
  const things = marked.length > 0 ? marked : unheard;
  const isOf = (of: Meant) => things.length > 0 && things.every((mark) => isOfThing(slots, of, mark));
  const said = marks.filter((mark) => values.includes(mark.slot) && !other.marks.some((old) => old.said === mark.said));
  const put = (now: readonly Mark[]): Meant =>
    earlier ? changed(earlier, other, now) : { ...other, marks: replaced(other.marks, now) };
  const shared = both.test(text) ? said.filter(({ slot }) => slot === 'when' || slot === 'account') : [];
  if (shared.length > 0) {
    const then = put(shared);
    return { meant: changed(last, meant, shared), next: { text: textOfMarks(then.marks), meant: then } };
  }
  const isFirst = earlier !== undefined && firstOne.test(text);
  if (!(isFirst || (isOf(other) && !isOf(meant))) || (said.length === 0 && !isDropped)) return;
  if (earlier) return { meant: isDropped ? { form: 'no', marks: [], replaces: earlier.id } : put(said) };
  // Of "روغن ۳۱۰، ماکارونی ۸۵" the card that is to come may hold both.
  if (paymentsIn(slots.with(other.marks)).length > 1) return;
  const then = isDropped ? undefined : put(said);
  return { meant: changed(last, meant, []), next: then ? { text: textOfMarks(then.marks), meant: then } : null };
}

/** "قراره ۱ اسفند پس بده", "for new tyres": when the loan just told comes back, and what it was for. */
function ofLoan(text: string, { last, open = [] }: Talk, heard: Heard): Meant | undefined {
  const isLent = ({ form }: Meant) => /^t\.(?:lent|borrowed|cheque_g\w+)$/.test(form);
  const { meant = open.find(isLent), ask } = last?.meant ?? {};
  if (last?.isSaved || !meant || ask || !isLent(meant) || asksSomething(text)) return;
  const [form, slot] =
    tellsReturn(text) || promises(text) ? ['d.remind', 'due'] : ['t.expense', forThing.test(text) ? 'what' : ''];
  const isMeant = (mark: Mark) => mark.slot === slot || (slot === 'due' && mark.slot === 'when');
  const said = inSlot(heard.marksFor(form!).filter(isMeant), 'when', 'due');
  if (said.length === 0 || sumsIn(unmarked(text, said)).length > 0) return;
  return last && open.length === 0 ? changed(last, meant, said) : { ...meant, marks: replaced(meant.marks, said) };
}

const apiece =
  /^(?:هر ?(?:کدوم|کدام|یکی)(?:ش|شون)?|دونه[\s\u200c]?ای|نفری|each|apiece|per person|للواحد[ةه]?|كل واحد[ةه]?)(?:\s(?:بود|one|of them))?[.!]*$/iu;
/** "هرکدوم": the sum of each. */
function ofEach(text: string, { last, open = [] }: Talk): Meant | undefined {
  const { meant, ask } = last?.meant ?? {};
  const isOpen = last !== undefined && !last.isSaved && !ask && open.length === 0;
  if (isOpen && meant && apiece.test(text.trim()) && hasSlot(meant.marks, 'count'))
    return changed(last, { ...meant, marks: inSlot(meant.marks, 'amount', 'each') }, []);
}

const wayBack =
  /^(?:و|and\s+)?(?:(?:ال)?رجع[ةه]|برگشت(?:ش|م|نی|مون)?|(?:the )?(?:way |ride )?back)(?:\s+هم)?[،,]?\s+(.+)$/iu;

/** "Another million", "دو تومن دیگه", but no "که دیگه بدهکار نباشم" */
const another = /\banother(?= x)|(?<=x\s)(?:دیگه|دیگر|(?:تاني|ثاني|أخرى|اخرى)\p{L}*)(?!\p{L})/iu;
/** "یه پنج میلیون" are five. */
const some = /^(?:یه|یک)\s(?!(?:و|میلیون|هزار|تومن|تومان)(?!\p{L}))/u;
const isMoney = /^t\.(?:transfer|lent|borrowed|put_aside|\w+_back)$/;

/** "قسط گوشی رم همینطور", "یکی دیگه هم داد همون مبلغ برای یه ماه بعدش": one more of its kind. */
function likewise(text: string, { listener, last }: Talk): Meant | undefined {
  const { meant, ask, facts } = last?.meant ?? {};
  if (ask || !meant || !(isAdded(text) || asMuch.test(text)) || /[؟?]\s*$/.test(text)) return;
  const slots = new Slots(listener, []);
  const plans = read(text).names.filter(({ said }) => slots.named(said, 'plan').length === 1);
  const [then] = asMuch.test(text) && /^t\.cheque_g/.test(meant.form) ? slots.timesIn(text) : [];
  const day = then && laterThan(facts?.day ?? listener.basis.now, then.said);
  const due = day ? formatJalaliDateLong(day, listener.basis.language) : then?.said;
  const plan = meant.form === 't.instalment' && plans.length === 1 ? plans[0]!.said : undefined;
  return due || plan
    ? { ...meant, marks: replaced(meant.marks, [...markOf('due', due), ...markOf('what', plan)]) }
    : undefined;
}

const tip = /(?<!\p{L})(?:tips?|انعامم?|ب[قخ]شيش|[إا]كرامية)(?!\p{L})/iu;

/** "والرجعة 150", "یه پنج میلیون دیگه هم زدم": the same thing once more; "and a 200k tip", after a client paid, came in, too. */
function onceMore(text: string, { listener, last, open = [] }: Talk): readonly Meant[] {
  const slots = new Slots(listener, []);
  const [sum, ...others] = sumsIn(text);
  // "كمان 300 اليوم"
  const number = sum ? text.slice(sum.from, sum.to) : (/\p{N}+/u.exec(text)?.[0] ?? '');
  const [given] = tip.exec(text) ?? [];
  const isBare = read(text).names.every(({ said }) => isSum(said) || slots.isTime(said));
  const isBeside = (given || isBare) && (isAdded(text) || text[0] === 'و');
  const isAgain = (isBare && isBeside) || another.test(text.replace(number, 'x'));
  const isOne = others.length === 0 && (sum || isAgain || isBeside);
  const more = isOne ? number.replace(some, '') : '';
  const cards = open.length > 0 ? open : [last?.meant.meant ?? []].flat();
  const isOf = (form: string) => cards.some((card) => card.form === form);
  const isIn = more && !isPaidByMe(text) && ((isBeside && isOf('t.income')) || (given && isOf('t.expense')));
  const isBetween = more && isAgain && !promises(text) && cards.some(({ form }) => isMoney.test(form));
  if (open.length > 0 && !isIn && !isBetween) return [];
  const shown = open.length > 0 ? [] : (last?.meant.facts.shown ?? []);
  return cards.flatMap(({ form, marks }) => {
    const isMore = isBetween && !(isPaidByMe(text) && form === 't.got_back');
    const isOfIn = isIn && /^t\.(?:income|expense)$/.test(form);
    const said = isMore || isOfIn ? more : form === 't.expense' ? bare(wayBack.exec(text)?.[1] ?? '') : '';
    const now = [
      ...markOf('amount', said),
      ...markOf('what', isIn ? given : ''),
      ...markOf('account', slots.accountIn(text)),
    ];
    return isPrice(said) ? { form, marks: replaced(withOwnDay([...marks, ...shown], { text, slots }), now) } : [];
  });
}

const too = /(?<!\p{L})(?:هم|too|also|as well|كمان|forgot|یادم رفت|نسيت)(?!\p{L})|\p{L}{2}م\s(?:گرفت|خرید|بود)/iu;

/** "شماره‌ش ۴۱۸۸۰۴" is no sum; spelled out it stands on the card as it was said. */
function numbered(text: string, { last }: Talk): Meant | undefined {
  const { form = '', marks = [] } = last?.meant.meant ?? {};
  const number = numberIn(text);
  const said = number ? `شماره ${number}` : /^(?:شماره|(?:the )?number|رقم)/iu.test(text) ? text : undefined;
  const isOfCheque = /^t\.cheque_g/.test(form) && !last!.isSaved;
  return isOfCheque && said ? changed(last!, { form, marks: [...marks, { slot: 'what', said }] }, []) : undefined;
}

/** What the ear hears of the card that waits, or of those among which the person may choose. */
export function heardOfCard(text: string, talk: Talk, heard: Heard): readonly Meant[] | undefined {
  const more = onceMore(text, talk);
  if (more.length > 0) return more;
  const only =
    numbered(text, talk) ??
    likewise(text, talk) ??
    ofEach(text, talk) ??
    owedBeside(text, talk, heard) ??
    withdrawn(text, talk, heard) ??
    ofLoan(text, talk, heard) ??
    restOwed(text, talk, heard);
  if (only) return [only];
  const found = putRight(text, talk, heard) ?? understandOpen(text, talk.open ?? []);
  return found.length > 0 ? found : undefined;
}

/** "بذار زیر مهمونی، نه خوراک": the same card, filed elsewhere. */
function filedAnew(text: string, { listener, last, open = [] }: Talk): Meant | undefined {
  const isFiled = ({ form }: Meant) => /^t\.(?:expense|income)$/.test(form);
  const before = open.length > 0 ? undefined : last;
  const { meant = open.find(isFiled), ask } = before?.meant ?? {};
  const isOther = makesNew.test(text) || sumsIn(text).length > 0;
  if (!meant || ask || isOther || !isFiled(meant)) return;
  const { forms: heard, marksFor } = hear(text);
  if (!heard.some(({ form, share }) => form === 'd.category' && share > mayFile)) return;
  const slots = new Slots(listener, []);
  const [mark] = marksFor('d.category').filter(({ slot }) => slot === 'what');
  if (!mark || (!files.test(text) && accountsNamed({ ...listener, slots }, mark.said).length > 0)) return;
  const { said } = mark;
  const { categories } = listener.basis;
  const all = slots.named(said, 'category').filter(({ id }) => categories.get(id)?.type === flowOf(meant.form));
  // "سفر" is no "تفریح و سفر", to which it belongs.
  const isInner = ({ id }: { readonly id: string }) => all.some((one) => one.id === categories.get(id)?.parentId);
  const known = all.length > 1 ? all.filter(isInner) : all;
  // There may be none yet.
  if (known.length !== 1) return { form: 'd.category', marks: [mark] };
  if (before?.isSaved) return { form: 'd.edit', marks: [{ slot: 'what2', said }] };
  return changed(before ?? {}, meant, [{ slot: 'to', said }]);
}
const mayFile = 0.4;
const files = /دسته|زیر|\b(?:category|under)\b|فئة|تحت/iu;
const makesNew = /بساز|جدید|اضافه|\b(?:new|create|add)\b|جديد|[أا]ضف|[أا]نشئ/iu;

const proof =
  /(?<!\p{L})(?:فاکتور|رسید|پیامک|صورت.?حساب|فیش|receipt|invoice|message|text|app|statement|bank|(?:ال)?(?:فاتور|وصل|رسال|[إا]يصال|تطبيق|كشف))\p{L}*(?!\p{L})/iu;
const sees = /(?<!\p{L})(?:دیدم|(?:پیدا|نگاه|چک) کردم|looked|checked|found|saw|شفت|لقيت|راجعت|شي[ّ]?كت)(?!\p{L})/iu;
/** "نه، فاکتورشو پیدا کردم، ۴۸۰ بود", "اون مال هفته پیش بود، این یکی ۳۰۰ شد": where one saw it, and what another cost, is nothing new. */
const isProof = (part: string) =>
  proof.test(part) && sees.test(part) && !wordsOf(part).some(({ word }) => !proof.test(word) && isBought(word));
const withoutProof = (text: string): string =>
  text
    .replace(/^.*[،,]\s*(?:این یکی|this one|ه[اذ]\p{L}* الواحد[ةه]?)\s/iu, '')
    .split(/(?<=[،,])(?!\p{N})\s*/u)
    .filter((part) => !isProof(part))
    .join(' ');

const putsRight = /(?<!\p{L})(?:نه|لا|مو|مش|not|بود|was|كان|كانت|طلع)(?!\p{L})/iu;

/** "الطماطة ٩٠ مو ٨٠": what the card is for tells nothing new. */
function withoutThing(text: string, card: Meant | undefined, slots: Slots): string {
  const [, first = '', rest = ''] = /^(?:the )?(\S+)\s+(.+)$/iu.exec(text.replace(denies, '')) ?? [];
  return card && putsRight.test(rest) && isOfThing(slots, card, { slot: 'what', said: first }) ? rest : text;
}

/** "با همون پول واسه بچه‌ها پیتزا گرفتم، ۷۰۰ شد": something else was paid, whatever stands beside its sum. */
function isToldAnew(text: string, { form }: Meant): boolean {
  const { goesOn, forms: heard, marksFor } = hear(text, form);
  const { form: heardAs, share } = heard[0]!;
  const marks = goesOn || denies.test(text) || share < surelyNew || !heardAs.startsWith('t.') ? [] : marksFor(heardAs);
  return hasSlot(marks, 'what') && hasSlot(marks, 'amount');
}
const surelyNew = 0.9;

/** The card before with what was put right, or each of those among which the person may choose; else what the books have wrong. */
export function correctedBy(text: string, talk: Talk): readonly Meant[] | undefined {
  const ofCard = cardPutRight(text, talk);
  if (ofCard || !isPutRight({ basis: talk.listener.basis, slots: new Slots(talk.listener, []), text })) return ofCard;
  return [{ form: 'd.edit', marks: hear(text).marksFor('d.edit') }];
}

function cardPutRight(typed: string, talk: Talk): readonly Meant[] | undefined {
  const { listener, last, open = [] } = talk;
  // "باقیش رو جمعه میده، دو و دویست"
  if (theRest.test(typed) && promises(typed)) return;
  const filed = filedAnew(typed, talk);
  if (filed) return [filed];
  const slots = new Slots(listener, []);
  const text = withoutThing(withoutProof(withoutReason(typed)), last?.meant.meant, slots);
  const correction = (meant: Meant, facts: Facts, uses = forms.get(meant.form)?.uses ?? []): readonly Mark[] => {
    if (!isCard(meant.form)) return [];
    const isFor = (slot: SlotName) => uses.includes(slot) && !(slot === 'account' && isIncome(text, meant));
    const markIn = (said: string) =>
      correctionIn({ text: said, basis: listener.basis, slots, meant, facts, isFor }) ?? [];
    const whole = [text].flatMap(markIn);
    // "۲ تومن از کارتم گرفتم" was moved anew.
    if (whole.length > 0 || text.split(/\s+/).some((word) => moved.test(word))) return whole;
    // "۲۸۰ بود و چهارشنبه بود", "340 with my card"
    const pieces = text.split(/\s(?:و|and|با|از|with|from|من)\s/u);
    const each = pieces.flatMap(markIn);
    const isEach = each.length === pieces.length && new Set(each.map(({ slot }) => slot)).size === each.length;
    return isEach && each.every(({ slot }) => values.includes(slot)) ? each : [];
  };
  // A sum or a day is no answer to a question that may have been meant, too.
  const cards = open[0] && isCard(open[0].form) ? open.filter(({ form }) => isCard(form)) : [];
  if (open.length > 0) {
    const all = cards.map((meant) => ({ meant, now: correction(meant, { day: new Date(listener.basis.now) }) }));
    return all.length > 0 && all.every(({ now }) => now.length > 0)
      ? all.map(({ meant, now }) => ({ form: meant.form, marks: replaced(meant.marks, now) }))
      : undefined;
  }
  const { meant, facts = {}, ask } = last?.meant ?? {};
  if (!last || !meant || (!ask && isToldAnew(text, meant))) return;
  if (last.isSaved && !isWrittenOver(last)) {
    const now = correction(meant, facts, facts.rows?.[0]?.kind === 'transaction' ? ofSaved : undefined);
    return now.length > 0 ? [{ form: 'd.edit', marks: now }] : undefined;
  }
  const now = correction(meant, facts).flatMap((mark) => (ask ? (asAnswer(mark, ask.slot) ?? []) : mark));
  return now.length > 0 ? [changed(last, meant, now)] : undefined;
}
