// Paints the bars of a trend chart: grid, bars, the line through their tops, the average, the peak and the choice.

import { withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import {
  areaTo,
  calmCurve,
  circle,
  clamp,
  type Drawing,
  fill,
  fillFading,
  layText,
  line,
  type Path,
  type Point,
  polyline,
  type Rect,
  roundedRect,
  type Size,
  soft,
  stroke,
  upTo,
} from './drawing.ts';

export interface TrendBars {
  /** Not below 0. */
  values: readonly number[];
  /**
   * An index outside `values` highlights no bar and paints no bubble.
   */
  selectedIndex: number;
  averageCaption?: string | null;
  valueFormatter: (value: number) => string;
  colors: AppColors;
  /** How far the chart has grown in, from 0 to 1. */
  progress: number;
}

/** Two values are no trend. */
const fewestForLine = 3;

/**
 * Later parts cover earlier ones, so the order matters. `progress` moves just the bars and the
 * line; average, peak mark and bubble stand at their final heights from the start.
 */
export function paintTrendBars(drawing: Drawing, size: Size, trend: TrendBars) {
  const { values, selectedIndex, averageCaption, valueFormatter, colors, progress } = trend;
  const { width, height } = size;
  const accent = colors.primary;
  const most = values.reduce((largest, value) => Math.max(largest, value), 0);
  // The 34 left above the highest bar hold the bubble and the peak mark. A canvas 144 high has 110
  // for the bars.
  const plot = Math.max(8, height - 34);
  // Needs at least one value; `TrendChart` returns before painting when it has no points.
  const slot = width / values.length;
  // At a width of 360, twelve values have slots of 30 and bars of 13.2, while six would give 26.4
  // and are held at 20.
  const barWidth = clamp(slot * 0.44, 6, 20);
  // Gives a y coordinate, counted from the top, not a length. With 144 and 110, half of the
  // largest value lies at 144 - 55 = 89.
  const heightOf = (value: number) => height - (most > 0 ? clamp(value / most, 0, 1) * plot : 0);
  const tops = values.map((value, index) => ({ x: slot * (index + 0.5), y: heightOf(value) }));

  for (const share of [0, 0.5, 1]) {
    const y = height - share * plot;
    line(drawing, { x: 0, y }, { x: width, y }, { color: colors.divider, dash: [4, 6] });
  }

  values.forEach((value, index) => {
    const { x, y } = tops[index]!;
    // At least 3, so a month with 0 still leaves a stub and bars are visible from the first frame.
    const barHeight = Math.max(3, (height - y) * progress);
    const box = { x: x - barWidth / 2, y: height - barHeight, width: barWidth, height: barHeight };
    if (value === 0) fill(drawing, roundedRect(box, 2), colors.border);
    else paintBar(drawing, box, accent, index === selectedIndex);
  });
  // With nothing above 0 there is no peak, and the average below would divide by 0.
  if (most === 0) return;

  // Months with 0 count neither towards the line's minimum of values nor in the average: 10, 0 and
  // 20 average 15.
  const counted = values.filter((value) => value > 0);
  if (counted.length >= fewestForLine) {
    // What comes after the last figure is no fall: those months lie ahead.
    const known = tops.slice(0, values.findLastIndex((value) => value > 0) + 1);
    const curve = calmCurve(known);
    // The limit moves right with `progress`, so line and fill come in from the left while the bars
    // grow.
    const drawnIn = upTo(drawing, width * progress, size);
    fillFading(drawnIn, areaTo(height, curve, known), accent, [0, height], [0.2, 0]);
    stroke(soft(drawnIn, 6), curve, { color: withAlpha(accent, 0.16), width: 6 });
    stroke(drawnIn, curve, { color: accent, width: 2.4 });
  }

  if (averageCaption) {
    const average = counted.reduce((sum, value) => sum + value, 0) / counted.length;
    // Away from the bubble of the chosen value.
    const atEnd = selectedIndex < values.length / 2;
    paintAverage(drawing, { width, y: heightOf(average), atEnd }, averageCaption, colors);
  }

  // The first one when several share the largest value. The chosen bar needs no mark, as its
  // bubble already stands there.
  const peak = values.indexOf(most);
  if (peak !== selectedIndex) {
    const { x, y } = tops[peak]!;
    const diamond = [
      { x, y: y - 13 },
      { x: x + 3.5, y: y - 9 },
      { x, y: y - 5 },
      { x: x - 3.5, y: y - 9 },
    ];
    fill(drawing, polyline(diamond), withAlpha(accent, 0.55));
  }

  // Undefined and 0 both end here without a bubble.
  const chosen = values[selectedIndex];
  if (chosen) paintChoice(drawing, size, tops[selectedIndex]!, valueFormatter(chosen), colors);
}

function paintBar(drawing: Drawing, box: Rect, accent: string, isChosen: boolean) {
  const bar = roundedRect(box, [7, 7, 2, 2]);
  if (!isChosen) return fill(drawing, bar, withAlpha(accent, 0.16));
  // The glow goes first so that the bar lies on top of it.
  fill(soft(drawing, 9), bar, withAlpha(accent, 0.3));
  fillFading(drawing, bar, accent, [box.y, box.y + box.height], [1, 0.45]);
}

interface AveragePlace {
  readonly width: number;
  readonly y: number;
  readonly atEnd: boolean;
}

/**
 * The text is laid out before its chip because the chip takes its size from it: 10 wider and 4
 * higher, hence the offsets of 5 and 2 when it is painted.
 */
function paintAverage(drawing: Drawing, { width, y, atEnd }: AveragePlace, text: string, colors: AppColors) {
  line(drawing, { x: 0, y }, { x: width, y }, { color: withAlpha(colors.textFaint, 0.7), dash: [5, 5] });
  const caption = layText(text, { size: 9, weight: 700, color: colors.textMuted });
  const size = { width: caption.width + 10, height: caption.height + 4 };
  const chip = { x: atEnd ? width - size.width - 2 : 2, y: y - size.height / 2, ...size };
  outlined(drawing, roundedRect(chip, 20), colors);
  caption.paint(drawing, { x: chip.x + 5, y: chip.y + 2 });
}

function paintChoice(drawing: Drawing, { width, height }: Size, top: Point, value: string, colors: AppColors) {
  line(drawing, top, { x: top.x, y: height }, { color: withAlpha(colors.primary, 0.35), dash: [3, 4] });
  circle(drawing, top, 6, colors.surface);
  circle(drawing, top, 4, colors.primary);
  const text = layText(value, { size: 11, weight: 700, color: colors.text });
  const bubble = { width: text.width + 16, height: text.height + 8 };
  // Keeps the bubble inside the chart. One 50 wide over a bar at x = 15 would begin at -10 and is
  // moved to 0; one wider than the chart also begins at 0.
  const x = Math.max(0, Math.min(top.x - bubble.width / 2, width - bubble.width));
  // 12 above the bar's top where there is room, otherwise at the upper edge.
  const y = Math.max(0, top.y - bubble.height - 12);
  const shape = roundedRect({ x, y, ...bubble }, 8);
  fill(soft(drawing, 6), shape, '#0000001a');
  outlined(drawing, shape, colors);
  text.paint(drawing, { x: x + 8, y: y + 4 });
}

/**
 * Filled before it is stroked, or the surface would cover the inner half of the border.
 */
function outlined(drawing: Drawing, shape: Path, colors: AppColors) {
  fill(drawing, shape, colors.surface);
  stroke(drawing, shape, { color: colors.border });
}
