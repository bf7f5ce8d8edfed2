// A card whose body opens and closes: optional details of a form, a panel of filters.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Disclosure, DisclosurePanel } from 'react-aria-components/Disclosure';
import { Heading } from 'react-aria-components/Heading';
import { Icon, type IconName } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';

export interface CollapsibleSectionProps {
  title: string;
  subtitle?: string;
  icon?: IconName;
  /**
   * Read only when the section is first rendered; changing it later neither opens nor closes
   * anything.
   */
  initiallyExpanded?: boolean;
  /** What was entered inside counts only while it is open. */
  onToggled?: (isOpen: boolean) => void;
  children: ReactNode;
}

/**
 * `Disclosure` holds the open state itself, and the parent is merely told about it. The button
 * needs `slot="trigger"` to be tied to the panel; from that it also gets the `aria-expanded` that
 * turns the arrow.
 */
export function CollapsibleSection({
  title,
  subtitle,
  icon,
  initiallyExpanded,
  onToggled,
  children,
}: CollapsibleSectionProps) {
  // Runs on changes only, not for the initial state. A parent that counts the content only while
  // open must therefore start from the same value as `initiallyExpanded`.
  const toggle = (isOpen: boolean) => {
    tick();
    onToggled?.(isOpen);
  };
  return (
    <Disclosure
      defaultExpanded={initiallyExpanded}
      onExpandedChange={toggle}
      className="rounded-16 border border-border bg-surface-muted"
    >
      <Heading>
        <Button
          slot="trigger"
          className="group capped-growth flex w-full items-center gap-12 rounded-16 p-14 text-start"
        >
          {icon && <Icon name={icon} size={20} className="text-icon-muted" />}
          <span className="whole-words">
            <span className="block text-body-large font-semibold">{title}</span>
            {subtitle && <span className="block text-caption text-text/70">{subtitle}</span>}
          </span>
          <span className="flex text-icon-muted transition-[rotate] duration-220 group-aria-expanded:rotate-180">
            <Icon name="expand_more" />
          </span>
        </Button>
      </Heading>
      <DisclosurePanel className="h-(--disclosure-panel-height) overflow-clip transition-[height] duration-220 ease-in-out">
        <div className="px-14 pb-14">{children}</div>
      </DisclosurePanel>
    </Disclosure>
  );
}
