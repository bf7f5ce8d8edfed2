// What a household usually spends in a month of daily life. Installments, debts, money that became an asset, money that only
// passed through and single large purchases are no habit.
import { dayNumber } from '#core/model/day-number.ts';
import type { SpendNature } from '#core/model/enums.ts';
import { medianOf } from '#core/model/median.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, type CategoryNameOf, countsInReports, natureOf } from '#features/transactions/index.ts';

export interface NatureTotal {
  readonly nature: SpendNature;
  readonly total: number;
}

export interface UsualSpending {
  readonly monthlyMedian: number;
  /** Of so many months, those in which anything was recorded. */
  readonly monthCount: number;
  /** What was left out, the largest first. */
  readonly excluded: readonly NatureTotal[];
}

interface Entry {
  readonly transaction: Transaction;
  readonly amount: number;
  /** The place of its month. */
  readonly month: number;
}

const sumOf = (entries: readonly Entry[]) => entries.reduce((sum, { amount }) => sum + amount, 0);
const medianAmount = (entries: readonly Entry[]) => medianOf(entries.map(({ amount }) => amount));
const monthlySums = (entries: readonly Entry[]) => [...Map.groupBy(entries, ({ month }) => month).values()].map(sumOf);

/**
 * @param months finished ones, each with its transactions
 * @param ownDues ids of recurring payments that the person confirms: these are dues, whatever their words are
 */
export function usualSpending(
  months: readonly (readonly Transaction[])[],
  amountOf: AmountOf,
  categoryName: CategoryNameOf,
  ownDues: ReadonlySet<string>,
): UsualSpending {
  const entries = months.flatMap((transactions, month) =>
    transactions.filter(countsInReports).map((transaction) => ({ transaction, month, amount: amountOf(transaction) })),
  );
  const byNature = Map.groupBy(entries, ({ transaction }) =>
    ownDues.has(transaction.recurringTransactionId ?? '') ? 'dueStream' : natureOf(transaction, categoryName),
  );
  const daily = byNature.get('consumption') ?? [];
  const passing = passedThrough(daily);
  const expenses = daily.filter((entry) => entry.transaction.transactionType === 'hazine' && !passing.has(entry));
  const unusual = unusualAmong(expenses);
  const usual = expenses.filter((entry) => !unusual.has(entry));

  const recorded = [...new Set(entries.map(({ month }) => month))];
  const totals: readonly NatureTotal[] = [
    { nature: 'assetMove', total: sumOf(byNature.get('assetMove') ?? []) },
    { nature: 'debtMove', total: sumOf(byNature.get('debtMove') ?? []) },
    { nature: 'dueStream', total: sumOf(byNature.get('dueStream') ?? []) },
    { nature: 'passThrough', total: sumOf([...passing]) },
    { nature: 'spike', total: sumOf([...unusual]) },
  ];
  return {
    monthlyMedian: medianOf(recorded.map((month) => sumOf(usual.filter((entry) => entry.month === month)))),
    monthCount: recorded.length,
    excluded: totals.filter(({ total }) => total > 0).sort((a, b) => b.total - a.total),
  };
}

const passingDays = 10;
const daysBetween = (one: Entry, other: Entry) =>
  Math.abs(dayNumber(one.transaction.tarikh!) - dayNumber(other.transaction.tarikh!));

/** Large sums that came in and went out again within days. */
function passedThrough(entries: readonly Entry[]): ReadonlySet<Entry> {
  const expenses = entries.filter(({ transaction }) => transaction.transactionType === 'hazine');
  const incomes = entries.filter(({ transaction }) => transaction.transactionType !== 'hazine');
  const usualMonth = medianOf(monthlySums(expenses));
  const large = usualMonth > 0 ? 2 * usualMonth : 3 * medianAmount(incomes);
  const passed = new Set<Entry>();
  for (const income of incomes.filter(({ amount }) => amount > large).toSorted((a, b) => b.amount - a.amount)) {
    const distance = ({ amount }: Entry) => Math.abs(amount - income.amount);
    const [twin] = expenses
      .filter(
        (expense) =>
          !passed.has(expense) &&
          daysBetween(expense, income) <= passingDays &&
          distance(expense) <= 0.15 * income.amount,
      )
      .sort((a, b) => distance(a) - distance(b));
    if (twin) passed.add(income).add(twin);
  }
  return passed;
}

/** Far above the others, and not seen again in two other months. */
function unusualAmong(expenses: readonly Entry[]): ReadonlySet<Entry> {
  const most = 6 * medianAmount(expenses);
  if (most <= 0) return new Set();
  const comesAgain = ({ transaction, amount, month }: Entry) =>
    new Set(
      expenses
        .filter(
          (other) =>
            other.month !== month &&
            other.transaction.categoryId === transaction.categoryId &&
            other.amount >= amount / 2,
        )
        .map((other) => other.month),
    ).size >= 2;
  return new Set(expenses.filter((expense) => expense.amount > most && !comesAgain(expense)));
}
