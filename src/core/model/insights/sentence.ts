// An insight in words: its sentence with its figures, in the language of the person.
import { assetKindLabels } from '../assets/labels.ts';
import { formatNumber, formatPercent } from '../format.ts';
import { formatJalaliDayMonth, jalaliMonthNames } from '../jalali.ts';
import { memberOf, numberOrNull, textOf } from '../json.ts';
import { type AppLanguage, joinedList, type TextTriple, textsIn } from '../language.ts';
import type { MoneyWriter } from '../money-writer.ts';
import type { Doc } from '../record.ts';
import { cashSentences } from './sentences/cash.ts';
import { debtSentences } from './sentences/debts.ts';
import { planSentences } from './sentences/plans.ts';
import { recordSentences } from './sentences/records.ts';
import { spendingSentences } from './sentences/spending.ts';
import { wealthSentences } from './sentences/wealth.ts';

export const insightSentences = {
  ...cashSentences,
  ...debtSentences,
  ...planSentences,
  ...recordSentences,
  ...spendingSentences,
  ...wealthSentences,
};
export type SentenceKey = keyof typeof insightSentences;

type NamesIn<Text> = Text extends `${string}{${infer Name}}${infer Rest}` ? Name | NamesIn<Rest> : never;
type NumberName =
  'count' | 'month' | 'days' | 'activeDays' | 'runwayDays' | 'months' | 'targetMonths' | 'weeks' | 'perMonth' | 'ratio';
type ValueOf<Name> = Name extends `${string}Rial` | `${string}Pct` | NumberName
  ? number
  : Name extends 'names' | 'titles'
    ? readonly string[]
    : string;

/** What a sentence needs to be whole. Amounts are in rials, dates as `isoDateText` writes them. */
export type ParamsOf<Key extends SentenceKey> = {
  readonly [Name in NamesIn<(typeof insightSentences)[Key][1]>]: ValueOf<Name>;
};

export interface Wording {
  readonly language: AppLanguage;
  readonly money: MoneyWriter;
}

/** The end of its name says what a parameter is. Undefined where it cannot be written. */
function written(name: string, value: unknown, { language, money }: Wording): string | undefined {
  const number = numberOrNull(value);
  if (/Rial$/.test(name)) return number === null ? undefined : money.ofRials(Math.abs(number));
  if (/Pct$/.test(name)) return number === null ? undefined : formatPercent(Math.abs(number), language);
  if (/^date$|Date$/.test(name)) {
    const time = Date.parse(`${textOf(value)}T12:00`);
    return Number.isNaN(time) ? undefined : formatJalaliDayMonth(time, language);
  }
  if (name === 'month') return jalaliMonthNames[language][Number(value) - 1];
  if (typeof value === 'number') return formatNumber(value, { decimals: 1, language });
  const t = textsIn[language];
  if (Array.isArray(value)) return joinedList(t, value.map(textOf).filter(Boolean)) || undefined;
  const kind = name === 'type' ? memberOf<TextTriple>(assetKindLabels, textOf(value)) : undefined;
  const text = textOf(value);
  // The number of a card reads from left to right in every language.
  return kind ? t(...kind) : (/^[\d\s….*-]+$/.test(text) ? `\u2066${text}\u2069` : text) || undefined;
}

const counted = /(?<![\d.,])1 (more )?(day|month|week|time|cheque|transaction|subscription|receivable)s\b/g;
const withEnglishCounts = (text: string) => text.replace(counted, '1 $1$2');

/** Undefined for a key that nobody knows, and where a parameter is missing: a sentence with a hole says nothing. */
export function insightSentence(key: string, params: Doc, wording: Wording): string | undefined {
  const triple = memberOf<TextTriple>(insightSentences, key);
  if (!triple) return;
  let isWhole = true;
  const filled = triple.map((text) =>
    text.replace(/\{(\w+)\}/g, (_, name: string) => {
      const value = written(name, params[name], wording);
      isWhole &&= value !== undefined;
      return value ?? '';
    }),
  );
  const [persian, english, arabic] = filled as unknown as TextTriple;
  return isWhole ? textsIn[wording.language](persian, withEnglishCounts(english), arabic) : undefined;
}
