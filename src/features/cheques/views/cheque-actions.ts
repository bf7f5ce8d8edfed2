// What else can be done with a cheque: from its menu, and by the answers that notifications and links bring.
import { askInAWeek } from '#core/live/due-answers.ts';
import { isChequeSettled } from '#core/model/cheques.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { changeCheque, reopenCheque } from '../store/changes.ts';

/**
 * Changes the status of a cheque from three sides: its menu, a direct "bounced" and the answers
 * that arrive as words from outside. All status changes end in changeCheque or reopenCheque, and
 * failures to save are shown here and not thrown on. answerForCheque looks the word up in a table
 * and leaves settled cheques alone. Putting off changes no status: it hands the cheque's id and
 * due date to askInAWeek.
 */
export const putOffCheque = ({ id, tarikhSarRasid: due }: Chek) => askInAWeek({ kind: 'chek', id, due });

/** Also brings back a cheque that was cashed, bounced or voided by a slip. */
export async function showChequeActions(cheque: Chek) {
  // The keys are the very values written to vaziat, so a new option needs a valid status as its
  // key. The present status is filtered out below: a bounced cheque is offered the bank and
  // voiding only. Clearing is not among them, as it needs a date and perhaps an account.
  const options: readonly ChoiceOption[] = [
    { key: 'dar_vosul', label: tr('سپردن به بانک', 'Deposit at bank', 'إيداع في البنك'), icon: 'account_balance' },
    { key: 'bargashti', label: tr('برگشت خورد', 'Bounced', 'ارتدّ'), icon: 'replay', tone: 'danger' },
    { key: 'batel', label: tr('باطل شد', 'Voided', 'أُلغي'), icon: 'block', tone: 'danger' },
  ];
  const vaziat = await showActionSheet({
    title: tr('تغییر وضعیت چک', 'Change cheque status', 'تغيير حالة الشيك'),
    options: options.filter(({ key }) => key !== cheque.vaziat),
  });
  const isCleared = cheque.vaziat === 'vosul_shode';
  // The question comes after the choice and only where reopening would delete a transaction, that
  // is for a cleared cheque with one of its own. A closed menu or a refusal ends here, before
  // anything is written.
  if (!vaziat || (isCleared && ownTransactionOf(cheque) && !(await confirmReopening()))) return;
  try {
    // Leaving 'vosul_shode' has to take the clearing back too, which a plain change of vaziat
    // would not say. From 'bargashti' to 'dar_vosul' the plain change will do.
    await (isCleared ? reopenCheque(cheque, vaziat) : changeCheque(cheque, { vaziat }));
    const title = tr('وضعیت چک به‌روزرسانی شد', 'Cheque status updated', 'تم تحديث حالة الشيك');
    showToast({ kind: 'success', icon: 'check_circle', title });
  } catch (error) {
    showSaveFailure(error);
  }
}

const confirmReopening = () =>
  showConfirmSheet({
    title: tr('وصولِ چک پس گرفته شود؟', 'Take the clearing back?', 'التراجع عن التحصيل؟'),
    message: tr(
      'تراکنشی که با وصولِ این چک ثبت شده هم حذف می‌شود.',
      'The transaction that was recorded when this cheque cleared goes, too.',
      'ستُحذف أيضًا المعاملة المسجّلة عند تحصيل هذا الشيك.',
    ),
    confirmLabel: tr('پس گرفتن', 'Take back', 'تراجع'),
    icon: 'replay',
    destructive: true,
  });

/**
 * Writes at once and offers an undo instead of asking first. The caller gets no error, as a failed
 * save is shown here.
 */
export async function markBounced(cheque: Chek) {
  try {
    const undo = await changeCheque(cheque, { vaziat: 'bargashti' });
    showUndoMessage({
      text: tr('چک برگشتی ثبت شد', 'Cheque marked as bounced', 'سُجّل الشيك مرتدًا'),
      icon: 'replay',
      tone: 'neutral',
      onAction: () => undo().catch(showSaveFailure),
    });
  } catch (error) {
    showSaveFailure(error);
  }
}

/**
 * Asks before writing, since this answer comes in from a notification or link and not from a
 * button beside the cheque.
 */
async function markBouncedIfSure(cheque: Chek) {
  const isSure = await showConfirmSheet({
    title: tr('چک برگشت خورد؟', 'Did the cheque bounce?', 'هل ارتدّ الشيك؟'),
    message: tr(
      'وضعیتِ این چک «برگشتی» می‌شود. بعداً از منوی چک قابلِ تغییر است.',
      'This cheque will be marked as bounced. You can change it later from the cheque menu.',
      'سيُسجَّل هذا الشيك مرتدًا. يمكنك تغيير ذلك لاحقًا من قائمة الشيك.',
    ),
    confirmLabel: tr('برگشت خورد', 'Bounced', 'ارتدّ'),
    icon: 'replay',
    destructive: true,
  });
  if (isSure) await markBounced(cheque);
}

/**
 * The keys are the words an answer may carry. 'bounced' leads to markBouncedIfSure; an unknown
 * word does nothing. The lookup below goes through Object.hasOwn, so that a word such as
 * 'toString' does not find an inherited function.
 */
const answers: Readonly<Record<string, (cheque: Chek) => unknown>> = {
  not_yet: putOffCheque,
  bounced: markBouncedIfSure,
};

/** Whoever taps an old notification finds the cheque settled: nothing is left to answer then. */
export const answerForCheque = (cheque: Chek, answer: string | null): unknown =>
  isChequeSettled(cheque) || !answer || !Object.hasOwn(answers, answer) ? undefined : answers[answer]!(cheque);
