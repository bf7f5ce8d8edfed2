// Of what the household still wants to be reminded.
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { Reminder, ReminderDaily } from '#core/model/records/reminder.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';

/** What the person still wants to be reminded of, the next one first, and what rings every day. */
export function reminders(question: Question): Answer | undefined {
  const { t, recordsOf, language } = question.basis;
  const coming = question.coming;
  // From is inclusive and to exclusive, so a reminder at the very moment the period ends belongs
  // to the next one. With no period each date passes; with one, a date that can't be parsed gives
  // NaN and drops out.
  const isThen = (at: string) => !coming || (Date.parse(at) >= +coming.from && Date.parse(at) < +coming.to);
  // Naming none means all of them. The same ids are held against dated and daily records alike.
  const named = question.allNamed('reminder').map(({ id }) => id);
  const isMeant = ({ id }: { readonly id: string }) => named.length === 0 || named.includes(id);
  // The test on at is what allows the at! further down. Sorting in place touches only the array
  // that filter made.
  const dated = recordsOf('reminder', Reminder)
    .filter(({ active, doneAt, at }) => active && !doneAt && at && isThen(at))
    .filter(isMeant)
    .sort((a, b) => Date.parse(a.at!) - Date.parse(b.at!))
    .map(({ title, at }) => `${title}: ${formatJalaliDateTime(at!, language)}`);
  // The asked period is not applied here: what rings daily is listed for tomorrow as well as for
  // next month.
  const daily = recordsOf('reminder_daily', ReminderDaily)
    .filter(({ active, title }) => active && title.trim())
    .filter(isMeant)
    .map(({ title, timeOfDay }) =>
      t(`${title}: هر روز ${timeOfDay}`, `${title}: every day at ${timeOfDay}`, `${title}: كل يوم ${timeOfDay}`),
    );
  const all = [...dated, ...daily];
  return {
    text:
      all.length > 0
        ? listed(all)
        : coming
          ? t(`${coming.name} یادآوری نداری.`, `${coming.name}: no reminders.`, `${coming.name}: لا تذكيرات.`)
          : t('یادآوری نداری.', 'You have no reminders.', 'لا تذكيرات لديك.'),
    links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
  };
}
