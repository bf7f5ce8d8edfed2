// What is known of a record, a line each.
import type { ReactNode } from 'react';

export interface FactListProps {
  /** Those without a value are left out. */
  rows: readonly (readonly [label: string, value: ReactNode])[];
}

export const FactList = ({ rows }: FactListProps) => (
  <dl className="divide-y divide-border">
    {rows
      .filter(([, value]) => value)
      .map(([label, value]) => (
        <div className="flex flex-wrap justify-between gap-x-16 gap-y-2 py-9 first:pt-0 last:pb-0" key={label}>
          <dt className="text-body text-text-muted">{label}</dt>
          <dd className="min-w-0 text-end text-body font-bold wrap-anywhere">{value}</dd>
        </div>
      ))}
  </dl>
);
