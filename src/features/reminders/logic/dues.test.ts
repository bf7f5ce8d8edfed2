/*
 * Checks how many dues one reminder yields at 08:00 on 30 December 2026.
 */
import { expect, test } from 'vitest';
import { Reminder } from '#core/model/records/reminder.ts';
import { duesOfReminder } from './dues.ts';

// Days are compared, not hours: 01:00 today still gives one entry, 23:00 yesterday gives none.
test.each([
  ['today, its hour past', { at: '2026-12-30T01:00' }, 1],
  ['yesterday', { at: '2026-12-29T23:00' }, 0],
  ['switched off', { at: '2026-12-31T10:00', active: false }, 0],
  ['done', { at: '2026-12-31T10:00', doneAt: '2026-12-30' }, 0],
  ['without a time', {}, 0],
])('a reminder that is %s', (_case, more, count) => {
  expect(duesOfReminder(Reminder.read({ id: 'r', ...more }), '2026-12-30T08:00')).toHaveLength(count);
});
