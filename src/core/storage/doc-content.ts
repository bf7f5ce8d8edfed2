// What a document of any kind says about itself, for lists in which all kinds stand together.
import { numberOrNull, textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';

/** The first of the members that holds anything. */
export const firstOf = (doc: Doc, names: readonly string[]): unknown =>
  names.map((name) => doc[name]).find((value) => value != null);

/** Its amount of money. The quantity of an asset, or what was put into a goal that is counted in gold, is none. */
export const amountOf = (doc: Doc): number | null => numberOrNull(firstOf(doc, ['mablagh', 'mablaghKol', 'mojodi']));

/** The currency of its amount. Balances are in rials, whatever the account's own currency is. */
export const currencyOf = (doc: Doc): string | null =>
  doc.mojodi == null ? textOf(doc.currencyId) || null : rialCurrencyId;
