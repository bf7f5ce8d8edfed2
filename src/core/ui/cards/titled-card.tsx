// The card of a section: its heading, and the section below.
import type { ReactNode } from 'react';
import { CardHeading, type CardHeadingProps } from '../pages/headings.tsx';

export interface TitledCardProps extends Omit<CardHeadingProps, 'detail'> {
  subtitle?: string;
  children: ReactNode;
}

export const TitledCard = ({ subtitle, children, ...heading }: TitledCardProps) => (
  <section className="rounded-16 border border-border bg-surface p-[min(1rem,20px)]">
    <CardHeading {...heading} detail={subtitle} />
    {children}
  </section>
);
