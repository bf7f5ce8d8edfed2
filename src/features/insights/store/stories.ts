// What is worth telling today. What the books on this phone tell is found here, so that it also knows what was written
// down a moment ago; the rest is what the server found.
import { atom } from 'jotai';
import { insightsProvider } from '#core/live/insights.ts';
import { dayMs } from '#core/model/day-number.ts';
import type { ToldBalance } from '#core/model/insights/balance-drift.ts';
import type { InsightFacts } from '#core/model/insights/facts.ts';
import { type Heard, toldToday } from '#core/model/insights/few.ts';
import { findInsights, foundInBooks } from '#core/model/insights/find-insights.ts';
import type { Insight } from '#core/model/insights/insight.ts';
import type { HomeStory } from '#core/model/story.ts';
import { adviceProvider, recentFactsProvider } from '#core/money/advice.ts';
import { moneyProvider, serverTextProvider } from '#core/money/index.ts';
import { steadyPortfolioProvider } from '#core/money/portfolio.ts';
import { locationOfLink } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { storySeenProvider } from '#core/state/seen-cards.ts';
import { todayProvider } from '#core/state/today.ts';
import { toldBalancesProvider } from '#core/state/told-balances.ts';
import { goalPaceOf, goalValueOf, openGoalsProvider } from '#features/goals/index.ts';
import { codeOfStory, insightStory, type StoryWording } from '../logic/story.ts';

/** What is older speaks of a household that is no more. */
const staleAfter = 2 * dayMs;

/**
 * now() is not something an atom can depend on, so todayProvider is read purely to have the age
 * checked again when it changes. The limit is strict: a report 47 hours old still counts, one of
 * exactly 48 hours gives null.
 */
const reportProvider = atom((get) => {
  const { value } = get(insightsProvider);
  get(todayProvider);
  return value && now() - value.at < staleAfter ? value.report : null;
});

/** Another phone may have read a later message, or this one. */
const newestTold = (
  elsewhere: readonly ToldBalance[],
  here: Readonly<Record<string, Omit<ToldBalance, 'accountId'>>>,
) => [
  ...elsewhere.filter(({ accountId, at }) => at > (here[accountId]?.at ?? 0)),
  ...Object.entries(here)
    .map(([accountId, told]) => ({ accountId, ...told }))
    .filter(({ accountId, at }) => !elsewhere.some((other) => other.accountId === accountId && other.at > at)),
];

/**
 * Stays undefined until both the advice and the recent facts are there; the report is not waited
 * for. Without one the profile is 'unknown' and there are no transfers, so what the books tell can
 * be found before the server has answered.
 */
const factsProvider = atom((get): InsightFacts | undefined => {
  const facts = get(adviceProvider) && get(recentFactsProvider);
  if (!facts) return;
  const report = get(reportProvider);
  return {
    facts,
    goals: get(openGoalsProvider).flatMap((goal) => {
      // A goal whose pace can't be told yet is left out altogether, so whoever reads the facts can
      // count on a pace for each goal.
      const pace = get(goalPaceOf(goal.id));
      return pace ? { goal, value: get(goalValueOf(goal.id)), pace } : [];
    }),
    kinds: get(steadyPortfolioProvider)?.kinds ?? [],
    profile: report?.profile.kind ?? 'unknown',
    transfers: report?.transfers ?? [],
    toldBalances: newestTold(report?.toldBalances ?? [], get(toldBalancesProvider)),
  };
});

/**
 * The insight travels with its story because the choice of what to tell is made on these pairs,
 * while the screen gets just the story.
 */
interface Found {
  readonly insight: Insight;
  readonly story: HomeStory;
}

/**
 * No facts yet means an empty list, which leaves the server's insights to stand alone.
 */
const insightsHereProvider = atom((get): readonly Insight[] => {
  const facts = get(factsProvider);
  return facts ? findInsights(facts) : [];
});

/**
 * Gathered in one atom so that a change of language or of the way money is shown words all stories
 * anew, without searching for the insights again.
 */
const wordingProvider = atom((get): StoryWording => {
  const [language, money, shown] = [get(localeControllerProvider), get(moneyProvider), get(serverTextProvider)];
  return { language, money, shown, pageOf: locationOfLink };
});

/** What could be told, with its words. */
const foundProvider = atom((get): readonly Found[] => {
  // Read here directly as well as through the facts, since the server's own insights and cashEnd
  // come from it.
  const report = get(reportProvider);
  // Server insights whose code is found in the books are dropped, so that the same thing isn't
  // told twice. A tier that is missing or 0 sorts as 8. The sort is stable, so within a tier those
  // found here stay ahead of the server's.
  const found = [
    ...get(insightsHereProvider),
    ...(report?.insights.filter(({ code }) => !foundInBooks.has(code)) ?? []),
  ].sort((one, other) => (one.tier || 8) - (other.tier || 8));
  const wording = get(wordingProvider);
  // The place is counted after sorting but before insights without a story fall out, so the places
  // of the remaining stories can have gaps.
  return found.flatMap((insight, place) => {
    const story = insightStory(insight, place, wording, report?.cashEnd);
    return story ? { insight, story } : [];
  });
});

/** Their ids name the code of the insight. */
const heardIn = (seen: ReadonlyMap<string, number>): readonly Heard[] =>
  Array.from(seen, ([id, at]) => ({ code: codeOfStory(id), at }));

/**
 * What was seen is used in two ways: by story id, for when this very story was seen, and by code
 * through heardIn, for what was heard of the same sort. Reading todayProvider has the choice made
 * anew when the day changes.
 */
export const insightStoriesProvider = atom((get): readonly HomeStory[] => {
  const seen = get(storySeenProvider);
  const told = toldToday(get(foundProvider), ({ story }) => seen.get(story.id), heardIn(seen), get(todayProvider));
  return told.map(({ story }) => story);
});
