// One thing that the analysis found, within a card or between cards.

import type { ReactNode } from 'react';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';

/**
 * Lays out one finding as an icon tile beside a heading and its text, with room below for extra
 * content such as a button; the meaning sets only the tone of the tile, so the words must carry
 * the message themselves.
 */
export interface InsightProps {
  icon: IconName;
  meaning: 'success' | 'danger' | 'info' | 'gold';
  title: string;
  text: string;
  children?: ReactNode;
}

export const Insight = ({ icon, meaning, title, text, children }: InsightProps) => (
  <section className="flex gap-12 rounded-16 border border-border p-12 text-body">
    <IconTile icon={icon} tone={meaning} />
    <div className="flex whole-words flex-col items-start gap-6">
      <PartHeading>{title}</PartHeading>
      <p className="text-text-secondary">{text}</p>
      {children}
    </div>
  </section>
);
