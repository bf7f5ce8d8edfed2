// What is missing of an account for reports to be right: its type, and the day of its opening balance.
import { countedIn, effectOn } from '#core/model/account-balance.ts';
import type { CurrencyRates } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { movedFrom, type OpeningBalance, openingBalance } from './balance.ts';

export type CompletionStep = 'type' | 'balance' | 'done';

export const isAccountComplete = ({ noe, mojodiAvaliyeTarikh }: HesabBanki): boolean =>
  Boolean(noe && mojodiAvaliyeTarikh);

/** The questions that are left, and the closing word. */
export function completionSteps(account: HesabBanki, skipped: readonly CompletionStep[]): readonly CompletionStep[] {
  const missing = { type: !account.noe, balance: !account.mojodiAvaliyeTarikh, done: true };
  return (['type', 'balance', 'done'] as const).filter((step) => missing[step] && !skipped.includes(step));
}

/** The opening balance with which the account held so much at that moment, in the currency in which it is counted. */
export function openingBalanceFor(
  account: Pick<HesabBanki, 'id' | 'currencyId'>,
  held: number,
  moment: string,
  transactions: readonly Transaction[],
  rates: CurrencyRates,
): OpeningBalance {
  // An opening balance of 0 leaves out nothing that was before it: an account that was empty tells what it began with.
  const isEarlier = (transaction: Transaction) =>
    transaction.tarikh && transaction.tarikh < moment && effectOn(account, transaction, rates) !== 0;
  const earlier = held === 0 ? transactions.filter(isEarlier) : [];
  const brought = movedFrom(account, '', earlier, rates);
  if (brought === 0) return openingBalance(countedIn(account), held, moment, rates);
  const [first = moment] = earlier.map(({ tarikh }) => tarikh!).sort();
  return openingBalance(countedIn(account), -brought, first, rates);
}
