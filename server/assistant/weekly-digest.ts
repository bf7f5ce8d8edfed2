// On Saturday morning the assistant tells how the last week went, and what the new one asks for.
import { readBooks } from '#core/model/advice/figures.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { duesOf } from '#core/model/dues.ts';
import { isoDateText, type When } from '#core/model/jalali.ts';
import { docOf } from '#core/model/json.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { ReminderPref } from '#core/model/records/reminder.ts';
import type { Source } from '#server/api/telling.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { type Basis, basisFor } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { findPerson } from '#server/people/people.ts';
import { listenFor } from './listener.ts';
import { tellAs } from './respond.ts';
import { Slots } from './slots/slots.ts';
import { switchOf } from './switches.ts';

const hour = 10;
const week = 7;

/** As the assistant answers who asks it. */
function lastWeekInWords(basis: Basis, came: When | null): string {
  const listener = listenFor(basis, findPerson(basis.db, basis.owner)!);
  const said = basis.t('هفته‌ی پیش', 'last week', 'الأسبوع الماضي');
  const slots = new Slots(listener, [{ slot: 'when', said }]);
  // Of the week before nothing is known where the household had not come by then.
  const isFirst = came !== null && startOfDay(came) > startOfDay(weekStart(basis.now), -2 * week);
  return tellAs(listener, isFirst ? 'spent.sum' : 'spent.compare', slots).text;
}

export const weeklyDigest: Source = (household, { after, until }) => {
  const { db, owner, t, money, settingOf } = household;
  const start = weekStart(until);
  const moment = new Date(start).setHours(hour);
  if (moment <= after || moment > until) return [];
  const isWanted = ReminderPref.read(docOf(settingOf('/reminder/pref'))).digestActive;
  if (!isWanted || !switchOf(db, 'assistant.enabled')) return [];
  if (transactionsBetween(db, owner, startOfDay(start, -week), start).length === 0) return [];
  const basis = basisFor(household, until);
  const books = readBooks(booksFor(basis, until));
  const open = duesOf(books, until, startOfDay(start, week - 1)).filter(({ flow }) => flow === 'out');
  const isLate = ({ date }: (typeof open)[number]) => dayNumber(date) < dayNumber(start);
  const [late, coming] = [open.filter(isLate), open.filter((due) => !isLate(due))];
  const sumOf = (dues: typeof open) =>
    money.ofRials(
      dues.reduce((total, { amount, currencyId }) => total + (basis.rates.inRials(amount, currencyId) ?? 0), 0),
    );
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
  return [
    {
      key: `digest ${isoDateText(start)}`,
      news: {
        event: 'assistant.digest',
        title: t('خلاصه‌ی هفته‌ات', 'Your week in short', 'ملخص أسبوعك'),
        message: [lastWeekInWords(basis, books.came), dues, overdue].filter(Boolean).join('\n'),
        payload: {},
      },
    },
  ];
};
