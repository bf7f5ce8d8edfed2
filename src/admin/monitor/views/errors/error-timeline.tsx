/*
 * Draws the recorded errors as stacked columns and, below them, the figures of the selected
 * column. The selection belongs to the parent: a tap reports an index through `onSelect`, and the
 * new `selected` comes back as a prop. Segments, palette, legend and rows all follow the order of
 * `sourceNames`, which is what keeps each colour with its source.
 */
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { StackedBarChart } from '#core/ui/charts/stacked-bar-chart.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { errorSources, sourceNames } from '../../logic/kinds.ts';
import type { ErrorBar, Errors } from '../../logic/reports.ts';
import { barText, countText } from '../../logic/texts.ts';
import { Legend } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

export interface ErrorTimelineProps {
  errors: Errors;
  /**
   * An index into `series`, or null for no selection. It carries no identity of its own, so after
   * a change of `series` the same number points at whatever bar stands there.
   */
  selected: number | null;
  onSelect: (index: number) => void;
}

/**
 * Adds up the sources only. A bar with 3 and 2 errors from two sources and 40 requests gives 5;
 * `s5xx`, `s4xx` and `requests` stay out of the tooltip and appear in the list below.
 */
const totalOf = (bar: ErrorBar) => sourceNames.reduce((sum, name) => sum + bar[name], 0);

/** What was recorded, by where it came from. */
export function ErrorTimeline({ errors: { series }, selected, onSelect }: ErrorTimelineProps) {
  const writing = useWriting();
  const { t } = writing;
  // Compared with null because 0 is a valid choice, the first column. An index past the end also
  // gives undefined, and the list of figures is then left out.
  const bar = selected === null ? undefined : series[selected];
  const count = (value: number) => countText(value, writing);
  return (
    <TitledCard
      accentIcon
      icon="stacked_bar_chart"
      subtitle={t('به تفکیک منبع؛ روی ستون بزن', 'By where they came from; tap a column', 'بحسب المصدر؛ اضغط على عمود')}
      title={t('خطاها در طول زمان', 'Errors over time', 'الأخطاء عبر الزمن')}
    >
      <StackedBarChart
        items={series.map((point) => ({
          label: barText(point.label, writing),
          segments: sourceNames.map((name) => point[name]),
        }))}
        onSelect={onSelect}
        palette={sourceNames.map((name) => colorOf(errorSources[name].tone))}
        selectedIndex={selected}
        tooltipBuilder={(_item, index) => (
          <span className="rounded-8 bg-inverse-surface px-8 py-4 text-label-small font-bold whitespace-nowrap text-on-inverse">
            {count(totalOf(series[index]!))}
          </span>
        )}
      />
      <div className="flex flex-wrap gap-x-14 gap-y-6 pt-12">
        {sourceNames.map((name) => (
          <Legend color={colorOf(errorSources[name].tone)} key={name}>
            {t(...errorSources[name].label)}
          </Legend>
        ))}
      </div>
      {bar && (
        <div className="mt-12 rounded-12 bg-surface-muted px-12 py-10">
          <FactList
            rows={[
              ...sourceNames.map((name) => [t(...errorSources[name].label), count(bar[name])] as const),
              [t('پاسخ ۵xx', '5xx answers', 'إجابات 5xx'), count(bar.s5xx)],
              [t('رد شده (۴xx)', 'Refused (4xx)', 'مرفوضة (4xx)'), count(bar.s4xx)],
              [t('فراخوانی', 'Calls', 'الاستدعاءات'), count(bar.requests)],
            ]}
          />
        </div>
      )}
    </TitledCard>
  );
}
