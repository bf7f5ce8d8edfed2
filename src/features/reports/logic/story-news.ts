// Tells that the story of a finished week or month, or of a year, can be read.
import { startOfDay } from '#core/model/day-number.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { PlannedNotification } from '#core/platform/notifications.ts';

export interface StorySentence {
  readonly headline: string;
  readonly advice: string;
}

/** For so many days from its first a story is news. */
const newsDays = 3;

interface Story {
  readonly id: string;
  readonly first: Date;
  readonly days: number;
  readonly link: string;
}

/** @param tell is asked only while the story is news: it may have to sum up a month */
function announced(
  { id, first, days, link }: Story,
  today: When,
  time: string,
  tell: () => StorySentence | undefined,
): readonly PlannedNotification[] {
  const until = +startOfDay(first, days) - 1;
  const told = +new Date(today) >= +first && +new Date(today) <= until ? tell() : undefined;
  if (!told) return [];
  const [hour = 9, minute = 0] = time.split(':').map(Number);
  const at = new Date(first).setHours(hour, minute);
  return [{ id, kind: 'story.ready', title: told.headline, body: told.advice, link, at, until, evenLate: true }];
}

/** @param time of day at which the person hears of dues */
export function monthStory(today: When, time: string, tell: () => StorySentence | undefined) {
  const { year, month } = toJalali(today);
  const link = '/app/reports?tab=narrative&range=month&offset=-1';
  const first = jalaliToDate(year, month);
  return announced({ id: `story month ${year}-${month}`, first, days: newsDays, link }, today, time, tell);
}

/** On Saturdays, when the Persian week begins. */
export function weekStory(today: When, time: string, tell: () => StorySentence | undefined) {
  const { year, month, day, weekday } = toJalali(today);
  if (weekday !== 1) return [];
  const link = '/app/reports?tab=narrative&range=week&offset=-1';
  return announced(
    { id: `story week ${year}-${month}-${day}`, first: startOfDay(today), days: 1, link },
    today,
    time,
    tell,
  );
}

/** At the new year, and on the day of the first transaction in each later year. */
export function yearStory(firstTransaction: When, today: When, time: string, t: Texts, hasYear: () => boolean) {
  const { year } = toJalali(today);
  const begun = toJalali(firstTransaction);
  const newYear = {
    id: `story year ${year}`,
    first: jalaliToDate(year, 1),
    // All of the old year, and nothing of the new one.
    link: '/app/reports?tab=narrative&range=last12&offset=-1',
    advice: t(
      'سالِ نو مبارک؛ سالنامه‌ی پولت آماده‌ست.',
      'Happy new year; your money yearbook is ready.',
      'كل عام وأنت بخير؛ حولية أموالك جاهزة.',
    ),
  };
  const anniversary = {
    id: `story anniversary ${year}`,
    first: jalaliToDate(year, begun.month, begun.day),
    link: '/app/reports?tab=narrative&period=last12Months',
    advice: t(
      'یک سالِ دیگر با وارنو گذشت؛ سالنامه‌ات آماده‌ست.',
      'Another year with Varnu; your yearbook is ready.',
      'مرّت سنة أخرى مع وارنو؛ حوليتك جاهزة.',
    ),
  };
  const occasions = begun.month !== 1 && begun.year < year ? [newYear, anniversary] : [newYear];
  const headline = t('سال تو در یک نگاه', 'Your year at a glance', 'سنتك في لمحة');
  return occasions.flatMap(({ id, first, link, advice }) =>
    announced({ id, first, days: newsDays, link }, today, time, () => (hasYear() ? { headline, advice } : undefined)),
  );
}
