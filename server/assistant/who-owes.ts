// Who still has to give money, and whom that is about: "فردا میاره", "باید بهش بدم", "سهم امیر است".
import type { Reading } from './reading.ts';
import { isGivenName, isRelative, isTitle } from './words/people.ts';
import { type Deed, deedOf, verbOf } from './words/verbs.ts';

interface Owing {
  readonly debtor: 'us' | 'them';
  /** The word that says so. */
  readonly at: number;
  /** "پس میده": also where nobody is named. */
  readonly isSure: boolean;
  /** Who speaks took it from the household. */
  readonly isForHouse: boolean;
}

const theyOwe = /^(?:بدهکار(?:مه|مونه|ه|ن|ند)|طلبکار(?:م|یم)|مدیونه)$/;
const weOwe = /^(?:بدهکار(?:م|یم)|مدیون(?:م|یم)|طلبکاره)$/;
const paying = /^(?:داد|اورد|پرداخت|زد|ریخت|فرستاد)$/;
const settling = /^(?:حساب|پرداخت|تسویه|صاف|جبران|واریز)$/;
const back = /^برگ(?:شت|رد[وا]ند)$/;
/** Before them nothing was done yet. */
const later = /^(?:بعدا?|باید|قرار|قراره|گفت|گفته|گفتن|میگه|لازم|لازمه|فردا|تا|سر)$/;
const reach = 7;
/** Who says "if", or wants to be reminded, tells of no debt. */
const binding = new Set<string>(['if', 'remind', 'cheques', 'alert']);

const toUs = /(?<!\p{L})(?:بهم|بهمون|به من|به ما|به بنده)(?!\p{L})/u;
/** "دفتری برد", but "دفتریشو صاف کرد" */
const onCredit = /(?<!\p{L})دفتری(?!\p{L})(?!.*(?:صاف|تسویه|حساب کرد|پرداخت کرد))/u;
/** "همسایه نیم میلیون داد تا حقوق بیاد" */
const untilPay = /(?<!\p{L})داد(?!\p{L}).*(?<!\p{L})تا\s(?:\S+\s)?حقوق|(?<!\p{L})تا داد حقوق/u;
/** "به عنوان قرض به خواهرزاده‌ام پرداخت شد", "امانت نزد خواهرم گذاشتم" */
const lentTo =
  /(?<!\p{L})قرض\sبه\s.*(?:پرداخت|داده|واریز)\sشد(?!\p{L})|(?<!\p{L})امانت\s(?:نزد|پیش)\s(?!من|ما).*(?:گذاشت|داد)(?:م|یم)(?!\p{L})/u;
/** "نزد من امانت گذاشته است" */
const keptForThem = /(?<!\p{L})(?:(?:نزد|پیش)\s(?:من|ما)|پیشم(?:ون)?)\s(?:\S+\s){0,4}امانت/u;
/** "۸۰۰ زیادی گرفت" */
const tooMuch = /(?<!\p{L})(?:زیادی|اضافه|بیشتر)\sگرفت(?!م|یم)/u;

/** "بازگردانم" is "برگردانم", and "باید بده" no order. */
function doneBy(word: string, isDue: boolean): Deed | undefined {
  const said = word.replace(/^باز(?=گرد|گشت)/, 'بر');
  return isDue ? (verbOf(said) ?? deedOf(said)) : deedOf(said);
}

