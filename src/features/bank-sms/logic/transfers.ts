// Money that moved between two accounts of the household: the bank writes of both sides, and it is neither spent nor
// earned.
import type { BankMessage, TransferPair } from './message.ts';

/** Dollars as the banks wrote them: nobody may know a rate. */
const isSameAmount = (one: BankMessage, other: BankMessage) =>
  one.foreign?.currencyId === other.foreign?.currencyId &&
  Math.abs((one.foreign ?? one).amount - (other.foreign ?? other).amount) <= (one.foreign ? 0.005 : 0.5);

/** Each message in one pair at most, the closest in time first. */
export function findTransfers<M extends BankMessage>(
  messages: readonly M[],
  windowMinutes: number,
): readonly TransferPair<M>[] {
  const deposits = messages.filter(({ direction }) => direction === 'daramad');
  const candidates = messages
    .filter(({ direction, fromOtp }) => direction === 'hazine' && !fromOtp)
    .flatMap((withdrawal) =>
      deposits
        .filter((deposit) => deposit.accountId !== withdrawal.accountId && isSameAmount(deposit, withdrawal))
        .map((deposit) => ({
          key: `xfer|${withdrawal.key}|${deposit.key}`,
          withdrawal,
          deposit,
          gap: Math.abs(deposit.receivedAt - withdrawal.receivedAt),
        })),
    )
    .filter(({ gap }) => gap <= windowMinutes * 60_000)
    .sort((a, b) => a.gap - b.gap || (a.key < b.key ? -1 : 1));
  const taken = new Set<string>();
  return candidates.flatMap(({ key, withdrawal, deposit }) => {
    if (taken.has(withdrawal.key) || taken.has(deposit.key)) return [];
    taken.add(withdrawal.key).add(deposit.key);
    return { key, withdrawal, deposit };
  });
}
