// What can be done with a person of the list: edit them, delete them.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Contract } from '#core/model/records/contract.ts';
import { contactName } from '#core/model/records/contract.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { askEditOrDelete } from '#core/ui/messages/edit-or-delete.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { openContactForm } from './open-contact-form.tsx';

export async function showContactActions(contact: Contract) {
  // Read from the store at the moment of the call, since this runs outside a component and cannot
  // use hooks.
  const permissions = appStore().get(permissionSetProvider);
  const action = await askEditOrDelete({
    title: contactName(contact),
    mayEdit: permissions.allows('contract_update'),
    mayDelete: permissions.allows('contract_delete'),
  });
  if (action === 'edit') await openContactForm(contact);
  if (action !== 'delete') return;
  // The removal is handed over as a commit instead of being carried out here. While the id is
  // among the pending deletions, contactsProvider leaves the contact out, so it is gone from the
  // lists before it is removed.
  deleteWithUndo({
    ids: [contact.id],
    message: tr('مخاطب حذف شد', 'Contact deleted', 'حُذفت جهة الاتصال'),
    commit: laterDeletion(['remove', 'contract', [contact.id]]),
  });
}
