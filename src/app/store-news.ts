// What the person must know about their records: a change that the server refused for good, a store that was replaced.
import type { AppEffect } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { changeGivenUp, type GivenUp, retryQueued, storeNoticeProvider } from '#core/storage/index.ts';
import { showToast, showToastInTurn, type ToastMessage } from '#core/ui/messages/toast.tsx';

/**
 * Turns two kinds of news from the store into toasts for as long as the effect runs. Changes that
 * were given up arrive as events, and their marks choose the message; where it has a button, this
 * hands the opId to retryQueued. The notice of a replaced store lies in the state instead, so it
 * is read once at the start and again whenever it changes. The function returned ends both
 * subscriptions.
 */
export const tellStoreNews: AppEffect = (store) => {
  const unlisten = changeGivenUp.listen((change) => {
    // The order counts: a change marked both deleted and disputed is told as deleted. With neither
    // mark it is a plain refusal, shown with its reason and without a button.
    if (change.isDeleted) showToastInTurn(changeOfDeleted(change));
    else if (change.isDisputed) showToastInTurn(change.kind === 'create' ? madeTwice(change) : disputedChange(change));
    else showToast(refusedChange(change.reason));
  });
  const tellReplaced = () => {
    const notice = store.get(storeNoticeProvider);
    if (!notice) return;
    // Cleared before the toast, so that each notice is told once. This set calls tellReplaced
    // again through the subscription, and that call ends at the check above.
    store.set(storeNoticeProvider, undefined);
    showToast({
      kind: 'warning',
      duration: 12_000,
      title:
        notice.why === 'newer'
          ? tr(
              'داده‌های این دستگاه از نسخه‌ی تازه‌تری از برنامه بود و دوباره از سرور خوانده می‌شود',
              'The data on this device came from a newer version of the app and is being read from the server again',
              'كانت بيانات هذا الجهاز من إصدار أحدث من التطبيق وتُقرأ من الخادم مرة أخرى',
            )
          : tr(
              'داده‌های این دستگاه آسیب دیده بود و دوباره از سرور خوانده می‌شود',
              'The data on this device was damaged and is being read from the server again',
              'كانت بيانات هذا الجهاز تالفة وتُقرأ من الخادم مرة أخرى',
            ),
      subtitle: unsentText(notice.rescued),
    });
  };
  const unfollow = store.sub(storeNoticeProvider, tellReplaced);
  // The subscription reports only later changes; a notice that was there before needs this call.
  tellReplaced();
  return () => {
    unlisten();
    unfollow();
  };
};

const refusedChange = (reason: string | undefined): ToastMessage => ({
  kind: 'danger',
  icon: 'cloud_off',
  title: tr(
    'ثبت روی سرور انجام نشد؛ لطفاً دوباره تلاش کنید',
    'Saving on the server failed; please try again',
    'فشل الحفظ على الخادم؛ يرجى المحاولة مرة أخرى',
  ),
  subtitle: reason,
});

const changeOfDeleted = (change: GivenUp): ToastMessage => ({
  kind: 'warning',
  duration: 20_000,
  title: tr(
    'آنچه عوض کردی از جای دیگری حذف شده است',
    'What you changed was deleted elsewhere',
    'ما غيّرته حُذف من مكان آخر',
  ),
  actionLabel: tr('نگهش دار', 'Keep it', 'الاحتفاظ به'),
  onPress: () => void retryQueued(change.opId),
});

/** What the person typed without a network would otherwise be nowhere any more. */
const disputedChange = (change: GivenUp): ToastMessage => ({
  kind: 'warning',
  duration: 20_000,
  title: tr(
    'آنچه عوض کردی از جای دیگری هم عوض شده است',
    'What you changed was changed elsewhere too',
    'ما غيّرته جرى تغييره من مكان آخر أيضًا',
  ),
  subtitle: tr('تغییر دیگر ماند.', 'The other change was kept.', 'بقي التغيير الآخر.'),
  ...(change.kind !== 'delete' && {
    actionLabel: tr('تغییر من بماند', 'Keep mine instead', 'الإبقاء على تغييري'),
    // A disputed deletion gets no button: the condition is false then, and spreading false adds
    // nothing.
    onPress: () => void retryQueued(change.opId),
  }),
});

/** Two people wrote down the same. */
const madeTwice = (change: GivenUp): ToastMessage => ({
  kind: 'warning',
  duration: 20_000,
  title: change.reason ?? '',
  subtitle: tr('یک بار حساب شد.', 'It counts once.', 'احتُسب مرة واحدة.'),
  actionLabel: tr('این یکی جدا بود', 'This was another one', 'كان هذا غيره'),
  // Sends the given-up entry again, so that it can stand beside the one that was kept.
  onPress: () => void retryQueued(change.opId),
});

/**
 * Zero and undefined mean different things here. With 0 there was nothing to rescue and the toast
 * has no subtitle; with 3 it says that unsent changes were saved; with undefined it says that they
 * are lost. So the check for 0 must stay before the truthiness test, or 0 would be told as a loss.
 */
function unsentText(rescued: number | undefined): string | undefined {
  if (rescued === 0) return;
  return rescued
    ? tr(
        'تغییرهای ارسال‌نشده نجات پیدا کرد.',
        'Changes that were not sent yet were saved.',
        'أُنقذت التغييرات التي لم تُرسل بعد.',
      )
    : tr(
        'تغییرهایی که هنوز ارسال نشده بود از دست رفت؛ لطفاً آخرین ثبت‌ها را ببین.',
        'Changes that were not sent yet are lost; please check your latest entries.',
        'فُقدت التغييرات التي لم تُرسل بعد؛ يرجى مراجعة آخر الإدخالات.',
      );
}
