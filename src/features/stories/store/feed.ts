// The stories of today in their groups. What could be told follows the records; what is told, in which order, follows
// also what the person has seen: looking at a story makes nobody work out the others again.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { offeredStoriesProvider } from '#core/live/stories.ts';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { equal } from '#core/model/equal.ts';
import type { HomeStory } from '#core/model/story.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { now } from '#core/platform/phone.ts';
import { storiesEnabledProvider } from '#core/state/choices.ts';
import { restingAdvice } from '#core/state/resting-advice.ts';
import { cardInteractionStoreProvider, storySeenProvider } from '#core/state/seen-cards.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { rankStories, type StoryGroup } from '../logic/ranking.ts';
import { areArticlesReadProvider } from './articles.ts';

const none: readonly never[] = [];

const candidatesProvider = selectAtom(offeredStoriesProvider, (stories): readonly HomeStory[] => stories, equal);

/** True once the strip has been in sight for so many milliseconds. */
function passedProvider(wait: number) {
  const passed = atom(false);
  passed.onMount = (set) => {
    const timer = setTimeout(() => set(true), wait);
    return () => clearTimeout(timer);
  };
  return passed;
}

/** The records and the cards of home come first; what is told of them takes its time. */
const isItsTurnProvider = passedProvider(600);
/** What has not come by then is told when it does. */
const isLateProvider = passedProvider(5000);

/** Before that the stories would still change places under the finger, and a new household's strip would come and go. */
const isAllReadProvider = atom(
  (get) =>
    get(adviceProvider) !== undefined && get(upcomingDuesProvider).state !== 'loading' && get(areArticlesReadProvider),
);

/** Half of the records would tell half of the truth. */
const mayConcludeProvider = atom(
  (get) => get(firstFetchProvider) === 'done' && (get(collections.transaction.lastYearsProvider) ?? none).length > 0,
);

/** The best first; undefined while nobody has looked yet what there is to tell. */
export const storyGroupsProvider = selectAtom(
  atom((get): readonly StoryGroup[] | undefined => {
    if (!get(storiesEnabledProvider)) return none;
    if (!get(isItsTurnProvider) || !(get(isLateProvider) || get(isAllReadProvider))) return;
    const seen = get(storySeenProvider);
    // What rests comes back with a new day.
    get(todayProvider);
    return rankStories(get(candidatesProvider), {
      now: now(),
      hasTransactions: get(mayConcludeProvider),
      interactions: get(cardInteractionStoreProvider),
      isResting: (adviceClass) => get(restingAdvice(adviceClass)),
      isSeen: (id) => seen.has(id),
    });
  }),
  (groups) => groups,
  equal,
);
