// What the server concludes from a household's books and tells its phones.
import { within } from '#core/model/advice/compare.ts';
import type { Facts } from '#core/model/advice/facts.ts';
import { againIn } from '#core/model/advice/income.ts';
import { incomeIn, isUnfiled, linksOf } from '#core/model/advice/meaning.ts';
import { FinancialProfileKind } from '#core/model/enums.ts';
import { cardPaidTo, type UnlabelledTransfers } from '#core/model/insights/card-transfers.ts';
import type { ComingCosts } from '#core/model/insights/coming.ts';
import { findInsights } from '#core/model/insights/find-insights.ts';
import { isoDateText, toJalali } from '#core/model/jalali.ts';
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import { dearMonthAhead } from '#core/model/plan/dear-month.ts';
import { rentRenewalsOf } from '#core/model/plan/rent-renewal.ts';
import { yearlyCosts } from '#core/model/plan/yearly-costs.ts';
import type { Doc } from '#core/model/record.ts';
import { toldBalancesOf } from '#server/features/accounts/told-balances.ts';
import { adviceFor, booksFor, factsFor } from '#server/features/advice/advice.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { accuracyOf, filingOf } from '#server/features/categories/filing.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { livingIn, transactionsOfMonths } from '#server/features/plan/basis.ts';
import { cardLabelsOf } from '#server/features/transactions/card-labels.ts';
import { factsOf } from '#server/people/facts.ts';
import type { Household } from '#server/people/household.ts';

/** Under this name lies how the person says that they earn their money. */
export const profileName = 'financial-profile';

/**
 * First of three sources for the kind. A stored text that is none of the known kinds gives
 * undefined here, so insightsOf goes on to the next source.
 */
const saidKind = ({ settingOf }: Household) => FinancialProfileKind.find((kind) => kind === settingOf(profileName));

/** By the answer to "Where does your income come from?". */
const kindOfSource: Readonly<Record<string, FinancialProfileKind>> = {
  salaried: 'fixed',
  freelancer: 'freelance',
  business: 'freelance',
  retired: 'retired',
  student_none: 'student',
};
/**
 * insightsOf asks this only when the setting holds no known kind, and turns to guessedKind only
 * when this gives null or undefined.
 */
const answeredKind = ({ db, owner }: Household) =>
  memberOf(kindOfSource, textOf(docOf(factsOf(db, owner).income_source).value));

/** Who mostly lives on what comes regularly has a salary. */
function guessedKind({ books, advice: { movements, toldMonths } }: Facts): FinancialProfileKind {
  // The months stay separate lists because againIn judges a movement by comparing them; only
  // afterwards are they flattened and summed.
  const months = toldMonths.map((month) => within(movements, month));
  const told = months.flat().filter(againIn(books, months));
  const income = incomeIn(told);
  // Without this, no income at all would pass the test below, as 0 >= 0 / 2, and be called
  // 'fixed'.
  if (income <= 0) return 'unknown';
  // Exactly half is enough: 50 regular out of 100 gives 'fixed', 49 gives 'freelance'.
  return incomeIn(told.filter(({ meaning }) => meaning === 'regular')) >= income / 2 ? 'fixed' : 'freelance';
}

/**
 * One transfer to a card is passed over, two are reported.
 */
const fewestTransfers = 2;
/** Of a usual month. */
const worthKnowing = 0.1;

/** Cards to which money went more than once, and of which nobody said whose they are; the most frequent first. */
function unlabelledTransfers(household: Household, now: number): readonly UnlabelledTransfers[] {
  const labels = cardLabelsOf(household.db, household.owner);
  // Transactions for which cardPaidTo names no card share a group of their own, which the check on
  // destination drops.
  const byCard = Map.groupBy(booksFor(household, now).transactions, cardPaidTo);
  // Groups come in the order in which their cards first appear in the books, and the sort is
  // stable, so cards with equal counts keep that order.
  return [...byCard]
    .flatMap(([destination, transfers]) => {
      // An empty list makes flatMap leave the card out. Any label of its own excludes a card,
      // whatever the label says.
      if (!destination || Object.hasOwn(labels, destination) || transfers.length < fewestTransfers) return [];
      return { destination, count: transfers.length, txIds: transfers.map(({ id }) => id) };
    })
    .sort((a, b) => b.count - a.count);
}

