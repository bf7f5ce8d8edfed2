// How long before or after something: "دو هفته زودتر", "یه ماه قبل از", "a week before".
import type { Reading } from '../../reading.ts';
import { numberAt } from '../../words/numbers.ts';
import { spelled } from '../../words/spelling.ts';

const listed = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/).map(spelled));

interface Unit {
  readonly said: ReadonlySet<string>;
  readonly days?: number;
  readonly months?: number;
}
const units: readonly Unit[] = [
  { said: listed('روز روزی شب day days يوم أيام ايام'), days: 1 },
  { said: listed('يومين'), days: 2 },
  { said: listed('هفته هفتهای week weeks أسبوع اسبوع أسابيع'), days: 7 },
  { said: listed('أسبوعين اسبوعين'), days: 14 },
  { said: listed('ماه برج month months شهر أشهر'), months: 1 },
];
const ofArabic = listed('يوم يومين أيام أسبوع أسبوعين أسابيع شهر أشهر');
const earlier = listed('قبل قبلش قبلشم قبلتر پیش پیشش زودتر جلوتر مونده مانده before earlier');
const later = listed('بعد بعدش پس after later');

export interface Offset {
  /** Less than 0 for what comes before. */
  readonly days: number;
  readonly months: number;
  /** The words that say it. */
  readonly said: ReadonlySet<number>;
}

/** "دو هفته زودتر", "روز قبلش", "a week before", "قبل يومين". */
export function offsetIn({ words }: Pick<Reading, 'words'>): Offset | undefined {
  for (const [at, { word }] of words.entries()) {
    const unit = units.find(({ said }) => said.has(word));
    if (!unit) continue;
    const back = [3, 2, 1].find((count) => at >= count && numberAt(words, at - count)?.length === count) ?? 0;
    const count = back > 0 ? numberAt(words, at - back)!.value : 1;
    // In Arabic it stands before the number.
    const beside = [at + 1, at - back - 1].find((one) => {
      const way = words[one]?.word ?? '';
      return one > at ? earlier.has(way) || later.has(way) : way === 'قبل' && ofArabic.has(word);
    });
    if (beside === undefined) continue;
    const way = later.has(words[beside]!.word) ? 1 : -1;
    // "یه هفته بعد یادم بنداز" is counted from today.
    if (way > 0 && !/^(?:از|the|my|our|i|من)$/.test(words[beside + 1]?.word ?? '')) continue;
    const from = Math.min(at - back, beside);
    const said = new Set(Array.from({ length: Math.max(at, beside) - from + 1 }, (_, index) => from + index));
    return { days: way * count * (unit.days ?? 0), months: way * count * (unit.months ?? 0), said };
  }
}
