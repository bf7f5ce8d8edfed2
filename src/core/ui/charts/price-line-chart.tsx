// The history of a price: a line with its axis at the right, the own buying price to compare with, and the value of
// any day under a finger.
import { useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { scaled } from '../theme/scaled.ts';
import { clamp, type Point, type Size } from './canvas-kit.ts';
import { ChartArea } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { PaintBox } from './paint-box.tsx';
import { layoutPriceChart, type PriceChart } from './price-chart-layout.ts';
import { paintPriceChart, paintPriceChoice } from './price-chart-painter.ts';
import { useDrawIn } from './tween.ts';

export type { PricePoint, ScaleFormatter } from './price-chart-layout.ts';

export interface PriceLineChartProps extends PriceChart {
  /** The date as it stands in the mark under a finger. */
  tooltipDateLabel: (date: Date) => string;
  /** "#rrggbb" */
  lineColor: string;
  height?: number;
  onSelect?: (index: number | null) => void;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

export function PriceLineChart(props: PriceLineChartProps) {
  const { points, tooltipDateLabel, lineColor, height = 232, target, onSelect, label } = props;
  const t = useTexts();
  const colors = useColors();
  const [first, last] = [points[0], points.at(-1)];
  const series = [points.length, first?.value, last?.value, Number(first?.date), Number(last?.date)].join(' ');
  const [chosen, setChosen] = useState({ series, index: null as number | null });
  const progress = useDrawIn(series);
  const forgetChoice = useEffectEvent(() => {
    if (chosen.index === null || chosen.series === series) return;
    setChosen({ series, index: null });
    onSelect?.(null);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other prices make the chosen point meaningless
  useEffect(() => forgetChoice(), [series]);
  if (points.length < 2) return null;

  const selectedIndex = chosen.series === series ? chosen.index : null;
  const layoutIn = (size: Size) => layoutPriceChart(props, colors, size);
  const look = { lineColor, colors, progress };

  const indexAt = ({ x }: Point, size: Size) =>
    clamp(Math.round((x / layoutIn(size).plot.right) * (points.length - 1)), 0, points.length - 1);
  const crosses = (from: number, to: number) =>
    target != null && (points[from]!.value - target) * (points[to]!.value - target) < 0;
  const select = (index: number, by: 'press' | 'drag' | 'key') => {
    const next = by === 'press' && index === selectedIndex ? null : index;
    if (next !== null) tick(selectedIndex !== null && crosses(selectedIndex, next) ? 'light' : 'selection');
    setChosen({ series, index: next });
    onSelect?.(next);
  };
  const describe = (index: number) => {
    const { value, date } = points[index]!;
    return `${tooltipDateLabel(date)}: ${props.scaleFormatter(Math.abs(value), Math.abs(value) / 1000)[0](value)}`;
  };
  const values = points.map((point) => point.value);
  return (
    <ChartArea
      choice={{ count: points.length, selectedIndex, describe, indexAt, onSelect: select }}
      height={height}
      label={label ?? seriesSentence(t, values, describe)}
    >
      <PaintBox
        height={height}
        paint={(canvas, size) => {
          const layout = layoutIn(size);
          paintPriceChart(canvas, size, layout, look);
          const end = layout.points.at(-1)!;
          const place = (canvas.canvas.parentElement as HTMLElement).style;
          place.setProperty('--end-x', scaled(end.x));
          place.setProperty('--end-y', scaled(end.y));
          if (selectedIndex === null) return;
          const { value, date } = points[selectedIndex]!;
          const choice = { index: selectedIndex, value: layout.formatValue(value), date: tooltipDateLabel(date) };
          paintPriceChoice(canvas, size, layout, look, choice);
        }}
      >
        {progress === 1 && (
          <span className="absolute top-(--end-y) left-(--end-x) size-16 -translate-1/2 opacity-32">
            <span
              className="block size-full animate-ping rounded-full"
              style={{ background: lineColor, animationDuration: '1.8s' }}
            />
          </span>
        )}
      </PaintBox>
    </ChartArea>
  );
}
