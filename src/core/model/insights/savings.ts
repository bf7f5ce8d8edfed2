// What is kept: for bad times, for goals, in assets.
import { wealthOf } from '../advice/figures.ts';
import { sentences } from '../advice/sentences.ts';
import type { FinancialProfileKind } from '../enums.ts';
import { isGoalOverdue, isOpenGoal } from '../goals/goal.ts';
import { roundUp } from '../plan/split.ts';
import { type Finder, monthKey } from './facts.ts';
import { say, tell } from './insight.ts';

/**
 * A fraction of income, not a percentage: one tenth kept is just enough for praise.
 */
const goodRate = 0.1;
const observed = 3;

/**
 * Tells at most one thing: an alert when more is spent than comes in, praise when at least a tenth
 * is kept, and nothing in between. A capacity of 20 with 180 spent means an income of 200 and a
 * rate of 0.1, which is just good enough. A capacity of -50 with 250 spent gives the same income,
 * a rate of -0.25 and an alert over 50.
 */
export const savingsRate: Finder = ({ facts: { advice, today } }) => {
  const { capacity, spentMonthly, toldMonths } = advice;
  // "Over these months" is said of more than one.
  const isKnown = capacity !== null && spentMonthly !== null && toldMonths.slice(-observed).length >= 2;
  if (!isKnown) return [];
  const income = capacity + spentMonthly;
  const rate = income > 0 ? capacity / income : -1;
  const about = { code: 'savings.rate', approx: true, progress: rate } as const;
  const period = monthKey(today);
  // The sign is turned for the fact and the sentence, which speak of a shortfall as a positive
  // amount, while `progress` keeps the negative rate.
  if (capacity < 0 && income > 0) {
    return [
      tell({
        ...about,
        tone: 'alert',
        tier: 2,
        fact: { number: -capacity, unit: 'rial', period },
        says: say('ins.savings.rate.negative', { savingsRial: Math.round(-capacity) }),
        // Who spends more than comes in has nothing to put aside first.
        step: null,
      }),
    ];
  }
  // A good rate alone is not enough: praise is held back unless the advice as a whole finds all
  // well.
  return rate >= goodRate && advice.isAllWell
    ? [
        tell({
          ...about,
          tone: 'positive',
          tier: 5,
          fact: { number: rate * 100, unit: 'pct', period },
          says: say('ins.savings.rate.good', { nominalPct: rate * 100 }),
        }),
      ]
    : [];
};

/** Who does not know what the next month brings needs more. */
const targetMonths = { usual: 3, freelance: 6 };
/**
 * Every profile but 'freelance' gets the usual three months, 'unknown' included.
 */
export const reserveMonths = (profile: FinancialProfileKind): number =>
  profile === 'freelance' ? targetMonths.freelance : targetMonths.usual;

export const emergencyFund: Finder = ({ facts, profile }) => {
  // `reserve` is counted in months of needs, not in money, which is why it can be compared with
  // the target directly.
  const { reserve, monthlyNeeds } = facts.advice;
  const target = reserveMonths(profile);
  // An unknown reserve says nothing, and a reserve equal to the target is already enough. Past
  // this line the gap is above zero and `progress` stays below 1.
  if (reserve === null || reserve >= target) return [];
  // Rounded down to one decimal so that the figure never claims the target is reached: 2.97 is
  // told as 2.9, where ordinary rounding would say 3.
  const months = Math.floor(reserve * 10) / 10;
  // Spreads the missing months over a year. With a target of 3, a reserve of 1 and monthly needs
  // of 60,000,000, the gap of 120,000,000 makes 10,000,000 a month before `roundUp`.
  // `sentences.saveMonthly` may answer null, and then no step is offered.
  const monthlyRial = sentences.saveMonthly(facts, roundUp(((target - reserve) * monthlyNeeds) / 12));
  // The period is built from whole months, such as 1/3, so small movements of the reserve within
  // one month do not change it.
  return [
    tell({
      code: 'emergency.fund',
      tone: reserve < 1 ? 'warn' : 'info',
      tier: 4,
      fact: { number: months, unit: 'months', period: `${Math.floor(reserve)}/${target}` },
      says: say('ins.emergency.fund', { months, targetMonths: target }),
      step: monthlyRial === null ? undefined : say('ins.emergency.fund.action', { monthlyRial }),
      progress: reserve / target,
      approx: true,
    }),
  ];
};

/**
 * Looks at open goals that have a `tarikhHadaf` and an `onvan` that is more than spaces, as the
 * sentence needs the latter. One insight can come from each goal, so the result may hold several.
 */
export const lateGoals: Finder = ({ goals, facts: { today } }) =>
  goals
    .filter(({ goal }) => isOpenGoal(goal) && goal.tarikhHadaf && goal.onvan.trim())
    .flatMap(({ goal, value, pace }) => {
      const { id, onvan } = goal;
      // Null means there is no lateness to tell, and the empty list makes `flatMap` skip the goal.
      const behindRial = sentences.goalIsLate(pace);
      if (behindRial === null) return [];
      // Decides only the wording; a passed goal has the same tone, tier and amount as one that is
      // merely behind.
      const isPassed = isGoalOverdue(goal, today);
      const figures = { onvan: onvan.trim(), behindRial };
      // Code and period are the same for all goals told on one day, so `ref` and `evidence` carry
      // the id that says which goal is meant.
      return tell({
        code: 'goal.off_track',
        tone: 'warn',
        tier: 3,
        fact: { number: behindRial, unit: 'rial', period: monthKey(today) },
        says: isPassed ? say('ins.goal.off_track.passed', figures) : say('ins.goal.off_track', figures),
        evidence: [`hadaf:${id}`],
        ref: id,
        progress: value.progress,
      });
    });

/**
 * A share of exactly this size is still accepted; only a larger one is told.
 */
const mostInOneKind = 0.7;

/**
 * Relies on `kinds` arriving with the largest value first, because it takes the first entry and
 * sorts nothing itself. Changing that order upstream would make it judge the wrong kind.
 */
export const assetConcentration: Finder = ({ kinds, facts: { books } }) => {
  const whole = kinds.reduce((sum, { value }) => sum + value, 0);
  const [largest] = kinds;
  // With kinds worth 80 and 20, the limit is 70 and 80 passes it; at 70 and 30 nothing is told. No
  // kinds, or kinds all worth zero, also stop here, which keeps a zero total out of the divisions
  // below.
  if (!largest || largest.value <= whole * mostInOneKind) return [];
  // A first gram of gold beside more money in accounts is no risk.
  if (whole <= wealthOf(books).cash) return [];
  // What is of no kind has nothing in common.
  if (largest.kind === 'digar') return [];
  const percent = (largest.value / whole) * 100;
  // The period holds the kind instead of a month, so it changes when another kind becomes the
  // largest. `series` gives the shares as fractions in the order of `kinds`, while the fact and
  // the sentence use a percentage.
  return [
    tell({
      code: 'assets.concentration',
      tone: 'info',
      tier: 5,
      fact: { number: percent, unit: 'pct', period: largest.kind },
      says: say('ins.assets.concentration', { sharePct: percent, type: largest.kind }),
      series: kinds.map(({ value }) => value / whole),
    }),
  ];
};
