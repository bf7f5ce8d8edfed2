// The way from a story of home to the one of the reports that tells the same period.
import type { Texts } from '#core/model/language.ts';
import type { StoryAction } from '#core/model/story.ts';

/** @param offset −1 for the one before the running one */
export function reportAction(t: Texts, range: 'week' | 'month', offset: 0 | -1 = 0): StoryAction {
  const label =
    range === 'week'
      ? t('روایت هفته', 'Week’s story', 'قصة الأسبوع')
      : offset < 0
        ? t('روایت ماه قبل', 'Last month’s story', 'قصة الشهر الماضي')
        : t('روایت این ماه', 'This month’s story', 'قصة هذا الشهر');
  return { label, kind: `/app/reports?tab=narrative&range=${range}${offset ? `&offset=${offset}` : ''}` };
}
