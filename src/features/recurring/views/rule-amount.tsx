// What one occurrence of a recurring payment comes to, in the colour of its kind; a changing amount is only about right.
import { useAtomValue } from 'jotai';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { Amount } from '#features/transactions/index.ts';
import { expectedAmount } from '../logic/occurrences.ts';
import { rulePaymentsProvider } from '../store/rules.ts';

export const ruleColor = ({ transactionType }: RecurringTransaction) =>
  transactionType === 'hazine' ? 'text-danger' : 'text-success';

export function RuleAmount({ rule, className = '' }: { rule: RecurringTransaction; className?: string }) {
  const formatter = useAtomValue(currencyFormatterProvider);
  const { amount, currencyId } = expectedAmount(rule, useAtomValue(rulePaymentsProvider).get(rule.id) ?? []);
  const isVariable = rule.amountMode === 'variable';
  // Nothing was paid yet, and nobody said what it may come to.
  const isUnknown = isVariable && amount === 0;
  const text = isUnknown ? 'مبلغ متغیر' : (isVariable ? '≈ ' : '') + formatter.format(amount, currencyId);
  return <Amount className={`${ruleColor(rule)} ${className}`} text={text} />;
}
