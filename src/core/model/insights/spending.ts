// How everyday spending goes beside what is usual.
import { finishedPart, monthBesideUsual, monthSpan, type Span, within } from '../advice/compare.ts';
import { type Facts, monthPeriod } from '../advice/facts.ts';
import { flowOf } from '../advice/flow.ts';
import { everydayIn, incomeIn, type Movement, spentIn } from '../advice/meaning.ts';
import { sentences } from '../advice/sentences.ts';
import { dayNumber } from '../day-number.ts';
import { isoDateText, toJalali } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { mainCategoryOf, sumsOf } from '../plan/spending.ts';
import { roundDown } from '../plan/split.ts';
import { weekStart } from '../plan/week.ts';
import { normalizePatternTitle } from '../search-text.ts';
import { sum } from '../sum.ts';
import { type Finder, monthKey } from './facts.ts';
import { say, tell } from './insight.ts';

/**
 * Turns a household's movements into findings: the month beside the usual, the running week, the
 * share of wants and a purchase repeated often. Each finder reads the facts it is given and
 * returns a list of at most one finding, empty when there is nothing worth telling. They share no
 * changing state, so their order does not matter. What is usual for a category, a share or a habit
 * is a median over told months, so that a single odd month hardly moves it.
 */
const observed = 3;
/** In percent; less is the way of things. */
const noticeable = 10;

/**
 * The extra 1 keeps a list of zeros from dividing by zero: [50, 200] becomes [0.25, 1], while [0,
 * 0] stays as it is.
 */
const partsOfLargest = (numbers: readonly number[]) => numbers.map((number) => number / Math.max(...numbers, 1));

/** What each main category costs in everyday life. */
function mainSums(movements: readonly Movement[], { books }: Facts): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { categoryId, amount } of flowOf(movements).categories) {
    const id = mainCategoryOf(categoryId, books.categories)?.id;
    // Subcategories add up under their main one; what has no main category is left out.
    if (id) sums.set(id, (sums.get(id) ?? 0) + amount);
  }
  return sums;
}

/** The main category that grew most beside what it usually costs by this day. */
function grownMost(facts: Facts): string | undefined {
  const { advice, books, today } = facts;
  const { length: days } = finishedPart(monthSpan(today), today);
  // Every month is cut to as many days as are finished in this one, or to its own length if that
  // is shorter. Otherwise whole months would stand against a part of one.
  const upToNow = ({ from, length }: Span) =>
    mainSums(within(advice.movements, { from, length: Math.min(days, length) }), facts);
  const before = advice.toldMonths.slice(-observed).map(upToNow);
  // A month without the category counts as 0 instead of being skipped. With 900 now and 500, 0 and
  // 700 before, the median is 500 and the growth 400.
  const growth = Array.from(upToNow(monthSpan(today)), ([id, rials]) => ({
    id,
    more: rials - medianOf(before.map((sums) => sums.get(id) ?? 0)),
  })).sort((a, b) => b.more - a.more)[0];
  return growth && growth.more > 0 ? books.categories.get(growth.id)?.name.trim() : undefined;
}

export const monthSpending: Finder = ({ facts }) => {
  const { advice, today } = facts;
  const { compared, byNow, usual, change } = monthBesideUsual(facts, today);
  // Reports hold the month against the last one: two pages never say the opposite.
  const besideLast = advice.thisMonth.change;
  // A product below zero means opposite signs: 15 percent above the usual but 4 below last month
  // gives -60, and nothing is told. Without a last month the change is multiplied by itself, which
  // never blocks.
  if (change === null || Math.abs(change) < noticeable || (besideLast ?? change) * change < 0) return [];
  const difference = Math.round(Math.abs(compared - byNow));
  const about = {
    fact: { number: Math.round(compared - byNow), unit: 'rial', period: monthKey(today) },
    series: partsOfLargest([byNow, compared]),
    approx: true,
  } as const;
  if (change < 0) {
    return facts.mayPraise(monthPeriod(today))
      ? [
          tell({
            ...about,
            code: 'spend.down',
            tone: 'positive',
            tier: 5,
            says: say('ins.spend.down', { deltaRial: difference }),
            step: say('ins.spend.down.action', { saveRial: roundDown(difference) }),
            progress: compared / (usual || compared),
          }),
        ]
      : [];
  }
  // A one-off purchase leaves the category undefined, and without a category nothing is told of
  // the rise at all.
  const category = facts.hasOneOff(monthPeriod(today)) ? undefined : grownMost(facts);
  const dailyCapRial = sentences.atMostADay(facts, compared / finishedPart(monthSpan(today), today).length);
  return category
    ? [
        tell({
          ...about,
          code: 'spend.up',
          tone: 'warn',
          tier: 3,
          says: say('ins.spend.up.nominal', { deltaRial: difference, category }),
          step: dailyCapRial === null ? undefined : say('ins.spend.up.action', { dailyCapRial }),
        }),
      ]
    : [];
};

