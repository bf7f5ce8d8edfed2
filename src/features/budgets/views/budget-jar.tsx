// A small jar that fills with what was spent; past its brim it is striped and warns.
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';

export interface BudgetJarProps {
  /** 1 when full. */
  share: number;
  /**
   * A ready CSS colour and not a name from the palette. It gives way to the danger colour once the
   * share is above 1.
   */
  color: string;
}

/** Less could not be seen. */
const leastFill = 0.06;

/**
 * The height of the fill is held between the least fill and the full jar: a share of 0.01 is drawn
 * at 6%, 0.5 at 50% and 1.2 at 100%. What goes beyond the brim can be told only by the stripes,
 * the colour and the mark.
 */
export function BudgetJar({ share, color }: BudgetJarProps) {
  // A share of exactly 1 is full but not over, so it keeps its own colour.
  const isOver = share > 1;
  const ink = isOver ? colorOf('danger') : color;
  // Bands of 3px with gaps of 4px between them. They come before the ink in the background below,
  // because CSS paints the first layer on top.
  const stripes = `repeating-linear-gradient(45deg, ${tintOf(colorOf('surface'), 24)} 0 3px, transparent 3px 7px)`;
  return (
    <span aria-hidden="true" className="flex shrink-0 flex-col items-center gap-2" style={{ width: scaled(24) }}>
      <span
        className="h-4 w-3/4 rounded-t-[3px] transition-[background]"
        style={{ background: tintOf(ink, isOver ? 100 : 50) }}
      />
      <span
        className="relative flex w-full items-end overflow-hidden rounded-[5.5px] border-[1.6px] bg-surface-muted"
        style={{ height: scaled(30), borderColor: tintOf(ink, isOver ? 55 : 30) }}
      >
        <span
          className="w-full origin-bottom transition-[height,scale] duration-640 ease-out-cubic starting:scale-y-0"
          style={{
            height: `${Math.min(Math.max(share, leastFill), 1) * 100}%`,
            background: isOver ? `${stripes}, ${ink}` : `linear-gradient(${tintOf(ink, 65)}, ${ink})`,
          }}
        />
        {isOver && (
          <span className="absolute inset-0 grid place-items-center text-white">
            <Icon name="priority_high" size={14} />
          </span>
        )}
      </span>
    </span>
  );
}
