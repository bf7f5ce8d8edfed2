// How everyday spending goes beside what is usual.
import { monthBesideUsual, monthSpan, type Span, within } from '../advice/compare.ts';
import { flowOf } from '../advice/flow.ts';
import { incomeIn, type Movement, spentIn } from '../advice/meaning.ts';
import { dayNumber } from '../day-number.ts';
import { isoDateText, toJalali } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { isNeed, mainCategoryOf, sumsOf } from '../plan/spending.ts';
import { roundDown } from '../plan/split.ts';
import { weekStart } from '../plan/week.ts';
import { normalizePatternTitle } from '../search-text.ts';
import { type Finder, type InsightFacts, monthKey } from './facts.ts';
import { say, tell } from './insight.ts';

const observed = 3;
/** In percent; less is the way of things. */
const noticeable = 10;

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
const partsOfLargest = (numbers: readonly number[]) => numbers.map((number) => number / Math.max(...numbers, 1));

/** What each main category costs in everyday life. */
function mainSums(movements: readonly Movement[], { books }: InsightFacts): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { categoryId, amount } of flowOf(movements).categories) {
    const id = mainCategoryOf(categoryId, books.categories)?.id;
    if (id) sums.set(id, (sums.get(id) ?? 0) + amount);
  }
  return sums;
}

/** The main category that grew most beside what it usually costs by this day. */
function grownMost(facts: InsightFacts): string | undefined {
  const { advice, books, today } = facts;
  const { day } = toJalali(today);
  const upToNow = ({ from, length }: Span) =>
    mainSums(within(advice.movements, { from, length: Math.min(day, length) }), facts);
  const before = advice.toldMonths.slice(-observed).map(upToNow);
  const growth = Array.from(upToNow(monthSpan(today)), ([id, rials]) => ({
    id,
    more: rials - medianOf(before.map((sums) => sums.get(id) ?? 0)),
  })).sort((a, b) => b.more - a.more)[0];
  return growth && growth.more > 0 ? books.categories.get(growth.id)?.name.trim() : undefined;
}

export const monthSpending: Finder = (facts) => {
  const { advice, books, today } = facts;
  const { spent, byNow, usual, change } = monthBesideUsual(advice.diary, advice.movements, books.categories, today);
  // Reports hold the month against the last one: two pages never say the opposite.
  const besideLast = advice.thisMonth.change;
  if (change === null || Math.abs(change) < noticeable || (besideLast ?? change) * change < 0) return [];
  const about = {
    fact: { number: Math.round(spent - byNow), unit: 'rial', period: monthKey(today) },
    series: partsOfLargest([byNow, spent]),
    approx: true,
  } as const;
  if (change < 0) {
    const saved = Math.round(byNow - spent);
    return advice.isAllWell
      ? [
          tell({
            ...about,
            code: 'spend.down',
            tone: 'positive',
            tier: 5,
            says: say('ins.spend.down', { deltaRial: saved }),
            step: say('ins.spend.down.action', { saveRial: roundDown(saved) }),
            progress: spent / (usual || spent),
          }),
        ]
      : [];
  }
  const category = grownMost(facts);
  const dailyCapRial = advice.perDay.rials;
  return category
    ? [
        tell({
          ...about,
          code: 'spend.up',
          tone: 'warn',
          tier: 3,
          says: say('ins.spend.up.nominal', { deltaRial: Math.round(spent - byNow), category }),
          step: dailyCapRial > 0 ? say('ins.spend.up.action', { dailyCapRial }) : undefined,
        }),
      ]
    : [];
};

const [thursday, friday] = [6, 7];

