// The one place where a person records a transaction or changes one.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField, type AmountTone } from '#core/ui/amount-field.tsx';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/overlays.tsx';
import { SelectField } from '#core/ui/select-field.tsx';
import { showToast } from '#core/ui/toast.tsx';
import { AccountPickerField } from '#features/accounts/index.ts';
import { categoryPathLabel } from '../logic/category-path.ts';
import {
  canSaveTransactionForm,
  chooseCategory,
  formOfTransaction,
  newTransactionForm,
  switchType,
  type TransactionForm,
  type TransactionPrefill,
} from '../logic/form.ts';
import { newTransaction, recordOfForm } from '../logic/record-of-form.ts';
import { createTransaction, saveTransaction } from '../store/changes.ts';
import { categoriesByIdProvider, categoriesProvider, transactionsProvider } from '../store/lists.ts';
import { usualCurrencyProvider } from '../store/money.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { TypeSwitch } from './type-switch.tsx';

export interface TransactionFormOptions {
  /** The one to edit; without it the form makes a new one. */
  transaction?: Transaction;
  /** Opens the form with this type. */
  type?: string | null;
  /**
   * First values for a new transaction. When one is being edited, the form is filled from that
   * transaction and these values are not used.
   */
  prefill?: TransactionPrefill;
  /** Runs as soon as the transaction is stored, also when the sheet was closed meanwhile. */
  onSaved?: (transaction: Transaction) => void;
}

/**
 * Colours the amount by type. A type that is not listed gives undefined, which leaves the field
 * without a tone of its own.
 */
const amountTones: Readonly<Record<string, AmountTone>> = {
  hazine: 'expense',
  daramad: 'income',
  enteghal: 'transfer',
};

/**
 * Works with two pieces: base, the record that was opened or freshly made, and form, what the
 * person has typed so far. Saving merges both through recordOfForm, and the fields below change
 * only the form. Whether the sheet edits or creates depends throughout on the transaction option
 * being present.
 */
