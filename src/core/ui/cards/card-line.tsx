// A sentence on a card that leads somewhere else than the card itself.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';

interface CardLineProps {
  icon: IconName;
  onPress: () => void;
  /**
   * A plain string, so that no second control can end up inside the button.
   */
  children: string;
}

/**
 * The minimum height keeps one short line easy to hit, and text beyond two lines is cut off.
 */
export const CardLine = ({ icon, onPress, children }: CardLineProps) => (
  <Button
    className="mt-4 flex min-h-36 w-full items-center gap-6 text-start text-caption text-text-secondary"
    onPress={() => {
      tick();
      onPress();
    }}
  >
    <Icon name={icon} size={16} />
    <span className="line-clamp-2 whole-words">{children}</span>
    <Icon name="chevron_right" size={16} />
  </Button>
);
