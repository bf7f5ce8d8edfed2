// Fills in the total and the installments of a loan from what the bank says of it.
import { formatPercent } from '#core/model/format.ts';
import { highestRate, type LoanEstimate } from '#core/model/installments/loan-estimate.ts';
import { readAmount } from '#core/model/money.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { FieldNote } from '#core/ui/fields/field-frame.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { estimateOf } from '../../logic/plan-form.ts';
import { AmountLines } from '../amount-lines.tsx';
import { InstallmentCountField } from './count-field.tsx';
import type { FormPageProps } from './plan-form-sheet.tsx';

/** Of a bank loan, a year. */
const unusualRate = 40;

/**
 * Keeps nothing itself: principal, rate and count live in the form. AmountPage calls estimateOf on
 * the same form, which is why its total turns read-only in step with the estimate appearing here.
 */
export function InterestCalculator(page: FormPageProps) {
  const { form, onChanged } = page;
  const t = useTexts();
  // Null as long as no estimate can be made; a hint on what to enter then takes the place of the
  // card.
  const estimate = estimateOf(form);
  // Parsed just for the messages about the rate. Above highestRate the note under the field turns
  // into an error; above unusualRate and up to highestRate a separate warning appears and the note
  // keeps its usual text. The two don't overlap: 40 gives no warning, 45 gives the warning, and a
  // rate past the limit shows the error alone.
  const rate = readAmount(form.rateText);
  // Switching off sends empty principal and rate texts along with the flag, so old input isn't
  // left behind to calculate from. The count is not cleared, because the terms page uses it too.
  // Switching on sends the flag alone.
  return (
    <div className={form.calculates ? 'rounded-16 bg-primary/6 px-14 pt-4 pb-14' : ''}>
      <SwitchRow
        onChanged={(calculates) =>
          onChanged(calculates ? { calculates } : { calculates, principalText: '', rateText: '' })
        }
        subtitle={t(
          'اصل وام و نرخ سود را بده تا قسط و مبلغ کل خودکار حساب شوند',
          'Enter the principal and rate to compute the installment and total automatically',
          'أدخل أصل القرض والنسبة ليُحسب القسط والمبلغ الكلي تلقائيًا',
        )}
        title={t('محاسبه از روی نرخ سود', 'Calculate from the interest rate', 'الحساب من نسبة الفائدة')}
        value={form.calculates}
      />
      {form.calculates && (
        <div className="flex animate-appear flex-col gap-12 pt-10">
          <MoneyField
            currencyId={form.currencyId}
            label={t('اصل وام (مبلغ دریافتی)', 'Loan principal (amount received)', 'أصل القرض (المبلغ المستلم)')}
            onChanged={(principalText) => onChanged({ principalText })}
            value={form.principalText}
          />
          <AmountField
            decimal
            label={t('نرخ سود سالانه', 'Annual interest rate', 'نسبة الفائدة السنوية')}
            note={
              rate > highestRate
                ? t(
                    'نرخ سود نمی‌تواند بیشتر از ۱۰۰٪ باشد',
                    'The interest rate cannot exceed 100%',
                    'لا يمكن أن تتجاوز نسبة الفائدة ١٠٠٪',
                  )
                : t('برای وام قرض‌الحسنه صفر بگذارید', 'Use zero for an interest-free loan', 'ضع صفرًا للقرض الحسن')
            }
            onChanged={(rateText) => onChanged({ rateText })}
            unit={t('٪', '%', '٪')}
            value={form.rateText}
          />
          {rate > unusualRate && rate <= highestRate && (
            <p className="text-caption text-warning">
              {t(
                'این نرخ برای وام بانکی غیرعادی است؛ مطمئنید نرخ سالانه است نه ماهانه؟',
                'That rate is unusual for a bank loan — is it the annual rate, not the monthly one?',
                'هذه النسبة غير معتادة لقرض بنكي؛ هل هي سنوية لا شهرية؟',
              )}
            </p>
          )}
          <InstallmentCountField {...page} />
          {estimate ? (
            <EstimateCard currencyId={form.currencyId} estimate={estimate} />
          ) : (
            <FieldNote>
              {t(
                'اصل وام و نرخ سود را وارد کنید تا مبلغ کل و مبلغ هر قسط همین‌جا حساب شود',
                'Enter the principal and the interest rate to compute the total and the installment here',
                'أدخل أصل القرض ونسبة الفائدة ليُحسب المبلغ الكلي والقسط هنا',
              )}
            </FieldNote>
          )}
        </div>
      )}
    </div>
  );
}

/**
 * Lays out a finished estimate; the share is the one figure worked out here. The parent renders it
 * when the estimate is not null, so its fields are read without checks.
 */
function EstimateCard({ estimate, currencyId }: { estimate: LoanEstimate; currencyId: string }) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  const { principal, interest, total, monthly } = estimate;
  // This is the interest of the whole term against the principal, not the yearly rate: 30,000 of
  // interest on a principal of 120,000 gives 30,000 / 120,000 * 100 = 25 percent. The division
  // relies on a principal above zero.
  const share = formatPercent((interest / principal) * 100, language);
  return (
    <AppCard raised={false}>
      <AmountLines
        lines={[
          {
            label: t('سود کل', 'Total interest', 'إجمالي الفائدة'),
            amount: money.own(interest, currencyId),
            look: 'text-warning',
          },
          { label: t('کل بازپرداخت', 'Total repayment', 'إجمالي السداد'), amount: money.own(total, currencyId) },
          { label: t('مبلغ هر قسط', 'Amount per installment', 'مبلغ كل قسط'), amount: money.own(monthly, currencyId) },
        ]}
      />
      <p className="pt-8 text-caption text-text-muted">
        {t(`${share} سود روی اصل وام`, `${share} interest on the principal`, `${share} فائدة على أصل القرض`)}
      </p>
    </AppCard>
  );
}
