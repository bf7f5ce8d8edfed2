// The card of a section: a line with icon, title and whatever stands at its end, and the section below.
import type { ReactNode } from 'react';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface TitledCardProps {
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** Draws the icon in the brand colour instead of grey. */
  accentIcon?: boolean;
  trailing?: ReactNode;
  children: ReactNode;
}

export function TitledCard({ title, subtitle, icon, accentIcon = false, trailing, children }: TitledCardProps) {
  return (
    <section className="rounded-16 border border-border bg-surface p-16">
      <header className="flex flex-wrap items-center gap-x-12 gap-y-4 pb-12">
        {icon && (
          <span
            className={`grid size-36 shrink-0 place-items-center rounded-12 ${accentIcon ? 'bg-primary/12 text-primary' : 'bg-surface-muted text-icon-muted'}`}
          >
            <Icon name={icon} size={18} />
          </span>
        )}
        <div className="min-w-0 flex-1 basis-[4.5rem]">
          <h2 className="text-title-medium">{title}</h2>
          {subtitle && <p className="text-caption text-text/70">{subtitle}</p>}
        </div>
        {trailing}
      </header>
      {children}
    </section>
  );
}
