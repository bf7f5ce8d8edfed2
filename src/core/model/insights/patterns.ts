// When and on what money goes: at weekends, after payday, month by month on the same thing, to the bank.
import { type Span, within } from '../advice/compare.ts';
import { type Facts, monthPeriod } from '../advice/facts.ts';
import { everydayIn, isUnfiled, type Movement } from '../advice/meaning.ts';
import { sentences } from '../advice/sentences.ts';
import { dayNumber } from '../day-number.ts';
import { addMonths, jalaliMonthStart, toJalali, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { roundDown } from '../plan/split.ts';
import { normalizePatternTitle } from '../search-text.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';

const toTransaction = (id: string) => `/app/transactions?open=${encodeURIComponent(id)}`;
/**
 * Amounts that go out are negative, so a refund in the same category is no purchase.
 */
const isPurchase = ({ meaning, rials }: Movement) => (meaning === 'consumption' || meaning === 'spike') && rials < 0;
const costOf = (movements: readonly Movement[]) => movements.reduce((sum, { rials }) => sum - rials, 0);
/**
 * Empty when the transaction is not found or has no description; the caller then passes the
 * purchase over.
 */
const titleOf = ({ books }: Facts, { transactionId }: Movement) =>
  books.transactions.find(({ id }) => id === transactionId)?.description?.trim() ?? '';

const isNews = 7;
const fewestPurchases = 5;
const farAbove = 5;

/**
 * Tells of a purchase from the last seven days that cost at least five times the median of the
 * others in its category. With a median of 200,000, one of 1,000,000 is told, unless another cost
 * 500,000 or more.
 */
const outlier: Finding = {
  code: 'spend.outlier',
  tone: 'info',
  tier: 4,
  find({ facts }) {
    const { advice, books, today } = facts;
    if (!advice.usual) return;
    // A tenth of what a usual month costs; cheaper purchases are no news however far above the
    // median they lie.
    const least = advice.usual.rials / 10;
    const purchases = advice.movements.filter(isPurchase);
    const recent = purchases.filter(({ day, rials }) => day > dayNumber(today) - isNews && -rials >= least);
    const found = recent.flatMap((purchase) => {
      const { transactionId, categoryId, rials } = purchase;
      // Compared by identity, so another purchase of the same amount stays among the others. They
      // come from all movements at hand, not just from the last week.
      const others = purchases.filter((other) => other.categoryId === categoryId && other !== purchase);
      const ratio = -rials / medianOf(others.map((other) => -other.rials));
      const [title, category] = [titleOf(facts, purchase), books.categories.get(categoryId ?? '')?.name.trim()];
      // What was nearly as dear before is bought now and then.
      const isKnown = others.some((other) => other.rials <= rials / 2);
      // The ratio means little with few others, so it counts only where there are at least five of
      // them.
      if (others.length < fewestPurchases || isKnown || ratio < farAbove || !title || !category) return [];
      const figures = { title, category, amountRial: Math.round(-rials), ratio: Math.round(ratio) };
      return {
        fact: { number: figures.amountRial, unit: 'rial' } as const,
        says: say('ins.spend.outlier', figures),
        step: say('ins.spend.outlier.action', {}),
        route: toTransaction(transactionId),
        evidence: [`transaction:${transactionId}`],
        ref: transactionId,
      };
    });
    // The first in the order of the movements, which need not be the dearest.
    return found.slice(0, 1);
  },
};

const risingMonths = 4;
const clearGrowth = 0.25;
/** Of a usual month: what is bought now and then rises and falls by chance. */
const worthRising = 0.05;

/** Only months that follow each other show a way. */
const areInRow = (months: readonly Span[]) =>
  months.every((month, index) => index === 0 || months[index - 1]!.from + months[index - 1]!.length === month.from);

/**
 * Finds the category whose everyday cost has risen in each of the last four told months, and picks
 * the one that grew most in rials. Costs of 100, 110, 120 and 130 grow by 30% and pass; 100, 105,
 * 110 and 124 stay below a quarter.
 */
const creeping: Finding = {
  code: 'spend.creeping',
  tone: 'info',
  tier: 5,
  lasts: 'year',
  find({ facts }) {
    const { advice, books } = facts;
    const months = advice.toldMonths.slice(-risingMonths);
    // Months with too few entries may be absent from the told ones, so the four last can have a
    // gap between them.
    if (months.length < risingMonths || !areInRow(months)) return;
    // One map for each month, from category to its movements, so that the sums below need no
    // further search.
    const sums = months.map((month) => {
      const everyday = within(advice.movements, month).filter(({ meaning }) => meaning === 'consumption');
      return Map.groupBy(everyday, ({ categoryId }) => categoryId);
    });
    // A category that is absent in a month costs 0 there and drops out, which also keeps the first
    // cost, a divisor later, above 0. Without a usual month the bound of 5% is 0 and the growth
    // alone decides.
    const [rising] = [...facts.habits.keys()]
      .filter((id) => !isUnfiled(id, books.categories))
      .map((id) => ({ id, costs: sums.map((month) => costOf(month.get(id) ?? [])) }))
      .filter(({ costs }) => costs.every((cost, index) => cost > 0 && (index === 0 || cost > costs[index - 1]!)))
      .map(({ id, costs }) => ({ id, costs, more: costs.at(-1)! - costs[0]! }))
      .filter(({ costs, more }) => more >= costs[0]! * clearGrowth && more >= (advice.usual?.rials ?? 0) * worthRising)
      .sort((a, b) => b.more - a.more);
    const category = books.categories.get(rising?.id ?? '')?.name.trim();
    if (!rising || !category) return;
    const growthPct = (rising.more / rising.costs[0]!) * 100;
    // Where no limit can be proposed the step is null, which stands for no advice at all, and the
    // link to the budgets is left out with it.
    const canCap = sentences.capIt(facts, rising.id) !== null;
    return {
      fact: { number: growthPct, unit: 'pct' },
      says: say('ins.spend.creeping.nominal', { category, growthPct, monthlyExtraRial: roundDown(rising.more) }),
      step: canCap ? say('ins.spend.creeping.action', { category }) : null,
      ...(canCap && {
        route: `/app/budgets?suggest=${encodeURIComponent(rising.id!)}`,
      }),
      evidence: [`category:${rising.id}`],
      ref: rising.id ?? '',
      series: rising.costs.map((cost) => cost / rising.costs.at(-1)!),
    };
  },
};

/** In days: then the month before is no news any more. */
const lookBack = 7;
const clearlyMore = 0.15;

/** What the purchases of one month would have cost more at the prices of another: of each category what a purchase costs. */
function dearerBy(before: readonly Movement[], now: readonly Movement[]): number {
  // Grouped by category, and everyday purchases only: one rare large buy would shift the mean
  // price.
  const costs = (movements: readonly Movement[]) =>
    Map.groupBy(
      movements.filter(({ meaning, rials }) => meaning === 'consumption' && rials < 0),
      ({ categoryId }) => categoryId,
    );
  const later = costs(now);
  const meanOf = (own: readonly Movement[]) => own.reduce((sum, { rials }) => sum - rials, 0) / own.length;
  // Takes the number of purchases from the earlier month and the change of the mean price from
  // both. Ten at 100, then twelve at 120, give 10 × 20 = 200. A category that became cheaper
  // lowers the sum; one with few purchases in either month adds nothing.
  return [...costs(before)].reduce((sum, [categoryId, own]) => {
    const other = later.get(categoryId) ?? [];
    return own.length < fewestPrices || other.length < fewestPrices
      ? sum
      : sum + own.length * (meanOf(other) - meanOf(own));
  }, 0);
}
/**
 * May stand below the function that reads it, as it is read only when that function is called,
 * after the module has loaded.
 */
const fewestPrices = 4;

const dearerMonth: Finding = {
  code: 'spend.price_vs_volume',
  tone: 'info',
  tier: 5,
  lasts: 'month',
  find({ facts }) {
    // Speaks in the first seven days of a month, about the one that has just ended.
    if (toJalali(facts.today).day > lookBack) return;
    const last = addMonths(yearMonthOf(facts.today), -1);
    const change = sentences.scoldMore(facts, monthPeriod(jalaliMonthStart(last)));
    if (!change || change.share < clearlyMore) return;
    // The month before the last, then the last one; `dearerBy` relies on this order. Prices must
    // explain at least half of the increase: if spending rose from 1000 to 1440 and prices account
    // for 200, that is less than 220 and nothing is said.
    const [before, now] = [-1, 0].map((ahead) => facts.in(monthPeriod(jalaliMonthStart(addMonths(last, ahead)))));
    // Who bought more, such as for a feast, pays no higher prices.
    if (dearerBy(before!, now!) < (change.now - change.before) / 2) return;
    const nominalPct = change.share * 100;
    return {
      fact: { number: nominalPct, unit: 'pct' },
      says: say('ins.spend.price_vs_volume.maybe', { month: last.month, nominalPct }),
      series: [change.before / change.now, 1],
      approx: true,
    };
  },
};

const fewestMonths = 2;
const afterPayday = 3;
const monthDays = 30;
const burst = 0.35;

/** On the day of the largest income; null in months in which nothing came. */
function paydayIn(movements: readonly Movement[]): number | null {
  // Sorting changes the new list made by `filter`, not the movements that were passed in.
  const [salary] = movements
    .filter(({ meaning, rials }) => (meaning === 'regular' || meaning === 'earned') && rials > 0)
    .sort((a, b) => b.rials - a.rials);
  return salary?.day ?? null;
}

/**
 * Measures for each told month which share of thirty days' everyday cost falls in the three days
 * from payday on. An even share would be 10%; from a median of 35% on it is told.
 */
const paydayBurst: Finding = {
  code: 'spend.payday_burst',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts: { advice, today } }) {
    const cycles = advice.toldMonths.flatMap((month) => {
      const from = paydayIn(within(advice.movements, month));
      // Skips a cycle whose thirty days are not over yet: its total would be too small and the
      // share of the first days too large.
      if (from === null || from + monthDays > dayNumber(today)) return [];
      const [first, whole] = [afterPayday, monthDays].map((length) =>
        everydayIn(within(advice.movements, { from, length })),
      ) as [number, number];
      // Without any everyday cost there is no share, and dividing by 0 would spoil the median.
      return whole > 0 ? { share: first / whole, whole } : [];
    });
    const share = medianOf(cycles.map((cycle) => cycle.share));
    if (cycles.length < fewestMonths || share < burst) return;
    // Half of what is beyond an even share can wait.
    const even = afterPayday / monthDays;
    // With 30 million in a usual cycle and a share of 40%, 30% or 9 million lie beyond the even
    // share, and half of that is 4.5 million before rounding down.
    const moveRial = roundDown((medianOf(cycles.map(({ whole }) => whole)) * (share - even)) / 2);
    return {
      fact: { number: share * 100, unit: 'pct' },
      says: say('ins.spend.payday_burst', { sharePct: share * 100 }),
      step: say('ins.spend.payday_burst.action', { moveRial }),
      progress: share,
    };
  },
};

