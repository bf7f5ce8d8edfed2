// The icons of goals side by side; a tap on the chosen one takes it away.
import { ToggleButton } from 'react-aria-components/ToggleButton';
import { useTexts } from '#core/state/language.ts';
import { chosenLook } from '#core/ui/fields/chosen-look.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { goalIconChoices } from '../goal-icons.ts';

/**
 * Draws one toggle for each goal icon and keeps no state of its own. The parent owns the chosen
 * key, and a press only reports what the next one should be.
 */
export function IconChoice({ value, onChanged }: { value: string; onChanged: (key: string) => void }) {
  const t = useTexts();
  const label = t('نشان', 'Icon', 'رمز');
  return (
    <fieldset>
      <legend className="pb-8 text-label-medium text-text-muted">{label}</legend>
      <div className="flex flex-wrap gap-8">
        {goalIconChoices.map(({ key, icon, name }) => (
          <ToggleButton
            aria-label={t(...name)}
            className="grid size-44 place-items-center rounded-12 border-[1.5px] transition-colors"
            isSelected={key === value}
            key={key}
            onPress={() => {
              tick();
              // With "a" chosen, pressing "a" reports an empty key and pressing "b" reports "b".
              // The look and the selected state both come from value, so a button changes only
              // when the parent passes the new key back.
              onChanged(key === value ? '' : key);
            }}
            style={chosenLook(key === value, colorOf('primary'), undefined)}
          >
            <Icon name={icon} size={20} />
          </ToggleButton>
        ))}
      </div>
    </fieldset>
  );
}
