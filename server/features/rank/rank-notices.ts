// Tells once a day whether the rank has risen, and in time when it is about to fall.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDayMonth, yearMonthOf } from '#core/model/jalali.ts';
import { isHigherRank, rankNames } from '#core/model/rank.ts';
import { daysIn, type Source } from '#server/api/telling.ts';
import { deedsOf, standingOf } from './deeds.ts';
import { leastPointsOf, RankBook, rankWith } from './points.ts';

const hour = 18;
/** In days: later it could hardly be kept. */
const warnedAhead = 7;

export const rankNotices: Source = (household, span) => {
  // Without that hour in the span there is nothing to tell, and the records are not read.
  const days = daysIn(span, hour);
  if (days.length === 0) return [];
  const { t, language } = household;
  const today = dayNumber(days[0]!);
  const book = new RankBook(deedsOf(household, span.until), standingOf(household, span.until));
  // Both days are asked of the same book, in which the standing points are those of now. A rank
  // that rose through savings alone is therefore no rise here; only deeds make the difference.
  const [rank, before] = [today, today - days.length].map((day) => rankWith(book.pointsOn(day)));
  const { year, month } = yearMonthOf(span.until);
  const name = t(...rankNames[rank!]);
  // A rise ends it here, so nobody is congratulated and warned at once.
  if (isHigherRank(rank!, before!)) {
    return [
      {
        // Who goes up and down at the border hears of it once a month.
        key: `rank up ${rank} ${year}-${month}`,
        news: {
          event: 'rank.up',
          type: 'success',
          title: t(`به درجه‌ی ${name} رسیدی`, `You reached ${name}`, `بلغت درجة ${name}`),
          message: t('نظم این روزهایت نتیجه داد.', 'Your steady habits paid off.', 'أثمر انتظامك في الأيام الأخيرة.'),
        },
      },
    ];
  }
  const least = leastPointsOf(rank!);
  const ahead = book.withHabitsOf(today);
  // The lowest rank needs 0 points and cannot be lost, so it is not looked at. For the others the
  // last thirty days are carried on, and the next seven are searched: who keeps up a habit that
  // holds the rank gets no warning.
  const falls = least > 0 ? ahead.firstDay(today, (points) => points < least, warnedAhead) : undefined;
  if (!falls) return [];
  const date = formatJalaliDayMonth(startOfDay(days[0]!, falls - today), language);
  // Taken from the expected points of the day of the fall, not from those of today: 58 where 60
  // are needed makes 2. It is at least 1, since points are whole numbers.
  const missing = least - ahead.pointsOn(falls);
  return [
    {
      key: `rank drop ${rank} ${year}-${month}`,
      news: {
        event: 'rank.drop_warning',
        type: 'warning',
        title: t(`درجه‌ی ${name} را نگه دار`, `Keep your rank of ${name}`, `حافظ على درجة ${name}`),
        message: t(
          `تا ${date} ${missing} امتیاز کم داری.`,
          `You are ${missing} points short by ${date}.`,
          `تنقصك ${missing} نقاط حتى ${date}.`,
        ),
      },
    },
  ];
};
