// The cards about the traffic of the API, for the monitor and for the dashboard.
import { useState } from 'react';
import { timeOfDay } from '#core/model/jalali.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { sparseLabels } from '#core/ui/charts/axis-labels.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import type { Endpoint, Traffic, TrafficBar, TrafficSummary } from '../../logic/reports.ts';
import { shortRoute } from '../../logic/services.ts';
import {
  barText,
  classTone,
  countText,
  dayText,
  errorsText,
  methodTone,
  momentText,
  msText,
  percentText,
  requestsText,
  toneOf,
  type Writing,
} from '../../logic/texts.ts';
import { Latin, Legend, MethodBadge, Nothing, Row, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/** A day without a time is a whole day. */
const isDay = (bucket: string) => bucket.length === 10;
/**
 * A whole day goes to barText as it is. For a finer bucket only the first two characters of its
 * time of day are used, so one at 09:00 is labelled from '09'. This keeps the labels under the
 * bars narrow.
 */
const shortBucket = (bucket: string, writing: Writing) =>
  isDay(bucket) ? barText(bucket, writing) : barText(timeOfDay(bucket).slice(0, 2), writing);

/**
 * Draws one bar for each bucket, the errors as a comparison beside them, and a line of figures for
 * the selected bar. The list may be empty: then no bar is found and Nothing takes the place of the
 * chart.
 */
export function TrafficCard({ bars }: { bars: readonly TrafficBar[] }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // Starts at the last bar. The initial value counts only on mounting, so a parent that switches
  // to another period has to give the card a new key, as ApiTab does with its hours.
  const [chosen, setChosen] = useState(bars.length - 1);
  // A reload may bring fewer bars than before, so the choice is held within the list: with 23
  // chosen and 7 bars left, the index is 6. With no bars it is -1, which finds no bar.
  const index = Math.min(chosen, bars.length - 1);
  const bar = bars[index];
  const hasErrors = bars.some(({ errors }) => errors > 0);
  // The strict comparison keeps the earliest of equal peaks: with totals 5, 9 and 9 the second bar
  // wins. The starting value is needed because reduce throws on an empty list without one.
  const busiest = bars.reduce(
    (peak, one) => (one.total > peak.total ? one : peak),
    bars[0] ?? { total: 0, bucket: '' },
  );
  // The placeholder for an empty list has no bucket to format, so it is passed over. This text is
  // the label of the busiest bar, while the peak inside the reduce above is a whole bar.
  const peak = busiest.bucket && shortBucket(busiest.bucket, writing);
  // The selected index goes in as well, so the labels are worked out again when another bar is
  // picked. The chart reads one entry for each bar by its place, so the result must be as long as
  // the bars.
  const labels = sparseLabels(
    bars.map(({ bucket }) => shortBucket(bucket, writing)),
    index,
  );
  // A peak is named only when some bucket had requests, and it is worded as an hour unless the
  // bucket is a whole day. Without any errors the comparison is left undefined rather than drawn
  // as a row of zeros.
  return (
    <TitledCard
      accentIcon
      icon="bar_chart"
      subtitle={
        busiest.total > 0
          ? isDay(busiest.bucket)
            ? t(`اوج: ${peak}`, `Peak: ${peak}`, `الذروة: ${peak}`)
            : t(`اوج: ساعت ${peak}`, `Peak: ${peak} o’clock`, `الذروة: الساعة ${peak}`)
          : undefined
      }
      title={t('ترافیک', 'Traffic', 'الحركة')}
    >
      {!bar ? (
        <Nothing />
      ) : (
        <>
          <BarChart
            comparison={hasErrors ? bars.map(({ errors }) => errors) : undefined}
            comparisonColor={colors.danger}
            height={140}
            onSelect={setChosen}
            points={bars.map(({ total }, place) => ({ value: total, label: labels[place]!.text }))}
            selectedIndex={index}
          />
          <p className="mt-12 flex flex-wrap gap-x-12 gap-y-4 rounded-12 bg-primary/8 px-12 py-10 text-caption font-bold">
            <span>{isDay(bar.bucket) ? dayText(bar.bucket, writing) : momentText(bar.bucket, writing)}</span>
            <span className="ms-auto">{requestsText(bar.total, writing)}</span>
            {bar.errors > 0 && <span className="text-danger">{errorsText(bar.errors, writing)}</span>}
          </p>
        </>
      )}
    </TitledCard>
  );
}

/**
 * The order matters: the tuple is spread into toneOf as its last two arguments, so swapped limits
 * would still pass the type check but judge wrongly.
 */
type Limits = readonly [warnAt: number, badAt: number];

/**
 * Average and median are shown without a verdict; only the two slow ends are judged. The p99 gets
 * limits half as high again, since it is never below the p95: from 800 and 2000 ms it is measured
 * against 1200 and 3000 ms. A value of 1000 ms is thus past the first limit as p95 but not as p99.
 */
export function LatencyCard({ summary, limits }: { summary: TrafficSummary; limits: Limits }) {
  const writing = useWriting();
  const { t } = writing;
  const { avgDurationMs, p50DurationMs, p95DurationMs, p99DurationMs } = summary;
  return (
    <TitledCard accentIcon icon="timelapse" title={t('تأخیر', 'Latency', 'التأخير')}>
      <TileGrid>
        <FigureTile
          icon="functions"
          title={t('میانگین', 'Average', 'المتوسط')}
          value={msText(avgDurationMs, writing)}
        />
        <FigureTile icon="timer" title={t('میانه', 'Median', 'الوسيط')} value={msText(p50DurationMs, writing)} />
        <FigureTile
          icon="timelapse"
          judged
          title="p95"
          tone={toneOf(p95DurationMs, ...limits)}
          value={msText(p95DurationMs, writing)}
        />
        <FigureTile
          icon="hourglass_bottom"
          judged
          title="p99"
          tone={toneOf(p99DurationMs, limits[0] * 1.5, limits[1] * 1.5)}
          value={msText(p99DurationMs, writing)}
        />
      </TileGrid>
    </TitledCard>
  );
}

/**
 * Slices and legend are built from the same list and both take their tone from classTone, so a
 * colour means the same class in each. The class is also the key of its legend line and may come
 * only once.
 */
export function StatusCard({ statuses }: { statuses: Traffic['statusBreakdown'] }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // One test on this sum covers both an empty list and a list of zero counts, and so keeps the
  // percentages below from dividing by zero. Counts of 90 and 10 give 100 in the middle, with 90
  // and 10 percent beside it.
  const total = statuses.reduce((sum, { count }) => sum + count, 0);
  return (
    <TitledCard accentIcon icon="donut_large" title={t('وضعیت پاسخ‌ها', 'Answers by status', 'الإجابات بحسب الحالة')}>
      {total === 0 ? (
        <Nothing />
      ) : (
        <div className="flex flex-wrap items-center gap-16">
          <DonutChart
            center={<span className="text-body font-black">{countText(total, writing)}</span>}
            diameter={116}
            slices={statuses.map(({ statusClass, count }) => ({
              weight: count,
              color: colors[classTone(statusClass)],
              label: statusClass,
            }))}
            thickness={18}
          />
          <div className="flex min-w-[min(100%,9rem)] flex-1 flex-col gap-8">
            {statuses.map(({ statusClass, count }) => (
              <p className="flex items-center justify-between gap-12 text-caption" key={statusClass}>
                <Legend color={colorOf(classTone(statusClass))}>
                  <Latin>{statusClass}</Latin>
                </Legend>
                <span className="font-bold">{`${countText(count, writing)} • ${percentText((100 * count) / total, writing)}`}</span>
              </p>
            ))}
          </div>
        </div>
      )}
    </TitledCard>
  );
}

export function MethodsCard({ methods }: { methods: Traffic['methodBreakdown'] }) {
  const writing = useWriting();
  const { t } = writing;
  // The bars are measured against the largest count, not the sum: counts of 40 and 10 give
  // fractions of 1 and 0.25. The leading 0 is there because Math.max of nothing is minus infinity.
  // If every count is 0, the fraction is set to 0 below, as 0 / 0 would be NaN.
  const most = Math.max(0, ...methods.map(({ count }) => count));
  return (
    <TitledCard accentIcon icon="swap_vert" title={t('متدها', 'Methods', 'الطرق')}>
      {methods.length === 0 ? (
        <Nothing />
      ) : (
        <div className="flex flex-col gap-10">
          {methods.map(({ method, count }) => (
            <RankedBarRow
              barColor={colorOf(methodTone(method))}
              fraction={most > 0 ? count / most : 0}
              key={method}
              title={method}
              titleDirection="ltr"
              valueText={countText(count, writing)}
            />
          ))}
        </div>
      )}
    </TitledCard>
  );
}

export interface EndpointsCardProps {
  title: string;
  icon: IconName;
  endpoints: readonly Endpoint[];
  /** With them the list is about how slow they are. */
  limits?: Limits;
  /**
   * Undefined is allowed outright, so a parent can hand on its own optional handler without a
   * check. Without a handler the rows get none either.
   */
  onPress?: ((endpoint: Endpoint) => void) | undefined;
}

/**
 * Limits switch what the list tells: with them each row ends in the average time, coloured by
 * them, and without them in the number of calls. The card does not sort, so the endpoints must
 * come in the order they should be read.
 */
export function EndpointsCard({ title, icon, endpoints, limits, onPress }: EndpointsCardProps) {
  const writing = useWriting();
  return (
    <TitledCard accentIcon icon={icon} title={title}>
      {endpoints.length === 0 ? (
        <Nothing />
      ) : (
        <Rows>
          {endpoints.map((endpoint) => {
            // Method and route make the key together, because one route may be called by several
            // methods. The key uses the full route, as two long routes might look alike once
            // shortened. The handler gets the whole endpoint, not the shortened text.
            const { method, route, count, errorCount, avgDurationMs } = endpoint;
            return (
              <Row
                detail={errorCount > 0 && <span className="text-danger">{errorsText(errorCount, writing)}</span>}
                key={`${method} ${route}`}
                leading={<MethodBadge method={method} />}
                onPress={onPress && (() => onPress(endpoint))}
                title={<Latin>{shortRoute(route)}</Latin>}
                trailing={
                  <span
                    className="text-caption font-bold"
                    style={limits && { color: readableColorOf(toneOf(avgDurationMs, ...limits)) }}
                  >
                    {limits ? msText(avgDurationMs, writing) : countText(count, writing)}
                  </span>
                }
              />
            );
          })}
        </Rows>
      )}
    </TitledCard>
  );
}
