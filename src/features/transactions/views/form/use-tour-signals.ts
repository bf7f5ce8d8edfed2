// Tells the guided tour which of the fields that a transaction needs are filled.
import { useEffect } from 'react';
import { readAmount } from '#core/model/money.ts';
import { setTourFieldFilled } from '#core/ui/pages/tour-target.tsx';
import type { TransactionForm } from '../../logic/form.ts';

export function useTourSignals({ type, amountText, categoryId, accountId, destinationAccountId }: TransactionForm) {
  // A flag instead of the text: going from 1 to 12 leaves it true, so the effect below does not
  // run again.
  const hasAmount = readAmount(amountText) > 0;
  // A transfer needs both accounts; an expense or income needs just the first.
  const hasAccounts = Boolean(accountId) && (type !== 'enteghal' || Boolean(destinationAccountId));
  useEffect(() => setTourFieldFilled('transaction.form.amount', hasAmount), [hasAmount]);
  useEffect(() => setTourFieldFilled('transaction.form.category', categoryId !== null), [categoryId]);
  useEffect(() => setTourFieldFilled('transaction.form.account', hasAccounts), [hasAccounts]);
}
