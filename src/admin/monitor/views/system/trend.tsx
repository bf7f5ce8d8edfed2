/*
 * Draws how the server's load moved over a chosen period, one small chart per measure. The card
 * holds the period in hours and hands the matching report to ReportView, which passes its samples
 * on to the drawing part. What to draw comes from a constant table, so another measure is one more
 * entry there and needs no new markup.
 */
import { useState } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { ReportView } from '../../../common/index.ts';
import type { Vitals } from '../../logic/reports.ts';
import { countText, percentText, type Writing } from '../../logic/texts.ts';
import { vitalsOf } from '../../store/reports.ts';
import { Nothing } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * How one measure is read from a sample and written as text. Keeping `value` and `write` apart
 * lets the chart use the bare numbers while the caption shows words.
 */
interface Line {
  readonly label: TextTriple;
  readonly tone: 'primary' | 'info' | 'success' | 'warning';
  readonly value: (vitals: Vitals) => number;
  readonly write: (value: number, writing: Writing) => string;
}

/**
 * Rounds first, so a value of 12.6 reads as 13; the chart keeps the unrounded one.
 */
const rounded = (value: number, writing: Writing) => countText(Math.round(value), writing);

const lines: readonly Line[] = [
  {
    label: ['پردازنده', 'Processor', 'المعالج'],
    tone: 'primary',
    // A null reading counts as 0, since the chart's values have to be numbers.
    value: ({ cpuPercent }) => cpuPercent ?? 0,
    write: percentText,
  },
  {
    label: ['حافظه', 'Memory', 'الذاكرة'],
    tone: 'info',
    value: ({ memPercent }) => memPercent ?? 0,
    write: percentText,
  },
  {
    label: ['درخواست در دقیقه', 'Requests a minute', 'الطلبات في الدقيقة'],
    tone: 'success',
    value: ({ reqPerMin }) => reqPerMin,
    write: rounded,
  },
  {
    label: ['منابع باز', 'Open resources', 'الموارد المفتوحة'],
    tone: 'warning',
    value: ({ goroutines }) => goroutines,
    write: rounded,
  },
];

export function TrendCard() {
  const { t } = useWriting();
  // The filter works with text keys, so the hours go out as '24' and come back through Number;
  // each key has to be a plain number.
  const [hours, setHours] = useState(24);
  const title = t('روند منابع', 'Trend of resources', 'مسار الموارد');
  return (
    <TitledCard accentIcon icon="stacked_line_chart" title={title}>
      <SegmentedFilter
        label={t('بازه', 'Period', 'الفترة')}
        onChanged={(key) => setHours(Number(key))}
        segments={[
          { key: '24', label: t('۲۴ ساعت', '24 hours', '24 ساعة') },
          { key: '72', label: t('۳ روز', '3 days', '3 أيام') },
          { key: '168', label: t('۷ روز', '7 days', '7 أيام') },
        ]}
        selectedKey={String(hours)}
      />
      <ReportView report={vitalsOf(hours)} title={title}>
        {(samples) => (samples.length < 2 ? <Nothing /> : <Lines samples={samples} />)}
      </ReportView>
    </TitledCard>
  );
}

/**
 * The samples must not be empty, because the caption reads the last value without a check; the
 * card draws this only from two samples up. They are taken in the given order, so the last one
 * counts as the latest.
 */
function Lines({ samples }: { samples: readonly Vitals[] }) {
  const writing = useWriting();
  const colors = useColors();
  return (
    <div className="flex flex-col gap-10 pt-12">
      {lines.map(({ label, tone, value, write }) => {
        const values = samples.map(value);
        return (
          <div className="grid grid-cols-[5.5rem_1fr_auto] items-center gap-10" key={label[1]}>
            <span className="text-caption font-bold">{writing.t(...label)}</span>
            <Sparkline height={32} lineColor={colors[tone]} values={values} />
            <bdi className="min-w-40 text-end text-caption font-black">{write(values.at(-1)!, writing)}</bdi>
          </div>
        );
      })}
    </div>
  );
}
