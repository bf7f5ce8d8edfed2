// The texts of notifications as people read them: the server writes for many surfaces.
import type { AppLanguage } from '#core/model/language.ts';

const leadingEmoji = /^(?:\p{Extended_Pictographic}|\p{Regional_Indicator}|\uFE0F|\u200D|\s)+/u;

/** The row has an icon already. */
export const withoutLeadingEmoji = (text: string) => text.replace(leadingEmoji, '').trim();

const isYear = (digits: string) => /^1[34]\d\d$/.test(digits);
const datesAndNumbers = /\d{4}\/\d{2}\/\d{2}|\d{4,}/g;

/** Long amounts get their marks; dates, years, and numbers of phones and cards that begin with 0 stay. */
export function withGroupedAmounts(text: string, language: AppLanguage): string {
  const mark = language === 'en' ? ',' : '٬';
  return text.replace(datesAndNumbers, (found) =>
    found.includes('/') || found.startsWith('0') || isYear(found) ? found : found.replace(/\B(?=(?:\d{3})+$)/g, mark),
  );
}
