// The chapter that is shown: one at a time.
import { goToRoute, pushRoute, type TourChapter, type TourStart } from '#core/navigation/index.ts';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import { findInFeatures } from '#core/navigation/registered-features.ts';
import { appStore } from '#core/state/app-store.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { topLayerProvider } from '#core/ui/messages/top-layer.ts';
import { Tour, type TourEnd } from './tour.tsx';

/** The chapter that suits the household now; none where there is nothing to show. */
export const tourChapter = async (id: string, start: TourStart = {}): Promise<TourChapter | undefined> => {
  const chapter = await findInFeatures(({ tours }) => tours, id)?.(start);
  return chapter && chapter.steps.length > 0 ? chapter : undefined;
};

export function startTour(id: string, chapter: TourChapter) {
  const store = appStore();
  if (store.get(topLayerProvider)) return;
  if (store.get(currentPageProvider)?.path !== chapter.route) {
    if (chapter.isSection) goToRoute(chapter.route);
    else void pushRoute(chapter.route);
  }
  const about = { chapterId: id, steps: chapter.steps.length };
  const end = (how?: TourEnd) => {
    if (!store.get(topLayerProvider)) return;
    if (how) trackEvent(`tour_${how}`, about);
    store.set(topLayerProvider, null);
  };
  trackEvent('tour_started', about);
  store.set(topLayerProvider, <Tour chapter={chapter} onEnd={end} />);
}
