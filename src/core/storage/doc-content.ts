// What a document of any kind says about itself, for lists in which all kinds stand together.
import { textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';

/** The first of the members that holds anything. */
export const firstOf = (doc: Doc, names: readonly string[]): unknown =>
  names.map((name) => doc[name]).find((value) => value != null);

/** The currency of its amount. Balances are in rials, whatever the account's own currency is. */
export const currencyOf = (doc: Doc): string | null =>
  doc.mojodi == null ? textOf(doc.currencyId) || null : rialCurrencyId;
