// The sheet in which somebody picks a person, adds a missing one, and edits or deletes the others.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { contactName } from '#core/model/records/contract.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { NewRecordTile, PickerHint, PickerRow } from '#core/ui/lists/picker-row.tsx';
import { SteppedList } from '#core/ui/lists/show-more.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { findContacts, phoneOf } from '../logic/contacts.ts';
import { contactsProvider } from '../store/lists.ts';
import { showContactActions } from './contact-actions.ts';
import { openContactForm } from './open-contact-form.tsx';

export interface ContactPickerSheetProps {
  title: string;
  selectedId: string | null | undefined;
}

/** Up to so many people are found at a glance. */
const mostWithoutSearch = 6;
const shownAtFirst = 15;

export function ContactPickerSheet({ title, selectedId }: ContactPickerSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  const permissions = useAtomValue(permissionSetProvider);
  const contacts = useAtomValue(contactsProvider);
  const [text, setText] = useState('');
  const mayCreate = permissions.allows('contract_create');
  const mayManage = permissions.allows('contract_update') || permissions.allows('contract_delete');
  const hasSearch = contacts.length > mostWithoutSearch;
  const query = hasSearch ? text : '';
  const shown = findContacts(contacts, query);
  return (
    <AppSheetFrame title={title}>
      {hasSearch && (
        <div className="pb-12">
          <SearchBox onChanged={setText} value={text} />
        </div>
      )}
      {mayManage && contacts.length > 0 && (
        <PickerHint
          text={t(
            'برای ویرایش یا حذف، روی دکمه‌ی ... بزنید',
            'Tap ... on a contact to edit or delete',
            'اضغط على ... لتعديل جهة الاتصال أو حذفها',
          )}
        />
      )}
      <SteppedList
        collapsedCount={shownAtFirst}
        itemBuilder={(index) => {
          const contact = shown[index]!;
          return (
            <div className="pb-8" key={contact.id}>
              <PickerRow
                digits={phoneOf(contact, language)}
                leading={<PersonAvatar name={contact.firstName} radius={18} />}
                onMore={mayManage ? () => void showContactActions(contact) : undefined}
                onPress={() => close(contact.id)}
                selected={contact.id === selectedId}
                title={contactName(contact)}
              />
            </div>
          );
        }}
        itemCount={shown.length}
        key={query.trim()}
      />
      {mayCreate && (
        <NewRecordTile
          label={t('مخاطب جدید', 'New contact', 'جهة اتصال جديدة')}
          onPress={() => void openContactForm()}
        />
      )}
      {!mayCreate && shown.length === 0 && (
        <p className="py-32 text-center text-body text-text-muted">
          {t('مخاطبی نیست', 'No contacts', 'لا توجد جهات اتصال')}
        </p>
      )}
    </AppSheetFrame>
  );
}
