// The coloured card on top of a page: what its records come to, large, and a line about them.
import type { ReactNode } from 'react';
import { KeyFigure } from './key-figure.tsx';

export interface SumCardProps {
  title: string;
  /** As the money writer gave it. */
  sum: string;
  /** Stand below it, at both ends of a line. */
  children?: ReactNode;
}

export const SumCard = ({ title, sum, children }: SumCardProps) => (
  <section className="rounded-24 bg-linear-to-bl from-hero-start to-hero-end p-20 text-on-hero shadow-raised">
    <h2 className="text-label opacity-85">{title}</h2>
    <div className="pt-8">
      <KeyFigure text={sum} />
    </div>
    {/* No opacity: a button in here would lie below one that covers the card. */}
    <p className="flex flex-wrap justify-between gap-x-12 pt-8 text-caption text-on-hero/85">{children}</p>
  </section>
);
