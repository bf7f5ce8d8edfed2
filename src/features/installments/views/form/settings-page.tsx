// The last page of the form: a note, and whether payments become transactions.
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { type HeldPhoto, ReceiptsField, type ReceiptsFieldProps } from '#features/files/index.ts';
import type { FormPageProps } from './plan-form-sheet.tsx';

export interface SettingsPageProps extends FormPageProps {
  photos: readonly HeldPhoto[];
  /**
   * Typed from the prop of ReceiptsField, so the handler follows if that signature changes.
   */
  onPhotosChanged: ReceiptsFieldProps['onChanged'];
}

/**
 * Photos travel in props of their own, so a change to them doesn't pass through changedForm.
 * ReceiptsField gets the id of an opened plan; for a new one the id is undefined, and the sheet
 * holds the photos until saving.
 */
export function SettingsPage({ form, opened, photos, onChanged, onPhotosChanged }: SettingsPageProps) {
  const t = useTexts();
  // Chooses the wording of the switch and nothing else. isLoan is checked as well because the
  // filter that sets jahat is hidden for loans: after picking 'talab' and then changing the party
  // to 'banki', the form can still hold 'talab', although a loan is paid and not received.
  const isReceived = !form.isLoan && form.jahat === 'talab';
  return (
    <div className="flex flex-col gap-14">
      <TourTarget stepKey="aghsat.form.description">
        <AppTextField
          label={t('توضیحات', 'Description', 'الوصف')}
          maxLines={4}
          onChanged={(description) => onChanged({ description })}
          prefixIcon="notes"
          value={form.description}
        />
      </TourTarget>
      <TourTarget stepKey="aghsat.form.autoTransaction">
        <SwitchRow
          onChanged={(withTransactions) => onChanged({ withTransactions })}
          subtitle={
            isReceived
              ? t(
                  'با هر دریافت، یک تراکنش درآمد ساخته شود',
                  'An income transaction is created with each receipt',
                  'تُنشأ معاملة دخل مع كل استلام',
                )
              : t(
                  'با هر پرداخت، یک تراکنش هزینه ساخته شود',
                  'An expense transaction is created with each payment',
                  'تُنشأ معاملة مصروف مع كل دفعة',
                )
          }
          title={t(
            'ثبت خودکار تراکنش هر قسط',
            'Auto-create a transaction per installment',
            'إنشاء معاملة تلقائيًا لكل قسط',
          )}
          value={form.withTransactions}
        />
      </TourTarget>
      <ReceiptsField objectId={opened?.id} onChanged={onPhotosChanged} photos={photos} subject="aghsat" />
    </div>
  );
}
