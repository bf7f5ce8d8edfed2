// The round buttons that lie over a map.
import { Button } from 'react-aria-components/Button';
import { WithTooltip } from '#core/ui/buttons/icon-label-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * Draws a button that shows nothing but an icon, so the label serves both as its tooltip and as
 * its name for a screen reader; a press gives the tick first and then calls the handler.
 */
export interface MapRoundButtonProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

export const MapRoundButton = ({ icon, label, onPress }: MapRoundButtonProps) => (
  <WithTooltip label={label}>
    <Button
      aria-label={label}
      className="grid size-44 shrink-0 place-items-center rounded-full bg-surface text-text shadow-raised"
      onPress={() => {
        tick();
        onPress();
      }}
    >
      <Icon name={icon} size={22} />
    </Button>
  </WithTooltip>
);
