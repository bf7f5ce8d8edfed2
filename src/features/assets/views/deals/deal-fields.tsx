// The fields that purchases and sales share: amounts, currency, and the account that paid or got the money.
import { useAtomValue } from 'jotai';
import type { Texts } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { currencyFormatterProvider, currencyRatesProvider, usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AccountPickerField } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { bookedAmount } from '../../logic/booking.ts';
import type { DealForm, GivenAmount, Judged } from '../../logic/deal-form.ts';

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

export function DealAccount({ judged, change, type }: DealAccountProps) {
  const t = useTexts();
  const { accountId, categoryId } = judged.form;
  return (
    <CollapsibleSection
      {...accountTexts[type](t)}
      icon="account_balance_wallet"
      onCollapsed={() => change({ accountId: null, categoryId: null })}
    >
      <div className="flex flex-col gap-12">
        <AccountPickerField
          label={t(...words.bankAccount)}
          onChanged={(id) => change({ accountId: id })}
          value={accountId}
        />
        <CategoryField onChanged={(id) => change({ categoryId: id })} type={type} value={categoryId} />
        {accountId && <BookedSum judged={judged} />}
      </div>
    </CollapsibleSection>
  );
}

/** Accounts know no dollars, so that the person has to see what the account pays or gets. */
function BookedSum({ judged: { amounts, currencyId } }: { judged: Judged }) {
  const t = useTexts();
  const money = usePlainMoney();
  const booked = bookedAmount(amounts.whole, currencyId, useAtomValue(currencyRatesProvider));
  if (booked?.currencyId === currencyId) return null;
  const sum = booked && money.own(booked.amount, booked.currencyId);
  const text = sum
    ? t(
        `در حساب ${sum} ثبت می‌شود، به نرخ امروز.`,
        `${sum} is recorded in the account, at today's rate.`,
        `يُسجَّل في الحساب ${sum} بسعر اليوم.`,
      )
    : readAmount(amounts.whole) > 0
      ? t(
          'نرخ این ارز در دسترس نیست؛ تراکنشی ثبت نمی‌شود.',
          'There is no rate for this currency: no transaction is recorded.',
          'لا يتوفر سعر لهذه العملة؛ لن تُسجَّل معاملة.',
        )
      : t(
          'بدون مبلغ، تراکنشی ثبت نمی‌شود.',
          'Without an amount no transaction is recorded.',
          'بدون مبلغ لن تُسجَّل معاملة.',
        );
  return <p className="text-caption text-text-muted">{text}</p>;
}
