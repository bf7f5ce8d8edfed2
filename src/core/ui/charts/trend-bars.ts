// Paints the bars of a trend chart: grid, bars, the line through their tops, the average, the peak and the choice.
import { withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import {
  areaTo,
  type Canvas,
  circle,
  clamp,
  fading,
  fill,
  layText,
  line,
  type Point,
  polyline,
  roundedRect,
  type Size,
  softly,
  stroke,
  upTo,
} from './canvas-kit.ts';

export interface TrendBars {
  /** Not below 0. */
  values: readonly number[];
  selectedIndex: number;
  averageCaption?: string | null;
  valueFormatter: (value: number) => string;
  colors: AppColors;
  /** How far the chart has grown in, from 0 to 1. */
  progress: number;
}

export function paintTrendBars(canvas: Canvas, size: Size, trend: TrendBars) {
  const { values, selectedIndex, averageCaption, valueFormatter, colors, progress } = trend;
  const { width, height } = size;
  const accent = colors.primary;
  const most = values.reduce((largest, value) => Math.max(largest, value), 0);
  const plot = Math.max(8, height - 34);
  const slot = width / values.length;
  const barWidth = clamp(slot * 0.44, 6, 20);
  const heightOf = (value: number) => height - (most > 0 ? clamp(value / most, 0, 1) * plot : 0);
  const tops = values.map((value, index) => ({ x: slot * (index + 0.5), y: heightOf(value) }));

  for (const share of [0, 0.5, 1]) {
    const y = height - share * plot;
    line(canvas, { x: 0, y }, { x: width, y }, { color: colors.divider, dash: [4, 6] });
  }

  values.forEach((value, index) => {
    const x = tops[index]!.x - barWidth / 2;
    if (value === 0) {
      fill(canvas, roundedRect({ x, y: height - 3, width: barWidth, height: 3 }, 2), colors.border);
      return;
    }
    const barHeight = Math.max(3, (height - tops[index]!.y) * progress);
    const bar = roundedRect({ x, y: height - barHeight, width: barWidth, height: barHeight }, [7, 7, 2, 2]);
    if (index !== selectedIndex) {
      fill(canvas, bar, withAlpha(accent, 0.16));
      return;
    }
    softly(canvas, 9, withAlpha(accent, 0.3), () => fill(canvas, bar, accent));
    const strongToPale = [[0, 1] as const, [1, 0.45] as const];
    fill(canvas, bar, fading(canvas, accent, height - barHeight, height, strongToPale));
  });
  if (most === 0) return;

  if (tops.length > 1) {
    const curve = throughMidpoints(tops);
    upTo(canvas, width * progress, size, () => {
      const paleToNothing = [[0, 0.2] as const, [1, 0] as const];
      fill(canvas, areaTo(height, curve, tops), fading(canvas, accent, 0, height, paleToNothing));
      stroke(canvas, curve, { color: withAlpha(accent, 0.12), width: 7 });
      stroke(canvas, curve, { color: accent, width: 2.4 });
    });
  }

  if (averageCaption) {
    const counted = values.filter((value) => value > 0);
    const y = heightOf(counted.reduce((sum, value) => sum + value, 0) / counted.length);
    line(canvas, { x: 0, y }, { x: width, y }, { color: withAlpha(colors.textFaint, 0.7), dash: [5, 5] });
    const caption = layText(averageCaption, { size: 9, weight: 700, color: colors.textMuted });
    const chip = { x: 2, y: y - caption.height / 2 - 2, width: caption.width + 10, height: caption.height + 4 };
    outlined(canvas, roundedRect(chip, 20), colors);
    caption.paint(canvas, { x: chip.x + 5, y: chip.y + 2 });
  }

  const peak = values.indexOf(most);
  if (peak !== selectedIndex) {
    const { x, y } = tops[peak]!;
    const diamond = [
      { x, y: y - 13 },
      { x: x + 3.5, y: y - 9 },
      { x, y: y - 5 },
      { x: x - 3.5, y: y - 9 },
    ];
    fill(canvas, polyline(diamond), withAlpha(accent, 0.55));
  }

  const chosen = values[selectedIndex];
  if (!chosen) return;
  const top = tops[selectedIndex]!;
  line(canvas, top, { x: top.x, y: height }, { color: withAlpha(accent, 0.35), dash: [3, 4] });
  circle(canvas, top, 6, colors.surface);
  circle(canvas, top, 4, accent);
  const text = layText(valueFormatter(chosen), { size: 11, weight: 700, color: colors.text });
  const bubble = { width: text.width + 16, height: text.height + 8 };
  const x = Math.max(0, Math.min(top.x - bubble.width / 2, width - bubble.width));
  const y = Math.max(0, top.y - bubble.height - 12);
  const shape = roundedRect({ x, y, ...bubble }, 8);
  softly(canvas, 6, '#0000001a', () => fill(canvas, shape, '#000000'));
  outlined(canvas, shape, colors);
  text.paint(canvas, { x: x + 8, y: y + 4 });
}

function outlined(canvas: Canvas, shape: Path2D, colors: AppColors) {
  fill(canvas, shape, colors.surface);
  stroke(canvas, shape, { color: colors.border });
}

/** Rounds the corners at the points instead of passing through them, which calms the line. */
function throughMidpoints(points: readonly Point[]): Path2D {
  const path = polyline(points.slice(0, 1));
  for (let index = 1; index < points.length; index++) {
    const [from, to] = [points[index - 1]!, points[index]!];
    path.quadraticCurveTo(from.x, from.y, (from.x + to.x) / 2, (from.y + to.y) / 2);
  }
  const last = points.at(-1)!;
  path.lineTo(last.x, last.y);
  return path;
}
