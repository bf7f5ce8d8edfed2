// What a person wanted to be reminded of at a certain time.
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import type { Source } from '#server/api/telling.ts';

/** One that came from a phone after its time rings then. */
export const datedReminders: Source = ({ recordsOf, language, t }, { until }) =>
  recordsOf('reminder', Reminder)
    .filter(({ at, active, doneAt }) => active && !doneAt && at && Date.parse(at) <= until)
    .map((reminder) => {
      const { id, title, at } = reminder;
      const { id: _, ...doc } = Reminder.toJson({ ...reminder, doneAt: new Date(until).toISOString() });
      return {
        key: `reminder ${id} ${at}`,
        news: {
          event: 'reminder.custom',
          title: title.trim() || t('یادآور', 'Reminder', 'تذكير'),
          message: formatJalaliDateTime(at!, language),
          payload: { reminderId: id, route: '/app/reminders?dated=1' },
        },
        changes: [{ kind: 'reminder', id, doc }],
      };
    });
