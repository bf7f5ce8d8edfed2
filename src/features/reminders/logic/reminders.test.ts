/*
 * Checks the moving of dated reminders and the suggestions drawn from a person's habits. The
 * suggestion cases share one set of habits and each replaces just the parts it is about, so a
 * change to the shared values touches several cases.
 */
import { expect, test } from 'vitest';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Reminder, ReminderDaily, ReminderPref } from '#core/model/records/reminder.ts';
import { momentOf, stateOf, withMoment } from './dated.ts';
import { type Habits, suggestReminders } from './suggestions.ts';

// Moved to 6 January, after now, the reminder loses doneAt and is active. Moved to 2 December,
// still before now, it stays done.
test('another day keeps the time, and what has rung rings again', () => {
  const rung = Reminder.read({ id: 'r', at: '2026-12-01T10:15:00', doneAt: '2026-12-01T10:15:00' });
  const now = +new Date('2026-12-30T12:00');
  const moved = withMoment(rung, momentOf(new Date('2027-01-06T00:00'), '10:15'), now);
  expect([new Date(moved.at!), stateOf(moved)]).toEqual([new Date('2027-01-06T10:15'), 'active']);
  expect(stateOf(withMoment(rung, new Date('2026-12-02T10:15'), now))).toBe('done');
});

const today = '2026-12-30T12:00';
const logging = ReminderDaily.read({ id: 'log', kind: 'tx_log', timeOfDay: '09:00' });
const dues = ReminderDaily.read({ id: 'due', kind: 'due', active: false });
const loan = Aghsat.read({
  id: 'a',
  mablaghKol: '1200',
  aghsatBanki: { teadadAghsat: 12, mablahgEachAghsat: '100', tarikhShoroGhest: '2026-10-01T00:00' },
});
/**
 * Ten records at 21:40 against a reminder at 09:00 are 12 hours apart, enough for a suggestion.
 * Three days of notice keep the dueLead suggestion out of these cases.
 */
const habits: Habits = {
  recorded: Array(10).fill('2026-12-20T21:40'),
  reminders: [logging],
  preferences: ReminderPref.read({ dueDaysBefore: 3 }),
  plans: [],
  today,
};

// For the midnight case, hours 23 and 0 differ by 23, but round the clock by 1, which is too near
// to suggest a change.
test.each<[string, Partial<Habits>, string[]]>([
  ['ten in the evening', {}, ['logHour:log']],
  ['nine are too few', { recorded: Array(9).fill('2026-12-20T21:40') }, []],
  [
    'midnight is near to 23',
    { recorded: Array(10).fill('2026-12-20T23:40'), reminders: [{ ...logging, timeOfDay: '00:10' }] },
    [],
  ],
  ['dues are silent and there is a loan', { reminders: [dues], plans: [loan] }, ['enableDue:due']],
  ['dues are silent and nothing is owed', { reminders: [dues] }, []],
])('suggests: %s', (_case, part, ids) => {
  expect(suggestReminders({ ...habits, ...part }).map(({ id }) => id)).toEqual(ids);
});
