// Whether the money lasts: until the month's end with its dues and the usual spending, and day by day until the next income.
// Every sum is in rials.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import type { NatureBucket, NextIncomeSource } from '#core/model/enums.ts';
import { jalaliMonthLength, toJalali, type When } from '#core/model/jalali.ts';
import { type ExpectedIncome, nextIncome } from './next-income.ts';
import type { UsualSpending } from './usual-spending.ts';

export interface PulseSources {
  /** What is on the accounts. */
  readonly cash: number;
  readonly dues: readonly DueEntry[];
  /** False while some feature could not tell what is due. */
  readonly areDuesKnown: boolean;
  /** Recurring payments that the person confirms; the others are part of the usual spending. */
  readonly ownDues: ReadonlySet<string>;
  readonly inRials: (amount: number, currencyId: string | null) => number | null;
  readonly usual: UsualSpending;
  /** What each day of last month brought. */
  readonly incomeDays: ReadonlyMap<number, number>;
  /** Into what this month's money went. */
  readonly mix: Readonly<Record<NatureBucket, number>>;
}

export interface Pulse extends Pick<PulseSources, 'cash' | 'areDuesKnown' | 'usual' | 'mix'> {
  readonly duesThisMonth: number;
  readonly usualThisMonth: number;
  readonly duesUntilIncome: number;
  readonly daysUntilIncome: number;
  readonly incomeSource: NextIncomeSource;
}

const paidKinds: readonly string[] = ['aghsat', 'chek', 'buildingCharge'];

export function pulseOf(sources: PulseSources, today: When): Pulse {
  const { cash, dues, areDuesKnown, ownDues, inRials, usual, incomeDays, mix } = sources;
  const now = toJalali(today);
  const length = jalaliMonthLength(now.year, now.month);
  const rialsOf = ({ amount = 0, currencyId = null }: DueEntry) => inRials(amount, currencyId) ?? 0;
  const ahead = dues.filter((due) => daysUntilDue(due, today) >= 0);
  const toPay = ahead.filter(
    ({ kind, id, flow }) => flow === 'out' && (paidKinds.includes(kind) || (kind === 'recurring' && ownDues.has(id))),
  );
  const duesUpTo = (date: Date) =>
    toPay.filter((due) => dayNumber(due.date) <= dayNumber(date)).reduce((sum, due) => sum + rialsOf(due), 0);
  const salaries = ahead
    .filter(({ kind, flow }) => kind === 'recurring' && flow === 'in')
    .map((due): ExpectedIncome => ({ date: due.date, rials: rialsOf(due) }));
  const income = nextIncome(salaries, incomeDays, today);
  return {
    ...{ cash, areDuesKnown, usual, mix },
    duesThisMonth: duesUpTo(startOfDay(today, length - now.day)),
    usualThisMonth: (usual.monthlyMedian / length) * (length - now.day),
    duesUntilIncome: duesUpTo(income.date),
    daysUntilIncome: Math.max(dayNumber(income.date) - dayNumber(today), 1),
    incomeSource: income.source,
  };
}

export const leftThisMonth = ({ cash, duesThisMonth, usualThisMonth }: Pulse): number =>
  cash - duesThisMonth - usualThisMonth;

/** On the last day of a month nothing of the usual spending is left, which does not mean that none is known. */
export const isNothingKnownToPay = ({ duesThisMonth, usual }: Pulse): boolean =>
  duesThisMonth <= 0 && usual.monthlyMedian <= 0;

/** Nothing is to pay, and yet there is less than nothing: mostly the first balance of an account was never entered. */
export const isBelowZero = (pulse: Pulse): boolean => pulse.cash < 0 && isNothingKnownToPay(pulse);

/** What can be spent on each day until the next income; nothing when the dues take all of it. */
export const allowancePerDay = ({ cash, duesUntilIncome, daysUntilIncome }: Pulse): number =>
  Math.max(cash - duesUntilIncome, 0) / daysUntilIncome;
