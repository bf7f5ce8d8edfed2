/*
 * Checks the figures of reports together with the sentences made from them, from the choice of a
 * period to the next steps. Most tests build a list of records, turn it into judged figures for
 * one period through a shared helper, and hand these to the function under test. Records are
 * written in toman while the figures hold rials, ten times as many, and the texts show toman
 * again. The expected values depend on a fixed today, 9 Dey 1405, so moving that day or changing
 * the shared records changes many of them.
 */
import { expect, test } from 'vitest';
import type { StoryRangeKind } from '#core/model/enums.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { categoryGroupTexts } from '#features/transactions/index.ts';
import { categorySpikeOf } from './category-changes.ts';
import { chaptersOf } from './chapters.ts';
import { explainHabits, spendingHabitsOf } from './habits.ts';
import { momentRows, momentText } from './moment-texts.ts';
import { momentsOf } from './moments.ts';
import { moneyMixSentence, tenthsOf } from './money-mix.ts';
import { biggestDayOf, monthReportOf } from './month-report.ts';
import { nextSteps } from './next-steps.ts';
import { choiceOfLink, daysAfter, periodCaption, periodOf } from './period.ts';
import { figuresOfPeriod } from './period-figures.ts';
import { besidesIncome, besidesSpent, spentSentence } from './spent-sentence.ts';
import { amountOf, factsOf, judged, on, records, today, wording } from './testing.ts';
import { yearbookOf } from './yearbook.ts';

/**
 * Offset 0 is the period that holds today and negative ones lie before it. The list goes in twice,
 * for the figures and for judging them, and both have to be the same records.
 */
const figures = (kind: StoryRangeKind, offset = 0, list = records) =>
  judged(figuresOfPeriod(list, amountOf, periodOf({ kind, offset }, today), today), list);

// Ten months before Dey 1405 is Esfand 1404, so the offset has to carry over the turn of the year.
// The offset of -4 does not move the last three months: they still end with Dey.
test.each([
  ['week', 0, [5, 11], 'هفته‌ی ۵–۱۱ دی'],
  ['week', -1, [28, 4], 'هفته‌ی ۲۸ آذر – ۴ دی'],
  ['month', -10, [1, 29], 'اسفند ۱۴۰۴'],
  ['last3', -4, [1, 30], 'آبان ۱۴۰۵ تا دی ۱۴۰۵'],
  ['yearToDate', 0, [1, 30], 'فروردین ۱۴۰۵ تا دی ۱۴۰۵'],
] as const)('%s, %i back', (kind, offset, days, caption) => {
  const period = periodOf({ kind, offset }, today);
  // Only the days are compared here; that month and year are right shows in the caption.
  expect([period.start.day, period.end.day]).toEqual(days);
  expect(periodCaption(period, 'fa')).toBe(caption);
});

test('a week may cross the turn of the year, and what follows several months is the next whole one', () => {
  // Esfand 1405 has 29 days, so this week holds its last day and the first six of Farvardin.
  const newYear = periodOf({ kind: 'week', offset: 0 }, jalaliToDate(1406, 1, 1));
  expect(periodCaption(newYear, 'fa')).toBe('هفته‌ی ۲۹ اسفند – ۶ فروردین');
  // The yearbook of the new year is that of all the old one.
  expect(periodOf({ kind: 'last12', offset: -1 }, jalaliToDate(1406, 1, 1))).toMatchObject({
    start: { year: 1405, month: 1, day: 1 },
    end: { year: 1405, month: 12, day: 29 },
  });
  expect(daysAfter(periodOf({ kind: 'last3', offset: 0 }, today))).toEqual({
    start: { year: 1405, month: 11, day: 1 },
    end: { year: 1405, month: 11, day: 30 },
  });
});

// A year and a month become a distance from today: 1404/12 lies ten months before 1405/10. A month
// still to come falls back to the current one, and a year alone makes no choice.
test.each([
  ['range=week&offset=-1', { kind: 'week', offset: -1 }],
  ['period=last6Months', { kind: 'last6', offset: 0 }],
  ['year=1404&month=12', { kind: 'month', offset: -10 }],
  ['year=1406&month=1', { kind: 'month', offset: 0 }],
  ['year=1405', undefined],
])('a link with %s', (query, choice) => {
  expect(choiceOfLink(new URLSearchParams(query), today)).toEqual(choice);
});

test('one loaf is not where a month’s money goes, on whatever day of it the household came', () => {
  // This one purchase is all that was spent, so any share of it would be 100%, and still no moment
  // may be told.
  expect(momentsOf(figures('month', 0, [on(10, 8, 'نان', -1e5)]))).toEqual([]);
});

