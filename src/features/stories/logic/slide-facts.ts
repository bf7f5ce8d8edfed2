// What stands below the picture of a story: a large figure, what it is, and a few words more.
import { dayNumber } from '#core/model/day-number.ts';
import type { VarnuStoryTone } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDayMonth, type When } from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import type { HomeStory } from '#core/model/story.ts';
import { words } from '#core/model/words.ts';

export interface SlideFacts {
  readonly figure?: string | undefined;
  readonly caption?: string | undefined;
  readonly chips: readonly string[];
}

const moods: Readonly<Record<VarnuStoryTone, TextTriple>> = {
  success: ['خوب', 'Good', 'جيد'],
  warning: ['مراقب', 'Watch', 'انتبه'],
  danger: ['خطر', 'Risk', 'خطر'],
  neutral: ['آرام', 'Calm', 'هادئ'],
};

/**
 * Drops undefined alone; an empty text would stay.
 */
const present = (texts: readonly (string | undefined)[]) => texts.filter((text) => text !== undefined);

/**
 * The first case that fits decides: a due day wins over the topic, so a story with one shows the
 * days left even if it brings a figure of its own.
 */
export function slideFacts(story: HomeStory, language: AppLanguage, today: When): SlideFacts {
  const t = textsIn[language];
  const { topic, tone, figure, caption, chip, progress, dueAt, seriesLabels = [], approximate = false } = story;
  if (dueAt !== undefined) {
    // Whole days are subtracted, so the hour at which something falls due does not change the
    // figure.
    return {
      figure: daysText(dayNumber(dueAt) - dayNumber(today), language),
      chips: present([formatJalaliDayMonth(dueAt, language), chip]),
    };
  }
  // With exactly two labels the first is read as the income, and an empty one gives no chip. With
  // another number of labels the story is treated like the rest.
  if (topic === 'week.story' && seriesLabels.length === 2) {
    const [income] = seriesLabels;
    return {
      figure,
      caption: t('خرج شد', 'Spent', 'المصروف'),
      chips: income ? [t(`درآمد ${income}`, `Income ${income}`, `الدخل ${income}`)] : [],
    };
  }
  if (topic === 'pulse.mood') return { chips: [t(...moods[tone])] };
  // Held between 0 and 9.99 before it becomes a percentage: 1.25 gives 125, -0.2 gives 0, and 12
  // gives 999, which keeps the figure to three digits.
  const share =
    progress === undefined ? undefined : formatPercent(Math.min(Math.max(progress, 0), 9.99) * 100, language);
  // A figure that the story brings goes before the share worked out from its progress.
  return {
    figure: figure ?? share,
    caption,
    chips: present([chip, approximate ? t('تقریبی', 'Approx.', 'تقريبي') : undefined]),
  };
}

/**
 * Negative days are past: -3 reads "3 days late" and -1 takes the singular in English. Today and
 * tomorrow have words of their own.
 */
function daysText(days: number, language: AppLanguage): string {
  const t = textsIn[language];
  if (days < 0) return t(`${-days} روز دیر`, days === -1 ? '1 day late' : `${-days} days late`, `متأخر ${-days} أيام`);
  if (days === 0) return t(...words.today);
  return days === 1 ? t('فردا', 'Tomorrow', 'غدًا') : t(`${days} روز`, `${days} days`, `${days} أيام`);
}
