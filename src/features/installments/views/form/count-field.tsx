// The number of installments. Two pages of the form ask for it.
import { mostInstallments } from '#core/model/installments/schedule.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { isCountBelowPaid, isTooMany } from '../../logic/plan-form.ts';
import { countText, installmentUnit } from '../../logic/texts.ts';
import type { FormPageProps } from './plan-form-sheet.tsx';

/**
 * Both places write the same countText, so a count typed in the calculator is already there on the
 * terms page.
 */
export function InstallmentCountField({ form, opened, onChanged }: FormPageProps) {
  const t = useTexts();
  // Too many is checked first, so its note wins when both conditions hold. The second note reads
  // opened! without a check, so isCountBelowPaid must stay false when no plan is opened, or
  // rendering would throw. With 5 installments paid, the note names 5.
  return (
    <AmountField
      label={countText(t)}
      note={
        isTooMany(form)
          ? t(
              `حداکثر ${mostInstallments} قسط پشتیبانی می‌شود`,
              `A maximum of ${mostInstallments} installments is supported`,
              `يُدعم ${mostInstallments} قسط كحد أقصى`,
            )
          : isCountBelowPaid(form, opened)
            ? t(
                `${opened!.tedadAghsatPardakhtShode} قسط پرداخت شده و هنوز مبلغی مانده است`,
                `${opened!.tedadAghsatPardakhtShode} installments are paid, and there is still something left`,
                `دُفع ${opened!.tedadAghsatPardakhtShode} قسط وما زال هناك مبلغ متبقٍ`,
              )
            : null
      }
      onChanged={(typed) => onChanged({ countText: typed })}
      required
      unit={installmentUnit(t)}
      value={form.countText}
    />
  );
}