test('the moments of a year, with their figures', () => {
  const year = figures('yearToDate');
  const texts = momentsOf(year).map((moment) => [moment.kind, momentText(moment, year, wording)] as const);
  // Kind and headline are compared as pairs and in order, so a moment that changes its place fails
  // here, too.
  expect(texts.map(([kind, { headline }]) => [kind, headline])).toEqual([
    ['bigDay', '20M'],
    ['concentration', '88%'],
  ]);
  expect(texts[0]![1].body).toBe('5 Dey alone cost 7 times as much as a usual day.');
});

test('gold and loans are no spending: only what life costs is held against the month before', () => {
  // The same sum on each of the first days of a month, which makes every total below easy to work
  // out.
  const daily = (month: number, days: number, toman: number) =>
    Array.from({ length: days }, (_, index) => on(month, index + 1, 'نان', -toman));
  // Azar has 30 days of 100,000, which is 3M, and Dey has nine of 130,000, which is 1.17M. Gold,
  // loan and wages are far larger, so any of them that slipped into the spending would show at
  // once.
  const list = sortNewestFirst([
    ...[...daily(9, 30, 100_000), ...daily(10, 9, 130_000)],
    ...[on(9, 3, 'طلا', -90e6), on(10, 4, 'قرض', 8e6), on(9, 1, 'حقوق', 70e6), on(10, 1, 'حقوق', 70e6)],
  ]);
  const month = figures('month', 0, list);
  const moment = momentsOf(month).find(({ kind }) => kind === 'spendUp')!;
  // Only the eight finished days are compared: 8 * 130,000 = 1.04M against 8 * 100,000 = 0.8M,
  // which is 30% more.
  expect(momentText(moment, month, wording)).toEqual({
    headline: '30% more',
    body: 'Dey took more everyday spending than Azar, which came to 0.8M up to the same day.',
  });
  expect(momentRows(moment, month, list, amountOf, wording)).toEqual([
    { label: 'Dey (up to yesterday)', value: '1.04M' },
    { label: 'Azar (up to the same day)', value: '0.8M' },
    { label: 'نان', value: 'more: 0.24M' },
  ]);
  // This sentence counts today as well, hence 1.17M and not the 1.04M of the comparison above.
  expect(spentSentence(month, wording).headline).toBe('In Dey you spent 1.17M.');
  const azar = figures('month', -1, list);
  // Wages of 70M less 3M of everyday spending; the 90M for gold takes nothing from what was left.
  expect(spentSentence(azar, wording).headline).toBe('In Azar you spent 3M and had 67M left.');
  // The sum beside that sentence holds the gold.
  expect(besidesSpent(azar, azar.booked, wording)).toBe(besidesIncome(azar, azar.booked, wording));
  // In Dey a loan only came in, so no expense is missing from the sentence and there is nothing to
  // add.
  expect(besidesSpent(month, month.booked, wording)).toBeUndefined();
  expect(besidesIncome(azar, azar.booked, wording)).toMatch(/^Another 90M went into savings, assets or debts/);
  // With no sum known to have gone into assets, the same 90M is still told, but without saying
  // where it went.
  expect(besidesIncome({ ...azar, intoAssets: 0 }, azar.booked, wording)).toMatch(/^Another 90M went out and is not/);
  // Also where other gold brought more in the same month.
  const sold = figures('month', 0, sortNewestFirst([...list, on(10, 5, 'طلا', -50e6), on(10, 5, 'طلا', 870e6)]));
  // The 870M from the gold sold must not be set off against the 50M paid for gold.
  expect(besidesSpent(sold, sold.booked, wording)).toMatch(/^Another 50M went into savings, assets or debts/);
  // The 42e6 rials are 4.2M toman. They are told as earlier installments first, and the 90M for
  // gold has to stay whole beside them.
  const withLoan = { ...azar.booked, expense: azar.booked.expense + 42e6 };
  expect(besidesIncome({ ...azar, paidEarlier: 42e6 }, withLoan, wording)).toMatch(
    /^Another 4.2M in installments was paid before you came to Varnu. Another 90M went into savings/,
  );
  // A cheque came in and gold was bought: what is left of the two is neither.
  const both = { income: azar.income + 120e6, expense: azar.expense + 171e6 };
  expect(besidesIncome(azar, { ...azar.booked, ...both }, wording)).toMatch(/^Besides that, the accounts lost 5.1M/);
});

test('a week says what was spent and nothing of incomes; its dearest day keeps its own month', () => {
  const week = figures('week');
  expect(spentSentence(week, wording).headline).toBe('In the week of 5–11 Dey you spent 24.6M.');
  expect(momentsOf(week).map(({ kind }) => kind)).not.toContain('deficit');
  const across = figures('week', -1);
  // The week runs from 28 Azar to 4 Dey, so the day needs the month it lies in and not that of the
  // week's start.
  expect(across.dearestDays[0]!.date).toEqual({ year: 1405, month: 10, day: 2 });
});

