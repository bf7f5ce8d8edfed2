// Fetching everything from the server again, with or without emptying the device first. Nothing is wiped before the server
// has answered, and nothing that was not sent is lost without a question.
import { ApiException } from '#core/model/api-error.ts';
import { words } from '#core/model/words.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import {
  fetchEverythingAgain,
  queueProvider,
  resetLocalData,
  type SyncRunResult,
  syncFresh,
} from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';

/** Holds the screen under a title while the task runs. */
export type During = (title: string, task: () => Promise<SyncRunResult>) => Promise<SyncRunResult>;

/** Throws what went wrong in the run, so that no failure is reported as a success. */
async function completed(run: Promise<SyncRunResult>) {
  // A run can fail in two ways: the promise rejects, which passes straight through this await, or
  // it resolves with pullError or pushError filled in. Without the check below, the second way
  // would look like success.
  const { pullError, pushError } = await run;
  // Only one error is reported; when both are set, the one from pulling wins.
  const error = pullError ?? pushError;
  if (error) throw new ApiException(error);
}

const showDone = (title: string) => showToast({ kind: 'success', icon: 'cloud_done', title });

/**
 * Hands fetchEverythingAgain over uncalled, so during decides when the task starts and can cover
 * the screen first. The success toast is reached only if completed did not throw; failures end in
 * the error toast and are not passed on to the caller.
 */
export async function fetchAllAgain(during: During) {
  try {
    await completed(during(tr('بازهم‌سازی کامل', 'Full resync', 'إعادة مزامنة كاملة'), fetchEverythingAgain));
    showDone(tr('همگام', 'Synced', 'متزامن'));
  } catch (error) {
    showErrorToast(error);
  }
}

const resetTitle = () => tr('بازنشانی کش', 'Reset cache', 'إعادة ضبط ذاكرة التخزين المؤقت');
/**
 * Reads the store at the moment of the call, so calling it again after a run gives a fresh count.
 * The answer is undefined while the queue is unread, and 0 when it is empty.
 */
const waitingCount = () => appStore().get(queueProvider)?.length;

/**
 * Puts its questions before the wipe. An empty queue needs one confirmation; a filled one offers
 * sending first or deleting anyway. With 3 changes waiting, 'sendFirst' chosen and 1 left after
 * the run, confirmLoss(1) asks once more, and declining ends the whole thing with the cache as it
 * is.
 */
export async function resetCache(during: During, onReset: () => void) {
  const waiting = waitingCount();
  // While the queue is still being read nobody knows what would be lost.
  if (waiting === undefined) return;
  // A confirmed reset becomes 'reset', and a declined one stays falsy. The check below therefore
  // stops for a refusal and for a sheet closed without a choice alike.
  const choice = waiting > 0 ? await askAboutUnsent(waiting) : (await confirmReset()) && 'reset';
  if (!choice) return;
  try {
    if (choice === 'sendFirst') {
      // If this run fails, completed throws into the catch below and the reset is never reached,
      // so the unsent changes are not wiped after a failed sending.
      await completed(during(tr('همگام‌سازی اکنون', 'Sync now', 'زامن الآن'), syncFresh));
      // Counted anew, because a run can end without an error and still leave entries in the queue.
      const left = waitingCount();
      if (left && !(await confirmLoss(left))) return;
    }
    // Called after the last question, so a cancelled reset never triggers it. It comes before the
    // outcome is known and has therefore run even when resetLocalData fails.
    onReset();
    await completed(during(resetTitle(), resetLocalData));
    showDone(tr('کش بازنشانی شد', 'Cache reset', 'تمت إعادة ضبط ذاكرة التخزين المؤقت'));
  } catch (error) {
    showErrorToast(error);
  }
}

