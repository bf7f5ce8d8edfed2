// How people are named, found and written down.
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { type Contract, contactName } from '#core/model/records/contract.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

export const phoneOf = ({ phoneNumbers }: Contract, language: AppLanguage): string | undefined =>
  phoneNumbers[0] && localizedDigits(phoneNumbers[0], language);

/** By name or any of the numbers, whatever keyboard they were typed on. */
export function findContacts(contacts: readonly Contract[], query: string): readonly Contract[] {
  const wanted = normalizeForSearch(query.trim());
  return contacts.filter((contact) =>
    [contactName(contact), ...contact.phoneNumbers].some((text) => normalizeForSearch(text).includes(wanted)),
  );
}

export interface ContactForm {
  readonly firstName: string;
  readonly lastName: string;
  readonly phone: string;
  readonly email: string;
}

export const formOfContact = (contact?: Contract): ContactForm => ({
  firstName: contact?.firstName ?? '',
  lastName: contact?.lastName ?? '',
  phone: contact?.phoneNumbers[0] ?? '',
  email: contact?.email ?? '',
});

/** The form knows the first number only; the others stay. */
export function contactOfForm({ firstName, lastName, phone, email }: ContactForm, held: Contract): Contract {
  const first = toLatinDigits(phone.trim());
  return {
    ...held,
    firstName: firstName.trim(),
    lastName: lastName.trim() || null,
    email: email.trim() || null,
    phoneNumbers: [...(first ? [first] : []), ...held.phoneNumbers.slice(1)],
  };
}
