// A line over a dashed grid, with its largest and smallest value written at the left; a touch shows one point.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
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
  rangeOf,
  roundedRect,
  type Size,
  softly,
  stroke,
  thinned,
  upTo,
} from './canvas-kit.ts';
import { ChartArea, pointAt, whenChanged } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import { PaintBox } from './paint-box.tsx';
import { useDrawIn } from './tween.ts';

export interface CompactPoint {
  value: number;
  label: string;
}

export interface CompactLineChartProps {
  /** Oldest first. */
  points: readonly CompactPoint[];
  valueFormatter: (value: number) => string;
  /** "#rrggbb" */
  lineColor: string;
  height?: number;
  /** What the chart shows; a sentence of its own when absent. */
  label?: string;
}

export function CompactLineChart({ points, valueFormatter, lineColor, height = 140, label }: CompactLineChartProps) {
  const t = useTexts();
  const colors = useColors();
  const [first, last] = [points[0], points.at(-1)];
  const series = [points.length, first?.value, first?.label, last?.value, last?.label].join(' ');
  const [chosen, setChosen] = useState({ series, index: null as number | null });
  const selectedIndex = chosen.series === series ? chosen.index : null;
  const progress = useDrawIn(series);
  if (points.length < 2) return <div style={{ height: scaled(height) }} />;

  const values = points.map((point) => point.value);
  const describe = (index: number) => `${points[index]!.label}: ${valueFormatter(points[index]!.value)}`;
  return (
    <ChartArea
      choice={{
        count: points.length,
        selectedIndex,
        describe,
        indexAt: pointAt(points.length),
        onSelect: whenChanged(selectedIndex, (index) => setChosen({ series, index })),
      }}
      height={height}
      label={label ?? seriesSentence(t, values, describe)}
    >
      <PaintBox
        height={height}
        paint={(canvas, size) =>
          paintCompactLine(canvas, size, { points, valueFormatter, lineColor, selectedIndex, colors, progress })
        }
      />
    </ChartArea>
  );
}

interface CompactLine extends Omit<CompactLineChartProps, 'height' | 'label'> {
  selectedIndex: number | null;
  colors: AppColors;
  progress: number;
}

const top = 26;

function paintCompactLine(canvas: Canvas, size: Size, chart: CompactLine) {
  const { points, valueFormatter, lineColor, selectedIndex, colors, progress } = chart;
  const { width, height } = size;
  const bottom = height - 22;
  const { min, max, range } = rangeOf(points.map((point) => point.value));
  const places = points.map(({ value }, index) => ({
    x: (index * width) / (points.length - 1),
    y: top + (1 - (value - min) / range) * (bottom - top),
  }));

  for (const y of [top, (top + bottom) / 2, bottom]) {
    line(canvas, { x: 0, y }, { x: width, y }, { color: colors.divider, dash: [4, 4] });
  }
  const curve = polyline(thinned(places));
  upTo(canvas, width * progress, size, () => {
    const pale = [[0, 0.24] as const, [1, 0] as const];
    fill(canvas, areaTo(bottom, curve, places), fading(canvas, lineColor, top, bottom, pale));
    stroke(canvas, curve, { color: lineColor, width: 2.5 });
  });
  const axisStyle = { size: 10.5, color: colors.textMuted };
  layText(valueFormatter(max), axisStyle).paint(canvas, { x: 2, y: 10 });
  layText(valueFormatter(min), axisStyle).paint(canvas, { x: 2, y: height - 18 });

  if (selectedIndex === null) {
    if (progress > 0.98) marker(canvas, places.at(-1)!, lineColor, colors);
    return;
  }
  const index = clamp(selectedIndex, 0, points.length - 1);
  const place = places[index]!;
  line(canvas, { x: place.x, y: top }, { x: place.x, y: bottom }, { color: withAlpha(lineColor, 0.45), dash: [4, 4] });
  marker(canvas, place, lineColor, colors);
  tooltip(canvas, size, place, colors, [
    layText(points[index]!.label, axisStyle),
    layText(valueFormatter(points[index]!.value), { size: 13, weight: 700, color: colors.text }),
  ]);
}

function marker(canvas: Canvas, place: Point, color: string, colors: AppColors) {
  circle(canvas, place, 5.75, colors.surface);
  circle(canvas, place, 3.25, color);
}

/** Two centred lines in a bubble above the point, or below it where there is no room. */
function tooltip(
  canvas: Canvas,
  size: Size,
  place: Point,
  colors: AppColors,
  [name, value]: readonly [ReturnType<typeof layText>, ReturnType<typeof layText>],
) {
  const width = Math.max(name.width, value.width) + 18;
  const height = name.height + value.height + 14;
  const x = clamp(place.x - width / 2, 2, Math.max(2, size.width - width - 2));
  const above = place.y - height - 12;
  const y = above >= 0 ? above : clamp(place.y + 12, 0, Math.max(0, size.height - height));
  const shape = roundedRect({ x, y, width, height }, 9);
  softly(canvas, 4, colors.surface, () => fill(canvas, shape, colors.surface));
  fill(canvas, shape, colors.surface);
  stroke(canvas, shape, { color: colors.border });
  name.paint(canvas, { x: x + (width - name.width) / 2, y: y + 6 });
  value.paint(canvas, { x: x + (width - value.width) / 2, y: y + 8 + name.height });
}
