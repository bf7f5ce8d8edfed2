// Finds what repeats in the past: transactions of one type, category, currency and title whose amounts stay close and
// that lie a week, a month or a year apart.

import { dayMs, dayNumber } from './day-number.ts';
import { medianOf } from './median.ts';
import { amountForCurrencyScale, readAmount } from './money.ts';
import type { RecurringTransaction } from './records/recurring-transaction.ts';
import type { Transaction } from './records/transaction.ts';
import { isRuleEnded } from './recurring.ts';
import { roundAway } from './round.ts';
import { normalizePatternTitle } from './search-text.ts';

export interface RecurringPatternCandidate {
  /** The same for a pattern and for a rule that covers it; also what a dismissal remembers. */
  readonly key: string;
  /** haftegi (weekly), mahane (monthly) or salane (yearly) */
  readonly period: string;
  readonly categoryId: string;
  readonly currencyId: string | null;
  /** As it was last typed; may be empty. */
  readonly title: string;
  readonly typicalAmount: number;
  readonly lastDate: Date;
  readonly nextDate: Date;
  readonly count: number;
}

const periods = [
  { period: 'haftegi', shortest: 5, longest: 9 },
  { period: 'mahane', shortest: 25, longest: 35 },
  { period: 'salane', shortest: 350, longest: 380 },
] as const;

const fewest = 3;
const spreadPercent = 10;
/** The amount rounded to its first two digits, so that small changes keep the key. */
export function amountBucket(amount: number): string {
  const size = Math.abs(amount);
  if (size < 10) return String(Math.round(size));
  const scale = 10 ** (Math.floor(Math.log10(size)) - 1);
  return String(Math.round(size / scale) * scale);
}

const candidateKey = (categoryId: string, period: string, amount: number): string =>
  `${categoryId}|${period}|${amountBucket(amount)}`;

interface Member {
  readonly transaction: Transaction;
  readonly categoryId: string;
  readonly amount: number;
  readonly moment: number;
}

const groupKeyOf = ({ transactionType, categoryId, currencyId, description }: Transaction) =>
  [transactionType, categoryId, currencyId ?? '', normalizePatternTitle(description)].join('|');

/**
 * Takes the past in, one transaction after another, and then tells what repeats: the most frequent first, among equals
 * the largest amount.
 */
export function recurringPatterns() {
  const groups = new Map<string, Member[]>();
  return {
    add(transaction: Transaction) {
      const { categoryId, tarikh, recurringTransactionId, mablagh } = transaction;
      const amount = readAmount(mablagh);
      if (recurringTransactionId || !categoryId || !tarikh || amount <= 0) return;
      const member = { transaction, categoryId, amount, moment: Date.parse(tarikh) };
      const key = groupKeyOf(transaction);
      const group = groups.get(key);
      if (group) group.push(member);
      else groups.set(key, [member]);
    },
    found: (): readonly RecurringPatternCandidate[] =>
      Array.from(groups.values(), patternOf)
        .filter((pattern) => pattern !== undefined)
        .sort((a, b) => b.count - a.count || b.typicalAmount - a.typicalAmount),
  };
}

function patternOf(group: Member[]): RecurringPatternCandidate | undefined {
  if (group.length < fewest) return;
  const typicalAmount = medianOf(group.map(({ amount }) => amount));
  const spread = (typicalAmount * spreadPercent) / 100;
  if (group.some(({ amount }) => Math.abs(amount - typicalAmount) > spread)) return;

  group.sort((a, b) => a.moment - b.moment);
  const days = group.map(({ moment }) => dayNumber(moment));
  const gaps = days.slice(1).map((day, index) => day - days[index]!);
  const fit = periods.find(({ shortest, longest }) => gaps.every((gap) => gap >= shortest && gap <= longest));
  if (!fit) return;

  const { categoryId, transaction } = group[0]!;
  const last = group.at(-1)!;
  const usualGap = roundAway((days.at(-1)! - days[0]!) / gaps.length);
  return {
    key: candidateKey(categoryId, fit.period, typicalAmount),
    period: fit.period,
    categoryId,
    currencyId: transaction.currencyId,
    title: last.transaction.description?.trim() ?? '',
    typicalAmount,
    lastDate: new Date(last.moment),
    nextDate: new Date(last.moment + usualGap * dayMs),
    count: group.length,
  };
}

/**
 * Leaves out what a recurring payment stands for already: under the same category, as often and about as much.
 * @param rents the categories of rent, which goes up and is the same one all the same
 */
export function withoutRules(
  patterns: readonly RecurringPatternCandidate[],
  rules: readonly RecurringTransaction[],
  rents: ReadonlySet<string>,
): readonly RecurringPatternCandidate[] {
  // Banks write in rials what somebody planned in tomans.
  const keyOf = (categoryId: string, period: string, amount: number, currencyId: string | null) =>
    candidateKey(categoryId, period, amountForCurrencyScale(amount, currencyId));
  const covered = new Set(
    rules.map((rule) => {
      const { categoryId, interval, mablagh, currencyId } = rule;
      // Who has moved pays another rent.
      if (categoryId && rents.has(categoryId) && !isRuleEnded(rule)) return categoryId;
      return categoryId && keyOf(categoryId, interval, readAmount(mablagh), currencyId);
    }),
  );
  return patterns.filter(
    ({ categoryId, period, typicalAmount, currencyId }) =>
      !covered.has(categoryId) && !covered.has(keyOf(categoryId, period, typicalAmount, currencyId)),
  );
}
