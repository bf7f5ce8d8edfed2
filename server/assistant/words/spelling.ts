// The words of a sentence in one spelling, whatever keyboard, digits and half-spaces they were typed with.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { doneBy, verbOf } from './verbs.ts';

export interface Word {
  /** As lexicon and names spell it. */
  readonly word: string;
  /** Where it stands in the text, so that titles stay as they were typed. */
  readonly from: number;
  readonly to: number;
}

export const spelled = (text: string): string => normalizePersianText(text).replaceAll(' ', '');

/** Words written one after another in code, as a set to look words of a sentence up in. */
export const wordSet = (words: string): ReadonlySet<string> => new Set(words.split(' ').map(spelled));

/** "می‌رود" is written, "میره" said. */
const asSaid: readonly (readonly [RegExp, string])[] = [
  [/رو(?=[دمین])/, 'ر'],
  [/شو(?=[دمین])/, 'ش'],
  [/ده(?=[دمین])/, 'د'],
  [/خواه(?=[دمین])/, 'خوا'],
  [/توان(?=[دمین])/, 'تون'],
  [/گذار(?=[دمین])/, 'ذار'],
  [/مان(?=[دمین]$)/, 'مون'],
  [/(?:آ|ا)ید$/, 'اد'],
  [/(?:آ|ا)یند$/, 'ان'],
  [/نند$/, 'نن'],
  [/(?<=[کزو]ن)د$/, 'ه'],
  [/(?<=ن)د$/, ''],
  [/(?<=[^ا])د$/, 'ه'],
];
const notVerbs = /^میلیارد/;

/** Verbs as they are said, so that the lexicon needs one form. */
export function spoken(word: string): string {
  const verb = verbOf(word);
  if (verb) return verb.said;
  const [, start, rest] = /^(ن?می)(.{3,})$/.exec(word) ?? [];
  if (!start || !rest || notVerbs.test(word)) return word;
  return start + asSaid.reduce((said, [from, to]) => said.replace(from, to), rest);
}

