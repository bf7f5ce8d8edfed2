// How the assets did this month, as a story of home.
import { atom } from 'jotai';
import { toJalali } from '#core/model/jalali.ts';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { monthExplanation } from '../views/home/home-card-facts.ts';

/**
 * Gives one story or none. `get` is handed on to monthExplanation, so what that reads through it
 * also makes this atom compute again.
 */
export const assetStories: StorySource = {
  place: 'months',
  stories: atom((get) => {
    const t = get(textsProvider);
    const explanation = monthExplanation(get);
    // In the first month there is only their worth, and nothing to tell.
    if (!explanation || explanation.rows.length < 2) return [];
    const { year, month } = toJalali(get(todayProvider));
    // The same through a whole Jalali month and another in the next, as in 1403-11. It is both the
    // ref and the time of the story.
    const time = `${year}-${month}`;
    // The value in `says` falls back to 0 while there is no steady portfolio.
    return [
      storyOfFigure({
        topic: 'report.daraei',
        ref: time,
        time,
        groupId: 'month',
        priority: 10,
        explanation,
        says: [get(steadyPortfolioProvider)?.value ?? 0],
        kicker: t('این ماه', 'This month', 'هذا الشهر'),
        action: { label: t('برو به دارایی‌ها', 'Go to assets', 'اذهب إلى الأصول'), kind: '/app/daraei' },
        question: { text: t('خالص دارایی من چقدره؟', 'What is my net worth?', 'كم صافي ثروتي؟'), topic: 'daraei' },
      }),
    ];
  }),
};
