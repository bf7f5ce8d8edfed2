// What one occurrence of a recurring payment comes to; a changing amount is only about right.

import { useAtomValue } from 'jotai';
import { expectedAmount } from '#core/model/occurrences.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { SignedAmount } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { rulePaymentsProvider } from '../store/rules.ts';

export function RuleAmount({ rule, className = '' }: { rule: RecurringTransaction; className?: string }) {
  const t = useTexts();
  const { amount, currencyId } = expectedAmount(rule, useAtomValue(rulePaymentsProvider).get(rule.id) ?? []);
  const isVariable = rule.amountMode === 'variable';
  // Nothing was paid yet, and nobody said what it may come to.
  if (isVariable && amount === 0) {
    return <span className={className}>{t('مبلغ متغیر', 'Variable amount', 'مبلغ متغير')}</span>;
  }
  return (
    <span className={className}>
      {isVariable && '≈ '}
      <SignedAmount amount={rule.transactionType === 'hazine' ? -amount : amount} currencyId={currencyId} wraps />
    </span>
  );
}
