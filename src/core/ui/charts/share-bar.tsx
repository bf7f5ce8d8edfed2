// One bar cut into the shares of a whole. What it says stands beside it as a text.
import { scaled } from '../theme/scaled.ts';

export interface ShareBarPart {
  readonly key: string;
  /** In any unit; parts of 0 or less are not drawn. */
  readonly value: number;
  readonly color: string;
}

export const ShareBar = ({ parts, height = 10 }: { parts: readonly ShareBarPart[]; height?: number }) => (
  <span
    aria-hidden="true"
    className="flex w-full gap-1 overflow-hidden rounded-full"
    style={{ height: scaled(height) }}
  >
    {parts
      .filter(({ value }) => value > 0)
      .map(({ key, value, color }) => (
        <span
          className="min-w-2 transition-[flex-grow] duration-320 ease-out-cubic"
          key={key}
          style={{ background: color, flexGrow: value, flexBasis: 0 }}
        />
      ))}
  </span>
);
