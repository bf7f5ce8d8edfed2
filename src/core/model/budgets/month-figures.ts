// How a month stands with its budgets: all of them together, each by itself, and what that means for the days to come.
import type { BudgetAttentionKind, BudgetRunout, PaceStatus } from '../enums.ts';
import { amountForCurrencyScale, isHomeCurrency, rialCurrencyId } from '../money.ts';
import { type Budget, budgetToneOf, usedShareOf } from './budget.ts';
import { daysLeft, elapsedShare, type MonthPlace } from './month-place.ts';
import { cappedBy, type ParentOf } from './spending.ts';

export interface BudgetCounts {
  readonly exceeded: number;
  readonly warning: number;
  readonly healthy: number;
}

/** Of those that are active. */
export function countBudgets(budgets: readonly Budget[]): BudgetCounts {
  const counts = { exceeded: 0, warning: 0, healthy: 0 };
  for (const budget of budgets) if (budget.isActive) counts[budgetToneOf(budget)]++;
  return counts;
}

/** What the month will still take from a budget, in its money: what falls due, and usual days after today. */
export interface BudgetRest {
  readonly dues: number;
  readonly aDay: number;
  /** After today. */
  readonly days: number;
}

/** Null while nobody knows what is usual. */
export type RestOf = (budget: Budget) => BudgetRest | null;

/** What most needs a word; nothing about a month that is still to come, and no praise for a budget that will not last. */
export function attentionOf(budgets: readonly Budget[], place: MonthPlace, restOf: RestOf): BudgetAttentionKind | null {
  const { phase } = place;
  const counts = countBudgets(budgets);
  if (phase === 'future') return null;
  if (counts.exceeded > 0) return 'exceeded';
  if (counts.warning > 0) return 'nearLimit';
  const runsOut = budgets.some(
    (budget) => budget.isActive && runoutOf(budget, place, restOf(budget)).kind === 'runsOut',
  );
  if (counts.healthy === 0 || runsOut) return null;
  return phase === 'past' ? 'celebrated' : 'healthy';
}

export interface BudgetTotals {
  /** Rials for all home money. */
  readonly currencyId: string;
  readonly amount: number;
  readonly spentAmount: number;
  /** How many further currencies have budgets, which are not in these sums. */
  readonly otherCurrencies: number;
}

/** Tomans and rials are one money. */
export const moneyOf = (currencyId: string): string => (isHomeCurrency(currencyId) ? rialCurrencyId : currencyId);

/**
 * The active budgets together, in home money if some are in it, else in the money of most. One whose parent category has
 * a budget too is a part of that one.
 */
export function budgetTotals(budgets: readonly Budget[], parentOf: ParentOf): BudgetTotals {
  const active = budgets.filter(({ isActive }) => isActive);
  const byMoney = Map.groupBy(active, ({ currencyId }) => moneyOf(currencyId));
  const [most = rialCurrencyId] = [...byMoney.keys()].sort((a, b) => byMoney.get(b)!.length - byMoney.get(a)!.length);
  const currencyId = byMoney.has(rialCurrencyId) ? rialCurrencyId : most;
  const together = byMoney.get(currencyId) ?? [];
  const capped = new Set(together.map(({ categoryId }) => categoryId));
  const isPart = ({ categoryId }: Budget) =>
    cappedBy(categoryId, parentOf).some((id) => id !== categoryId && capped.has(id));
  const whole = together.filter((budget) => !isPart(budget));
  const sumOf = (field: 'amount' | 'spentAmount') =>
    whole.reduce((sum, budget) => sum + amountForCurrencyScale(budget[field], budget.currencyId), 0);
  return {
    currencyId,
    amount: sumOf('amount'),
    spentAmount: sumOf('spentAmount'),
    otherCurrencies: Math.max(byMoney.size - 1, 0),
  };
}

type Use = Pick<Budget, 'amount' | 'spentAmount'>;

/** So far apart, the forecast and the limit count as level. */
const level = 0.05;

export interface BudgetPace {
  /** Whether the money will last the month. */
  readonly status: PaceStatus;
  /** Of the budget. */
  readonly spent: number;
  /** Of the month. */
  readonly elapsed: number;
}

/** Only the present month has a pace, and only where it is known what the rest of it will cost. */
export function paceOf(use: Use, place: MonthPlace, rest: BudgetRest | null): BudgetPace | null {
  const forecast = forecastOf(use, place, rest);
  if (forecast === null || use.amount <= 0) return null;
  const left = 1 - forecast / use.amount;
  return {
    status: left < 0 ? 'over' : left > level ? 'under' : 'on',
    spent: usedShareOf(use),
    elapsed: elapsedShare(place),
  };
}

/** What each day that is left may cost. */
export function safeDailySpend({ amount, spentAmount }: Use, place: MonthPlace): number | null {
  const left = amount - spentAmount;
  return place.phase === 'present' && left > 0 ? left / daysLeft(place) : null;
}

/** What the month will have cost. One dear day says nothing about those that follow. */
export const forecastOf = ({ spentAmount }: Use, { phase }: MonthPlace, rest: BudgetRest | null): number | null =>
  phase === 'present' && rest ? spentAmount + rest.dues + rest.aDay * rest.days : null;

export interface Runout {
  readonly kind: BudgetRunout;
  /** Full days until nothing is left; 0 for all other kinds. */
  readonly days: number;
}

export function runoutOf(use: Use, place: MonthPlace, rest: BudgetRest | null): Runout {
  const { amount, spentAmount } = use;
  if (place.phase !== 'present' || amount <= 0) return { kind: 'unknown', days: 0 };
  if (spentAmount > amount) return { kind: 'exceeded', days: 0 };
  const forecast = forecastOf(use, place, rest);
  if (forecast === null || !rest) return { kind: 'unknown', days: 0 };
  if (forecast <= amount) return { kind: 'lasts', days: 0 };
  const free = Math.max(amount - spentAmount - rest.dues, 0);
  return { kind: 'runsOut', days: rest.aDay > 0 ? Math.min(Math.floor(free / rest.aDay), rest.days) : rest.days };
}