test('every page names the same dearest day; what is told of everyday life says when it means another one', () => {
  // The installment makes 3 Dey the dearest day of all, while two later days tie at 5M of everyday
  // spending.
  const list = sortNewestFirst([on(10, 3, 'قسط وام', -30e6), on(10, 7, 'نان', -5e6), on(10, 8, 'نان', -5e6)]);
  const month = figures('month', 0, list);
  const report = monthReportOf(list, amountOf, 'expense', { year: 1405, month: 10 }, today);
  // Chapters and the monthly report find this day in different ways, so they are held against each
  // other.
  expect(chaptersOf(month)).toMatchObject([{ dearestDay: { date: { day: biggestDayOf(report.days)![0] } } }]);
  expect(month.dearestDays[0]!.date.day).toBe(3);
  // Of the two equal days the later one is named. It is marked as not the dearest, because the
  // installment cost more.
  expect(month.livelyDays).toMatchObject([{ date: { day: 8 }, amount: 5e7, isDearest: false }]);
  // The list has the newest first, so cutting it to two drops the installment, and the same day
  // becomes the dearest.
  expect(figures('month', 0, list.slice(0, 2)).livelyDays).toMatchObject([{ date: { day: 8 }, isDearest: true }]);
});

test('a quiet week and seven equal days have no dearest day worth telling', () => {
  // Where all days cost the same, none stands out; that everything went to one category can still
  // be told.
  const equalDays = sortNewestFirst([5, 6, 7, 8, 9].map((day) => on(10, day, 'نان', -100)));
  expect(momentsOf(figures('week', 0, equalDays)).map(({ kind }) => kind)).toEqual(['concentration']);
  expect(momentsOf(figures('week', -2))).toEqual([]);
  // Of somebody who began today, no day was cheaper.
  expect(momentsOf(figures('yearToDate', 0, [on(10, 9, 'نان', -100)])).map(({ kind }) => kind)).not.toContain('bigDay');
  // Two days of spending are too few to call one of them big, even when it cost five times as much
  // as the other.
  const twoDays = [on(10, 8, 'نان', -5e6), on(10, 3, 'نان', -1e6)];
  expect(momentsOf(figures('month', 0, twoDays)).map(({ kind }) => kind)).not.toContain('bigDay');
  // Nor of a month with a single day of expenses.
  const afterPause = sortNewestFirst([on(10, 4, 'نان', -100), on(9, 9, 'نان', -100), on(9, 12, 'نان', -100)]);
  expect(momentsOf(figures('month', 0, afterPause)).map(({ kind }) => kind)).not.toContain('bigDay');
});

test('ten parts stay ten', () => {
  // Shares of 45, 45 and 10 would round to 5, 5 and 1, one too many, so the second gives way. With
  // 95 and 5 the spare part goes to the small share, which would otherwise vanish.
  expect(
    [
      [72, 28],
      [45, 45, 10],
      [25, 25, 25, 25],
      [95, 5],
    ].map(tenthsOf),
  ).toEqual([
    [7, 3],
    [5, 4, 1],
    [3, 3, 2, 2],
    [9, 1],
  ]);
  const mix = { consumption: 59, debtStream: 41, assetMove: 0, passThrough: 0 };
  const texts = categoryGroupTexts('en', wording.amount);
  expect(moneyMixSentence(mix, texts, 'en')).toMatchObject({
    text: 'Out of every 10 toman that left your account this month: 6 Daily life, 4 Rent, installments & debt.',
    tone: 'watch',
  });
  // With nothing in any group there are no ten parts to share out, so no sentence may appear.
  expect(moneyMixSentence({ ...mix, consumption: 0, debtStream: 0 }, texts, 'en')).toBeUndefined();
});

/**
 * One purchase a day from the first of the month on, so the count must not exceed the length of
 * the month.
 */
const times = (month: number, category: string, count: number) =>
  Array.from({ length: count }, (_, index) => on(month, index + 1, category, -100_000));

