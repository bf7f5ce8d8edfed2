// What the books tell of themselves: what is missing, what stands twice, and what nobody has filed.

import { within } from '../advice/compare.ts';
import { monthPeriod } from '../advice/facts.ts';
import { isUnfiled, type Movement } from '../advice/meaning.ts';
import { sentences } from '../advice/sentences.ts';
import { dayNumber } from '../day-number.ts';
import { isoDateText } from '../jalali.ts';
import { readAmount, rialsOf } from '../money.ts';
import { roundDown } from '../plan/split.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import { flowOfRule, isRuleEnded, monthlyTimes } from '../recurring.ts';
import { normalizePatternTitle } from '../search-text.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';
import { saysNothing } from './spending.ts';

const fewestDays = 10;

/**
 * Speaks up when fewer than half of the days so far have an entry: 4 of 10 is told, 5 of 10 is
 * not. Before the tenth day a gap proves little, and a month without any entry is passed over
 * here.
 */
const blankDays: Finding = {
  code: 'data.completeness',
  tone: 'info',
  tier: 4,
  lasts: 'month',
  find({ facts }) {
    const wrote = sentences.wroteOn(facts, monthPeriod(facts.today));
    if (!wrote || wrote.days < fewestDays || wrote.written === 0 || wrote.written >= wrote.days / 2) return;
    const { written: activeDays, days } = wrote;
    return {
      fact: { number: activeDays, unit: 'count' },
      says: say('ins.data.completeness', { activeDays, days }),
      progress: activeDays / days,
    };
  },
};

const aMonth = 30;
const muchUnfiled = 0.2;

const unfiled: Finding = {
  code: 'data.misc_backlog',
  tone: 'info',
  tier: 5,
  lasts: 'month',
  find({ facts: { advice, books, today } }) {
    // Thirty days that end with today: the window starts 29 days back, hence the + 1. Money that
    // goes out has negative rials, so a refund is left out by the sign.
    const bought = within(advice.movements, { from: dayNumber(today) - aMonth + 1, length: aMonth }).filter(
      ({ meaning, rials }) => (meaning === 'consumption' || meaning === 'spike') && rials < 0,
    );
    // Subtracting turns the negative amounts of purchases into a positive cost.
    const costOf = (movements: readonly Movement[]) => movements.reduce((sum, { rials }) => sum - rials, 0);
    const open = bought.filter(({ categoryId }) => isUnfiled(categoryId, books.categories));
    const [whole, amountRial] = [costOf(bought), Math.round(costOf(open))];
    // Both limits must be met: three unfiled purchases and a fifth of the cost. Of 40 million
    // spent, three that make 10 million are told as 25%. Since `open` is part of `bought`, three
    // of them also mean that `whole` is above zero, so the division below is sound.
    if (open.length < 3 || amountRial < whole * muchUnfiled) return;
    const sharePct = (amountRial / whole) * 100;
    return {
      fact: { number: sharePct, unit: 'pct' },
      says: say('ins.data.misc_backlog', { sharePct, amountRial }),
      evidence: open.map(({ transactionId }) => `transaction:${transactionId}`),
    };
  },
};

const fewestStrays = 5;

const strays: Finding = {
  code: 'data.consistency',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ accuracy }) {
    // `accuracy` is the argument here, not the finding of that name further down. Without it, or
    // without a reason of this code, the count is 0 and nothing is said.
    const count = accuracy?.reasons.find(({ code }) => code === 'inconsistent')?.count ?? 0;
    return count < fewestStrays
      ? undefined
      : { fact: { number: count, unit: 'count' }, says: say('ins.data.consistency', { count }) };
  },
};

const wellFiled = 80;

const accuracy: Finding = {
  code: 'data.accuracy',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  // A score of 80 or more says nothing, and so does an absent one. The score is already a
  // percentage and goes into the sentence unchanged.
  find: ({ accuracy: known }) =>
    known && known.score < wellFiled
      ? { fact: { number: known.score, unit: 'pct' }, says: say('ins.data.accuracy', { scorePct: known.score }) }
      : undefined,
};

/** In days; what is older nobody remembers. */
const remembered = 14;
/** Of a usual day: two loaves of bread are no mistake. */
const worthAsking = 0.5;

/**
 * Looks for two entries that agree in type, amount, currency, account, day and normalized title,
 * and tells of the first such pair. It names no span in `lasts`, unlike the others here, since it
 * is about two particular entries.
 */
