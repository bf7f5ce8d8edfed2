// The goals that are suggested to the household, without those that it waved away.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { daysUntilDue } from '#core/model/due.ts';
import { goalValue } from '#core/model/goals/value.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { dismissedSuggestions } from '#core/state/declined-suggestions.ts';
import { todayProvider } from '#core/state/today.ts';
import { goalSuggestions, suggestionKeys } from '../logic/suggestions.ts';
import { averageMonthProvider, depositsOfGoal, goalsProvider, steadyPricesProvider } from './goals.ts';

/** Setting it adds one. */
export const dismissedGoalsProvider = dismissedSuggestions('hadaf');

const monthsAhead = 3;

/** The largest cheque or installment that the household itself has to pay soon, and can still save for; in rials. */
const heavyDueProvider = atom((get) => {
  const today = get(todayProvider);
  const end = startOfDay(today);
  end.setMonth(end.getMonth() + monthsAhead);
  const inRials = get(inRialsProvider);
  const amounts = get(upcomingDuesProvider)
    .dues.filter(({ kind, flow }) => flow === 'out' && (kind === 'aghsat' || kind === 'chek'))
    .filter((due) => daysUntilDue(due, today) > 1 && +startOfDay(due.date) < +end)
    .map(({ amount, currencyId }) => inRials(amount ?? 0, currencyId) ?? 0);
  return Math.max(...amounts, 0);
});

export const goalSuggestionsProvider = atom((get) => {
  const goals = get(goalsProvider);
  if (!goals) return [];
  const dismissed = new Set(get(dismissedGoalsProvider));
  const priceOf = get(steadyPricesProvider);
  const household = {
    goals,
    figuresOf: (goal: Hadaf) => goalValue(goal, get(depositsOfGoal(goal.id)), priceOf),
    month: get(averageMonthProvider),
    heavyDue: get(heavyDueProvider),
  };
  return goalSuggestions(household, get(todayProvider)).filter(({ kind }) => !dismissed.has(suggestionKeys[kind]));
});
