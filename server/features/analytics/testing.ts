// Ten people whose lives are easy to follow. Days ago; 0 is today.
import { newId } from '#core/model/ids.ts';
import { countCall } from '#server/http/calls.ts';
import { register } from '#server/people/people.ts';
import { countMade } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { coverFrom } from './coverage.ts';
import { hourOf } from './hours.ts';

export const tenPeople: readonly (readonly [
  name: string,
  joined: number,
  came: readonly number[],
  records: boolean,
])[] = [
  ['A', 160, [12, 5, 2], true],
  ['B', 138, [11], true],
  ['C', 110, [109, 6], true],
  ['D', 5, [5, 1], true],
  ['E', 3, [3], false],
  ['F', 1, [], false],
  ['G', 165, [60], true],
  ['H', 230, [155], true],
  ['I', 49, [13, 7, 1], true],
  ['J', 11, [10], true],
];

/** Just after midnight, so that it is over whenever the test runs. */
function daysAgo(days: number, now: number): Date {
  const date = new Date(now);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() - days);
}

/** Lets them live in a server. Their mobile numbers end with their place: 09350000000 and on. */
export function settleTen(db: Database, now = Date.now()) {
  db.transaction(() => {
    for (const [place, [firstName, joined, came, records]] of tenPeople.entries()) {
      const id = newId();
      const createdAt = daysAgo(joined, now).toISOString();
      const mobile = `0935000000${place}`;
      register(db, { id, mobile, firstName, lastName: null, role: 'member', source: null, createdAt });
      const call = { personId: id, method: 'POST', route: '/sync/push', status: 200, ms: 1, ip: '', device: '' };
      for (const ago of came) countCall(db, { ...call, at: daysAgo(ago, now), platform: 'web', version: '1.0.54' });
      if (records) countMade(db, id, 'transaction', daysAgo(came[0]!, now));
    }
    coverFrom(db, hourOf(daysAgo(400, now)) / 24);
  });
}
