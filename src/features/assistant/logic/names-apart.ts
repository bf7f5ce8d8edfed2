// Answers name accounts, goals and people as their household wrote them, whatever language the rest is in. A name that runs the
// other way must not turn around with it what stands beside it: "سفر کیش: 54,000,000 Toman saved".
import type { AppLanguage } from '#core/model/language.ts';

/** Two English words: one alone may be the name of a shop. */
const english = /[a-z]{2,}[^a-z]+[a-z]{2,}/i;
const persianName = /\p{Script=Arabic}(?:[\p{Script=Arabic}\p{M}\u200c ]*\p{Script=Arabic})?/gu;
const quotedName = /([“«])([^”»\n]+)(?=[”»])/g;
const amountInToman = /\d[\d,.]* (?:Toman|Rial)\b/;

const isEnglish = (text: string) => english.test(text) || amountInToman.test(text);

/** The way in which an answer runs, not that of the name with which a line begins. */
export const directionOf = (text: string, language: AppLanguage): 'ltr' | 'auto' =>
  language === 'en' && isEnglish(text) ? 'ltr' : 'auto';

export const withNamesApart = (text: string, language: AppLanguage): string =>
  directionOf(text, language) === 'ltr'
    ? text.replace(persianName, '\u2068$&\u2069')
    : text.replace(quotedName, '$1\u2068$2\u2069');
