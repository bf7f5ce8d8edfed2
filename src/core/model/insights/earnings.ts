// What the income tells: how steady it is, whose it is, what came unexpectedly, and who still owes.
import { within } from '../advice/compare.ts';
import type { Facts } from '../advice/facts.ts';
import { incomeIn, isIncomeFiled, type Movement } from '../advice/meaning.ts';
import { dayNumber } from '../day-number.ts';
import { daysUntilDebt, isDebtOwed, repaymentProgress } from '../debts.ts';
import { isOpenGoal } from '../goals/goal.ts';
import { medianOf } from '../median.ts';
import { roundDown } from '../plan/split.ts';
import { normalizePatternTitle } from '../search-text.ts';
import { dearestDebt } from './debt-cost.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';
import { reserveMonths } from './savings.ts';
import { saysNothing } from './spending.ts';

const isIncome = ({ meaning, rials }: Movement) => (meaning === 'regular' || meaning === 'earned') && rials > 0;
const sumOf = (movements: readonly Movement[]) => movements.reduce((sum, { rials }) => sum + rials, 0);

/** Those of the told months; undefined while too few tell, or nobody filed what came in. */
function earnedMonths({ advice }: Facts, fewest: number): readonly (readonly Movement[])[] | undefined {
  // One list of movements per told month, in the order of the months. Callers rely on that split:
  // they sum month by month, or flatten it when only the whole counts.
  const months = advice.toldMonths.map((month) => within(advice.movements, month));
  return months.length >= fewest && isIncomeFiled(months.flat()) ? months : undefined;
}

const lean = 0.75;
const lately = 3;

const swinging: Finding = {
  code: 'income.stability',
  tone: 'info',
  tier: 5,
  lasts: 'year',
  find({ facts }) {
    const months = earnedMonths(facts, 4)?.map(incomeIn);
    if (!months) return;
    // Sorts a copy, because `months` must keep its order in time for the look at the latest three.
    // With six months the index is floor(5 / 4) = 1, the second lowest; with four it is 0, the
    // lowest.
    const sums = months.toSorted((a, b) => a - b);
    // One month in four is that lean.
    const low = sums[Math.floor((sums.length - 1) / 4)]!;
    const p25Rial = roundDown(low);
    // Lean months of long ago came before a raise.
    const isOver = months.slice(-lately).every((rials) => rials > low);
    // With 10000k, 12000k and four times 30000k, `low` is 12000k and the median 30000k. The limit
    // is 22500k, so it is told, provided one of the last three months was no better than 12000k.
    if (p25Rial <= 0 || low > medianOf(sums) * lean || isOver) return;
    return {
      fact: { number: p25Rial, unit: 'rial' },
      says: say('ins.income.stability', { p25Rial }),
      step: say('ins.income.stability.action', { p25Rial }),
      series: sums.map((rials) => rials / sums.at(-1)!),
    };
  },
};

const mostFromOne = 0.8;

/** Only where little is kept for the day on which it stays away. */
const oneSource: Finding = {
  code: 'income.concentration',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts, profile }) {
    const { reserve } = facts.advice;
    const incomes = earnedMonths(facts, 3)?.flat().filter(isIncome);
    // An unknown reserve keeps this silent just as a sufficient one does; how many months suffice
    // depends on the profile.
    if (!incomes || reserve === null || reserve >= reserveMonths(profile)) return;
    const transactions = new Map(facts.books.transactions.map((transaction) => [transaction.id, transaction]));
    // The title of the recurring rule wins over the description of the single transaction. A
    // movement with neither gets an empty title.
    const titleOf = ({ transactionId }: Movement) => {
      const { recurringTransactionId, description } = transactions.get(transactionId) ?? {};
      const rule = facts.books.rules.find(({ id }) => id === recurringTransactionId);
      return (rule?.title || description || '').trim();
    };
    // Groups by the normalized title, so that spellings which normalize alike count as one source.
    // The sentence still shows the title as it was written, taken from the first movement of the
    // group.
    const sources = Map.groupBy(incomes, (income) => normalizePatternTitle(titleOf(income)));
    const [largest] = [...sources].sort(([, a], [, b]) => sumOf(b) - sumOf(a));
    const share = largest ? sumOf(largest[1]) / sumOf(incomes) : 0;
    // A source without a telling name is not reported, however large it is. Six salaries of 30000k
    // beside one other income of 50000k make 180000k of 230000k, or 78%, which stays below the
    // limit.
    if (!largest?.[0] || saysNothing.test(largest[0]) || share < mostFromOne) return;
    return {
      fact: { number: share * 100, unit: 'pct' },
      says: say('ins.income.concentration', { sharePct: share * 100, topTitle: titleOf(largest[1][0]!) }),
      series: [share, 1 - share],
    };
  },
};

const isNews = 7;
/** Of what a month brings. */
const worthASplit = 0.5;

