// Suggests one small step for the story of the month and one for that of the week. They interrupt nobody.
import { linksOf } from '#core/model/advice/meaning.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, isoDateText, toJalali, type When, yearMonthOf } from '#core/model/jalali.ts';
import { expenseMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import type { Doc } from '#core/model/record.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { Source, Telling } from '#server/api/telling.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Household } from '#server/people/household.ts';
import { remindersOfDues } from './reminders-of-dues.ts';

/**
 * Each step is worked out on its own and may be undefined, which is filtered out, so there are
 * none, one or two.
 */
export const helpfulSteps: Source = (household, { until }) =>
  [tidyUp(household, until), prepareForDue(household, until)].filter((step) => step !== undefined);

/**
 * What a step says, before suggest turns it into a notification.
 */
interface Step {
  readonly key: string;
  readonly surface: 'story.month' | 'story.week';
  readonly title: string;
  readonly message: string;
  readonly reason: string;
  readonly overview: readonly string[];
  readonly cta: string;
  readonly route: string;
  readonly ref: string;
  /** Of what it speaks; once that is paid, it has nothing to say. */
  readonly dueDate?: string;
}

/**
 * Some fields get another name in the payload: key becomes id, message becomes body, and overview
 * goes into signal. The rest keep theirs, and prepareForDue later looks for `ref` and `dueDate` in
 * the stored notifications, so those two must stay as they are.
 */
function suggest({ key, title, message, overview, ...step }: Step): Telling {
  const payload: Doc = { ...step, id: key, title, body: message, class: 'useful', signal: { overview }, quiet: true };
  return { key, news: { event: 'helpful.action', title, message, payload } };
}

/** Fewer say little about where the money went. */
const fewestUnsorted = 3;
const monthDays = 30;

/**
 * Counts recent expenses that have no category or lie in a copy of the miscellaneous one, then
 * takes away those that another record explains.
 */
function tidyUp(household: Household, now: number): Telling | undefined {
  const { db, owner, t, recordsOf } = household;
  const misc = new Set(
    recordsOf('transaction-category', TransactionCategory)
      .filter((category) => isCopyOf(category, expenseMiscCategoryId))
      .map(({ id }) => id),
  );
  // Starts at the beginning of the day 30 days ago, not at the present hour.
  const unfiled = transactionsBetween(db, owner, startOfDay(now, -monthDays), now).filter(
    ({ transactionType, categoryId }) => transactionType === 'hazine' && (!categoryId || misc.has(categoryId)),
  );
  // The next step can only make the list shorter, so with too few here the books need not be read.
  if (unfiled.length < fewestUnsorted) return;
  // Money that was lent, paid back or saved is known by the record that it belongs to.
  const explained = linksOf(booksFor(household, now));
  const unsorted = unfiled.filter(({ id }) => !explained.has(id));
  const count = unsorted.length;
  // Counted again, because five unfiled expenses of which three are explained leave two, and two
  // are not worth a suggestion.
  if (count < fewestUnsorted) return;
  // The key carries the year and month, so it stays the same for the whole month, however the
  // count changes.
  return suggest({
    key: `step tidy ${ymOf(yearMonthOf(now))}`,
    ref: 'tx.uncategorized',
    surface: 'story.month',
    title: t(
      `${count} خرجِ این ۳۰ روز هنوز دسته‌ی روشنی ندارد`,
      `${count} expenses of the last 30 days have no clear category yet`,
      `${count} مصروفات في آخر 30 يومًا بلا فئة واضحة بعد`,
    ),
    message: t(
      'با چند لمس مرتبشان کن تا معلوم شود پول کجا رفت.',
      'Sort them with a few taps to see where the money went.',
      'رتّبها ببضع لمسات لترى أين ذهب المال.',
    ),
    reason: t(
      'خرجی که دسته‌ی روشنی ندارد در هیچ بودجه و نموداری دیده نمی‌شود.',
      'An expense without a clear category shows in no budget and no chart.',
      'المصروف بلا فئة واضحة لا يظهر في أي ميزانية أو رسم.',
    ),
    overview: unsorted.slice(0, 3).flatMap(({ description }) => description || []),
    cta: t('مرتب کردن', 'Sort them', 'رتّبها'),
    route: '/app/transactions/tidy',
  });
}

const week = 7;
/** Less, in rials, needs no preparing. */
const notable = 10_000_000;

/**
 * Picks the dearest payment of the coming days and suggests putting its sum aside, unless that was
 * already suggested.
 */
function prepareForDue(household: Household, now: number): Telling | undefined {
  const { db, t, language, money } = household;
  const rates = ratesAt(db, now);
  // Counts calendar days, not spans of 24 hours, so the hour at which this runs makes no
  // difference.
  const daysUntil = (date: When) => dayNumber(date) - dayNumber(now);
  // Leaves what is to be paid in two to six days. The amounts are compared in rials, as they may
  // be in different currencies; one that cannot be converted counts as 0 and so stays below the
  // notable sum.
  const [dearest] = remindersOfDues(household, new Date(now))
    // What is due today or tomorrow is announced itself, and nothing can be put aside for it any more.
    .filter(({ date, flow, amount }) => flow === 'out' && amount && daysUntil(date) > 1 && daysUntil(date) < week)
    .map((due) => ({ ...due, rials: rates.inRials(due.amount!, due.currencyId) ?? 0 }))
    .sort((a, b) => b.rials - a.rials);
  // Exactly 10,000,000 rials is enough for a suggestion.
  if (!dearest || dearest.rials < notable) return;
  const { kind, name, amount, currencyId, date, id } = dearest;
  const sum = money.own(amount!, currencyId);
  const day = formatJalaliDateShort(date, now, language);
  const title = t(`${sum} برای ${day} کنار بگذار`, `Put ${sum} aside for ${day}`, `ضع ${sum} جانبًا ليوم ${day}`);
  // It may have been suggested in the last days of the week before.
  const dueDate = isoDateText(date);
  // Both must match: a recurring payment has the same id each time, and its next date may be
  // suggested again.
  const isTold = ({ payload }: NotificationRecord) => payload.ref === id && payload.dueDate === dueDate;
  // Ends here without turning to the second dearest, so a week whose largest payment was already
  // suggested gets no other.
  if (household.recordsOf('notification', NotificationRecord).some(isTold)) return;
  // The key holds the first day of the present week: on weekday 3 the sum 1 - 3 goes two days
  // back. It is the same all week, even if another payment becomes the dearest.
  return suggest({
    // A week begins on Saturday.
    key: `step due ${isoDateText(startOfDay(now, 1 - toJalali(now).weekday))}`,
    ref: id,
    dueDate,
    surface: 'story.week',
    title,
    // Home lists the week without the debts.
    message:
      kind === 'talab'
        ? t(
            `بزرگ‌ترین پرداخت هفته‌ی پیشِ رو، میان سررسیدها و بدهی‌ها: ${name}.`,
            `${name} is the largest payment of the coming week, among due dates and debts.`,
            `أكبر دفعة في الأسبوع القادم بين الاستحقاقات والديون: ${name}.`,
          )
        : t(
            `بزرگ‌ترین سررسید هفته‌ی پیشِ رو: ${name}.`,
            `${name} is the largest payment of the coming week.`,
            `أكبر استحقاق في الأسبوع القادم: ${name}.`,
          ),
    reason: t(
      'پولی که از قبل کنار گذاشته شود، روز سررسید کم نمی‌آید.',
      'Money that is set aside in time is there on the day.',
      'المال الذي يوضع جانبًا مسبقًا لا ينقص يوم الاستحقاق.',
    ),
    overview: [`${name} — ${sum} — ${day}`],
    // The calendar does not have debts.
    ...(kind === 'talab'
      ? { cta: t('دیدن بدهی', 'See the debt', 'عرض الدين'), route: dearest.route }
      : { cta: t('دیدن تقویم', 'See the calendar', 'عرض التقويم'), route: '/app/calendar' }),
  });
}
