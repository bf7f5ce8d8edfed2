// Small pills: the state of a thing, and a change in percent.
import { formatPercent, formatRoughPercent } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { type ReadableColor, readableColorOf, tintOf } from '../theme/palette.ts';

/**
 * Names what the pill means, not its colour; looks turns it into classes.
 */
export type AppBadgeVariant = 'primary' | 'success' | 'warning' | 'danger' | 'neutral' | 'gold' | 'info';

/**
 * Whole class names are written out, because Tailwind finds classes by scanning the source and
 * would miss names put together at run time.
 */
const looks: Readonly<Record<AppBadgeVariant, string>> = {
  primary: 'text-primary bg-primary/12',
  success: 'text-success bg-success-soft',
  warning: 'text-warning bg-warning-soft',
  danger: 'text-danger bg-danger-soft',
  neutral: 'text-text-secondary bg-neutral-soft',
  gold: 'text-gold bg-gold-soft',
  info: 'text-info bg-info-soft',
};

export interface StatusChipProps {
  label: string;
  variant?: AppBadgeVariant;
  icon?: IconName;
}

/**
 * A long label is cut with an ellipsis, as the pill never grows wider than its parent.
 */
export function StatusChip({ label, variant = 'neutral', icon }: StatusChipProps) {
  // Inside a tone scope its content colour overrides the text colour of the variant, while the
  // background stays. Without a tone the style is undefined and the class decides.
  const tone = useAccentTone();
  return (
    <span
      className={`inline-flex max-w-full items-center gap-4 rounded-full px-8 py-3 ${looks[variant]}`}
      // On a coloured surface the colour of the pill has to do.
      style={{ color: tone?.content }}
    >
      {icon && <Icon name={icon} size={12} />}
      <span className="truncate text-label-medium leading-normal font-semibold">{label}</span>
    </span>
  );
}

export interface DeltaBadgeProps {
  /** The change in percent with its sign; nothing is drawn without it. */
  percent?: number | null;
  /** The figure itself. With it, what has come from nothing is "New", and what hardly moved is no rise. */
  value?: number;
  compact?: boolean;
  /**
   * For figures such as spending, where a fall is good news. It changes the colour and not the
   * arrow.
   */
  lowerIsBetter?: boolean;
}

/**
 * The cases go from the least known to the most: no percent, hardly any change, then a real rise
 * or fall.
 */
export function DeltaBadge({ percent, value, compact = false, lowerIsBetter = false }: DeltaBadgeProps) {
  const t = useTexts();
  const language = useLanguage();
  // Catches null and undefined. A value other than zero then reads "New"; a zero or absent value
  // draws nothing.
  if (percent == null)
    return value ? <Delta color="primary" compact={compact} text={t('جدید', 'New', 'جديد')} /> : null;
  // With a value, 0.04 reads as no change. Without one, the same 0.04 goes on and gets an upward
  // arrow.
  if (value !== undefined && Math.abs(percent) < 0.05) {
    const text = compact ? formatPercent(0, language) : t('بدون تغییر', 'No change', 'دون تغيير');
    return <Delta color="textMuted" compact={compact} text={text} />;
  }
  // Zero counts as rising. The colour is good when direction and wish agree: +12 is green, but red
  // with lowerIsBetter, and -3 with lowerIsBetter is green.
  const rising = percent >= 0;
  return (
    <Delta
      color={rising !== lowerIsBetter ? 'success' : 'danger'}
      compact={compact}
      icon={rising ? 'arrow_drop_up' : 'arrow_drop_down'}
      text={formatRoughPercent(percent, language)}
    />
  );
}

interface DeltaProps {
  color: ReadableColor;
  compact: boolean;
  icon?: IconName;
  text: string;
}

/**
 * Draws the pill for all the cases above; they differ just in colour, icon and text.
 */
function Delta({ color: name, compact, icon, text }: DeltaProps) {
  const color = readableColorOf(name);
  return (
    <span
      className={`inline-flex items-center rounded-full ${compact ? 'px-6 py-2' : 'px-8 py-3'}`}
      style={{ background: tintOf(color, 7), color }}
    >
      {icon && <Icon name={icon} size={compact ? 16 : 18} />}
      <span className="text-label-small font-bold">{text}</span>
    </span>
  );
}
