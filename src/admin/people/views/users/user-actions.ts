// What can be done with one account, as far as the role allows it.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Account } from '#core/model/records/account.ts';
import { words } from '#core/model/words.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { afterChange, deletionOf, openRecordForm } from '../../../common/index.ts';
import { disabling, mayBeDisabled, nameOf, users, withPasswordAlone, withRoleAlone } from './users.tsx';

/**
 * The keys of the options below. Each needs its own branch after the sheet has closed; a key
 * without one would be offered and then do nothing.
 */
type Action = 'edit' | 'role' | 'password' | 'disable' | 'enable';

/**
 * Offers what suits both the state of the account and the rights of the signed-in person, then
 * carries out the choice. A result that is none of the keys passes all the branches and changes
 * nothing.
 */
export async function showUserActions(account: Account) {
  // Read straight from the store, because hooks can't be used outside a component. The rights are
  // those held when the sheet opens.
  const { allows } = appStore().get(permissionSetProvider);
  // An option that doesn't suit the account is false here. Disabling needs an enabled account and
  // enabling a disabled one, so the two never appear together; one's own enabled account gets
  // neither.
  const all: readonly (false | (ChoiceOption<Action> & { readonly right: string }))[] = [
    { key: 'edit', right: 'user_update', icon: 'edit', label: tr(...words.edit) },
    { key: 'role', right: 'user_update', icon: 'badge', label: tr('تغییر نقش', 'Change role', 'تغيير الدور') },
    {
      key: 'password',
      right: 'user_update',
      icon: 'lock_reset',
      label: tr('تغییر رمز عبور', 'Change password', 'تغيير كلمة المرور'),
    },
    mayBeDisabled(account) && {
      key: 'disable',
      right: 'user_delete',
      icon: 'person_off',
      tone: 'danger',
      label: tr(...disabling.label),
      subtitle: tr(...disabling.question),
    },
    !account.enabled && {
      key: 'enable',
      right: 'user_enable',
      icon: 'person_outline',
      tone: 'success',
      label: tr('فعال‌سازی', 'Enable', 'تفعيل'),
      subtitle: tr('دسترسی کاربر برقرار می‌شود.', 'The user’s access is restored.', 'يُستعاد وصول المستخدم.'),
    },
  ];
  // The false entries go first, since they carry no right to ask about. Then an option stays if
  // its right is allowed.
  const chosen = await showActionSheet({
    title: nameOf(account),
    message: tr(account.mobile, account.mobile, account.mobile),
    options: all.filter((option) => option !== false).filter(({ right }) => allows(right)),
  });
  // The three forms work on the same table and differ in their fields and titles. They are opened
  // without waiting for them to finish.
  if (chosen === 'edit') void openRecordForm(users, account);
  if (chosen === 'role') void openRecordForm(withRoleAlone, account);
  if (chosen === 'password') void openRecordForm(withPasswordAlone(account), account);
  // Disabling runs as the deletion of the users table, by way of the undo message, and so reads
  // 'User disabled' from the texts for deleting.
  if (chosen === 'disable') {
    deleteWithUndo({ ids: [account.id], message: tr(...users.deleting.done), commit: deletionOf(users, account.id) });
  }
  if (chosen === 'enable') await enable(account);
}

/**
 * Handles its own failure with a toast, so a refused request doesn't reject showUserActions.
 */
async function enable({ id }: Account) {
  try {
    // Awaited before the toast, so success is told after the request went through. The table name
    // tells afterChange which records were touched.
    await afterChange(users.table, post(accepted, apiPath`/user/enable/${id}`));
    showToast({ kind: 'success', title: tr('کاربر فعال شد', 'User enabled', 'تم تفعيل المستخدم') });
  } catch (error) {
    showErrorToast(error);
  }
}
