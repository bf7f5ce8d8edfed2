// The account that a new transaction most likely concerns, as long as the person chose none.
import { useAtom, useAtomValue } from 'jotai';
import { typeOfAccount } from '#core/model/account-type.ts';
import { readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { accountBalancesProvider, bankAccountsProvider } from '#features/accounts/index.ts';
import { type TransactionForm, withLikelyAccount } from '../../logic/form.ts';
import { lastAccountFor } from '../../logic/suggest/last-choices.ts';
import { usualAccountsProvider } from '../../store/last-accounts.ts';
import { usualCurrencyProvider } from '../../store/money.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

/** @param entered what the person said so far */
export function useLikelyAccount(entered: TransactionForm) {
  const engine = useAtomValue(suggestEngineProvider);
  const accounts = useAtomValue(bankAccountsProvider);
  const balances = useAtomValue(accountBalancesProvider);
  const rates = useAtomValue(currencyRatesProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const [usual, rememberAccount] = useAtom(usualAccountsProvider);
  const { type, title, amountText, currencyId } = entered;
  // An amount without a known rate counts as 0, so it rules out no cash account unless its balance
  // is negative.
  const rials = rates.inRials(readAmount(amountText), currencyId ?? usualCurrencyId) ?? 0;
  // Cash can't pay more than it holds: with a balance of 500 rials it is passed over for an
  // expense of 600 but accepted for one of 500. A missing balance counts as 0. Income needs no
  // cover, and other account types aren't checked.
  const canPay = (account: HesabBanki) =>
    type === 'daramad' || typeOfAccount(account) !== 'cash' || (balances.get(account.id) ?? 0) >= rials;
  // A transfer gets no account from its title and relies on the usual one.
  const ofTitle = type === 'enteghal' ? undefined : lastAccountFor(engine, title, type);
  return {
    // A function, so the likely account is worked out when the caller asks. `rememberAccount`
    // writes to the same atom that `usual` is read from, so what it stores can change later
    // answers.
    withAccount: () => withLikelyAccount(entered, accounts, { ofTitle, usual: usual(type), canPay }),
    rememberAccount,
  };
}
