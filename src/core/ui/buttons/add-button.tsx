// The round button by which a list gets a new entry.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';
import { WithTooltip } from './icon-label-button.tsx';

/**
 * The button shows only an icon, so the label serves twice: as its tooltip and as its name for
 * screen readers.
 */
export interface AddButtonProps {
  label: string;
  /**
   * A plus sign unless the caller asks for another.
   */
  icon?: IconName;
  onPress: () => void;
}

export const AddButton = ({ label, icon = 'add', onPress }: AddButtonProps) => (
  <WithTooltip label={label}>
    <Button
      aria-label={label}
      onPress={() => {
        // Comes before the action, so the tick does not wait for whatever onPress does.
        tick('medium');
        onPress();
      }}
      className="grid size-50 shrink-0 place-items-center rounded-full bg-hero text-on-hero shadow-[0_8px_18px_-4px_--alpha(var(--color-primary)/42%)] transition-[scale] duration-160 ease-out data-pressed:scale-95"
    >
      <Icon name={icon} size={25} />
    </Button>
  </WithTooltip>
);
