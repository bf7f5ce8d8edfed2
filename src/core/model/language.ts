// The three languages of the app and how a text is chosen among them.
import { withArabicCounts, withJoinedPrepositions } from './arabic-counts.ts';
import { withEnglishCounts } from './english-counts.ts';
import { localizedDigits } from './format.ts';

export type AppLanguage = 'fa' | 'en' | 'ar';

export interface LanguageOption {
  readonly englishName: string;
  readonly nativeName: string;
  readonly rightToLeft: boolean;
  readonly tag: string;
}

export const languageOptions: Readonly<Record<AppLanguage, LanguageOption>> = {
  fa: { englishName: 'Persian', nativeName: 'فارسی', rightToLeft: true, tag: 'fa-IR' },
  en: { englishName: 'English', nativeName: 'English', rightToLeft: false, tag: 'en-US' },
  ar: { englishName: 'Arabic', nativeName: 'العربية', rightToLeft: true, tag: 'ar-SA' },
};

export const appLanguages = Object.keys(languageOptions) as readonly AppLanguage[];

/** A text that stands in a table: `t(...triple)`. */
export type TextTriple = readonly [persian: string, english: string, arabic: string];

/**
 * Gives the text of the current language, with its digits: `t(`${count} روز`, …)` needs no more. Every text that a
 * person reads is written as such a triple.
 */
export type Texts = (persian: string, english: string, arabic: string) => string;

export const textsIn: Readonly<Record<AppLanguage, Texts>> = {
  fa: (persian) => localizedDigits(persian, 'fa'),
  en: (_persian, english) => withEnglishCounts(localizedDigits(english, 'en')),
  ar: (_persian, _english, arabic) => localizedDigits(withJoinedPrepositions(withArabicCounts(arabic)), 'ar'),
};

/** A, B, C */
export const joinedList = (t: Texts, parts: readonly string[]): string => parts.join(t('، ', ', ', '، '));
