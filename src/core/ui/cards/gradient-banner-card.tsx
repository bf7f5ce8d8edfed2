// The card of headline figures: a gradient with soft coloured lights and two slow waves. In the dark theme it is quiet,
// with one light in its accent colour, unless it is given a gradient.
import type { CSSProperties, ReactNode } from 'react';
import { useIsRtl } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { darkColors, tintOf } from '../theme/palette.ts';

export interface GradientBannerCardProps {
  /** Inner padding as classes. */
  padding?: string;
  /** Replaces the usual gradient; any CSS background. */
  gradient?: string;
  shadowColor?: string;
  accentColor?: string;
  /** Draws a stripe in the accent colour along the start edge, where the card is quiet. */
  accentStripe?: boolean;
  children: ReactNode;
}

interface Light {
  readonly color: string;
  readonly diameter: number;
  /** In percent. */
  readonly strength: number;
  readonly place: CSSProperties;
}

export function GradientBannerCard({
  padding = 'p-22',
  gradient,
  shadowColor,
  accentColor,
  accentStripe = false,
  children,
}: GradientBannerCardProps) {
  const colors = useColors();
  const isRtl = useIsRtl();
  const isDark = colors === darkColors;
  const isQuiet = isDark && !gradient;
  const accent = accentColor ?? colors.primary;
  const glow = isDark ? 0.42 : 0.35;
  const sheen = 0.4;
  const lights: readonly Light[] = isQuiet
    ? [{ color: accent, diameter: 220, strength: accentColor ? 10 : 12, place: { top: -76, insetInlineEnd: -54 } }]
    : [
        { color: '#2de0f0', diameter: 220, strength: 38 * glow, place: { top: -76, insetInlineEnd: -54 } },
        { color: '#7c6ff0', diameter: 224, strength: 26 * glow, place: { bottom: -86, insetInlineStart: -64 } },
        { color: '#b6f23e', diameter: 150, strength: 20 * glow, place: { bottom: -30, insetInlineEnd: 58 } },
      ];
  const ground =
    gradient ??
    (isDark
      ? `linear-gradient(to bottom left, ${colors.surfaceMuted}, ${colors.surface})`
      : `linear-gradient(to bottom left, ${colors.heroStart}, ${colors.heroEnd})`);
  return (
    <div
      className="relative isolate overflow-clip rounded-24 text-on-hero [--color-focus-ring:var(--color-on-hero)]"
      style={{
        background: ground,
        boxShadow: `0 14px 30px -10px ${tintOf(shadowColor ?? (isDark ? '#04140f' : '#0ba17c'), isDark ? 44 : 34)}`,
      }}
    >
      <div aria-hidden="true" className="pointer-events-none absolute inset-0 -z-1">
        {lights.map(({ color, diameter, strength, place }) => (
          <span
            key={color + diameter}
            className="absolute rounded-full"
            style={{
              width: diameter,
              height: diameter,
              background: `radial-gradient(closest-side, ${tintOf(color, strength)}, transparent)`,
              ...place,
            }}
          />
        ))}
        {isQuiet && <span className="absolute inset-x-0 top-0 h-px" style={{ background: tintOf(accent, 24) }} />}
        {isQuiet && accentStripe && (
          <span className={`absolute inset-y-0 w-4 ${isRtl ? 'right-0' : 'left-0'}`} style={{ background: accent }} />
        )}
        <span
          className="absolute inset-0"
          style={{
            background: `linear-gradient(to bottom left, ${tintOf('#ffffff', 10 * sheen)}, transparent 55%, ${tintOf('#ffffff', 5 * sheen)})`,
          }}
        />
        <Wave level={48} height={11} strength={0.1} length={100} ahead={0} />
        <Wave level={58} height={15} strength={0.07} length={85} ahead={0.25} />
      </div>
      <div className={padding}>{children}</div>
    </div>
  );
}

/** Three equal waves side by side: when the first has flowed out, the picture is the same again. */
const waveLine = Array.from({ length: 121 }, (_, step) => `${step},${Math.sin((step / 20) * Math.PI).toFixed(3)}`);
const wavePath = `M0,1 L${waveLine.join(' ')} L120,1 Z`;
const flowTime = 7;

interface WaveProps {
  /** Where it stands, in percent from the top. */
  level: number;
  /** In px. */
  height: number;
  strength: number;
  /** In percent of the card's width. */
  length: number;
  /** The part of a wave by which it runs ahead. */
  ahead: number;
}

const Wave = ({ level, height, strength, length, ahead }: WaveProps) => (
  <span className="absolute inset-x-0 bottom-0" style={{ top: `${level}%`, opacity: strength }}>
    <svg
      aria-hidden="true"
      viewBox="0 -1 120 2"
      preserveAspectRatio="none"
      fill="currentColor"
      className="absolute max-w-none"
      style={{
        width: `${3 * length}%`,
        height: height * 2,
        top: -height,
        left: 0,
        animation: `flow ${flowTime}s ${-ahead * flowTime}s linear infinite`,
      }}
    >
      <path d={wavePath} />
    </svg>
    <span className="absolute inset-x-0 bottom-0 bg-current" style={{ top: height }} />
  </span>
);
