// Who somebody is, as far as whoever reads it may know: phone numbers and network addresses are for few.
import { may, nameOf, type Person } from '#server/people/people.ts';

export const seesAddresses = (reader: Person): boolean => may(reader, 'monitor_view_pii');

type Named = Pick<Person, 'firstName' | 'lastName'>;

/** Empty for who gave no name: their number stands for it then, which is no name to show. */
export const shownName = (row: Readonly<Record<string, unknown>>): string =>
  row.firstName ? nameOf(row as unknown as Named) : '';
