import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Reminder, ReminderDaily, ReminderPref } from '#core/model/records/reminder.ts';
import { momentOf, stateOf, withMoment } from './dated.ts';
import { monthStory, weekStory, yearStory } from './stories.ts';
import { type Habits, suggestReminders } from './suggestions.ts';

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
const habits: Habits = {
  recorded: Array(10).fill('2026-12-20T21:40'),
  reminders: [logging],
  preferences: ReminderPref.read({ dueDaysBefore: 3 }),
  plans: [],
  today,
};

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

test('stories are announced while they are news', () => {
  const tell = () => ({ headline: 'h', advice: 'a' });
  // 1 Dey 1405 is 22 December 2026, a Tuesday.
  const days = ['2026-12-21', '2026-12-22', '2026-12-24', '2026-12-25', '2026-12-26'];
  expect(days.map((day) => monthStory(`${day}T12:00`, '08:30', tell).length)).toEqual([0, 1, 1, 0, 0]);
  expect(days.map((day) => weekStory(`${day}T12:00`, '08:30', tell).length)).toEqual([0, 0, 0, 0, 1]);
  const year = (day: string, first: string) =>
    yearStory(first, `${day}T12:00`, '08:30', textsIn.en, () => true).map(({ id }) => id);
  expect(year('2026-12-23', '2025-12-22T10:00')).toEqual(['story anniversary 1405']);
  expect(year('2026-12-23', '2026-12-22T10:00')).toEqual([]);
  expect(year('2027-03-21', '2025-12-22T10:00')).toEqual(['story year 1406']);
});
