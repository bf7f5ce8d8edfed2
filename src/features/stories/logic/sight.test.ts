/*
 * Checks where the viewer opens and how it moves, on two small groups in which one story has two
 * slides. The tests call `firstSight` for a starting place, step from there, and compare the id of
 * the story in sight.
 */
import { expect, test } from 'vitest';
import type { HomeStory } from '#core/model/story.ts';
import type { StoryGroup } from './ranking.ts';
import { firstSight, next, nextSubject, previous, type Sight, storyAt, turnedTo } from './sight.ts';

const story = (id: string): HomeStory => {
  // The part before the hash becomes the topic, so `loan`, `loan#why` and `loan#plan` share one
  // card key, as a story and its slides do.
  const [topic, frame] = id.split('#');
  return {
    id,
    topic: topic!,
    kind: 'insight',
    tone: 'neutral',
    kicker: '',
    title: id,
    frame: frame === 'why' || frame === 'plan' ? frame : 'fact',
  };
};
const groups: readonly StoryGroup[] = [
  { id: 'due', stories: ['loan', 'loan#why', 'loan#plan', 'cheque'].map(story) },
  { id: 'week', stories: ['week'].map(story) },
];
/**
 * The ids after the first argument are those already seen.
 */
const opened = (wanted: string, ...seen: string[]) => firstSight(groups, wanted, (id) => seen.includes(id));
const idAt = (sight: Sight | undefined) => sight && storyAt(groups, sight).id;

// In the first row `loan#why` is unseen too, but slides are passed over when looking for a place
// to begin.
test.each([
  ['the first unseen story of the group', opened('due', 'loan'), 'cheque'],
  ['the first one when all were seen', opened('due', 'loan', 'cheque'), 'loan'],
  ['the story that was asked for', opened('week'), 'week'],
  ['the slide that was asked for', opened('loan#why', 'loan'), 'loan#why'],
  ['the first group for what is gone', opened('article'), 'loan'],
])('opens at %s', (_name, sight, id) => expect(idAt(sight)).toBe(id));

test('steps lead through the groups, back to the last story of the one before, and out at the end', () => {
  const first = opened('due');
  const last = next(groups, opened('due', 'loan'));
  expect(idAt(next(groups, first))).toBe('loan#why');
  expect(idAt(last)).toBe('week');
  expect(next(groups, last!)).toBeUndefined();
  expect(idAt(previous(groups, last!))).toBe('cheque');
  // The very same object comes back, not an equal copy.
  expect(previous(groups, first)).toBe(first);
  expect(turnedTo(groups, first, 2)).toBeUndefined();
});

test('what was waved away takes its slides with it', () => {
  // Two slides with the key of `loan` are skipped on the way.
  expect(idAt(nextSubject(groups, opened('due')))).toBe('cheque');
});
