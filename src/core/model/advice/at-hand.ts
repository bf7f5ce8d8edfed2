// What can be spent without touching savings, and what is saved. Every sum is in rials.
import { typeOfAccount } from '../account-type.ts';
import { isOpenGoal } from '../goals/goal.ts';
import { isMoneyUnit } from '../goals/units.ts';
import { costOf } from '../goals/value.ts';
import { isHomeCurrency } from '../money.ts';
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
  const home = accounts.filter(({ currencyId }) => !currencyId || isHomeCurrency(currencyId));
  const ofType = Map.groupBy(home, typeOfAccount);
  const everyday = [...(ofType.get('card') ?? []), ...(ofType.get('cash') ?? [])];
  const deposited = ofType.get('deposit') ?? [];
  // Who has nothing but a savings account lives on it.
  const [spendable, saved] = everyday.length > 0 ? [everyday, deposited] : [deposited, []];
  const sumOf = (those: readonly HesabBanki[]) => those.reduce((sum, account) => sum + balanceOf(account), 0);
  const owedOnCredit = (ofType.get('credit') ?? []).reduce((sum, card) => sum + Math.min(balanceOf(card), 0), 0);

  const open = new Set(goals.filter(isOpenGoal).map(({ id }) => id));
  const putAside = deposits
    .filter((deposit) => open.has(deposit.hadafId) && !deposit.transactionId && isMoneyUnit(deposit))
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
