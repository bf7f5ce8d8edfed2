// Recurring payments: whether they go on, how often, who records them, and which way their money goes.
import { dayNumber } from './day-number.ts';
import type { DueEntry } from './due.ts';
import type { RecurringTransaction } from './records/recurring-transaction.ts';

/** Nothing will fall due any more: it is paused or past its last day. */
export const isRuleEnded = ({ active, endDate, nextRunAt }: RecurringTransaction): boolean =>
  !active || (endDate !== null && dayNumber(nextRunAt) > dayNumber(endDate));

const daysOfMonth = 30;
const timesAMonth: Readonly<Record<string, number>> = {
  roozane: daysOfMonth,
  haftegi: daysOfMonth / 7,
  salane: 1 / 12,
};

/** How often a month brings it, as a rule. */
export const monthlyTimes = ({ interval, intervalCount }: RecurringTransaction): number =>
  (timesAMonth[interval] ?? 1) / Math.max(intervalCount, 1);

/** Such a payment records itself on its day; the others wait for the person. */
export const recordsItself = ({ confirmMode, amountMode }: RecurringTransaction): boolean =>
  confirmMode !== 'manual' && amountMode !== 'variable';

const flows: Readonly<Record<string, DueEntry['flow']>> = { daramad: 'in', enteghal: 'none' };

export const flowOfRule = ({ transactionType }: RecurringTransaction): DueEntry['flow'] =>
  flows[transactionType] ?? 'out';
