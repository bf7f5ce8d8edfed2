// Records a payment of a debt, or changes one.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { exceedsRemaining, isDebtOwed, paymentTypeOf } from '#core/model/debts.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { words } from '#core/model/words.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type HeldPhoto, ReceiptsField } from '#features/files/index.ts';
import { PaidFields, useLikelyAccount } from '#features/transactions/index.ts';
import { isMoneyFromNowhere, type PaymentForm, paymentFormOf } from '../logic/payments.ts';
import { progressWithout, savePayment } from '../store/changes.ts';
import { paymentsOfDebtProvider } from '../store/debts.ts';
import { accountText, recordText } from './texts.ts';

/**
 * Takes in a payment and checks it against what is left of the debt when that payment itself is
 * not counted. This remainder sits in state and serves the starting values, the note under the
 * amount and the upper limit. Saving goes through savePayment, and any answer but 'created'
 * refreshes the remainder and leaves the form as typed. When an existing payment is changed, the
 * switch for a transaction and the next due date are not offered.
 */
interface PaymentSheetProps {
  debt: Talab;
  payment: TalabPardakht | undefined;
  /**
   * Laid over the starting values whether the payment is new or being changed.
   */
  told?: Partial<PaymentForm> | undefined;
}

export function PaymentSheet({ debt, payment, told }: PaymentSheetProps) {
  const t = useTexts();
  const money = usePlainMoney();
  const likelyAccountId = useLikelyAccount({ type: paymentTypeOf(debt) });
  // Relies on the order of the provider's list, of which it takes the first payment. A debt
  // without payments gives undefined.
  const lastAccountId = useAtomValue(paymentsOfDebtProvider)(debt)[0]?.hesabBankiId;
  // One id for the life of the sheet: progressWithout uses it to leave this payment out, and
  // savePayment stores under it, also on a second try.
  const [id] = useState(() => payment?.id ?? newId());
  // For a debt of 500 with payments of 200 and 100, changing the 200 leaves 400, so it can be
  // raised up to 400. A new payment has an id that no other has, and there 200 is left.
  const [progress, setProgress] = useState(() => progressWithout(debt, id));
  const [entered, setForm] = useFormState(() => ({
    ...paymentFormOf(debt, progress.remaining, new Date(now()), payment, lastAccountId),
    ...told,
  }));
  // The likely account is mixed in while rendering and not stored, so a guess that arrives late
  // still shows as long as no account is chosen. A payment being changed gets no guess. The code
  // below has to read form and not entered, or the account on screen would differ from the one
  // saved.
  const form = payment ? entered : { ...entered, accountId: entered.accountId ?? likelyAccountId };
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  const change = (part: Partial<PaymentForm>) => setForm((held) => ({ ...held, ...part }));
  const currencyId = debt.currencyId || rialCurrencyId;
  const amount = readAmount(form.amountText);
  // Puts the warning under the amount field and also an entry in the missing list, next to the one
  // for an amount of 0 or less.
  const isTooMuch = exceedsRemaining(amount, progress);
  const left = money.own(progress.remaining, currencyId);
  const tooMuch = t(
    `از باقی‌مانده‌ی این رکورد (${left}) بیشتر است`,
    `More than what is left on this record (${left})`,
    `أكثر مما تبقّى (${left})`,
  );
  const amountLabel = t(...words.amount);
  // Names the save button in both cases, but heads the sheet only for a new payment.
  const title = recordText(t, debt);

  // Gives back nothing when the payment is stored and notYet when it is not. Say 300 is entered
  // with 300 left and a payment of 200 comes in from elsewhere: the new remainder is 100,
  // isTooMuch turns true on the next render, and the typed 300 stays for correction.
  const save = async () => {
    if ((await savePayment(debt, form, id, payment, photos)) === 'created') return;
    // Somebody else paid meanwhile, and the field says so now.
    setProgress(progressWithout(debt, id));
    return notYet;
  };
  // Words the toast by direction, as money paid out or money received. Its title is a local one
  // and hides the sheet's title of the same name.
  const saySaved = () => {
    const title = isDebtOwed(debt)
      ? t('پرداخت ثبت شد', 'Payment recorded', 'تم تسجيل الدفع')
      : t('دریافت ثبت شد', 'Receipt recorded', 'تم تسجيل الاستلام');
    showToast({ kind: 'success', icon: 'check_circle_outline', title });
  };
  return (
    <FormSheet
      missing={[
        amount <= 0 && amountLabel,
        isTooMuch && t('مبلغی کمتر', 'A smaller amount', 'مبلغ أقل'),
        isMoneyFromNowhere(form) && accountText(t),
      ]}
      onSaved={saySaved}
      save={save}
      saveLabel={title}
      title={payment ? t('ویرایش پرداخت', 'Edit payment', 'تعديل الدفع') : title}
    >
      <PaidFields
        account={{
          label: accountText(t),
          // The mark for a required account follows the transaction switch of a new payment, while
          // the missing list decides through isMoneyFromNowhere.
          onChanged: (accountId) => change({ accountId }),
          required: !payment && form.withTransaction,
          value: form.accountId,
        }}
        amount={
          <MoneyField
            currencyId={currencyId}
            label={amountLabel}
            note={isTooMuch ? tooMuch : t(`باقی‌مانده: ${left}`, `Remaining: ${left}`, `المتبقي: ${left}`)}
            onChanged={(amountText) => change({ amountText })}
            required
            tone={isDebtOwed(debt) ? 'expense' : 'income'}
            value={form.amountText}
          />
        }
        category={{
          onChanged: (categoryId) => change({ categoryId }),
          type: paymentTypeOf(debt),
          value: form.categoryId,
        }}
        date={{
          label: t('تاریخ پرداخت', 'Payment date', 'تاريخ الدفع'),
          onChanged: (date) => change({ date }),
          value: form.date,
        }}
        recording={
          !payment && {
            // Offered only for a new payment; for an existing one the whole recording value is
            // false.
            onChanged: (withTransaction) => change({ withTransaction }),
            subtitle: t(
              'اگه این پرداخت رو جای دیگه‌ای ثبت کردی خاموشش کن.',
              'Turn it off if you already recorded this payment elsewhere.',
              'أوقفه إن سجّلت هذا الدفع في مكان آخر.',
            ),
            title: t('تراکنشش هم ثبت بشه؟', 'Record a transaction too?', 'تسجيل معاملة أيضًا؟'),
            value: form.withTransaction,
          }
        }
      />
      <AppTextField
        label={t('یادداشت', 'Notes', 'ملاحظات')}
        onChanged={(notes) => change({ notes })}
        value={form.notes}
      />
      {!payment && (
        <DateField
          hint={t('بدون تغییر', 'Unchanged', 'دون تغيير')}
          label={t('سررسید بعدی', 'Next due date', 'الاستحقاق التالي')}
          onChanged={(nextDueDate) => change({ nextDueDate })}
          onClear={() => change({ nextDueDate: null })}
          value={form.nextDueDate}
        />
      )}
      <ReceiptsField
        counted={payment?.madrakCount ?? 0}
        objectId={payment?.id}
        onChanged={setPhotos}
        photos={photos}
        subject="talabPardakht"
      />
    </FormSheet>
  );
}
