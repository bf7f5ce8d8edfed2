// The sheet in which a person picks an account, adds a missing one, and edits or deletes the others.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { NewRecordTile, PickerHint, PickerRow } from '#core/ui/lists/picker-row.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { detectBank } from '../logic/banks.ts';
import { cardTail } from '../logic/card-number.ts';
import { visibleAccountsProvider } from '../store/lists.ts';
import { showAccountActions } from './account-actions.tsx';
import { BankLogo } from './bank-logo.tsx';
import { openAccountForm } from './open-account-form.tsx';

export interface AccountPickerSheetProps {
  title: string;
  selectedId?: string | null;
}

/** Up to so many accounts are found at a glance. */
const mostWithoutSearch = 6;

export function AccountPickerSheet({ title, selectedId }: AccountPickerSheetProps) {
  const t = useTexts();
  const language = useLanguage();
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
          <SearchBox onChanged={setText} value={text} />
        </div>
      )}
      {mayManage && accounts.length > 0 && (
        <PickerHint
          text={t(
            'برای ویرایش یا حذف، روی دکمه‌ی ... بزنید',
            'Tap ... on an account to edit or delete',
            'اضغط على ... لتعديل الحساب أو حذفه',
          )}
        />
      )}
      {shown.length > 0 || mayCreate ? (
        <ul className="flex flex-col gap-8">
          {shown.map((account) => (
            <li key={account.id}>
              <PickerRow
                digits={cardTail(account.shomareCard, language)}
                leading={<BankLogo bank={detectBank(account.bank)} size={28} />}
                onMore={mayManage ? () => void showAccountActions(account) : undefined}
                onPress={() => close(account.id)}
                selected={account.id === selectedId}
                title={account.name}
              />
            </li>
          ))}
          {mayCreate && (
            <li>
              <NewRecordTile
                label={t('حساب جدید', 'New account', 'حساب جديد')}
                onPress={() => void openAccountForm()}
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
