// Values with a sign (what came in less what went out) as bars that grow up or down from a line.
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { colorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { AxisLabels, sparseLabels } from './axis-labels.tsx';
import { type BarPoint, barChoice } from './bar-chart.tsx';
import { ChartArea } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { clamp, finiteOrZero } from './drawing.ts';

export interface MiniBarChartProps {
  /** The first is the leftmost, in every language. */
  bars: readonly BarPoint[];
  selectedIndex?: number | null;
  /** The bar of a time that still runs: neither good nor bad yet. */
  runningIndex?: number | null;
  onSelect?: (index: number) => void;
  height?: number;
  barWidth?: number;
  /** The chart scrolls sideways rather than squeeze a bar into less. */
  minSlotWidth?: number;
  /** How values are read out. */
  valueFormatter?: (value: number) => string;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

export function MiniBarChart(props: MiniBarChartProps) {
  const t = useTexts();
  const language = useLanguage();
  const {
    bars,
    selectedIndex = null,
    runningIndex = null,
    onSelect,
    height = 90,
    barWidth = 6,
    minSlotWidth = 0,
    label,
  } = props;
  const { valueFormatter = (value: number) => formatNumber(value, { language }) } = props;
  const values = bars.map((bar) => finiteOrZero(bar.value));
  const { up, down, above } = signedRoom(values, height);
  const names = bars.map((bar) => bar.label);
  // The days of a month would cut each other's numbers in half.
  const isDense = bars.length > 16;
  const describe = (index: number) => `${bars[index]!.label}: ${valueFormatter(values[index]!)}`;

  const lengthOf = (value: number) => {
    const [room, most] = value >= 0 ? [above, up] : [height - above, down];
    return value === 0 ? 0 : clamp((room * Math.abs(value)) / most, 2, room);
  };
  return (
    <div
      className="no-scrollbar overflow-x-auto overscroll-x-contain"
      dir="ltr"
      // So that the arrow keys can scroll it.
      tabIndex={minSlotWidth > 0 && !onSelect ? 0 : undefined}
    >
      <div className="flex flex-col gap-8" style={{ minWidth: scaled(minSlotWidth * bars.length) }}>
        <ChartArea
          choice={barChoice({ count: bars.length, selectedIndex, onSelect, describe, tapsOnly: true })}
          height={height}
          label={label ?? seriesSentence(t, values, describe)}
        >
          <div className="flex" style={{ height: scaled(height) }}>
            {values.map((value, index) => (
              <div
                className="relative min-w-0 flex-1"
                // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
                key={index}
              >
                <div
                  className={`absolute left-1/2 max-w-3/4 -translate-x-1/2 transition-[height,opacity] duration-320 ease-out-cubic starting:h-0! ${value >= 0 ? 'rounded-t-[4px]' : 'rounded-b-[4px]'} ${index === runningIndex ? 'bg-neutral' : value >= 0 ? 'bg-success' : 'bg-danger'} ${index === selectedIndex ? '' : 'opacity-32'}`}
                  style={{
                    width: scaled(barWidth),
                    height: scaled(lengthOf(value)),
                    [value >= 0 ? 'bottom' : 'top']: scaled(value >= 0 ? height - above : above),
                  }}
                />
              </div>
            ))}
          </div>
          <div className="absolute inset-x-0 h-px bg-divider" style={{ top: scaled(above - 0.5) }} />
        </ChartArea>
        <AxisLabels
          color={colorOf('text')}
          labels={isDense ? sparseLabels(names, selectedIndex) : names.map((text) => ({ text }))}
          selectedIndex={selectedIndex}
          spreading={isDense}
        />
      </div>
    </div>
  );
}

/** The largest value either way, and how much of the height lies above the line. */
function signedRoom(values: readonly number[], height: number) {
  const up = values.reduce((most, value) => Math.max(most, value), 0);
  const down = values.reduce((most, value) => Math.max(most, -value), 0);
  return { up, down, above: up + down > 0 ? (height * up) / (up + down) : height / 2 };
}
