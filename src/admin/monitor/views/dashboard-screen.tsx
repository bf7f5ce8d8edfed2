// The traffic of the API over a day, a week or a month, with the way to its log.

import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { FigureTile, ReportView, StaffPage, TileGrid } from '../../common/index.ts';
import type { Traffic, TrafficSummary } from '../logic/reports.ts';
import { searchOfRoute } from '../logic/services.ts';
import { countText, msText, percentText, requestsText, toneOf } from '../logic/texts.ts';
import { trafficOf } from '../store/reports.ts';
import { RangeFilter } from './api/api-tab.tsx';
import { EndpointsCard, MethodsCard, StatusCard, TrafficCard } from './api/traffic-cards.tsx';
import { Nothing, Row, Rows } from './pieces.tsx';
import { useWriting } from './writing.ts';

/**
 * Shows the traffic of the API for a chosen span, from headline figures down to paths and users.
 * The screen holds the span in hours, selects the matching report atom and lets `ReportView` pass
 * the loaded traffic to `Report`, which spreads it over cards. Pulling down renews that same atom.
 * The limits here, in milliseconds, judge the p95 and p99 tiles and the slowest paths alike; `as
 * const` makes them a pair, so that they can be spread into the parameters of `toneOf`.
 */
const latencyLimits = [300, 1000] as const;

/**
 * A loaded report with zero requests gives an explanation instead of `Report`, so the cards below
 * are never drawn for a span without traffic. The range filter stays outside `ReportView`, so the
 * span can be changed whatever state the report is in.
 */
