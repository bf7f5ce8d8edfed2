// Coloured cards and what stands on them.
import { type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { useIsRtl } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import {
  AccentToneScope,
  gradientCss,
  heroGradient,
  makeAccentTone,
  toneColors,
  useAccentTone,
  useColors,
} from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, tintOf } from '../theme/palette.ts';

export interface HeroCardProps {
  /** As #rrggbb; the tone of everything inside comes from it. */
  seedColor: string;
  /** Inner padding as classes. */
  padding?: string;
  /**
   * Without it no button is rendered and the card is a plain container.
   */
  onPress?: () => void;
  /** Names the card where its content is no good name for what a press does. */
  label?: string;
  children: ReactNode;
}

/**
 * Gradient and tone are both derived from the same seed, and the tone is handed down through
 * `AccentToneScope`, where `SurfaceCard` and `ShadowPanel` pick it up. The button is a sibling
 * laid beneath the content instead of a wrapper, so controls among the children are not nested
 * inside another button.
 */
export function HeroCard({ seedColor, padding = 'p-[min(1rem,20px)]', onPress, label, children }: HeroCardProps) {
  const colors = useColors();
  const isRtl = useIsRtl();
  // Lets the button take its name from the content when there is no `label`; the two ways are
  // never set together.
  const contentId = useId();
  const tone = makeAccentTone(colors, seedColor);
  // A glow from the upper corner at the end of the line: right normally, left in right-to-left
  // languages. `cqmin` measures the span with `container-type:size` around it, so on a card of 300
  // by 120 px the radius is 110% of 120, or 132 px. Without that container the unit would refer to
  // something else.
  const light = `radial-gradient(circle 110cqmin at ${isRtl ? '0' : '100%'} 0, ${tintOf(tone.backdrop, 17)}, transparent)`;
  return (
    <div
      className="relative overflow-clip rounded-20"
      style={{
        background: gradientCss(heroGradient(colors, seedColor)),
        boxShadow: `inset 0 0 0 1px ${tintOf(tone.content, 18)}, 0 6px 18px ${tintOf(tone.onContent, 35)}`,
      }}
    >
      <span className="absolute inset-0 [container-type:size]">
        <span className="block size-full" style={{ background: light }} />
      </span>
      <AccentToneScope tone={tone}>
        {onPress && (
          <Button
            aria-label={label}
            aria-labelledby={label ? undefined : contentId}
            onPress={() => {
              tick();
              onPress();
            }}
            className="absolute inset-0 rounded-20 -outline-offset-3 data-pressed:bg-white/8"
          />
        )}
        <div id={contentId} className={`relative ${onPress ? 'stretched-button-content' : ''} ${padding}`}>
          {children}
        </div>
      </AccentToneScope>
    </div>
  );
}

export interface SurfaceCardProps {
  padding?: string;
  radius?: number;
  /** Tints the card instead of leaving it translucent. */
  tint?: string;
  /** The far end of the tint, and the border. */
  secondaryTint?: string;
  /**
   * In px; the card takes the full width up to this.
   */
  maxWidth?: number;
  children: ReactNode;
}

/**
 * Three looks, tried in this order: a gradient when there is a `tint`, the surface of the accent
 * tone inside a coloured card, and the plain surface elsewhere.
 */
export function SurfaceCard({
  padding = 'p-12',
  radius = 16,
  tint,
  secondaryTint,
  maxWidth,
  children,
}: SurfaceCardProps) {
  const tone = useAccentTone();
  const isRtl = useIsRtl();
  // Matters only together with `tint`: a `secondaryTint` alone changes neither background nor
  // border.
  const far = secondaryTint ?? tone?.content ?? colorOf('primary');
  const background = tint
    ? `linear-gradient(to bottom ${isRtl ? 'left' : 'right'}, ${tintOf(tint, 16)}, ${tintOf(far, 5)})`
    : tone
      ? toneColors.surface(tone)
      : colorOf('surface');
  // Goes through the same cases in the same order as the background; a new case has to be added to
  // both.
  const border = tint ? tintOf(far, 14) : tone ? tintOf(tone.content, 18) : colorOf('border');
  return (
    <div
      className={`w-full ${padding}`}
      style={{ background, border: `1px solid ${border}`, borderRadius: radius, maxWidth }}
    >
      {children}
    </div>
  );
}

export interface ToneNoteRowProps {
  icon?: IconName;
  text: string;
  /** A value at the end. */
  trailing?: string;
}

/**
 * An empty `trailing` counts as none. `bdi` keeps a value such as "12%" from being reordered by
 * surrounding text of the other direction, and the limit of half the screen leaves room for the
 * note itself.
 */
export const ToneNoteRow = ({ icon, text, trailing }: ToneNoteRowProps) => (
  <SurfaceCard>
    <div className="flex items-center gap-8 text-body">
      {icon && <Icon name={icon} size={20} />}
      <span className={`whole-words ${trailing ? 'opacity-80' : 'font-bold'}`}>{text}</span>
      {trailing && (
        <span className="max-w-[50vw] text-end font-extrabold">
          <bdi>{trailing}</bdi>
        </span>
      )}
    </div>
  </SurfaceCard>
);

/** The panel of cards that shall look raised, and calm on a coloured surface. */
export function ShadowPanel({ padding = 'p-12', children }: { padding?: string; children: ReactNode }) {
  const tone = useAccentTone();
  if (tone) {
    return (
      <SurfaceCard padding={padding} radius={20}>
        {children}
      </SurfaceCard>
    );
  }
  // Only this branch clips its children at the rounded corners; on a coloured surface
  // `SurfaceCard` does not.
  return (
    <div className={`overflow-clip rounded-20 bg-surface shadow-[0_6px_18px_rgb(0_0_0/16%)] ${padding}`}>
      {children}
    </div>
  );
}
