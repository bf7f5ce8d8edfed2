// The money events that a household can see coming.
import { averageMonthOf } from '#core/model/advice/average-month.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { TimelineKind } from '#core/model/enums.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import type { Timeline } from '#core/model/plan/timeline.ts';
import { roundAway } from '#core/model/round.ts';
import { type Basis, transactionsOfMonths } from './basis.ts';
import { loanEnds, newYears, rentRenewals, yearlyEvents } from './coming-costs.ts';
import { goalEvents, goalsWithoutDate } from './goal-dates.ts';

/** The same day so many years on. */
function yearsLater(now: number, years: number): Date {
  // Works on a date of its own. `setFullYear` keeps month and day where it can: 29 February 2024
  // and one year gives 1 March 2025.
  const date = new Date(now);
  date.setFullYear(date.getFullYear() + years);
  return date;
}

/**
 * Collects events from goals, loans, rent and yearly costs, keeps those between today and the last
 * day of the span, and picks the notes that fit what is left. Both ends are compared by day
 * number, so an event earlier today still counts.
 */
export function timelineAnswer(basis: Basis, years: number): Timeline {
  const { now, t, advice } = basis;
  const end = yearsLater(now, years);
  const month = averageMonthOf(advice);
  // One read of the past serves both the rent renewals and the yearly costs below.
  const past = transactionsOfMonths(basis, 24);
  const own = [
    ...goalEvents(basis),
    ...loanEnds(basis),
    ...rentRenewals(basis, past, years),
    ...yearlyEvents(basis, past, month.expense, years),
  ];
  // The new year alone is no picture of what lies ahead.
  const events = [...own, ...(own.length > 0 ? newYears(basis, years) : [])].filter(
    ({ date }) => dayNumber(date) >= dayNumber(now) && dayNumber(date) <= dayNumber(end),
  );
  // Looks at the events left after the filter, so a goal date beyond the span brings no note about
  // goal dates. One of the given kinds is enough.
  const has = (...kinds: readonly TimelineKind[]) => events.some(({ kind }) => kinds.includes(kind));
  const undated = joinedList(
    t,
    goalsWithoutDate(basis).map((name) => t(`«${name}»`, `“${name}”`, `«${name}»`)),
  );
  // Each entry is a text or something falsy; the `flatMap` in the answer drops the falsy ones and
  // keeps this order.
  const honesty = [
    undated &&
      t(
        `${undated} با روند فعلی تاریخی ندارد؛ با چند ماه واریز اینجا پیدا می‌شود.`,
        `${undated}: no date at the present pace. After a few months of deposits it appears here.`,
        `${undated}: لا تاريخ بالوتيرة الحالية؛ يظهر هنا بعد بضعة أشهر من الإيداع.`,
      ),
    has('goal_eta') &&
      t(
        'تاریخ هدف‌ها از روند واریزهای گذشته است و تضمینی برای آینده نیست.',
        'The dates of goals follow your past deposits; no guarantee for the future.',
        'تواريخ الأهداف مبنية على إيداعاتك السابقة، وليست ضمانًا للمستقبل.',
      ),
    has('annual', 'season', 'tuition') &&
      t(
        'هزینه‌های سالانه همان مبلغِ بارِ آخرند؛ بارِ بعد احتمالاً گران‌ترند.',
        'Yearly costs are shown as they were the last time; the next time they are probably higher.',
        'التكاليف السنوية كما كانت في المرة الأخيرة؛ وقد تكون أعلى في المرة القادمة.',
      ),
  ];
  // A month that loses money shows a capacity of 0, not a negative one: a saving of -200 becomes
  // 0. Events are sorted while their dates are still `Date` objects, which subtract as
  // milliseconds. In each event the nulls come first so that its own values replace them, and the
  // date comes last so that its text replaces the object.
  return {
    from: isoDateText(now),
    to: isoDateText(end),
    years,
    capacityRial: roundAway(Math.max(month.saving, 0)),
    events: events
      .sort((a, b) => +a.date - +b.date)
      .map((event) => ({ route: null, refId: null, note: null, ...event, date: isoDateText(event.date) })),
    honesty: honesty.flatMap((note) => note || []),
  };
}
