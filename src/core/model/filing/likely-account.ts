// From which account something was most likely paid, or into which it came, as long as nobody said.
import { countedIn } from '../account-balance.ts';
import { typeOfAccount } from '../account-type.ts';
import { rialCurrencyId } from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import { busiestAccounts } from './busiest-accounts.ts';
import { purseForNewThings } from './cash-habit.ts';
import type { HistoryItem } from './history.ts';

export const pursesAmong = (accounts: readonly HesabBanki[]): ReadonlySet<string> =>
  new Set(accounts.filter((account) => typeOfAccount(account) === 'cash').map(({ id }) => id));

/**
 * The likeliest first: the one that was chosen last, then those that pay most. A purse is among them only while new things
 * are paid in cash.
 */
export function usualAccounts(
  history: readonly HistoryItem[],
  type: string,
  purses: ReadonlySet<string>,
  chosen?: string,
): readonly string[] {
  const others = [chosen ?? [], busiestAccounts(history, type)].flat().filter((id) => !purses.has(id));
  return [purseForNewThings(history, type, purses) ?? [], others].flat();
}

export interface LikelyAccounts {
  /** The one from which this title was paid last. */
  readonly ofTitle?: string | undefined;
  /** Those from which everything else is paid, the likeliest first. */
  readonly usual: readonly string[];
  /** A purse that holds less than the amount paid nothing. */
  readonly canPay: (account: HesabBanki) => boolean;
}

/**
 * Where but one account can have paid, nobody needs to say which one it was; else it is likely the one of this title, or
 * the usual one.
 * @param other the other end of a transfer
 */
export function likelyAccountAmong(
  accounts: readonly HesabBanki[],
  { ofTitle, usual, canPay }: LikelyAccounts,
  other?: string | null,
): HesabBanki | undefined {
  const known = accounts.find(({ id }) => id === ofTitle);
  // Whoever types tomans must not have bought for dollars because they did so yesterday.
  const possible = accounts.filter((account) => countedIn(account) === rialCurrencyId && account.id !== other);
  const usualOnes = usual.flatMap((id) => possible.filter((account) => account.id === id));
  const [payer, ...otherPayers] = possible.filter(canPay);
  const only = accounts.length === 1 ? accounts[0] : otherPayers.length === 0 ? payer : undefined;
  return known ?? usualOnes.find(canPay) ?? only ?? usualOnes[0];
}
