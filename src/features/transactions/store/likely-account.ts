// The account that a new transaction most likely concerns, as long as the person chose none.
import { atom } from 'jotai';
import { typeOfAccount } from '#core/model/account-type.ts';
import { lastAccountFor } from '#core/model/filing/last-choices.ts';
import { readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { accountBalancesProvider, bankAccountsProvider } from '#features/accounts/index.ts';
import { newTransactionForm, type TransactionForm, type TransactionPrefill, withLikelyAccount } from '../logic/form.ts';
import { usualAccountsProvider } from './last-accounts.ts';
import { usualCurrencyProvider } from './money.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

/** Gives the form with its account. */
export const withLikelyAccountProvider = atom((get) => {
  // These are read while the provider is computed, so a change in any of them yields a new
  // function; callers should take it afresh instead of keeping it.
  const accounts = get(bankAccountsProvider);
  const balances = get(accountBalancesProvider);
  const rates = get(currencyRatesProvider);
  const usual = get(usualAccountsProvider);
  return (entered: TransactionForm): TransactionForm => {
    const { type, title, amountText, currencyId } = entered;
    // An amount that cannot be converted counts as 0, which any cash account that is not overdrawn
    // can pay.
    const rials = rates.inRials(readAmount(amountText), currencyId ?? get(usualCurrencyProvider)) ?? 0;
    // Only cash is held to its balance, and only when money leaves it. With 500 rials in a purse,
    // an expense of 600 rules it out but an income of 600 does not; an unknown balance counts as
    // 0.
    const canPay = (account: HesabBanki) =>
      type === 'daramad' || typeOfAccount(account) !== 'cash' || (balances.get(account.id) ?? 0) >= rials;
    // A transfer gets no account from its title, only from what is usual for its type.
    const ofTitle = type === 'enteghal' ? undefined : lastAccountFor(get(suggestEngineProvider), title, type);
    return withLikelyAccount(entered, accounts, { ofTitle, usual: usual(type), canPay });
  };
});

/** Gives the account that the form of a new transaction would propose for such money. */
export const likelyAccountProvider = atom((get) => {
  // Going through the same function as the form keeps both proposals alike. The date is taken at
  // each call, not when the provider is computed.
  const withAccount = get(withLikelyAccountProvider);
  return (money: TransactionPrefill): string | null =>
    withAccount(newTransactionForm(new Date(now()), money)).accountId;
});
