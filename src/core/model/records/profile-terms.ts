// What a person says about themselves, as it travels between a phone and the server.
import { record, text, textOr } from '../record.ts';

export const ProfileTerms = record(
  'ProfileTerms',
  { firstName: textOr(''), lastName: text, currencyId: text },
  { together: [['firstName', 'lastName']] },
);
export type ProfileTerms = ReturnType<typeof ProfileTerms.read>;