const thursday = 6;

export const weekSpending: Finder = ({ facts: { advice, today } }) => {
  const { spent, usual, change } = advice.thisWeek;
  const { weekday } = toJalali(today);
  // Both directions pass from the threshold on, but only late in the week, when the sum says
  // something about the whole of it.
  if (weekday < thursday || usual === null || change === null || Math.abs(change) < noticeable) return [];
  const start = weekStart(today);
  const week = within(advice.movements, { from: dayNumber(start), length: 7 });
  const weekRial = Math.round(spent);
  // As long as a week runs, it may have cost more than a whole one, but not less.
  const isMore = spent > usual;
  // Sums below zero are drawn as 0, so that the parts stay between 0 and 1.
  return [
    tell({
      code: 'week.summary',
      tone: isMore ? 'warn' : 'info',
      tier: 4,
      fact: { number: weekRial, unit: 'rial', period: isoDateText(start) },
      says: isMore
        ? say('ins.week.summary.up', { weekRial, deltaRial: Math.round(spent - usual) })
        : say('ins.week.summary', { weekRial }),
      series: partsOfLargest([incomeIn(week), spentIn(week)].map((rials) => Math.max(rials, 0))),
    }),
  ];
};

export const needsAndWants: Finder = ({ facts: { advice, books, today } }) => {
  // Null, unlike 0, says that there was no spending to take a share of; such months drop out
  // before the median.
  const shareOfWants = (span: Span): number | null => {
    const everyday = within(advice.movements, span);
    const sums = sumsOf(everyday, books.categories);
    // Of all that life cost, also of what nobody judged.
    const whole = everydayIn(everyday);
    return whole > 0 ? sum(sums.filter(({ isNeed }) => !isNeed).map(({ rials }) => rials)) / whole : null;
  };
  const months = advice.toldMonths
    .slice(-observed)
    .map(shareOfWants)
    .filter((share) => share !== null);
  const [share, usual] = [shareOfWants(monthSpan(today)), medianOf(months)];
  const isComparable = advice.thisMonth.change !== null && months.length >= 2;
  // Counted in percentage points and only upwards: 0.42 beside a usual 0.30 is 12 points and is
  // told, 0.35 is 5 and is not.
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
export const habitCost: Finder = ({ facts }) => {
  const { advice, books } = facts;
  const titles = new Map(books.transactions.map(({ id, description }) => [id, (description ?? '').trim()]));
  const titleOf = ({ transactionId }: Movement) => normalizePatternTitle(titles.get(transactionId) ?? '');
  const months = advice.toldMonths.map((month) => {
    // Money that goes out is negative here, so refunds neither count as a time nor lower the cost.
    const bought = within(advice.movements, month).filter(
      ({ meaning, rials, categoryId }) => meaning === 'consumption' && rials < 0 && facts.isWant(categoryId),
    );
    return Map.groupBy(bought, titleOf);
  });
  const [habit] = [...new Set(months.flatMap((month) => [...month.keys()]))]
    .filter((title) => title && !saysNothing.test(title))
    .map((title) => {
      // Months without the title give an empty list and so a 0 in both medians. Costs of 300, 0
      // and 500 have the median 300, which makes 3,600 a year.
      const times = months.map((month) => month.get(title) ?? []);
      const cost = medianOf(times.map((own) => -sum(own.map(({ rials }) => rials))));
      return { times: times.flat(), perMonth: medianOf(times.map(({ length }) => length)), yearly: cost * 12 };
    })
    // The middle month has it often: so it comes in more than half of them.
    .filter(({ perMonth }) => months.length >= 2 && perMonth >= leastTimes)
    .sort((a, b) => b.yearly - a.yearly);
  if (!habit) return [];
  const yearlyRial = roundDown(habit.yearly);
  // Purchases are grouped by the normalized title, but shown with the wording of the first one.
  // There is a first one, as the median was at least 3 times a month.
  const title = titles.get(habit.times[0]!.transactionId)!;
  // The effect is per month: a third of the yearly cost spread over 12 months, hence 36. Of 36
  // million a year, a third is 12 million, or 1 million a month, before rounding down.
  return [
    tell({
      code: 'habit.yearly_cost',
      tone: 'info',
      tier: 6,
      fact: { number: yearlyRial, unit: 'rial' },
      says: say('ins.habit.yearly_cost', {
        title,
        perMonth: Math.round(habit.perMonth),
        yearlyRial,
      }),
      step: say('ins.habit.yearly_cost.action', { cutThirdRial: roundDown(yearlyRial / 3) }),
      evidence: habit.times.map(({ transactionId }) => `transaction:${transactionId}`),
      ref: normalizePatternTitle(title),
      effectRial: roundDown(yearlyRial / 36),
      approx: true,
    }),
  ];
};
