import type { ReactNode } from 'react';

/** Keeps the lines of a long text short enough to be read on a wide screen. */
export const ReadableColumn = ({ children }: { children: ReactNode }) => (
  <div className="mx-auto flex w-full max-w-760 flex-col gap-14 px-16 pt-8">{children}</div>
);
