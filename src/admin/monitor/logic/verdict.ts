// How the server fares, in one sentence.
import type { RealtimeStatus } from '#core/network/index.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { ageOf, isCritical, type LiveState, staleMs } from './live.ts';
import { durationText, percentText, type Writing } from './texts.ts';

/**
 * `stale` stands for three cases: no connection, old figures, or requests that aren't counted. In
 * each of them the alerts held here go unmentioned.
 */
export interface Verdict {
  readonly level: 'ok' | 'warning' | 'stale' | 'critical';
  readonly icon: IconName;
  readonly title: string;
  readonly detail: string;
}

/** The first that holds. A page that does not follow the server says nothing about how it fares. */
export function verdictOf(state: LiveState, line: RealtimeStatus, now: number, writing: Writing): Verdict {
  const { t } = writing;
  const { status, alerts } = state;
  const age = ageOf(state, now);
  // Must come before the alerts are looked at: those in `state` may be outdated once the line is
  // down, so even a critical one gives way to this.
  if (line !== 'connected') {
    return {
      level: 'stale',
      icon: 'wifi_off',
      title: t('اتصال زنده برقرار نیست', 'No live connection', 'لا يوجد اتصال مباشر'),
      detail: t(
        'تا وصل شدن دوباره، عددهای این صفحه تازه نمی‌شوند.',
        'Until it is back, the figures on this page stay as they are.',
        'حتى يعود الاتصال، تبقى الأرقام في هذه الصفحة كما هي.',
      ),
    };
  }
  // `age` is in milliseconds and `durationText` takes seconds: 150,000 becomes 150 and reads "2
  // minutes". An age of exactly `staleMs` still passes.
  if (age > staleMs) {
    const time = durationText(age / 1000, writing);
    return {
      level: 'stale',
      icon: 'update_disabled',
      title: t('داده‌ها به‌روز نیست', 'The figures are not up to date', 'البيانات ليست محدّثة'),
      detail: t(
        `${time} است که از سرور خبری نیست.`,
        `Nothing from the server for ${time}.`,
        `لا خبر من الخادم منذ ${time}.`,
      ),
    };
  }
  // Without a status this is skipped, and the alerts alone decide, with an empty detail.
  if (status && !status.app.metricsOn) {
    return {
      level: 'stale',
      icon: 'query_stats',
      title: t('عددهای عملکرد جمع نمی‌شود', 'Requests aren’t counted', 'لا تُحتسب الطلبات'),
      detail: t(
        'نرخ خطا و تأخیر صفر نشان داده می‌شوند و قابل اتکا نیستند. سرور را به‌روز کن.',
        'Error rate and latency read zero and can’t be relied on. Update the server.',
        'نسبة الخطأ والتأخير تظهران صفرًا ولا يُعتمد عليهما. حدّث الخادم.',
      ),
    };
  }
  const detail = summaryOf(state, writing);
  // Only the critical ones are counted for the title: one critical among four alerts gives 1, and
  // the other three are not mentioned.
  const critical = alerts.filter(isCritical).length;
  if (critical > 0) {
    const title = t(`${critical} وضعیت بحرانی`, `${critical} critical alerts`, `${critical} تنبيهات حرجة`);
    return { level: 'critical', icon: 'error', title, detail };
  }
  // None is critical from here on, so the whole length is the number of warnings.
  if (alerts.length > 0) {
    const count = alerts.length;
    const title = t(`${count} هشدار فعال`, `${count} active alerts`, `${count} تنبيهات نشطة`);
    return { level: 'warning', icon: 'warning_amber', title, detail };
  }
  const title = t('همه‌چیز عادی است', 'Everything is normal', 'كل شيء طبيعي');
  return { level: 'ok', icon: 'verified', title, detail };
}

/**
 * The error rate arrives as a fraction and is multiplied by 100 before it is written: 0.02 is
 * passed on as 2. Requests a minute are rounded to whole ones, 12.6 to 13.
 */
function summaryOf({ status }: LiveState, writing: Writing): string {
  if (!status) return '';
  const { t } = writing;
  const users = status.presence.onlineUsers;
  const requests = Math.round(status.app.reqPerMin);
  const rate = percentText(status.app.errorRate * 100, writing);
  return [
    t(`${users} کاربر آنلاین`, `${users} users online`, `المستخدمون المتصلون: ${users}`),
    t(`${requests} درخواست در دقیقه`, `${requests} requests a minute`, `${requests} طلبات في الدقيقة`),
    t(`نرخ خطا ${rate}`, `error rate ${rate}`, `نسبة الخطأ ${rate}`),
  ].join(' • ');
}
