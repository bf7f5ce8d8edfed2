// Where somebody is in the stories: one of each group is in sight or would be, and one group is.
import type { HomeStory } from '#core/model/story.ts';
import { cardKeyOf, type StoryGroup } from './ranking.ts';

export interface Sight {
  readonly group: number;
  /** The place of the story that each group shows. */
  readonly stories: readonly number[];
}

type Groups = readonly StoryGroup[];

/** Why it is so and what can be done belong to the story before them. */
export const isSlide = ({ frame = 'fact' }: HomeStory): boolean => frame !== 'fact';

export const storyAt = (groups: Groups, { group, stories }: Sight): HomeStory =>
  groups[group]!.stories[stories[group]!]!;

/**
 * Begins with the group or the story that was asked for; each group with what was not seen yet.
 * @param isSeen by the id of a story
 */
export function firstSight(groups: Groups, wanted: string, isSeen: (storyId: string) => boolean): Sight {
  const stories = groups.map(({ stories: held }) => {
    const named = held.findIndex(({ id }) => id === wanted);
    const unseen = held.findIndex((story) => !isSlide(story) && !isSeen(story.id));
    return Math.max(named < 0 ? unseen : named, 0);
  });
  const group = groups.findIndex(({ id, stories: held }) => id === wanted || held.some((story) => story.id === wanted));
  return { group: Math.max(group, 0), stories };
}

const showing = (sight: Sight, group: number, story: number): Sight => ({
  group,
  stories: sight.stories.with(group, story),
});

/** Undefined for a group that does not exist. */
export const turnedTo = (groups: Groups, sight: Sight, group: number): Sight | undefined =>
  groups[group] && { ...sight, group };

/** Undefined after the last one. */
export function next(groups: Groups, sight: Sight): Sight | undefined {
  const { group, stories } = sight;
  const following = stories[group]! + 1;
  return following < groups[group]!.stories.length
    ? showing(sight, group, following)
    : turnedTo(groups, sight, group + 1);
}

/** The same before the first one. */
export function previous(groups: Groups, sight: Sight): Sight {
  const { group, stories } = sight;
  if (stories[group]! > 0) return showing(sight, group, stories[group]! - 1);
  return group > 0 ? showing(sight, group - 1, groups[group - 1]!.stories.length - 1) : sight;
}

/** The next one that is about something else. */
export function nextSubject(groups: Groups, sight: Sight): Sight | undefined {
  const left = cardKeyOf(storyAt(groups, sight));
  let at = next(groups, sight);
  while (at && cardKeyOf(storyAt(groups, at)) === left) at = next(groups, at);
  return at;
}
