// Small buttons that show only an icon; their name appears when the mouse or the keyboard rests on them.
import { type ReactNode, useContext } from 'react';
import { Button } from 'react-aria-components/Button';
import { Tooltip, TooltipTrigger } from 'react-aria-components/Tooltip';
import { Icon, type IconName } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';
import { ActsOn, useDescription } from './acts-on.ts';

interface IconButtonProps {
  icon: IconName;
  /** The accessible name and the tooltip. */
  label: string;
  color?: string;
  onPress: () => void;
}

export const WithTooltip = ({ label, children }: { label: string; children: ReactNode }) => (
  <TooltipTrigger delay={500}>
    {children}
    <Tooltip
      offset={4}
      className="rounded-8 bg-inverse-surface px-10 py-6 text-label-medium text-on-inverse transition-opacity data-entering:opacity-0 data-exiting:opacity-0"
    >
      <span aria-hidden>{label}</span>
      <Record />
    </Tooltip>
  </TooltipTrigger>
);

/** An open tooltip is the description of its button, whose name says the same already: what it acts on is heard instead. */
function Record() {
  const id = useContext(ActsOn);
  return id && <span className="sr-only">{document.getElementById(id)?.textContent}</span>;
}

/** The button of headers for the way back and the like: its icon stands at the start edge. */
export const IconLabelButton = ({ icon, label, color, onPress }: IconButtonProps) => (
  <WithTooltip label={label}>
    <Button
      aria-label={label}
      onPress={onPress}
      className="flex size-40 shrink-0 items-center rounded-12"
      style={{ color }}
    >
      <Icon name={icon} />
    </Button>
  </WithTooltip>
);

export interface IconActionButtonProps extends IconButtonProps {
  /** Marks that something is in force, such as a filter. */
  showDot?: boolean;
  /** A count above the icon. */
  badge?: ReactNode;
}

/** The button of headers and cards for an action. */
export function IconActionButton({ icon, label, color, onPress, showDot, badge }: IconActionButtonProps) {
  const description = useDescription();
  return (
    <WithTooltip label={label}>
      <Button
        aria-describedby={description}
        aria-label={label}
        onPress={() => {
          tick();
          onPress();
        }}
        className="group grid size-40 shrink-0 place-items-center rounded-full text-icon"
        style={{ color }}
      >
        <span className="relative flex transition-[scale] duration-160 ease-out group-data-pressed:scale-86 motion-reduce:group-data-pressed:scale-100">
          <Icon name={icon} size={22} />
          {showDot && (
            <span className="absolute -end-1 -top-1 size-7 rounded-full border border-background bg-current" />
          )}
          {badge && <span className="absolute start-15 -top-9">{badge}</span>}
        </span>
      </Button>
    </WithTooltip>
  );
}
