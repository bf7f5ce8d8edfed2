/*
 * Frames any content as a section with a fixed head, an icon beside a title and a subtitle, and
 * keeps no state of its own.
 */
import type { ReactNode } from 'react';
import { Icon, type IconName } from '#core/ui/icon.tsx';

export function TitledCard({
  icon,
  title,
  subtitle,
  children,
}: {
  icon: IconName;
  title: string;
  /**
   * Takes nodes, unlike the plain title, but lands inside a paragraph element: inline content fits
   * there, block elements such as a div do not.
   */
  subtitle: ReactNode;
  children: ReactNode;
}) {
  return (
    <section className="rounded-16 border border-border bg-surface p-16">
      <div className="flex items-center gap-12 pb-12">
        <span className="grid size-36 place-items-center rounded-12 bg-surface-muted text-icon-muted">
          <Icon name={icon} size={18} />
        </span>
        <div>
          <h2 className="text-title-medium">{title}</h2>
          <p className="text-caption text-text-muted">{subtitle}</p>
        </div>
      </div>
      {children}
    </section>
  );
}
