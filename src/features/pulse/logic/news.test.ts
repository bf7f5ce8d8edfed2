/*
 * Checks the rules for what is told or asked for: unusual expenses, moments sent to the phone, the
 * day's tasks, and what still waits without being a task. Most cases are table rows that change
 * one thing in a quiet starting state, so a failing row points at one rule. Times are counted in
 * whole days from a fixed now, which keeps the results independent of the clock.
 */
import { expect, test } from 'vitest';
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { Moment } from '#features/reports/index.ts';
import { momentToTell, type ToldMoments } from './moment-news.ts';
import { todayTasks, waitingAmong } from './today-tasks.ts';
import { isUnusual } from './unusual-expense.ts';

/**
 * Thirty equal amounts are just enough history: with one fewer, even 9e9 is expected to pass as
 * usual. The limit lies at five times the amount, 500,000, and includes it.
 */
const usual = Array<number>(30).fill(100_000);

test.each([
  [500_000, usual, true],
  [499_999, usual, false],
  [9e9, usual.slice(1), false],
])('an expense of %d', (amount, history, expected) => {
  expect(isUnusual(amount, history)).toBe(expected);
});

const day = 86_400_000;
const now = 1_000 * day;
/**
 * Nothing was told and the app was opened yesterday, so good news is welcome unless a row
 * overrides this.
 */
const quiet: ToldMoments = { keys: new Set(), times: [], goodTimes: [], lastOpen: now - day };
/**
 * The most important kind stands last, so a right answer needs sorting. "rhythm" is absent from
 * the order in moment-news.ts and is never picked.
 */
const moments = ['savingsRate', 'rhythm', 'spendUp', 'deficit'].map((kind) => ({ kind }) as Moment);
const good = moments.slice(0, 2);

test.each<[string, readonly Moment[], Partial<ToldMoments>, string | undefined]>([
  ['the most important', moments, {}, 'deficit'],
  ['each kind once a month', moments, { keys: new Set(['deficit:140510']) }, 'spendUp'],
  ['two in a week are enough', moments, { times: [now - 6 * day, now - day] }, undefined],
  ['a week later there is room again', moments, { times: [now - 8 * day, now - day] }, 'deficit'],
  ['good news for who looks', good, {}, 'savingsRate'],
  ['once a week', good, { goodTimes: [now - 2 * day] }, undefined],
  ['not for who stays away', good, { lastOpen: now - 8 * day }, undefined],
])('moments on the phone: %s', (_name, candidates, told, expected) => {
  // The month matters for the key: year 1405 and month 10 make "deficit:140510", the key one row
  // marks as told.
  expect(momentToTell(candidates, { ...quiet, ...told }, { year: 1405, month: 10 }, now)?.kind).toBe(expected);
});

test('three tasks at most, dues first, and what was put off makes room', () => {
  const due = (id: string, inDays: number, kind: 'chek' | 'recurring' = 'chek') =>
    ({ kind, id, title: id, date: now + inDays * day, flow: 'out', opens: `/${id}` }) as const;
  // Three dues fall away: "late" lies in the past, "rent" is of a kind without a page, and
  // "fourth" is more than three days ahead. The input order is mixed to show that "today" comes
  // before "third".
  const facts = {
    dues: [due('late', -1), due('third', 3), due('today', 0), due('rent', 1, 'recurring'), due('fourth', 4)],
    waitingMessages: 2,
    unknownSenders: 0,
    uncategorized: [{ id: 'a' }, { id: 'b' }],
    goalsBehind: [{ id: 'g', onvan: 'trip' }],
  };
  const kindsWithout = (putOff: readonly string[]) =>
    todayTasks({ ...facts, isPutOff: (id) => putOff.includes(id) }, now).map(({ title, kind }) => title ?? kind);
  expect(kindsWithout([])).toEqual(['today', 'third', 'smsImport']);
  // Tasks that were put off go before the list is cut to three, so the next one moves up.
  expect(kindsWithout(['sms'])).toEqual(['today', 'third', 'uncategorized']);
});

test.each<[string, Partial<DueEntry>, 'late' | 'today' | null]>([
  ['the rent of today', {}, 'today'],
  ['a reminder of today', { kind: 'reminder', flow: 'none' }, 'today'],
  ['the salary of today', { flow: 'in' }, null],
  ['a cheque that was put off until tomorrow', { kind: 'chek' }, null],
  ['the rent of yesterday', { date: now - day }, 'late'],
  ['what a tenant should have paid yesterday', { flow: 'in', date: now - day }, 'late'],
  ['a reminder of yesterday', { kind: 'reminder', flow: 'none', date: now - day }, null],
  ['the rent of tomorrow', { date: now + day }, null],
])('without a task, something waits: %s', (_name, more, expected) => {
  const due: DueEntry = { kind: 'recurring', id: 'x', title: '', date: now, flow: 'out', opens: '/x', ...more };
  // Matches the start of the id because dueTaskId ends it with the day number. Only the cheque row
  // is affected.
  const isPutOff = (id: string) => id.startsWith('due:chek:x');
  expect(waitingAmong({ dues: [due], isPutOff }, [], now)).toBe(expected);
  // A debt to a friend has no place among the dues.
  const debt = { kind: 'talab', day: dayNumber(now), whole: 5 } as const;
  // A debt of today turns null into "today" but never hides "late", which is decided first.
  expect(waitingAmong({ dues: [due], isPutOff }, [debt], now)).toBe(expected ?? 'today');
});
