/*
 * Checks the exported table through its rows, with reports read from sparse objects so that each
 * case states only the figures it is about. Every row is section, metric, this period, the earlier
 * one and the change, and the overview alone gives six. Other reports add theirs behind it, so the
 * last row belongs to the report just added. Durations are checked on their own at the end.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { coveringWriter } from '#core/model/money-writer.ts';
import { exportTableOf, type ReportsAtHand } from './export-table.ts';
import { durationText } from './figure-text.ts';
import { Activity, Funnel, Overview, Revenue, Support } from './reports.ts';

const period = { from: '2026-12-24', to: '2026-12-30', grain: 'day', compareFrom: null } as const;
const writing = { t: textsIn.en, language: 'en', money: coveringWriter } as const;
const overview = Overview.read({ activeUsers: { value: 5, previous: 4, deltaPct: 25 }, newUsers: { value: 3 } });
const rowsOf = (more: Partial<ReportsAtHand> = {}) => exportTableOf({ overview, ...more }, period, writing).rows;

test('the table holds what is at hand, and never compares the median with the slowest', () => {
  expect(rowsOf()).toHaveLength(6);
  // No percentage came with this figure, and as it is above zero its change reads New.
  expect(rowsOf()[1]).toEqual(['Pulse', 'New users', '3', '0', 'New']);
  expect(rowsOf()[2]).toEqual(['Pulse', 'Active users', '5', '4', '+25%']);
  const funnel = Funnel.read({ steps: [{ key: 'opened', count: 2, pct: 66.7 }] });
  expect(rowsOf({ funnel }).at(-1)).toEqual(['From signup to use', 'Opened the app', '2 (67%)', '-', '-']);
  const reply = (times: object) =>
    rowsOf({ support: Support.read(times) })
      .find(([, name]) => name === 'To first reply')!
      .slice(2);
  expect(reply({ firstResponseP50Min: 12, firstResponseP90Min: 95 })).toEqual([
    '12 min, p90: 1 h and 35 min',
    '-',
    '-',
  ]);
  expect(reply({})).toEqual(['—', '-', '-']);
  // Activity adds four rows to the six; the three about money and transactions come only once
  // their coverage has a first day.
  expect(rowsOf({ activity: Activity.read({}) })).toHaveLength(10);
  expect(rowsOf({ activity: Activity.read({ moneyCoverageFrom: '2026-01-01' }) })).toHaveLength(13);
  const plans = [{ code: 'free', isDefault: true }, { code: 'year' }];
  expect(rowsOf({ revenue: Revenue.read({ plans }) }).at(-1)![1]).toBe('year — Subscriptions are live');
});

test('a time is told as one would say it', () => {
  const cases = [
    [0, '0 min'],
    [59.4, '59 min'],
    [59.5, '1 h'],
    [90, '1 h and 30 min'],
    [1439, '23 h and 59 min'],
    [1465, '1 day'],
    [1500, '1 day and 1 h'],
    [2880, '2 days'],
  ] as const;
  // Minutes are rounded before they are split: 59.5 becomes 60 and so 1 h. From a day on the
  // minutes are left out, so 1465, a day and 25 minutes, is just 1 day.
  for (const [minutes, text] of cases) expect(durationText(minutes, textsIn.en)).toBe(text);
});
