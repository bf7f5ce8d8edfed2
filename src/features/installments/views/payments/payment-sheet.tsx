// Records one payment of a plan; of money that others pay back, one receipt.
import { useAtomValue } from 'jotai';
import { installmentCategoryFor } from '#core/model/installments/category.ts';
import { exceedsRemaining, isReceivable } from '#core/model/installments/plan.ts';
import { amountDueNow } from '#core/model/installments/status.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { categoriesProvider } from '#features/categories/index.ts';
import { type HeldPhoto, ReceiptsField } from '#features/files/index.ts';
import { PaidFields, useLikelyAccount } from '#features/transactions/index.ts';
import { recordPayment } from '../../store/changes.ts';
import { celebratePayment } from './celebrate-payment.ts';

/**
 * Keeps what the user types as raw form state and derives from it, on each render, the payment
 * that recordPayment gets together with the plan's id. The amount stays text in the form and is
 * read as a number for the checks, while the account may come from the form or from a suggestion.
 * FormSheet gets the list of fields that are still missing, the save call and the celebration that
 * follows a save. Whether the plan is money owed to the user sets the wording, the transaction
 * type and the category that is offered first.
 */
export function PaymentSheet({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const categories = useAtomValue(categoriesProvider);
  const isReceived = isReceivable(plan);
  // The amount starts at what is due at this moment, as text because the field edits text. The
  // transaction switch and the account start from the plan's own settings, and the category is
  // null where no fitting one is found.
  const [form, setForm] = useFormState(() => ({
    amount: amountText(amountDueNow(plan, now())),
    paidAt: new Date(now()),
    note: '',
    withTransaction: plan.syncTransaction,
    accountId: plan.hesabBankiId,
    categoryId: installmentCategoryFor(categories, isReceived)?.id ?? null,
  }));
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  // Merges one changed part into the state held at that time, not into the form of this render, so
  // that two changes in a row do not undo each other.
  const change = (part: Partial<typeof form>) => setForm((held) => ({ ...held, ...part }));
  const amount = readAmount(form.amount);
  // Used twice below: it keeps the sheet from counting as complete and it turns the amount field
  // to its warning text and tone.
  const exceeds = exceedsRemaining(plan, amount);
  const amountLabel = t('مبلغ پرداخت', 'Payment amount', 'مبلغ الدفع');

  // Also names the account in the list of missing fields, so the hint and the field's label stay
  // the same words.
  const accountLabel = isReceived
    ? t('به کدوم حساب؟', 'To which account?', 'إلى أي حساب؟')
    : t('از کدوم حساب؟', 'Which account?', 'من أي حساب؟');

  // The form's accountId is left out here on purpose: the one to show and save is worked out two
  // lines below.
  const { paidAt, note, withTransaction, categoryId } = form;
  const likelyAccountId = useLikelyAccount({ type: isReceived ? 'daramad' : 'hazine' });
  // The suggestion fills in only while the form holds no account and is not written into the form.
  // With null in the form and a likely account A, A is shown and saved; once the user picks B, B
  // wins.
  const accountId = form.accountId ?? likelyAccountId;
  // A note of spaces only is saved as null. With the switch off the transaction is null, yet the
  // form keeps its account and category, so they are back when the switch is turned on again.
  const payment = {
    amount,
    paidAt,
    note: note.trim() || null,
    photos,
    transaction: withTransaction ? { accountId, categoryId } : null,
  };
  // An entry of the missing list is a label when something is wrong and false otherwise. With 300
  // remaining, an amount of 0 or of 500 both list the amount's label, and 300 passes if
  // exceedsRemaining allows the exact rest. The test is written as not above zero, so NaN would be
  // caught too. The account is asked for only while a transaction is to be recorded.
  return (
    <FormSheet
      // Without an account the money would change no balance.
      missing={[(!(amount > 0) || exceeds) && amountLabel, withTransaction && !accountId && accountLabel]}
      onSaved={celebratePayment}
      save={() => recordPayment(plan.id, payment)}
      title={
        isReceived
          ? t('ثبت دریافت قسط', 'Record a received installment', 'تسجيل قسط مستلم')
          : t('ثبت پرداخت قسط', 'Record installment payment', 'تسجيل دفعة القسط')
      }
    >
      {!isReceived && (
        <p className="text-caption text-text-muted">
          {t(
            'پولی جابه‌جا نمی‌شه؛ پرداختی رو که انجام دادی ثبت می‌کنی.',
            'No money is moved here: you record a payment that you have made.',
            'لا يُحوَّل أي مال هنا؛ أنت تسجّل دفعة أجريتها.',
          )}
        </p>
      )}
      <PaidFields
        account={
          withTransaction && {
            label: accountLabel,
            onChanged: (accountId) => change({ accountId }),
            required: true,
            value: accountId,
          }
        }
        amount={
          <MoneyField
            currencyId={plan.currencyId}
            label={amountLabel}
            note={
              exceeds
                ? t(
                    'مبلغ بیش از مانده‌ی قسط است',
                    'Amount exceeds the remaining balance',
                    'المبلغ يتجاوز الرصيد المتبقي',
                  )
                : null
            }
            onChanged={(typed) => change({ amount: typed })}
            required
            tone={exceeds ? 'expense' : 'neutral'}
            value={form.amount}
          />
        }
        category={
          withTransaction && {
            label: t('تو کدوم دسته؟', 'Which category?', 'في أي فئة؟'),
            onChanged: (categoryId) => change({ categoryId }),
            type: isReceived ? 'daramad' : 'hazine',
            value: categoryId,
          }
        }
        date={{
          label: t('تاریخ پرداخت', 'Payment date', 'تاريخ الدفع'),
          onChanged: (paidAt) => change({ paidAt }),
          value: paidAt,
        }}
        recording={{
          onChanged: (withTransaction) => change({ withTransaction }),
          subtitle: withTransaction
            ? isReceived
              ? t(
                  'به موجودی حساب اضافه می‌شه و توی درآمدها می‌آد.',
                  'It raises the account’s balance and counts as income.',
                  'يزيد رصيد الحساب ويُحسب ضمن الدخل.',
                )
              : t(
                  'از موجودی حساب کم می‌شه و توی هزینه‌ها می‌آد.',
                  'It lowers the account’s balance and counts as an expense.',
                  'ينقص رصيد الحساب ويُحسب ضمن المصروفات.',
                )
            : t(
                'فقط این وام به‌روز می‌شه؛ موجودی و گزارش‌ها همون می‌مونن.',
                'Only this loan is updated; balance and reports stay as they are.',
                'يُحدَّث هذا القرض فقط؛ ويبقى الرصيد والتقارير كما هي.',
              ),
          title: t(
            'تراکنش این قسط هم ثبت بشه؟',
            'Also record a transaction for this installment?',
            'هل نسجّل معاملة لهذا القسط أيضًا؟',
          ),
          value: withTransaction,
        }}
      />
      <AppTextField
        label={t('توضیح (اختیاری)', 'Note (optional)', 'ملاحظة (اختياري)')}
        onChanged={(note) => change({ note })}
        value={form.note}
      />
      <ReceiptsField onChanged={setPhotos} photos={photos} subject="aghsatPardakht" />
    </FormSheet>
  );
}
