/*
 * Checks how answers about shared goals are read, and how members are sorted into savers and
 * invited before shares are counted.
 */
import { expect, test } from 'vitest';
import { activeMembers, pendingMembers, readMembers, readSharedGoals, sharesOf } from './shared-goals.ts';

test('a shared goal without its ids is left out, and nobody is further than all the way', () => {
  const items = [
    { hadafId: 'trip', memberId: 'm', onvan: 'Trip', status: 'accepted', pct: 130, savedRial: '5' },
    { hadafId: 'trip', status: 'accepted' },
    { hadafId: 'ring', memberId: 'n', status: 'ACCEPTED', pct: -5 },
  ];
  // The second item has no memberId and drops out. Percentages are held between 0 and 100, and a
  // status in capitals is not recognised, so it reads as 'other'.
  expect(readSharedGoals({ items })).toMatchObject([
    { onvan: 'Trip', status: 'accepted', pct: 100, savedRial: 5 },
    { status: 'other', pct: 0 },
  ]);
});

test('the shares are those of the people who save now', () => {
  const members = readMembers({
    members: [
      { id: 'me', role: 'owner', contributionRial: 300_000 },
      { id: 'her', status: 'accepted', contributionRial: 100_000 },
      { id: 'gone', status: 'left', contributionRial: 900_000 },
      { id: 'asked', status: 'pending' },
      { role: 'owner' },
    ],
  });
  expect(activeMembers(members).map(({ id }) => id)).toEqual(['me', 'her']);
  expect(pendingMembers(members).map(({ id }) => id)).toEqual(['asked']);
  // 300,000 of 400,000 is 0.75; the 900,000 of the one who left is not in the total.
  expect([...sharesOf(members)]).toEqual([
    ['me', 0.75],
    ['her', 0.25],
  ]);
  // With a total of 0 the map is empty, which avoids dividing by zero.
  expect(sharesOf(readMembers({ members: [{ id: 'me', role: 'owner' }] })).size).toBe(0);
});
