// A row of equal cells, each in the colour of what happened then.
import { useTexts } from '#core/state/language.ts';
import { colorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { ChartArea, slotAt, ticking } from './chart-area.tsx';

export interface ColorStripProps {
  /** The first is the leftmost, in every language. */
  colors: readonly (string | null)[];
  height?: number;
  selectedIndex?: number | null;
  onSelect?: (index: number) => void;
  /** What the cells are, and what one of them says, for screen readers. */
  label: string;
  describe?: (index: number) => string;
}

export function ColorStrip(props: ColorStripProps) {
  const { colors, height = 24, selectedIndex = null, onSelect, label, describe } = props;
  const t = useTexts();
  const count = colors.length;
  const nameOf = (index: number) => t(`خانه‌ی ${index + 1}`, `Cell ${index + 1}`, `الخانة ${index + 1}`);
  const choice =
    onSelect && count > 0
      ? {
          count,
          selectedIndex,
          describe: describe ?? nameOf,
          indexAt: slotAt(count),
          onSelect: ticking(onSelect),
          tapsOnRelease: true,
        }
      : undefined;
  return (
    <ChartArea choice={choice} height={height} label={label}>
      <div className="flex gap-2" dir="ltr" style={{ height: scaled(height) }}>
        {colors.map((color, index) => (
          <span
            className={`flex-1 rounded-[2px] ${index === selectedIndex ? 'border-[1.5px] border-text' : ''}`}
            // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
            key={index}
            style={{ background: color ?? colorOf('surfaceMuted') }}
          />
        ))}
      </div>
    </ChartArea>
  );
}
