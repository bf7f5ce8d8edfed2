// The red pill with a number that sits on an icon. It pops when the number changes.
import { toPersianDigits } from '#core/model/format.ts';
import { playOnce } from './staggered-entrance.tsx';
import { colorOf } from './theme/palette.ts';

export interface CountBadgeProps {
  count: number;
  color?: string;
  borderColor?: string;
}

const most = 99;

/** The number as the badge shows it. */
export const badgeText = (count: number) => toPersianDigits(String(Math.min(count, most))) + (count > most ? '+' : '');

export function CountBadge({ count, color = colorOf('danger'), borderColor = colorOf('surface') }: CountBadgeProps) {
  return (
    <span
      key={count}
      onAnimationEnd={playOnce}
      className="inline-flex h-18 min-w-18 animate-pop items-center justify-center rounded-full border-2 px-5 text-[0.625rem] leading-none font-bold text-white"
      style={{ background: color, borderColor }}
    >
      {badgeText(count)}
    </span>
  );
}