const dearWeekend = 1.5;
/** 1 January 1970 was a Thursday. */
const isWeekend = (day: number) => day % 7 <= 1;

/**
 * Compares what an average Thursday or Friday costs with an average other day, first within each
 * month and then by the median of the months, so that one dear month does not decide.
 */
const weekends: Finding = {
  code: 'spend.weekend',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts: { advice } }) {
    if (advice.toldMonths.length < fewestMonths) return;
    const months = advice.toldMonths.map((month) => {
      const days = Array.from({ length: month.length }, (_, index) => month.from + index);
      const everyday = within(advice.movements, month).filter(({ meaning }) => meaning === 'consumption');
      // Divides by all such days of the month, including those on which nothing was bought.
      const aDay = (isMeant: (day: number) => boolean) =>
        costOf(everyday.filter(({ day }) => isMeant(day))) / days.filter(isMeant).length;
      return { weekend: aDay(isWeekend), others: aDay((day) => !isWeekend(day)) };
    });
    const [weekend, others] = [medianOf(months.map((one) => one.weekend)), medianOf(months.map((one) => one.others))];
    // One journey makes no habit.
    const isUsual = months.every((one) => one.weekend > one.others);
    // Checked before the division below. With 300 on a weekend day and 180 on others the ratio is
    // 1.67, told as 1.7, and the cap is 480 where two weekend days now cost 600.
    if (others <= 0 || weekend < others * dearWeekend || !isUsual) return;
    const weekendDayRial = roundDown(weekend);
    return {
      fact: { number: weekendDayRial, unit: 'rial' },
      says: say('ins.spend.weekend', { weekendDayRial, ratio: Math.round((weekend / others) * 10) / 10 }),
      step: say('ins.spend.weekend.action', { capRial: roundDown(weekend + others) }),
      series: [others / weekend, 1],
    };
  },
};

