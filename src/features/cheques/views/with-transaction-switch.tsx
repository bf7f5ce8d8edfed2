// Whether the money of a cashed cheque is recorded, too.
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';

export interface WithTransactionSwitchProps {
  value: boolean;
  onChanged: (value: boolean) => void;
}

export function WithTransactionSwitch({ value, onChanged }: WithTransactionSwitchProps) {
  const t = useTexts();
  return (
    <SwitchRow
      onChanged={onChanged}
      subtitle={t(
        'مبلغ چک به‌عنوان تراکنش در حساب و گزارش‌هایت ثبت می‌شود.',
        'The cheque amount is recorded as a transaction in your account and reports.',
        'يُسجَّل مبلغ الشيك كمعاملة في حسابك وتقاريرك.',
      )}
      title={t('ثبت تراکنش برای این چک', 'Record a transaction for this cheque', 'تسجيل معاملة لهذا الشيك')}
      value={value}
    />
  );
}
