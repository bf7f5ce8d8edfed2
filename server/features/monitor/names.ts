// Who somebody is, as far as whoever reads it may know: phone numbers and network addresses are for few.
import { isIPv6 } from 'node:net';
import { may, nameOf, type Person } from '#server/people/people.ts';

export const seesAddresses = (reader: Person): boolean => may(reader, 'monitor_view_pii');

type Named = Pick<Person, 'firstName' | 'lastName'>;

/** Empty for who gave no name: their number stands for it then, which is no name to show. */
export const shownName = (row: Readonly<Record<string, unknown>>): string =>
  row.firstName ? nameOf(row as unknown as Named) : '';

const mobiles = /(?<![\d.])(?:(?:\+|00)?98|0)?9\d{9}(?!\d)|[۰٠]?[۹٩][۰-۹٠-٩]{9}/g;
const addresses = /\b\d{1,3}(?:\.\d{1,3}){3}\b/g;
const longAddresses = /(?<![\w:])[\da-f:]*:[\da-f:]+(?!\w)/gi;

/** What a program complains of, without the phone numbers and network addresses in it: nobody needs them to mend it. */
export const withoutPeople = (text: string): string =>
  text
    .replace(mobiles, '…')
    .replace(addresses, '…')
    .replace(longAddresses, (found) => (isIPv6(found) ? '…' : found));
