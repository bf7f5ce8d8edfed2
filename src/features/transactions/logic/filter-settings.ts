// The filter of a home card of transactions, as the card's settings hold it.
import { TxReportFilter, TxTypeFilter } from '#core/model/enums.ts';
import { docOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { everyTransaction, isFilterActive, type TransactionFilter } from './filter.ts';

const oneOf = <T extends string>(names: readonly T[], value: unknown) => names.find((name) => name === value);

const idsOf = (value: unknown): ReadonlySet<string> =>
  new Set(Array.isArray(value) ? value.filter((id) => typeof id === 'string') : []);

export function filterOfSettings({ filter }: Doc): TransactionFilter {
  const { type, report, categoryIds, accountIds } = docOf(filter);
  return {
    ...everyTransaction,
    type: oneOf(TxTypeFilter, type) ?? 'all',
    report: oneOf(TxReportFilter, report) ?? 'all',
    categoryIds: idsOf(categoryIds),
    accountIds: idsOf(accountIds),
  };
}

/** The settings with another filter. A window of time passes, so no card remembers one. */
export function settingsWithFilter({ filter: _, ...settings }: Doc, filter: TransactionFilter): Doc {
  const { type, report, categoryIds, accountIds } = filter;
  if (!isFilterActive({ ...everyTransaction, type, report, categoryIds, accountIds })) return settings;
  const listed = { categoryIds: [...categoryIds].sort(), accountIds: [...accountIds].sort() };
  return { ...settings, filter: { type, report, ...listed } };
}
