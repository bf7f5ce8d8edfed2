// Bars made of coloured parts, one bar an item.
import type { ReactNode } from 'react';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { colorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { AxisLabels, sparseLabels } from './axis-labels.tsx';
import { barChoice } from './bar-chart.tsx';
import { ChartArea } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';

/**
 * One bar, kept in the same order as the labels below the chart. The parent's list order is the
 * order of drawing, and nothing is sorted here.
 */
export interface StackedBarItem {
  label: string;
  /**
   * From the foot of the bar upwards. The place in this list also picks the colour, so keep a 0
   * for an absent part, or the later parts take the wrong colours.
   */
  segments: readonly number[];
}

export interface StackedBarChartProps {
  /** The first is the leftmost, in every language. */
  items: readonly StackedBarItem[];
  /** Colours of the parts; they begin again when there are more parts. */
  palette: readonly string[];
  /**
   * Null or absent leaves each bar at full strength and shows no tooltip. An index that matches no
   * bar fades them all.
   */
  selectedIndex?: number | null;
  onSelect: (index: number) => void;
  /** Stands above the chosen bar. */
  tooltipBuilder: (item: StackedBarItem, index: number) => ReactNode;
  /** Every how many bars have a label. */
  labelStep?: number;
  /** How totals are read out. */
  valueFormatter?: (value: number) => string;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

const height = 150;
/**
 * Height of the tallest bar. Of the 150 that leaves 34 above it for the tooltip.
 */
const room = 116;
/**
 * Totals and drawn parts share this test, so a value left out of the sum (NaN, infinite, 0 or
 * negative) takes no height either.
 */
const counts = (value: number) => Number.isFinite(value) && value > 0;

export function StackedBarChart(props: StackedBarChartProps) {
  const t = useTexts();
  const language = useLanguage();
  const {
    items,
    palette,
    selectedIndex = null,
    onSelect,
    tooltipBuilder,
    valueFormatter = (value: number) => formatNumber(value, { language }),
    label,
  } = props;
  // Runs parallel to `items`: segments 3, NaN and 2 give 5, and an item without a usable segment
  // gives 0.
  const totals = items.map((item) => item.segments.filter(counts).reduce((sum, value) => sum + value, 0));
  // Begins at 0, so an empty list yields 0 and the height below is never divided by it.
  const most = totals.reduce((largest, total) => Math.max(largest, total), 0);
  const describe = (index: number) => `${items[index]!.label}: ${valueFormatter(totals[index]!)}`;
  return (
    <div className="flex flex-col gap-8" dir="ltr">
      <ChartArea
        choice={barChoice({ count: items.length, selectedIndex, onSelect, describe })}
        height={height}
        label={label ?? seriesSentence(t, totals, describe)}
      >
        <div className="flex" style={{ height: scaled(height) }}>
          {items.map((item, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
            <div className="flex min-w-0 flex-1 flex-col items-center justify-end" key={index}>
              {index === selectedIndex && <div className="pb-6">{tooltipBuilder(item, index)}</div>}
              <Stack
                faded={selectedIndex !== null && index !== selectedIndex}
                height={most > 0 ? (totals[index]! / most) * room : 0}
                palette={palette}
                segments={item.segments}
              />
            </div>
          ))}
        </div>
      </ChartArea>
      <AxisLabels
        color={colorOf('text')}
        labels={sparseLabels(
          items.map((item) => item.label),
          selectedIndex,
          props.labelStep,
        )}
        selectedIndex={selectedIndex}
        spreading
      />
    </div>
  );
}

interface StackProps {
  segments: readonly number[];
  palette: readonly string[];
  height: number;
  faded: boolean;
}

/**
 * Parts share the height by flex weight: 3 and 1 in a bar of 80 become 60 and 20. The reversed
 * column puts the first part at the foot.
 */
function Stack({ segments, palette, height: stackHeight, faded }: StackProps) {
  // So low a bar would hardly be seen, so a muted pill marks the place. With a largest total of
  // 100, a total of 1 comes to 1.16 and gets the pill, while 2 comes to 2.32 and is drawn.
  if (stackHeight < 2) return <div className="h-2 w-12 max-w-3/4 rounded-full bg-surface-muted" />;
  return (
    <div
      className={`flex w-14 max-w-3/4 flex-col-reverse overflow-hidden rounded-t-8 transition-[height,opacity] duration-320 ease-out-cubic starting:h-0! ${faded ? 'opacity-45' : ''}`}
      style={{ height: scaled(stackHeight) }}
    >
      {segments.map((value, part) => (
        <div
          // biome-ignore lint/suspicious/noArrayIndexKey: a part is its place
          key={part}
          style={{ flex: counts(value) ? value : 0, background: palette[part % palette.length] }}
        />
      ))}
    </div>
  );
}
