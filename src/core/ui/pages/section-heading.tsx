// The line above a part of a page.
import type { ReactNode } from 'react';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface SectionHeadingProps {
  icon: IconName;
  title: string;
  trailing?: ReactNode;
}

/**
 * The title takes the free width and may shrink below the length of its text, so `trailing` stands
 * at the far end and the icon keeps its size.
 */
export const SectionHeading = ({ icon, title, trailing }: SectionHeadingProps) => (
  <div className="flex items-center gap-8 pt-4 pb-10">
    <Icon className="shrink-0 text-primary" name={icon} size={18} />
    <h2 className="min-w-0 grow text-title-medium">{title}</h2>
    {trailing}
  </div>
);
