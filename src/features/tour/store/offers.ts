// Which chapter suits the household, and the tours that nobody asked for: each comes once, on whatever device.
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { isHintDue, noteHintSeen, onboardingState } from '#core/live/onboarding-state.ts';
import {
  type AppEffect,
  currentPageProvider,
  findInFeatures,
  type TourChapter,
  type TourStart,
} from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { openSheets } from '#core/ui/messages/sheets.ts';
import { topLayerProvider } from '#core/ui/messages/top-layer.ts';
import { tourEvents } from '#core/ui/pages/tour-target.tsx';
import { firstRecordTours, tourHint } from '../logic/first-records.ts';

/** None where there is nothing to show. */
export const tourChapter = async (id: string, start: TourStart = {}): Promise<TourChapter | undefined> => {
  const chapter = await findInFeatures(({ tours }) => tours, id)?.(start);
  return chapter && chapter.steps.length > 0 ? chapter : undefined;
};

export const noteTourSeen = (id: string) => noteHintSeen(tourHint(id));

/** In milliseconds. Later than that somebody is in the middle of the form. */
const patience = 1500;

/** Completes when it is over, or at once when it does not suit the household. */
export async function offerTour(id: string, start: TourStart = {}): Promise<void> {
  const store = appStore();
  // Another device may have shown it since; without an answer this one goes by what it knows.
  const renewed = store.set(onboardingState.provider, 'whenOld');
  await Promise.race([renewed, new Promise((over) => setTimeout(over, patience))]);
  if (!store.get(isHintDue(tourHint(id)))) return;
  const [chapter, { startTour }] = await Promise.all([tourChapter(id, start), import('../views/running.tsx')]);
  const isElsewhere = !start.isFormOpen && store.get(currentPageProvider)?.path !== chapter?.route;
  // Whoever has begun to fill the form in manages without.
  const isBusy = openSheets().some(({ isOpen, work }) => isOpen && work.isThere);
  // What cannot be shown now comes another time.
  if (!chapter || isElsewhere || isBusy || store.get(topLayerProvider) || store !== appStore()) return;
  void noteTourSeen(id);
  await startTour(id, chapter);
}

/** Who records the first of a kind is led through its form. */
export const guideFirstRecords: AppEffect = ({ get }) =>
  tourEvents.listen((event) => {
    const id = firstRecordTours[event];
    // A phone that has not read everything would take a household with records for a new one.
    if (id && get(firstFetchProvider) === 'done') void offerTour(id, { isFormOpen: true });
  });
