// The two answers to "was this debit an installment?", each with its way back.
import { dayNumber } from '#core/model/day-number.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { moneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { smsMatchDismissedProvider } from '#core/state/choices.ts';
import { tr } from '#core/state/language.ts';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import type { InstallmentMatch } from '#features/bank-sms/index.ts';
import { payByMessage } from '../../store/message-payments.ts';

/**
 * Carries out the two answers that the message cards and the rail offer for a matched debit.
 * recordMatch pays the installment through payByMessage and words its message by the plan as it
 * stands afterwards; declineMatch adds the match's key to the set of dismissed ones. Each ends
 * with a message that can undo it. Both read the store directly, so they need no component around
 * them. A failed recording is caught here and told in a toast, so callers can simply await it and
 * then end their busy state.
 */
export async function recordMatch(match: InstallmentMatch): Promise<void> {
  tick('light');
  try {
    const { after, undo } = await payByMessage(match);
    const { planTitle: title, number, count, message } = match;
    // The amount told is the one in the bank's message, taken as rials, not a figure from the
    // plan.
    const amount = appStore().get(moneyProvider).ofRials(message.amount);
    // Judged on the plan after the payment. If this settled it, there is no next installment to
    // speak of and the detail is the amount alone.
    const isLast = isSettled(after);
    showUndoMessage({
      text: isLast
        ? tr(
            `تبریک! وام «${title}» تسویه شد`,
            `Congrats! “${title}” is fully paid off`,
            `تهانينا! سُدّد «${title}» بالكامل`,
          )
        : tr(
            `تبریک! قسط ${number} از ${count} ثبت شد`,
            `Congrats! Installment ${number} of ${count} recorded`,
            `تهانينا! سُجّل القسط ${number} من ${count}`,
          ),
      detail: isLast ? amount : `${amount} • ${nextText(match)}`,
      icon: isLast ? 'celebration' : 'check',
      tone: 'success',
      // The undo runs when the person presses it, long after the try block has ended, so it needs
      // its own handling of a failure.
      onAction: () => undo().catch(showSaveFailure),
    });
  } catch {
    showToast({
      kind: 'danger',
      title: tr(
        'ثبت پرداخت ناموفق بود؛ دوباره تلاش کنید',
        'Could not record payment; please try again',
        'تعذّر تسجيل الدفعة؛ حاول مرة أخرى',
      ),
    });
  }
}

/**
 * Tells how far off the next installment is: day 105 seen from day 100 gives "in 5 days", and day
 * 98 gives -2, shown as "2 days overdue". Without a next date it falls back to the plan's title.
 */
function nextText({ planTitle, nextDueDate }: InstallmentMatch): string {
  if (!nextDueDate) return planTitle;
  const days = dayNumber(nextDueDate) - dayNumber(now());
  if (days === 0) return tr('قسط بعدی همین امروزه', 'Next installment is due today', 'القسط التالي مستحق اليوم');
  return days > 0
    ? tr(`قسط بعدی ${days} روز دیگه‌ست`, `Next installment in ${days} days`, `القسط التالي بعد ${days} يومًا`)
    : tr(
        `قسط بعدی ${-days} روز عقب افتاده`,
        `Next installment is ${-days} days overdue`,
        `القسط التالي متأخر ${-days} يومًا`,
      );
}

/** It stays an ordinary message and is not asked about again. */
export function declineMatch({ key }: InstallmentMatch) {
  tick();
  const store = appStore();
  // A new Set is stored because Jotai tells its readers of a change by a new reference; adding to
  // the held one would go unnoticed.
  store.set(smsMatchDismissedProvider, new Set([...store.get(smsMatchDismissedProvider), key]));
  showUndoMessage({
    text: tr('به‌عنوان تراکنشِ عادی می‌ماند', 'Kept as a regular transaction', 'تبقى معاملة عادية'),
    icon: 'receipt_long',
    tone: 'neutral',
    // Takes only this key out of the set as it is at that moment, so matches declined in the
    // meantime stay declined.
    onAction: () =>
      store.set(
        smsMatchDismissedProvider,
        new Set([...store.get(smsMatchDismissedProvider)].filter((declined) => declined !== key)),
      ),
  });
}
