// The quiet buttons below a message.
import { Button } from 'react-aria-components/Button';
import { WithTooltip } from '#core/ui/buttons/icon-label-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

/**
 * Draws a small icon button with a tooltip. One `label` serves as the tooltip, as the accessible
 * name and, with `showsLabel`, as visible text, so it must make sense without anything beside it.
 */
export interface SmallActionProps {
  icon: IconName;
  label: string;
  /** Without it the label is only a tooltip. */
  showsLabel?: boolean;
  onPress: () => void;
}

/**
 * `aria-label` is set in both forms, because the icon alone would leave the button without a
 * dependable name.
 */
export const SmallAction = ({ icon, label, showsLabel = false, onPress }: SmallActionProps) => (
  <WithTooltip label={label}>
    <Button
      aria-label={label}
      className="relative flex min-h-30 items-center gap-5 rounded-full px-8 text-caption font-semibold text-text-muted after:absolute after:-inset-y-7 data-hovered:bg-surface-muted data-pressed:bg-surface-muted"
      onPress={onPress}
    >
      <Icon name={icon} size={17} />
      {showsLabel && label}
    </Button>
  </WithTooltip>
);
