// The report that dated reminders are exported as.
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import type { Reminder } from '#core/model/records/reminder.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';
import { type ReminderState, stateOf } from './dated.ts';

/**
 * Each triple is spread into t, so its order must be that of t's parameters. The summary and the
 * status column both read from here and so use the same words.
 */
export const stateLabels: Readonly<Record<ReminderState, TextTriple>> = {
  done: ['انجام‌شده', 'Done', 'منجز'],
  active: ['فعال', 'Active', 'نشط'],
  inactive: ['غیرفعال', 'Inactive', 'غير نشط'],
};

/**
 * Builds the whole report as plain data. The clock is passed in as now, which serves the closing
 * line; the state of a reminder comes from its own fields, not from the time.
 */
export function buildRemindersReport(
  reminders: readonly Reminder[],
  language: AppLanguage,
  now: number,
): ReportContent {
  const t = textsIn[language];
  // ISO dates sort correctly as text. A reminder without a date is given '9', which comes after a
  // year such as 2026, so it lands at the end. toSorted copies, so the caller's list keeps its
  // order.
  const sorted = reminders.toSorted((a, b) => (a.at ?? '9').localeCompare(b.at ?? '9'));
  // Counts by stateOf, where done wins over active. Inactive ones have no summary line, so with 5
  // reminders, 2 active and 2 done, the two lines add up to 4.
  const countOf = (state: ReminderState) =>
    formatNumber(reminders.filter((reminder) => stateOf(reminder) === state).length, { language });
  const count = formatNumber(reminders.length, { language });
  return {
    title: t('گزارش یادآورها', 'Reminders report', 'تقرير التذكيرات'),
    summaryHeading: t('خلاصه‌ی یادآورها', 'Reminders summary', 'ملخص التذكيرات'),
    filters: [{ label: t('تعداد', 'Count', 'العدد'), value: count }],
    summary: [
      { label: t('تعداد یادآور', 'Reminder count', 'عدد التذكيرات'), value: count, tone: 'net', emphasis: true },
      { label: t(...stateLabels.active), value: countOf('active'), tone: 'income' },
      { label: t(...stateLabels.done), value: countOf('done'), tone: 'neutral' },
    ],
    columns: [
      { title: t('ردیف', 'Row', 'صف'), width: 1 },
      { title: t(...words.title), width: 4 },
      { title: t(...words.date), width: 3 },
      { title: t('وضعیت', 'Status', 'الحالة'), width: 2 },
    ],
    rows: sorted.map((reminder, index) => [
      formatNumber(index + 1, { language }),
      reminder.title.trim() || t(...words.untitled),
      reminder.at ? formatJalaliDateTime(reminder.at, language) : '-',
      t(...stateLabels[stateOf(reminder)]),
    ]),
    rowTones: sorted.map(() => null),
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated at: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'reminders-report',
  };
}
