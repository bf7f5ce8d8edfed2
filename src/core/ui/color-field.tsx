// The colour of a category or goal: twenty ready ones, and any other from a sheet.
import { parseColor } from 'react-aria-components/ColorSwatch';
import { languageOptions } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { CustomColorSheet } from './custom-color-sheet.tsx';
import { Icon } from './icon.tsx';
import { showAppSheet } from './overlays.tsx';
import { colorFromHex } from './theme/color.ts';
import { tick } from './theme/motion.ts';

/**
 * Spelled in capitals because the custom sheet passes its hex in capitals and PresetSwatches
 * compares exactly. Each entry is also a React key, so none may occur twice.
 */
export const presetColors: readonly string[] = [
  '#12B76A',
  '#F04438',
  '#2E90FA',
  '#F79009',
  '#7A5AF8',
  '#06AED4',
  '#EE46BC',
  '#66C61C',
  '#0F4D3F',
  '#B42318',
  '#175CD3',
  '#B54708',
  '#5925DC',
  '#0E7090',
  '#C11574',
  '#3B7C0F',
  '#667085',
  '#DC6803',
  '#3E4784',
  '#9E77ED',
];

export interface ColorFieldProps {
  /** As records hold it: "#RRGGBB". */
  value: string;
  onChanged: (color: string) => void;
  label: string;
}

export function ColorField({ value, onChanged, label }: ColorFieldProps) {
  // Gives back the list's own spelling, so a stored #12b76a still marks #12B76A. Undefined means a
  // custom colour, which then shows on the last tile instead.
  const preset = presetColors.find((color) => color.toLowerCase() === value.toLowerCase());
  const pickCustom = async () => {
    const color = await showAppSheet<string>((close) => (
      <CustomColorSheet initialColor={colorFromHex(value)} onPicked={close} />
    ));
    // Leaving the sheet without a choice gives nothing, and the value stays as it was.
    if (color) onChanged(color);
  };
  return (
    <fieldset className="flex flex-col gap-8">
      <legend className="pb-8 text-[0.8125rem] text-text-faint">{label}</legend>
      <div className="flex flex-wrap gap-10">
        <PresetSwatches onChanged={onChanged} value={preset} />
        <CustomColorTile color={preset ? undefined : colorFromHex(value)} onPress={pickCustom} />
      </div>
    </fieldset>
  );
}

/** One circle a ready colour. */
export function PresetSwatches({ value, onChanged }: { value?: string; onChanged: (color: string) => void }) {
  // The colour's spoken name follows the language of the app, as a bare circle says nothing to a
  // screen reader.
  const { tag } = languageOptions[useLanguage()];
  return presetColors.map((color) => (
    <button
      aria-label={parseColor(color).getColorName(tag)}
      aria-pressed={color === value}
      className={`${circle} ${color === value ? 'border-text' : 'border-transparent'}`}
      key={color}
      onClick={() => {
        tick();
        onChanged(color);
      }}
      style={{ background: color }}
      type="button"
    >
      {color === value && <Icon className="text-white" name="check" size={18} />}
    </button>
  ));
}

/**
 * Read only while a component renders, so it may stand below its first use; the same holds for
 * what this module and the custom sheet import from each other. The background starts under the
 * border, or the wheel's gradient would repeat there while the border is transparent.
 */
const circle = 'grid size-36 place-items-center rounded-full border-[2.5px] bg-origin-border';

/**
 * Without a colour a preset is chosen, and the tile shows a plus on the wheel; with one it shows a
 * check on that colour.
 */
function CustomColorTile({ color, onPress }: { color?: string; onPress: () => void }) {
  const t = useTexts();
  return (
    <button
      aria-haspopup="dialog"
      aria-label={t('رنگ دلخواه', 'Custom color', 'لون مخصص')}
      aria-pressed={color !== undefined}
      className={`${circle} bg-[conic-gradient(from_90deg,red,yellow,lime,cyan,blue,magenta,red)] ${color ? 'border-text' : 'border-transparent'}`}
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
