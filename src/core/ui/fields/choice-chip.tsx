// One of several short answers or filters, as a pill. Any number of them can be chosen; for one of a few views or kinds
// there is the SegmentedFilter.
import type { ReactNode } from 'react';
import { ToggleButton } from 'react-aria-components/ToggleButton';
import { Icon, type IconName } from '../icons/icon.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf } from '../theme/palette.ts';
import { chosenLook, pill } from './chosen-look.ts';

export interface ChoiceChipProps {
  label: ReactNode;
  /** Gives way to a tick when the chip is chosen. */
  icon?: IconName | undefined;
  selected: boolean;
  onPress: () => void;
  /** Its own instead of the app's. */
  color?: string;
  id?: string;
}

export function ChoiceChip({ label, icon, selected, onPress, color = colorOf('primary'), id }: ChoiceChipProps) {
  const tone = useAccentTone();
  return (
    <ToggleButton
      className={pill}
      id={id}
      isSelected={selected}
      onPress={() => {
        tick();
        onPress();
      }}
      style={chosenLook(selected, color, tone)}
    >
      {(selected || icon) && <Icon name={selected ? 'check' : icon!} size={16} />}
      {label}
    </ToggleButton>
  );
}
