// A person with whom somebody has debts, cheques or installments.
import { id, record, text, textOr, texts } from '../record.ts';

export const Contract = record('Contract', {
  id,
  firstName: textOr(''),
  lastName: text,
  email: text,
  phoneNumbers: texts(),
});
export type Contract = ReturnType<typeof Contract.read>;

export const contactName = ({ firstName, lastName }: Pick<Contract, 'firstName' | 'lastName'>): string =>
  [firstName, lastName].filter(Boolean).join(' ');
