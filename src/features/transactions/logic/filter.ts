// Which transactions a list shows: the filter value that pages, reports and cards hand to each other, and its test.

import type { TxReportFilter, TxTypeFilter } from '#core/model/enums.ts';
import { expenseMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { momentOf } from '#core/model/newest-first.ts';
import { isDoc } from '#core/model/record.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { countsInReports } from '#core/model/totals.ts';
import type { CategoriesById } from '#features/categories/index.ts';

export interface TransactionFilter {
  readonly type: TxTypeFilter;
  /** Whether it counts in reports; transfers never do. */
  readonly report: TxReportFilter;
  readonly categoryIds: ReadonlySet<string>;
  readonly accountIds: ReadonlySet<string>;
  /** Only what has no category or the misc one. */
  readonly uncategorizedOnly: boolean;
  /** Ids of transactions, categories or accounts: one of the three has to be among them. */
  readonly relatedIds: ReadonlySet<string>;
  /** The first and the last moment, both included. */
  readonly from: Date | null;
  readonly to: Date | null;
}

const noIds: ReadonlySet<string> = new Set();

export const everyTransaction: TransactionFilter = {
  type: 'all',
  report: 'all',
  categoryIds: noIds,
  accountIds: noIds,
  uncategorizedOnly: false,
  relatedIds: noIds,
  from: null,
  to: null,
};

export const isFilterActive = (filter: TransactionFilter): boolean =>
  filter.type !== 'all' ||
  filter.report !== 'all' ||
  filter.uncategorizedOnly ||
  filter.categoryIds.size + filter.accountIds.size + filter.relatedIds.size > 0 ||
  Boolean(filter.from || filter.to);

const storedTypes = { income: 'daramad', expense: 'hazine', transfer: 'enteghal' } as const;

const hasAny = (ids: ReadonlySet<string>, ...candidates: readonly (string | null)[]) =>
  ids.size === 0 || candidates.some((id) => id !== null && ids.has(id));

const isUncategorized = (category: TransactionCategory | undefined) =>
  !category || isCopyOf(category, expenseMiscCategoryId);

function isWithin(transaction: Transaction, { from, to }: TransactionFilter): boolean {
  if (!from && !to) return true;
  const moment = momentOf(transaction);
  return Number.isFinite(moment) && (!from || moment >= +from) && (!to || moment <= +to);
}

const transactionMatchesFilter = (
  transaction: Transaction,
  categoriesById: CategoriesById,
  filter: TransactionFilter,
): boolean =>
  (filter.type === 'all' || transaction.transactionType === storedTypes[filter.type]) &&
  (filter.report === 'all' || countsInReports(transaction) === (filter.report === 'included')) &&
  hasAny(filter.categoryIds, transaction.categoryId) &&
  (!filter.uncategorizedOnly || isUncategorized(categoriesById.get(transaction.categoryId ?? ''))) &&
  hasAny(filter.relatedIds, transaction.id, transaction.categoryId, transaction.hesabBankiId) &&
  hasAny(filter.accountIds, transaction.hesabBankiId) &&
  isWithin(transaction, filter);

/** Where one person types a half-space another leaves a blank, or nothing: a text is found in either form. */
const searchForms = (text: string): readonly string[] =>
  (text.includes('\u200c') ? [text, text.replaceAll('\u200c', '')] : [text]).map(normalizePersianText);
const searchable = (text: string | null) => searchForms(text ?? '').join('\n');

const descriptions = new WeakMap<Transaction, string>();

/** The description as it is searched; kept, since working it out for a long list takes longer than a keystroke may. */
export function searchableDescription(transaction: Transaction): string {
  let text = descriptions.get(transaction);
  if (text === undefined) {
    text = searchable(transaction.description);
    descriptions.set(transaction, text);
  }
  return text;
}

/** Tomans are shown as rials to whoever prefers those; an amount is found by either. */
const digitsOf = ({ mablagh, currencyId }: Transaction) => (currencyId === tomanCurrencyId ? `${mablagh}0` : mablagh);

/** Finds a text in the names of categories and in descriptions, and digits in amounts, however either was typed. */
export function filterTransactions(
  transactions: readonly Transaction[],
  categoriesById: CategoriesById,
  filter: TransactionFilter,
  searchText: string,
): readonly Transaction[] {
  const wanted = isFilterActive(filter)
    ? transactions.filter((transaction) => transactionMatchesFilter(transaction, categoriesById, filter))
    : transactions;
  const queries = searchForms(searchText);
  const query = queries[0]!;
  if (!query) return wanted;
  const isFoundIn = (text: string) => queries.some((form) => text.includes(form));
  // The separators of an amount became blanks.
  const digits = query.replaceAll(' ', '');
  const foundCategories = new Set<string | null>(
    [...categoriesById.values()].filter(({ name }) => isFoundIn(searchable(name))).map((category) => category.id),
  );
  return wanted.filter(
    (transaction) =>
      foundCategories.has(transaction.categoryId) ||
      digitsOf(transaction).includes(digits) ||
      isFoundIn(searchableDescription(transaction)),
  );
}

const flowsInLinks: readonly TxTypeFilter[] = ['income', 'expense', 'transfer'];

function dateIn(text: string | null): Date | null {
  const date = new Date(text ?? '');
  return Number.isFinite(+date) ? date : null;
}

/** The filter that a link asks for. */
export const filterInLink = (query: URLSearchParams): TransactionFilter => ({
  ...everyTransaction,
  type: flowsInLinks.find((type) => type === query.get('flow')) ?? 'all',
  uncategorizedOnly: query.get('filter') === 'uncategorized',
  categoryIds: new Set(query.getAll('category')),
  accountIds: new Set(query.getAll('account')),
  relatedIds: new Set(query.getAll('related')),
  from: dateIn(query.get('from')),
  to: dateIn(query.get('to')),
});

/** Pages hand each other a filter without saying what it is. */
export const isTransactionFilter = (value: unknown): value is TransactionFilter =>
  isDoc(value) && Object.keys(everyTransaction).every((key) => key in value);