test('habits: what comes again and again in most months', () => {
  // Bread is bought three times in each month, fuel 0, 8 and 9 times, and the café eight times in
  // one month only, which gives a median of 0. Installments come often, too, but are no habit of
  // buying.
  const recent = [
    ...[7, 8, 9].flatMap((month) => [...times(month, 'نان', 3), ...times(month, 'قسط', 5)]),
    ...[8, 9].flatMap((month) => times(month, 'بنزین', month)),
    ...times(8, 'کافه', 8),
    // In the months that tell, something is written down all through.
    ...[7, 8, 9].flatMap((month) => [6, 12, 18, 24, 29].map((day) => on(month, day, 'تاکسی', -10_000))),
  ];
  const habitsOf = (list: typeof recent) => spendingHabitsOf(factsOf(sortNewestFirst(list)));
  // Fuel has a median of 8 and a spread of 1/8, so it scores 8 / 1.125, about 7.1, and leads
  // despite a month without it. Taxi scores 5 and bread 3.
  expect(habitsOf(recent).map(({ categoryId }) => categoryId)).toEqual(['بنزین', 'تاکسی', 'نان']);
  const bread = (list: typeof recent) => habitsOf(list).filter(({ categoryId }) => categoryId === 'نان');
  expect(explainHabits(bread(recent), wording)!.text).toBe('3x a month \u2068نان\u2069, 0.1M each time — 0.3M/month');
  const longer = [4, 5, 6].flatMap((month) => [
    ...times(month, 'نان', 5),
    ...[6, 12, 18, 24, 29].map((day) => on(month, day, 'تاکسی', -10_000)),
  ]);
  // Three more months make the six that a comparison needs: bread went from 5 times a month to 3,
  // hence -2.
  expect(bread([...recent, ...longer]).map(({ change }) => change)).toEqual([-2]);
});

test('a category that costs far more than it does in other months', () => {
  const each = (month: number, days: readonly number[]) => days.map((day) => on(month, day, 'رستوران', -10));
  // The restaurant costs 40 toman in each of two months and 80 in the third, or 400 and 800 rials.
  // The phone costs even more but appears in one month only, so it has no usual amount to exceed.
  const months = sortNewestFirst([
    ...[8, 9].flatMap((month) => each(month, [1, 8, 15, 22])),
    ...[...each(10, [1, 2, 3, 4, 5, 6, 7, 8]), on(9, 2, 'نان', -1), on(10, 2, 'نان', -2), on(10, 3, 'گوشی', -90)],
  ]);
  expect(categorySpikeOf(figures('last3', 0, months))).toEqual({
    categoryId: 'رستوران',
    amount: 800,
    usualAmount: 400,
  });
  // The same spending seen as a single month gives no such finding.
  expect(categorySpikeOf(figures('month', 0, months))).toBeUndefined();
});

test('a year needs six months with money, and six lines are enough', () => {
  const achievements = { reachedGoal: 'Trip', paidOffLoan: 'Car' };
  expect(yearbookOf(figures('last12'), achievements, wording)).toBeUndefined();
  // Four more months bring the shared records up to the six that are needed, with two transactions
  // each.
  const months = sortNewestFirst([
    ...records,
    ...[5, 6, 7, 8].flatMap((month) => [on(month, 1, 'حقوق', 1e6), on(month, 15, 'نان', -1e5)]),
  ]);
  // The 38M of Azar and 0.9M from each of the four added months make the 41.6M.
  expect(yearbookOf(figures('last12', 0, months), achievements, wording)!.lines).toEqual([
    'You logged 16 transactions over 6 months.',
    'Your best saving month was Azar (38M).',
    'Your biggest spending month was Azar (32M).',
    'Altogether 41.6M of your income was left.',
    'You reached the goal “Trip”.',
    'The loan “Car” is paid off.',
  ]);
  // Nobody filed what came in: then nobody knows what was left.
  const unfiled = [5, 6, 7, 8].flatMap((month) => [on(month, 1, null, 90e6), on(month, 2, 'نان', -1e6)]);
  const year = figures('last12', 0, sortNewestFirst([...records, ...unfiled]));
  expect(yearbookOf(year, achievements, wording)!.lines.join()).not.toMatch(/saving|set aside|earned/);
});

test('the next steps: two that press, then what always helps', () => {
  // Nothing missed and nothing ahead; the cases below add to this one at a time.
  const calm = { missedCount: 0, ahead: { count: 0, rials: 0 } };
  const titles = (outlook: Parameters<typeof nextSteps>[0]) => nextSteps(outlook, wording).map(({ title }) => title);
  expect(titles(calm)).toEqual(['Create an alert', 'Create a savings goal', 'This month’s recap']);
  expect(titles({ ...calm, hasGoal: true })).toEqual(['Create an alert', 'This month’s recap']);
  // Three things press here, but only the missed commitments and the goal are told. The payment
  // ahead gives way and comes first only when nothing else presses, as the last case shows.
  expect(
    titles({
      missedCount: 2,
      goalBehind: { title: 'Trip', suggestedRials: null },
      ahead: { count: 1, rials: 24e7 },
      categoryWithoutBudget: 'اجاره',
    }),
  ).toEqual(['2 missed commitments; these first', 'Goal “Trip” is behind', 'Set a budget for it', 'Create an alert']);
  expect(titles({ ...calm, ahead: { count: 1, rials: 24e7 } })[0]).toBe('Ahead: 1 due totalling 24M');
});
