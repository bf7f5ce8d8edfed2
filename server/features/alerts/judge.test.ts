/*
 * Feeds series of values to begun and judge without a server and lists those at which an alert
 * rings. The state between two values is the alert that judge returned for the one before, so the
 * order and the times of a series matter. The alert begins at noon on 1 January with a value that
 * does not ring itself.
 */
import { expect, test } from 'vitest';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { begun, judge } from './judge.ts';

/**
 * Local time, because judge compares the local hour with nine in the morning.
 */
const at = (day: number, hour = 12) => +new Date(2027, 0, day, hour);

/** The values at which an alert rings that began on the first with 95. */
function ringing(alert: object, values: readonly (readonly [value: number, day: number, hour?: number])[], start = 95) {
  let held = begun(Hoshdar.read({ id: 'a', manba: 'daraei_gheymat', astane: '100', ...alert }), start, at(1));
  return values.flatMap(([value, day, hour]) => {
    // judge does not look at the switch itself; the caller has to skip an alert that rang its one
    // time.
    if (!held.faal) return [];
    const judged = judge(held, value, at(day, hour));
    held = judged.alert;
    return judged.rings ? [value] : [];
  });
}

/**
 * Crosses 100 on the second, stays above, falls two percent below on the fourth and crosses again
 * on the fifth.
 */
const week = [
  [100, 2],
  [103, 2, 13],
  [105, 3],
  [98, 4],
  [101, 5],
] as const;

// A change is measured from the value of the last ring: 100 is 5.3% above 95, then 105 is 5% above
// 100. The fall is measured from 95 throughout, so going from 105 to 98 does not count. Below 99
// is already met at the start with 95, so it rings after the value was back at 100.
test.each([
  ['reaches, once', { tekrar: 'yek_bar' }, [100]],
  ['reaches, every time', { tekrar: 'har_bar' }, [100, 101]],
  ['reaches, daily', { tekrar: 'roozane' }, [100, 105, 101]],
  ['rises by 5 %', { shart: 'roshd', astane: '5' }, [100, 105]],
  ['falls by 5 %', { shart: 'oft', astane: '5' }, []],
  ['drops below', { shart: 'kamtar', astane: '99' }, [98]],
])('an alert that %s', (_name, alert, rings) => {
  expect(ringing(alert, week)).toEqual(rings);
});

test('what was true when the alert was set is no news until it comes again', () => {
  expect(
    ringing(
      {},
      [
        [130, 2],
        [90, 2, 13],
        [110, 2, 14],
      ],
      120,
    ),
  ).toEqual([110]);
  // Told every day, it is told from the next morning on.
  const daily = [
    [120, 1, 20],
    [121, 2, 3],
    [122, 2, 9],
    [123, 2, 21],
  ] as const;
  // On the first evening it is the same day, at three it is before nine, and at 21 it was told
  // already.
  expect(ringing({ tekrar: 'roozane' }, daily, 120)).toEqual([122]);
});

test('a price that trembles around its threshold rings once; a balance is back as soon as it is', () => {
  const trembling = [
    [100, 2],
    [99.5, 2],
    [100.2, 2],
    [99, 2],
    [100, 2],
  ] as const;
  // 99.5 is half a percent away and not back yet; 99 is exactly one percent away, so the next 100
  // rings again.
  expect(ringing({}, trembling)).toEqual([100, 100]);
  expect(ringing({ manba: 'hesab_mojodi' }, trembling)).toEqual([100, 100.2, 100]);
});

test('what begins anew with the month is not compared with the month before', () => {
  // The new month sets the base to 0, then 40 replaces it because nothing can be a share of 0.
  // From 40 to 70 is 75% more, while against the 100 of the old month it would be a fall.
  const spending = { manba: 'kharj_daste', shart: 'roshd', astane: '50' };
  // 21 January begins a Persian month.
  expect(
    ringing(spending, [
      [100, 20],
      [0, 21],
      [40, 21, 13],
      [70, 22],
    ]),
  ).toEqual([70]);
  // The rent that is booked on the first costs as much as last month's.
  const rent = [
    [150, 20],
    [150, 21],
    [160, 22],
  ] as const;
  expect(ringing({ manba: 'kharj_daste' }, rent)).toEqual([150, 150]);
  const lessAgain = [
    [0, 21],
    [60, 22],
    [40, 22, 13],
  ] as const;
  // The 0 of the new month is met silently, 60 is back above 50, and the drop to 40 is news.
  expect(ringing({ manba: 'kharj_daste', shart: 'kamtar', astane: '50' }, lessAgain)).toEqual([40]);
});