const confirmReset = () =>
  showConfirmSheet({
    title: resetTitle(),
    message: tr(
      'کلِ کشِ محلی پاک می‌شود و همه‌ی داده‌ها دوباره از سرور دریافت می‌شود. ادامه می‌دهید؟',
      'The entire local cache will be wiped and all data re-downloaded from the server. Continue?',
      'سيتم مسح ذاكرة التخزين المؤقت المحلية بالكامل وإعادة تنزيل جميع البيانات من الخادم. هل تريد المتابعة؟',
    ),
    confirmLabel: tr('بازنشانی و دریافت مجدد', 'Reset & re-download', 'إعادة الضبط والتنزيل'),
    cancelLabel: tr(...words.cancel),
    icon: 'restart_alt',
    destructive: true,
  });

/**
 * Asked only after sending was tried, with the number that is still waiting and not the one from
 * the first question.
 */
const confirmLoss = (count: number) =>
  showConfirmSheet({
    title: resetTitle(),
    message: tr(
      `${count} مورد ارسال نشد؛ احتمالاً قالبِ آن‌ها قدیمی است. برای بازنشانی چاره‌ای جز ثبتِ مجدد یا حذفِ آن‌ها نیست.`,
      `${count} items couldn’t be sent; the format is likely outdated. To reset, you have no choice but to re-enter or delete them.`,
      `تعذّر إرسال ${count} عنصر؛ على الأرجح أن تنسيقها قديم. لإعادة الضبط، لا خيار أمامك سوى إعادة إدخالها أو حذفها.`,
    ),
    confirmLabel: tr('حذف بدون ارسال و بازنشانی', 'Delete without sending & reset', 'الحذف دون إرسال وإعادة الضبط'),
    cancelLabel: tr(...words.cancel),
    icon: 'delete_forever',
    destructive: true,
  });

/**
 * Cancelling is not a member: it arrives as undefined, which resetCache takes as a stop.
 */
type Choice = 'sendFirst' | 'deleteAnyway';

/**
 * The sheet's own close function serves as onChosen, so one press closes the sheet and hands the
 * choice to the waiting resetCache.
 */
const askAboutUnsent = (count: number) =>
  showAppSheet<Choice>((close) => <UnsentSheet count={count} onChosen={close} />, { role: 'alertdialog' });

/**
 * Only reports what was pressed and does no sending or deleting itself. Cancel calls onChosen with
 * no argument, which gives the same undefined as having made no choice.
 */
function UnsentSheet({ count, onChosen }: { count: number; onChosen: (choice?: Choice) => void }) {
  const t = useTexts();
  const warning = t(
    `شما ${count} تغییرِ همگام‌نشده دارید که هنوز به سرور نرسیده است. با بازنشانی برای همیشه حذف می‌شوند. ابتدا به سرور فرستاده شوند؟`,
    `${count} changes haven’t reached the server yet. Resetting will delete them permanently. Send them to the server first?`,
    `لديك ${count} تغيير لم يصل إلى الخادم بعد. ستؤدي إعادة الضبط إلى حذفها نهائيًا. هل تريد إرسالها إلى الخادم أولًا؟`,
  );
  return (
    <AppSheetFrame title={t('بازنشانی کش', 'Reset cache', 'إعادة ضبط ذاكرة التخزين المؤقت')}>
      <p className="flex items-start gap-10 rounded-12 border border-warning/30 bg-warning/10 p-12 text-body">
        <Icon className="mt-2 text-warning" name="warning_amber" size={20} />
        <span className="whole-words">{warning}</span>
      </p>
      <div className="flex flex-col gap-10 pt-16">
        <AppButton
          fullWidth
          icon="cloud_upload"
          label={t('ابتدا ارسال به سرور', 'Send to server first', 'الإرسال إلى الخادم أولًا')}
          onPress={() => onChosen('sendFirst')}
        />
        <AppButton
          fullWidth
          icon="delete_forever"
          label={t('حذف بدون ارسال و بازنشانی', 'Delete without sending & reset', 'الحذف دون إرسال وإعادة الضبط')}
          onPress={() => onChosen('deleteAnyway')}
          variant="danger"
        />
        <AppButton fullWidth label={t(...words.cancel)} onPress={() => onChosen()} variant="ghost" />
      </div>
    </AppSheetFrame>
  );
}
