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

/** What most needs a word; nothing about a month that is still to come, and no praise for a budget that will not last. */
export function attentionOf(budgets: readonly Budget[], place: MonthPlace): BudgetAttentionKind | null {
  const { phase } = place;
  const counts = countBudgets(budgets);
  if (phase === 'future') return null;
  if (counts.exceeded > 0) return 'exceeded';
  if (counts.warning > 0) return 'nearLimit';
  const runsOut = budgets.some((budget) => budget.isActive && runoutOf(budget, place).kind === 'runsOut');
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

/** So far apart, spending and time count as level. */
const level = 0.05;

export interface BudgetPace {
  readonly status: PaceStatus;
  /** Of the budget. */
  readonly spent: number;
  /** Of the month. */
  readonly elapsed: number;
}

/** Whether the money goes faster than the month; only the present one has a pace. */
export function paceOf(use: Use, place: MonthPlace): BudgetPace | null {
  if (place.phase !== 'present' || use.amount <= 0) return null;
  const [spent, elapsed] = [usedShareOf(use), elapsedShare(place)];
  const lead = Number((spent - elapsed).toFixed(9));
  return { status: lead > level ? 'over' : lead < -level ? 'under' : 'on', spent, elapsed };
}

/** What each day that is left may cost. */
export function safeDailySpend({ amount, spentAmount }: Use, place: MonthPlace): number | null {
  const left = amount - spentAmount;
  return place.phase === 'present' && left > 0 ? left / daysLeft(place) : null;
}

/** What the month will have cost if it goes on like this; nothing on its last day. */
export function forecastOf({ spentAmount }: Use, { phase, begun, length }: MonthPlace): number | null {
  return phase === 'present' && spentAmount > 0 && begun < length ? (spentAmount / begun) * length : null;
}

export interface Runout {
  readonly kind: BudgetRunout;
  /** Full days until nothing is left; 0 for all other kinds. */
  readonly days: number;
}

export function runoutOf({ amount, spentAmount }: Use, { phase, begun, length }: MonthPlace): Runout {
  if (phase !== 'present' || amount <= 0) return { kind: 'unknown', days: 0 };
  if (spentAmount > amount) return { kind: 'exceeded', days: 0 };
  if (spentAmount <= 0) return { kind: 'unknown', days: 0 };
  const days = Math.floor(((amount - spentAmount) * begun) / spentAmount);
  return days >= length - begun ? { kind: 'lasts', days: 0 } : { kind: 'runsOut', days };
}
