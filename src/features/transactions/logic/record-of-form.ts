// The transaction that a filled-in form stands for.
import { worthAfterEdit } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { categoryOfForm, type TransactionForm, type TransactionPrefill } from './form.ts';

/** What an edited transaction says beyond the form is kept. */
export function recordOfForm(
  form: TransactionForm,
  base: Transaction,
  usualCurrencyId: string,
  categories: readonly TransactionCategory[],
): Transaction {
  const { type, date } = form;
  const amount = {
    mablagh: form.amountText,
    currencyId: form.currencyId ?? usualCurrencyId,
    tarikh: base.tarikh && +new Date(base.tarikh) === +date ? base.tarikh : date.toISOString(),
  };
  return {
    ...base,
    ...amount,
    ...worthAfterEdit(base, amount),
    transactionType: type,
    categoryId: categoryOfForm(form, categories),
    hesabBankiId: form.accountId,
    hesabBankiMaghsadId: type === 'enteghal' ? form.destinationAccountId : null,
    raveshPardakhtId: form.paymentMethodId,
    description: form.title.trim() || null,
    tags: form.tags,
    includeInReport: form.includeInReport,
    karmozd: form.fee?.text.trim() || '0',
    refundOfId: refundOf(form, base),
  };
}

/** Only an income gives something back. Empty, not absent, tells the server that a link is gone. */
const refundOf = ({ type, refundOfId }: TransactionForm, base: Transaction): string | null =>
  (type === 'daramad' ? refundOfId : null) ?? (base.refundOfId ? '' : null);

export const newTransaction = (
  id: string,
  { source = 'manual', bankLines = null }: Pick<TransactionPrefill, 'source' | 'bankLines'> = {},
): Transaction => Transaction.read({ id, source, bankLines });
