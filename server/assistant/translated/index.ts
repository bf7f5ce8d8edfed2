// Sentences of other languages in Persian.
import type { AppLanguage } from '#core/model/language.ts';
import { type Names, persianOfArabic, type Translated } from './arabic.ts';
import { plainTime } from './arabic-times.ts';
import { persianOfEnglish } from './english.ts';

type InPersian = (typed: string, names: Names) => Translated;

/** "الحساب الي ينزل بيه راتبي" tells what happens there. */
const clause = /\sا?ل?ل[يی]\s/u;

const arabicName: InPersian = (typed, names) => {
  const named = persianOfArabic(typed, names, !clause.test(typed));
  return { ...named, text: plainTime(named.text) };
};

/** Whole sentences; undefined for Persian itself. */
export const sentenceInPersianFrom = (language: AppLanguage): InPersian | undefined =>
  language === 'ar' ? persianOfArabic : language === 'en' ? persianOfEnglish : undefined;

/** A few words of a sentence that name a thing, a person or a time. */
export const inPersianFrom = (language: AppLanguage): InPersian | undefined =>
  language === 'ar' ? arabicName : sentenceInPersianFrom(language);

/** "chand shode dollar" is no English, and of an English question every word counts. */
export const isStrange = ({ said, left }: Translated, language: AppLanguage): boolean =>
  language === 'en' ? left.length > 0 : left.length * 2 > said.length;
