// The assistant: it answers from the records of the household.
import type { Feature } from '#server/api/feature.ts';
import type { Database } from '#server/store/database.ts';
import { consoleRoutes } from './console/index.ts';
import { recall } from './ear/index.ts';
import { searchKnowledge } from './knowledge.ts';
import { offered } from './offered.ts';
import { intentsOf, prepareIntents, provideAssistant } from './office.ts';
import { assistantRoutes } from './routes.ts';
import { inSlices } from './slices.ts';
import { weeklyDigest } from './weekly-digest.ts';
import { saidToday } from './words/formal.ts';
import { plainlyPut } from './words/phrasing.ts';

/** What the first question after a start would have to load: a little at a time, before somebody asks. */
async function prepareAnswers(db: Database) {
  await prepareIntents(db);
  const [question] = offered[0]!.text;
  const steps = [saidToday, plainlyPut, () => intentsOf(db), (text: string) => searchKnowledge(db, text)];
  await inSlices(steps, (step) => step(question));
}

export const feature: Feature = {
  routes: [assistantRoutes, ...consoleRoutes],
  tells: [weeklyDigest],
  prepare: provideAssistant,
  begins({ db }) {
    recall();
    // A server that is stopped meanwhile has no data to read any more.
    prepareAnswers(db).catch(() => {});
    return () => {};
  },
};