/** As banks call it. */
const fee = /^(?:کارمزد|هزینه پیامک|bank fee|fee\b|رسوم بنكية)/;
/** Of a usual month, a year long. */
const worthTelling = 0.02;

const bankFees: Finding = {
  code: 'fees.bank',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts: { advice, books } }) {
    // The pattern holds at the start of the text only, so a note that mentions a fee further on
    // does not count.
    const isFee = (text: string | null | undefined) => fee.test(normalizePatternTitle(text ?? ''));
    // A fee is known by its description or by the name of its category. The ids are collected
    // first because a movement carries neither text, just the id of its transaction.
    const fees = new Set(
      books.transactions
        .filter(
          ({ description, categoryId }) => isFee(description) || isFee(books.categories.get(categoryId ?? '')?.name),
        )
        .map(({ id }) => id),
    );
    const months = advice.toldMonths.map((month) =>
      within(advice.movements, month).filter((movement) => isPurchase(movement) && fees.has(movement.transactionId)),
    );
    // The median month times twelve: a single large fee does not swell the year, and fees that
    // appear in few of the months can come to 0.
    const yearlyRial = roundDown(medianOf(months.map(costOf)) * 12);
    // A year of fees is held against one month of spending: at 100 million a month, from 2 million
    // a year on. The last condition is needed where no usual month is known, as 0 is not less than
    // 0.
    if (months.length < fewestMonths || yearlyRial < (advice.usual?.rials ?? 0) * worthTelling || yearlyRial <= 0)
      return;
    return {
      fact: { number: yearlyRial, unit: 'rial' },
      says: say('ins.fees.bank', { yearlyRial }),
      effectRial: roundDown(yearlyRial / 12),
      evidence: months.flat().map(({ transactionId }) => `transaction:${transactionId}`),
      approx: true,
    };
  },
};

export const patternFindings: readonly Finding[] = [outlier, creeping, dearerMonth, paydayBurst, weekends, bankFees];
