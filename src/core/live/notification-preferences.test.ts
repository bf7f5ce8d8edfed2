/*
 * Checks when a notification may interrupt, starting from raw documents, so that the reader's
 * defaults and its handling of odd values are covered as well. Each table row changes the shared
 * groups' document, picks a kind and a clock time, and names the expected alert and reason. The
 * last test covers the phone's own news, which has no group.
 */
import { expect, test } from 'vitest';
import { decideNotification, mayPhoneRing, readNotificationPreferences } from './notification-preferences.ts';

const preferences = (more: object) =>
  readNotificationPreferences({
    groups: [
      { code: 'budget', events: ['budget.exceeded'] },
      { code: 'monitor', audience: 'operator', events: ['monitor.alert'] },
      { code: 'security', inboxLocked: true, events: ['security.login'] },
    ],
    ...more,
  });
/**
 * Without a zone suffix the text is read as local time, which is also what the quiet hours are
 * compared with.
 */
const at = (clock: string) => new Date(`2026-03-21T${clock}:00`);

// Quiet hours include their start and exclude their end. From 22:00 to 07:00 is 1320 to 420
// minutes, so 06:59 (419) is quiet and 07:00 (420) is not. "9:00" lacks a digit and "24:00" is out
// of range, so neither sets any quiet hours.
test.each([
  ['an unknown kind', {}, 'new.kind', '12:00', true, 'unknown_event'],
  ['an operator group whatever is muted', { mutedPush: ['monitor'] }, 'monitor.alert', '12:00', true, 'operator'],
  ['a group muted in the inbox', { mutedInbox: ['budget'] }, 'budget.exceeded', '12:00', false, 'inbox_muted'],
  ['a locked group muted in the inbox', { mutedInbox: ['security'] }, 'security.login', '12:00', true, ''],
  ['push turned off', { pushEnabled: false }, 'budget.exceeded', '12:00', false, 'push_off'],
  ['push given as a text', { pushEnabled: 'false' }, 'budget.exceeded', '12:00', true, ''],
  ['a group muted for push', { mutedPush: ['budget'] }, 'budget.exceeded', '12:00', false, 'group_muted'],
  ['the night', { quietFrom: '22:00', quietTo: '07:00' }, 'budget.exceeded', '06:59', false, 'quiet_hours'],
  ['the morning after', { quietFrom: '22:00', quietTo: '07:00' }, 'budget.exceeded', '07:00', true, ''],
  [
    'the start of a rest at noon',
    { quietFrom: '12:00', quietTo: '14:00' },
    'budget.exceeded',
    '12:00',
    false,
    'quiet_hours',
  ],
  ['hours that are no hours', { quietFrom: '9:00', quietTo: '24:00' }, 'budget.exceeded', '12:00', true, ''],
])('%s', (_, more, kind, clock, alert, reason) => {
  expect(decideNotification(preferences(more), kind, at(clock))).toMatchObject({ alert, reason });
});

test('at night and while notifications are off, messages of the bank do not light up the phone either', () => {
  const night = { quietFrom: '22:00', quietTo: '07:00' };
  expect(['23:00', '07:00'].map((clock) => mayPhoneRing(preferences(night), at(clock)))).toEqual([false, true]);
  expect(mayPhoneRing(preferences({ pushEnabled: false }), at('12:00'))).toBe(false);
});
