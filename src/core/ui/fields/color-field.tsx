// The colour of a category or goal: twenty ready ones, and any other from a sheet.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { colorFromHex } from '../theme/color.ts';
import { tick } from '../theme/motion.ts';
import { isPresetColor, PresetSwatches, swatchCircle } from './color-swatches.tsx';
import { CustomColorSheet } from './custom-color-sheet.tsx';

export interface ColorFieldProps {
  /** As records hold it: "#RRGGBB". */
  value: string;
  onChanged: (color: string) => void;
  label: string;
}

export function ColorField({ value, onChanged, label }: ColorFieldProps) {
  // A colour that is not among the ready ones belongs to the custom tile, which then shows as
  // chosen.
  const isPreset = isPresetColor(value);
  const pickCustom = async () => {
    // The sheet gets `close` as its `onPicked`, so the colour picked there ends the wait and is
    // its result.
    const color = await showAppSheet<string>((close) => (
      <CustomColorSheet initialColor={colorFromHex(value)} onPicked={close} />
    ));
    // A sheet that is left without a pick gives no colour, and the old one stays.
    if (color) onChanged(color);
  };
  return (
    <fieldset className="flex flex-col gap-8">
      <legend className="pb-8 text-[0.8125rem] text-text-faint">{label}</legend>
      <div className="flex flex-wrap gap-10">
        <PresetSwatches onChanged={onChanged} value={value} />
        <CustomColorTile color={isPreset ? undefined : colorFromHex(value)} onPress={pickCustom} />
      </div>
    </fieldset>
  );
}

/**
 * `color` decides the whole look: with one, the tile is pressed, framed, and filled with it behind
 * a tick; without one, as when a ready colour is chosen, it shows a plus. A press does the same in
 * both cases, so a custom colour can be changed again.
 */
function CustomColorTile({ color, onPress }: { color?: string; onPress: () => void }) {
  const t = useTexts();
  return (
    <button
      aria-haspopup="dialog"
      aria-label={t('رنگ دلخواه', 'Custom colour', 'لون مخصص')}
      aria-pressed={color !== undefined}
      className={`${swatchCircle} bg-[conic-gradient(from_90deg,red,yellow,lime,cyan,blue,magenta,red)] ${color ? 'border-text' : 'border-transparent'}`}
      onClick={() => {
        tick();
        onPress();
      }}
      type="button"
    >
      <span
        className={`grid size-20 place-items-center rounded-full ${color ? 'text-white' : 'bg-surface text-icon-muted'}`}
        style={{ background: color }}
      >
        <Icon name={color ? 'check' : 'add'} size={14} />
      </span>
    </button>
  );
}
