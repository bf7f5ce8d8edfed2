// Dashed lines laid over a page or a chart: dashes of 4, gaps of 5.
import { scaled } from '../theme/scaled.ts';

const dashes = (direction: string, color: string) =>
  `repeating-linear-gradient(${direction}, ${color} 0 ${scaled(4)}, transparent ${scaled(4)} ${scaled(9)})`;

export interface ReferenceLineProps {
  /** From the foot of the chart, in px at normal text size. */
  height: number;
  color: string;
}

/** Marks a level across a chart. */
export const ReferenceLine = ({ height, color }: ReferenceLineProps) =>
  Number.isFinite(height) && (
    <div
      className="pointer-events-none absolute inset-x-0 h-1"
      style={{ bottom: scaled(height), background: dashes('to right', color) }}
    />
  );

/** Leads from one entry of a timeline to the next, as high as its place. */
export const DashedConnector = ({ color, inset = 13 }: { color: string; inset?: number }) => (
  <div
    className="h-full w-[1.5px]"
    style={{ marginInlineStart: scaled(inset), background: dashes('to bottom', color) }}
  />
);
