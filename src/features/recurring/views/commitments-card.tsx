// What the recurring payments leave or cost in a month.

import { useAtomValue } from 'jotai';
import { expectedAmount } from '#core/model/occurrences.ts';
import { currencyRatesProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { monthlyCommitments } from '../logic/commitments.ts';
import { recurringRulesProvider, rulePaymentsProvider } from '../store/rules.ts';

export function CommitmentsCard() {
  const t = useTexts();
  const money = useMoney();
  const rates = useAtomValue(currencyRatesProvider);
  const payments = useAtomValue(rulePaymentsProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  // Rules whose deletion can still be undone are left out at once, so the sum does not wait for
  // the deletion to become final.
  const rules = useAtomValue(recurringRulesProvider).filter(({ id }) => !deleted.has(id));
  // The callback prices a rule in rials from its past payments, or from an empty list when none is
  // linked yet. Without an exchange rate the amount counts as 0, so one unknown currency does not
  // spoil the whole sum.
  const { income, expense, count } = monthlyCommitments(rules, (rule) => {
    const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
    return rates.inRials(amount, currencyId) ?? 0;
  });
  // Subtracted before formatting, and negative when expenses are larger: 30 in and 50 out give
  // -20.
  const net = money.ofRials(income - expense);
  const cost = money.ofRials(expense);
  return (
    <SumCard
      sum={net}
      title={t('خالصِ ماهانه‌ی تعهدها', 'Net of your monthly payments', 'الصافي الشهري للمعاملات المتكررة')}
    >
      <span>{t(`${count} موردِ فعال`, `${count} active`, `${count} معاملات نشطة`)}</span>
      {expense > 0 && <span>{t(`ماهانه ${cost} هزینه`, `${cost} of expenses a month`, `مصروفات شهرية ${cost}`)}</span>}
    </SumCard>
  );
}
