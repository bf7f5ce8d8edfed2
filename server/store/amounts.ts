// What the server takes as an amount.
import { numberOrNull } from '#core/model/json.ts';

/** Null for what is no number, and for one so large that sums with it would not be exact. */
export function amountOrNull(sent: unknown): number | null {
  const amount = numberOrNull(sent);
  return amount !== null && Math.abs(amount) <= Number.MAX_SAFE_INTEGER ? amount : null;
}
