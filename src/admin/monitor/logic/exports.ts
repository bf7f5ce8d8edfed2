// The monitor’s reports as tables to be printed or opened as a spreadsheet.
import type { ExportTable } from '#features/export/index.ts';
import { alertKind } from './alert-kinds.ts';
import { eventLook } from './kinds.ts';
import type { LiveState } from './live.ts';
import type { DailyStats, ServerEvent } from './reports.ts';
import {
  bytesText,
  countText,
  dayText,
  momentText,
  msText,
  percentText,
  unknownFigure,
  uptimeText,
  type Writing,
} from './texts.ts';

/**
 * Builds the printable tables of the monitor: the state of the moment, the daily figures and the
 * events. The three builders return finished text, already in the reader's language, together with
 * titles, column widths and footer lines. They take the time as `now` in milliseconds, and
 * `preparedAt` turns it into the subtitle that the three tables share. Cells belong to columns by
 * position only, so a column that is added, removed or moved needs the same change in the rows.
 */
const preparedAt = (writing: Writing, now: number) => {
  const moment = momentText(new Date(now).toISOString(), writing);
  return writing.t(`تهیه‌شده در ${moment}`, `Made on ${moment}`, `أُعدّ في ${moment}`);
};

export function statusTable(
  { status, alerts }: LiveState,
  verdict: string,
  writing: Writing,
  now: number,
): ExportTable {
  const { t } = writing;
  // A status must have arrived before this is called: with null or undefined, the destructuring
  // throws. The `!` only quiets the type checker and tests nothing.
  const { app, host, presence, uptimeSeconds, version } = status!;
  const count = (value: number) => countText(value, writing);
  // Only null, a reading that couldn't be had, becomes the unknown mark. A 0 is a real reading and
  // is written as a percent.
  const percent = (value: number | null) => (value === null ? unknownFigure : percentText(value, writing));
  const [ofApp, ofServer] = [
    t('سلامت اپلیکیشن', 'Health of the app', 'صحة التطبيق'),
    t('سلامت سرور', 'Health of the machine', 'صحة الجهاز'),
  ];
  // The order is part, figure, value, as in `columns` below. `errorRate` is a share, so it is
  // multiplied by 100 and 0.03 is written as 3 percent; the host's figures are percents already
  // and go in as they are. An empty or missing version adds no row, and without alerts the table
  // ends there.
  const rows: readonly (readonly [string, string, string])[] = [
    [ofApp, t('کاربران آنلاین', 'Users online', 'المستخدمون المتصلون'), count(presence.onlineUsers)],
    [ofApp, t('نشست‌ها', 'Sessions', 'الجلسات'), count(presence.totalSessions)],
    [ofApp, t('درخواست در دقیقه', 'Requests a minute', 'الطلبات في الدقيقة'), count(Math.round(app.reqPerMin))],
    [ofApp, t('نرخ خطا', 'Error rate', 'نسبة الخطأ'), percent(app.errorRate * 100)],
    [ofApp, t('میانه', 'Median', 'الوسيط'), msText(app.p50Ms, writing)],
    [ofApp, t('تأخیر p95', 'Latency p95', 'التأخير p95'), msText(app.p95Ms, writing)],
    [ofApp, 'p99', msText(app.p99Ms, writing)],
    [ofApp, t('در حال پردازش', 'In progress', 'قيد المعالجة'), count(app.inFlight)],
    [ofApp, t('کل درخواست‌ها', 'All requests', 'كل الطلبات'), count(app.totalRequests)],
    [ofApp, t('خطای سرور', 'Server errors', 'أخطاء الخادم'), count(app.totalErrors)],
    [ofApp, t('خطای پیش‌بینی‌نشده', 'Unforeseen errors', 'أخطاء غير متوقعة'), count(app.panics)],
    [ofServer, t('پردازنده', 'Processor', 'المعالج'), percent(host.cpuPercent)],
    [ofServer, t('حافظه', 'Memory', 'الذاكرة'), percent(host.memPercent)],
    [ofServer, t('دیسک', 'Disk', 'القرص'), percent(host.diskPercent)],
    [ofServer, t('منابع باز', 'Open resources', 'الموارد المفتوحة'), count(host.goroutines)],
    [ofServer, t('حافظه‌ی heap', 'Heap memory', 'ذاكرة heap'), bytesText(host.heapAllocBytes, writing)],
    [ofServer, t('روشن', 'Up', 'يعمل'), uptimeText(uptimeSeconds, writing)],
    ...(version ? [[ofServer, t('نسخه', 'Version', 'الإصدار'), version] as const] : []),
    ...alerts.map(({ kind, message, value, threshold }) => {
      const { write } = alertKind(kind);
      // The value comes first, then the threshold. For `collector_stalled`, 45000 and 30000 are
      // written as the durations of 45 and 30 seconds with " / " between them. Empty strings are
      // dropped, so `dependency_down` leaves the cell empty.
      const figures = [value, threshold].map((figure) => write(figure, writing)).filter(Boolean);
      return [t('هشدارهای فعال', 'Active alerts', 'التنبيهات النشطة'), message, figures.join(' / ')] as const;
    }),
  ];
  return {
    title: t('پایش: وضعیت فعلی', 'Monitor: now', 'المراقبة: الآن'),
    subtitle: preparedAt(writing, now),
    fileName: 'varnu-monitor-snapshot',
    footerLines: [{ label: t('وضعیت', 'State', 'الحالة'), value: verdict }],
    columns: [
      { title: t('بخش', 'Part', 'القسم'), width: 2 },
      { title: t('مورد', 'Figure', 'البند'), width: 3 },
      { title: t('مقدار', 'Value', 'القيمة'), width: 2, alignEnd: true },
    ],
    rows,
  };
}

