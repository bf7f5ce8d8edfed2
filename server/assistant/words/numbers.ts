// Numbers as people write them: "۲۵۰", "بیست و پنجم", "two hundred", "ثلاثمئة".
import { spelled, type Word } from './spelling.ts';

const inSteps = (step: number, first: number, words: string) =>
  words.split('|').map((some, at) => [first + at * step, some] as const);

/** Value, the words for it, and the English words for its place in a row; in Persian that ends on "م". */
const rows: readonly (readonly [value: number, words: string, ordinals?: string])[] = [
  [1, 'یک یه one a واحد واحده', 'first الحادي'],
  [2, 'دو two اثنان اثنین اثنا اثنی ثنین ثنتین اتنين تنين تنتين جوج زوز', 'second الثاني التاني'],
  [3, 'سه three ثلاثه ثلاث تلاته تلات تلت', 'third سوم الثالث التالت ثالث'],
  [4, 'چهار چار four أربعة أربع ربعة', 'fourth الرابع'],
  [5, 'پنج five خمسة خمس', 'fifth الخامس'],
  [6, 'شش شیش six ستة ست وست', 'sixth السادس'],
  [7, 'هفت هف seven سبعة سبع', 'seventh السابع'],
  [8, 'هشت هش eight ثمانية ثماني ثمان ثمنية تمنية تمانية تماني', 'eighth الثامن'],
  [9, 'نه nine تسعة تسع', 'ninth التاسع'],
  [10, 'ده ten عشرة عشر', 'tenth العاشر'],
  [11, 'یازده یازه eleven'],
  [12, 'دوازده دوازه twelve', 'twelfth'],
  [20, 'بیست بیس twenty عشرون عشرين', 'twentieth'],
  [30, 'سی thirty', 'سیام'],
  [100, 'صد hundred مئة مائة مية'],
  [200, 'دویست دیویست دویس دیویس مئتين مئتان مئتا مئتي مائتين مائتان ميتين ومتين'],
  ...inSteps(1, 13, 'سیزده سیزه thirteen|چهارده چارده fourteen|پانزده پونزده پونزه fifteen'),
  ...inSteps(1, 16, 'شانزده شونزده شونزه sixteen|هفده هیفده هیوده seventeen|هجده هیجده هیژده هژده eighteen'),
  [19, 'نوزده نوزه nineteen'],
  ...inSteps(10, 40, 'چهل چل forty|پنجاه پنجا fifty|شصت sixty|هفتاد seventy|هشتاد eighty|نود ninety'),
  ...inSteps(100, 300, 'سیصد|چاهارصد|پانصد پونصد'),
];
/** Arabic joins the ten and the hundred to their number, and each country writes it as it speaks: "خمستاشر", "ربعمية". */
const stems = 'ا?ح[دض]|د(?=عش) ا?[تثط]ن [تث]لا?[تثط] ا?ربع خمس ست|س(?=ط) سبع [تث]ما?نی? تسع'.split(' ');
const joinedToStem = new RegExp(
  `^(?:${stems.map((stem) => `(${stem})`).join('|')})(?:([تطه]*(?:ا|اع|ع)شر?)|(ه?م(?:ای|ی)(?:ه|ت|ات))|[یو]ن)$`,
);
function arabic(word: string): number | undefined {
  const [, ...parts] = joinedToStem.exec(word) ?? [];
  const [digit, teen, hundred] = [parts.findIndex(Boolean) + 1, parts.at(-2), parts.at(-1)];
  if (teen) return 10 + digit;
  // "ثلثين" are two thirds, and "اثنين" no twenty.
  return digit < 3 || word === 'تلتین' || word === 'ثلثین' ? undefined : digit * (hundred ? 100 : 10);
}
const listed = (words: string) => words.split(' ').map(spelled);
const values = new Map(rows.flatMap(([value, words]) => listed(words).map((word) => [word, value] as const)));
// "ششصد", and "پنجصد" in Afghanistan
for (const [word, value] of [...values]) if (value < 10) values.set(`${word}صد`, 100 * value);
const places = new Map(
  rows.flatMap(([value, words, ordinals = '']) =>
    [...listed(ordinals), ...listed(words).map((word) => (/[a-z]$/.test(word) ? `${word}th` : `${word}م`))]
      // "سیم" is a wire, "سهم" a share.
      .filter((word) => word !== '' && word !== 'سیم' && word !== 'سهم')
      .map((word) => [word, value] as const),
  ),
);

export const isAnd = (word: string | undefined): boolean => word === 'و' || word === 'and';

/** "وخمسين" is "and fifty", "بمئتي" "for two hundred", "الثلاثة" "the three". */
const worthOf = (word: string): number | undefined =>
  values.get(word) ??
  arabic(word.replace(/^[وبل]?(?:ال)?(?=...)/, '')) ??
  // "یک میلیون و دویستی", "پونصدشو نقد دادم"
  (/(?:صد|دویست|پنجاه)(?:ی|شو?)$/.test(word) ? values.get(word.replace(/(?:ی|شو?)$/, '')) : undefined) ??
  // "ويه" is "with".
  (/^[وب]/.test(word) && word !== 'بسته' && word !== 'ویه' && word.length > 3
    ? values.get(word.slice(1))
    : undefined) ??
  // "الخامس والعشرين"
  (/^[وب]ال.+[یو]ن$/.test(word) ? values.get(word.slice(3)) : undefined) ??
  // "للوالدة" holds no ten.
  (word.startsWith('ال') && word !== 'الده' ? values.get(word.slice(2)) : undefined);

