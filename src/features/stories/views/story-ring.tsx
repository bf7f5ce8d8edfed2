// The ring around a group of stories: one arc each, thick and in colour while it was not seen.
import { useId } from 'react';
import { arc, turn } from '#core/ui/charts/drawing.ts';
import { mixed } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';

const size = 64;
const gapBetween = 0.16;

export function StoryRing({ seen, color }: { seen: readonly boolean[]; color: string }) {
  const gradient = useId();
  const gap = seen.length > 1 ? gapBetween : 0;
  const sweep = turn / seen.length - gap;
  const middle = { x: size / 2, y: size / 2 };
  return (
    <svg aria-hidden="true" className="absolute inset-0 size-full" fill="none" viewBox={`0 0 ${size} ${size}`}>
      <linearGradient gradientUnits="userSpaceOnUse" id={gradient} x1="10" x2="54" y1="0" y2={size}>
        <stop stopColor={mixed(color, '#000000', 0.22)} />
        <stop offset="0.58" stopColor={color} />
        <stop offset="1" stopColor={mixed(color, '#ffffff', 0.18)} />
      </linearGradient>
      {seen.map((isSeen, index) => (
        <path
          d={arc(middle, size / 2 - 1.3, gap / 2 - turn / 4 + index * (sweep + gap), sweep)}
          // biome-ignore lint/suspicious/noArrayIndexKey: an arc is its place
          key={index}
          stroke={isSeen ? colorOf('border') : `url(#${gradient})`}
          strokeLinecap="round"
          strokeWidth={isSeen ? 1.4 : 2.6}
        />
      ))}
    </svg>
  );
}
