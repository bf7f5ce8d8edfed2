// What money on deposits earns.
import { recordedName } from '#core/model/given-names.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { accountsOf } from '../tools/accounts.ts';
import { sumOf } from './told.ts';

const yearMs = 365 * 86_400_000;

/** What they brought, by the income that was filed as interest. */
export function interestSince(basis: Basis, from = basis.now - yearMs) {
  const { db, owner, now, t, rates, categories } = basis;
  // Accounts of another noe add nothing. The sum is what the deposits hold now, not what they held
  // at from.
  const held = sumOf(accountsOf(basis).flatMap(({ noe, rials }) => (noe === 'deposit' ? [rials] : [])));
  const rials = sumOf(
    transactionsBetween(db, owner, new Date(from), new Date(now))
      .filter(
        ({ transactionType, categoryId }) =>
          transactionType === 'daramad' &&
          /سود/.test(recordedName('transaction-category', categories.get(categoryId ?? '')?.name ?? '')),
      )
      .map(({ mablagh, currencyId }) => rates.inRials(Number(mablagh), currencyId)),
  );
  // Without a positive deposit sum there is no result, even if interest was filed, which also
  // avoids dividing by zero. The percentage is not scaled to a year: 50 earned on 1000 held gives
  // 5, whether from lies a month or a year back.
  return held > 0 ? { name: t('سود سپرده', 'Interest', 'الفائدة'), rials, percent: (rials / held) * 100 } : undefined;
}