const thousands = new Set(listed('مليون ملايين ملاين ألف آلاف تلاف تالاف لاف'));
/** Only before thousands, or tens that follow: else a package, a price, tomans, somebody dead and a name. */
const unclear = new Map(Object.entries({ ثلث: 3, ربع: 4, ست: 6, بسته: 6, ثمن: 8, تمن: 8, میت: 100, متین: 200 }));
const bare = (word: string) => word.replace(/^[وبل](?=..)/, '');
/** A number only by the word behind it. */
export const isUnclear = (word: string): boolean => unclear.has(word) || unclear.has(bare(word));
/** "بستة ملايين", "بستة وثلاثين ألف", "ثمن ملايين" */
function beforeThousands(word: string, next: string): number | undefined {
  // "ربع مليون" is a quarter of one, and "ثلث ملايين" are three.
  if (/^(?:ربع|ثلث)$/.test(bare(word)) && !/^(?:ملا|ا?لاف|ت)/.test(next)) return;
  const value = unclear.get(word) ?? unclear.get(bare(word));
  return thousands.has(next) || (next.startsWith('و') && (worthOf(next) ?? 0) >= 20) ? value : undefined;
}

export interface SpokenNumber {
  readonly value: number;
  /** How many words it takes. */
  readonly length: number;
  /** "The fifth": never an amount. */
  readonly isOrdinal: boolean;
  readonly isDigits: boolean;
}

const digits = /^\d+(?:\.\d+)?$/;
/** The decimal stroke of handwriting: "۲/۵ میلیون", "۱/۴۵۰". */
const stroke = /^\d{1,3}\/(?:\d|\d{3})$/;
const behindOrdinal = new Set(['th', 'st', 'nd', 'rd', 'م', 'ام', 'مین', 'امین']);

const eleven = /^[وب]?احدی?$/;
/** Behind a number they multiply it: "ست مية", "پنج صد". */
const hundreds = new Set(['hundred', ...listed('صد مئة مائة مية')]);
/** Hundreds stand before tens, and those before ones. */
const rankOf = (value: number) => (value >= 100 ? 3 : value >= 20 ? 2 : 1);

/** "سیصد و ۸۰", "سی و ۲": what fits behind hundreds or tens may be written in figures. */
function restOf(word: string, rank: number): number | undefined {
  const isFitting = /^\d+$/.test(word) && Number(word) > 0 && Number(word) < (rank === 3 ? 100 : rank === 2 ? 10 : 0);
  return isFitting ? Number(word) : undefined;
}

/** @param isFree whether a word still says nothing else */
export function numberAt(
  words: readonly Word[],
  start: number,
  isFree: (index: number) => boolean = () => true,
): SpokenNumber | undefined {
  const wordAt = (at: number) => (isFree(at) ? (words[at]?.word ?? '') : '');
  const first = wordAt(start);
  if (digits.test(first) || stroke.test(first)) {
    const isOrdinal = behindOrdinal.has(wordAt(start + 1));
    return { value: Number(first.replace('/', '.')), length: isOrdinal ? 2 : 1, isOrdinal, isDigits: true };
  }
  // "أحد" alone is somebody.
  if (eleven.test(first) && wordAt(start + 1) === 'عشر')
    return { value: 11, length: 2, isOrdinal: false, isDigits: false };
  let [sum, rank, at] = [0, 4, start];
  for (;;) {
    const next = sum > 0 && isAnd(wordAt(at)) ? at + 1 : at;
    const word = wordAt(next);
    const place = places.get(word);
    const value =
      place ?? beforeThousands(word, wordAt(next + 1)) ?? worthOf(word) ?? (next > at ? restOf(word, rank) : undefined);
    if (value === undefined) break;
    if (hundreds.has(word) && next === at && sum > 0 && sum < (word === 'hundred' ? 100 : 10))
      [sum, rank] = [sum * 100, 3];
    // "Two fifty" are 250.
    else if (next === at && sum > 0 && sum < 10 && rankOf(value) === 2 && /^[a-z]/.test(word))
      [sum, rank] = [sum * 100 + value, 2];
    else if (rankOf(value) < rank) [sum, rank] = [sum + value, rankOf(value)];
    else if ((word === 'عشر' || word === 'عشره') && sum % 100 > 0 && sum % 100 < 10) sum += value;
    // Arabic says "five and ninety".
    else if (rank === 1 && sum % 100 < 10 && rankOf(value) === 2 && isAnd(word[0]) && word.length > 2) sum += value;
    else break;
    at = next + 1;
    if (place === undefined) continue;
    // "الخامس عشر", "الخامس والعشرين"
    const more = /^(?:عشر|عشره|وال.+[یو]ن)$/.test(wordAt(at)) ? worthOf(wordAt(at)) : undefined;
    return { value: sum + (more ?? 0), length: at - start + (more ? 1 : 0), isOrdinal: true, isDigits: false };
  }
  return sum > 0 ? { value: sum, length: at - start, isOrdinal: false, isDigits: false } : undefined;
}