/** What every year brings, by the records of the last two. */
function comingCostsOf(household: Household, now: number): ComingCosts {
  const { db, owner } = household;
  const books = booksFor(household, now);
  const { rates, rules } = books;
  // Read once for two uses: the rents get these transactions as they are, the yearly costs and the
  // dear month get what livingIn makes of them.
  const past = transactionsOfMonths({ db, owner, now }, 24);
  const living = livingIn(books, past, now);
  // With a usual month of 300,000,000 rials, the least yearly cost is 30,000,000. While no usual
  // month is known it is 0.
  const least = (adviceFor(household, now).usual?.rials ?? 0) * worthKnowing;
  return {
    yearly: yearlyCosts(living, rates, now, least).filter(({ categoryId }) => !isUnfiled(categoryId, books.categories)),
    rents: rentRenewalsOf(rules, { ...books, past }, now),
    dearMonth: dearMonthAhead(living, rates, now),
  };
}

/** What is worth telling of these books today. */
export function insightsOf(household: Household, now: number) {
  const { db, owner } = household;
  const facts = factsFor(household, now);
  // Kept apart from the kind, since the report must tell a person's own choice from a derived one.
  const said = saidKind(household);
  // The person's setting wins over the earlier answer, and that over the guess, which runs only
  // when both are missing and may itself end in 'unknown'.
  const kind = said ?? answeredKind(household) ?? guessedKind(facts);
  const transfers = unlabelledTransfers(household, now);
  const toldBalances = toldBalancesOf(household, booksFor(household, now).accounts);
  const accuracy = accuracyOf(filingOf(db, owner, 90), linksOf(booksFor(household, now)));
  // The values that the report shows beside the insights are the very ones handed in here, so the
  // two cannot disagree.
  const insights = findInsights({
    accuracy,
    coming: comingCostsOf(household, now),
    facts,
    profile: kind,
    transfers,
    toldBalances,
    goals: goalsFor(household, now).map(({ goal, value, paceWith }) => ({ goal, value, pace: paceWith() })),
    kinds: belongings(db, owner, now).portfolioAt(now).kinds,
  });
  return { said, kind, transfers, toldBalances, insights, advice: facts.advice, accuracy };
}

/**
 * Rounds nothing and fills gaps with zero: a usual month of 30,000,000 rials burns 1,000,000 a
 * day, while a missing one burns 0 and is marked as not known. The profile's source is 'auto' also
 * when the answer about income decided the kind.
 */
export function insightsReport(household: Household, now: number): Doc {
  const { said, kind, transfers, toldBalances, insights, advice, accuracy } = insightsOf(household, now);
  const { nextIncome, usual, free } = advice;
  // A 'monthEnd' date stands in for an income that was not found, so day and date are then left
  // out: spreading false adds no fields. The days until it are still sent with the runway.
  const isPaydayKnown = nextIncome.source !== 'monthEnd';
  return {
    version: 1,
    asOf: isoDateText(now),
    profile: {
      kind,
      source: said ? 'user' : 'auto',
      incomeIrregular: kind === 'freelance',
      payday: {
        detected: isPaydayKnown,
        ...(isPaydayKnown && { dayOfMonth: toJalali(nextIncome.date).day, nextDate: isoDateText(nextIncome.date) }),
      },
    },
    health: {
      runway: {
        known: usual !== null && usual.rials > 0,
        liquidRial: free,
        burnDailyRial: (usual?.rials ?? 0) / 30,
        daysToIncome: nextIncome.days,
      },
    },
    c2cUnlabelled: transfers,
    toldBalances,
    insights,
    dataAccuracy: accuracy,
  };
}
