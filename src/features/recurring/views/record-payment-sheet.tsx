// Records the payment that is due: when and how much it was, and whether it becomes a transaction.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { dayNumber } from '#core/model/day-number.ts';
import type { RecurringPayResult } from '#core/model/enums.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { words } from '#core/model/words.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast, type ToastMessage } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PaidFields, useLikelyAccount } from '#features/transactions/index.ts';
import { defaultPaymentDate } from '../logic/occurrences.ts';
import { recordOccurrence } from '../store/changes.ts';
import { rulePaymentsProvider } from '../store/rules.ts';
import { recordText } from './texts.ts';

/**
 * Asks when, how much and from which account a due payment was made, hands the answers to
 * recordOccurrence and shows the toast that fits its result. The withTransaction switch steers the
 * form: when it is off, the amount and account are no longer demanded, the amount cannot be edited
 * and the note is hidden, yet all held values still go along on save. The date has one state,
 * which both the date field and the chips of PaymentDateChips set. The day label, the first
 * amount, the account and the note all start from the rule.
 */
type Result = (t: Texts, rule: RecurringTransaction) => Pick<ToastMessage, 'title' | 'icon'>;

/**
 * Keyed by the result type, so a new result does not compile until it has a text here. The entries
 * are functions because both the language and the rule are known only when the toast is shown.
 */
const results: Readonly<Record<RecurringPayResult, Result>> = {
  // Only 'daramad' reads as a receipt; any other type is worded as a payment.
  created: (t, { transactionType }) => ({
    title:
      transactionType === 'daramad'
        ? t('دریافت ثبت شد', 'Receipt recorded', 'تم تسجيل الاستلام')
        : t('پرداخت ثبت شد', 'Payment recorded', 'تم تسجيل الدفع'),
    icon: 'check_circle',
  }),
  alreadyExists: (t) => ({ title: t('قبلاً ثبت شده', 'Already recorded', 'مسجَّل مسبقًا'), icon: 'info_outline' }),
  skipped: (t) => ({
    title: t(
      'این نوبت بدون ثبت تراکنش رد شد',
      'Occurrence marked done without a transaction',
      'تم تخطي هذه الدورة دون تسجيل معاملة',
    ),
    icon: 'info_outline',
  }),
};

