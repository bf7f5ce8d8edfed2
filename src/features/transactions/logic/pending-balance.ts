// Balances come from the server. What this phone recorded or deleted since is added, so that a total never waits for
// the network.
import { balanceEffectOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

/** A change that the server has not taken in yet. */
export interface QueuedTransaction {
  readonly kind: 'create' | 'update' | 'delete';
  readonly record: Transaction;
}

/** In rials, for one account or for all. An edit counts once the server has it. */
export function pendingBalanceEffect(queue: readonly QueuedTransaction[], accountId?: string): number {
  const direction = { create: 1, update: 0, delete: -1 };
  return queue.reduce((sum, { kind, record }) => sum + direction[kind] * balanceEffectOf(record, accountId), 0);
}
