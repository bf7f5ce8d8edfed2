// The twenty ready colours, one circle each.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';

/**
 * Each code is written in capitals because both comparisons below raise only the incoming value to
 * upper case, so a row in small letters would never be found. The code is also the React key of
 * its button and must not occur twice.
 */
const presetColors: readonly (readonly [color: string, persian: string, english: string, arabic: string])[] = [
  ['#12B76A', 'سبز', 'Green', 'أخضر'],
  ['#F04438', 'قرمز', 'Red', 'أحمر'],
  ['#2E90FA', 'آبی', 'Blue', 'أزرق'],
  ['#F79009', 'نارنجی', 'Orange', 'برتقالي'],
  ['#7A5AF8', 'بنفش', 'Purple', 'بنفسجي'],
  ['#06AED4', 'فیروزه‌ای', 'Turquoise', 'فيروزي'],
  ['#EE46BC', 'صورتی', 'Pink', 'وردي'],
  ['#66C61C', 'سبز روشن', 'Light green', 'أخضر فاتح'],
  ['#0F4D3F', 'یشمی', 'Deep green', 'أخضر داكن'],
  ['#B42318', 'زرشکی', 'Dark red', 'أحمر داكن'],
  ['#175CD3', 'آبی سیر', 'Deep blue', 'أزرق داكن'],
  ['#B54708', 'قهوه‌ای', 'Brown', 'بني'],
  ['#5925DC', 'بنفش سیر', 'Deep purple', 'بنفسجي داكن'],
  ['#0E7090', 'سبزآبی', 'Teal', 'أزرق مخضر'],
  ['#C11574', 'سرخابی', 'Magenta', 'أرجواني'],
  ['#3B7C0F', 'زیتونی', 'Olive', 'زيتوني'],
  ['#667085', 'خاکستری', 'Grey', 'رمادي'],
  ['#DC6803', 'نارنجی سیر', 'Deep orange', 'برتقالي داكن'],
  ['#3E4784', 'سرمه‌ای', 'Navy', 'كحلي'],
  ['#9E77ED', 'یاسی', 'Lavender', 'خزامي'],
];

/**
 * Takes either case: '#12b76a' becomes '#12B76A' and is found. The '#' has to be there.
 */
export const isPresetColor = (value: string) => presetColors.some(([color]) => color === value.toUpperCase());

export function PresetSwatches({ value, onChanged }: { value: string; onChanged: (color: string) => void }) {
  const t = useTexts();
  // The names that are left after the colour keep their order, Persian, English, Arabic, since
  // they go to `t` by position.
  return presetColors.map(([color, ...names]) => {
    const selected = color === value.toUpperCase();
    return (
      <button
        aria-label={t(...names)}
        aria-pressed={selected}
        className={`${swatchCircle} ${selected ? 'border-text' : 'border-transparent'}`}
        key={color}
        onClick={() => {
          tick();
          onChanged(color);
        }}
        style={{ background: color }}
        type="button"
      >
        {selected && <Icon className="text-white" name="check" size={18} />}
      </button>
    );
  });
}

/**
 * The border is as thick on a resting circle as on the chosen one, only transparent, so choosing a
 * colour does not shift the check mark or the row.
 */
export const swatchCircle = 'grid size-36 place-items-center rounded-full border-[2.5px] bg-origin-border';
