// One bar a value, with an optional dashed line of other values (the last period, say) over them.
import type { ReactNode } from 'react';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { scaled } from '../theme/scaled.ts';
import { AxisLabels } from './axis-labels.tsx';
import { ChartArea, type ChartChoice, slotAt, ticking } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { circle, clamp, type Drawing, finiteOrZero, polyline, type Size, stroke, upTo } from './drawing.ts';
import { PaintBox } from './paint-box.tsx';
import { useDrawIn } from './tween.ts';

export interface BarPoint {
  /**
   * Zero and negative values still get a bar of the minimum height, 3.
   */
  value: number;
  label: string;
}

export interface BarChartProps {
  /** The first is the leftmost, in every language. */
  points: readonly BarPoint[];
  /**
   * Owned by the caller: the chart only reports a choice through onSelect and highlights what
   * comes back here.
   */
  selectedIndex?: number | null;
  onSelect?: (index: number) => void;
  /** "#rrggbb" */
  color?: string;
  height?: number;
  barWidth?: number;
  /** Stands above the chosen bar. */
  tooltipBuilder?: (index: number) => ReactNode;
  /** Used when it has a value for each bar. */
  comparison?: readonly number[];
  comparisonColor?: string;
  /** How values are read out. */
  valueFormatter?: (value: number) => string;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

/** Room for what stands above a bar. */
const headroom = 30;

/**
 * Bars and comparison line share one scale, whose top is the largest number of both. The layout is
 * forced to left-to-right so that the first point stays leftmost in Persian and Arabic too. The
 * line is drawn only with at least two values and a maximum above 0, since its shares are divided
 * by that maximum.
 */
export function BarChart(props: BarChartProps) {
  const t = useTexts();
  const language = useLanguage();
  const { points, selectedIndex = null, onSelect, height = 120, barWidth = 16, tooltipBuilder, label } = props;
  const { valueFormatter = (value: number) => formatNumber(value, { language }), comparison = [] } = props;
  const colors = useColors();
  const color = props.color ?? colors.primary;
  // Cleaned once here, so heights, maximum and spoken descriptions all work with the same numbers.
  const values = points.map((point) => finiteOrZero(point.value));
  // A comparison of another length can't be matched bar by bar and is dropped whole.
  const others = comparison.length === points.length ? comparison : [];
  // Starts from 0, so an empty or all-negative series gives 0, and the bar height below avoids
  // dividing by it.
  const most = [...values, ...others.map(finiteOrZero)].reduce((largest, value) => Math.max(largest, value), 0);
  // With the default height of 120, bars get 90: a value of 50 against a maximum of 200 is 22.5
  // high.
  const room = height - headroom;
  // The index must lie within points. The same wording serves the choice and the chart's default
  // label.
  const describe = (index: number) => `${points[index]!.label}: ${valueFormatter(values[index]!)}`;
  return (
    <div className="flex flex-col gap-8" dir="ltr">
      <ChartArea
        choice={barChoice({ count: points.length, selectedIndex, onSelect, describe })}
        height={height}
        label={label ?? seriesSentence(t, values, describe)}
      >
        <div className="flex" style={{ height: scaled(height) }}>
          {values.map((value, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
            <div className="flex min-w-0 flex-1 flex-col items-center justify-end" key={index}>
              {index === selectedIndex && tooltipBuilder && <div className="pb-6">{tooltipBuilder(index)}</div>}
              <div
                className="max-w-3/4 rounded-8 transition-[height,background] duration-320 ease-out-cubic starting:h-0!"
                style={{
                  width: scaled(barWidth),
                  height: scaled(clamp(most > 0 ? (value / most) * room : 0, 3, room)),
                  background: index === selectedIndex ? color : `color-mix(in srgb, ${color} 16%, transparent)`,
                }}
              />
            </div>
          ))}
        </div>
        {others.length > 1 && most > 0 && (
          <Comparison
            color={props.comparisonColor ?? colors.textSecondary}
            height={height}
            shares={others.map((value) => clamp(finiteOrZero(value) / most, 0, 1))}
          />
        )}
      </ChartArea>
      <AxisLabels
        color={color}
        labels={points.map(({ label: text }) => ({ text }))}
        selectedIndex={selectedIndex}
        spreading={points.some(({ label: text }) => text === '')}
      />
    </div>
  );
}

interface BarChoice {
  count: number;
  selectedIndex: number | null;
  onSelect?: (index: number) => void;
  describe: (index: number) => string;
  tapsOnly?: boolean;
}

/** Taps, drags and keys choose a bar when the screen wants to know. */
export function barChoice({ count, selectedIndex, onSelect, describe, tapsOnly }: BarChoice): ChartChoice | undefined {
  // Without a listener or without bars there is nothing to choose, and the chart gets no choice at
  // all.
  if (!onSelect || count === 0) return;
  const indexAt = slotAt(count);
  return { count, selectedIndex, describe, indexAt, tapsOnRelease: true, tapsOnly, onSelect: ticking(onSelect) };
}

/**
 * Shares run from 0 to 1, with 1 at the height of the tallest possible bar. The draw-in hook lives
 * here, so its updates re-render the line and not the bars.
 */
function Comparison({ shares, height, color }: { shares: readonly number[]; height: number; color: string }) {
  const { surface } = useColors();
  const progress = useDrawIn();
  return (
    <PaintBox
      overlay
      height={height}
      paint={(drawing, size) => paintComparison(drawing, size, shares, { color, surface, progress })}
    />
  );
}

function paintComparison(
  drawing: Drawing,
  size: Size,
  shares: readonly number[],
  { color, surface, progress }: { color: string; surface: string; progress: number },
) {
  const { width, height } = size;
  // Each point sits in the middle of its bar's slot: three shares over a width of 300 land at 50,
  // 150 and 250. The headroom is taken off as for the bars, so at height 120 a share of 0.5 lies
  // at 75.
  const points = shares.map((share, index) => ({
    x: (width * (index + 0.5)) / shares.length,
    y: height - share * (height - headroom),
  }));
  // Moves right as progress grows. At 0.5 of a width of 300 the edge is 150, and the dots at 50
  // and 150 are already there.
  const edge = width * progress;
  const drawnIn = upTo(drawing, edge, size);
  stroke(drawnIn, polyline(points), { color, width: 2, dash: [5, 4], roundDashes: true });
  for (const point of points.filter(({ x }) => x <= edge)) {
    // The larger disc in the surface colour must come first: it cuts the dashed line and leaves a
    // rim of 1.5 around the coloured dot.
    circle(drawnIn, point, 3.75, surface);
    circle(drawnIn, point, 2.25, color);
  }
}
