// Figures as tiles in a grid; a tap on one says what it means.
import type { ReactNode } from 'react';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { type ReadableColor, readableColorOf } from '#core/ui/theme/palette.ts';

export interface FigureTileProps {
  title: string;
  value: string;
  icon: IconName;
  tone?: ReadableColor | undefined;
  /** The figure itself in that colour, where it is good or bad. */
  judged?: boolean;
  caption?: string | undefined;
  /** Only where both periods can be compared. */
  change?: { readonly deltaPct: number | null; readonly value: number } | undefined;
  /** Its rise is bad news. */
  lowerIsBetter?: boolean | undefined;
  onPress?: (() => void) | undefined;
  /** Stands below the figure, such as its history. */
  children?: ReactNode;
}

export function FigureTile(props: FigureTileProps) {
  const {
    title,
    value,
    icon,
    tone = 'primary',
    judged = false,
    caption,
    change,
    lowerIsBetter = false,
    onPress,
    children,
  } = props;
  const color = readableColorOf(tone);
  return (
    <AppCard onPress={onPress} padding="flex h-full flex-col gap-6 p-13" raised={false}>
      <p className="flex items-start gap-6 text-caption font-semibold text-text-secondary">
        <Icon className="mt-2 shrink-0" color={color} name={icon} size={15} />
        <span className="min-w-0">{title}</span>
      </p>
      <p className="mt-auto flex flex-wrap items-center gap-x-6 gap-y-2">
        <bdi className="min-w-0 text-title font-black wrap-anywhere" style={judged ? { color } : undefined}>
          {value}
        </bdi>
        {change && <DeltaBadge compact lowerIsBetter={lowerIsBetter} percent={change.deltaPct} value={change.value} />}
      </p>
      {caption && <p className="text-label-small text-text-muted">{caption}</p>}
      {children}
    </AppCard>
  );
}

export const TileGrid = ({ children }: { children: ReactNode }) => (
  <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,9rem),1fr))] gap-10 *:h-full">{children}</div>
);
