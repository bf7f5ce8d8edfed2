// What can be done with an account in a list: edit it, delete it.
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatNumber } from '#core/model/format.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { askEditOrDelete } from '#core/ui/messages/edit-or-delete.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { type AccountUse, deleteAccount, findAccountUses } from '../store/deletion.ts';
import { openAccountForm } from './open-account-form.tsx';

/**
 * Runs outside a component, so permissions come from the store once, at the moment of the call,
 * and not through a hook. The two flags passed on decide what the person is offered.
 */
export async function showAccountActions(account: HesabBanki) {
  const permissions = appStore().get(permissionSetProvider);
  const action = await askEditOrDelete({
    title: account.name,
    mayEdit: permissions.allows('hesab_banki_update'),
    mayDelete: permissions.allows('hesab_banki_delete'),
  });
  // An answer other than these two, such as none at all, falls through both conditions and changes
  // nothing.
  if (action === 'edit') await openAccountForm({ account });
  // No confirm sheet stands in this path; askToDeleteAccount is the one that has it. The check for
  // uses must come first, since its false result is what keeps deleteAccount from running.
  if (action === 'delete' && (await ensureAccountDeletable(account.id))) deleteAccount(account.id);
}

/** Asks, checks and deletes; true when the account is gone. */
export async function askToDeleteAccount(account: HesabBanki): Promise<boolean> {
  // The question comes before the search for uses, so a person who changes their mind never sees
  // the list of what stands in the way.
  const isSure = await showConfirmSheet({
    title: tr('حذف حساب؟', 'Delete account?', 'حذف الحساب؟'),
    message: account.name,
    confirmLabel: tr(...words.delete),
    icon: 'delete_outline',
    destructive: true,
  });
  // One false covers two outcomes: the person declined, or the account is in use. In the second
  // case the sheet with the reasons has already been shown and closed, so a caller has nothing
  // more to explain.
  if (!isSure || !(await ensureAccountDeletable(account.id))) return false;
  deleteAccount(account.id);
  return true;
}

/** Says why when the account has to stay. */
async function ensureAccountDeletable(accountId: string): Promise<boolean> {
  // Looked up anew on each attempt, so an account whose uses have since been removed passes the
  // next time.
  const uses = await findAccountUses(accountId);
  // Waiting for the sheet keeps the caller from going on while the explanation is still open.
  if (uses.length > 0) await showAppSheet(() => <AccountInUseSheet uses={uses} />);
  return uses.length === 0;
}

/**
 * Opened with at least one use. The kind of the users serves as the list key, so the uses have to
 * hold one entry per kind, with the number in count.
 */
function AccountInUseSheet({ uses }: { uses: readonly AccountUse[] }) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth label={t(...words.close)} onPress={() => close()} />}
      title={t('این حساب قابل حذف نیست', 'This account can’t be deleted', 'لا يمكن حذف هذا الحساب')}
    >
      <p className="text-body">
        {t(
          'این حساب سابقه دارد و در جاهای زیر استفاده شده. برای حفظ گزارش‌ها و موجودی‌ها نمی‌توان آن را حذف کرد؛ می‌توانید نامش را تغییر دهید یا نگهش دارید.',
          'This account has history and is used in the places below. To keep reports and balances intact it can’t be deleted; rename it or keep it instead.',
          'لهذا الحساب سجلّ وهو مستخدم في المواضع أدناه. للحفاظ على التقارير والأرصدة لا يمكن حذفه؛ غيّر اسمه أو احتفظ به.',
        )}
      </p>
      <ul className="flex flex-col gap-8 pt-12 text-body font-semibold">
        {uses.map(({ users, count }) => (
          <li className="flex items-center gap-8" key={users.kind}>
            <span className="size-6 shrink-0 rounded-full bg-text-muted" />
            {formatNumber(count, { language })} {users.text(t)}
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}
