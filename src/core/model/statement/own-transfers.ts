// Money between own accounts: both banks told of it, and it was neither spent nor earned but for the fee.
import { dayMs } from '../day-number.ts';
import { isFee } from '../transfer-fees.ts';
import type { Line } from './line.ts';

export interface TransferRules {
  /** A person says that these are apart. */
  readonly isApart: (outId: string, intoId: string) => boolean;
  /** Nobody wrote down that it was something else. */
  readonly isFree: (line: Line) => boolean;
  readonly minutes: number;
  /** What the smallest unit of an account is worth today, in rials; missing where all are kept in rials. */
  readonly worthOn?: ((accountId: string) => number) | undefined;
}

/** No bank changes money at the very rate that the app knows. */
const mostOffRate = 0.05;

/** Which line is the other side of which, both ways; the closest in time first. */
export function ownTransfers(
  lines: readonly Line[],
  { isApart, isFree, minutes, worthOn = () => 1 }: TransferRules,
): ReadonlyMap<string, string> {
  const free = lines.filter((line) => (line.says === null || line.says === 'transfer') && isFree(line));
  const arrivals = free.filter(({ amount }) => amount > 0);
  const pairs = free
    .filter(({ amount }) => amount < 0)
    .flatMap((out) =>
      arrivals.flatMap((into) => {
        if (out.accountId === into.accountId) return [];
        const [unit, other] = [worthOn(out.accountId), worthOn(into.accountId)];
        const isChanged = !Object.is(unit, other);
        const taken = -out.amount - into.amount;
        const isSame = isChanged
          ? Math.abs((-out.amount * unit) / (into.amount * other) - 1) <= mostOffRate
          : taken === 0 || taken === out.fee || isFee(taken, into.amount);
        const isTold = !isChanged && (out.says === 'transfer' || into.says === 'transfer');
        const most = isTold ? dayMs : minutes * 60_000;
        // As far as anybody knows when they moved.
        const apart = Math.max(into.from - out.at, out.from - into.at, 0);
        return isSame && apart <= most && !isApart(out.id, into.id) ? { out, into, apart, isChanged } : [];
      }),
    )
    .sort((a, b) => Number(a.isChanged) - Number(b.isChanged) || a.apart - b.apart);
  const found = new Map<string, string>();
  for (const { out, into } of pairs)
    if (!found.has(out.id) && !found.has(into.id)) found.set(out.id, into.id).set(into.id, out.id);
  return found;
}
