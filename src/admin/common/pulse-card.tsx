// How a list stands as a whole, above its first row: the total, and figures that may also be filters.
import type { ReactNode } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { colorOf, type ReadableColor, readableColorOf } from '#core/ui/theme/palette.ts';

export interface PulseCardProps {
  icon: IconName;
  title: string;
  totalLabel: string;
  /**
   * A number only, unlike the value of a chip, because AnimatedNumber draws it.
   */
  total: number;
  children: ReactNode;
}

/**
 * The total sits at the end of the title line, and the children are stacked below with even gaps,
 * so several chips that belong in one row need a wrapper of their own.
 */
export const PulseCard = ({ icon, title, totalLabel, total, children }: PulseCardProps) => (
  <div className="pb-14">
    <TitledCard
      accentIcon
      icon={icon}
      title={title}
      trailing={
        <span className="flex items-baseline gap-8 text-caption text-text-muted">
          {totalLabel}
          <AnimatedNumber className="text-title font-black text-text" value={total} />
        </span>
      }
    >
      <div className="flex flex-col gap-12">{children}</div>
    </TitledCard>
  </div>
);

export interface PulseChipProps {
  icon: IconName;
  label: string;
  /** A number, or a text such as a version. */
  value: number | string;
  tone: ReadableColor;
  /** Makes it a filter. */
  onPress?: () => void;
  /**
   * Reaches only the ChoiceChip; without onPress it changes nothing.
   */
  selected?: boolean;
}

export function PulseChip({ icon, label, value, tone, onPress, selected = false }: PulseChipProps) {
  const language = useLanguage();
  // Shared by both forms of the chip. The value becomes a string first, so 12 and "1.4.2" take the
  // same way through localizedDigits, and bdi keeps its direction apart from that of the label
  // around it.
  const content = (
    <span>
      {label}{' '}
      <bdi className="font-bold" style={{ color: readableColorOf(tone) }}>
        {localizedDigits(String(value), language)}
      </bdi>
    </span>
  );
  // The handler alone decides the form: with it a chip that can be pressed, without it a plain
  // span that shows the same label and figure.
  if (onPress) {
    return <ChoiceChip color={colorOf(tone)} icon={icon} label={content} onPress={onPress} selected={selected} />;
  }
  return (
    <span className="inline-flex min-h-32 max-w-full items-center gap-x-6 rounded-16 bg-surface-muted px-12 py-4 text-label text-text-secondary">
      <Icon color={readableColorOf(tone)} name={icon} size={15} />
      {content}
    </span>
  );
}
