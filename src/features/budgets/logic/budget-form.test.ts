import { expect, test } from 'vitest';
import { readBudget } from '#core/model/budgets/budget.ts';
import { type BudgetForm, bodyOfForm, formOfBudget, newBudgetForm } from './budget-form.ts';

const month = { year: 1405, month: 10 };
const since = (effectiveFromYm: number, effectiveToYm?: number) =>
  readBudget({
    budget: { id: 'b', categoryId: 'food', currencyId: 'toman', amount: '1000', effectiveFromYm, effectiveToYm },
  });
const whole = { categoryId: 'food', currencyId: 'toman', amount: '1200', isActive: true };
const fromDey = { fromYear: 1405, fromMonth: 10 };

test.each<[string, ReturnType<typeof since> | undefined, Partial<BudgetForm>, object]>([
  [
    'a new one begins with the month in view',
    undefined,
    {},
    { ...whole, effectiveFromYear: 1405, effectiveFromMonth: 10 },
  ],
  ['an older one changes from this month on', since(140502), {}, { amount: '1200', ...fromDey }],
  [
    'and may be switched off with it',
    since(140502),
    { isActive: false },
    { amount: '1200', isActive: false, ...fromDey },
  ],
  [
    'or changes for all months, and keeps its start',
    since(140502),
    { reach: 'always' },
    { ...whole, effectiveFromYear: 1405, effectiveFromMonth: 2 },
  ],
  ['one without a start gets none', since(130001), { reach: 'always' }, whole],
  [
    'one for a while keeps its end',
    since(140510, 140512),
    {},
    { ...whole, effectiveFromYear: 1405, effectiveFromMonth: 10, effectiveToYear: 1405, effectiveToMonth: 12 },
  ],
])('%s', (_what, budget, entered, body) => {
  const form = budget ? formOfBudget(budget, month) : newBudgetForm('toman', 'food');
  expect(bodyOfForm({ ...form, amountText: '1200', ...entered }, budget, month)).toEqual(body);
});
