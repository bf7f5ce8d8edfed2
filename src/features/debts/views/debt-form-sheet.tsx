// The form in which a debt is written down or changed.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { paymentTypeOf } from '#core/model/debts.ts';
import { newId } from '#core/model/ids.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { words } from '#core/model/words.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { AccountPickerField, onlyAccountIdProvider } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { ContactPickerField } from '#features/contacts/index.ts';
import { type HeldPhoto, ReceiptsField } from '#features/files/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { type DebtForm, formOfDebt, missingInDebt, newDebtForm, withDirection } from '../logic/debt-form.ts';
import { isMoneyFromNowhere } from '../logic/payments.ts';
import { saveDebt } from '../store/changes.ts';
import { accountText, contactText, iOweText, newDebtText, noDueDateText, owedToMeText } from './texts.ts';

/**
 * Gathers a debt in local form state and hands it to saveDebt, both for a new debt and for one
 * being changed. The debt prop decides which: with one, the fields start from formOfDebt and told
 * is not looked at; without one, they start from the defaults with told laid over them. The fields
 * report their changes through one merging setter, apart from the direction, which goes through
 * withDirection, and the photos, which are held beside the form. What is missing is worked out on
 * each render from the same form that gets saved.
 */
interface DebtFormSheetProps {
  debt: Talab | undefined;
  /**
   * Counts only for a new debt. A key that is present replaces the default even when its value is
   * null, so a caller leaves out what it does not know if the default should stay.
   */
  told?: Partial<DebtForm> | undefined;
  /** What somebody who is no contact yet was called. */
  who?: string | undefined;
}

/**
 * The name in who goes to the contact picker and nowhere else: it is no part of the form and is
 * not passed to saveDebt, so the debt still needs a contactId from the picker.
 */
export function DebtFormSheet({ debt, told, who }: DebtFormSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const onlyAccountId = useAtomValue(onlyAccountIdProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  // Fixed when the sheet mounts, so that a second try at saving uses the same id as the first and
  // not a fresh one. A debt being changed keeps its own id.
  const [id] = useState(() => debt?.id ?? newId());
  // Later spreads win. With one single account the form starts on it; a told that holds accountId
  // replaces it, and a told without that key leaves it in place.
  const [form, setForm] = useFormState(() =>
    debt ? formOfDebt(debt) : { ...newDebtForm(usualCurrencyId), accountId: onlyAccountId, ...told },
  );
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  // Builds on the form held at the moment of the update and not on the one this render saw, so two
  // changes in quick succession both survive.
  const change = (part: Partial<DebtForm>) => setForm((held) => ({ ...held, ...part }));
  // Gives flags for the amount and the contact, which become labels in the list handed to the
  // sheet. The account is judged apart from them, by isMoneyFromNowhere.
  const missing = missingInDebt(form);
  const amount = t(...words.amount);
  // Stays empty when the form has no movedOn, and the subtitle of the switch then says that the
  // transaction is recorded right away; otherwise it names that day. The switch itself is drawn
  // only for a new debt.
  const movedOn = form.movedOn && formatJalaliDateLong(form.movedOn, language);
  return (
    <FormSheet
      missing={[
        missing.amount && amount,
        missing.contact && contactText(t),
        isMoneyFromNowhere(form) && accountText(t),
      ]}
      save={() => saveDebt(form, id, debt, photos)}
      title={debt ? t('ویرایش طلب و بدهی', 'Edit debt or credit', 'تعديل دين أو مستحق') : newDebtText(t)}
    >
      <SegmentedFilter
        onChanged={(no) => setForm((held) => withDirection(held, no))}
        segments={[
          { key: 'talab', label: owedToMeText(t), icon: 'north_east', color: colorOfMeaning('income') },
          { key: 'bedehi', label: iOweText(t), icon: 'south_west', color: colorOfMeaning('expense') },
        ]}
        selectedKey={form.no}
      />
      <MoneyField
        currencyId={form.currencyId}
        label={amount}
        onChanged={(amountText) => change({ amountText })}
        required
        tone={form.no === 'bedehi' ? 'expense' : 'income'}
        value={form.amountText}
      />
      <ContactPickerField
        label={contactText(t)}
        name={who}
        onChanged={(contactId) => change({ contactId })}
        required
        value={form.contactId}
      />
      <CurrencyField amountText={form.amountText} onChanged={change} value={form.currencyId} />
      <DateField
        hint={noDueDateText(t)}
        label={t('سررسید', 'Due date', 'تاريخ الاستحقاق')}
        onChanged={(dueDate) => change({ dueDate })}
        onClear={() => change({ dueDate: null })}
        value={form.dueDate}
      />
      <AppTextField
        label={t('یادداشت', 'Notes', 'ملاحظات')}
        onChanged={(notes) => change({ notes })}
        value={form.notes}
      />
      <CategoryField
        label={t('دسته‌ی پیش‌فرض', 'Default category', 'الفئة الافتراضية')}
        onChanged={(categoryId) => change({ categoryId })}
        type={paymentTypeOf(form)}
        value={form.categoryId}
      />
      <AccountPickerField
        label={accountText(t)}
        onChanged={(accountId) => change({ accountId })}
        value={form.accountId}
      />
      {!debt && (
        <SwitchRow
          onChanged={(withTransaction) => change({ withTransaction })}
          subtitle={
            movedOn
              ? t(
                  `یک تراکنش با همین مبلغ در ${movedOn} ثبت می‌شود.`,
                  `A transaction of the same amount is recorded on ${movedOn}.`,
                  `تُسجَّل معاملة بالمبلغ نفسه في ${movedOn}.`,
                )
              : t(
                  'همین حالا یه تراکنش با همین مبلغ ثبت می‌شه.',
                  'A transaction of the same amount is recorded right away.',
                  'تُسجَّل معاملة بالمبلغ نفسه الآن.',
                )
          }
          title={t('تراکنشش هم ثبت بشه؟', 'Record a transaction too?', 'تسجيل معاملة أيضًا؟')}
          value={form.withTransaction}
        />
      )}
      <ReceiptsField objectId={debt?.id} onChanged={setPhotos} photos={photos} subject="talab" />
    </FormSheet>
  );
}
