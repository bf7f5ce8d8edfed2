// Lets the person pick somebody from the phone's own contacts, where the browser can ask for them.
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';

interface PhoneContacts {
  select(
    properties: readonly ['name', 'tel'],
  ): Promise<readonly { readonly name?: readonly string[]; readonly tel?: readonly string[] }[]>;
}

const phoneContacts = (navigator as { readonly contacts?: PhoneContacts }).contacts;
export const hasPhoneContacts = phoneContacts !== undefined;

export interface PickedContact {
  readonly name: string;
  /** Undefined when the contact has no mobile number. */
  readonly mobile: string | undefined;
}

/** Completes with nothing when the person backed out. */
export async function pickPhoneContact(): Promise<PickedContact | undefined> {
  const [contact] = (await phoneContacts?.select(['name', 'tel'])) ?? [];
  if (!contact) return;
  const mobile = contact.tel?.find(isValidIranianMobile);
  return { name: contact.name?.[0]?.trim() ?? '', mobile: mobile && normalizeIranianPhone(mobile) };
}
