// A slow, soft ground of coloured light behind a page. The worse the mood, the warmer its colours in the light theme.
import type { CSSProperties } from 'react';
import { useColors } from '../theme/accent-tone.tsx';
import { mixed } from '../theme/color.ts';
import { type AppColors, darkColors, tintOf } from '../theme/palette.ts';

export interface MoodBackdropProps {
  /** From -1, bad, to 1, good. */
  mood: number;
  /**
   * When false the blobs stand still at the point of their path that their phase gives them.
   */
  animate?: boolean;
}

interface Blob {
  readonly color: string;
  /** The centre, as parts of the width and the height. */
  readonly x: number;
  readonly y: number;
  /** The radius as a part of the shorter side. */
  readonly size: number;
  /**
   * How much of the colour shows in the centre, from 0 to 1; it fades to nothing at the rim.
   */
  readonly strength: number;
  /**
   * The drifts are parts of the width and the height, like the centre.
   */
  readonly driftX: number;
  readonly driftY: number;
  /**
   * Divides the time of a round: a higher speed makes it shorter.
   */
  readonly speed: number;
  /** In radians. */
  readonly phase: number;
}

/**
 * In seconds, the time of one round at speed 1.
 */
const loop = 26;

function blobsOf(colors: AppColors, worry: number): readonly Blob[] {
  // Compared by identity: a copy of the dark colours would count as light. In the dark theme worry
  // changes nothing.
  const isDark = colors === darkColors;
  const [first, second, third, fourth] = isDark
    ? [colors.primary, colors.secondary, colors.primary, colors.secondary]
    : [
        colors.primary,
        mixed(colors.info, colors.warning, worry),
        mixed(colors.primaryHover, colors.gold, worry),
        mixed(colors.success, colors.danger, worry),
      ];
  // Scales all strengths together: in the light theme 0.82 becomes 0.0615, a tint of about 6
  // percent.
  const a = isDark ? 0.09 : 0.075;
  return [
    {
      color: first,
      x: 0.1,
      y: 0.02,
      size: 0.55,
      strength: 0.82 * a,
      driftX: 0.05,
      driftY: 0.045,
      speed: 1.05,
      phase: 0.1,
    },
    {
      color: second,
      x: 0.96,
      y: 0.14,
      size: 0.5,
      strength: 0.8 * a,
      driftX: 0.06,
      driftY: 0.05,
      speed: 0.82,
      phase: 1.3,
    },
    {
      color: third,
      x: 0.9,
      y: 0.82,
      size: 0.58,
      strength: 0.88 * a,
      driftX: 0.05,
      driftY: 0.055,
      speed: 1.16,
      phase: 2.4,
    },
    {
      color: fourth,
      x: 0.06,
      y: 0.96,
      size: 0.52,
      strength: 0.82 * a,
      driftX: 0.045,
      driftY: 0.05,
      speed: 0.9,
      phase: 3.5,
    },
  ];
}

export function MoodBackdrop({ mood, animate = true }: MoodBackdropProps) {
  const colors = useColors();
  // Only a bad mood counts: -0.4 gives 0.4, everything from 0 up gives 0, and -3 is held at 1.
  const worry = Math.min(1, Math.max(0, -mood));
  // The container type lets the cq units measure this box and not the window. In a box of 400 by
  // 800 px the first blob is 440 px wide and starts at 40 - 220 = -180 px; what sticks out is
  // clipped.
  return (
    <div
      aria-hidden="true"
      className="pointer-events-none absolute inset-0 overflow-clip bg-background"
      style={{ containerType: 'size' }}
    >
      {blobsOf(colors, worry).map(({ color, x, y, size, strength, driftX, driftY, speed, phase }) => {
        // A drift alternates, so there and back in two legs of half a turn makes one round.
        const turn = loop / speed;
        // A negative delay starts the motion midway instead of holding it back. Phase 1.3 at speed
        // 0.82 is about a fifth of 31.7 s, so that blob begins 6.6 s into its round.
        const start = -(phase / (2 * Math.PI)) * turn;
        // The phase is also the key, so no two blobs may share one.
        return (
          <span
            key={phase}
            className="absolute rounded-full"
            style={
              {
                '--drift-x': `${driftX * 100}cqw`,
                '--drift-y': `${driftY * 100}cqh`,
                left: `calc(${x * 100}% - ${size * 100}cqmin)`,
                top: `calc(${y * 100}% - ${size * 100}cqmin)`,
                width: `${size * 200}cqmin`,
                height: `${size * 200}cqmin`,
                background: `radial-gradient(closest-side, ${tintOf(color, strength * 100)}, transparent)`,
                // One half turn each way along both axes, a quarter turn apart, leads round an ellipse.
                animation: [
                  `drift-x ${turn / 2}s ${start}s`,
                  `drift-y ${turn / 2}s ${start - turn / 4}s`,
                  `swell ${turn / 1.4}s ${start}s`,
                ]
                  .map((motion) => `${motion} ease-in-out infinite alternate`)
                  .join(),
                animationPlayState: animate ? 'running' : 'paused',
              } as CSSProperties
            }
          />
        );
      })}
    </div>
  );
}
