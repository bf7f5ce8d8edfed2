// Insights: what the household's books tell about its money, each with its reason and one thing to do about it.
import { type Atom, atom } from 'jotai';
import { lazy } from 'react';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import { type Feature, goToRoute } from '#core/navigation/index.ts';
import type { InsightReasons } from './logic/story.ts';

const none: readonly HomeStory[] = [];

/** Their many sentences come with the first home that shows stories, not with the app. */
const foundProvider = atom<Atom<readonly HomeStory[]> | null>(null);
foundProvider.onMount = (set) => {
  void import('./store/stories.ts').then(
    (module) => set(module.insightStoriesProvider),
    () => {},
  );
};

const storiesProvider = atom((get) => {
  const found = get(foundProvider);
  return found ? get(found) : none;
});

export const feature: Feature = {
  stories: [{ place: 'insights', stories: storiesProvider }],
  openers: {
    async 'explain:insight'(payload) {
      if (!textOf(docOf(payload).sentence)) return;
      (await import('./views/reasons-sheet.tsx')).showInsightReasons(payload as InsightReasons);
    },
    async 'list:transactions'(payload) {
      const { everyTransaction } = await import('#features/transactions/index.ts');
      goToRoute('/app/transactions', { ...everyTransaction, relatedIds: new Set(textListOf(payload)) });
    },
    'sheet:profile': async () => (await import('./views/profile-sheet.ts')).showProfileSheet(),
    'sheet:c2c': async (payload) => (await import('./views/card-sheet.ts')).askWhatCardIs(textOf(payload)),
  },
};

export const FinancialProfileName = lazy(async () => ({
  default: (await import('./views/profile-name.tsx')).FinancialProfileName,
}));
