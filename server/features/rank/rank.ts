// The household's rank with its reasons, what keeps it and what leads to the next one.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { VarnuRank } from '#core/model/enums.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { agreesWithBank } from '#core/model/insights/balance-drift.ts';
import { isoDateText, jalaliMonthEnd, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import { toldBalancesOf } from '#server/features/accounts/told-balances.ts';
import { adviceFor, booksFor } from '#server/features/advice/advice.ts';
import type { Household } from '#server/people/household.ts';
import { deedsOf, mostMonthsKept, standingOf } from './deeds.ts';
import { keepRank, keptRank } from './kept.ts';
import {
  type Deed,
  higherOf,
  leastPointsOf,
  pointsFor,
  RankBook,
  type RankSource,
  rankAfter,
  rankWith,
  windowDays,
} from './points.ts';

/** So soon a loss is near enough to speak of it. */
const warnedAhead = 14;

interface Step {
  readonly source: RankSource;
  /** "setup" where something has to be made first. */
  readonly kind?: string;
  /**
   * All that the step can still bring, not what a single time is worth, except where it is done
   * once.
   */
  readonly points: number;
  /** How often it can be done. */
  readonly when: 'daily' | 'weekly' | 'month_end' | 'once';
  readonly done?: boolean;
  readonly weekCount?: number;
  readonly weekTarget?: number;
}

/** What brings points until the month ends, the most first. */
function stepsOf(household: Household, now: number, deeds: readonly Deed[]): readonly Step[] {
  const books = booksFor(household, now);
  const { accounts, transactions, categories, goals, budgets } = books;
  const { payables } = adviceFor(household, now);
  const today = dayNumber(now);
  const monthEnd = dayNumber(jalaliMonthEnd(yearMonthOf(now)));
  // Reaches from the given day onwards, with that day included.
  const since = (day: number, source: RankSource) => deeds.filter((deed) => deed.source === source && deed.day >= day);
  const { weekday, day } = toJalali(now);
  // Counts from the first day of this week: on day 100 with weekday 3, that is day 98.
  const logged = since(today - weekday + 1, 'logged_day').length;
  // Only what is young enough to give points is worth filing. A tenth of a point each, rounded
  // down below, makes 25 of them 2 points, and fewer than ten no step at all.
  const unfiled = transactions.filter(
    ({ tarikh, transactionType, categoryId }) =>
      transactionType !== 'enteghal' &&
      tarikh &&
      dayNumber(tarikh) > today - windowDays &&
      isUnfiled(categoryId, categories),
  ).length;
  // Dues from today to the end of the month, both included.
  const coming = payables.filter(({ kind, day }) => kind !== 'dong' && day >= today && day <= monthEnd).length;
  const drifting = toldBalancesOf(household, accounts).filter((told) => !agreesWithBank(books, told)).length;
  // Gives something to spread into a step: the mark that a goal or budget has to be made first, or
  // nothing.
  const isMissing = (all: readonly unknown[]) => (all.length === 0 ? { kind: 'setup' } : {});
  // For logged days each day left in the month is a point, and today too unless it has its entry:
  // on day 100 of a month that ends on 110, that is 11, or 10 once today is logged.
  const steps: readonly Step[] = [
    {
      source: 'logged_day',
      points: (monthEnd - today + (since(today, 'logged_day').length > 0 ? 0 : 1)) * pointsFor.logged_day,
      when: 'daily',
      done: since(today, 'logged_day').length > 0,
      weekCount: logged,
      weekTarget: 7,
    },
    { source: 'categorised_tx', points: Math.floor(unfiled * pointsFor.categorised_tx), when: 'weekly' },
    { source: 'due_on_time', points: coming * pointsFor.due_on_time, when: 'month_end' },
    {
      source: 'goal_deposit',
      ...isMissing(goals.filter(isOpenGoal)),
      points: pointsFor.goal_deposit,
      when: 'month_end',
      done: since(today - day + 1, 'goal_deposit').length > 0,
    },
    {
      source: 'month_under_budget',
      ...isMissing(budgets.filter(({ isActive }) => isActive)),
      points: pointsFor.month_under_budget,
      when: 'month_end',
    },
    {
      source: 'emergency_fund',
      // One month more.
      points: (standingOf(household, now).emergency_fund ?? 0) < mostMonthsKept ? pointsFor.emergency_fund : 0,
      when: 'once',
    },
    { source: 'clean_reconciliation', points: drifting * pointsFor.clean_reconciliation, when: 'once' },
  ];
  // What brings nothing is left out, unless it is done and can be shown as such.
  return steps.filter(({ points, done }) => points > 0 || done).sort((a, b) => b.points - a.points);
}

/**
 * Asking also writes: a rank or best that differs from the kept one is stored on the way.
 */
export function rankAnswer(household: Household, now: number): Doc {
  const { db, owner } = household;
  const today = dayNumber(now);
  const deeds = deedsOf(household, now);
  const book = new RankBook(deeds, standingOf(household, now));
  const sources = book.sourcesOn(today);
  const points = book.pointsOn(today);
  const rank = rankWith(points);
  const kept = keptRank(db, owner);
  // The best never sinks, even when the rank does. On the first time it is the rank of today.
  const best = higherOf(rank, kept?.best ?? rank);
  // Compared first, so that asking again without a change writes nothing.
  if (kept?.rank !== rank || kept.best !== best) keepRank(db, owner, { rank, best });

  const steps = stepsOf(household, now, deeds);
  const actions = steps.map((step) => ({ id: step.source, ...step }));
  const ahead = book.withHabitsOf(today);
  const dateOn = (day: number | undefined) => day && isoDateText(startOfDay(now, day - today));
  // Looks at the next fourteen days with the habits of the last thirty. The lowest rank starts at
  // 0, which points cannot go below, so it is never at risk.
  const falls = ahead.firstDay(today, (then) => then < leastPointsOf(rank), warnedAhead);
  const risk = falls && { date: dateOn(falls), missingPoints: leastPointsOf(rank) - ahead.pointsOn(falls) };
  // The shares below divide by `points`. With none there is no earning source either, so nothing
  // is divided by zero. They are rounded one by one and need not add up to 100.
  const earning = sources.filter((source) => source.points > 0);
  // Undefined at the highest rank; the answer then has no next rank and a crown in place of a
  // plan.
  const next = rankAfter(rank);
  return {
    visible: true,
    rank,
    points,
    windowDays,
    lifetimeBest: best,
    computedAt: new Date(now).toISOString(),
    ...(next && { nextRank: next, pointsToNext: leastPointsOf(next) - points }),
    breakdown: sources.map(({ source, points: own }) => ({ source, points: own })),
    why: {
      top: earning.map((source) => ({ ...source, sharePct: Math.round((source.points / points) * 100) })),
      zero: sources.filter((source) => source.points === 0).map(({ source }) => ({ source })),
    },
    plan: next ? planTo(next) : { crown: true },
    ...(risk && { dropWarning: risk, dropRisk: { ...risk, actions: actions.filter(({ done }) => !done) } }),
  };

  // Sets what runs out by the end of the month against what the open steps could bring. With 55
  // points, 5 of them expiring and 12 to come, 62 reach the 60 of `asb` this month.
  function planTo(target: VarnuRank): Doc {
    const needed = leastPointsOf(target);
    const monthEnd = jalaliMonthEnd(yearMonthOf(now));
    const expiring = book.expiringBy(today, dayNumber(monthEnd));
    // Steps already done bring nothing more, except logging, whose points are those of the days
    // still left.
    const toCome = steps
      // To save what a whole month costs takes longer than one.
      .filter(({ source, done }) => source !== 'emergency_fund' && (!done || source === 'logged_day'))
      .reduce((sum, step) => sum + step.points, 0);
    const withPlan = points - expiring + toCome;
    // Who does more is not there later.
    const pace = ahead.firstDay(today, (then) => then >= needed);
    // The plan is taken to be fulfilled by the end of the month at the latest. Without a pace the
    // infinity lets that day win; a pace that gets there sooner wins over it.
    const planned = Math.min(pace ?? Number.POSITIVE_INFINITY, dayNumber(monthEnd));
    return {
      target,
      pointsRemaining: needed - points,
      expiring,
      horizonEnd: isoDateText(monthEnd),
      actions,
      reachableThisMonth: withPlan >= needed,
      milestone: { points: withPlan },
      etaNow: dateOn(pace),
      ...(withPlan >= needed && { etaPlan: dateOn(planned) }),
    };
  }
}
