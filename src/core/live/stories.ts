// What home could tell today, put together from all features.
import { atom } from 'jotai';
import { type HomeStory, storyPlaces } from '#core/model/story.ts';
import { registeredFeatures } from '#core/navigation/index.ts';

/** In the order that counts among equals, without those that another one tells better. */
export const offeredStoriesProvider = atom((get): readonly HomeStory[] => {
  const sources = registeredFeatures()
    .flatMap(({ stories }) => stories ?? [])
    .toSorted((one, other) => storyPlaces.indexOf(one.place) - storyPlaces.indexOf(other.place));
  const stories = sources.flatMap((source) => get(source.stories));
  const replaced = new Set(stories.flatMap(({ replaces }) => replaces ?? []));
  return stories.filter(({ topic }) => !replaced.has(topic));
});
