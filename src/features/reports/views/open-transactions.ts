// From a figure to the transactions that it counts, and to no others.

import type { Getter } from 'jotai';
import { startOfDay } from '#core/model/day-number.ts';
import type { BreakdownDimension, ReportMetric } from '#core/model/enums.ts';
import { jalaliMonthLength, jalaliToDate, toJalali, type YearMonth } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { categoriesProvider, childCategoriesOf } from '#features/categories/index.ts';
import { type DayRange, everyTransaction, isOfMetric, transactionsOfDays } from '#features/transactions/index.ts';
import { toldTransactionsProvider } from '../store/transactions.ts';

export interface Figure {
  readonly days: DayRange;
  /** Both without one. */
  readonly metric?: ReportMetric;
  /** Only this day of each week, from 1 for Saturday on. */
  readonly weekday?: number;
  /** Only these categories, accounts or ways to pay; null stands for transactions without one. */
  readonly keys?: readonly (string | null)[];
  readonly dimension?: BreakdownDimension;
  /** A category was counted with those below it. */
  readonly withChildren?: boolean;
}

export function openTransactionsBehind(figure: Figure) {
  tick();
  goToRoute('/app/transactions', filterOf(appStore().get, figure));
}

/** What the list of transactions has to be handed for it. */
export function filterOf(get: Getter, figure: Figure) {
  const { start, end } = figure.days;
  const from = jalaliToDate(start.year, start.month, start.day);
  const to = new Date(+startOfDay(jalaliToDate(end.year, end.month, end.day), 1) - 1);
  const filter = { ...everyTransaction, type: figure.metric ?? 'all', report: 'included', from, to } as const;
  return { ...filter, ...only(get, figure) };
}

const fields = { category: 'categoryId', account: 'hesabBankiId', paymentMethod: 'raveshPardakhtId' } as const;

function only(get: Getter, figure: Figure) {
  const { keys, weekday, dimension = 'category', withChildren = false } = figure;
  if (weekday) return idsAmong(get, figure, ({ tarikh }) => toJalali(tarikh!).weekday === weekday);
  if (!keys) return {};
  const categories = get(categoriesProvider);
  const known = keys.filter((key) => key !== null);
  const children = withChildren
    ? known.flatMap((id) => childCategoriesOf(categories, id).map((child) => child.id))
    : [];
  const ids = new Set<string | null>([...keys, ...children]);
  if (dimension === 'category' && !ids.has(null)) return { categoryIds: ids as ReadonlySet<string> };
  if (dimension === 'account' && !ids.has(null)) return { accountIds: ids as ReadonlySet<string> };
  return idsAmong(get, figure, (transaction) => ids.has(transaction[fields[dimension]]));
}

/** The list has no filter for these: it is told which ones they are. */
function idsAmong(get: Getter, { days, metric }: Figure, isMeant: (transaction: Transaction) => boolean) {
  const transactions = transactionsOfDays(get(toldTransactionsProvider) ?? [], days).filter(
    (transaction) => (!metric || isOfMetric(transaction, metric)) && isMeant(transaction),
  );
  return { relatedIds: new Set(transactions.map(({ id }) => id)) };
}

export const daysOfMonth = (month: YearMonth): DayRange => ({
  start: { ...month, day: 1 },
  end: { ...month, day: jalaliMonthLength(month.year, month.month) },
});
