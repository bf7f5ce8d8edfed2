// A rounded box of rows with thin lines between them.
import { Children, type ReactNode } from 'react';
import { colorOf } from '../theme/palette.ts';

export interface GroupedListCardProps {
  dividerColor?: string;
  raised?: boolean;
  children: ReactNode;
}

export function GroupedListCard({ dividerColor = colorOf('border'), raised = false, children }: GroupedListCardProps) {
  return (
    <ul
      // It hides whatever stands out of it: the ring around a row that has the focus lies within.
      className={`overflow-hidden rounded-16 *:*:-outline-offset-3 border border-border bg-surface ${raised ? 'shadow-[0_2px_8px_-2px_--alpha(var(--color-shadow)/60%)]' : ''}`}
    >
      {Children.map(Children.toArray(children), (row, index) => (
        <li style={{ borderTop: index ? `1px solid ${dividerColor}` : undefined }}>{row}</li>
      ))}
    </ul>
  );
}
