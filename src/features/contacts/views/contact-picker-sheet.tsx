// The sheet in which somebody picks a person.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { contactName } from '#core/model/records/contract.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { RecordPickerSheet } from '#core/ui/fields/record-picker-sheet.tsx';
import { findContacts, phoneOf } from '../logic/contacts.ts';
import { contactsProvider } from '../store/lists.ts';
import { showContactActions } from './contact-actions.ts';
import { openContactForm } from './open-contact-form.tsx';

export interface ContactPickerSheetProps {
  title: string;
  /**
   * Null or undefined when the record names nobody yet.
   */
  selectedId: string | null | undefined;
  /** Who is meant, as somebody said it. */
  name?: string | undefined;
}

export function ContactPickerSheet({ title, selectedId, name }: ContactPickerSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const permissions = useAtomValue(permissionSetProvider);
  const contacts = useAtomValue(contactsProvider);
  // Either permission is enough for the button on each row, as showContactActions checks the two
  // again and offers each action by its own permission. With neither, both the button and the hint
  // are left out.
  const mayManage = permissions.allows('contract_update') || permissions.allows('contract_delete');
  const hint = t(
    'برای ویرایش یا حذف، روی دکمه‌ی ... بزنید',
    'Tap ... on a contact to edit or delete',
    'اضغط على ... لتعديل جهة الاتصال أو حذفها',
  );
  // The list and the search both draw on contactsProvider, so a contact whose deletion can still
  // be undone shows up in neither. Adding needs its own permission, and the new contact's form
  // then begins with the name that was told. The digits of a row are the first number only,
  // although the search looks through all of them.
  return (
    <RecordPickerSheet
      add={
        permissions.allows('contract_create')
          ? { label: t('مخاطب جدید', 'New contact', 'جهة اتصال جديدة'), open: () => openContactForm(undefined, name) }
          : undefined
      }
      emptyText={t('مخاطبی نیست', 'No contacts', 'لا توجد جهات اتصال')}
      find={(text) => findContacts(contacts, text)}
      look={(contact) => ({
        title: contactName(contact),
        digits: phoneOf(contact, language),
        leading: <PersonAvatar name={contact.firstName} radius={18} />,
      })}
      more={mayManage ? { hint, open: showContactActions } : undefined}
      records={contacts}
      selectedId={selectedId}
      title={title}
    />
  );
}