/** Undefined where all is paid, or nobody says otherwise. */
export function whoOwes({ words, text, pieces, heard }: Reading): Owing | undefined {
  if (heard.some(({ marks }) => marks.some((mark) => binding.has(mark)))) return;
  const before = (at: number) => words.slice(Math.max(0, at - reach), at).map(({ word }) => word);
  const deeds = words.map(({ word }, at) => doneBy(word, before(at).includes('باید')));
  const isPaying = (at: number) => {
    const verb = deeds[at]?.verb ?? '';
    return paying.test(verb) || (verb === 'کرد' && settling.test(words[at - 1]?.word ?? ''));
  };
  const isCharged = (at: number) => deeds[at]?.verb === 'کرد' && /^(?:شارژ|تعمیر)$/.test(words[at - 1]?.word ?? '');
  // "بلیطشو من گرفتم", but "از همسایه گرفتم"
  const isBought = ({ verb }: Deed) =>
    /^(?:خرید|فروخت)$/.test(verb) ||
    (verb === 'گرفت' && !/(?<!\p{L})از\s/u.test(text)) ||
    (verb === 'انداخت' && onCredit.test(text));
  // "دو تا پتو بردن", "ازم گرفت": they have it.
  const isTaken = ({ verb }: Deed) =>
    /^(?:برد|برداشت)$/.test(verb) || (verb === 'گرفت' && (/(?<!\p{L})ازم(?:ون)?\s/u.test(text) || tooMuch.test(text)));
  const isOut = deeds.some(
    (deed, at) =>
      deed?.tense === 'then' &&
      !deed.isNot &&
      (deed.who === 'me' ? isPaying(at) || isCharged(at) || isBought(deed) : isTaken(deed)),
  );
  if (onCredit.test(text)) return { debtor: isOut ? 'them' : 'us', at: words.length, isSure: false, isForHouse: false };
  if (!isOut && untilPay.test(text)) return { debtor: 'us', at: words.length, isSure: true, isForHouse: false };
  if (keptForThem.test(text)) return { debtor: 'us', at: words.length, isSure: true, isForHouse: false };
  if (lentTo.test(text)) return { debtor: 'them', at: words.length, isSure: true, isForHouse: false };
  const isOfHouse = pieces.some(({ named }) => named.some(({ kind }) => kind === 'account'));
  for (const [at, { word }] of words.entries()) {
    const owed = (debtor: Owing['debtor'], isSure = false): Owing => ({ debtor, at, isSure, isForHouse: false });
    if (theyOwe.test(word)) return owed('them', true);
    const isStill = word === 'بدهکار' && /^(?:مانده|موند|هست|شد)\S*م$/.test(words[at + 1]?.word ?? '');
    if (weOwe.test(word) || isStill) return owed('us', true);
    const deed = deeds[at];
    if (!deed || deed.who === 'you') continue;
    // "پولشو نداده هنوز"
    const isUnpaid = deed.isNot && deed.tense === 'then' && isPaying(at) && /(?<!\p{L})(?:پولش|هنوز)/u.test(text);
    if (isUnpaid && (deed.who !== 'me' || !isOut)) return owed(deed.who === 'me' ? 'us' : 'them');
    // "برمی‌گردم" comes home.
    const isHome = deed.verb === 'برگشت' && deed.who === 'me';
    const isBack = (back.test(deed.verb) && !isHome) || (isPaying(at) && words[at - 1]?.word === 'پس');
    const isLater = before(at).some((one) => later.test(one));
    // "که تا آخر دی برگرداند" is written as what was done.
    const isAhead = deed.tense !== 'then' || (isBack && isLater && isOut && deed.who !== 'me');
    if (deed.isNot || !isAhead || !(isBack || (isPaying(at) && isLater))) continue;
    const isToThem =
      deed.verb === 'برگشت' && /(?:بهش|به او|به ایشان)\s(?:\S+\s)?$/u.test(text.slice(0, words[at]!.from));
    // "گفت فردا میارم"
    const isQuoted = deed.who === 'me' && isOut && !isBack && before(at).some((one) => /^گفت(?:ن|ه)?$/.test(one));
    const isByThem = (deed.who !== 'me' || isQuoted) && !isToThem;
    if (isByThem && (isOut || toUs.test(text))) return owed('them', isBack);
    if (!isByThem && !isOut) return owed('us', isBack);
    if (!isByThem && isOfHouse && isBack) return { ...owed('us', true), isForHouse: true };
  }
}

const known =
  /^(?:همسایه|همکار|همخونه|صاحبخونه|همکلاسی|رفیق|دوست|شاگرد|مشتری|صاحبکار|کارفرما|فامیل|معلم|مربی|مدیر|مستاجر|اموزشگاه|شرکت|ناشر|بیمه)/;
const titled = /^(?:حاج|حاجی|اوس|اوستا|استاد)$/;
const owner = /^(?:سهم|مال|جای|طرف|عوض)$/;

/** With whom that account stands. */
export function whomIn({ words, text, pieces }: Reading): string | undefined {
  const isOfBooks = (at: number) =>
    pieces.some(({ from, named, parts }) => from === at && [...named, ...parts].some(({ kind }) => kind === 'person'));
  const isKin = (at: number) => {
    const { word = '' } = words[at] ?? {};
    return isRelative(word) || isRelative(word.replace(/(?:ام|مو|م)$/, '')) || known.test(word);
  };
  const isName = (at: number) => isGivenName(words[at]?.word ?? '');
  const people = words.flatMap(({ word }, at) => {
    const isTitled = (isTitle(word) || titled.test(word)) && at + 1 < words.length && !verbOf(words[at + 1]!.word);
    // "معلم هستی", "خاله زهرا"
    const isBehind = isName(at) && isKin(at - 1);
    if (isBehind || !(isTitled || isName(at) || isKin(at) || isOfBooks(at))) return [];
    const end = isTitled || (isKin(at) && isName(at + 1)) ? at + 1 : at;
    const owing = words.slice(end + 1, end + 5).findIndex((one) => /^(?:بدهکار|مدیون|طلبکار)/.test(one.word));
    const link = words[at - 1]?.word ?? '';
    const weight =
      (owing < 0 ? 0 : 8 - owing) +
      (owner.test(link) ? 3 : 0) +
      (isTitled ? 2 : 0) +
      (/^(?:به|از)$/.test(link) ? 1 : 0);
    return [{ weight, said: text.slice(words[at]!.from, words[end]!.to).replace(/(?<=\p{L}م)و$/u, '') }];
  });
  const [first] = people.toSorted((a, b) => b.weight - a.weight);
  return (
    first?.said ??
    /(?<!\p{L})به\s((?!(?:ما|من|نصف)(?!\p{L}))\S+(?:\s(?!نصف)\p{L}+)?)\sبدهکار/u.exec(text)?.[1] ??
    /(?<!\p{L})سهم\s(\p{L}+\s\p{L}+)/u.exec(text)?.[1]
  );
}
