// What the manager of a group can do with a member.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { canManage } from '#core/model/dong/members.ts';
import { takesPart } from '#core/model/dong/standing.ts';
import type { Texts } from '#core/model/language.ts';
import type { DongMember } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo, showUndoMessage } from '#core/ui/messages/undo.tsx';
import { deactivateMember, deletionOf, makeAdmin, reactivateMember } from '../../store/changes.ts';
import { expensesOf } from '../../store/groups.ts';
import { openRenaming } from '../open.tsx';
import { nameOf } from '../texts.ts';

/**
 * These keys hold the options, the offers and the handlers together. Both records below are typed
 * by them, so a new key fails to compile until it has a condition and a handler; its entry in
 * optionsIn must be remembered by hand.
 */
type Action = 'admin' | 'reactivate' | 'rename' | 'delete' | 'deactivate';

/** Nothing when there is nothing to do with the member. */
export function useMemberActions(member: DongMember): (() => void) | undefined {
  const permissions = useAtomValue(permissionSetProvider);
  const { value: expenses } = useAtomValue(expensesOf(member.dongId));
  // Until the expenses are known, nobody is promised to vanish without a trace.
  const hasShares = expenses?.some((expense) => takesPart(expense, member.id)) ?? true;
  const mayUpdate = permissions.allows('dong_member_update');
  // The owner cannot be taken out, and neither can somebody who is already inactive. Both ways of
  // removal build on this.
  const isRemovable = permissions.allows('dong_member_delete') && !member.isOwner && member.isActive;
  // Deleting and deactivating never appear together, as hasShares picks one of them. A removable
  // member with a share in one expense can only be deactivated; with no share in any, only
  // deleted. An inactive member is offered reactivation instead.
  const offered: Readonly<Record<Action, boolean>> = {
    admin: mayUpdate && canManage(member),
    reactivate: mayUpdate && !member.isActive,
    rename: mayUpdate,
    delete: isRemovable && !hasShares,
    deactivate: isRemovable && hasShares,
  };
  // Filtering keeps the order of optionsIn, so that list alone decides the order in the sheet.
  const options = optionsIn(tr).filter(({ key }) => offered[key]);
  // Returning undefined instead of a function that opens an empty sheet lets MemberRow see that
  // the row should not be tappable.
  if (options.length === 0) return;
  return async () => {
    const chosen = await showActionSheet({ title: nameOf(tr, member), options });
    // Without a choice nothing runs. Otherwise the key finds its handler directly, which the typed
    // record guarantees to exist.
    if (chosen) await actions[chosen](member);
  };
}

const optionsIn = (t: Texts): readonly ChoiceOption<Action>[] => [
  { key: 'admin', label: makeAdminText(t), icon: 'shield', tone: 'primary' },
  {
    key: 'reactivate',
    label: t('فعال‌سازی مجدد', 'Reactivate', 'إعادة التفعيل'),
    icon: 'person_add_alt_1',
    tone: 'success',
  },
  { key: 'rename', label: t('تغییر نام عضو', 'Rename member', 'إعادة تسمية العضو'), icon: 'edit' },
  { key: 'delete', label: t(...words.delete), icon: 'delete_outline', tone: 'danger' },
  {
    key: 'deactivate',
    label: t('غیرفعال کردن', 'Deactivate', 'إلغاء التفعيل'),
    icon: 'person_remove',
    tone: 'warning',
  },
];

const makeAdminText = (t: Texts) => t('ادمین کردن', 'Make admin', 'تعيين مشرف');

const actions: Readonly<Record<Action, (member: DongMember) => unknown>> = {
  admin: askToMakeAdmin,
  // The arrow is needed: reactivate is a const declared further down, and naming it directly would
  // throw while the module loads. The handlers askToMakeAdmin and deactivate are function
  // declarations, which are hoisted.
  reactivate: (member) => reactivate(member),
  rename: openRenaming,
  // No question is asked beforehand, unlike for a new admin; the chance to undo takes its place.
  delete: (member) =>
    deleteWithUndo({
      ids: [member.id],
      message: tr('عضو حذف شد', 'Member removed', 'تمت إزالة العضو'),
      commit: deletionOf('dong-member', member.id, member.dongId),
    }),
  deactivate,
};

/**
 * Asks first, because the change also touches somebody else: the present admin loses the role.
 */
async function askToMakeAdmin(member: DongMember) {
  const name = nameOf(tr, member);
  const confirmed = await showConfirmSheet({
    title: makeAdminText(tr),
    message: tr(
      `ادمینِ دنگ به «${name}» منتقل می‌شود. ادمینِ فعلی خلع می‌شود.`,
      `“${name}” becomes the admin of this group; the current admin stays as a member.`,
      `يصبح «${name}» مشرف هذه المجموعة، ويبقى المشرف الحالي عضوًا فيها.`,
    ),
    confirmLabel: tr('تأیید و انتقال', 'Transfer', 'نقل'),
    icon: 'shield',
  });
  if (!confirmed) return;
  // makeAdmin is called here, after the confirmation, and tell receives the promise of a change
  // already under way.
  await tell(makeAdmin(member), tr(`«${name}» ادمین شد`, `“${name}” is now admin`, `أصبح «${name}» مشرفًا`));
}

const reactivate = (member: DongMember) => {
  const name = nameOf(tr, member);
  return tell(reactivateMember(member), tr(`«${name}» فعال شد`, `“${name}” was reactivated`, `أُعيد تفعيل «${name}»`));
};

/**
 * Takes a promise that is already running and turns its outcome into one message or the other. An
 * error is shown and not thrown on, so callers that await this go on as after a success.
 */
async function tell(change: Promise<unknown>, title: string) {
  try {
    await change;
    showToast({ kind: 'success', icon: 'person', title });
  } catch (error) {
    showErrorToast(error);
  }
}

/** The undo is offered only for what has happened: it could otherwise overtake it. */
async function deactivate(member: DongMember) {
  const name = nameOf(tr, member);
  try {
    await deactivateMember(member);
  } catch (error) {
    // Leaves before the undo message, since after a failure there is nothing to take back.
    return showErrorToast(error);
  }
  showUndoMessage({
    text: tr(`«${name}» غیرفعال شد`, `“${name}” was deactivated`, `أُلغي تفعيل «${name}»`),
    icon: 'person_remove',
    tone: 'neutral',
    // Runs later, long after this function has returned, so a failure needs its own catch here; no
    // surrounding try would see it. Success gives no further message from this place.
    onAction: () => reactivateMember(member).catch(showErrorToast),
  });
}
