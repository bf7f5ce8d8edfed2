// The field that says where a property stands. It leads to the map.
import { useLanguage, useTexts } from '#core/state/language.ts';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type Spot, spotText } from '../logic/spot.ts';
import { chooseSpot } from './open.tsx';
import { placeText } from './texts.ts';

export interface LocationFieldProps {
  value: Spot | undefined;
  /**
   * Called only with a place that was chosen, so a place once set cannot be emptied through this
   * field.
   */
  onChanged: (spot: Spot) => void;
}

export function LocationField({ value, onChanged }: LocationFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  // Hands the present place to the map and waits for the choice. When none comes back, the old
  // value stays and onChanged is not called. The result tells the field whether something was
  // picked.
  const pick = async () => {
    const chosen = await chooseSpot(value);
    if (chosen) onChanged(chosen);
    return chosen !== undefined;
  };
  return (
    <PickerField
      hint={t('انتخاب روی نقشه', 'Choose on the map', 'اختيار على الخريطة')}
      label={placeText(t)}
      leading={
        <Icon
          className={`me-10 ${value ? 'text-primary' : 'text-icon-muted'}`}
          name={value ? 'location_on' : 'add_location'}
          size={22}
        />
      }
      onPick={pick}
      required
      text={value && spotText(value, language)}
    />
  );
}
