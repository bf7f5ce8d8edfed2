// What the assistant proposes, read from its payload: amounts are rials, and any member may be missing or wrong.
import { numberOrNull, textOf, textOrNull } from './json.ts';
import { amountText, type CurrencyRates, rialCurrencyId } from './money.ts';
import type { Doc } from './record.ts';
import { roundAway } from './round.ts';

const most = 1e15;

/** Null for what cannot be an amount of anything. */
export function proposedAmount(value: unknown): number | null {
  const amount = numberOrNull(value);
  return amount !== null && amount > 0 && amount < most ? amount : null;
}

export function proposedDate(value: unknown): string | null {
  const date = new Date(textOf(value));
  return Number.isNaN(+date) ? null : date.toISOString();
}

/** Rials as a record of that currency holds them; null where no rate leads there. */
export function proposedIn(rials: number, currencyId: string | null, rates: CurrencyRates): string | null {
  const amount = rates.convert(rials, rialCurrencyId, currencyId || rialCurrencyId);
  return amount === null ? null : amountText(roundAway(amount));
}

/** The members that the payload names, each as it is read; the others keep what they were. */
export const proposedParts = <T>(
  payload: Doc,
  readers: Readonly<Record<string, (value: unknown) => Partial<T>>>,
): Partial<T> =>
  Object.assign({}, ...Object.entries(readers).map(([key, read]) => (key in payload ? read(payload[key]) : {})));

export const proposedText = textOrNull;
