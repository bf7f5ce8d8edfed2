/*
 * Turns small sets of records into period figures, judges them, and compares the chapters,
 * sentences and day counts that follow with values worked out by hand. Commitments take a shorter
 * path: they are built directly and sorted against a period. The cases share the fixture's records
 * and its today, noon of 9 Dey 1405, so changing either one shifts expected values in several
 * tests.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { expenseMiscCategoryId } from '#core/model/misc-category.ts';
import { chaptersOf, chapterText, type MonthChapter } from './chapters.ts';
import { burdenOf, type Commitment, commitmentsIn, missedApart } from './commitments.ts';
import { type PeriodChoice, periodOf } from './period.ts';
import { figuresOfPeriod } from './period-figures.ts';
import { amountOf, judged, on, records, today, wording } from './testing.ts';

/**
 * The same moment sets the period, its figures and the facts that judge them, so overriding it
 * moves all three together. Offset 0 is the period around that moment, -1 the one before.
 */
const figuresOf = (kind: PeriodChoice['kind'], offset = 0, transactions = records, at = today) =>
  judged(figuresOfPeriod(transactions, amountOf, periodOf({ kind, offset }, at), at), transactions, at);

/**
 * A run of quiet months shrinks to its length, so a bare 8 means eight months, not month 8. Other
 * chapters show month number and role, with an exclamation mark when isTold is set.
 */
const told = (...figures: Parameters<typeof figuresOf>) =>
  chaptersOf(figuresOf(...figures)).map((chapter) =>
    chapter.kind === 'quiet'
      ? chapter.months.length
      : `${chapter.month.month} ${chapter.role}${chapter.isTold ? '!' : ''}`,
  );

test('quiet months in a row are one entry; a month is special only among others, and current only today', () => {
  expect(told('yearToDate')).toEqual([8, '9 peak!', '10 current!']);
  // A finished month alone is neither the best nor the current one.
  expect(told('month', -1)).toEqual(['9 ordinary!']);
  expect(told('last3', 0, records, +jalaliToDate(1405, 10, 1))).toEqual(['8 ordinary', '9 ordinary!', '10 current!']);
  expect(told('week')).toEqual(['10 ordinary!']);
  // One quiet month keeps its line.
  const spring = [on(5, 1, 'نان', -2e6), on(3, 1, 'نان', -1e6)];
  expect(told('last6', 0, spring, +jalaliToDate(1405, 6, 9))).toEqual([
    2,
    '3 ordinary',
    '4 ordinary',
    '5 peak!',
    '6 current',
  ]);
  // A month that moved money without spending any is not said to have no transactions.
  const saved = [...records, on(4, 3, 'طلا', -5e6)];
  expect(told('yearToDate', 0, saved)).toEqual([3, '4 ordinary', 4, '9 peak!', '10 current!']);
  // Nor is another one the dearest beside a month whose sum holds more, if only for gold.
  const invested = [...records, on(4, 3, 'طلا', -90e6)];
  // The 90M tomans of month 4 exceed the 32M of Azar, so Azar loses its peak, yet month 4 does not
  // gain it.
  expect(told('yearToDate', 0, invested)).toEqual([3, '4 ordinary', 4, '9 ordinary', '10 current!']);
});

test('nobody is told what a running month leaves, before payday or after it', () => {
  const textOf = (...figures: Parameters<typeof figuresOf>) => {
    const found = figuresOf(...figures);
    return chapterText(chaptersOf(found).at(-1) as MonthChapter, found, wording);
  };
  // Rent is the larger sum in Dey at 20M tomans, but it does not count as everyday, so the
  // supermarket leads with 4M.
  expect(textOf('yearToDate')).toBe('Current month; still going on. Your largest everyday expense was “سوپرمارکت”.');
  expect(textOf('week')).toBe('Your largest everyday expense was “سوپرمارکت”.');
  // What nobody filed has no name to tell.
  const unfiled = records.map((one) => ({ ...one, categoryId: expenseMiscCategoryId }));
  expect(textOf('month', 0, unfiled)).toBe('Current month; still going on.');
  const paid = [on(10, 8, 'حقوق', 70e6), ...records];
  expect(textOf('month', 0, paid)).toContain('still going on');
});

const due = (month: number, day: number, more: Partial<Commitment> = {}): Commitment => ({
  kind: 'chek',
  id: `${month}/${day}`,
  title: '',
  date: jalaliToDate(1405, month, day),
  rials: 10,
  flow: 'out',
  isDone: false,
  opens: '/app/chek',
  ...more,
});

test('what fell due in the past is missed, never ahead, and what comes in is no burden', () => {
  const all = [
    due(11, 5, { flow: 'in' }),
    due(10, 9),
    due(10, 8),
    due(8, 15),
    due(10, 2, { isDone: true }),
    due(12, 1),
  ];
  const sorted = (choice: PeriodChoice) => {
    const { done, missed, ahead } = commitmentsIn(periodOf(choice, today), all, today);
    return [done, missed, ahead].map((found) => found.map(({ id }) => id));
  };
  // An entry dated today is still ahead although noon has come, so days are compared, not moments.
  // Ahead reaches past the end of the month to 11/5 but not to 12/1, and comes out by date
  // although 11/5 stands first in the input.
  expect(sorted({ kind: 'month', offset: 0 })).toEqual([['10/2'], ['10/8'], ['10/9', '11/5']]);
  expect(sorted({ kind: 'month', offset: -2 })).toEqual([[], ['8/15'], []]);
  // Mehr is followed by Aban, whose unpaid cheque is late by now.
  expect(sorted({ kind: 'month', offset: -3 })).toEqual([[], [], []]);
  // An unknown sum still counts as a burden but adds nothing to the rials; the incoming entry is
  // left out of both.
  expect(burdenOf([due(10, 9), due(10, 10, { rials: null }), due(11, 5, { flow: 'in' })])).toEqual({
    count: 2,
    rials: 10,
  });
});

test('days without a note count since the household came, and are no late payments', () => {
  // Somebody entered an old loan with what was paid of it long ago.
  const withLoan = [...records, on(3, 1, 'وام', -2e6)];
  const wroteOn = (...[kind, offset]: Parameters<typeof figuresOf>) => figuresOf(kind, offset, withLoan).says.wroteOn;
  // The household came on 5 Azar, today is 9 Dey.
  expect(wroteOn('yearToDate')).toEqual({ written: 9, days: 35 });
  // From 5 to 30 Azar are 26 days, with records on the 5th, 8th, 20th and 28th. The 9 days of Dey
  // bring the year to 35.
  expect(wroteOn('month', -1)).toEqual({ written: 4, days: 26 });
  expect(wroteOn('week')).toEqual({ written: 4, days: 5 });
  expect(wroteOn('month', -2)).toBeNull();
  const [unwritten, late, awaited] = [
    due(10, 1, { kind: 'logging', flow: 'none' }),
    due(10, 2),
    due(10, 3, { flow: 'in' }),
  ];
  expect(missedApart({ missed: [unwritten, late, awaited] })).toEqual({
    late: [late],
    awaited: [awaited],
    unwritten: [unwritten],
  });
});
