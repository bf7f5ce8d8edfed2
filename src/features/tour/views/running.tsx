// The chapter that is shown: one at a time.
import type { TourChapter } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { topLayerProvider } from '#core/ui/messages/top-layer.ts';
import { Tour, type TourEnd } from './tour.tsx';

/**
 * The promise completes when the tour ends, or at once when something already holds the top layer;
 * in that case no start is tracked either.
 */
export function startTour(id: string, chapter: TourChapter): Promise<void> {
  const store = appStore();
  if (store.get(topLayerProvider)) return Promise.resolve();
  const about = { chapterId: id, steps: chapter.steps.length };
  trackEvent('tour_started', about);
  return new Promise((over) => {
    const end = (how?: TourEnd) => {
      // A further call after the layer was emptied does nothing, so the ending is not tracked
      // twice.
      if (!store.get(topLayerProvider)) return;
      if (how) trackEvent(`tour_${how}`, about);
      store.set(topLayerProvider, null);
      over();
    };
    store.set(topLayerProvider, <Tour chapter={chapter} onEnd={end} />);
  });
}
