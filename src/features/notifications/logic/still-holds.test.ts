/*
 * Checks when an old notification still holds and how the past week is put into words, both
 * against small households made up in memory. Everything hangs on fixed days of Dey 1405: weeks
 * begin on Saturday, here the 12th and the 19th, so moving a date can move an entry into another
 * week and change what is expected.
 */
import { expect, test } from 'vitest';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { factsOf, Household } from '#core/model/advice/testing.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { stillHolds } from './still-holds.ts';
import { weekInShort } from './week-in-short.ts';

const dey = (day: number) => jalaliToDate(1405, 10, day);
const today = dey(20);
/**
 * 25 Dey is 15 January 2027, so only a payload with that dueDate matches this due; the row with
 * the 14th fails.
 */
const rent = { kind: 'recurring', id: 'rent', title: 'Rent', date: dey(25), flow: 'out' } as const;

/** Its food has cost three quarters of its budget, and no day of this month is short. */
function facts() {
  const home = new Household();
  home.at = today;
  home.account('card', 9000, { noe: 'card' });
  home.budgets = [{ categoryId: 'food', amount: 4000 }];
  home.spend(3000);
  const books = home.books();
  return new Facts({ books, advice: adviceOf(books, today), today });
}

// 20 Dey is a Sunday.
test.each([
  ['assistant.digest', 19, {}, true],
  ['assistant.digest', 12, {}, false],
  ['budget.near_limit', 18, { budgetId: 'food' }, true],
  ['budget.exceeded', 18, { budgetId: 'food' }, false],
  ['cash.forecast_short', 18, {}, false],
  ['helpful.action', 19, { surface: 'story.week', ref: 'rent', dueDate: '2027-01-15' }, true],
  ['helpful.action', 19, { surface: 'story.week', ref: 'rent', dueDate: '2027-01-14' }, false],
  ['helpful.action', 12, { surface: 'story.week', ref: 'rent', dueDate: '2027-01-15' }, false],
  ['hadaf.reached', 1, {}, true],
])('%s of %i Dey on the 20th, with %j: %s', (kind, day, payload, expected) => {
  // The digest of the 12th is from before this week, while the near limit of the 18th has the
  // whole month. The last helpful.action names the right due and still fails, for its week is
  // over.
  const present = { today, facts: facts(), dues: [rent] };
  expect(stillHolds({ kind, payload, createdAt: dey(day) }, present)).toBe(expected);
});

test('the week in short is told from what is written down by now, with what is late', () => {
  const home = new Household();
  home.account('card', 90_000, { noe: 'card' });
  // Last week, 12 to 18 Dey, holds seven of these days: 700. The 19th already belongs to the new
  // week.
  for (let day = 1; day <= 19; day++) {
    home.at = dey(day);
    home.spend(100);
  }
  // Due on the 18th and still open on the 19th, so it is late and must appear in this week's sum.
  home.cheque('school', 700, dey(18));
  const told = () => weekInShort(factsOf(home), true, { language: 'en', amount: (rials) => `${rials / 10_000}k` });
  expect(told()).toBe('Last week you had 700k of everyday spending.\nThis week you have 700k to pay.');
  // The bank's message of Thursday is read today.
  home.record('hazine', 50, 'food', { tarikh: dey(17).toISOString() });
  // 700 and 50: the entry counts for the day it is dated, not for the day it was written down.
  expect(told()).toMatch(/^Last week you had 750k/);
});
