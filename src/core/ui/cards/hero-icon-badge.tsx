// The large icon at the top of introductions, and the list of points below it.
import { Icon, type IconName } from '../icons/icon.tsx';
import { playOnce } from '../motion/staggered-entrance.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';

/**
 * The rings, the shadow and the small icon share one tone, so a caller changes the whole badge
 * through a single colour.
 */
export interface HeroIconBadgeProps {
  icon: IconName;
  /**
   * Any CSS colour. Given, it also fills the disc as a gradient that ends in a tint of 72; left
   * out, the disc takes the brand class and the rest the primary colour.
   */
  color?: string;
  /** A small one at the lower corner. */
  secondIcon?: IconName;
}

/**
 * The rings and the small icon are placed absolutely, so the disc alone takes a cell of the grid
 * and stays centred in the 120 box.
 */
export function HeroIconBadge({ icon, color, secondIcon }: HeroIconBadgeProps) {
  // Kept apart from color, because the disc still has to know whether a colour was given: that
  // decides between the gradient and the brand class.
  const tone = color ?? colorOf('primary');
  return (
    <span className="relative grid size-120 shrink-0 animate-zoom-in place-items-center" onAnimationEnd={playOnce}>
      <span className="absolute size-120 rounded-full border-[1.5px]" style={{ borderColor: tintOf(tone, 8) }} />
      <span className="absolute size-96 rounded-full border-[1.5px]" style={{ borderColor: tintOf(tone, 16) }} />
      <span
        className={`grid size-72 place-items-center rounded-full text-on-primary ${color ? '' : 'bg-brand'}`}
        style={{
          backgroundImage: color && `linear-gradient(to bottom right, ${color}, ${tintOf(color, 72)})`,
          boxShadow: `0 10px 24px -6px ${tintOf(tone, 32)}`,
        }}
      >
        <Icon name={icon} size={33} />
      </span>
      {secondIcon && (
        <span
          className="absolute end-18 bottom-18 grid size-34 place-items-center rounded-full border border-divider bg-surface shadow-[0_4px_10px_var(--color-shadow)]"
          style={{ color: tone }}
        >
          <Icon name={secondIcon} size={17} />
        </span>
      )}
    </span>
  );
}

export interface IconPoint {
  icon: IconName;
  /**
   * Drawn plainly for the icon and as a tint behind it.
   */
  color: string;
  /**
   * Also the React key of the point, so titles must differ within one list.
   */
  title: string;
  body: string;
}

export const IconPointList = ({ points }: { points: readonly IconPoint[] }) => (
  <ul className="flex flex-col gap-14 rounded-16 border border-divider bg-surface p-14">
    {points.map(({ icon, color, title, body }) => (
      <li key={title} className="flex gap-12 text-body">
        <span
          className="grid size-32 shrink-0 place-items-center rounded-12"
          style={{ background: tintOf(color), color }}
        >
          <Icon name={icon} size={17} />
        </span>
        <div className="flex whole-words flex-col gap-2">
          <h3 className="font-bold">{title}</h3>
          <p className="leading-[1.6] text-text-muted">{body}</p>
        </div>
      </li>
    ))}
  </ul>
);
