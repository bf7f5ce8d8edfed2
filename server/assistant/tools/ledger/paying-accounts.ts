// From which accounts something may be paid, the likeliest first: from where it is always paid, then from what is there for spending.
import { countedIn } from '#core/model/account-balance.ts';
import { typeOfAccount } from '#core/model/account-type.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';

export interface PayingAccount {
  readonly name: string;
  readonly rials: number;
}

/** Nobody pays a debt in dollars. */
export function payingAccounts(basis: Basis, needed: number, usualId: string | null = null): readonly PayingAccount[] {
  const { accounts, balances } = booksFor(basis, basis.now);
  const heldOn = ({ id }: HesabBanki) => balances.get(id) ?? 0;
  const placeOf = (account: HesabBanki) => (account.id === usualId ? 0 : typeOfAccount(account) === 'deposit' ? 2 : 1);
  return accounts
    .filter((account) => countedIn(account) === rialCurrencyId && heldOn(account) >= needed)
    .sort((a, b) => placeOf(a) - placeOf(b) || heldOn(b) - heldOn(a))
    .map((account) => ({ name: account.name, rials: heldOn(account) }));
}