export function RecordPaymentSheet({ rule }: { rule: RecurringTransaction }) {
  const t = useTexts();
  const money = usePlainMoney();
  // A rule that has no entry in the map counts as one without payments.
  const payments = useAtomValue(rulePaymentsProvider).get(rule.id) ?? [];
  const isVariable = rule.amountMode === 'variable';
  const due = new Date(rule.nextRunAt);
  const dueDay = formatJalaliDateLong(due, useLanguage());
  // A variable amount starts empty so that an old figure is not recorded by mere habit. While a
  // transaction is wanted, the save stays blocked until the text reads as more than zero; the
  // negated comparison also catches NaN, which a plain "<= 0" would let through.
  const [amountText, setAmountText] = useState(isVariable ? '' : rule.mablagh);
  const [date, setDate] = useFormState(() => defaultPaymentDate(due, new Date(now())));
  const likelyAccountId = useLikelyAccount({ type: rule.transactionType, title: rule.title ?? '' });
  // Starts from the rule's own account and holds only that or the person's choice.
  const [chosenAccountId, setAccountId] = useFormState(rule.hesabBankiId);
  // The likely account fills in while nothing is chosen, and is never copied into the state, so a
  // later suggestion still shows. With no account on the rule and a likely "a1", the form uses
  // "a1"; once the person picks "b2", "b2" stays whatever is suggested.
  const accountId = chosenAccountId ?? likelyAccountId;
  const accountLabel = t('حساب', 'Account', 'الحساب');
  // An empty description must fall through to the title, which ?? would not do.
  const [note, setNote] = useState(rule.description || rule.title || '');
  const [withTransaction, setWithTransaction] = useState(true);
  // Takes the first payment that has a date, so it is the latest one only as long as the provider
  // lists the newest first. A fixed amount gets no such hint, as its field is already filled.
  const last = isVariable ? payments.find(({ tarikh }) => tarikh) : undefined;
  // Uses the currency of that payment, which need not be the one the rule has now.
  const lastAmount = last && money.own(last.mablagh, last.currencyId);

  return (
    <FormSheet
      failed={t('ثبت پرداخت ناموفق بود', 'Could not record the payment', 'تعذّر تسجيل الدفع')}
      // Without an account the expense would change no balance.
      missing={[
        withTransaction && !(readAmount(amountText) > 0) && t(...words.amount),
        withTransaction && !accountId && accountLabel,
      ]}
      onSaved={(result) => showToast({ kind: 'success', ...results[result](t, rule) })}
      save={() =>
        recordOccurrence(rule, {
          amountText,
          date,
          accountId,
          note: note.trim() || null,
          withTransaction,
        })
      }
      saveLabel={t('ثبت', 'Record', 'تسجيل')}
      title={recordText(t, rule)}
    >
      <p className="text-body text-text-secondary">
        {[rule.title, t(`سررسید: ${dueDay}`, `Due: ${dueDay}`, `الاستحقاق: ${dueDay}`)].filter(Boolean).join(' • ')}
      </p>
      <PaidFields
        account={withTransaction && { label: accountLabel, onChanged: setAccountId, required: true, value: accountId }}
        amount={
          <div className={withTransaction ? '' : 'opacity-55'} inert={!withTransaction}>
            <MoneyField
              currencyId={rule.currencyId}
              label={t(...words.amount)}
              note={
                lastAmount && t(`آخرین پرداخت: ${lastAmount}`, `Last payment: ${lastAmount}`, `آخر دفعة: ${lastAmount}`)
              }
              onChanged={setAmountText}
              tone={rule.transactionType === 'hazine' ? 'expense' : 'income'}
              value={amountText}
            />
          </div>
        }
        date={{
          label:
            rule.transactionType === 'daramad'
              ? t('تاریخ دریافت', 'Date received', 'تاريخ الاستلام')
              : t('تاریخ پرداخت', 'Payment date', 'تاريخ الدفع'),
          onChanged: setDate,
          value: date,
        }}
        likelyDays={<PaymentDateChips date={date} due={due} onChanged={setDate} />}
        recording={{
          onChanged: setWithTransaction,
          subtitle: t(
            'اگه قبلاً خودت ثبتش کردی یا یک‌جا پرداختی، خاموشش کن تا فقط این نوبت رد بشه.',
            'Turn off if you already recorded it or paid everything at once — only this occurrence is marked done.',
            'أوقفه إذا سجّلتها مسبقًا أو دفعت الكل دفعة واحدة — تُعلَّم هذه الدورة فقط كمنجزة.',
          ),
          title: t('تراکنشش هم ثبت بشه؟', 'Also record a transaction?', 'تسجيل معاملة أيضًا؟'),
          value: withTransaction,
        }}
      />
      {withTransaction && <AppTextField label={t('بابت', 'For', 'البيان')} onChanged={setNote} value={note} />}
    </FormSheet>
  );
}

interface PaymentDateChipsProps {
  due: Date;
  date: Date;
  onChanged: (date: Date) => void;
}

/**
 * Offers the due day and today as quick picks for the date that the sheet holds. It keeps no
 * choice of its own: a chip is marked by comparing its day with the date handed in, so a day
 * picked in the date field marks the matching chip too.
 */
function PaymentDateChips({ due, date, onChanged }: PaymentDateChipsProps) {
  const t = useTexts();
  // Held from the first render, so the value behind the chip stays the same while the sheet is
  // open, even past midnight.
  const [today] = useState(() => new Date(now()));
  const isDueToday = dayNumber(due) === dayNumber(today);
  // When the payment is due today both chips would mean the same day, so only the one for today is
  // left. Due on the 3rd and opened on the 5th, both appear.
  const chips = [
    ...(isDueToday ? [] : [{ key: 'due', label: t('سررسید', 'Due date', 'تاريخ الاستحقاق'), value: due }]),
    { key: 'today', label: t(...words.today), value: today },
  ];
  return (
    <div className="flex flex-wrap gap-6 pt-6">
      {chips.map(({ key, label, value }) => {
        // Two Date objects are equal only if they are the same object, and their times may differ,
        // so the day numbers are compared.
        const isChosen = dayNumber(value) === dayNumber(date);
        return (
          <ChoiceChip
            id={`recurring-pay-date-${key}`}
            key={key}
            label={label}
            onPress={() => onChanged(value)}
            selected={isChosen}
          />
        );
      })}
    </div>
  );
}