export function dailyTable(days: readonly DailyStats[], writing: Writing, now: number): ExportTable {
  const { t } = writing;
  // Also handed straight to `map` below, which passes the index as a second argument; it has to
  // keep to one parameter, or the index would slip into it.
  const count = (value: number | null) => (value === null ? unknownFigure : countText(value, writing));
  // One unknown day makes the whole total unknown: 3, null, 2 gives null and not 5, which would
  // pass for a full count. With 3, 0, 2 the total is 5, and an empty list gives 0. This check is
  // also what makes the `!` in the sum hold.
  const errors = days.every(({ serverErrors }) => serverErrors !== null)
    ? days.reduce((sum, { serverErrors }) => sum + serverErrors!, 0)
    : null;
  const [requestsTitle, errorsTitle] = [
    t('درخواست', 'Requests', 'الطلبات'),
    t('خطای سرور', 'Server errors', 'أخطاء الخادم'),
  ];
  // The columns made with this follow the day in the order of the cells: requests, server errors,
  // users, new users, failed sign-ins, latency.
  const figure = (title: string) => ({ title, width: 1, alignEnd: true });
  return {
    title: t('پایش: آمار روزانه', 'Monitor: day by day', 'المراقبة: يومًا بيوم'),
    subtitle: preparedAt(writing, now),
    fileName: 'varnu-monitor-daily',
    footerLines: [
      { label: t('روزها', 'Days', 'الأيام'), value: count(days.length) },
      { label: requestsTitle, value: count(days.reduce((sum, { requests }) => sum + requests, 0)) },
      { label: errorsTitle, value: count(errors) },
    ],
    columns: [
      { title: t('روز', 'Day', 'اليوم'), width: 2 },
      figure(requestsTitle),
      figure(errorsTitle),
      figure(t('کاربر', 'Users', 'المستخدمون')),
      figure(t('کاربر جدید', 'New users', 'مستخدمون جدد')),
      figure(t('ورود ناموفق', 'Failed sign-ins', 'دخول فاشل')),
      figure(t('تأخیر p95', 'Latency p95', 'التأخير p95')),
    ],
    rows: days.map((day) => [
      dayText(day.day, writing),
      ...[day.requests, day.serverErrors, day.uniqueUsers, day.newUsers, day.failedLogins].map(count),
      msText(day.p95DurationMs, writing),
    ]),
  };
}

/**
 * Keeps the events in the order in which they are given. The user is shown by name, else by
 * identity, else by the unknown mark; `||` makes an empty string count as missing too, which `??`
 * would let through as a blank cell.
 */
export function eventsTable(events: readonly ServerEvent[], writing: Writing, now: number): ExportTable {
  const { t } = writing;
  return {
    title: t('پایش: امنیت و رویدادها', 'Monitor: security and events', 'المراقبة: الأمان والأحداث'),
    subtitle: preparedAt(writing, now),
    fileName: 'varnu-monitor-security',
    footerLines: [{ label: t('رویدادها', 'Events', 'الأحداث'), value: countText(events.length, writing) }],
    columns: [
      { title: t('زمان', 'Time', 'الوقت'), width: 2 },
      { title: t('نوع', 'Kind', 'النوع'), width: 2 },
      { title: t('کاربر', 'User', 'المستخدم'), width: 2 },
      { title: t('مسیر', 'Path', 'المسار'), width: 3 },
      { title: 'IP', width: 2 },
    ],
    rows: events.map(({ createdAt, kind, name, identity, route, ip }) => [
      momentText(createdAt, writing),
      t(...eventLook(kind).label),
      name || identity || unknownFigure,
      route || unknownFigure,
      ip || unknownFigure,
    ]),
  };
}
