// What the server is asked, and how it answers.
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import type { FailedCall } from '../../logic/reports.ts';
import { clockText, countText, statusTone } from '../../logic/texts.ts';
import { failedCallsOf, trafficOf } from '../../store/reports.ts';
import { Latin, MethodBadge, Nothing, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { openEndpoint } from './endpoint-sheet.tsx';
import { EndpointsCard, LatencyCard, MethodsCard, StatusCard, TrafficCard } from './traffic-cards.tsx';

/** In hours. */
export const ranges = [24, 168, 720] as const;

/**
 * Holds no state itself: the caller owns the hours, and a pick only goes back through onChanged.
 * The segments are keyed by text, so the number is turned to text for the selected key and back by
 * Number on a change, as 168 to '168' and back to 168. An hours value that is not in ranges
 * matches no segment.
 */
export function RangeFilter({ hours, onChanged }: { hours: number; onChanged: (hours: number) => void }) {
  const { t } = useWriting();
  // Keyed by the same numbers as ranges. A range added there needs its label here too, since the
  // segments look it up by that number.
  const labels = {
    24: t('۲۴ ساعت', '24 hours', '24 ساعة'),
    168: t('۷ روز', '7 days', '7 أيام'),
    720: t('۳۰ روز', '30 days', '30 يومًا'),
  };
  return (
    <SegmentedFilter
      label={t('بازه', 'Period', 'الفترة')}
      onChanged={(key) => onChanged(Number(key))}
      segments={ranges.map((range) => ({ key: String(range), label: labels[range] }))}
      selectedKey={String(hours)}
    />
  );
}

/**
 * In milliseconds: the first is where a time becomes a warning, the second where it becomes bad.
 * The constant tuple keeps the two in order, and the cards spread it into toneOf, so it must stay
 * exactly two long.
 */
const latencyLimits = [800, 2000] as const;

/**
 * The chosen hours pick the traffic report, and all the cards inside its ReportView draw from that
 * one answer. TrafficCard has the hours as its key, so a new period mounts it afresh and drops the
 * bar picked in the old one; without the key an index from 24 hours would carry over to 30 days.
 * RecentErrors stands outside the ReportView, so it neither waits for the traffic nor follows the
 * period.
 */
export function ApiTab() {
  const { t } = useWriting();
  const [hours, setHours] = useState<number>(24);
  return (
    <>
      <RangeFilter hours={hours} onChanged={setHours} />
      <ReportView report={trafficOf('monitor', hours)} title={t('ترافیک', 'Traffic', 'الحركة')}>
        {(traffic) => (
          <>
            <TrafficCard bars={traffic.timeseries} key={hours} />
            <LatencyCard limits={latencyLimits} summary={traffic.summary} />
            <StatusCard statuses={traffic.statusBreakdown} />
            <MethodsCard methods={traffic.methodBreakdown} />
            <EndpointsCard
              endpoints={traffic.topEndpoints}
              icon="trending_up"
              onPress={({ method, route }) => openEndpoint(method, route)}
              title={t('پرترافیک‌ترین مسیرها', 'Busiest paths', 'أكثر المسارات حركة')}
            />
            <EndpointsCard
              endpoints={traffic.slowestEndpoints}
              icon="speed"
              limits={latencyLimits}
              onPress={({ method, route }) => openEndpoint(method, route)}
              title={t('کندترین مسیرها', 'Slowest paths', 'أبطأ المسارات')}
            />
          </>
        )}
      </ReportView>
      <RecentErrors />
    </>
  );
}

/**
 * The chip does not sift a loaded list: it changes the argument of failedCallsOf, so each setting
 * has its own report. Whatever comes back, no more than the first 60 calls are drawn, in the order
 * received.
 */
function RecentErrors() {
  const { t } = useWriting();
  const [onlyServer, setOnlyServer] = useState(false);
  const title = t('خطاهای اخیر', 'Recent errors', 'الأخطاء الأخيرة');
  return (
    <TitledCard
      accentIcon
      icon="error_outline"
      title={title}
      trailing={
        <ChoiceChip
          color={colorOf('danger')}
          label={t('فقط خطای سرور', 'Server errors only', 'أخطاء الخادم فقط')}
          onPress={() => setOnlyServer(!onlyServer)}
          selected={onlyServer}
        />
      }
    >
      <ReportView report={failedCallsOf(onlyServer)} title={title}>
        {(calls) =>
          calls.length === 0 ? (
            <Nothing>{t('خطایی ثبت نشده.', 'No errors.', 'لا أخطاء.')}</Nothing>
          ) : (
            <Rows>
              {calls.slice(0, 60).map((call, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the same may fail several times in one moment
                <FailedCallRow call={call} key={index} />
              ))}
            </Rows>
          )
        }
      </ReportView>
    </TitledCard>
  );
}

/**
 * A press opens the sheet for the method and route of the call, so it shows the week of that path
 * and not this single failure. The full route goes both to the title and to the sheet.
 */
function FailedCallRow({ call: { method, route, status, userName, createdAt } }: { call: FailedCall }) {
  const writing = useWriting();
  return (
    <Row
      detail={userName}
      leading={
        <>
          <MethodBadge method={method} />
          <TonePill tone={statusTone(status)}>{countText(status, writing)}</TonePill>
        </>
      }
      onPress={() => openEndpoint(method, route)}
      title={<Latin>{route}</Latin>}
      trailing={<span className="text-caption text-text-muted">{clockText(createdAt, writing)}</span>}
    />
  );
}
