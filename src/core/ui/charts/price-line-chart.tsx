// The history of a price: a line with its axis at the right, the own buying price to compare with, and the value of
// any day under a finger.
import { useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { scaled } from '../theme/scaled.ts';
import { ChartArea } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { clamp, type Point, type Size } from './drawing.ts';
import { PaintBox } from './paint-box.tsx';
import { layoutPriceChart, type PriceChart } from './price-chart-layout.ts';
import { paintPriceChoice, paintPriceGrid, paintPriceLine, paintPriceTexts } from './price-chart-painter.ts';

export type { ScaleFormatter } from './price-chart-layout.ts';

export interface PriceLineChartProps extends PriceChart {
  /** The date as it stands in the mark under a finger. */
  tooltipDateLabel: (date: Date) => string;
  /** "#rrggbb" */
  lineColor: string;
  height?: number;
  /**
   * Gets an index into points, or null when the choice is taken back or other prices have made it
   * void.
   */
  onSelect?: (index: number | null) => void;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

/**
 * Three layers lie on each other: the grid, the line that draws itself in, and the texts with the
 * chosen point. All read their places from layoutIn, and so does indexAt, so a finger meets the
 * point that was painted. Choice and drawing state are stored with the series they belong to and
 * count for nothing once it changes.
 */
export function PriceLineChart(props: PriceLineChartProps) {
  const { points, tooltipDateLabel, lineColor, height = 232, target, onSelect, label } = props;
  const t = useTexts();
  const colors = useColors();
  const [first, last] = [points[0], points.at(-1)];
  // A short key in place of a comparison of all points: prices with the same count and the same
  // first and last value and date count as the same series. An empty list must pass here too, as
  // the hooks below run before the early return.
  const series = [points.length, first?.value, last?.value, Number(first?.date), Number(last?.date)].join(' ');
  const [chosen, setChosen] = useState({ series, index: null as number | null });
  const [drawn, setDrawn] = useState<string>();
  // As an effect event it reads the latest choice and onSelect, while the effect runs only for
  // another series. The caller hears of it only if something was chosen.
  const forgetChoice = useEffectEvent(() => {
    if (chosen.index === null || chosen.series === series) return;
    setChosen({ series, index: null });
    onSelect?.(null);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other prices make the chosen point meaningless
  useEffect(() => forgetChoice(), [series]);
  // Stands after the hooks, whose order must not change between renders. indexAt needs more than
  // one point to tell places apart.
  if (points.length < 2) return null;

  // An old choice is ignored already in the render that brings the new prices, before the effect
  // has cleared it.
  const selectedIndex = chosen.series === series ? chosen.index : null;
  const isDrawn = drawn === series;
  const { scaleFormatter, axisDateLabel, targetCaption } = props;
  // Made while rendering, so the layout it keeps was laid out from these very props and colours.
  const layoutIn = onceForEachSize((size) =>
    layoutPriceChart({ points, scaleFormatter, axisDateLabel, target, targetCaption }, colors, size),
  );
  const look = { lineColor, colors };

  // Takes the points as evenly spread up to the axis. With 31 points and plot.right 270, x 100
  // gives 11.1 and so index 11; a finger beyond the axis gets the last point.
  const indexAt = ({ x }: Point, size: Size) =>
    clamp(Math.round((x / layoutIn(size).plot.right) * (points.length - 1)), 0, points.length - 1);
  // The product is negative only when the two values lie on different sides: for a target of 100,
  // 98 and 103 give -2 * 3. A value exactly on the target gives 0 and does not count.
  const crosses = (from: number, to: number) =>
    target != null && (points[from]!.value - target) * (points[to]!.value - target) < 0;
  const select = (index: number, by: 'press' | 'drag' | 'key') => {
    // Only a second press on the chosen point takes the choice back; a drag or a key that stays on
    // it keeps it.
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
      <PaintBox height={height} paint={(drawing, size) => paintPriceGrid(drawing, layoutIn(size), colors)} />
      <PaintBox
        drawIn={series}
        height={height}
        onDrawnIn={() => setDrawn(series)}
        overlay
        paint={(drawing, size) => paintPriceLine(drawing, size, layoutIn(size), lineColor)}
      />
      <PaintBox
        height={height}
        overlay
        paint={(drawing, size) => {
          const layout = layoutIn(size);
          paintPriceTexts(drawing, size, layout, look, isDrawn, selectedIndex);
          const end = layout.points.at(-1)!;
          // The ripple below is placed by these two properties, which only the layout can tell.
          // They are set before the return, as the ripple is there without a choice too.
          const place = drawing.parentElement!.style;
          place.setProperty('--end-x', scaled(end.x));
          place.setProperty('--end-y', scaled(end.y));
          if (selectedIndex === null) return;
          const { value, date } = points[selectedIndex]!;
          const choice = { index: selectedIndex, value: layout.formatValue(value), date: tooltipDateLabel(date) };
          paintPriceChoice(drawing, size, layout, look, choice);
        }}
      >
        {isDrawn && (
          <span className="absolute top-(--end-y) left-(--end-x) size-30 -translate-1/2 opacity-32 motion-reduce:hidden">
            <span className="block size-full animate-ripple rounded-full" style={{ background: lineColor }} />
          </span>
        )}
      </PaintBox>
    </ChartArea>
  );
}

/** The layers of the chart share one layout, made anew when another size or typeface comes. */
function onceForEachSize<T>(layOut: (size: Size) => T) {
  let last: { from: string; layout: T } | undefined;
  return (size: Size): T => {
    // A typeface that arrives late changes the widths of texts at the same size, so the count of
    // loaded ones is part of the key: "320,232,2" becomes "320,232,3" and the layout is made anew.
    const fonts = [...document.fonts].filter(({ status }) => status === 'loaded').length;
    const from = [size.width, size.height, fonts].join();
    if (last?.from !== from) last = { from, layout: layOut(size) };
    return last.layout;
  };
}
