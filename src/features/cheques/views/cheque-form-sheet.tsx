// The form in which a cheque is written down or changed.

import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { transactionTypeOf } from '#core/model/cheques.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import type { TourNames } from '#core/navigation/tour-keys.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import {
  AccountPickerField,
  BankLogo,
  bankAccountsProvider,
  bankLabel,
  detectBank,
  showBankPicker,
} from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import {
  type ChequeForm,
  formOfCheque,
  missingInCheque,
  newChequeForm,
  sayadDigits,
  toggleReminderDay,
  usualAccount,
  withAccount,
  withChequeType,
} from '../logic/cheque-form.ts';
import { saveCheque } from '../store/changes.ts';
import { chequesProvider } from '../store/cheques.ts';
import { type ChequeSide, chequeSides } from './cheque-sides.ts';
import { accountText, newChequeText, reminderDayText } from './texts.ts';

/**
 * Holds the draft of a new or an existing cheque and saves it through saveCheque. The draft is one
 * ChequeForm object, and the fields have no state of their own: each shows a part of it and
 * reports changes back. Plain fields go through change, while type and account go through
 * functions that may adjust other parts of the draft as well. What is missing is worked out from
 * the draft on every render and passed to FormSheet. After saving, the sheet answers with the side
 * on which the cheque now belongs.
 */
export function ChequeFormSheet({ cheque }: { cheque: Chek | undefined }) {
  const t = useTexts();
  const others = useAtomValue(chequesProvider) ?? [];
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const accounts = useAtomValue(bankAccountsProvider);
  // Drawn once for as long as the sheet is mounted. A second try after a failed save therefore
  // writes under the same id and not as another cheque.
  const [id] = useState(() => cheque?.id ?? newId());
  // Lays an account into a draft together with that account's bank. Without a second argument it
  // takes the account the draft already has, which serves drafts whose account was suggested and
  // not picked. An unknown account passes undefined as its bank.
  const onAccount = (held: ChequeForm, accountId = held.accountId) =>
    withAccount(held, accountId, accounts.find((account) => account.id === accountId)?.bank);
  // An existing cheque is taken over as it was saved. Only a new one starts from suggestions,
  // drawn from the other cheques and the usual currency, and then gets the bank of its account.
  const [form, setForm] = useFormState(() =>
    cheque ? formOfCheque(cheque) : onAccount(newChequeForm(new Date(now()), usualCurrencyId, others)),
  );
  // Builds on the held draft and not on the form of this render. Two changes in one go, say a name
  // and a mobile filled in together, would otherwise lose the first.
  const change = (part: Partial<ChequeForm>) => setForm((held) => ({ ...held, ...part }));
  const missing = missingInCheque(form);
  // Kept in a variable because the list of missing things and the field itself have to use the
  // same words.
  const sayadLabel = t('شناسه صیادی (۱۶ رقم)', 'Sayad ID (16 digits)', 'معرّف صياد (16 رقمًا)');
  const hasAmount = readAmount(form.amountText) > 0;
  // Tells the tour whether its amount step is done. It depends on the yes or no and not on the
  // text: going from 5 to 50 changes nothing, while clearing the field reports it as unfilled
  // again.
  useEffect(() => setTourFieldFilled('chek.form.amount', hasAmount), [hasAmount]);

  // An account picked by hand goes through onAccount and not through change, so that its bank is
  // taken into account too. The chip below the picker marks a suggestion: it stands only on a new
  // cheque, and only while the chosen account equals the usual one for this side. Picking another
  // account, or turning the side to one with a different usual account, takes it away.
  return (
    <FormSheet
      missing={[missing.amount && t(...words.amount), missing.sayad && sayadLabel]}
      save={async (): Promise<ChequeSide> => {
        // Awaited before the side is returned, so a failed save rejects and no side is reported.
        // The third argument is undefined for a new cheque.
        await saveCheque(form, id, cheque);
        return form.chekType === 'daryafti' ? 'daryafti' : 'pardakhti';
      }}
      title={cheque ? t('ویرایش چک', 'Edit cheque', 'تعديل الشيك') : newChequeText(t)}
      tour="chek.form"
    >
      <Field name="type">
        <SegmentedFilter
          onChanged={(chekType) =>
            setForm((held) => {
              // Turning the side may bring another account, so a new cheque goes through onAccount
              // once more to get the matching bank. When editing, that step is left out, and the
              // bank written on the cheque is not worked out again from the account.
              const turned = withChequeType(held, chekType, others, cheque);
              return cheque ? turned : onAccount(turned);
            })
          }
          segments={chequeSides(t)}
          selectedKey={form.chekType}
        />
      </Field>
      <Field name="amount">
        <MoneyField
          currencyId={form.currencyId}
          label={t('مبلغ چک', 'Cheque amount', 'مبلغ الشيك')}
          onChanged={(amountText) => change({ amountText })}
          required
          tone={form.chekType === 'daryafti' ? 'income' : 'expense'}
          value={form.amountText}
        />
      </Field>
      <Field name="date">
        <DateField
          label={t('تاریخ سررسید', 'Due date', 'تاريخ الاستحقاق')}
          onChanged={(dueDate) => change({ dueDate })}
          value={form.dueDate}
        />
      </Field>
      <Field name="bank">
        <BankField onChanged={(bank) => change({ bank })} value={form.bank} />
      </Field>
      <AppTextField
        label={t('شعبه (اختیاری)', 'Branch (optional)', 'الفرع (اختياري)')}
        onChanged={(branch) => change({ branch })}
        value={form.branch}
      />
      <Field name="shomare">
        <AppTextField
          keyboardType="number"
          label={t('شماره/سریال چک', 'Cheque number/serial', 'رقم/تسلسل الشيك')}
          onChanged={(number) => change({ number })}
          textDirection="ltr"
          value={form.number}
        />
      </Field>
      <Field name="sayad">
        <AppTextField
          inputFormatters={[sayadDigits]}
          keyboardType="number"
          label={sayadLabel}
          onChanged={(sayad) => change({ sayad })}
          textDirection="ltr"
          value={form.sayad}
        />
      </Field>
      <Field name="tarafName">
        <AppTextField
          label={t('طرف حساب', 'Counterparty', 'الطرف الآخر')}
          onChanged={(name) => change({ name })}
          prefixIcon="person"
          value={form.name}
        />
      </Field>
      <Field name="tarafMobile">
        <AppTextField
          keyboardType="phone"
          label={t('موبایل طرف حساب', 'Counterparty mobile', 'جوال الطرف الآخر')}
          onChanged={(mobile) => change({ mobile })}
          prefixIcon="phone_android"
          textDirection="ltr"
          value={form.mobile}
        />
      </Field>
      <Field name="hesabBanki">
        <AccountPickerField
          label={accountText(t)}
          onChanged={(accountId) => setForm((held) => onAccount(held, accountId))}
          value={form.accountId}
        />
        {!cheque && form.accountId && form.accountId === usualAccount(others, form.chekType) && (
          <div className="pt-6">
            <StatusChip label={t('✦ پیشنهاد وارنو', '✦ Varnu’s pick', '✦ اقتراح وارنو')} variant="primary" />
          </div>
        )}
      </Field>
      <Field name="category">
        <CategoryField
          onChanged={(categoryId) => change({ categoryId })}
          type={transactionTypeOf(form)}
          value={form.categoryId}
        />
      </Field>
      <Field name="description">
        <AppTextField
          label={t('بابت (اختیاری)', 'Note (optional)', 'ملاحظة (اختياري)')}
          onChanged={(note) => change({ note })}
          value={form.note}
        />
      </Field>
      <Field name="yadavari">
        <ReminderDays
          chosen={form.reminderDays}
          onToggled={(day) => change({ reminderDays: toggleReminderDay(form, day) })}
        />
      </Field>
    </FormSheet>
  );
}

