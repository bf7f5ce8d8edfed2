// How the goal that most needs it gets on, as a story of home.
import { atom } from 'jotai';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { goalValueOf, openGoalsProvider } from './goals.ts';
import { mostInNeed } from './most-in-need.ts';

/**
 * Yields one story or none: mostInNeed picks an open goal and explains why, and goalValueOf gives
 * its figures for the progress, the caption and the link. Everything is read through get, so the
 * story is worked out again when the goals, their values, the money display or the language
 * change.
 */
export const goalStories: StorySource = {
  place: 'goals and budgets',
  stories: atom((get) => {
    const t = get(textsProvider);
    // The empty object lets the destructuring work when no goal is picked; both names are then
    // undefined and the list stays empty.
    const { goal, explanation } = mostInNeed(get, get(openGoalsProvider)) ?? {};
    if (!goal || !explanation) return [];
    const { id, onvan } = goal;
    // Progress is a fraction: 0.6 gets the caption with "only", 0.4 the plain one. With nothing
    // remaining, the spread of false adds no caption at all.
    const { progress, remaining, target } = get(goalValueOf(id));
    const left = get(moneyProvider).ofRials(remaining, { compact: true });
    return [
      storyOfFigure({
        topic: 'hadaf.eta',
        ref: id,
        time: id,
        groupId: 'goal',
        priority: 30,
        heading: onvan,
        explanation,
        progress,
        says: [progress, target],
        dedupeKey: `goal:${id}`,
        kicker: t('هدف', 'Goal', 'الهدف'),
        ...(remaining > 0 && {
          // "Only" is for the last part of the way.
          caption:
            progress >= 0.5
              ? t(`تا هدفت فقط ${left} مونده`, `Only ${left} left to your goal`, `بقي ${left} فقط على هدفك`)
              : t(`تا هدفت ${left} مونده`, `${left} left to your goal`, `بقي ${left} على هدفك`),
        }),
        action: {
          label: t('برو به هدف', 'Go to goal', 'اذهب إلى الهدف'),
          kind: `/app/hadaf/${encodeURIComponent(id)}`,
        },
        question: {
          text: t(
            `با این روند کی به هدفم می‌رسم؟ هدف «${onvan}»`,
            `At this pace, when will I reach my goal “${onvan}”?`,
            `بهذا المعدل، متى سأصل إلى هدفي «${onvan}»؟`,
          ),
          topic: 'hadaf',
          subjectId: id,
          label: onvan,
        },
      }),
    ];
  }),
};