const twice: Finding = {
  code: 'tx.duplicate',
  tone: 'warn',
  tier: 3,
  find({ facts: { advice, books, today } }) {
    // With a usual month of 300 million a day is 10 million, so an amount has to be above 5
    // million. Without a usual month the bound is 0.
    const least = ((advice.usual?.rials ?? 0) / aMonth) * worthAsking;
    // Mentions `recent` only as a type, so it may stand before it. The date can be taken as
    // present because `recent` drops entries without one; calling this on other transactions would
    // break that.
    const keyOf = ({
      transactionType,
      mablagh,
      currencyId,
      hesabBankiId,
      description,
      tarikh,
    }: (typeof recent)[number]) =>
      [
        ...[transactionType, readAmount(mablagh), currencyId, hesabBankiId, dayNumber(tarikh!)],
        normalizePatternTitle(description),
      ].join('|');
    // Today and the thirteen days before it. Entries dated ahead pass too, as there is no upper
    // bound. Transfers between accounts are left out.
    const recent = books.transactions.filter(
      ({ tarikh, transactionType }) =>
        tarikh && transactionType !== 'enteghal' && dayNumber(tarikh) > dayNumber(today) - remembered,
    );
    // Exactly two: three or more alike are not told. Groups keep the order of the transactions, so
    // the first match depends on how the books are sorted.
    const [same] = [...Map.groupBy(recent, keyOf).values()].filter(([first, second, third]) => {
      const title = normalizePatternTitle(first!.description);
      // Two rents of one day belong to two months.
      const isOne = first!.recurringDueAt === second?.recurringDueAt && first!.source === second?.source;
      // An amount without a known rate counts as 0 and never passes, as `least` is not below 0.
      // The title must be there and say something, since the sentence quotes it.
      return (
        second && !third && isOne && title && !saysNothing.test(title) && (rialsOf(first!, books.rates) ?? 0) > least
      );
    });
    if (!same) return;
    // The cast only tells the type checker what the filter has shown: the group is not empty. Its
    // ids are sorted below so that the same pair gives the same `ref` in whatever order it is
    // found.
    const [{ tarikh, description }] = same as [(typeof recent)[number]];
    const amountRial = Math.round(rialsOf(same[0]!, books.rates) ?? 0);
    return {
      fact: { number: amountRial, unit: 'rial' },
      says: say('ins.tx.duplicate', { title: description!.trim(), amountRial, date: isoDateText(tarikh!) }),
      step: say('ins.tx.duplicate.action', {}),
      evidence: same.map((transaction) => `transaction:${transaction.id}`),
      ref: same
        .map((transaction) => transaction.id)
        .sort()
        .join(' '),
    };
  },
};

/** What says how one pays, not for what. */
const noName = new Set([
  'اشتراک',
  'ماهانه',
  'سالانه',
  'ماهیانه',
  'subscription',
  'monthly',
  'yearly',
  'اشتراك',
  'شهري',
]);
/**
 * Titles are compared by what is left after the words for how one pays: "music monthly" leaves
 * "music".
 */
const wordsOf = ({ title }: RecurringTransaction) =>
  normalizePatternTitle(title)
    .split(' ')
    .filter((word) => word && !noName.has(word));

/**
 * The length is checked because `every` is true for an empty list: a title made up of such words
 * alone would otherwise be part of any other.
 */
const isPartOf = (one: readonly string[], other: readonly string[]) =>
  one.length > 0 && one.every((word) => other.includes(word));

const sameSubscription: Finding = {
  code: 'subs.duplicate_unused',
  tone: 'info',
  tier: 4,
  find({ facts: { books } }) {
    const rules = books.rules.filter((rule) => flowOfRule(rule) === 'out' && !isRuleEnded(rule) && rule.title?.trim());
    // Keeps a rule if another of the same category has a title that contains its words or is
    // contained in them, such as "music" and "music family". Asking in both directions keeps both
    // rules of a pair, not just the shorter one.
    const double = rules.filter((rule) =>
      rules.some((other) => {
        if (other === rule || other.categoryId !== rule.categoryId) return false;
        const [own, others] = [wordsOf(rule), wordsOf(other)];
        return isPartOf(own, others) || isPartOf(others, own);
      }),
    );
    // What all of them cost in a year. The effect given below is the mean of one rule in a month:
    // 12 million a year for two rules makes 500,000, so that one can stay.
    const yearlyRial = roundDown(
      double.reduce((sum, rule) => {
        // A currency without a rate adds nothing to the sum; the rule is still counted and named.
        const once = books.rates.inRials(readAmount(rule.mablagh), rule.currencyId) ?? 0;
        return sum + once * monthlyTimes(rule) * 12;
      }, 0),
    );
    // Likeness holds both ways, so there are either none or at least two. The second condition
    // covers rules whose amounts could not be turned into rials.
    if (double.length < 2 || yearlyRial <= 0) return;
    const titles = double.map(({ title }) => title!.trim());
    return {
      fact: { number: double.length, unit: 'count' },
      says: say('ins.subs.duplicate_unused', { count: double.length, titles, yearlyRial }),
      step: say('ins.subs.duplicate_unused.action', {}),
      route: '/app/recurring',
      // One of them stays.
      effectRial: roundDown(yearlyRial / 12 / double.length),
      ref: double
        .map(({ id }) => id)
        .sort()
        .join(' '),
    };
  },
};

/**
 * These four need nothing but the facts from the books, unlike the two below, which read
 * `accuracy`.
 */
export const keepingFindings: readonly Finding[] = [twice, blankDays, unfiled, sameSubscription];

/** What only the server counts. */
export const filingFindings: readonly Finding[] = [strays, accuracy];
