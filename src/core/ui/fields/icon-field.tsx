// The icon of a category or goal in its colour; a tap opens the icons.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { iconFromKey } from './icon-keys.ts';
import { showIconPickerSheet } from './icon-picker-sheet.tsx';
import { PickerField } from './picker-field.tsx';

export interface IconFieldProps {
  iconKey: string;
  onChanged: (key: string) => void;
  label: string;
  /** Colour of the circle behind the icon. */
  color: string;
}

export function IconField({ iconKey, onChanged, label, color }: IconFieldProps) {
  const t = useTexts();
  // The result tells the form whether to go on to the next field. A sheet left without a choice
  // gives undefined, so nothing is reported and the answer is false.
  const pick = async () => {
    const key = await showIconPickerSheet({ currentKey: iconKey, accentColor: color });
    if (key) onChanged(key);
    return key !== undefined;
  };
  // The text stays the same whatever is chosen; only the circle shows the current icon. The class
  // gives the arrow the colour of the field's icons in place of its own.
  return (
    <PickerField
      className="font-semibold [--field-arrow:var(--field-icon)]"
      label={label}
      leading={
        <span
          className="-my-4 me-10 grid size-32 shrink-0 place-items-center rounded-full text-white"
          style={{ background: color }}
        >
          <Icon name={iconFromKey(iconKey)} size={20} />
        </span>
      }
      onPick={pick}
      text={t('انتخاب آیکن', 'Choose icon', 'اختيار الأيقونة')}
    />
  );
}
