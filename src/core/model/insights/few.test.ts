/*
 * Plays a person who opens the app once a day and checks what toldToday picks. Each day lookFor
 * asks once, marks the answers as seen one by one, and after each mark expects the same codes
 * again. What was seen stays in its map, so the next day treats it as known; the tests compare the
 * codes day by day.
 */
import { expect, test } from 'vitest';
import { startOfDay } from '../day-number.ts';
import { toldToday } from './few.ts';
import type { Insight } from './insight.ts';

const today = startOfDay('2026-12-31T12:00');
const found = (code: string, tier: number) => ({ insight: { code, tier } as Insight });

/** Looks at home on so many days, and sees all that is there. */
function lookFor(days: number, offered: readonly ReturnType<typeof found>[]): readonly (readonly string[])[] {
  // Keyed by the object itself, so the same offered objects must serve for all the days.
  const seen = new Map<unknown, number>();
  const heard = () => offered.flatMap((one) => (seen.has(one) ? { code: one.insight.code, at: seen.get(one)! } : []));
  return Array.from({ length: days }, (_, index) => {
    const now = +startOfDay(today, index) + 3_600_000;
    const told = () => toldToday(offered, (one) => seen.get(one), heard(), now);
    const first = told();
    const codes = first.map(({ insight }) => insight.code);
    for (const one of first) {
      if (!seen.has(one)) seen.set(one, now);
      // Whoever has seen one of them finds the same ones, and no others.
      expect(told().map(({ insight }) => insight.code)).toEqual(codes);
    }
    return codes;
  });
}

test('three new ones a day, the strongest first, and the others on the days after', () => {
  const offered = [found('e', 6), found('a', 1), found('d', 5), found('b', 2), found('c', 3)];
  // On the second day c weighs 3 + 20 and falls behind d and e, while a and b, at tiers 1 and 2,
  // keep their weight.
  expect(lookFor(2, offered)).toEqual([
    ['a', 'b', 'c'],
    ['a', 'b', 'd', 'e', 'c'],
  ]);
});

test('one of a subject; the next one once the first is known, unless that one is serious', () => {
  expect(lookFor(2, [found('spend.up', 3), found('spend.creeping', 5)])).toEqual([['spend.up'], ['spend.creeping']]);
  expect(lookFor(2, [found('cash.runway', 1), found('salary.arrived', 3)])).toEqual([['cash.runway'], ['cash.runway']]);
});

test('what nobody has heard of goes before the same about another record', () => {
  const budgets = [1, 2, 3, 4].map((id) => ({ insight: { ...found('goal.off_track', 3).insight, dedupKey: `${id}` } }));
  // Three goals fill the first day. On the second, rent weighs 5 and the fourth goal 3 + 10.
  expect(lookFor(2, [...budgets, found('rent', 5)])[1]?.slice(0, 2)).toEqual(['rent', 'goal.off_track']);
});
