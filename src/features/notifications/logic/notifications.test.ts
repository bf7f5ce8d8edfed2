/*
 * Pins down what the notification logic gives for plain payloads, without a screen or a network:
 * where a tap leads, how a text reads, what a choice does to the preferences and which answers a
 * due offers. The two tables run each row's event and payload through one function and compare the
 * outcome with the row's last entry. The preferences are built from the app's own list of groups,
 * so the group codes used here have to exist there.
 */
import { expect, test } from 'vitest';
import { decideNotification, readNotificationPreferences } from '#core/live/notification-preferences.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import { choiceOf, withChoice } from './choices.ts';
import { answersToDue } from './due-answers.ts';
import { placesOf } from './places.ts';
import { withGroupedAmounts, withoutLeadingEmoji } from './wording.ts';

// A route in the payload goes before the place made from the kind, ids are escaped ('a 1' becomes
// a%201), and a due of an unknown kind leads to the reminders. A route that starts with a brace is
// dropped, which leaves hadaf.reached without any place.
test.each<[string, object, string | undefined]>([
  ['aghsat.due', { aghsatId: 'a 1' }, '/app/aghsat/a%201'],
  ['chek.overdue', { chekId: 'c1', route: '/app/chek/c1?ask=bounced' }, '/app/chek/c1?ask=bounced'],
  ['reminder.due', { kind: 'talab', id: 't1' }, '/app/talab/t1'],
  ['reminder.due', { kind: 'unheard-of', id: 'x' }, '/app/reminders'],
  ['dong.expense', { dongId: 42 }, '/app/dong/42'],
  ['building.payment', { buildingId: 'b1', transactionId: 't1' }, '/app/buildings/b1?shares=t1'],
  ['building.payment', { buildingId: 'b1' }, '/app/buildings/b1'],
  [
    'recurring.suggest',
    { categoryId: 'c', title: '', amountRial: 5 },
    '/app/recurring?suggestCategory=c&suggestAmount=5',
  ],
  ['hadaf.reached', { route: '{"odd":1}' }, undefined],
  ['never.heard', {}, undefined],
])('%s %o leads to %s', (event, payload, place) => {
  // Only the best place is compared. An empty list has no first entry, hence the undefined in the
  // last two rows.
  expect(placesOf(event, payload as Record<string, unknown>)[0]).toBe(place);
});

test('amounts get their marks; years, dates and phone numbers do not', () => {
  // 1404 passes for a year, the date is matched as one piece with its slashes, the phone number
  // begins with 0, and 3 is shorter than four digits. Only 1500000 is left to be grouped.
  expect(withGroupedAmounts('مهر 1404 تا 1404/12/05: 1500000، 3 بار، 02191000000', 'fa')).toBe(
    'مهر 1404 تا 1404/12/05: 1٬500٬000، 3 بار، 02191000000',
  );
  expect(withoutLeadingEmoji('🔔  قسط 🏠 خانه')).toBe('قسط 🏠 خانه');
});

test('a group has one of its choices at a time, and a locked one stays in the list', () => {
  const groups = notificationGroups.map(({ code, events, inboxLocked }) => ({ code, events, inboxLocked }));
  const held = readNotificationPreferences({ groups });
  const group = (code: string) => held.groups.find((other) => other.code === code)!;
  // The second choice has to undo the first: the inbox is no longer muted, and chek stands in
  // mutedPush once, not twice.
  const silent = withChoice(withChoice(held, 'chek', 'off'), 'chek', 'listOnly');
  expect([silent.mutedInbox, silent.mutedPush]).toEqual([[], ['chek']]);
  expect(decideNotification(silent, 'chek.due')).toMatchObject({ deliver: true, alert: false });
  // Turning off the locked group leaves its choice at 'all'.
  expect(choiceOf(withChoice(held, 'amniat', 'off'), group('amniat'))).toBe('all');
  expect(decideNotification(withChoice(held, 'yadavar', 'off'), 'reminder.daily').alert).toBe(false);
});

/**
 * Takes the English text of each label and keeps the order of the answers. An undefined route is
 * the snooze, which opens nothing.
 */
const routesOf = (event: string, payload: object) =>
  answersToDue(event, payload as Record<string, unknown>).map(({ label, route }) => [label[1], route]);

// A chek.overdue without daysLeft counts as -1, so it gets the late answers, and its dueDate stays
// out of the link because a chek has only one due. The text '3' is read as a number, so that
// recurring one is not late. A late talab is 'Received' only when the flow is in. The kind
// building has no answers of its own: even when late it offers pay and snooze, and pay takes the
// payload's route.
test.each<[string, object, unknown]>([
  [
    'chek.overdue',
    { chekId: 'c1', dueDate: '2026-03-20' },
    [
      ['Cleared', '/app/chek/c1?pay=1'],
      ['Bounced', '/app/chek/c1?ask=bounced'],
      ['Not yet', '/app/chek/c1?ask=not_yet'],
    ],
  ],
  [
    'aghsat.due',
    { kind: 'aghsat', id: 'a 1', daysLeft: -2, dueDate: '2026-03-20' },
    [
      ['Paid', '/app/aghsat/a%201?pay=1&due=2026-03-20'],
      ['Not yet', '/app/aghsat/a%201?ask=not_yet&due=2026-03-20'],
      ['Remind me tomorrow', undefined],
    ],
  ],
  [
    'reminder.due',
    { kind: 'recurring', id: 'r1', daysLeft: '3', dueDate: '2026-03-20' },
    [
      ['Paid', '/app/recurring?rule=r1&ask=paid&due=2026-03-20'],
      ['Remind me tomorrow', undefined],
    ],
  ],
  [
    'reminder.due',
    { kind: 'talab', id: 't1', daysLeft: -1, flow: 'out' },
    [
      ['Paid', '/app/talab/t1?ask=paid'],
      ['Not yet', '/app/talab/t1?ask=not_yet'],
      ['Remind me tomorrow', undefined],
    ],
  ],
  [
    'reminder.due',
    { kind: 'talab', id: 't1', daysLeft: -1, flow: 'in' },
    [
      ['Received', '/app/talab/t1?ask=paid'],
      ['Not yet', '/app/talab/t1?ask=not_yet'],
      ['Remind me tomorrow', undefined],
    ],
  ],
  [
    'reminder.due',
    { kind: 'building', id: 'b1', daysLeft: -1, route: '/app/buildings/b1' },
    [
      ['Paid', '/app/buildings/b1'],
      ['Remind me tomorrow', undefined],
    ],
  ],
  ['chek.due', {}, []],
  ['budget.exceeded', { kind: 'chek', id: 'c1' }, []],
])('what %s offers for %o', (event, payload, expected) => {
  expect(routesOf(event, payload)).toEqual(expected);
});
