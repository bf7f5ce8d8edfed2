// Announces what falls due: some days ahead, on the day, and once when it is late. All at the hour that the person chose.

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { type ObligationKind, obligationPaths } from '#core/model/enums.ts';
import { formatJalaliDateLong, isoDateText } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { NotificationKind } from '#core/model/notification-kinds.ts';
import { ReminderDaily } from '#core/model/records/reminder.ts';
import type { Source, Span, Telling } from '#server/api/telling.ts';
import type { Household } from '#server/people/household.ts';
import { type ReminderOfDue, remindersOfDues } from './reminders-of-dues.ts';

export const dueAnnouncements: Source = (household, span) => {
  const days = announcedDays(household, span);
  if (!days) return [];
  return remindersOfDues(household, new Date(span.until))
    .filter((due) => !due.isSilent && isAnnounced(household, due, days))
    .map((due) => announce(household, due, span.until));
};

interface Days {
  readonly first: number;
  readonly last: number;
}

/** The days whose hour of announcing dues lies in the span. */
function announcedDays({ recordsOf }: Household, { after, until }: Span): Days | undefined {
  const routine = recordsOf('reminder_daily', ReminderDaily).find(({ kind }) => kind === 'due');
  if (routine && !routine.active) return;
  const [hour = 9, minute = 0] = (routine?.timeOfDay ?? '').split(':').flatMap((part) => (part ? Number(part) : []));
  const changedAt = Date.parse(routine?.updatedAt ?? '') || 0;
  const hasPassed = (moment: number) => {
    const chosen = startOfDay(moment).setHours(hour, minute);
    // An hour that was already over when it was chosen is the moment of the choice: the day keeps its announcement.
    const isLaterChosen = dayNumber(changedAt) === dayNumber(moment) && changedAt > chosen;
    return moment >= (isLaterChosen ? changedAt : chosen);
  };
  const first = dayNumber(after) + (hasPassed(after) ? 1 : 0);
  const last = dayNumber(until) - (hasPassed(until) ? 0 : 1);
  return first <= last ? { first, last } : undefined;
}

const dayAfter = -1;

/** Whoever said "not yet" knows that it will be late. */
function isAnnounced({ settingOf }: Household, { kind, id, date, daysBefore }: ReminderOfDue, days: Days): boolean {
  // Nobody is asked about a charge: whoever paid says so in the building.
  const answered = kind !== 'building' && settingOf(notYetName(kind, id));
  const isPutOff = typeof answered === 'string' && dayNumber(answered) === dayNumber(date);
  return [...daysBefore, ...(isPutOff ? [] : [dayAfter])].some((before) => {
    const day = dayNumber(date) - before;
    return days.first <= day && day <= days.last;
  });
}

/** Under this name it is kept that a due was put off. */
export const notYetName = (kind: ObligationKind, id: string) => `not-yet/${obligationPaths[kind]}/${id}`;

function announce({ t, language, money }: Household, due: ReminderOfDue, now: number): Telling {
  const { kind, id, name, date, amount, currencyId, flow, route } = due;
  const daysLeft = dayNumber(date) - dayNumber(now);
  const isLate = daysLeft < 0;
  const day = formatJalaliDateLong(date, language);
  return {
    key: `${kind} ${id} ${isoDateText(date)} ${isLate ? 'late' : daysLeft}`,
    news: {
      event: kind === 'chek' && isLate ? 'chek.overdue' : events[kind],
      type: isLate ? 'warning' : 'info',
      title: whenText(t, name, daysLeft),
      message: amount ? `${flowText(t, flow, money.own(amount, currencyId))} — ${day}` : day,
      payload: {
        kind,
        id,
        ...(kind in ownIds && { [ownIds[kind]!]: id }),
        daysLeft,
        flow,
        dueDate: isoDateText(date),
        route,
      },
    },
  };
}

const events: Readonly<Record<ReminderOfDue['kind'], NotificationKind>> = {
  chek: 'chek.due',
  aghsat: 'aghsat.due',
  talab: 'reminder.due',
  recurring: 'reminder.due',
  building: 'reminder.due',
};
const ownIds: Readonly<Partial<Record<ReminderOfDue['kind'], string>>> = { chek: 'chekId', aghsat: 'aghsatId' };

function whenText(t: Texts, name: string, daysLeft: number): string {
  if (daysLeft < 0) return t(`${name} عقب‌افتاده است`, `${name} is overdue`, `فات موعد ${name}`);
  if (daysLeft === 0) return t(`${name} امروز سررسید می‌شود`, `${name} is due today`, `موعد ${name} اليوم`);
  if (daysLeft === 1) return t(`${name} فردا سررسید می‌شود`, `${name} is due tomorrow`, `موعد ${name} غدًا`);
  return t(
    `${name} ${daysLeft} روز دیگر سررسید می‌شود`,
    `${name} is due in ${daysLeft} days`,
    `موعد ${name} بعد ${daysLeft} أيام`,
  );
}

function flowText(t: Texts, flow: ReminderOfDue['flow'], amount: string): string {
  if (flow === 'in') return t(`${amount} دریافتی`, `${amount} to receive`, `${amount} للاستلام`);
  return flow === 'out' ? t(`${amount} پرداختی`, `${amount} to pay`, `${amount} للدفع`) : amount;
}
