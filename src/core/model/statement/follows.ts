// Whether a message goes on from a balance: that proves its movement to the rial, whatever words the bank has for it.
import { isFee } from '../transfer-fees.ts';
import type { Message } from './line.ts';

export interface Moved {
  /** With the fee. */
  readonly amount: number;
  readonly fee: number;
}

/** What moved if the account held that much before the message; undefined if it did not. */
export function movedFrom(held: number, { amount, fee, balance, mayTurn }: Message): Moved | undefined {
  if (balance === null) return;
  const taken = held + amount - balance;
  if (taken === 0 || taken === fee || (amount < 0 && isFee(taken, amount)))
    return { amount: amount - taken, fee: taken };
  return mayTurn && held - amount === balance ? { amount: -amount, fee: 0 } : undefined;
}
