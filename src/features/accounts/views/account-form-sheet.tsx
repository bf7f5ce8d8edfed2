// The one place where a person sets up an account or changes one.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyFormatterProvider, currencyListProvider, displayCurrencyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { collections, lateEdit } from '#core/storage/index.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/overlays.tsx';
import { SelectField } from '#core/ui/select-field.tsx';
import { SwitchRow } from '#core/ui/switch-row.tsx';
import { showSaveFailure } from '#core/ui/toast.tsx';
import { bumpReloadSignal, setTourFieldFilled, TourTarget } from '#core/ui/tour-target.tsx';
import { parseHexColor } from '../logic/account-color.ts';
import {
  type AccountEditing,
  type AccountForm,
  accountOfForm,
  balanceDateOf,
  bankOfForm,
  canSaveAccountForm,
  guessedTypeOf,
  newAccount,
  startAccountForm,
} from '../logic/account-form.ts';
import { accountTypes } from '../logic/account-types.ts';
import { bankBrandColor } from '../logic/banks.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { BankCardPreview } from './bank-card-preview.tsx';
import { BluNote } from './blu-note.tsx';
import { CardNumberField } from './card-number-field.tsx';
import { ColorSwatches } from './color-swatches.tsx';
import { SuggestedMark } from './suggested-mark.tsx';

export interface AccountFormOptions {
  /** The one to edit; without it the form makes a new one. */
  account?: HesabBanki;
  /** Stands below the name. */
  nameHelp?: string;
}

export function AccountFormSheet({ account, nameHelp }: AccountFormOptions) {
  const t = useTexts();
  const close = useCloseSheet();
  const displayCurrencyId = useAtomValue(displayCurrencyProvider);
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(displayCurrencyId);
  const present = useAtomValue(bankAccountsByIdProvider).get(account?.id ?? '');
  const [editing] = useState<AccountEditing>(() => ({
    account: account ?? newAccount(newId()),
    isNew: !account,
    openedAt: new Date(now()),
    displayCurrencyId,
  }));
  const [before] = useState(present);
  const [form, setForm] = useState(() => startAccountForm(editing));
  const [bluNoteClosed, setBluNoteClosed] = useState(false);
  const [saving, setSaving] = useState(false);
  const change = (part: Partial<AccountForm>) => setForm((held) => ({ ...held, ...part }));

  const save = async () => {
    setSaving(true);
    const saved = lateEdit(accountOfForm(form, editing), before, present);
    try {
      await (account ? collections['hesab-banki'].save(saved) : collections['hesab-banki'].create(saved));
    } catch (error) {
      setSaving(false);
      showSaveFailure(error);
      return;
    }
    bumpReloadSignal('hesab.form.saved');
    close(saved);
  };

  const bank = bankOfForm(form, editing);
  const guessedType = guessedTypeOf(form);
  const balanceLabel = account
    ? t('موجودی اولیه', 'Initial balance', 'الرصيد الأولي')
    : t('موجودیِ امروز', 'Today’s balance', 'الرصيد اليوم');
  return (
    <AppSheetFrame
      footer={
        <TourTarget stepKey="hesab.form.save">
          <SaveCancelBar
            onCancel={() => close()}
            onSave={() => void save()}
            saveEnabled={canSaveAccountForm(form)}
            saving={saving}
          />
        </TourTarget>
      }
      title={account ? t('ویرایش حساب', 'Edit account', 'تعديل الحساب') : t('حساب جدید', 'New account', 'حساب جديد')}
    >
      <div className="flex flex-col gap-14">
        <BankCardPreview
          accountName={form.name}
          bank={bank}
          cardText={form.cardText}
          color={parseHexColor(form.color) ?? bankBrandColor(bank)}
        />
        <TourTarget stepKey="hesab.form.name">
          <AppTextField
            helperText={nameHelp}
            label={t('نام حساب', 'Account name', 'اسم الحساب')}
            onChanged={(name) => {
              change({ name });
              setTourFieldFilled('hesab.form.name', name !== '');
            }}
            prefixIcon="account_balance_wallet"
            value={form.name}
          />
        </TourTarget>
        <TourTarget stepKey="hesab.form.card">
          <CardNumberField bank={bank} onChanged={(cardText) => change({ cardText })} value={form.cardText} />
        </TourTarget>
        {bank === 'saman' && !bluNoteClosed && <BluNote onClose={() => setBluNoteClosed(true)} />}
        <TourTarget stepKey="hesab.form.balance">
          <AmountField
            label={`${balanceLabel} (${unit})`}
            onChanged={(balanceText) => change({ balanceText })}
            unit={unit}
            value={form.balanceText}
          />
        </TourTarget>
        <DateField
          label={t('تاریخِ این موجودی', 'Balance as of', 'تاريخ هذا الرصيد')}
          onChanged={(balanceDate) => change({ balanceDate })}
          value={balanceDateOf(form, editing)}
        />
        <div className="flex flex-col gap-6">
          <SelectField
            hint={t('این حساب چه نوعیه؟', 'What kind of account is this?', 'ما نوع هذا الحساب؟')}
            label={t('نوعِ حساب', 'Account type', 'نوع الحساب')}
            onChanged={(type) => change({ type })}
            options={accountTypes.map(({ type, icon, text }) => ({ value: type as string, icon, label: text(t) }))}
            value={form.type ?? guessedType}
          />
          {!form.type && guessedType && <SuggestedMark />}
        </div>
        <CurrencyField
          onChanged={(currencyId) => change({ currencyId })}
          value={form.currencyId ?? editing.displayCurrencyId}
        />
        <TourTarget stepKey="hesab.form.otp">
          <SwitchRow
            onChanged={(parseOtpSms) => change({ parseOtpSms })}
            subtitle={t(
              'برای بانک‌هایی مثل بلو که فقط پیامک رمز دوم می‌فرستند',
              'For banks like Blu that only send the second-password SMS',
              'للبنوك مثل «بلو» التي ترسل رسالة كلمة المرور الثانية فقط',
            )}
            title={t('ثبت از پیامک رمز دوم', 'Record from OTP SMS', 'التسجيل من رسالة كلمة المرور الثانية')}
            value={form.parseOtpSms}
          />
        </TourTarget>
        <TourTarget stepKey="hesab.form.color">
          <ColorSwatches bankColor={bankBrandColor(bank)} onChanged={(color) => change({ color })} value={form.color} />
        </TourTarget>
      </div>
    </AppSheetFrame>
  );
}

/** Only for households that know more than rials and tomans. */
function CurrencyField({ value, onChanged }: { value: string | null; onChanged: (currencyId: string) => void }) {
  const t = useTexts();
  const currencies = useAtomValue(currencyListProvider);
  if (currencies.every(({ id }) => isHomeCurrency(id))) return null;
  return (
    <SelectField
      label={t('ارزِ حساب', 'Account currency', 'عملة الحساب')}
      onChanged={onChanged}
      options={currencies.map(({ id, name }) => ({ value: id, label: name }))}
      value={value}
    />
  );
}
