// The question before logging out. Logging out wipes the device, so it says what would be lost.
import { signOut } from '#core/auth/index.ts';
import { isOnline } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { queueProvider, syncFresh, syncStatusProvider, whenRead } from '#core/storage/index.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { settleUndoMessage } from '#core/ui/messages/undo.tsx';

const patienceMs = 4000;

export async function confirmAndLogOut() {
  const unsent = await countUnsentChanges();
  const isSure = await showConfirmSheet({
    title: tr('خروج از حساب؟', 'Log out?', 'تسجيل الخروج؟'),
    message: unsent > 0 && lossWarning(unsent),
    confirmLabel: tr('خروج از حساب', 'Log out', 'تسجيل الخروج'),
    icon: 'logout',
    destructive: true,
  });
  if (isSure) await signOut();
}

/** What still cannot be sent after one more try. */
async function countUnsentChanges(): Promise<number> {
  const count = () => {
    const { pending, failed } = appStore().get(syncStatusProvider);
    return pending + failed;
  };
  const patience = new Promise((resolve) => setTimeout(resolve, patienceMs));
  // A deletion that waits for its undo is a change too, and right after a start nothing has been counted yet.
  await Promise.race([Promise.all([settleUndoMessage(), whenRead(queueProvider)]), patience]);
  if (count() > 0 && isOnline()) await Promise.race([syncFresh(), patience]);
  return count();
}

function lossWarning(unsent: number): string {
  return tr(
    `${unsent} تغییر هنوز به سرور نرسیده و با خروج از بین می‌رود.`,
    unsent === 1
      ? '1 change has not reached the server yet and will be lost if you log out.'
      : `${unsent} changes have not reached the server yet and will be lost if you log out.`,
    `لم تصل إلى الخادم بعد تغييرات عددها ${unsent} وستُفقد عند تسجيل الخروج.`,
  );
}
