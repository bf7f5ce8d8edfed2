// The one place where a person sets up an account or changes one.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { countedIn } from '#core/model/account-balance.ts';
import { lateEdit } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import type { Currency } from '#core/model/records/currency.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import {
  currencyChoicesProvider,
  currencyListProvider,
  currencyRatesProvider,
  displayCurrencyProvider,
  usePlainMoney,
} from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { parseHexColor } from '../logic/account-color.ts';
import {
  type AccountEditing,
  type AccountForm,
  accountOfForm,
  balanceDateOf,
  balanceOfForm,
  bankOfForm,
  canSaveAccountForm,
  chooseCurrency,
  fieldCurrencyOfForm,
  guessedTypeOf,
  newAccount,
  startAccountForm,
} from '../logic/account-form.ts';
import { accountTypes } from '../logic/account-types.ts';
import { openingOf } from '../logic/balance.ts';
import { bankBrandColor } from '../logic/banks.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { BankCardPreview } from './bank-card-preview.tsx';
import { BluNote } from './blu-note.tsx';
import { CardNumberField } from './card-number-field.tsx';
import { ColorSwatches } from './color-swatches.tsx';
import { correctionNote } from './correction-note.ts';
import { SuggestedMark } from './suggested-mark.tsx';

/**
 * Whether an account is given decides between editing and creating throughout the form: the title,
 * the balance label and the way of saving.
 */
export interface AccountFormOptions {
  /** The one to edit; without it the form makes a new one. */
  account?: HesabBanki;
  /** Stands below the name. */
  nameHelp?: string;
}

/**
 * Keeps three things apart: the fixed circumstances of the opening, the live record in the store
 * and what the person has entered. Only the last of them changes through the fields.
 */
export function AccountFormSheet({ account, nameHelp }: AccountFormOptions) {
  const t = useTexts();
  const displayCurrencyId = useAtomValue(displayCurrencyProvider);
  const rates = useAtomValue(currencyRatesProvider);
  // Follows the stored record while the form is open, unlike the account prop, which is whatever
  // the caller handed over. For a new account there is nothing to find.
  const present = useAtomValue(bankAccountsByIdProvider).get(account?.id ?? '');
  // Fixed on opening. A new id on each render would give the account a changing identity, and
  // rates or a display currency that moved midway would give the typed amount another meaning.
  const [editing] = useState<AccountEditing>(() => ({
    account: account ?? newAccount(newId()),
    isNew: !account,
    openedAt: new Date(now()),
    displayCurrencyId,
    rates,
  }));
  // The stored record as it was when the form opened. It must not follow later changes, since save
  // compares through lateEdit what was there then with what is there now.
  const [before] = useState(present);
  const [form, setForm] = useFormState(() => startAccountForm(editing));
  const [bluNoteClosed, setBluNoteClosed] = useState(false);
  // Builds on the state React holds at that moment, not on the form of this render, so two changes
  // in a row do not undo each other.
  const change = (part: Partial<AccountForm>) => setForm((held) => ({ ...held, ...part }));

  // Errors are not caught here but passed on to FormSheet, which calls this. The saved record is
  // returned to it as well.
  const save = async () => {
    // Takes the form together with the record from the opening and the present one, because the
    // account may have been changed elsewhere in the meantime.
    const saved = lateEdit(HesabBanki, accountOfForm(form, editing), before, present);
    await (account ? collections['hesab-banki'].save(saved) : collections['hesab-banki'].create(saved));
    return saved;
  };

  // Derived from the form on each render, so a change of card number can change the bank at once.
  // The preview, the card field, the brand colour and the note for one bank all depend on it.
  const bank = bankOfForm(form, editing);
  // Only a suggestion: it fills the select field and shows its mark while form.type is empty. A
  // chosen type takes precedence and removes the mark.
  const guessedType = guessedTypeOf(form);
  // The same field has two meanings. An existing account shows the balance it was opened with, a
  // new one asks for what it holds today.
  const balanceLabel = account
    ? t('موجودی اولیه', 'Initial balance', 'الرصيد الأولي')
    : t('موجودیِ امروز', 'Today’s balance', 'الرصيد اليوم');
  // A form that cannot be saved names one missing thing: the name if it is blank, otherwise the
  // card number. A further rule in canSaveAccountForm would need its own text here, or the card
  // number would be blamed for it.
  return (
    <FormSheet
      missing={[
        !canSaveAccountForm(form) &&
          (form.name.trim() === ''
            ? t('نام حساب', 'Account name', 'اسم الحساب')
            : t('شماره کارتِ درست', 'A valid card number', 'رقم بطاقة صحيح')),
      ]}
      save={save}
      title={account ? t('ویرایش حساب', 'Edit account', 'تعديل الحساب') : t('حساب جدید', 'New account', 'حساب جديد')}
      tour="hesab.form"
    >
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
            // Each keystroke updates the form first and then the tour. Emptying the field reports
            // false, so the step does not stay marked as filled.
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
        <BalanceField
          editing={editing}
          form={form}
          label={balanceLabel}
          onChanged={(balanceText) => change({ balanceText })}
        />
      </TourTarget>
      <DateField
        label={t('تاریخِ این موجودی', 'Balance as of', 'تاريخ هذا الرصيد')}
        onChanged={(day) => change({ balanceDate: openingOf(day, now()) })}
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
        onChanged={(currency) => setForm(chooseCurrency(form, editing, currency))}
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
    </FormSheet>
  );
}

/**
 * The text itself is part of the form, and the field only reports what was typed.
 */
interface BalanceFieldProps {
  form: AccountForm;
  editing: AccountEditing;
  label: string;
  onChanged: (balanceText: string) => void;
}

function BalanceField({ form, editing, label, onChanged }: BalanceFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  // The currency in which the field is typed follows from the form and the fixed editing state, so
  // choosing another account currency also changes how the field reads.
  const currencyId = fieldCurrencyOfForm(form, editing);
  const isForeign = countedIn(form) !== rialCurrencyId;
  // Stays falsy for an account counted in rials, for a currency without a rate and for an empty
  // field. The note then falls back to the correction note; otherwise it tells the converted worth
  // at the latest rate.
  const worth =
    isForeign &&
    editing.rates.canConvert(currencyId) &&
    form.balanceText &&
    money.converted(balanceOfForm(form, editing), currencyId);
  return (
    <MoneyField
      currencyId={currencyId}
      label={label}
      note={
        worth
          ? t(`با آخرین نرخ، ${worth}`, `${worth} at the latest rate`, `${worth} بآخر سعر`)
          : correctionNote(t, language, editing.account)
      }
      onChanged={onChanged}
      value={form.balanceText}
    />
  );
}

/** Only for households that know more than rials and tomans. */
function CurrencyField({ value, onChanged }: { value: string | null; onChanged: (currency: Currency) => void }) {
  const t = useTexts();
  // The choice is looked up in this list again to hand over the whole currency, so every id among
  // the choices has to be present here. The form then passes it to chooseCurrency, which returns a
  // complete new form, not a part of one.
  const currencies = useAtomValue(currencyListProvider);
  const choices = useAtomValue(currencyChoicesProvider);
  // Also true for an empty list, so the field stays hidden as long as no currencies are known. A
  // single foreign one is enough to show it.
  if (currencies.every(({ id }) => isHomeCurrency(id))) return null;
  return (
    <SelectField
      label={t('ارزِ حساب', 'Account currency', 'عملة الحساب')}
      onChanged={(chosen) => onChanged(currencies.find(({ id }) => id === chosen)!)}
      options={choices}
      value={value}
    />
  );
}
