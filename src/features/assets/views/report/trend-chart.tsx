// The chart of what everything was worth. One finger chooses a period; two fingers make the periods shorter or longer.
import { type TouchEvent, useRef } from 'react';
import { useTexts } from '#core/state/language.ts';
import { ChartArea, pointAt, whenChanged } from '#core/ui/charts/chart-area.tsx';
import { seriesSentence } from '#core/ui/charts/chart-words.ts';
import { PaintBox } from '#core/ui/charts/paint-box.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { useMovingPoints } from './moving-points.ts';
import { paintTrendChoice, paintTrendGrid, paintTrendSeries, type Trend } from './trend-painter.ts';

export interface TrendChartProps {
  trend: Trend;
  onSelect: (index: number) => void;
  /** 1 for shorter periods, -1 for longer ones. */
  onPinch: (step: 1 | -1) => void;
}

/**
 * Shared by the area and its three layers, so that they cover each other exactly.
 */
const height = 264;

/**
 * Paints the grid, the series and the choice as three layers.
 */
export function TrendChart({ trend, onSelect, onPinch }: TrendChartProps) {
  const t = useTexts();
  const { points, selectedIndex, write } = trend;
  const pinch = usePinch(onPinch);
  const describe = (index: number) => `${points[index]!.label}: ${write(points[index]!.value)}`;
  // Only the painting uses the moving points. Touch and descriptions keep the final ones, so they
  // are right during the movement too. Both lists have the same length, so selectedIndex fits
  // either.
  const moving = { ...trend, points: useMovingPoints(points) };
  return (
    <div {...pinch} dir="ltr">
      <ChartArea
        choice={{
          count: points.length,
          selectedIndex,
          describe,
          indexAt: pointAt(points.length),
          onSelect: whenChanged(selectedIndex, onSelect),
        }}
        height={height}
        label={seriesSentence(
          t,
          points.map(({ value }) => value),
          describe,
        )}
      >
        <PaintBox height={height} paint={(drawing, size) => paintTrendGrid(drawing, size, moving)} />
        <PaintBox
          drawIn="once"
          height={height}
          overlay
          paint={(drawing, size) => paintTrendSeries(drawing, size, moving)}
        />
        <PaintBox height={height} overlay paint={(drawing, size) => paintTrendChoice(drawing, size, moving)} />
      </ChartArea>
    </div>
  );
}

/** So much wider or narrower the fingers have to be for a step. */
const [spread, pinched] = [1.35, 0.74];

/**
 * From a start of 100, a distance above 135 gives step 1 and one below 74 gives step -1.
 */
function usePinch(onStep: (step: 1 | -1) => void) {
  // A ref, because a new distance needs no render.
  const from = useRef<number>(undefined);
  const distanceOf = ({ touches }: TouchEvent) => {
    const [a, b] = Array.from(touches);
    // Fewer than two fingers give undefined.
    return a && b && Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY);
  };
  return {
    onTouchMoveCapture(event: TouchEvent) {
      const distance = distanceOf(event);
      if (!distance) return;
      // The first move only sets the start: its ratio is 1.
      from.current ??= distance;
      const ratio = distance / from.current;
      if (ratio <= spread && ratio >= pinched) return;
      // Measuring starts afresh here, so one long pinch can make several steps.
      from.current = distance;
      tick('medium');
      onStep(ratio > 1 ? 1 : -1);
    },
    // Any lifted finger ends the measuring; otherwise the next pinch would be compared with an old
    // distance.
    onTouchEndCapture() {
      from.current = undefined;
    },
  };
}
