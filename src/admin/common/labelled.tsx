import type { ReactNode } from 'react';

/** What stands above a choice that has no frame of its own to be named in. */
export const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  <section>
    <h3 className="pb-8 text-label text-text-secondary">{label}</h3>
    {children}
  </section>
);
