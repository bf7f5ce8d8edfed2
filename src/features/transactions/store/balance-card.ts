// The card of the balance on home has two sides: what there is, and what this month brought and cost.
import { atom } from 'jotai';
import { totalsOf } from '#core/model/totals.ts';
import { digitFlag, prefAtom } from '#core/state/preferences.ts';
import { amountInRialsProvider } from './money.ts';
import { transactionsOfMonthAgo } from './months.ts';

export const isBalanceTurnedProvider = atom(false);

/** The card has shown once that it can be turned. */
export const wasTurnHintSeenProvider = prefAtom('home.balanceFlipHintSeen', digitFlag, false);

/** Undefined while the transactions are being read. */
export const monthTotalsProvider = atom((get) => {
  const transactions = get(transactionsOfMonthAgo(0));
  return transactions && totalsOf(transactions, get(amountInRialsProvider));
});
