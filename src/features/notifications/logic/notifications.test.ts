import { expect, test } from 'vitest';
import { decideNotification, readNotificationPreferences } from '#core/live/notification-preferences.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import { choiceOf, withChoice } from './choices.ts';
import { placesOf } from './places.ts';
import { withGroupedAmounts, withoutLeadingEmoji } from './wording.ts';

test.each<[string, object, string | undefined]>([
  ['aghsat.due', { aghsatId: 'a 1' }, '/app/aghsat/a%201'],
  ['chek.overdue', { chekId: 'c1', route: '/app/chek/c1?ask=bounced' }, '/app/chek/c1?ask=bounced'],
  ['reminder.due', { kind: 'talab', id: 't1' }, '/app/talab/t1'],
  ['reminder.due', { kind: 'unheard-of', id: 'x' }, '/app/reminders'],
  ['dong.expense', { dongId: 42 }, '/app/dong/42'],
  [
    'recurring.suggest',
    { categoryId: 'c', title: '', amountRial: 5 },
    '/app/recurring?suggestCategory=c&suggestAmount=5',
  ],
  ['hadaf.reached', { route: '{"odd":1}' }, undefined],
  ['never.heard', {}, undefined],
])('%s %o leads to %s', (event, payload, place) => {
  expect(placesOf(event, payload as Record<string, unknown>)[0]).toBe(place);
});

test('amounts get their marks; years, dates and phone numbers do not', () => {
  expect(withGroupedAmounts('مهر 1404 تا 1404/12/05: 1500000، 3 بار، 02191000000', 'fa')).toBe(
    'مهر 1404 تا 1404/12/05: 1٬500٬000، 3 بار، 02191000000',
  );
  expect(withoutLeadingEmoji('🔔  قسط 🏠 خانه')).toBe('قسط 🏠 خانه');
});

test('a group has one of its choices at a time, and a locked one stays in the list', () => {
  const groups = notificationGroups.map(({ code, events, inboxLocked }) => ({ code, events, inboxLocked }));
  const held = readNotificationPreferences({ groups });
  const group = (code: string) => held.groups.find((other) => other.code === code)!;
  const silent = withChoice(withChoice(held, 'chek', 'off'), 'chek', 'listOnly');
  expect([silent.mutedInbox, silent.mutedPush]).toEqual([[], ['chek']]);
  expect(decideNotification(silent, 'chek.due')).toMatchObject({ deliver: true, alert: false });
  expect(choiceOf(withChoice(held, 'amniat', 'off'), group('amniat'))).toBe('all');
  expect(decideNotification(withChoice(held, 'yadavar', 'off'), 'reminder.daily').alert).toBe(false);
});
