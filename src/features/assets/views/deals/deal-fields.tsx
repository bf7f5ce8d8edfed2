// The fields that purchases and sales share: amounts, currency, and the account that paid or got the money.
import { useAtomValue } from 'jotai';
import { countedIn } from '#core/model/account-balance.ts';
import type { Texts } from '#core/model/language.ts';
import { isHomeCurrency, readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { currencyFormatterProvider, usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AccountPickerField, bankAccountsProvider } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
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

/** What the deal counts in another money than the account, the person sees in that of the account. */
function BookedSum({ judged: { amounts, currencyId, form } }: { judged: Judged }) {
  const t = useTexts();
  const money = usePlainMoney();
  const account = useAtomValue(bankAccountsProvider).find(({ id }) => id === form.accountId);
  if (!(readAmount(amounts.whole) > 0)) {
    const text = t(
      'بدون مبلغ، تراکنشی ثبت نمی‌شود.',
      'Without an amount no transaction is recorded.',
      'بدون مبلغ لن تُسجَّل معاملة.',
    );
    return <p className="text-caption text-text-muted">{text}</p>;
  }
  if (isHomeCurrency(currencyId) || (account && countedIn(account) === currencyId)) return null;
  const sum = money.converted(amounts.whole, currencyId);
  return (
    <p className="text-caption text-text-muted">
      {t(
        `در حساب حدود ${sum} ثبت می‌شود، به نرخ همان روز.`,
        `About ${sum} is recorded in the account, at the rate of that day.`,
        `يُسجَّل في الحساب نحو ${sum} بسعر ذلك اليوم.`,
      )}
    </p>
  );
}
