// The dashed line of a timeline: dashes of 4, gaps of 5.
import { scaled } from '../theme/scaled.ts';

/** Leads from one entry of a timeline to the next, as high as its place. */
export const DashedConnector = ({ color, inset = 13 }: { color: string; inset?: number }) => (
  <div
    className="h-full w-[1.5px]"
    style={{
      marginInlineStart: scaled(inset),
      background: `repeating-linear-gradient(to bottom, ${color} 0 ${scaled(4)}, transparent ${scaled(4)} ${scaled(9)})`,
    }}
  />
);
