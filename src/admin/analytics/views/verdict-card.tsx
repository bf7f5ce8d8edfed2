// What a period comes to, in words, with the mark of its tone.
import type { ReactNode } from 'react';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import type { Tone, Verdict } from '../logic/judgement.ts';

/**
 * Typed as a full record over Tone, so a tone added there does not compile until it has an icon
 * and a colour here. The key warning and the colour warning are separate names that happen to
 * match.
 */
const looks: Readonly<Record<Tone, readonly [icon: IconName, tone: ReadableColor]>> = {
  unknown: ['help_outline', 'textMuted'],
  good: ['trending_up', 'success'],
  steady: ['horizontal_rule', 'info'],
  warning: ['priority_high', 'warning'],
};

/**
 * Children stand beneath the text in the same column, beside the icon; without them the card is
 * the sentence alone.
 */
export function VerdictCard({ verdict: { tone, text }, children }: { verdict: Verdict; children?: ReactNode }) {
  const [icon, color] = looks[tone];
  return (
    <AppCard variant="soft">
      <div className="flex items-start gap-12">
        <IconTile icon={icon} size={36} tone={color} />
        <div className="min-w-0 flex-1">
          <p className="text-body leading-[1.7] font-semibold">{text}</p>
          {children}
        </div>
      </div>
    </AppCard>
  );
}