export function ApiDashboardScreen() {
  const { t } = useWriting();
  // 168 hours are 7 days, so the screen opens on a week.
  const [hours, setHours] = useState(168);
  // Looked up again on each render. This relies on `trafficOf` giving the same atom for the same
  // arguments, because Jotai knows state by the identity of the atom; a fresh atom each time would
  // lose the loaded report.
  const report = trafficOf('dashboard', hours);
  // Only writes to the atom, so the screen itself does not render again when the report changes;
  // `ReportView` is handed the atom for reading. A new span changes `report`, and `renew` then
  // belongs to that span.
  const renew = useSetAtom(report);
  return (
    <StaffPage>
      <PullToRefresh onRefresh={() => renew('now')}>
        <div className="flex flex-col gap-14 pt-4">
          <RangeFilter hours={hours} onChanged={setHours} />
          <ReportView report={report} title={t('گزارش API', 'API report', 'تقرير API')}>
            {(traffic) =>
              traffic.summary.totalRequests === 0 ? (
                <EmptyStateView
                  icon="insights"
                  message={t(
                    'با رسیدن اولین درخواست‌ها آمار اینجا می‌آید.',
                    'Figures appear once requests come in.',
                    'تظهر الأرقام مع وصول الطلبات.',
                  )}
                  title={t('هنوز داده‌ای نیست', 'No data yet', 'لا بيانات بعد')}
                />
              ) : (
                <Report key={hours} traffic={traffic} />
              )
            }
          </ReportView>
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * The screen keys this component by `hours`, so another span mounts it anew and no state inside
 * the cards carries over from the previous one.
 */
function Report({ traffic }: { traffic: Traffic }) {
  const writing = useWriting();
  const { t } = writing;
  // Read through an atom, so the rows gain or lose their link when the permissions change.
  const mayRead = useAtomValue(permissionSetProvider).allows('audit_api_log_menu');
  // Stays undefined without the permission, and both path cards then get no press handler.
  // Otherwise a press opens the log with a search made from the route of that row.
  const openLog = mayRead
    ? ({ route }: { route: string }) => void pushRoute('/app/admin/api-audit-log', searchOfRoute(route))
    : undefined;
  // The two endpoint lists go to the same card component; only the slowest one also gets
  // `latencyLimits`. The lists are passed on in the order of the report, and the rank beside each
  // user is simply the index plus one.
  const { summary, timeseries, statusBreakdown, methodBreakdown, topEndpoints, slowestEndpoints, topUsers } = traffic;
  return (
    <>
      <Summary summary={summary} />
      <TileGrid>
        <FigureTile
          icon="error_outline"
          judged={summary.errorCount > 0}
          title={t('خطاها', 'Errors', 'الأخطاء')}
          tone={summary.errorCount > 0 ? 'danger' : undefined}
          value={countText(summary.errorCount, writing)}
        />
        <FigureTile
          icon="lan"
          title={t('IPهای یکتا', 'Unique IPs', 'عناوين IP الفريدة')}
          value={countText(summary.uniqueIps, writing)}
        />
        <FigureTile
          icon="timelapse"
          judged
          title={t('تأخیر p95', 'Latency p95', 'التأخير p95')}
          tone={toneOf(summary.p95DurationMs, ...latencyLimits)}
          value={msText(summary.p95DurationMs, writing)}
        />
        <FigureTile
          icon="hourglass_bottom"
          judged
          title={t('تأخیر p99', 'Latency p99', 'التأخير p99')}
          tone={toneOf(summary.p99DurationMs, ...latencyLimits)}
          value={msText(summary.p99DurationMs, writing)}
        />
      </TileGrid>
      <TrafficCard bars={timeseries} />
      <StatusCard statuses={statusBreakdown} />
      <MethodsCard methods={methodBreakdown} />
      <EndpointsCard
        endpoints={topEndpoints}
        icon="trending_up"
        onPress={openLog}
        title={t('پرترافیک‌ترین مسیرها', 'Busiest paths', 'أكثر المسارات حركة')}
      />
      <EndpointsCard
        endpoints={slowestEndpoints}
        icon="speed"
        limits={latencyLimits}
        onPress={openLog}
        title={t('کندترین مسیرها', 'Slowest paths', 'أبطأ المسارات')}
      />
      <TitledCard accentIcon icon="people" title={t('فعال‌ترین کاربران', 'Busiest users', 'أنشط المستخدمين')}>
        {topUsers.length === 0 && <Nothing />}
        <Rows>
          {topUsers.map(({ name, username, count }, index) => (
            <Row
              detail={username && <bdi>{localizedDigits(username, writing.language)}</bdi>}
              // biome-ignore lint/suspicious/noArrayIndexKey: several may have one name
              key={index}
              leading={
                <span className="w-20 text-center font-black text-text-muted">{countText(index + 1, writing)}</span>
              }
              title={name || t('بی‌نام', 'No name', 'بلا اسم')}
              trailing={<span className="text-caption font-bold">{requestsText(count, writing)}</span>}
            />
          ))}
        </Rows>
      </TitledCard>
    </>
  );
}

/**
 * The large number is the total of the span, and the three smaller figures stand below it. The
 * error rate arrives as a fraction, so 0.034 is passed to `percentText` as 3.4.
 */
function Summary({ summary: { totalRequests, errorRate, avgDurationMs, uniqueUsers } }: { summary: TrafficSummary }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // Pairs of label and finished text. The label is also the React key, so the three must differ
  // from each other in every language. `as const` keeps each entry a pair for the destructuring
  // below.
  const figures = [
    [t('نرخ خطا', 'Error rate', 'نسبة الخطأ'), percentText(errorRate * 100, writing)],
    [t('میانگین تأخیر', 'Average latency', 'متوسط التأخير'), msText(avgDurationMs, writing)],
    [t('کاربران یکتا', 'Unique users', 'المستخدمون الفريدون'), countText(uniqueUsers, writing)],
  ] as const;
  return (
    <HeroCard seedColor={colors.primary}>
      <p className="text-caption opacity-85">{t('کل درخواست‌ها', 'All requests', 'كل الطلبات')}</p>
      <AnimatedNumber className="text-headline font-black" value={totalRequests} />
      <dl className="grid grid-cols-[repeat(auto-fit,minmax(6rem,1fr))] gap-12 pt-12">
        {figures.map(([label, value]) => (
          <div key={label}>
            <dt className="text-label-small opacity-85">{label}</dt>
            <dd className="font-bold">{value}</dd>
          </div>
        ))}
      </dl>
    </HeroCard>
  );
}
