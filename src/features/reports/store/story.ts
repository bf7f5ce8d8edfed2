// What the story tells beside the figures of its period.

import { atom } from 'jotai';
import { moneyMixOf } from '#core/model/advice/mix.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { asPaid, isPaid, isSettled } from '#core/model/installments/plan.ts';
import { jalaliMonthStart, toJalali } from '#core/model/jalali.ts';
import type { Wording } from '#core/model/wording.ts';
import { recentFactsProvider } from '#core/money/advice.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { depositsOfGoal, goalsProvider, goalValueOf } from '#features/goals/index.ts';
import { plansProvider } from '#features/installments/index.ts';
import { categoryGroupTexts, fewestComparedDays } from '#features/transactions/index.ts';
import { burdenOf, missedApart } from '../logic/commitments.ts';
import { explainHabits, spendingHabitsOf } from '../logic/habits.ts';
import { moneyMixSentence } from '../logic/money-mix.ts';
import { nextSteps } from '../logic/next-steps.ts';
import { isDayOf, periodOf } from '../logic/period.ts';
import { yearbookOf } from '../logic/yearbook.ts';
import { commitmentsOf, goalStandingsOf } from './commitments.ts';
import { factsOf, perChoice, periodFiguresOf, wordingProvider } from './figures.ts';

/**
 * Works out the sentences told beside a period's figures: the money mix, spending habits, next
 * steps and the yearbook. Each is a derived jotai atom that reads other stores and hands plain
 * values to functions in logic, so it is worked out again when its facts, goals, plans or language
 * change. What depends on the period goes through perChoice and takes a choice; habits and the
 * yearbook take none. Without an explanation the mix and the habits give back that falsy value
 * instead of an object, so readers must check before use.
 */
const none: readonly never[] = [];

/** Into what the money went, with the sentence about it. */
export const moneyMixIn = perChoice((choice) =>
  atom((get) => {
    const { language, amount } = get(wordingProvider);
    const period = periodOf(choice, get(todayProvider));
    // While the facts are missing, the empty list stands in and the mix is still worked out, from
    // no movements at all.
    const movements = (get(factsOf(choice))?.movements ?? none).filter(({ day }) => isDayOf(period, day));
    const mix = moneyMixOf(movements, get(periodFiguresOf(choice))?.paidEarlier ?? 0);
    const isThisMonth = choice.kind === 'month' && choice.offset === 0;
    // Month with offset 0 passes undefined and so names no period; a choice such as month with
    // offset -1 gets the words "in this period".
    const time = isThisMonth ? undefined : get(textsProvider)('در این دوره', 'in this period', 'في هذه الفترة');
    const explanation = moneyMixSentence(mix, categoryGroupTexts(language, amount, time), language);
    return explanation && { mix, explanation };
  }),
);

/** Of the last months, whatever period is told. */
export const habitsProvider = atom((get) => {
  const wording = get(wordingProvider);
  const facts = get(recentFactsProvider);
  const habits = facts ? spendingHabitsOf(facts) : none;
  const explanation = explainHabits(habits, wording);
  return explanation && { habits, explanation };
});

/** The dearest habit of the period that has no budget; undefined where there is none. */
const categoryWithoutBudget = perChoice((choice) =>
  atom((get) => {
    const facts = get(recentFactsProvider);
    // Takes the first match, so "dearest" rests on the order of categoryShares. A null from capIt
    // means no cap can be advised, and without facts nothing matches.
    return get(periodFiguresOf(choice))?.categoryShares.find(
      ({ categoryId }) => facts && sentences.capIt(facts, categoryId) !== null,
    )?.categoryId;
  }),
);

export const nextStepsIn = perChoice((choice) =>
  atom((get) => {
    const commitments = get(commitmentsOf(choice));
    // Only the first goal that is behind is passed on, in the order of the standings.
    const behind = get(goalStandingsOf(choice)).find(({ status }) => status === 'behind');
    return nextSteps(
      {
        missedCount: missedApart(commitments).late.length,
        goalBehind: behind && { title: behind.goal.onvan, suggestedRials: behind.neededMonthly },
        ahead: burdenOf(commitments.ahead),
        categoryWithoutBudget: get(categoryWithoutBudget(choice)),
        hasGoal: get(goalsProvider)?.some(isOpenGoal),
      },
      get(wordingProvider),
    );
  }),
);

/** Writes the last twelve months, at the new year all of the old one; undefined for households that are new here. */
export const yearbookProvider = atom((get) => {
  // Looks at the day of the month alone, so the twelve months step back by one offset at the start
  // of every month, not just at the new year.
  const hasJustBegun = toJalali(get(todayProvider)).day < fewestComparedDays;
  const year = get(periodFiguresOf({ kind: 'last12', offset: hasJustBegun ? -1 : 0 }));
  if (!year) return;
  // The plus turns the date into milliseconds, to be compared with Date.parse below.
  const first = +jalaliMonthStart(year.months[0]!);
  // The latest date decides. Null counts as 0, and the extra 0 keeps an empty list from giving
  // -Infinity, so both are simply not recent.
  const isRecent = (dates: readonly (string | null)[]) =>
    Math.max(...dates.map((date) => (date ? Date.parse(date) : 0)), 0) >= first;
  // No date of completion is read here: a goal that is reached, or a plan that is settled, counts
  // when its last deposit or payment falls on or after the first month. One of each is named, the
  // first found.
  const achievements = {
    reachedGoal: get(goalsProvider)?.find(
      ({ id }) => isReached(get(goalValueOf(id))) && isRecent(get(depositsOfGoal(id)).map(({ tarikh }) => tarikh)),
    )?.onvan,
    paidOffLoan: get(plansProvider)?.find(
      (plan) =>
        isSettled(plan) && isRecent(asPaid(plan.items.filter(isPaid)).map(({ tarikhPardakht }) => tarikhPardakht)),
    )?.title,
  };
  // The wording comes from the caller, so this atom need not read wordingProvider itself.
  return { period: year.period, write: (wording: Wording) => yearbookOf(year, achievements, wording) };
});
