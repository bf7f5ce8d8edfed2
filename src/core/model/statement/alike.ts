// How unlike a line of the bank and an entry of the books are that may tell of the same money.
import { dayMs } from '../day-number.ts';
import { isFee } from '../transfer-fees.ts';
import type { Due, Entry, Line, Says, Side } from './line.ts';

/** In days, how long before and after its entry a line may have moved. */
const windows: Readonly<Record<Due | 'plain', readonly [before: number, after: number]>> = {
  plain: [2.5, 2.5],
  rule: [4, 7],
  instalment: [8, 10],
  cheque: [5, 12],
  invoice: [5, 5],
};
/** The longest of them. */
export const mostDaysApart = 12;

/** By how much the bank's figure may be below and above what was planned. */
const planned: Readonly<Record<Due, readonly [low: number, high: number]>> = {
  rule: [0.95, 1.5],
  instalment: [0.99, 1.25],
  cheque: [1, 1],
  invoice: [0.9, 1.01],
};
/** The same for rounding where no balance proves that it is nothing else, and for money at another rate. */
const mostRounded = 0.05;
const mostConverted = 0.06;

/** People round to the last figure that they write. */
function isRounded(written: number, told: number): boolean {
  const units = [1, 5].flatMap((figure) => [100, 1000, 1e4, 1e5, 1e6, 1e7].map((zeros) => figure * zeros));
  return units.some((unit) => written % unit === 0 && unit <= written / 5 && Math.abs(written - told) < unit);
}

export const neitherSpentNorEarned: ReadonlySet<Says> = new Set(['blocked', 'released', 'cash']);

/** The words of the bank speak against it. */
function isElse({ isTransfer, due }: Entry, says: Says): boolean {
  if (says === 'cash') return !isTransfer;
  if (says === 'due') return isTransfer || due === 'cheque';
  return neitherSpentNorEarned.has(says);
}

/** In days; below 0 where the line moved before it was written down. */
export const daysAfter = ({ at }: Entry, line: Line): number =>
  (line.from > at ? line.from - at : Math.min(line.at - at, 0)) / dayMs;

/**
 * Undefined when they cannot be the same.
 * @param isProven the bank has told a balance since: what is rounded can be nothing else
 */
export function unlike(entry: Entry, side: Side, line: Line, isProven: boolean): number | undefined {
  const { isTransfer, due } = entry;
  if (Math.sign(side.amount) !== Math.sign(line.amount) || isElse(entry, line.says)) return;
  const days = daysAfter(entry, line);
  const [before, after] = windows[due ?? 'plain'];
  if (days < -before || days > after) return;

  const [written, told] = [Math.abs(side.amount), Math.abs(line.amount)];
  const bare = told - line.fee;
  const far = Math.abs(days) * (due ? 0.2 : 0.8);
  const isExact = Math.abs(written - told) <= 10 || Math.abs(written - bare) <= 10;
  // What was taken for a transfer is in the sum of who sends it, or not; it does not arrive.
  const isBesideFee = side.amount < 0 ? isFee(told - written, written) : isTransfer && isFee(written - told, told);
  if (line.accountId !== side.accountId) {
    const isMistaken = !due && !isTransfer && (isExact || isBesideFee) && Math.abs(days) <= 1.5;
    return isMistaken ? 4.5 + far : undefined;
  }
  if (isExact) return far;
  if (isBesideFee) return 0.5 + far;
  // What a person filed as something else is something else.
  if (line.categoryId && entry.categoryId && line.categoryId !== entry.categoryId) return;
  const off = Math.abs(1 - told / written);
  if (side.isConverted) return off <= mostConverted ? 1 + far + 4 * off : undefined;
  const isNearEnough = isProven || off <= mostRounded;
  if (!due && isNearEnough && (isRounded(written, told) || isRounded(written, bare))) return 1 + far + 4 * off;
  if (!due) return;
  const [low, high] = planned[due];
  return told / written >= low && told / written <= high ? 2 + far + 2 * off : undefined;
}
