// What a feature shows before its first record: a large icon, a friendly question and the way to begin.
import { AppButton } from './app-button.tsx';
import { Icon, type IconName } from './icon.tsx';
import { colorOf, tintOf } from './theme/palette.ts';
import { scaled } from './theme/scaled.ts';

/**
 * The texts come already translated; body and hint leave no gap when they are missing.
 */
export interface EmptyActionCardProps {
  icon: IconName;
  title: string;
  body?: string;
  actionLabel: string;
  /**
   * The only action of the card, bound to the large button.
   */
  onPress: () => void;
  /** Stands under the button. */
  hint?: string;
}

/**
 * Draws the icon at 188, the size for which the measures of HaloIcon are written, so nothing is
 * scaled down here.
 */
export const EmptyActionCard = ({ icon, title, body, actionLabel, onPress, hint }: EmptyActionCardProps) => (
  <div className="flex flex-col items-center px-24 text-center">
    <HaloIcon icon={icon} size={188} />
    <h2 className="pt-24 text-title font-bold">{title}</h2>
    {body && <p className="pt-8 text-body text-text-muted">{body}</p>}
    <div className="w-full pt-24">
      <AppButton label={actionLabel} size="lg" fullWidth glow onPress={onPress} />
    </div>
    {hint && <p className="pt-10 text-caption text-text-muted">{hint}</p>}
  </div>
);

/**
 * Pairs of diameter and tint strength, measured for a size of 188. The largest comes first,
 * because later rings are painted over earlier ones. Diameters serve as keys and must differ.
 */
const rings = [
  [188, 10],
  [150, 16],
  [122, 22],
] as const;

/** An icon on a disc, within rings that fade outwards. */
export function HaloIcon({ icon, size }: { icon: IconName; size: number }) {
  // Turns a measure of the 188 drawing into the asked size. For a size of 94 the disc of 104
  // becomes 52 and the icon of 48 becomes 24, so the proportions stay.
  const part = (length: number) => scaled((length * size) / 188);
  return (
    <span
      className="relative grid shrink-0 place-items-center overflow-clip"
      style={{ width: scaled(size), height: scaled(size) }}
    >
      {rings.map(([diameter, strength]) => (
        <span
          key={diameter}
          className="absolute rounded-full border-[1.5px]"
          style={{
            width: part(diameter),
            height: part(diameter),
            borderColor: tintOf(colorOf('primary'), strength),
            background: tintOf(colorOf('primary'), strength * 0.4),
          }}
        />
      ))}
      <span
        className="relative grid place-items-center rounded-full bg-brand text-on-primary shadow-[0_12px_28px_-8px_--alpha(var(--color-primary)/32%)]"
        style={{ width: part(104), height: part(104) }}
      >
        <Icon name={icon} size={(48 * size) / 188} />
      </span>
    </span>
  );
}
