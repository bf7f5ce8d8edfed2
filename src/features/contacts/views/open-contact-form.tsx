// Opens the form of a person from anywhere; its code is fetched then.
import type { Contract } from '#core/model/records/contract.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/**
 * For a new person without one. Completes with what was saved, or with nothing.
 * @param name what a new one was called already
 */
export async function openContactForm(contact?: Contract, name = ''): Promise<Contract | undefined> {
  const { ContactFormSheet } = await import('./contact-form-sheet.tsx');
  return showAppSheet<Contract>(() => <ContactFormSheet contact={contact} name={name} />);
}
