// Contacts: the people with whom a household has debts, cheques and installments.
import type { Feature } from '#core/navigation/index.ts';
import { openContactForm } from './views/open-contact-form.tsx';

export const feature: Feature = { editors: { contract: openContactForm } };

export { contactName } from '#core/model/records/contract.ts';
export { contactsByIdProvider } from './store/lists.ts';
export { ContactPickerField } from './views/contact-picker-field.tsx';
export { MobileField, mobileNumberText } from './views/mobile-field.tsx';
export { openContactForm } from './views/open-contact-form.tsx';
