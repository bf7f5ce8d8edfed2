/*
 * Registers made-up features and checks which stories come out, and in which order.
 */
import { atom, createStore } from 'jotai';
import { afterEach, expect, test } from 'vitest';
import type { HomeStory, StoryPlace } from '#core/model/story.ts';
import { registerFeatures } from '#core/navigation/registered-features.ts';
import { offeredStoriesProvider } from './stories.ts';

// The registered features outlive a test, so they are emptied again.
afterEach(() => registerFeatures([]));

const story = (topic: string, more: Partial<HomeStory> = {}): HomeStory => ({
  id: topic,
  kind: 'insight',
  topic,
  tone: 'neutral',
  kicker: '',
  title: topic,
  ...more,
});

test('stories of all features stand by their place; those that another tells better are left out', () => {
  const from = (place: StoryPlace, ...stories: HomeStory[]) => ({ stories: [{ place, stories: atom(stories) }] });
  // Registered out of order on purpose, with one feature that has no stories at all.
  registerFeatures([
    {},
    from('articles', story('article')),
    from('week', story('week.story')),
    from('insights', story('week.summary', { replaces: ['week.story'] }), story('spend.up')),
    from('pulse', story('pulse')),
  ]);
  const topics = createStore()
    .get(offeredStoriesProvider)
    .map(({ topic }) => topic);
  // 'week.story' is gone because 'week.summary' names its topic, although they come from different
  // features; 'spend.up' keeps its position behind 'week.summary' within their shared source.
  expect(topics).toEqual(['pulse', 'week.summary', 'spend.up', 'article']);
});
