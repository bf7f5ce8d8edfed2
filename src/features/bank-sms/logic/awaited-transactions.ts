// Payments of installments whose transactions the server has yet to make: without a network that can take long, while the
// bank's message comes at once.
import { isReceivable } from '#core/model/installments/plan.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';

/**
 * @param known whether the transaction of this id is there
 * @param accountOf where the person said it was paid from
 */
export const awaitedTransactions = (
  plans: readonly Aghsat[],
  known: (id: string) => boolean,
  accountOf: (id: string) => unknown,
): Transaction[] =>
  plans.flatMap((plan) => {
    const links = plan.items.flatMap(({ transactions }) => transactions);
    const awaited = links.filter(({ transactionId }) => transactionId !== null && !known(transactionId));
    return [...Map.groupBy(awaited, ({ transactionId }) => transactionId!)].map(([id, shares]) =>
      Transaction.read({
        id,
        mablagh: amountText(shares.reduce((sum, { mablagh }) => sum + readAmount(mablagh), 0)),
        currencyId: plan.currencyId,
        transactionType: isReceivable(plan) ? 'daramad' : 'hazine',
        tarikh: shares[0]!.createdAt,
        hesabBankiId: accountOf(id) ?? plan.hesabBankiId,
      }),
    );
  });
