// One way of writing for all banks: Latin digits, Persian letters, commas between thousands, no invisible marks.
import { toLatinDigits } from '#core/model/format.ts';

/**
 * Order matters: the zero-width non-joiner must become a blank before the next pattern deletes the
 * range it lies in, or the halves of a Persian compound would run together.
 */
const steps: readonly (readonly [RegExp, string])[] = [
  [/\r\n?/g, '\n'],
  [/\u200c/g, ' '],
  [/[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff\u0640]/g, ''],
  [/[يى]/g, 'ی'],
  [/ك/g, 'ک'],
  [/[\u00a0\u2000-\u200a\u202f\u205f\u3000\t]/g, ' '],
  [/[\u2010-\u2015\u2212\ufe58\ufe63\uff0d]/g, '-'],
  [/[\ufe62\uff0b]/g, '+'],
  [/[\uff1a\ufe55]/g, ':'],
  [/٬/g, ','],
];

/** Some banks write Persian in Latin letters, or say in English what it was for. */
const inLatinLetters: Readonly<Record<string, string>> = {
  واریز: 'variz|vaariz',
  برداشت: 'bardasht',
  خرید: 'kharid',
  انتقال: 'enteghal|enteqal',
  پرداخت: 'pardakht',
  دریافت: 'daryaft',
  برگشت: 'bargasht',
  سود: 'sood|soud|sud|interest',
  حقوق: 'hoghoogh|hoghugh|hoquq|salary|wages|pension',
  قسط: 'ghest|instal?lment',
  قبض: 'ghabz',
  چک: 'chek|cheque',
  کارمزد: 'karmozd',
  مبلغ: 'mablagh',
  مانده: 'mandeh?',
  موجودی: 'mojoodi|mojudi|mowjudi',
  حساب: 'hesab',
  'کارت به کارت': 'card[ -]to[ -]card',
  کارت: 'kart',
  شما: 'shoma',
  شد: 'shod',
  ناموفق: 'na ?movaff?agh',
  رمز: 'ramz',
  پویا: 'pou?ya|pooya',
  'یکبار مصرف': 'yek ?bar ?masraf',
  تاریخ: 'tarikh',
  ساعت: 'saat',
  تخفیف: 'takhfif',
  جایزه: 'jayeze',
  به: 'be(?= (?:kart|hesab|shoma))|to(?= ?:? ?\\d{4}[\\d*xX-]{4})',
  از: 'az(?= (?:kart|hesab|\\d))|from(?= ?:? ?\\d{4}[\\d*xX-]{4})',
};
const persianWords = Object.entries(inLatinLetters).map(
  ([persian, latin]) => [new RegExp(String.raw`\b(?:${latin})\b`, 'gi'), persian] as const,
);
/**
 * Walks the table from its end, because "be" and "az" are known only by what follows them: in
 * "variz be hesab", "be" is replaced while "hesab" is still Latin. A text without four Latin
 * letters in a row is returned as it is.
 */
export const withPersianWords = (text: string) =>
  /[a-z]{4}/i.test(text)
    ? persianWords.toReversed().reduce((plain, [latin, persian]) => plain.replace(latin, persian), text)
    : text;

/** 1.250.000 and the like; a date has other groups. */
const otherGroups = /(?<![\d/.,])\d{1,3}(?:([،٫./])\d{3})(?:\1\d{3})*(?![\d/.٫،])/g;

const scales = { هزار: 1e3, میلیون: 1e6, میلیارد: 1e9 } as const;
const scale = Object.keys(scales).join('|');
/** "3 million and 500 thousand tomans". */
const inWords = new RegExp(
  String.raw`(?<![\d,.])\d[\d,.]{0,14} ?(?:${scale})(?: ?و ?\d[\d,.]{0,14}(?: ?(?:${scale}))?){0,3}(?= ?(?:تومان|ریال)(?![آ-ی]))`,
  'g',
);
const term = new RegExp(`(\\d[\\d,.]*) ?(${scale})?`, 'g');
/**
 * "3 million and 500 thousand" gives 3 × 1e6 + 500 × 1e3, written "3,500,000"; a number without a
 * scale word counts once. The commas make findNumbers treat the result as grouped.
 */
const inDigits = (words: string) =>
  Math.round(
    Array.from(words.matchAll(term)).reduce(
      (sum, [, digits, word]) => sum + Number(digits!.replaceAll(',', '')) * (scales[word as keyof typeof scales] ?? 1),
      0,
    ),
  ).toLocaleString('en');

/**
 * Must run before findNoAmounts, which rules out digits in front of a scale word. The currency
 * word is only looked at and stays in place. Without such amounts the text comes back equal, which
 * readPlain relies on.
 */
export const withAmountsInDigits = (text: string) => text.replace(inWords, inDigits);

/** Blanks say nothing, and thousands of them would keep the patterns busy for seconds. */
export const withoutLongGaps = (text: string) => text.replace(/\s{9,}/g, (gap) => (gap.includes('\n') ? '\n' : ' '));

export function plainMessageText(body: string): string {
  // Digits turn Latin first, since \d in the later patterns matches no others.
  const text = steps.reduce(
    (plain, [pattern, replacement]) => plain.replace(pattern, replacement),
    withPersianWords(toLatinDigits(body)),
  );
  // "1.250.000" becomes "1,250,000"; a ٫ that parts no thousands becomes a decimal point, so
  // "12٫5" reads "12.5".
  return withoutLongGaps(text)
    .replace(otherGroups, (number, separator: string) => number.replaceAll(separator, ','))
    .replace(/٫/g, '.');
}
