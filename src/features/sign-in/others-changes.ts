// The question before somebody signs in on a phone where another person's changes still wait to be sent.
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';

/**
 * Every text is built when the question is asked, so it follows the language of that moment. Only
 * the English one has a singular: 1 gives "1 change", 3 gives "3 changes", while the Arabic avoids
 * plural forms by putting the number in brackets. `othersChanges.mayGo` in sign-in-flow.ts hands
 * the answer on unchanged; a yes gives up somebody's unsent work, hence `destructive`.
 */
export const askWhetherChangesMayGo = (count: number) =>
  showConfirmSheet({
    title: tr(
      'تغییرهای ارسال‌نشده‌ی یک نفر دیگر اینجاست',
      'Somebody else’s unsent changes are here',
      'هنا تغييرات لشخص آخر لم تُرسل بعد',
    ),
    message: tr(
      `${count} تغییر از حساب دیگری روی این گوشی مانده و هنوز به سرور نرسیده است. اگر تو وارد شوی، برای همیشه پاک می‌شود. برای نگه‌داشتنش، اول صاحب آن حساب یک بار با اینترنت وارد شود.`,
      `${count === 1 ? '1 change' : `${count} changes`} from another account on this phone never reached the server. If you sign in, they are deleted for good. To keep them, let their owner sign in first, with internet.`,
      `على هذا الهاتف تغييرات من حساب آخر (${count}) لم تصل إلى الخادم بعد. إذا سجّلت الدخول فستُحذف نهائيًا. للاحتفاظ بها، ليسجّل صاحبها الدخول أولًا مع اتصال بالإنترنت.`,
    ),
    confirmLabel: tr('پاک شود و وارد شوم', 'Delete and sign in', 'احذفها وسجّل دخولي'),
    cancelLabel: tr('برگشت', 'Go back', 'رجوع'),
    destructive: true,
  });
