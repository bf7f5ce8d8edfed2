// Shows what a new loan would do to the share of the income that installments take. Nothing is kept.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import { pressureLevelOf, pressureShareOf, withExtraInstallment } from '#core/model/installments/pressure.ts';
import { readAmount } from '#core/model/money.ts';
import { inRialsProvider, usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { bankLoanRate } from '../../logic/purchase-cost.ts';
import { countText, installmentUnit, pressureText } from '../../logic/texts.ts';
import { installmentPressureProvider } from '../../store/figures.ts';
import { PressureGauge } from './pressure-gauge.tsx';

/**
 * Maps the pressure level to a card variant. The literal types kept by "as const" let the result
 * be passed on as a variant without a cast.
 */
const cardOf = { calm: 'success', watch: 'warning', heavy: 'danger' } as const;

/**
 * Recomputes everything from the three typed texts on each render, with no submit step. The result
 * card appears once there is both an estimate and a known current pressure; until then the hint
 * takes its place.
 */
export function LoanSimulatorSheet() {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  const currencyId = useAtomValue(usualCurrencyProvider);
  const inRials = useAtomValue(inRialsProvider);
  const pressure = useAtomValue(installmentPressureProvider);
  // The three inputs are kept as typed text and turned into numbers only for the estimate, so a
  // half-typed value is not rewritten under the user's fingers.
  const [amount, setAmount] = useState('');
  const [count, setCount] = useState('36');
  // Starts from the same bankLoanRate that the real cost sheet measures purchases against, so both
  // tools assume one usual rate until the user changes it here.
  const [rate, setRate] = useState(String(bankLoanRate));
  // The arguments go amount, yearly rate, count, which is not the order of the fields on the
  // sheet.
  const estimate = estimateBankLoan(readAmount(amount), readAmount(rate), readAmount(count));
  // The pressure figures are in rials, so the monthly amount is converted before it is added,
  // while the card shows it in the usual currency. Because these are constants, a truthy result
  // also tells the compiler that estimate and pressure are set, which the card below depends on.
  const after = estimate && pressure && withExtraInstallment(pressure, inRials(estimate.monthly, currencyId) ?? 0);
  // Used for the share before and after the loan, so both numbers in the sentence are worked out
  // and rounded the same way.
  const share = (of: NonNullable<typeof pressure>) => formatPercent(pressureShareOf(of), language);
  return (
    <AppSheetFrame title={t('شبیه‌ساز وام تازه', 'New loan simulator', 'محاكي القرض الجديد')}>
      <div className="flex flex-col gap-14">
        <MoneyField
          currencyId={currencyId}
          label={t('مبلغ وام', 'Loan amount', 'مبلغ القرض')}
          onChanged={setAmount}
          value={amount}
        />
        <AmountField label={countText(t)} onChanged={setCount} unit={installmentUnit(t)} value={count} />
        <AmountField
          decimal
          label={t('نرخ سود سالانه', 'Annual rate', 'الفائدة السنوية')}
          onChanged={setRate}
          unit={t('٪', '%', '٪')}
          value={rate}
        />
        {after ? (
          <AppCard raised={false} variant={cardOf[pressureLevelOf(after)]}>
            <div className="flex flex-col gap-10 text-body">
              <p className="font-bold">
                {t('قسط ماهانه‌ی این وام: ', 'Monthly installment of this loan: ', 'القسط الشهري لهذا القرض: ')}
                {money.own(estimate.monthly, currencyId)}
              </p>
              <p className="font-black">
                {t(
                  `فشار اقساطت از ${share(pressure)} به ${share(after)} می‌رسد`,
                  `Your installment pressure goes from ${share(pressure)} to ${share(after)}`,
                  `يرتفع ضغط أقساطك من ${share(pressure)} إلى ${share(after)}`,
                )}
              </p>
              <PressureGauge share={pressureShareOf(after)} />
              <p>{pressureText(t, language, after)}</p>
            </div>
          </AppCard>
        ) : (
          <p className="text-caption text-text-muted">
            {t(
              'مبلغ و تعداد قسط را وارد کن تا اثرش را روی فشار اقساطت ببینی.',
              'Enter an amount and number of installments to see the effect on your pressure.',
              'أدخل المبلغ وعدد الأقساط لترى أثره على ضغط أقساطك.',
            )}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}
