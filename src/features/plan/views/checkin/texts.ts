/*
 * Makes finished wordings from the translator a caller hands in, so they are plain functions and
 * can be called outside a component.
 */
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

/**
 * A count of 1 changes the English wording only.
 */
export const streakText = (t: Texts, weeks: number) =>
  t(
    `${weeks} هفته پشت سر هم چکاپ کردی`,
    weeks === 1 ? '1 week in a row' : `${weeks} weeks in a row`,
    `${weeks} أسابيع متتالية`,
  );
export const laterText = (t: Texts) => t(...words.later);
export const tidyUpText = (t: Texts) => t('مرتب کنم', 'Tidy up', 'رتّب');
