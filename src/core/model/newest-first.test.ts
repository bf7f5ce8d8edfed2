/*
 * Checks that sorting and later exchanges lead to the same order: newest first, undated last,
 * equal moments in order of arrival. The exchange cases start from the same sorted four entries
 * and compare ids only.
 */
import { expect, test } from 'vitest';
import { type Exchange, exchangeEntries, sortNewestFirst } from './newest-first.ts';

const on = (id: string, tarikh: string | null) => ({ id, tarikh });
const ids = (entries: readonly { readonly id: string }[]) => entries.map(({ id }) => id);

const old = on('old', '2025-01-01T08:00');
// The same hour, once as the phone holds it and once as the server sends it.
const held = on('held', '2025-03-01T10:00');
/**
 * A date without a zone is read as local time. At UTC+3:30 the held one is 06:30Z, a minute before
 * this one; the expected orders need a zone where it falls earlier.
 */
const sent = on('sent', '2025-03-01T06:31Z');
const undated = on('undated', null);

test('the newest come first and the undated last, whichever way their dates are written', () => {
  expect(ids(sortNewestFirst([undated, old, held, sent]))).toEqual(['sent', 'held', 'old', 'undated']);
});

// The twin lands behind the entry it equals, as an insertion goes past all that are as new. An
// edit that keeps its moment replaces the entry in place, and two undated ones count as equal.
// Several exchanges run in turn, so 'last' finds 'moved' already there.
test.each<[what: string, exchanges: Exchange<typeof old>[], order: string[]]>([
  ['a new one', [[undefined, on('new', '2025-02-01T08:00')]], ['sent', 'held', 'new', 'old', 'undated']],
  ['one of the same moment', [[undefined, on('twin', sent.tarikh)]], ['sent', 'twin', 'held', 'old', 'undated']],
  ['a moved one', [[old, on('moved', '2025-04-01T08:00')]], ['moved', 'sent', 'held', 'undated']],
  ['one that stays where it was', [[undated, on('edited', null)]], ['sent', 'held', 'old', 'edited']],
  [
    'several at once',
    [
      [sent, null],
      [old, on('moved', null)],
      [undefined, on('last', null)],
    ],
    ['held', 'undated', 'moved', 'last'],
  ],
])('%s finds its place', (_, exchanges, order) => {
  // The entry to be replaced is found by identity, not by id, which works because sorting hands
  // back the same objects.
  expect(ids(exchangeEntries(sortNewestFirst([undated, old, held, sent]), exchanges))).toEqual(order);
});
