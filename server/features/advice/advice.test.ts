import { afterAll, expect, test, vi } from 'vitest';
import { averageMonthOf } from '#core/model/advice/average-month.ts';
import { purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { daysLeft, elapsedShare, placeInMonth } from '#core/model/budgets/month-place.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { installmentPressureOf, pressureShareOf } from '#core/model/installments/pressure.ts';
import { toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { goalSuggestions } from '#features/goals/logic/suggestions.ts';
import { provideFamily } from '#server/demo/households.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import { goalsOf } from '#server/features/goals/goals.ts';
import { basisOf } from '#server/features/plan/basis.ts';
import { budgetRecoveryAnswer } from '#server/features/plan/budget-recovery.ts';
import { checkinAnswer } from '#server/features/plan/checkin.ts';
import { monthPlanOf } from '#server/features/plan/month-plan.ts';
import { timelineAnswer } from '#server/features/plan/timeline.ts';
import { householdOf } from '#server/people/household.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { adviceFor } from './advice.ts';
import { cashForecast } from './cash-forecast.ts';

afterAll(() => vi.useRealTimers());

const wording = { language: 'en', amount: String, categoryName: () => '' } as const;
const days = 18;
const step = 20;

/** Everything that speaks of income, spending, dues and what is left, on days all over a year of the demo household. */
test('on any day of the year all pages draw the same conclusions', { timeout: 60_000 }, async () => {
  const limits = new Set<string>();
  for (let index = 0; index < days; index++) {
    const now = +startOfDay('2026-03-25', index * step) + 12 * 3_600_000;
    vi.useFakeTimers({ toFake: ['Date'], now });
    // A family that is left alone for a year pays none of its cheques.
    const world = await startServer();
    const { db } = world.server;
    const person = findPersonByMobile(db, provideFamily(db))!;
    const household = householdOf(db, person);
    const advice = adviceFor(household, now);
    const { atHand, perDay, free, nextIncome, plan, toPayThisMonth, comingThisMonth } = advice;
    const about = new Date(now).toDateString();

    // No page promises money that is not there.
    expect(perDay.rials * nextIncome.days, about).toBeLessThanOrEqual(Math.max(atHand.rials, 0));
    expect(free, about).toBeLessThanOrEqual(Math.max(atHand.rials, 0));

    const basis = basisOf(db, person, now);
    const month = monthPlanOf(basis);
    const obliged = month.lines.find(({ kind }) => kind === 'obligation');
    expect(obliged?.rials ?? 0, about).toBeCloseTo(plan.dues - plan.covered);
    expect(Math.abs(month.income - (plan.isIncomeKnown ? plan.income : 0)), about).toBeLessThan(10_000);

    const week = checkinAnswer(basis).number as { valueRial: number; deltaPct: number | null; tone: string };
    if (toJalali(now).weekday > 2) expect(week.valueRial, about).toBe(Math.round(advice.thisWeek.spent));
    if (!advice.isAllWell) expect(week.tone, about).not.toBe('good');
    expect(timelineAnswer(basis, 2).capacityRial, about).toBe(Math.round(Math.max(advice.capacity ?? 0, 0)));

    // A budget that is used up needs no more than the rest of a usual month besides; the new limit is a rounded one.
    const restOfMonth = (advice.usual?.rials ?? 0) * (1 - elapsedShare(placeInMonth(yearMonthOf(now), now)));
    const budgets = budgetsInMonth(db, person.id, yearMonthOf(now)).filter(({ isActive }) => isActive);
    for (const { id, categoryId, amount, spentAmount, currencyId } of budgets) {
      const options = budgetRecoveryAnswer(basis, categoryId ?? '', id)!.options as {
        kind: string;
        effectRial: number;
      }[];
      const [raise] = options;
      expect(raise !== undefined, about).toBe(spentAmount > amount);
      const spent = basis.rates.inRials(spentAmount, currencyId)!;
      if (raise) expect(raise.effectRial, about).toBeGreaterThanOrEqual(spent);
      if (raise) expect(raise.effectRial, about).toBeLessThanOrEqual((spent + restOfMonth) * 1.1);
      // To slow down costs less than to go on.
      const slower = options.find(({ kind }) => kind === 'daily_cap')?.effectRial ?? 0;
      const days = daysLeft(placeInMonth(yearMonthOf(now), now));
      if (slower) expect(spent + slower * days, about).toBeLessThanOrEqual(raise!.effectRial);
    }

    // No new goal is promised what others take already, and loans press on the income that the plan counts with.
    const goals = goalsOf(db, person.id, now);
    const average = averageMonthOf(advice);
    const left = Math.max(average.saving - goals.reduce((sum, { goal }) => sum + plannedMonthly(goal), 0), 0);
    const figuresOf = (goal: Hadaf) => goals.find((held) => held.goal.id === goal.id)!.value;
    const known = { goals: goals.map(({ goal }) => goal), figuresOf, month: average, heavyDue: toPayThisMonth };
    for (const { monthly } of goalSuggestions(known, now)) expect(monthly, about).toBeLessThanOrEqual(left);
    const plans = household.recordsOf('aghsat', Aghsat).filter((held) => !isReceivable(held));
    const pressure = installmentPressureOf(plans, plan.income, (amount, id) => basis.rates.inRials(amount, id));
    expect(pressureShareOf(pressure!), about).toBeLessThanOrEqual(100 * plan.pressure!);

    const { month: monthly } = spendingAnswer(purseOf(advice, true), wording);
    const isWarned = cashForecast(household, { after: now, until: now }).length > 0;
    const lacks = toPayThisMonth - comingThisMonth > atHand.rials - atHand.setAside;
    expect(isWarned, about).toBe(lacks && toPayThisMonth > 0);
    // Whoever is warned that the dues are not covered reads no good news elsewhere.
    if (isWarned) expect(monthly.tone, about).not.toBe('ok');
    limits.add(perDay.limit);
    await world.app.close();
  }
  // Not the same holds on every day, or this would prove little.
  expect(limits.size).toBeGreaterThan(1);
});
