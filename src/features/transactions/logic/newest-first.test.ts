/*
 * Feeds one list after another through `updateNewestFirst`, handing each result to the next call,
 * and holds every step against a full sort.
 */
import { expect, test } from 'vitest';
import { Transaction } from '#core/model/records/transaction.ts';
import { nothingSorted, sortNewestFirst, updateNewestFirst } from './newest-first.ts';

const on = (id: string, tarikh: string | null) => Transaction.read({ id, tarikh });

test('the order follows every change of the list as if it had been sorted anew', () => {
  const [old, held, sent, undated] = [
    on('old', '2025-01-01T08:00'),
    // The same hour, once as the phone holds it and once as the server sends it.
    on('held', '2025-03-01T10:00'),
    on('sent', '2025-03-01T06:31Z'),
    on('undated', null),
  ];
  const moved = on('old', '2025-04-01T08:00');
  let order = nothingSorted;
  // Each list differs from the one before by a few rows: three come, `sent` joins, `old` gives way
  // to `moved` under the same id, then rows go until none is left.
  for (const list of [[undated, old, held], [undated, old, held, sent], [undated, moved, held, sent], [held], []]) {
    order = updateNewestFirst(order, list);
    expect(order.sorted).toEqual(sortNewestFirst(list));
  }
  // A time without an offset is read in the local zone. At +03:30, `held` is 06:30Z, a minute
  // before `sent`; in UTC the two would change places.
  expect(sortNewestFirst([undated, old, held, sent]).map(({ id }) => id)).toEqual(['sent', 'held', 'old', 'undated']);
});
