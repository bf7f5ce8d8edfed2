// A titled part of the pages that only developers open.
import type { ReactNode } from 'react';

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="mb-24">
    <h2 className="mb-8 text-title-medium">{title}</h2>
    {children}
  </section>
);
