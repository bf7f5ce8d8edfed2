// Whether what a notification once said is still so. Who reads it a week later would take it for news.
import type { Facts } from '#core/model/advice/facts.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import { nearCap, usedShareOf } from '#core/model/budgets/budget.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { Due } from '#core/model/due.ts';
import { jalaliMonthStart, type When, yearMonthOf } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Doc } from '#core/model/record.ts';

interface Told {
  readonly kind: string;
  readonly payload: Doc;
  readonly createdAt: When;
}

interface Present {
  readonly today: When;
  /** Undefined while the books are being read. */
  readonly facts: Facts | undefined;
  /** All that is open. */
  readonly dues: readonly Due[];
}

const startOf = {
  day: (today: When) => today,
  week: weekStart,
  month: (today: When) => jalaliMonthStart(yearMonthOf(today)),
};

/** For how long it is about the present. */
const times: Readonly<Record<string, keyof typeof startOf>> = {
  'reminder.daily': 'day',
  'assistant.digest': 'week',
  'monitor.digest': 'week',
  'tx.uncategorized': 'week',
  'budget.pace': 'month',
  'budget.near_limit': 'month',
  'budget.exceeded': 'month',
  'cash.forecast_short': 'month',
};

const surfaceTimes: Readonly<Record<string, keyof typeof startOf>> = { 'story.week': 'week', 'story.month': 'month' };

const budgetStates: Readonly<Record<string, (facts: Facts, budget: Facts['books']['budgets'][number]) => boolean>> = {
  'budget.pace': (facts, budget) => sentences.budgetRunsOver(facts, budget) !== null,
  // What is used up has a notice of its own.
  'budget.near_limit': (_, budget) => usedShareOf(budget) >= nearCap && budget.spentAmount <= budget.amount,
  'budget.exceeded': (_, { spentAmount, amount }) => spentAmount > amount,
};

export function stillHolds({ kind, payload, createdAt }: Told, { today, facts, dues }: Present): boolean {
  const time = times[kind] ?? surfaceTimes[textOf(payload.surface)];
  if (time && dayNumber(createdAt) < dayNumber(startOf[time](today))) return false;
  // To put money aside for what is paid, or was due yesterday, helps nobody.
  const [ref, dueDate] = [textOf(payload.ref), textOf(payload.dueDate)];
  if (kind === 'helpful.action' && dueDate) {
    const day = dayNumber(`${dueDate}T12:00`);
    return day > dayNumber(today) && dues.some(({ id, date }) => id === ref && dayNumber(date) === day);
  }
  if (!facts) return true;
  if (kind === 'cash.forecast_short') return facts.advice.shortOn !== null;
  const budget = facts.books.budgets.find(({ id }) => id === (textOf(payload.budgetId) || textOf(payload.budget_id)));
  const isSo = budgetStates[kind];
  return !isSo || !budget || isSo(facts, budget);
}
