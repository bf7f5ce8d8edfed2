// What else can be done with a goal.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { giveGoalUp, putIntoGoal, repriceGoal, setGoalStatus } from '../../store/changes.ts';
import { openDeposit } from '../open.tsx';
import { depositText, endingText, withdrawText } from '../texts.ts';

/**
 * Offers the actions on a goal in a sheet and runs the chosen one. Each entry carries its
 * permission and its run function beside what the sheet displays, so filtering, showing and
 * running work from one list. Deposits and withdrawals open another sheet; the other actions call
 * the store and tell how it went in a message. The code reads appStore and tr directly instead of
 * through hooks, so it can run from an event handler.
 */
type Action = ChoiceOption & { readonly permission: string; readonly run: () => unknown };

/**
 * The list does not look at the goal's status. The header shows this menu for open goals only.
 */
export async function showGoalActions(goal: Hadaf) {
  const permissions = appStore().get(permissionSetProvider);
  const actions: readonly Action[] = [
    {
      key: 'variz',
      label: depositText(tr),
      icon: 'add',
      tone: 'success',
      permission: 'hadaf_variz_create',
      run: () => openDeposit(goal),
    },
    {
      key: 'bardasht',
      label: withdrawText(tr),
      icon: 'remove',
      permission: 'hadaf_variz_create',
      run: () => openDeposit(goal, { isWithdrawal: true }),
    },
    {
      key: 'reprice',
      label: tr('قیمت‌گیری مجدد', 'Refresh price', 'تحديث السعر'),
      icon: 'refresh',
      permission: 'hadaf_update',
      run: () => reprice(goal),
    },
    {
      key: 'takmil',
      label: tr('تکمیل شد', 'Mark complete', 'اكتمل'),
      icon: 'task_alt',
      tone: 'success',
      permission: 'hadaf_status',
      run: () => changeStatus(goal, 'takmil'),
    },
    {
      key: 'laghv',
      label: tr('لغو هدف', 'Cancel goal', 'إلغاء الهدف'),
      icon: 'cancel',
      tone: 'danger',
      permission: 'hadaf_status',
      run: () => giveUp(goal),
    },
  ];
  const options = actions.filter(({ permission }) => permissions.allows(permission));
  const chosen = await showActionSheet({ title: goal.onvan, options });
  // Looks among the permitted options, not among all actions. If the answer matches no key,
  // nothing runs.
  await options.find(({ key }) => key === chosen)?.run();
}

/**
 * Also used by the header to reopen a goal. The status type is taken from setGoalStatus, so the
 * two cannot drift apart. A failure is shown and not thrown, so callers need not catch it.
 */
export async function changeStatus(goal: Hadaf, status: Parameters<typeof setGoalStatus>[1]) {
  try {
    await setGoalStatus(goal, status);
  } catch (error) {
    showSaveFailure(error);
  }
}

/** Asks first where money comes back. */
async function giveUp(goal: Hadaf) {
  const message = endingText(tr, appStore().get(putIntoGoal(goal.id)));
  const title = tr('هدف لغو شود؟', 'Cancel the goal?', 'إلغاء الهدف؟');
  const confirmLabel = tr('لغو هدف', 'Cancel goal', 'إلغاء الهدف');
  // An empty message means there is nothing to ask about, and the goal is cancelled at once.
  // Otherwise a refusal returns before anything has changed.
  if (message && !(await showConfirmSheet({ title, message, confirmLabel, icon: 'cancel', destructive: true }))) return;
  try {
    // Resolves to the function that takes the cancelling back, so undo is offered only after it
    // has succeeded.
    const undo = await giveGoalUp(goal);
    showUndoMessage({
      text: tr('هدف لغو شد', 'Goal cancelled', 'أُلغي الهدف'),
      detail: goal.onvan,
      icon: 'cancel',
      tone: 'neutral',
      // Runs after giveUp has ended, out of reach of its catch, and so needs one of its own.
      onAction: () => undo().catch(showSaveFailure),
    });
  } catch (error) {
    showSaveFailure(error);
  }
}

async function reprice(goal: Hadaf) {
  const answer = await repriceGoal(goal);
  // A failure arrives as an answer with ok false, so it is checked here rather than caught.
  if (!answer.ok) return showErrorToast(answer.error);
  const title = tr('قیمت‌ها به‌روز شد', 'Prices updated', 'تم تحديث الأسعار');
  showToast({ kind: 'success', icon: 'check_circle_outline', title });
}
