// Once somebody was paid back: what the accounts and reports of this household should know of it.
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { amountText, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { currencyScaleProvider, plainMoneyProvider } from '#core/money/index.ts';
import { openKind } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { bookedAs, setAsideIncome } from '../store/settling.ts';

/**
 * Says that it is recorded, and offers to record the expense, too: a share costs something only once it left an account. What
 * the bank told of has done so.
 */
export async function tellPaid(rials: number, title: string) {
  const { get } = appStore();
  const recorded = tr('پرداخت ثبت شد', 'Payment recorded', 'سُجّلت الدفعة');
  if (!get(permissionSetProvider).allows('transaction_create') || bookedAs('hazine', rials))
    return showToast({ kind: 'success', title: recorded });
  const amount = get(plainMoneyProvider).own(rials, rialCurrencyId);
  const confirmed = await showConfirmSheet({
    title: tr('هزینه‌اش را هم ثبت کنی؟', 'Record the expense, too?', 'هل تسجّل المصروف أيضًا؟'),
    message: tr(
      `${recorded}. تا نگویی ${amount} از کدام حساب رفت، در موجودی و خرجت نمی‌آید.`,
      `${recorded}. Until you say which account ${amount} left, your balance and spending don’t have it.`,
      `${recorded}. ما لم تحدّد الحساب الذي خرج منه ${amount} فلن يظهر في رصيدك وإنفاقك.`,
    ),
    confirmLabel: tr('ثبت هزینه', 'Record expense', 'تسجيل المصروف'),
    icon: 'receipt_long',
  });
  if (!confirmed) return;
  const inTomans = get(currencyScaleProvider)?.currencyId !== rialCurrencyId && rials % 10 === 0;
  openKind('record:transaction', {
    type: 'hazine',
    amountText: amountText(inTomans ? rials / 10 : rials),
    currencyId: inTomans ? tomanCurrencyId : rialCurrencyId,
    title,
  });
}

/** What came back by card was booked as an income, and would praise the month for it. */
export async function askAboutIncome(rials: number) {
  const income = bookedAs('daramad', rials);
  if (!income) return;
  const { get } = appStore();
  const amount = get(plainMoneyProvider).own(income.mablagh, income.currencyId);
  const date = formatJalaliDateLong(income.tarikh!, get(localeControllerProvider));
  const confirmed = await showConfirmSheet({
    title: tr('همین واریز بود؟', 'Was it this deposit?', 'هل كان هذا الإيداع؟'),
    message: tr(
      `${amount} در ${date} به‌عنوان درآمد ثبت شده. اگر همین پول است، در گزارش‌ها درآمد حساب نمی‌شود؛ موجودیِ حساب همان می‌ماند.`,
      `${amount} on ${date} is recorded as income. If it is this money, reports no longer count it as income; the balance stays.`,
      `سُجّل ${amount} في ${date} كدخل. إن كان هذا المال نفسه فلن تحسبه التقارير دخلًا، ويبقى رصيد الحساب كما هو.`,
    ),
    confirmLabel: tr('بله، همین بود', 'Yes, this one', 'نعم، هو'),
    icon: 'link',
  });
  if (confirmed) await setAsideIncome(income);
}
