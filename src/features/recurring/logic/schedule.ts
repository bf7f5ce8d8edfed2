// What a recurring payment says about its days and its weight in a month.
import { dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';

type Schedule = Pick<RecurringTransaction, 'interval' | 'intervalCount'>;

interface Interval {
  readonly name: TextTriple;
  readonly persian: string;
  readonly english: string;
  /** Arabic counts one, two, a few and many, each in its own form. */
  readonly arabic: readonly [one: string, two: string, few: string, many: string];
  /** How often it comes in a month. */
  readonly monthly: number;
}

const monthlyInterval: Interval = {
  name: ['ماهانه', 'Monthly', 'شهري'],
  persian: 'ماه',
  english: 'month',
  arabic: ['شهر', 'شهرين', 'أشهر', 'شهرًا'],
  monthly: 1,
};
const intervals: Readonly<Record<string, Interval>> = {
  roozane: {
    name: ['روزانه', 'Daily', 'يومي'],
    persian: 'روز',
    english: 'day',
    arabic: ['يوم', 'يومين', 'أيام', 'يومًا'],
    monthly: 30.44,
  },
  haftegi: {
    name: ['هفتگی', 'Weekly', 'أسبوعي'],
    persian: 'هفته',
    english: 'week',
    arabic: ['أسبوع', 'أسبوعين', 'أسابيع', 'أسبوعًا'],
    monthly: 4.348,
  },
  mahane: monthlyInterval,
  salane: {
    name: ['سالانه', 'Yearly', 'سنوي'],
    persian: 'سال',
    english: 'year',
    arabic: ['سنة', 'سنتين', 'سنوات', 'سنة'],
    monthly: 1 / 12,
  },
};

const intervalOf = (name: string) => intervals[name] ?? monthlyInterval;

/** An amount of each occurrence times this is what it comes to in a month. */
export const monthlyFactor = ({ interval, intervalCount }: Schedule): number =>
  intervalOf(interval).monthly / Math.max(intervalCount, 1);

export const periodLabel = (t: Texts, interval: string): string => t(...intervalOf(interval).name);

/** هر ماه, هر ۳ ماه */
export function periodUnitLabel(t: Texts, { interval, intervalCount }: Schedule): string {
  const { persian, english, arabic } = intervalOf(interval);
  const count = Math.max(intervalCount, 1);
  const [one, two, few, many] = arabic;
  if (count === 1) return t(`هر ${persian}`, `Every ${english}`, `كل ${one}`);
  const arabicCount = count === 2 ? two : `${count} ${count <= 10 ? few : many}`;
  return t(`هر ${count} ${persian}`, `Every ${count} ${english}s`, `كل ${arabicCount}`);
}

/** 0 when it is due today, negative when it is overdue. */
export const daysUntilDue = ({ nextRunAt }: RecurringTransaction, now: When): number =>
  dayNumber(nextRunAt) - dayNumber(now);
