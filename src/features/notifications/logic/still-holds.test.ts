import { expect, test } from 'vitest';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { Household } from '#core/model/advice/testing.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { stillHolds } from './still-holds.ts';

const dey = (day: number) => jalaliToDate(1405, 10, day);
const today = dey(20);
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
  const present = { today, facts: facts(), dues: [rent] };
  expect(stillHolds({ kind, payload, createdAt: dey(day) }, present)).toBe(expected);
});
