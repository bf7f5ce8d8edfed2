// The guided tour: leads through a page, control by control. Its chapters come from the features.
import type { Feature, TourChapter } from '#core/navigation/index.ts';
import { guideFirstRecords } from './store/offers.ts';

export const feature: Feature = { effects: [guideFirstRecords] };

/** Shows it over whatever page is open. Completes when it is over. */
export const startTour = async (id: string, chapter: TourChapter) =>
  (await import('./views/running.tsx')).startTour(id, chapter);

export { tourHint } from './logic/first-records.ts';
export { noteTourSeen, offerTour, tourChapter } from './store/offers.ts';
