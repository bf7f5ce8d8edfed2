// On Saturday morning the assistant tells how the last week went, and what the new one asks for.
import { weekBesideUsual } from '#core/model/advice/compare.ts';
import { readBooks } from '#core/model/advice/figures.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { duesOf } from '#core/model/dues.ts';
import { formatPercent } from '#core/model/format.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf } from '#core/model/json.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { ReminderPref } from '#core/model/records/reminder.ts';
import type { Source } from '#server/api/telling.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { type Basis, basisFor } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { findPerson } from '#server/people/people.ts';
import { listenFor } from './listener.ts';
import { tellAs } from './reply.ts';
import { Slots } from './slots/slots.ts';
import { switchOf } from './switches.ts';

/**
 * Of the server's local day, since setHours reads it that way.
 */
const hour = 10;
/**
 * In days: from the start of a week, -7 gives the start of the one before, and 6 more its own last
 * day.
 */
const week = 7;

/** A difference of less than this is none. */
const level = 5;

/** The sum as the assistant tells it. Compared is only everyday spending, or each rent would make its week look dear. */
function lastWeekInWords(basis: Basis): string {
  const { db, owner, t, now, language, categories, advice } = basis;
  // The owner has to be a known person, as nothing here handles a missing one.
  const listener = listenFor(basis, findPerson(db, owner)!);
  const said = t('هفته‌ی پیش', 'last week', 'الأسبوع الماضي');
  // The words for last week fill the slot as if the person had said them, so the sum comes from
  // the same teller as an answer.
  const sum = tellAs(listener, 'spent.sum', new Slots(listener, [{ slot: 'when', said }])).text;
  const { diary, movements } = advice;
  // The day before this week began lies in the week that has just ended.
  const { change } = weekBesideUsual({ diary, movements, categories, today: now }, startOfDay(weekStart(now), -1));
  // The sum stands alone if there is nothing to compare with, or for a change such as 4 or -4.
  // From 5 on, either way, the comparison follows.
  if (change === null || Math.abs(change) < level) return sum;
  const share = formatPercent(Math.abs(change), language);
  // The sign picks the sentence and is dropped from the number: -12 is told as 12 below.
  const compared =
    change < 0
      ? t(
          `خرج روزمره‌ات ${share} کمتر از هفته‌های دیگرت بود.`,
          `Your everyday spending was ${share} below your other weeks.`,
          `كان إنفاقك اليومي أقل بـ${share} من أسابيعك الأخرى.`,
        )
      : t(
          `خرج روزمره‌ات ${share} بیشتر از هفته‌های دیگرت بود.`,
          `Your everyday spending was ${share} above your other weeks.`,
          `كان إنفاقك اليومي أكثر بـ${share} من أسابيعك الأخرى.`,
        );
  return `${sum} ${compared}`;
}

/**
 * Gives one item at most, and only if the digest's moment lies between the two times. Each reason
 * for silence is checked before the books are read.
 */
export const weeklyDigest: Source = (household, { after, until }) => {
  const { db, owner, t, money, settingOf } = household;
  const start = weekStart(until);
  const moment = new Date(start).setHours(hour);
  // The earlier end is left out and the later one counts, so adjoining spans tell it once: 9:55 to
  // 10:00 does, 10:00 to 10:05 does not.
  if (moment <= after || moment > until) return [];
  const isWanted = ReminderPref.read(docOf(settingOf('/reminder/pref'))).digestActive;
  if (!isWanted || !switchOf(db, 'assistant.enabled')) return [];
  // A week without transactions gets no digest, even if dues are open.
  if (transactionsBetween(db, owner, startOfDay(start, -week), start).length === 0) return [];
  const basis = basisFor(household, until);
  const books = readBooks(booksFor(basis, until));
  const open = duesOf(books, until, startOfDay(start, week - 1)).filter(({ flow }) => flow === 'out');
  // Whole days are compared, so what is due on the first day of the week is still coming, not
  // late.
  const isLate = ({ date }: (typeof open)[number]) => dayNumber(date) < dayNumber(start);
  const [late, coming] = [open.filter(isLate), open.filter((due) => !isLate(due))];
  // Dues in several currencies are added up in rials, and one that cannot be converted adds
  // nothing.
  const sumOf = (dues: typeof open) =>
    money.ofRials(
      dues.reduce((total, { amount, currencyId }) => total + (basis.rates.inRials(amount, currencyId) ?? 0), 0),
    );
  // Only coming dues decide this, so it can say that nothing falls due while the next line tells
  // of overdue ones.
  const dues =
    coming.length > 0
      ? t(
          `این هفته ${sumOf(coming)} سررسید داری.`,
          `${sumOf(coming)} falls due this week.`,
          `يستحق عليك هذا الأسبوع ${sumOf(coming)}.`,
        )
      : t('این هفته سررسیدی نداری.', 'Nothing falls due this week.', 'لا استحقاقات هذا الأسبوع.');
  const overdue =
    late.length > 0
      ? t(`${sumOf(late)} هم عقب افتاده است.`, `${sumOf(late)} is overdue.`, `و${sumOf(late)} متأخر.`)
      : '';
  // The key holds the date on which the week starts, so it is the same whenever in that week this
  // runs.
  return [
    {
      key: `digest ${isoDateText(start)}`,
      news: {
        event: 'assistant.digest',
        title: t('خلاصه‌ی هفته‌ات', 'Your week in short', 'ملخص أسبوعك'),
        message: [lastWeekInWords(basis), dues, overdue].filter(Boolean).join('\n'),
        payload: {},
      },
    },
  ];
};
