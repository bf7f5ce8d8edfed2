// A small history without numbers: a smooth line over a soft area, with a dot at its end.
import { useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { ChartArea } from './chart-area.tsx';
import { trendSentence } from './chart-words.ts';
import {
  areaTo,
  circle,
  clamp,
  type Drawing,
  fillFading,
  line,
  polyline,
  rangeOf,
  type Size,
  smoothCurve,
  stroke,
  thinned,
} from './drawing.ts';
import { PaintBox } from './paint-box.tsx';

export interface SparklineProps {
  /** Oldest first. */
  values: readonly number[];
  /** "#rrggbb" */
  lineColor: string;
  height?: number;
  /** A level to mark with a dashed line. */
  reference?: number | null;
  /**
   * Draws the line in once; without it the picture is there at once.
   */
  animate?: boolean;
}

export function Sparkline({ values, lineColor, height = 28, reference, animate = false }: SparklineProps) {
  const t = useTexts();
  const colors = useColors();
  return (
    <ChartArea height={height} label={trendSentence(t, values)}>
      <PaintBox
        height={height}
        drawIn={animate ? 'once' : undefined}
        paint={(drawing, size) => paintSparkline(drawing, size, { values, lineColor, reference, colors })}
      />
    </ChartArea>
  );
}

interface SparklineLook extends Pick<SparklineProps, 'values' | 'lineColor' | 'reference'> {
  colors: AppColors;
}

function paintSparkline(drawing: Drawing, size: Size, { values, lineColor, reference, colors }: SparklineLook) {
  // A single value makes no line, and the spacing below divides by the count less one.
  if (values.length < 2) return;
  const { width, height } = size;
  const { min, max, range } = rangeOf(values);
  // A height of 28 gives a margin of 4.48, and very high or low pictures stop at 14 and 3.
  const margin = clamp(height * 0.16, 3, 14);
  // Heights count downwards, so the share is turned round: the smallest value lands at height -
  // margin.
  const heightOf = (value: number) => margin + (1 - (value - min) / range) * (height - 2 * margin);
  const points = values.map((value, index) => ({ x: (index * width) / (values.length - 1), y: heightOf(value) }));

  // The reference does not stretch the scale; outside the values it would leave the picture and is
  // not drawn.
  if (reference != null && reference >= min && reference <= max) {
    const y = heightOf(reference);
    line(drawing, { x: 0, y }, { x: width, y }, { color: withAlpha(colors.textMuted, 0.35), dash: [4, 3] });
  }
  // Between two values it never sinks below the smallest of all.
  const curve = points.length < width / 2 ? smoothCurve(points, height - margin) : polyline(thinned(points));
  const thickness = clamp(height * 0.055, 1.9, 2.6);
  // The area goes down to the full height, past the margin that the line keeps.
  fillFading(drawing, areaTo(height, curve, points), lineColor, [0, height], [0.3, 0.07, 0]);
  // The wide pale stroke comes first and shows 1.5 on each side of the line painted over it.
  stroke(drawing, curve, { color: withAlpha(lineColor, 0.12), width: thickness + 3 });
  stroke(drawing, curve, { color: lineColor, width: thickness });
  const end = points.at(-1)!;
  // At a height of 28 the radius is 2.8: a pale disc of 6.3, over it a surface disc of 3.8, and a
  // dot of 1.8 in the middle.
  const radius = clamp(height * 0.1, 2.8, 4.5);
  circle(drawing, end, radius + 3.5, withAlpha(lineColor, 0.16));
  circle(drawing, end, radius + 1, colors.surface);
  circle(drawing, end, radius - 1, lineColor);
}

export interface SparklineAreaProps {
  /** Oldest first. */
  values: readonly number[];
  color: string;
  /** Without it the picture fills its place. */
  height?: number;
}

/** The plainest history: straight lines over a pale area. It is drawn without being measured, for long lists of them. */
export function SparklineArea({ values, color, height }: SparklineAreaProps) {
  const t = useTexts();
  const { min, range } = rangeOf(values);
  // Values 0, 2 and 1 with a range of 2 give "0 1.000L1 0.000L2 0.500". The leading M is added
  // below, where the area also needs its corners at the bottom.
  const line = values.map((value, index) => `${index} ${(1 - (value - min) / range).toFixed(3)}`).join('L');
  // At least 1, so that the view box keeps a width with one value or none.
  const end = Math.max(values.length - 1, 1);
  return (
    <svg
      aria-label={trendSentence(t, values)}
      className="block size-full overflow-visible"
      preserveAspectRatio="none"
      role="img"
      style={height === undefined ? undefined : { height: scaled(height) }}
      viewBox={`0 0 ${end} 1`}
    >
      {values.length > 1 && (
        <>
          <path d={`M0 1L${line}L${end} 1Z`} fill={color} fillOpacity={0.12} />
          <path d={`M${line}`} fill="none" stroke={color} strokeWidth={1.6} vectorEffect="non-scaling-stroke" />
        </>
      )}
    </svg>
  );
}
