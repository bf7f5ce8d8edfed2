// Explains how much of the income the installments take, and from which figures.
import { useAtomValue } from 'jotai';
import { pressureShareOf } from '#core/model/installments/pressure.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { newLoanQuestionText, pressureText, pressureTitle } from '../../logic/texts.ts';
import { installmentPressureProvider } from '../../store/figures.ts';
import { openLoanSimulator } from './open-tools.tsx';
import { PressureGauge } from './pressure-gauge.tsx';

/**
 * Draws the gauge, the sentence and the amounts from the same pressure value, so they cannot
 * disagree. From here the user can go on to the loan simulator.
 */
export function PressureSheet() {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const close = useCloseSheet();
  const pressure = useAtomValue(installmentPressureProvider);
  // Without a pressure value there is no share to explain, so nothing is drawn, not even the
  // frame. The hooks above have to run before this return.
  if (!pressure) return null;
  // plansWithoutTerms counts purchases that the monthly sum leaves out. The line about them
  // appears only above zero, and English has its own wording for exactly one.
  const { monthlyInstallments, plansWithoutTerms } = pressure;
  // Both figures are held in rials and go through the same conversion for display. The names on
  // the left must keep the order of the list on the right.
  const [monthly, income] = [monthlyInstallments, pressure.income].map((rials) => money.ofRials(rials));
  return (
    <AppSheetFrame title={pressureTitle(t)}>
      <div className="flex flex-col gap-12">
        <PressureGauge share={pressureShareOf(pressure)} />
        <p className="text-body font-bold">{pressureText(t, language, pressure)}</p>
        <p className="text-caption text-text-secondary">
          {t(
            `قسط ماهانه ${monthly} • درآمد یک ماه ${income}`,
            `Monthly installments ${monthly} • a month’s income ${income}`,
            `الأقساط الشهرية ${monthly} • دخل شهر ${income}`,
          )}
        </p>
        {plansWithoutTerms > 0 && (
          <p className="text-caption text-text-secondary">
            {t(
              `بدون احتساب ${plansWithoutTerms} خرید قسطی`,
              plansWithoutTerms === 1 ? 'Not counting 1 purchase' : `Not counting ${plansWithoutTerms} purchases`,
              `دون احتساب ${plansWithoutTerms} عملية شراء بالتقسيط`,
            )}
          </p>
        )}
        <AppButton
          fullWidth
          icon="add_card"
          label={newLoanQuestionText(t)}
          onPress={() => {
            // Closing is asked for first, so this sheet gives way to the simulator instead of
            // staying beneath it.
            close();
            // The simulator's code is loaded on demand, so it opens a little later. The press
            // handler does not wait for that, hence the discarded promise.
            void openLoanSimulator();
          }}
          variant="outline"
        />
      </div>
    </AppSheetFrame>
  );
}
