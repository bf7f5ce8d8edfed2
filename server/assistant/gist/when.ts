// Of which time a sentence speaks: the one to come, unless its verb tells of what was.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliMonthYear, jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from '../reading.ts';
import { wordSet } from '../words/spelling.ts';
import type { SpokenTime } from '../words/times.ts';
import { verbOf } from '../words/verbs.ts';

export const aYear = 366 * dayMs;

const modal = wordSet('باید نباید میشه می‌شود می‌توان نمیشه خواهد خواهند نخواهد');

/** "موند" and "آوردیم", but not "میمونه". */
function isPastVerb({ word }: Reading['words'][number]): boolean {
  const verb = verbOf(word)?.verb;
  return verb !== undefined && (word === verb || word === `${verb}م`);
}

/** "باید کنار گذاشت" is still to be done, and so is what "خواهد بود". */
export function isOfPast({ words }: Reading): boolean {
  const must = words.findIndex(({ word }) => modal.has(word));
  return words.some((word, at) => isPastVerb(word) && !(must >= 0 && at > must));
}

/** "تا تابستون": the one to come, where the last is over. */
export function nextOf(period: SpokenTime['period'], { now, t, language }: Basis): SpokenTime['period'] {
  const { ahead, kind, from, to } = period;
  if (ahead || kind !== 'span' || +to > now || +to < now - aYear) return ahead ?? period;
  const start = addJalaliMonths(from, 12);
  const month = formatJalaliMonthYear(yearMonthOf(start), language);
  const name = t(`تا ${month}`, `By ${month}`, `حتى ${month}`);
  return { kind: 'day', from: start, to: startOfDay(start, 1), name };
}

export const feast = wordSet('عید نوروز العید للعید nowruz norouz');

/** "واسه عید ۲۰ تومن جمع میشه؟": the next one. */
export function feastIn({ words }: Reading, { now, t }: Basis): Reading['times'] {
  const at = words.findIndex(({ word }) => feast.has(word));
  const from = jalaliToDate(yearMonthOf(now).year + 1, 1);
  const name = t('تا عید', 'By Nowruz', 'حتى النوروز');
  return at < 0 ? [] : [{ period: { kind: 'day', from, to: startOfDay(from, 1), name }, from: at, to: at + 1 }];
}
