/*
 * Checks when planned notifications fall due, with every time passed in, so no real clock is
 * involved. `ringing` replays a series of app starts against one plan, and the table compares the
 * starts that rang with the expected ones. The later tests call the planning functions directly,
 * for a clock set back, for families side by side and for putting off.
 */
import { expect, test } from 'vitest';
import {
  dueMoment,
  type HeldNotification,
  type PlannedNotification,
  replanned,
  tomorrowAt,
  withoutFuture,
} from './planned-notifications.ts';

/**
 * Text without a zone is read as local time, as the hours in `daily` are meant, so the results
 * hold in any time zone.
 */
const at = (text: string) => +new Date(`2026-${text}`);
const look = { kind: 'reminder.daily', title: '', body: '', link: '/' };
const daily: PlannedNotification = { ...look, id: 'evening', daily: '21:30' };
const once: PlannedNotification = { ...look, id: 'loan', at: at('12-31T09:00'), until: at('12-31T23:59') };

/** Opens the app at each of the times, which plans anew; gives when something rang. */
function ringing(wanted: PlannedNotification, times: readonly string[]) {
  // The plan is carried from one start to the next, as the device would keep it.
  let plan: readonly HeldNotification[] = [];
  return times.filter((time) => {
    plan = replanned(plan, 'own', [wanted], at(time));
    const moment = dueMoment(plan[0]!, at(time));
    // Marks the moment as told, as the notification clock does. `replanned` has to keep this mark,
    // or the start at 21:31 would repeat what rang at 21:30.
    if (moment !== undefined) plan = [{ ...plan[0]!, doneUntil: moment }];
    return moment !== undefined;
  });
}

// Each row gives its name, the wanted notification, the starts, and those of them that ring.
test.each<[string, PlannedNotification, string[], string[]]>([
  [
    'a daily one rings once an evening, however often the app is opened',
    daily,
    ['12-30T21:45', '12-31T08:00', '12-31T21:30', '12-31T21:31', '12-31T23:00', '01-01T00:10'],
    ['12-31T21:30'],
  ],
  [
    'it is not needed on an evening whose day is told already',
    { ...daily, notBefore: at('12-31T00:00') },
    ['12-30T08:00', '12-30T21:45', '12-31T21:45'],
    ['12-31T21:45'],
  ],
  [
    'after days of sleep only the latest evening counts',
    daily,
    ['12-20T10:00', '12-30T08:00', '12-30T08:01'],
    ['12-30T08:00'],
  ],
  [
    'one of tomorrow comes tomorrow',
    once,
    ['12-30T09:00', '12-30T22:00', '12-31T08:59', '12-31T09:00', '12-31T10:00'],
    ['12-31T09:00'],
  ],
  ['one that was slept through comes while it is true', once, ['12-30T09:00', '12-31T20:00'], ['12-31T20:00']],
  ['and not when it is over', once, ['12-30T09:00', '12-31T23:59:30'], []],
  ['what was over when it was planned is no news', once, ['12-31T09:01', '12-31T10:00'], []],
])('%s', (_case, wanted, times, rung) => {
  expect(ringing(wanted, times)).toEqual(rung);
});

test('what rang or was planned while the clock stood ahead rings on its own day', () => {
  // A mark from a year ahead would count the coming evenings as told; `withoutFuture` has to lift
  // it.
  const ahead = { ...replanned([], 'own', [daily], at('12-30T08:00'))[0]!, doneUntil: +new Date('2027-12-30T21:30') };
  const held = withoutFuture(ahead, at('12-30T12:00'));
  expect([at('12-30T21:29'), at('12-30T21:30')].map((now) => dueMoment(held, now))).toEqual([
    undefined,
    at('12-30T21:30'),
  ]);
});

test('a family plans anew without touching what others plan', () => {
  const others = replanned([], 'put-off', [once], at('12-30T09:00'));
  expect(replanned(others, 'own', [daily], 0).map(({ id }) => id)).toEqual(['loan', 'evening']);
  // Planning an empty list clears the family's own entries and leaves the others equal to what
  // they were.
  expect(replanned(replanned(others, 'own', [daily], 0), 'own', [], 0)).toEqual(others);
});

test('what is put off comes tomorrow at its own hour or at this one', () => {
  // The next day falls in 2027, which `at` cannot write.
  expect(tomorrowAt('08:30', at('12-31T23:00'))).toBe(+new Date('2027-01-01T08:30'));
  expect(tomorrowAt(undefined, at('12-30T17:05'))).toBe(at('12-31T17:05'));
});
