// The money that changed hands with a purchase or a sale, as a transaction of the account that paid or got it.
import { readAmount } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { DealForm, Judged } from './deal-form.ts';

/** In the money of the deal: an account of dollars loses just the dollars that were paid. */
export const transactionOfDeal = (
  { form, amounts, currencyId }: Pick<Judged, 'amounts' | 'currencyId'> & { readonly form: DealForm },
  { id, type, description }: { id: string; type: 'hazine' | 'daramad'; description: string },
): Transaction | undefined =>
  form.booking && readAmount(amounts.whole) > 0
    ? Transaction.read({
        id,
        mablagh: amounts.whole,
        currencyId,
        transactionType: type,
        tarikh: form.date?.toISOString(),
        categoryId: form.booking.categoryId,
        hesabBankiId: form.booking.accountId,
        description,
      })
    : undefined;