export const weekSpending: Finder = ({ advice, today }) => {
  const { spent, usual, change } = advice.thisWeek;
  const { weekday } = toJalali(today);
  if (weekday < thursday || usual === null || change === null || Math.abs(change) < noticeable) return [];
  const start = weekStart(today);
  const week = within(advice.movements, { from: dayNumber(start), length: 7 });
  const weekRial = Math.round(spent);
  const deltaRial = Math.round(Math.abs(spent - usual));
  const isMore = spent > usual;
  // As long as a week runs, it may have cost more than a whole one, but not less.
  const isLess = !isMore && weekday === friday;
  return [
    tell({
      code: 'week.summary',
      tone: isMore ? 'warn' : isLess && advice.isAllWell ? 'positive' : 'info',
      tier: 4,
      fact: { number: weekRial, unit: 'rial', period: isoDateText(start) },
      says: isMore
        ? say('ins.week.summary.up', { weekRial, deltaRial })
        : isLess
          ? say('ins.week.summary.down', { weekRial, deltaRial })
          : say('ins.week.summary', { weekRial }),
      series: partsOfLargest([incomeIn(week), spentIn(week)].map((rials) => Math.max(rials, 0))),
    }),
  ];
};

export const needsAndWants: Finder = ({ advice, books, today }) => {
  const shareOfWants = (span: Span): number | null => {
    const sums = sumsOf(within(advice.movements, span), books.categories);
    const whole = sum(sums.map(({ rials }) => rials));
    return whole > 0 ? sum(sums.filter(({ isNeed }) => !isNeed).map(({ rials }) => rials)) / whole : null;
  };
  const months = advice.toldMonths
    .slice(-observed)
    .map(shareOfWants)
    .filter((share) => share !== null);
  const [share, usual] = [shareOfWants(monthSpan(today)), medianOf(months)];
  const isComparable = advice.thisMonth.change !== null && months.length >= 2;
  if (!isComparable || share === null || (share - usual) * 100 < noticeable) return [];
  return [
    tell({
      code: 'need_vs_want',
      tone: 'info',
      tier: 5,
      fact: { number: share * 100, unit: 'pct', period: monthKey(today) },
      says: say('ins.need_vs_want', { wantSharePct: share * 100, usualSharePct: usual * 100 }),
      series: [1 - share, share],
      progress: share,
    }),
  ];
};

/** Titles that say how was paid rather than what for. */
export const saysNothing = /^(?:خرید(?: اینترنتی)?|پرداخت|انتقال|واریز|برداشت|کارت به کارت(?: .*)?|متفرقه|سایر)$/;
const leastTimes = 3;

/** The dearest thing that is bought again and again and could be left now and then. */
export const habitCost: Finder = ({ advice, books, today }) => {
  const months = advice.toldMonths.slice(-observed);
  if (months.length < 2) return [];
  const titles = new Map(books.transactions.map(({ id, description }) => [id, (description ?? '').trim()]));
  const bought = months
    .flatMap((month) => within(advice.movements, month))
    .filter(({ meaning, rials, categoryId }) => {
      return meaning === 'consumption' && rials < 0 && isNeed(categoryId, books.categories) !== true;
    });
  const byTitle = Map.groupBy(bought, ({ transactionId }) => normalizePatternTitle(titles.get(transactionId) ?? ''));
  const [habit] = [...byTitle]
    .filter(([title, times]) => title && !saysNothing.test(title) && times.length / months.length >= leastTimes)
    .map(([, times]) => ({ times, yearly: (-sum(times.map(({ rials }) => rials)) / months.length) * 12 }))
    .sort((a, b) => b.yearly - a.yearly);
  if (!habit) return [];
  const yearlyRial = roundDown(habit.yearly);
  const title = titles.get(habit.times[0]!.transactionId)!;
  return [
    tell({
      code: 'habit.yearly_cost',
      tone: 'info',
      tier: 6,
      fact: { number: yearlyRial, unit: 'rial', period: monthKey(today) },
      says: say('ins.habit.yearly_cost', {
        title,
        perMonth: Math.round(habit.times.length / months.length),
        yearlyRial,
      }),
      step: say('ins.habit.yearly_cost.action', { cutThirdRial: roundDown(yearlyRial / 3) }),
      evidence: habit.times.map(({ transactionId }) => `transaction:${transactionId}`),
      approx: true,
    }),
  ];
};
