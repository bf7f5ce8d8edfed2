// What can be spent without touching savings, and what is saved. Every sum is in rials.
import { countedIn } from '../account-balance.ts';
import { type AccountType, typeOfAccount } from '../account-type.ts';
import { holdsSavings } from '../goals/goal.ts';
import { isMoneyUnit } from '../goals/units.ts';
import { costOf } from '../goals/value.ts';
import { rialCurrencyId } from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { Books } from './books.ts';

export interface AtHand {
  readonly rials: number;
  readonly savings: number;
  /** Put aside for goals without leaving an account, as far as the savings do not cover it. */
  readonly setAside: number;
  /** Whether money of this account can be spent; also of one that nobody named. */
  isAtHand(accountId: string | null | undefined): boolean;
}

export function atHandOf({ accounts, balances, goals, deposits }: Books): AtHand {
  const balanceOf = ({ id }: HesabBanki) => balances.get(id) ?? 0;
  const ofType = (type: AccountType, isForeign = false) =>
    accounts.filter(
      (account) => typeOfAccount(account) === type && (countedIn(account) !== rialCurrencyId) === isForeign,
    );
  const [cash, deposited] = [ofType('cash'), ofType('deposit')];
  // Everybody is given a purse. Who has no card beside it lives on a savings account, or on a card of another currency.
  const livedOn = [ofType('card'), deposited, ofType('card', true)].find(({ length }) => length > 0) ?? [];
  const spendable = [...cash, ...livedOn];
  const saved = deposited.filter((account) => !spendable.includes(account));
  const sumOf = (those: readonly HesabBanki[]) => those.reduce((sum, account) => sum + balanceOf(account), 0);
  const owedOnCredit = ofType('credit').reduce((sum, card) => sum + Math.min(balanceOf(card), 0), 0);

  const saving = new Set(goals.filter(holdsSavings).map(({ id }) => id));
  const putAside = deposits
    .filter((deposit) => saving.has(deposit.hadafId) && !deposit.transactionId && isMoneyUnit(deposit))
    .reduce((sum, deposit) => sum + costOf(deposit), 0);
  const savings = sumOf(saved);
  const elsewhere = new Set(accounts.filter((account) => !spendable.includes(account)).map(({ id }) => id));
  return {
    rials: sumOf(spendable) + owedOnCredit,
    savings,
    setAside: Math.max(putAside - Math.max(savings, 0), 0),
    isAtHand: (accountId) => !accountId || !elsewhere.has(accountId),
  };
}
