// A topic about a part that this version of the app lacks waits for it.
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import { findInFeatures } from '#core/navigation/registered-features.ts';

/** The names of the pages without which a topic would lead nowhere. */
const pages: Partial<Record<GuideTopicId, string>> = { monitoring: 'admin' };

export function isAboutSomething(id: GuideTopicId): boolean {
  const page = pages[id];
  return !page || findInFeatures((feature) => feature.pages, page) !== undefined;
}
