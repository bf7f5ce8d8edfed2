// A round medal with the piece of a rank, over which a light passes when it is first seen.
import { useId } from 'react';
import type { VarnuRank } from '#core/model/enums.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { mixed } from '../theme/color.ts';
import { reducesMotion } from '../theme/motion.ts';
import { scaled } from '../theme/scaled.ts';
import { crown, cutOf, pieceOf, rankColors, sparkle } from './pieces.ts';

export interface RankBadgeProps {
  rank: VarnuRank;
  /** In px at normal text size. */
  size: number;
  /** A light passes over it, once for each rank. */
  shines?: boolean;
}

/** The piece stands a little below the middle. */
const place = 'translate(17.5 19.5) scale(0.65)';

/**
 * Used as a ref, so React calls it with the element when the band appears and with null when it
 * goes. It has to stay outside the component: a function made anew in each render would be called
 * again each time and replay the light. The key on the band makes a new element for a new rank,
 * which starts the light once more.
 */
function shine(band: SVGRectElement | null) {
  // With reduced motion the band simply stays at its opacity of 0.
  if (!band || reducesMotion()) return;
  // Both keyframes say opacity 1, so the band is seen just while it moves and falls back to 0
  // afterwards. It lies from 36 to 64; moved by 94 it runs from -58 to -30 at the start and from
  // 130 to 158 at the end, outside the disc both times.
  band.animate(
    { transform: ['translateX(-94px)', 'translateX(94px)'], opacity: [1, 1] },
    { duration: 600, easing: 'ease-in-out' },
  );
}

/**
 * Painted from back to front: disc, rings, a pale copy of the piece shifted down by 2.25, the
 * piece, the crown for shah, sparkles, and the passing light. The outline follows the fills of the
 * parts, so that no part covers the edge of another.
 */
export function RankBadge({ rank, size, shines = false }: RankBadgeProps) {
  const { gold, primary } = useColors();
  // Gradients, masks and clips are looked up by id in the whole page. Without a prefix of its own,
  // a badge could be painted with the colours of another one.
  const id = useId();
  // The crown has its own set of colours beside those of the piece; for shah the two are equal.
  const [own, king] = [rankColors(rank, gold), rankColors('shah', gold)];
  // Undefined for most ranks, and then neither the mask nor the reference to it is rendered. The
  // mask takes away fill and outline together, so the pale copy below shows through the hole.
  const cut = cutOf[rank];
  // The name must match the end of an id in the defs.
  const ref = (name: string) => `url(#${id}${name})`;
  // Of a badge as small as a letter the outline would be gone.
  const edge = Math.max(1.8, 60 / (0.65 * size));
  // Hidden from screen readers, so the rank has to be named in text wherever it matters.
  return (
    <svg
      aria-hidden="true"
      className="block shrink-0"
      style={{ width: scaled(size), height: scaled(size) }}
      viewBox="0 0 100 100"
    >
      <defs>
        <linearGradient id={`${id}disc`} x2="1" y2="1">
          <stop stopColor={own.lightest} />
          <stop offset="0.55" stopColor={own.light} />
          <stop offset="1" stopColor={own.mid} />
        </linearGradient>
        <linearGradient id={`${id}ring`} x2="1" y2="1">
          <stop stopColor={own.pale} stopOpacity="0.85" />
          <stop offset="1" stopColor={own.mid} stopOpacity="0.5" />
        </linearGradient>
        <linearGradient gradientUnits="userSpaceOnUse" id={`${id}body`} x2="0" y2="100">
          <stop stopColor={mixed(own.dark, own.mid, 0.35)} />
          <stop offset="1" stopColor={own.dark} />
        </linearGradient>
        <linearGradient gradientUnits="userSpaceOnUse" id={`${id}crown`} x2="100" y2="100">
          <stop stopColor={king.lightest} />
          <stop offset="0.5" stopColor={king.light} />
          <stop offset="1" stopColor={king.mid} />
        </linearGradient>
        <linearGradient id={`${id}light`}>
          <stop stopColor={own.pale} stopOpacity="0" />
          <stop offset="0.5" stopColor={own.pale} stopOpacity="0.6" />
          <stop offset="1" stopColor={own.pale} stopOpacity="0" />
        </linearGradient>
        <clipPath id={`${id}round`}>
          <circle cx="50" cy="50" r="50" />
        </clipPath>
        {cut && (
          <mask id={`${id}cut`}>
            <rect fill="#fff" height="100" width="100" />
            <path d={cut} fill="#000" />
          </mask>
        )}
      </defs>
      <circle cx="50" cy="50" fill={ref('disc')} r="50" />
      <circle cx="50" cy="50" fill="none" r="48.25" stroke={own.mid} strokeWidth="3.5" />
      <circle cx="50" cy="50" fill="none" r="42" stroke={ref('ring')} strokeWidth="2.25" />
      <g fill={own.pale} opacity="0.55" transform={`translate(0 2.25) ${place}`}>
        {pieceOf(rank).map((part) => (
          <path d={part} key={part} />
        ))}
      </g>
      <g transform={place}>
        <g mask={cut && ref('cut')}>
          {pieceOf(rank).map((part) => (
            <path d={part} fill={ref('body')} key={part} />
          ))}
          <path d={pieceOf(rank).join('')} fill="none" stroke={own.dark} strokeLinejoin="round" strokeWidth={edge} />
        </g>
        {rank === 'shah' && (
          <>
            {crown.map((part) => (
              <path d={part} fill={ref('crown')} key={part} />
            ))}
            <path d={crown.join('')} fill="none" stroke={king.dark} strokeLinejoin="round" strokeWidth={edge} />
            <circle cx="50" cy="29.5" fill={primary} r="3" />
            <circle cx="49" cy="28.5" fill={king.pale} opacity="0.75" r="1" />
          </>
        )}
      </g>
      {rank === 'shah' && <path d={sparkle(76, 25, 8) + sparkle(22, 34, 4.5)} fill={own.pale} />}
      {shines && (
        <g clipPath={ref('round')}>
          <g transform="rotate(-36 50 50)">
            <rect fill={ref('light')} height="160" key={rank} opacity="0" ref={shine} width="28" x="36" y="-30" />
          </g>
        </g>
      )}
    </svg>
  );
}
