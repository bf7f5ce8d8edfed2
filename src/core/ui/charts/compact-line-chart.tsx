// A line over a dashed grid, with its largest and smallest value written at the left; a touch shows one point.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { ChartArea, pointAt, whenChanged } from './chart-area.tsx';
import { seriesSentence } from './chart-words.ts';
import {
  areaTo,
  circle,
  clamp,
  type Drawing,
  fill,
  fillFading,
  layText,
  line,
  type Point,
  polyline,
  rangeOf,
  roundedRect,
  type Size,
  soft,
  stroke,
  thinned,
} from './drawing.ts';
import { PaintBox } from './paint-box.tsx';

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
  const [drawn, setDrawn] = useState<string>();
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
      <PaintBox height={height} paint={(drawing, size) => paintGrid(drawing, size, colors.divider)} />
      <PaintBox
        drawIn={series}
        height={height}
        onDrawnIn={() => setDrawn(series)}
        overlay
        paint={(drawing, size) => paintCurve(drawing, size, values, lineColor)}
      />
      <PaintBox
        height={height}
        overlay
        paint={(drawing, size) => {
          const shownIndex = selectedIndex ?? (drawn === series ? points.length - 1 : null);
          paintTexts(drawing, size, { points, valueFormatter, lineColor, colors, shownIndex, selectedIndex });
        }}
      />
    </ChartArea>
  );
}

const top = 26;
const below = 22;

function paintGrid(drawing: Drawing, { width, height }: Size, color: string) {
  const bottom = height - below;
  for (const y of [top, (top + bottom) / 2, bottom]) {
    line(drawing, { x: 0, y }, { x: width, y }, { color, dash: [4, 4] });
  }
}

/** The largest value stands on the upper line of the grid, the smallest on the lower. */
function placesOf(values: readonly number[], { width, height }: Size): readonly Point[] {
  const { min, range } = rangeOf(values);
  return values.map((value, index) => ({
    x: (index * width) / (values.length - 1),
    y: top + (1 - (value - min) / range) * (height - below - top),
  }));
}

function paintCurve(drawing: Drawing, size: Size, values: readonly number[], color: string) {
  const bottom = size.height - below;
  const places = placesOf(values, size);
  const curve = polyline(thinned(places));
  fillFading(drawing, areaTo(bottom, curve, places), color, [top, bottom], [0.24, 0]);
  stroke(drawing, curve, { color, width: 2.5 });
}

interface CompactTexts extends Pick<CompactLineChartProps, 'points' | 'valueFormatter' | 'lineColor'> {
  colors: AppColors;
  selectedIndex: number | null;
  /** The point with a mark: the chosen one, else the last. */
  shownIndex: number | null;
}

function paintTexts(drawing: Drawing, size: Size, chart: CompactTexts) {
  const { points, valueFormatter, lineColor, colors, selectedIndex, shownIndex } = chart;
  const values = points.map((point) => point.value);
  const { min, max } = rangeOf(values);
  const axisStyle = { size: 10.5, color: colors.textMuted };
  layText(valueFormatter(max), axisStyle).paint(drawing, { x: 2, y: 10 });
  layText(valueFormatter(min), axisStyle).paint(drawing, { x: 2, y: size.height - 18 });

  if (shownIndex === null) return;
  const place = placesOf(values, size)[shownIndex]!;
  if (selectedIndex !== null) {
    const guide = { color: withAlpha(lineColor, 0.45), dash: [4, 4] } as const;
    line(drawing, { x: place.x, y: top }, { x: place.x, y: size.height - below }, guide);
  }
  marker(drawing, place, lineColor, colors);
  if (selectedIndex === null) return;
  const { label, value } = points[selectedIndex]!;
  tooltip(drawing, size, place, colors, [
    layText(label, axisStyle),
    layText(valueFormatter(value), { size: 13, weight: 700, color: colors.text }),
  ]);
}

function marker(drawing: Drawing, place: Point, color: string, colors: AppColors) {
  circle(drawing, place, 5.75, colors.surface);
  circle(drawing, place, 3.25, color);
}

/** Two centred lines in a bubble above the point, or below it where there is no room. */
function tooltip(
  drawing: Drawing,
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
  fill(soft(drawing, 4), shape, colors.surface);
  fill(drawing, shape, colors.surface);
  stroke(drawing, shape, { color: colors.border });
  name.paint(drawing, { x: x + (width - name.width) / 2, y: y + 6 });
  value.paint(drawing, { x: x + (width - value.width) / 2, y: y + 8 + name.height });
}
