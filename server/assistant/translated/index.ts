// Sentences of other languages in Persian.
import type { AppLanguage } from '#core/model/language.ts';
import { type Names, persianOfArabic, type Translated } from './arabic.ts';
import { persianOfEnglish } from './english.ts';

/** Undefined for Persian itself. */
export const inPersianFrom = (language: AppLanguage): ((typed: string, names: Names) => Translated) | undefined =>
  language === 'ar' ? persianOfArabic : language === 'en' ? persianOfEnglish : undefined;

/** "chand shode dollar" is no English, and of an English question every word counts. */
export const isStrange = ({ said, left }: Translated, language: AppLanguage): boolean =>
  language === 'en' ? left.length > 0 : left.length * 2 > said.length;
