// A few months as bars, with a smoothed line through their tops, the average, and the chosen month's value.
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { AxisLabels } from './axis-labels.tsx';
import { ChartArea, slotAt, whenChanged } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { PaintBox } from './paint-box.tsx';
import { paintTrendBars } from './trend-bars.ts';
import { useDrawIn } from './tween.ts';

export interface TrendPoint {
  label: string;
  value: number;
  /** Set where a new year begins, in the digits of the language. */
  yearLabel?: string | null;
}

export interface TrendChartProps {
  /** Oldest first. */
  points: readonly TrendPoint[];
  selectedIndex: number;
  onSelect: (index: number) => void;
  valueFormatter: (value: number) => string;
  /** The average line is drawn only with its caption. */
  averageCaption?: string | null;
  height?: number;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

export function TrendChart(props: TrendChartProps) {
  const { points, selectedIndex, onSelect, valueFormatter, averageCaption, height = 184, label } = props;
  const t = useTexts();
  const colors = useColors();
  const progress = useDrawIn(`${points.length} ${points.at(-1)?.value}`);
  if (points.length === 0) return null;

  const values = points.map(({ value }) => (Number.isFinite(value) && value > 0 ? value : 0));
  const describe = (index: number) => `${points[index]!.label}: ${valueFormatter(values[index]!)}`;
  const barArea = height - 40;
  return (
    <div className="flex flex-col gap-8" dir="ltr">
      <ChartArea
        choice={{
          count: points.length,
          selectedIndex,
          describe,
          indexAt: slotAt(points.length),
          onSelect: whenChanged(selectedIndex, onSelect),
        }}
        height={barArea}
        label={label ?? seriesSentence(t, values, describe)}
      >
        <PaintBox
          height={barArea}
          paint={(drawing, size) =>
            paintTrendBars(drawing, size, { values, selectedIndex, averageCaption, valueFormatter, colors, progress })
          }
        />
      </ChartArea>
      <div className="min-h-32">
        <AxisLabels
          color={colors.primary}
          labels={points.map((point) => ({ text: point.label, secondText: point.yearLabel }))}
          selectedIndex={selectedIndex}
        />
      </div>
    </div>
  );
}
