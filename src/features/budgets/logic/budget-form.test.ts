/*
 * Follows a budget on its way into the form and out again: `formOfBudget` or `newBudgetForm` fills
 * the form, and `termsOfForm` turns it into the terms for the server. Each row gives a budget or
 * none, what was entered over it, and the start and end that should come out.
 */
import { expect, test } from 'vitest';
import { readBudget } from '#core/model/budgets/budget.ts';
import { type BudgetForm, formOfBudget, newBudgetForm, termsOfForm } from './budget-form.ts';

const month = { year: 1405, month: 10 };
/**
 * Months are numbers of year and month in one: 140502 is month 2 of 1405.
 */
const since = (effectiveFromYm: number, effectiveToYm?: number) =>
  readBudget({
    budget: { id: 'b', categoryId: 'food', currencyId: 'toman', amount: '1000', effectiveFromYm, effectiveToYm },
  });
const from = (effectiveFromYear: number | null, effectiveFromMonth: number | null) => ({
  effectiveFromYear,
  effectiveFromMonth,
});

test.each<[string, ReturnType<typeof since> | undefined, Partial<BudgetForm>, object]>([
  ['a new one begins with the month in view', undefined, {}, from(1405, 10)],
  ['an older one keeps its start', since(140502), {}, from(1405, 2)],
  ['one without a start gets none', since(130001), {}, from(null, null)],
  [
    'one for a while keeps its end',
    since(140510, 140512),
    {},
    { ...from(1405, 10), effectiveToYear: 1405, effectiveToMonth: 12 },
  ],
])('%s', (_what, budget, entered, terms) => {
  const form = budget ? formOfBudget(budget, month) : newBudgetForm('toman', 'food');
  // The row's own `terms` come last, so an expected end replaces the nulls above it.
  expect(termsOfForm({ ...form, amountText: '1200', ...entered }, budget, month)).toEqual({
    categoryId: 'food',
    currencyId: 'toman',
    amount: '1200',
    isActive: true,
    effectiveToYear: null,
    effectiveToMonth: null,
    ...terms,
  });
});
