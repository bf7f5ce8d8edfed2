// The reminders of every day: what they are called and what the phone says at their hour.
import type { Texts } from '#core/model/language.ts';
import type { ReminderDaily } from '#core/model/records/reminder.ts';
import type { PlannedNotification } from '#core/platform/notifications.ts';

export function titleOfDaily(t: Texts, { kind, title }: Pick<ReminderDaily, 'kind' | 'title'>): string {
  if (title.trim()) return title.trim();
  if (kind === 'tx_log') {
    return t('یادآوریِ ثبت تراکنش‌ها', 'Transaction logging reminder', 'تذكير تسجيل المعاملات');
  }
  return kind === 'due'
    ? t('یادآوریِ سررسیدها', 'Due-date reminder', 'تذكير الاستحقاقات')
    : t('یادآور', 'Reminder', 'تذكير');
}

/**
 * The one for dues is the hour at which the server announces them.
 * @param toldUntil the day after the last one on which something was recorded: until then nobody is asked to record
 */
export const dailyNotifications = (
  reminders: readonly ReminderDaily[],
  t: Texts,
  toldUntil?: number,
): readonly PlannedNotification[] =>
  reminders
    .filter(({ active, kind }) => active && kind !== 'due')
    .map((reminder) => ({
      id: `routine ${reminder.id}`,
      kind: 'reminder.daily',
      title: titleOfDaily(t, reminder),
      body: t('برای دیدنِ جزئیات ضربه بزن', 'Tap to see details', 'اضغط لعرض التفاصيل'),
      link: '/app/notifications',
      daily: reminder.timeOfDay,
      notBefore: reminder.kind === 'tx_log' ? toldUntil : undefined,
    }));
