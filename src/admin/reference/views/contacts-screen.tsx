// The address book of whoever looks at it: nobody else's people are anybody's business.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { localizedDigits } from '#core/model/format.ts';
import type { Contract } from '#core/model/records/contract.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections, laterDeletion } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { contactName, openContactForm } from '#features/contacts/index.ts';
import { RowCard, StaffPage } from '../../common/index.ts';

/**
 * Three states share one condition. While the list is still undefined, the empty branch runs with
 * loading set; once it has arrived with no entries, the same branch shows its message with loading
 * off; with one entry or more the list is drawn. Keep the undefined case apart from the empty one,
 * or people would read that they have no contacts before the first answer is in.
 */
export function ContactsScreen() {
  const t = useTexts();
  const contacts = useAtomValue(collections.contract.listProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('contract_create');
  // The hook runs on each render, whatever the permission is, because React needs hooks in a fixed
  // order. Without the right to create it is given undefined instead of a button, so don't move
  // the condition around the call.
  usePageAction(
    mayCreate
      ? {
          primary: {
            icon: 'add',
            label: t('مخاطب جدید', 'New contact', 'جهة اتصال جديدة'),
            onPress: () => void openContactForm(),
          },
        }
      : undefined,
  );
  return (
    <StaffPage>
      {contacts && contacts.length > 0 ? (
        <IncrementalListView
          itemBuilder={(contact) => <ContactRow contact={contact} />}
          items={contacts}
          padding="pt-4"
        />
      ) : (
        <FirstFetch loading={!contacts}>
          <EmptyStateView
            icon="contacts"
            message={t(
              'اولین مخاطب را با + اضافه کن.',
              'Add the first contact with +.',
              'أضف جهة الاتصال الأولى بواسطة +.',
            )}
            title={t('مخاطبی نیست', 'No contacts', 'لا توجد جهات اتصال')}
          />
        </FirstFetch>
      )}
    </StaffPage>
  );
}

/**
 * One row is its own component so that it can call hooks for itself, which the itemBuilder
 * callback could not do. A tap opens the same form as the add button, this time with the contact
 * handed over.
 */
function ContactRow({ contact }: { contact: Contract }) {
  const t = useTexts();
  const language = useLanguage();
  const mayDelete = useAtomValue(permissionSetProvider).allows('contract_delete');
  // Just the first number is shown, and later ones are left out of the row. An empty list gives
  // undefined here, so the detail falls away instead of leaving an empty line of text.
  const [phone] = contact.phoneNumbers;
  return (
    <SwipeToDelete
      canDelete={mayDelete}
      deletedMessage={t('مخاطب حذف شد', 'Contact deleted', 'حُذفت جهة الاتصال')}
      itemId={contact.id}
      onDelete={laterDeletion(['remove', 'contract', [contact.id]])}
      onPress={() => void openContactForm(contact)}
    >
      <RowCard
        detail={phone && <bdi dir="ltr">{localizedDigits(phone, language)}</bdi>}
        face={{ view: <PersonAvatar name={contact.firstName} radius={18} /> }}
        title={contactName(contact)}
      />
    </SwipeToDelete>
  );
}
