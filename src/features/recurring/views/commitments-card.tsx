// What the recurring payments leave or cost in a month. Its words are Persian in every language.
import { useAtomValue } from 'jotai';
import { toPersianDigits } from '#core/model/format.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { amountFormatterProvider, currencyRatesProvider } from '#core/money/index.ts';
import { fitText } from '#core/ui/fit-text.ts';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import { Amount } from '#features/transactions/index.ts';
import { monthlyCommitments } from '../logic/commitments.ts';
import { expectedAmount } from '../logic/occurrences.ts';
import { recurringRulesProvider, rulePaymentsProvider } from '../store/rules.ts';

export function CommitmentsCard() {
  const rates = useAtomValue(currencyRatesProvider);
  const formatter = useAtomValue(amountFormatterProvider);
  const payments = useAtomValue(rulePaymentsProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const rules = useAtomValue(recurringRulesProvider).filter(({ id }) => !deleted.has(id));
  const { income, expense, count } = monthlyCommitments(rules, (rule) => {
    const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
    return rates.toBase(currencyId, amount);
  });
  const net = formatter.formatConverted(income - expense, rialCurrencyId);
  return (
    <section className="rounded-24 bg-linear-to-bl from-hero-start to-hero-end p-20 text-on-hero shadow-raised">
      <h2 className="text-label opacity-85">خالصِ ماهانه‌ی تعهدها</h2>
      <div className="pt-8 text-headline font-extrabold">
        <span className="block" key={net} ref={fitText}>
          <Amount text={net} />
        </span>
      </div>
      <p className="flex flex-wrap justify-between gap-x-12 pt-8 text-caption opacity-85">
        <bdi dir="rtl">{toPersianDigits(String(count))} موردِ فعال</bdi>
        {expense > 0 && (
          <span dir="rtl">
            ماهانه <Amount text={formatter.formatConverted(expense, rialCurrencyId)} /> هزینه
          </span>
        )}
      </p>
    </section>
  );
}
