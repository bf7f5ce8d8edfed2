// The sheet in which a person picks an account, adds a missing one, and edits or deletes the others.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/overlays.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { visibleAccountsProvider } from '../store/lists.ts';
import { showAccountActions } from './account-actions.tsx';
import { AccountPickerRow, NewAccountTile } from './account-picker-row.tsx';
import { openAccountForm } from './open-account-form.tsx';

export interface AccountPickerSheetProps {
  title: string;
  selectedId?: string | null;
}

/** Up to so many accounts are found at a glance. */
const mostWithoutSearch = 6;

export function AccountPickerSheet({ title, selectedId }: AccountPickerSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const permissions = useAtomValue(permissionSetProvider);
  const accounts = useAtomValue(visibleAccountsProvider);
  const [text, setText] = useState('');
  const mayCreate = permissions.allows('hesab_banki_create');
  const mayManage = permissions.allows('hesab_banki_update') || permissions.allows('hesab_banki_delete');
  const hasSearch = accounts.length > mostWithoutSearch;
  const query = hasSearch ? text.trim() : '';
  const shown = accounts.filter((account) => account.name.includes(query));
  return (
    <AppSheetFrame title={title}>
      {hasSearch && (
        <div className="pb-12">
          <AppTextField hint={t('جست‌وجو…', 'Search…', 'بحث…')} onChanged={setText} prefixIcon="search" value={text} />
        </div>
      )}
      {mayManage && accounts.length > 0 && <ManageHint />}
      {shown.length > 0 || mayCreate ? (
        <ul className="flex flex-col gap-8">
          {shown.map((account) => (
            <li key={account.id}>
              <AccountPickerRow
                account={account}
                onMore={mayManage ? () => void showAccountActions(account) : undefined}
                onPress={() => close(account.id)}
                selected={account.id === selectedId}
              />
            </li>
          ))}
          {mayCreate && (
            <li>
              <NewAccountTile
                onPress={() => {
                  tick();
                  void openAccountForm();
                }}
              />
            </li>
          )}
        </ul>
      ) : (
        <p className="py-32 text-center text-body text-text-muted">
          {t('حسابی نیست', 'No accounts', 'لا توجد حسابات')}
        </p>
      )}
    </AppSheetFrame>
  );
}

function ManageHint() {
  const t = useTexts();
  return (
    <p className="flex items-center gap-6 pb-10 text-caption text-text-muted">
      <Icon name="touch_app" size={16} />
      {t(
        'برای ویرایش یا حذف، روی دکمه‌ی ... بزنید',
        'Tap ... on an account to edit or delete',
        'اضغط على ... لتعديل الحساب أو حذفه',
      )}
    </p>
  );
}