export function TransactionFormSheet({ transaction, type, prefill, onSaved }: TransactionFormOptions) {
  const t = useTexts();
  const close = useCloseSheet();
  const categories = useAtomValue(categoriesProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const formatter = useAtomValue(currencyFormatterProvider);
  // False while the list is still loading, since undefined is not 0. The save function keeps the
  // value from the render in which it was pressed, so the newly stored transaction cannot turn it
  // false before the toast is decided.
  const isFirst = useAtomValue(transactionsProvider)?.length === 0;
  // Kept in state so that newId runs once per opened sheet. Every attempt to save then carries the
  // same id, also a second one after a failure; an id made inside save would differ each time.
  const [base] = useState(() => transaction ?? newTransaction(newId(), prefill?.source));
  // The function runs only for the first render. Later changes to the options or the prefill
  // therefore don't overwrite what has been typed.
  const [form, setForm] = useState<TransactionForm>(() => {
    const date = new Date(now());
    const opened = transaction ? formOfTransaction(transaction, date) : newTransactionForm(date, prefill);
    // The requested type is applied last and so wins over the one from the record or the prefill.
    // It goes through switchType, the same path as the switch in the form, and not through a plain
    // assignment.
    return type ? switchType(opened, type, categories) : opened;
  });
  const [saving, setSaving] = useState(false);
  // Merges into the latest held form, so two changes before the next render both survive. It is
  // meant for fields that stand alone; type and category go through switchType and chooseCategory
  // instead, which work on the whole form.
  const change = (part: Partial<TransactionForm>) => setForm((held) => ({ ...held, ...part }));

  // Stores first, then tells the caller, then closes. The order matters: onSaved and the closing
  // value must stand for something that has really been stored.
  const save = async () => {
    setSaving(true);
    // Built once, before the waiting starts, so the record that is stored, the one given to
    // onSaved and the one the sheet closes with are the same object.
    const record = recordOfForm(form, base, usualCurrencyId, categories);
    try {
      await (transaction ? saveTransaction(record) : createTransaction(record));
    } catch {
      // Only a failure makes the form usable again, with everything typed still in place; after
      // success the sheet closes and the flag no longer matters.
      setSaving(false);
      showToast({ kind: 'danger', title: t('ذخیره ناموفق بود', 'Save failed', 'فشل الحفظ') });
      // Without this return a failed save would go on to onSaved and close the sheet.
      return;
    }
    onSaved?.(record);
    // This one is said in Persian to everybody.
    if (isFirst) showToast({ kind: 'success', icon: 'celebration', title: 'اولین تراکنشت را ثبت کردی!' });
    // Closing with the record tells the opener that something was saved; cancelling closes without
    // a value.
    close(record);
  };

  // The form's own currency goes first, the usual one fills in when it has none. It sets the
  // symbol and decides whether decimals can be typed: a currency with 0 decimal places turns them
  // off.
  const currencyId = form.currencyId ?? usualCurrencyId;
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          onCancel={() => close()}
          onSave={() => void save()}
          saveEnabled={canSaveTransactionForm(form, categories)}
          saving={saving}
        />
      }
      title={
        transaction
          ? t('ویرایش تراکنش', 'Edit transaction', 'تعديل المعاملة')
          : t('تراکنش جدید', 'New transaction', 'معاملة جديدة')
      }
    >
      <div className="flex flex-col gap-14">
        <TypeSwitch onChanged={(next) => setForm(switchType(form, next, categories))} value={form.type} />
        <AppTextField
          autofocus={!transaction && !form.title}
          hint={t('مثلاً تاکسی، نان، اینترنت', 'e.g. taxi, bread, internet', 'مثلاً تاكسي، خبز، إنترنت')}
          label={t('عنوان', 'Title', 'العنوان')}
          onChanged={(title) => change({ title })}
          value={form.title}
        />
        <AmountField
          decimal={formatter.decimalPlacesOf(currencyId) > 0}
          label={t('مبلغ', 'Amount', 'المبلغ')}
          onChanged={(amountText) => change({ amountText })}
          tone={amountTones[form.type]}
          unit={formatter.symbolOf(currencyId)}
          value={form.amountText}
        />
        {form.type !== 'enteghal' && (
          <CategoryField
            onChanged={(categoryId) => setForm(chooseCategory(form, categoryId))}
            type={form.type}
            value={form.categoryId}
          />
        )}
        <AccountPickerField
          label={
            form.type === 'enteghal'
              ? t('از حساب', 'From account', 'من حساب')
              : t('حساب بانکی', 'Bank account', 'الحساب البنكي')
          }
          onChanged={(accountId) => change({ accountId })}
          value={form.accountId}
        />
        {form.type === 'enteghal' && (
          <AccountPickerField
            label={t('به حساب', 'To account', 'إلى حساب')}
            onChanged={(destinationAccountId) => change({ destinationAccountId })}
            value={form.destinationAccountId}
          />
        )}
        <DateField
          label={t('تاریخ', 'Date', 'التاريخ')}
          onChanged={(day) => change({ date: atTimeOf(form.date, day) })}
          value={form.date}
        />
      </div>
    </AppSheetFrame>
  );
}

/** The calendar knows only days; the hour keeps a day's transactions in the order in which they were entered. */
function atTimeOf(time: Date, day: Date): Date {
  // Copied because setHours changes a Date in place, and the one handed in belongs to the date
  // field.
  const date = new Date(day);
  // If the form stands at 14:05:30.250 and another day is picked at 00:00, the result is that day
  // at 14:05:30.250. Milliseconds are carried over too, so that entries made within the same
  // second stay in order.
  date.setHours(time.getHours(), time.getMinutes(), time.getSeconds(), time.getMilliseconds());
  return date;
}

interface ChoiceProps {
  /**
   * Null while nothing has been chosen.
   */
  value: string | null;
  onChanged: (id: string) => void;
}

/**
 * Offers only categories of the form's current type, labelled with their path. It isn't drawn for
 * transfers, which show a second account in its place.
 */
function CategoryField({ value, onChanged, type }: ChoiceProps & { type: string }) {
  const t = useTexts();
  const categories = useAtomValue(categoriesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return (
    <SelectField
      hint={t('انتخاب دسته', 'Pick a category', 'اختر فئة')}
      label={t('دسته', 'Category', 'الفئة')}
      onChanged={onChanged}
      options={categories
        .filter((category) => category.type === type)
        .map((category) => ({
          value: category.id,
          label: categoryPathLabel(category, categoriesById),
          leading: <CategoryIconBadge category={category} size={32} />,
        }))}
      value={value}
    />
  );
}
