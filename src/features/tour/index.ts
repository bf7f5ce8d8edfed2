// The guided tour: leads through a page, control by control. Its chapters come from the features.
import { type Feature, goToRoute, popRoute, pushRoute } from '#core/navigation/index.ts';
import { guideFirstRecords, tourChapter } from './store/offers.ts';

export const feature: Feature = { effects: [guideFirstRecords] };

/** From the page that offers it to the one that it is about. */
export async function takeTour(id: string): Promise<void> {
  const [chapter, { startTour }] = await Promise.all([tourChapter(id), import('./views/running.tsx')]);
  if (!chapter) return;
  popRoute();
  if (chapter.isSection) goToRoute(chapter.route);
  else void pushRoute(chapter.route);
  void startTour(id, chapter);
}

export { tourHint } from './logic/first-records.ts';
export { noteTourSeen, offerTour, tourChapter } from './store/offers.ts';
