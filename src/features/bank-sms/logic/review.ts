// What a list of one account's messages says of its balance.
import type { BankMessage } from './message.ts';

export interface StatedBalance {
  readonly rials: number;
  /** In epoch milliseconds. */
  readonly at: number;
}

const oldestFirst = (messages: readonly BankMessage[]) => messages.toSorted((a, b) => a.receivedAt - b.receivedAt);

/** The newest balance that the bank stated. */
export function latestBalanceOf(messages: readonly BankMessage[]): StatedBalance | undefined {
  const newest = messages
    .filter(({ balance }) => balance !== null)
    .reduce<BankMessage | undefined>(
      (best, other) => (best && best.receivedAt >= other.receivedAt ? best : other),
      undefined,
    );
  return newest && { rials: newest.balance!, at: newest.receivedAt };
}

/** What the account held before the first of the messages: the first stated balance without what happened until then. */
export function openingBalanceOf(messages: readonly BankMessage[]): StatedBalance | undefined {
  const sorted = oldestFirst(messages);
  const stating = sorted.find(({ balance }) => balance !== null);
  if (!stating) return;
  const until = [...sorted.filter(({ receivedAt }) => receivedAt < stating.receivedAt), stating];
  const rials = until.reduce(
    (sum, { amount, direction }) => sum + (direction === 'hazine' ? amount : -amount),
    stating.balance!,
  );
  return { rials, at: until[0]!.receivedAt };
}
