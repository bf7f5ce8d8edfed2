/*
 * Gives the report card's title in the language of `t`.
 */
import type { Texts } from '#core/model/language.ts';

export const reportCardTitle = (t: Texts): string => t('کارنامه‌ی وارنو', 'Varnu’s report card', 'حصيلة وارنو');
