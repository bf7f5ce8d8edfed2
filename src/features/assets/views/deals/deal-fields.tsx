// The fields that purchases and sales share: amounts, currency, and the account that paid or got the money.
import { useAtomValue } from 'jotai';
import type { Texts } from '#core/model/language.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AccountSection } from '#features/transactions/index.ts';
import type { DealForm, GivenAmount, Judged } from '../../logic/deal-form.ts';

/**
 * Renders the inputs that the purchase and sale forms share. They keep no state of their own: each
 * shows what judged holds, which is the entered form plus the amounts and currency derived from
 * it, and reports an edit through change as a part of the form. The owning sheet merges that part
 * and judges the form again, which brings the new values back down.
 */
export interface DealFieldProps {
  judged: Judged;
  change: (part: Partial<DealForm>) => void;
}

interface DealAmountFieldProps extends DealFieldProps {
  of: GivenAmount['of'];
  label: string;
  note?: string;
  required?: boolean;
}

/**
 * Typing replaces the one stored amount, so after a unit amount a typed total makes the total the
 * given side. The currency on display is stored with it, so a later shift of the default currency
 * cannot relabel a typed number. Unit amounts accept decimals even where the currency has none.
 */
export function DealAmountField({ judged, change, of, ...field }: DealAmountFieldProps) {
  const formatter = useAtomValue(currencyFormatterProvider);
  const { amounts, currencyId } = judged;
  return (
    <AmountField
      {...field}
      decimal={of === 'unit' || formatter.decimalPlacesOf(currencyId) > 0}
      onChanged={(text) => change({ amount: { of, text }, currencyId })}
      unit={formatter.symbolOf(currencyId)}
      value={amounts[of]}
    />
  );
}

/**
 * The text handed back is stored only if the total was the given side; a given unit amount keeps
 * its text and just the currency changes.
 */
export const DealCurrencyField = ({ judged: { form, currencyId }, change }: DealFieldProps) => (
  <CurrencyField
    amountText={form.amount?.text ?? ''}
    onChanged={({ currencyId, amountText }) =>
      change({ currencyId, amount: form.amount?.of === 'whole' ? { of: 'whole', text: amountText } : form.amount })
    }
    value={currencyId}
  />
);

export function DealNoteField({ judged, change }: DealFieldProps) {
  const t = useTexts();
  return (
    <AppTextField
      label={t('توضیح (اختیاری)', 'Description (optional)', 'الوصف (اختياري)')}
      onChanged={(note) => change({ note })}
      value={judged.form.note}
    />
  );
}

interface DealAccountProps extends DealFieldProps {
  type: 'hazine' | 'daramad';
}

const accountTexts = {
  hazine: (t: Texts) => ({
    title: t('از حساب کسر شود', 'Deduct from an account', 'الخصم من حساب'),
    subtitle: t('یک تراکنش هزینه هم ثبت می‌شود', 'also records an expense transaction', 'يتم تسجيل معاملة مصروف أيضًا'),
  }),
  daramad: (t: Texts) => ({
    title: t('به حساب واریز شود', 'Credit to an account', 'الإيداع في حساب'),
    subtitle: t('یک تراکنش درآمد هم ثبت می‌شود', 'also records an income transaction', 'يتم تسجيل معاملة دخل أيضًا'),
  }),
};

/**
 * Passes on the total even when the unit amount was typed.
 */
export function DealAccount({ judged: { amounts, currencyId, form }, change, type }: DealAccountProps) {
  const t = useTexts();
  return (
    <AccountSection
      {...accountTexts[type](t)}
      icon="account_balance_wallet"
      money={{ amountText: amounts.whole, currencyId }}
      onChanged={(booking) => change({ booking })}
      type={type}
      value={form.booking}
    />
  );
}