const written =
  /\d{1,3}(?:\.\d{3}){2,}(?!\d)|\d{1,3}(?:\/\d{3}){2,}(?!\d)|\d{1,3}(?:[,٬،]\d{3})+(?:[.٫]\d+)?(?!\d)|\d+(?:[.٫/:-]\d+)*|[\p{L}\p{M}\u200c'’ـ]+|[%٪$€؟?]/gu;
const isNumber = (word: string) => /^\d/.test(word);

/** These belong to the word before them, also behind a blank. */
const endings = new Set(
  'ترینش ترینم ترینشون ها های هایی هام هایم هات هایت هاش هایش هامو هامونو هاتونو هاشونو هارو هامون هایمان هایتان هایشان ام ات اش ای ی تر ترین مون تون شون مان تان شان ایم اید'.split(
    ' ',
  ),
);
const joining = new Set(['می', 'نمی', 'برمی', 'برنمی', 'درمی', 'درنمی']);
/** "ماشین لباسشویی" is no car, an egg no chicken, and a thesis no end. */
const compounds: ReadonlyMap<string, RegExp> = new Map([
  ['ماشین', /^(?:لباس|ظرف)شویی/],
  ['تخم', /^مرغ/],
  ['پایان', /^نامه/],
  ['برنامه', /^نویسی/],
  ...['عمده', 'خرده', 'دست'].map((what) => [what, /^فروش/] as const),
  ...['eat', 'ate', 'eating', 'eaten'].map((eat) => [eat, /^out$/] as const),
  ['washing', /^machine/],
  ['top', /^up$/],
  ['چک', /^[آا]پ$/],
  ['ثبت', /^نام$/],
  // A coin, and no spring.
  ['بهار', /^[آا]زادی$/],
  ['راه', /^پله/],
  ['تره', /^بار$/],
  ['سهم', /^الارث/],
  ...['دندان', 'دندون', 'چشم', 'روان', 'دام'].map((what) => [what, /^پزشک/] as const),
  ['اسنپ', /^(?:فود|مارکت|تریپ)$/],
  ['شیر', /^خشک$/],
  // "بیت" alone is a home.
  ['بیت', /^کوین$/],
  ['اب', /^(?:معدنی|میوه|پرتقال|هویج|انار)$/],
  ['دیجی', /^کالا/],
  ['اضافه', /^کاری/],
  ...['اسباب', 'عصب', 'نقشه', 'کابل', 'قرعه'].map((what) => [what, /^کشی/] as const),
  // "لامپ و سه راهی" counts nothing.
  ...['سه', 'چهار', 'چار'].map((count) => [count, /^راهی?$/] as const),
  // "سيارة أجرة" is a taxi.
  ...['سیاره', 'سیارات'].map((car) => [car, /^(?:ال)?اجره$/] as const),
]);
const ofHow = /^(?:قد|طور|جور|کار$)/;
/** "سه شنبه" is one day. */
const beforeSaturday = new Set(['یک', 'دو', 'سه', 'چهار', 'چار', 'پنج']);
/** "سیصدوپنجاه", "میلیون‌ونیم". */
const hundreds = 'صد|دویست|سیصد|چهارصد|چارصد|پانصد|پونصد|ششصد|شیشصد|هفتصد|هفصد|هشتصد|هشصد|نهصد';
const tens = 'بیست|سی|چهل|پنجاه|پنجا|شصت|هفتاد|هشتاد|نود';
const ones = 'یک|یه|دو|سه|چهار|چار|پنج|شش|شیش|هفت|هشت|نه|ده';
const joinedNumber = new RegExp(
  `^(${hundreds}|${tens}|هزار|میلیون|ملیون|میلیارد|${ones})و(${hundreds}|${tens}|${ones}|نیم)(?:و(${ones}))?$`,
);
/** "بیست‌وسوم", "شش‌ونیم": what stands behind the half-space. */
const joinedRest = new RegExp(`^(و)((?:${tens}|${ones}|سو|دو|یک)م?|نیم)$`);
/** "چهارصدو پنجاه"; "سیو میشه" is saved. */
const joinedAnd = new RegExp(`^(?!سیو$)(${hundreds}|${tens}|هزار|میلیون|ملیون|میلیارد)(و)$`);
/** "دویست‌هزار". */
const joinedScale = new RegExp(`^(${hundreds}|${tens}|${ones})(هزار|میلیون|ملیون|میلیارد)$`);

/** "اینماه". */
const joinedThis = /^(این|اون|همین|همون|هر|ماه|هفته|سال)(ماه|هفته|سال|روز|بار|دفعه|پیش|قبل|گذشته|دیگه)$/;
/** "سه وسیصد", "بریز توکارت". */
const joinedBefore = new RegExp(
  `^(و)(${hundreds}|بیست|پنجاه|پنجا|شصت|هفتاد|هشتاد|نود)$|^(از|با|به|تو|توی|رو|روی)((?:کارت|حساب)(?:م|ش|مون|شون|مان|شان)?)$`,
);

function numberOf(typed: string): string {
  // "1.200.000", "۱/۲۰۰/۰۰۰", "۱۲۰/۰۰۰"
  const plain = /^\d+(?:[./]\d{3}){2,}$|^\d{2,3}\/000$/.test(typed) ? typed.replace(/[./]/g, '') : typed;
  const digits = plain.replace(/[,٬،](?=\d{3}(?!\d))/g, '').replace('٫', '.');
  return digits;
}

/** "خیلییی", "sooo". */
const drawnOut = /(\p{L})\1{2,}/gu;

/** Half-spaces part words, but for endings and the "می" of verbs. */
function* partsOf(typed: string, from: number): Iterable<Word> {
  let start = from;
  for (const part of typed.split('\u200c')) {
    const word = spelled(part.replace(/['’]/g, '').replace(drawnOut, '$1'));
    if (word) yield { word, from: start, to: start + part.length };
    start += part.length + 1;
  }
}

function* typedWords(text: string): Iterable<Word> {
  for (const { 0: typed, index } of toLatinDigits(text).matchAll(written)) {
    if (isNumber(typed)) yield { word: numberOf(typed), from: index, to: index + typed.length };
    else if (/^[%٪]$/.test(typed)) yield { word: 'درصد', from: index, to: index + 1 };
    else if (/^[$€]$/.test(typed)) yield { word: typed, from: index, to: index + 1 };
    else if (!/^[؟?]$/.test(typed)) yield* partsOf(typed, index);
  }
}

/** These are no words of their own. */
const ownEndings = new Set(['م', 'ش', 'شو']);
/** Behind a half-space only: "تکراری‌م". */
const shortEndings = new Set(['اند', 'ند', 'م', 'ت', 'ش', 'ست', 'س', 'ن', 'مو', 'ترش', 'تره', 'هاست', 'هاس']);

export const wordsOf = (text: string): readonly Word[] => readWords(text, false);
/** There "ام" and "اي" are words, "or" and "which", and no verb is a Persian one. */
export const wordsOfArabic = (text: string): readonly Word[] => readWords(text, true);

/** "منتظر ی واریزیم": behind a consonant and a blank it says "one". */
const isOne = (text: string, last: Word, next: Word) =>
  next.word === 'ی' && text[last.to] === ' ' && /[^هاو]$/.test(last.word);

/** "از ام علی": somebody's mother. */
const isMother = (last: Word, next: Word) => next.word === 'ام' && /^(?:از|به|با|برای|پیش)$/.test(last.word);

/** "مال بچه هاست"; a "هاست" alone is what a website is kept on. */
const areTheirs = /(?<!\p{L})(?:مال|برای|واسه|برا) \p{L}+ هاس(?:ت)?[\s؟?.!]*$/u;

function readWords(text: string, isArabic: boolean): readonly Word[] {
  const words: Word[] = [];
  for (const next of typedWords(text)) {
    const last = words.at(-1);
    const joins =
      last &&
      !(isArabic && text[last.to] === ' ' && !compounds.has(last.word)) &&
      !isNumber(last.word) &&
      !isNumber(next.word) &&
      (joining.has(last.word) ||
        (endings.has(next.word) && last.word.length > 1 && !isOne(text, last, next) && !isMother(last, next)) ||
        // "مونده ش", "واژه نامه م", "اجاره شو".
        (!isArabic && last.word.length > 1 && ownEndings.has(next.word)) ||
        (shortEndings.has(next.word) && text[last.to] === '\u200c') ||
        (/^هاست?$/.test(next.word) && areTheirs.test(text)) ||
        compounds.get(last.word)?.test(next.word) ||
        (last.word === 'چه' && ofHow.test(next.word)) ||
        (next.word.startsWith('شنبه') && beforeSaturday.has(last.word)));
    if (joins) {
      const before = last.word === 'چه' ? 'چ' : last.word;
      // "ه‌ی" is said, and not written everywhere.
      const isLink = next.word === 'ی' && /[هاو]$/.test(before);
      const word = isLink ? before : (doneBy(before, next.word) ?? before + next.word);
      words[words.length - 1] = { word, from: last.from, to: next.to };
      continue;
    }
    const parts =
      joinedNumber.exec(next.word)?.slice(1).filter(Boolean) ??
      (joinedScale.exec(next.word) ?? joinedAnd.exec(next.word) ?? joinedThis.exec(next.word))?.slice(1) ??
      joinedBefore.exec(next.word)?.slice(1).filter(Boolean);
    const rest = text[next.from - 1] === '\u200c' ? joinedRest.exec(next.word)?.slice(1) : undefined;
    if (rest) words.push(...rest.map((word) => ({ ...next, word })));
    else if (!parts) words.push(next);
    else if (!joinedNumber.test(next.word)) words.push(...parts.map((word) => ({ ...next, word })));
    else
      words.push(
        ...parts.flatMap((word, index) =>
          index > 0
            ? [
                { ...next, word: 'و' },
                { ...next, word },
              ]
            : [{ ...next, word }],
        ),
      );
  }
  return isArabic ? words : words.map((said) => ({ ...said, word: spoken(said.word) }));
}

/** Words written one after the other, as they stand in a sentence that was read. */
export const listed = (words: string) =>
  new Set(
    words
      .trim()
      .split(/\s+/)
      .map((word) => spoken(spelled(word))),
  );