/**
 * Marks a field as a stop of the tour. The name is typed against the known steps, so a misspelt
 * one fails in the type check; 'amount' becomes 'chek.form.amount'.
 */
const Field = ({ name, children }: { name: TourNames<'chek.form'>; children: ReactNode }) => (
  <TourTarget stepKey={`chek.form.${name}`}>{children}</TourTarget>
);

/**
 * The draft holds the bank as text, and detectBank turns it into the bank that gives the logo and
 * the label.
 */
function BankField({ value, onChanged }: { value: string; onChanged: (bank: string) => void }) {
  const t = useTexts();
  const bank = detectBank(value);
  // Answers whether something was picked. Closing the picker gives undefined, which leaves the
  // draft as it was and returns false.
  const pick = async () => {
    const picked = await showBankPicker(bank);
    if (picked) onChanged(picked);
    return picked !== undefined;
  };
  return (
    <PickerField
      label={t('بانک', 'Bank', 'البنك')}
      leading={
        <span className="-my-6 me-10 flex">
          <BankLogo bank={bank} size={20} />
        </span>
      }
      onPick={pick}
      text={bankLabel(t, bank)}
    />
  );
}

/**
 * Texts and not numbers, as they are compared with the saved days by includes: a number 7 would
 * not select the chip '7'. They stand on the screen in this order, and '0' is the due date itself.
 * A saved day outside this list gets no chip here.
 */
const offeredDays = ['7', '5', '3', '1', '0'];

/**
 * Keeps no state of its own. A press only names the day; the form toggles it in the draft, and the
 * new list comes back as chosen.
 */
function ReminderDays({ chosen, onToggled }: { chosen: readonly string[]; onToggled: (day: string) => void }) {
  const t = useTexts();
  return (
    <section className="flex flex-col gap-8 border-border border-t pt-14">
      <PartHeading>{t('روزهای یادآوری', 'Reminder days', 'أيام التذكير')}</PartHeading>
      <p className="text-caption text-text-muted">
        {t(
          'چند روز قبل از سررسید یادآوری بفرستیم؟',
          'How many days before the due date should we remind you?',
          'قبل كم يوم من الاستحقاق نذكّرك؟',
        )}
      </p>
      <div className="flex flex-wrap gap-8">
        {offeredDays.map((day) => (
          <ChoiceChip
            key={day}
            label={reminderDayText(t, day)}
            onPress={() => onToggled(day)}
            selected={chosen.includes(day)}
          />
        ))}
      </div>
    </section>
  );
}
