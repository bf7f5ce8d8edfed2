// What a recurring payment says about its days and its weight in a month.

import { dayNumber } from '#core/model/day-number.ts';
import { toPersianDigits } from '#core/model/format.ts';
import type { When } from '#core/model/jalali.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';

type Schedule = Pick<RecurringTransaction, 'interval' | 'intervalCount'>;

interface Interval {
  readonly name: string;
  readonly unit: string;
  /** How often it comes in a month. */
  readonly monthly: number;
}

/** Named in Persian in every language. */
const monthlyInterval: Interval = { name: 'ماهانه', unit: 'ماه', monthly: 1 };
const intervals: Readonly<Record<string, Interval>> = {
  roozane: { name: 'روزانه', unit: 'روز', monthly: 30.44 },
  haftegi: { name: 'هفتگی', unit: 'هفته', monthly: 4.348 },
  mahane: monthlyInterval,
  salane: { name: 'سالانه', unit: 'سال', monthly: 1 / 12 },
};

const intervalOf = (name: string) => intervals[name] ?? monthlyInterval;

/** An amount of each occurrence times this is what it comes to in a month. */
export const monthlyFactor = ({ interval, intervalCount }: Schedule): number =>
  intervalOf(interval).monthly / Math.max(intervalCount, 1);

export const periodLabel = (interval: string): string => intervalOf(interval).name;

/** هر ماه, هر ۳ ماه */
export const periodUnitLabel = ({ interval, intervalCount }: Schedule): string =>
  toPersianDigits(['هر', ...(intervalCount > 1 ? [intervalCount] : []), intervalOf(interval).unit].join(' '));

/** Nothing will fall due any more: it is paused or past its last day. */
export const isRuleEnded = ({ active, endDate, nextRunAt }: RecurringTransaction): boolean =>
  !active || (endDate !== null && dayNumber(nextRunAt) > dayNumber(endDate));

/** 0 when it is due today, negative when it is overdue. */
export const daysUntilDue = ({ nextRunAt }: RecurringTransaction, now: When): number =>
  dayNumber(nextRunAt) - dayNumber(now);
