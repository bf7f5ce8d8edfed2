// Where an account holds something else than its bank says: the sentence about it, and what may be wrong.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { driftingBalances, type ToldBalance } from '#core/model/insights/balance-drift.ts';
import type { Insight } from '#core/model/insights/insight.ts';
import { balanceEffectOf } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { recentFactsProvider } from '#core/money/advice.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { perKey } from '#core/state/per-key.ts';
import { toldBalancesProvider } from '#core/state/told-balances.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

export interface Drift {
  readonly insight: Insight;
  /** What stands on the account though no message tells of it, the likeliest first. */
  readonly untold: readonly Transaction[];
}

const month = 30 * dayMs;
const mostShown = 3;

/** What stands there too much has taken from the account, or given to it; undefined: either. */
const signs: Readonly<Record<string, number>> = { 'ins.balance.drift.more': -1, 'ins.balance.drift.less': 1 };

export const driftOf = perKey((accountId: string) =>
  atom((get): Drift | undefined => {
    const facts = get(recentFactsProvider);
    const told = get(toldBalancesProvider)[accountId];
    if (!facts || !told) return;
    const toldBalances: readonly ToldBalance[] = [{ accountId, ...told }];
    const known = { goals: [], kinds: [], profile: 'unknown', transfers: [] } as const;
    const [insight] = driftingBalances({ facts, toldBalances, ...known });
    if (!insight) return;
    const rates = get(currencyRatesProvider);
    const deleted = get(pendingDeletionIdsProvider);
    const sign = signs[insight.textKey ?? ''];
    const distance = (rials: number) => Math.abs(Math.abs(rials) - (insight.fact.number ?? 0));
    const untold = entriesBetween(get(collections.transaction.listProvider) ?? [], told.at - month, told.at + 1)
      .filter(({ id, source, bankLines }) => !deleted.has(id) && !bankLines?.length && source !== 'sms')
      .map((transaction) => ({ transaction, rials: balanceEffectOf(transaction, accountId, rates) }))
      .filter(({ rials }) => rials !== 0 && (sign === undefined || Math.sign(rials) === sign))
      .sort((a, b) => distance(a.rials) - distance(b.rials))
      .slice(0, mostShown)
      .map(({ transaction }) => transaction);
    return { insight, untold };
  }),
);
