/*
 * Checks the search for people and the way of a contact through the form and back.
 */
import { expect, test } from 'vitest';
import { Contract } from '#core/model/records/contract.ts';
import { contactOfForm, findContacts, formOfContact } from './contacts.ts';

const reza = Contract.read({
  id: 'reza',
  firstName: 'رضا',
  lastName: 'کاظمی',
  phoneNumbers: ['09120000101', '02188000000'],
});
const sara = Contract.read({ id: 'sara', firstName: 'Sara' });

// The first query is typed with Arabic letters against a Persian name, '021' matches a second
// number, and an empty query finds everybody.
test.each([
  ['كاظمي', ['reza']],
  ['۰۹۱۲', ['reza']],
  ['021', ['reza']],
  [' sar ', ['sara']],
  ['', ['reza', 'sara']],
  ['nobody', []],
])('a search for «%s» finds %j', (query, found) => {
  expect(findContacts([reza, sara], query).map(({ id }) => id)).toEqual(found);
});

test('an edit keeps the numbers that the form does not show, and writes digits that can be dialled', () => {
  const form = formOfContact(reza);
  expect(contactOfForm({ ...form, phone: '۰۹۱۳', email: ' ' }, reza)).toEqual({
    ...reza,
    phoneNumbers: ['0913', '02188000000'],
  });
  // Emptying the field drops the first number, so the second moves up into its place.
  expect(contactOfForm({ ...form, phone: '' }, reza).phoneNumbers).toEqual(['02188000000']);
});
