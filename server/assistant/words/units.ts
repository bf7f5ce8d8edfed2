// What stands behind a number that counts or measures something, and is no money: "۲ کیلو", "۴ نفر", "3 litres".
import { isAnd, numberAt } from './numbers.ts';
import { spelled, type Word } from './spelling.ts';

const listed = (words: string) => words.trim().split(/\s+/).map(spelled);

export const units: ReadonlySet<string> = new Set(
  listed(`
    گرم گرمی گرمه گرمش گرمن سوت سوتی عدد عددی تا تایی تاشو تاشونو تاش دونه دونه‌ای دانه سهم قطعه کیلو کیلویی کیلوگرم مثقال واحد لیتر لیتری متر متری وات نفر نفره جفت
    بسته بسته‌ای گیگ گیگی گیگابایت مگ صفحه صفحه‌ای اینچ اینچی سانت سانتی پاکت سطل بطری قوطی کارتن کیسه گونی جعبه باکس سیخ شونه شانه حلقه جلد شاخه پرس تیکه ماهه ماه ترم جلسه شب
    gram grams g kilo kilos kg litre litres liter liters piece pieces share shares
    persons people غرام غراما غرامات قطعة قطع كيلو لتر أشخاص شخص`),
);

const ofTime = listed(`
  ساعت ساعته دقیقه روز روزه هفته ماه ماهه سال ساله بار دفعه مرتبه برابر درصد قسط قسطه
  hour hours day days week weeks month months year years times percent installments ساعة ساعات أيام أشهر سنوات مرات`);

/** Whether what stands behind a number tells that it is none of money. */
export const isCounted = (word: string): boolean => units.has(word) || ofTime.includes(word);

const halves = new Set(listed('نیم half نصف نص'));
const quarter = new Set(listed('ربع quarter'));
const weights = new Set(listed('گرم کیلو کیلوگرم مثقال gram kilo kg غرام كيلو'));

/** "ربع غرام" is a part of a gram, and no coin. */
export const isQuarterOf = (word: string, next: string | undefined): boolean =>
  quarter.has(word) && next !== undefined && weights.has(next);

/** "غرامين" are two of them. */
const pairs = new Map(
  ['غرامين غرام', 'كيلوين كيلو', 'قطعتين قطعة', 'سهمين سهم', 'لترين لتر'].map(
    (pair) => listed(pair) as [string, string],
  ),
);

/** "گرم و ربع": how many words it takes, none where a quarter coin is meant. */
const andQuarter = (words: readonly string[]): number => {
  const [weight = '', and, part = '', next = ''] = words;
  return weights.has(weight) && isAnd(and) && quarter.has(part) && !next.startsWith('سکه') ? 2 : 0;
};
/** "۲ گرم و ربع طلا" holds no coin. */
export const isQuarterMore = (words: readonly string[], at: number): boolean =>
  andQuarter([words[at - 2] ?? '', words[at - 1] ?? '', words[at] ?? '', words[at + 1] ?? '']) > 0;

export interface Measured {
  readonly value: number;
  /** Empty for a bare number. */
  readonly unit: string;
  readonly length: number;
}

/** "۲ کیلو", "نیم گرم", "دو و نیم متر", "سه گرم و نیم"; also a number alone. */
export function measuredAt(
  words: readonly Word[],
  at: number,
  isFree: (index: number) => boolean,
): Measured | undefined {
  const wordAt = (index: number) => (isFree(index) ? (words[index]?.word ?? '') : '');
  const isHalf = (index: number) => halves.has(wordAt(index));
  // "half a gram", "a quarter of a gram"
  const ofA = wordAt(at + 1) === 'of' && wordAt(at + 2) === 'a' ? 2 : wordAt(at + 1) === 'a' ? 1 : 0;
  const partOf = wordAt(at + 1 + ofA);
  const andHalf = (index: number) => (isAnd(wordAt(index)) && isHalf(index + 1) ? 2 : 0);
  if (isHalf(at)) return units.has(partOf) ? { value: 0.5, unit: partOf, length: ofA + 2 } : undefined;
  if (isQuarterOf(wordAt(at), partOf)) return { value: 0.25, unit: partOf, length: ofA + 2 };
  // "غرام ونص"
  const beyondOne = weights.has(wordAt(at)) ? andHalf(at + 1) : 0;
  if (beyondOne > 0) return { value: 1.5, unit: wordAt(at), length: 1 + beyondOne };
  const pair = pairs.get(wordAt(at));
  const quarterAt = (index: number, unit: string) =>
    andQuarter([unit, ...[1, 2, 3].map((ahead) => wordAt(index + ahead))]);
  if (pair) {
    const more = quarterAt(at, pair);
    return { value: more > 0 ? 2.25 : 2, unit: pair, length: 1 + more };
  }
  const number = numberAt(words, at, isFree);
  if (!number) return;
  // "پنجاه واحد" are fifty, though Arabic counts one so.
  const isOfUnits = number.length > 1 && units.has(wordAt(at + number.length - 1));
  const [value, length] = isOfUnits ? [number.value - 1, number.length - 1] : [number.value, number.length];
  const more = andHalf(at + length);
  if (more > 0 && units.has(wordAt(at + length + more)))
    return { value: value + 0.5, unit: wordAt(at + length + more), length: length + more + 1 };
  // "نون ۶۰، بسته نت ۱۶۵": what stands behind a comma is another thing.
  const isCut = (words[at + length]?.from ?? 0) - words[at + length - 1]!.to > 1;
  const unit = isCut ? '' : wordAt(at + length);
  // "دستمزد ۸۰۰، قطعه هم ۳۵۰"
  const isNext = value >= 100 && wordAt(at + length + 1) === 'هم';
  if (!units.has(unit) || isNext) return { value, unit: '', length };
  const rest = andHalf(at + length + 1);
  const part = quarterAt(at + length, unit);
  return { value: value + (rest > 0 ? 0.5 : part > 0 ? 0.25 : 0), unit, length: length + 1 + rest + part };
}
