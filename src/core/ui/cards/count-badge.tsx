// The red pill with a number that sits on an icon. It pops when the number changes.
import { localizedDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { useLanguage } from '#core/state/language.ts';
import { playOnce } from '../motion/staggered-entrance.tsx';
import { colorOf, readableColorOf } from '../theme/palette.ts';

export interface CountBadgeProps {
  count: number;
  color?: string;
  borderColor?: string;
}

const most = 99;

/** The number as the badge shows it. */
export const badgeText = (count: number, language: AppLanguage) =>
  localizedDigits(String(Math.min(count, most)), language) + (count > most ? '+' : '');

export function CountBadge({
  count,
  color = readableColorOf('danger'),
  borderColor = colorOf('surface'),
}: CountBadgeProps) {
  const language = useLanguage();
  return (
    <span
      key={count}
      onAnimationEnd={playOnce}
      className="inline-flex h-18 min-w-18 animate-pop items-center justify-center rounded-full border-2 px-5 text-[0.625rem] leading-none font-bold text-on-primary"
      style={{ background: color, borderColor }}
    >
      {badgeText(count, language)}
    </span>
  );
}
