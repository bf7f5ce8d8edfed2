// Whether the money of a cashed cheque is recorded, too.
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';

/**
 * The keys are named like the props of SwitchRow, so that the result can be spread into it as it
 * is.
 */
export const withTransactionTexts = (t: Texts) => ({
  title: t('ثبت تراکنش برای این چک', 'Record a transaction for this cheque', 'تسجيل معاملة لهذا الشيك'),
  subtitle: t(
    'مبلغ چک به‌عنوان تراکنش در حساب و گزارش‌هایت ثبت می‌شود.',
    'The cheque amount is recorded as a transaction in your account and reports.',
    'يُسجَّل مبلغ الشيك كمعاملة في حسابك وتقاريرك.',
  ),
});

export interface WithTransactionSwitchProps {
  value: boolean;
  onChanged: (value: boolean) => void;
}

/**
 * Keeps no state: the caller holds the value and has to pass the new one back in, or the switch
 * stays where it was.
 */
export function WithTransactionSwitch({ value, onChanged }: WithTransactionSwitchProps) {
  return <SwitchRow {...withTransactionTexts(useTexts())} onChanged={onChanged} value={value} />;
}
