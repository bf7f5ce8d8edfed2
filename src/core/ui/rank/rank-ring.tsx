// A shimmering ring in the metal of a rank around somebody's picture, with the rank's medal on its edge.
import type { ReactNode } from 'react';
import type { VarnuRank } from '#core/model/enums.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { reducesMotion } from '../theme/motion.ts';
import { colorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { rankColors } from './pieces.ts';
import { RankBadge } from './rank-badge.tsx';

export interface RankRingProps {
  rank: VarnuRank;
  /** Of the picture, in px at normal text size. */
  radius: number;
  /** What lies behind the picture. */
  ground?: string;
  /** A round picture. */
  children: ReactNode;
  /** Stands around the medal, such as the button that it is. */
  medal?: (badge: ReactNode) => ReactNode;
}

const turnIn = (ring: HTMLElement | null) => {
  if (ring && !reducesMotion()) ring.animate({ rotate: ['180deg', '0deg'] }, { duration: 600, easing: 'ease-out' });
};

export function RankRing({
  rank,
  radius,
  ground = colorOf('background'),
  children,
  medal = (badge) => badge,
}: RankRingProps) {
  const colors = rankColors(rank, useColors().gold);
  const { lightest, light, mid, pale } = colors;
  const [gap, width] = [Math.max(1.5, 0.07 * radius), Math.max(2.5, 0.13 * radius)];
  const size = 0.92 * radius;
  const reach = radius + gap + width / 2;
  const metal = [mid, light, lightest, pale, lightest, light, mid, light, lightest, light, mid].join(', ');
  const glow = { vazir: 0.4, shah: 0.55 }[rank as string];
  const hole = `radial-gradient(closest-side, transparent calc(100% - ${scaled(width)} - 0.5px), #000 calc(100% - ${scaled(width)}))`;
  return (
    <span className="relative block rounded-full">
      <span
        aria-hidden="true"
        className="absolute rounded-full"
        style={{
          inset: scaled(-(gap + width)),
          ...(glow && { boxShadow: `0 0 ${scaled(2.4 * width)} ${withAlpha(light, glow)}` }),
        }}
      >
        <span
          className="block size-full rounded-full"
          key={rank}
          ref={turnIn}
          style={{ background: `conic-gradient(${metal})`, mask: hole }}
        />
      </span>
      {children}
      <span
        className="absolute -rotate-18 rounded-full p-1.5"
        style={{
          background: ground,
          // Its middle lies on the ring, halfway to the upper left.
          left: scaled(radius - reach * Math.SQRT1_2 - size / 2 - 1.5),
          top: scaled(radius - reach * Math.SQRT1_2 - size / 2 - 1.5),
        }}
      >
        {medal(<RankBadge rank={rank} size={size} />)}
      </span>
    </span>
  );
}