/** Each part of it goes where it helps most. */
function splitOf(amount: number, facts: Facts) {
  const { books, advice } = facts;
  // An unknown reserve does not count as a need, so the money then goes to a debt or a goal.
  const needsReserve = advice.reserve !== null && advice.reserve < 3;
  const debt = dearestDebt(books);
  const [goal] = books.goals.filter(isOpenGoal);
  const third = roundDown(amount / 3);
  // An amount too small for a third is not split at all, not even into halves.
  if (third <= 0) return null;
  // Only with all three needs is it cut in three. Otherwise one half goes to the first need that
  // applies, in the order reserve, debt, goal, and the other half is left unmentioned.
  if (needsReserve && debt && goal) {
    const split = { toEmergencyRial: third, toDebtRial: third, toGoalRial: third };
    return { step: say('ins.income.windfall.action', split) };
  }
  const half = roundDown(amount / 2);
  if (needsReserve) return { step: say('ins.income.windfall.reserve.action', { toEmergencyRial: half }) };
  if (debt) {
    const route = `/app/aghsat/${encodeURIComponent(debt.plan.id)}`;
    return { step: say('ins.income.windfall.debt.action', { firstTitle: debt.title, toDebtRial: half }), route };
  }
  const route = goal && `/app/hadaf/${encodeURIComponent(goal.id)}?deposit=1`;
  const onvan = goal?.onvan.trim();
  // Without an open goal, or with one whose title is blank, there is nothing to suggest; the
  // caller turns null into an explicit `step: null`.
  return onvan && route ? { step: say('ins.income.windfall.goal.action', { onvan, toGoalRial: half }), route } : null;
}

const windfall: Finding = {
  code: 'income.windfall',
  tone: 'positive',
  tier: 3,
  find({ facts }) {
    const { movements, toldMonths, plan, shortOn } = facts.advice;
    if (toldMonths.length < 2 || !plan.isIncomeKnown) return;
    const now = dayNumber(facts.today);
    const earned = movements.filter(
      ({ meaning, rials }) => meaning === 'earned' && rials >= plan.monthlyIncome * worthASplit,
    );
    // Unexpected means from the last seven days, today included, with no equally large income of
    // the same category in another month. Two in the same month do not rule each other out, and
    // smaller ones from other months are not looked at.
    const extra = earned.find(
      ({ day, categoryId, month }) =>
        day > now - isNews && !earned.some((other) => other.categoryId === categoryId && other.month !== month),
    );
    if (!extra) return;
    const amountRial = Math.round(extra.rials);
    return {
      fact: { number: amountRial, unit: 'rial' },
      says: say('ins.income.windfall', { amountRial }),
      // What is due comes first.
      ...((shortOn ? null : splitOf(amountRial, facts)) ?? { step: null }),
      ref: extra.transactionId,
    };
  },
};

const longLate = 30;

const lateFriends: Finding = {
  code: 'receivables.overdue',
  tone: 'warn',
  tier: 3,
  lasts: 'month',
  find({ facts: { books, today } }) {
    const paid = Map.groupBy(books.repayments, ({ talabId }) => talabId);
    // More than 30 days past the date, so day 31 is the first that counts. A debt without a date
    // is taken as 0 days away and is never late.
    const late = books.debts
      .filter((debt) => !isDebtOwed(debt) && (daysUntilDebt(debt, today) ?? 0) < -longLate)
      .map((debt) => {
        const { remaining } = repaymentProgress(debt, paid.get(debt.id) ?? []);
        return { debt, rials: books.rates.inRials(remaining, debt.currencyId) ?? 0 };
      })
      .filter(({ rials }) => rials > 0);
    const amountRial = Math.round(late.reduce((sum, { rials }) => sum + rials, 0));
    if (amountRial <= 0) return;
    // Counts people and not debts: two debts of one person are one, while each debt without a
    // person counts for itself. The route, in contrast, goes by the number of debts.
    const people = new Set(late.map(({ debt }) => debt.mokhatabId || debt.id));
    const [only] = late;
    return {
      fact: { number: amountRial, unit: 'rial' },
      says: say('ins.receivables.overdue', { count: people.size, amountRial }),
      step: say('ins.receivables.overdue.action', {}),
      route: late.length === 1 ? `/app/talab/${encodeURIComponent(only!.debt.id)}` : '/app/talab',
      evidence: late.map(({ debt }) => `talab:${debt.id}`),
    };
  },
};

const halfAYear = 6;
const hardlyMore = 0.03;

/** Prices never stand still for half a year. */
const sameIncome: Finding = {
  code: 'macro.inflation_vs_income',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts }) {
    const months = earnedMonths(facts, halfAYear)?.map((month) =>
      sumOf(month.filter(({ meaning, rials }) => meaning === 'regular' && rials > 0)),
    );
    // One month without regular income silences it, which also keeps the division by `most` below
    // from meeting a zero.
    if (!months || months.some((rials) => rials <= 0)) return;
    const [least, most] = [Math.min(...months), Math.max(...months)];
    // The spread is measured against the lowest month: from 30000k, a highest month of up to
    // 30900k still counts as flat.
    if (most - least > least * hardlyMore) return;
    return {
      fact: { number: halfAYear, unit: 'months' },
      says: say('ins.macro.inflation_vs_income.flat.maybe', { months: halfAYear }),
      series: months.map((rials) => rials / most),
    };
  },
};

/**
 * Order matters among equal tiers, as the later sort keeps it: late friends come before a
 * windfall, and the single source before the flat income.
 */
export const incomeFindings: readonly Finding[] = [lateFriends, windfall, swinging, oneSource, sameIncome];
