// What the slides of stories are made of.
import type { ReactNode } from 'react';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { playOnce } from '#core/ui/motion/staggered-entrance.tsx';
import { PaintedScene } from '#core/ui/scenes/painted-scene.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import type { StoryScene } from '../logic/story-scene.ts';

/** In the middle of its place; what is taller scrolls, and only that keeps the finger to itself. */
export const SlideBody = ({ atStart = false, children }: { atStart?: boolean; children: ReactNode }) => (
  <div
    className="no-scrollbar size-full overflow-y-auto overscroll-contain [container-type:size]"
    ref={scrollsIfTaller}
  >
    <div
      className={`flex min-h-full flex-col py-16 ${atStart ? 'gap-16' : 'items-center justify-center gap-16 text-center'}`}
    >
      {children}
    </div>
  </div>
);

/**
 * A ref callback that returns its own cleanup, which React runs when the element goes. It stands
 * at module level so that its identity stays the same between renders; a function made anew in
 * each render would tear down and rebuild the observer every time.
 */
export function scrollsIfTaller(place: HTMLElement | null) {
  if (!place) return;
  const observer = new ResizeObserver(() => {
    // Both heights are rounded to whole pixels, so a difference of one is not taken for overflow:
    // 601 in 600 stays still, 602 scrolls. The empty string removes the inline style again once
    // the content fits.
    place.style.touchAction = place.scrollHeight > place.clientHeight + 1 ? 'pan-y' : '';
  });
  // The place changes with the screen and its content with texts and pictures, and neither size
  // tells of the other, so both are watched. Observing also reports once at the start, which makes
  // a first measurement by hand needless.
  observer.observe(place);
  observer.observe(place.lastElementChild!);
  return () => observer.disconnect();
}

/** Pieces of a slide come in one after the other. */
export const Entering = ({ after = 0, children }: { after?: number; children: ReactNode }) => (
  <div
    className="flex w-full animate-rise flex-col items-center"
    onAnimationEnd={playOnce}
    style={{ animationDelay: `${after}ms` }}
  >
    {children}
  </div>
);

export function SlideLabel({ icon, text }: { icon?: IconName; text: string }) {
  const tone = useAccentTone()!;
  return (
    <p
      className="flex max-w-full items-center gap-4 rounded-full border px-12 py-4 text-caption font-semibold"
      style={{ background: tintOf(tone.emphasis, 18), borderColor: tintOf(tone.emphasis, 42) }}
    >
      {icon && <Icon name={icon} size={16} />}
      <span className="truncate">{text}</span>
    </p>
  );
}

export interface GlowProps {
  icon: IconName;
  /** Painted in place of the icon. */
  scene?: StoryScene | undefined;
  /**
   * Lowers the limits to make room for facts below. In a slide of 400 by 700 px with a 16 px rem,
   * the large glow is min(320, 336) = 320 px wide and the small one min(320, 252) = 252 px. These
   * units need the size container that SlideBody sets up.
   */
  isSmall?: boolean;
}

/** The scene of the story, or its icon, in the light of its colour. */
export function Glow({ icon, scene, isSmall = false }: GlowProps) {
  const tone = useAccentTone()!;
  return (
    <div
      aria-hidden="true"
      className={`relative grid aspect-square shrink-0 place-items-center ${scene ? '' : 'animate-pop-in'} ${isSmall ? 'w-[clamp(7rem,min(80cqw,36cqh),20rem)]' : 'w-[clamp(8rem,min(80cqw,48cqh),24rem)]'}`}
      onAnimationEnd={playOnce}
    >
      <span
        className="absolute inset-0 rounded-full"
        style={{
          background: `radial-gradient(closest-side, ${tintOf(tone.backdrop, 45)}, ${tintOf(tone.backdrop, 12)} 62%, transparent)`,
        }}
      />
      {scene ? (
        <PaintedScene {...scene}>
          <IconDisc icon={icon} />
        </PaintedScene>
      ) : (
        <IconDisc icon={icon} />
      )}
    </div>
  );
}

/**
 * Measured in percent of what surrounds it, so it needs a parent with a size and a position. The
 * svg rule with its important mark overrides the 56 given to Icon: it shrinks to 12% of the
 * slide's height where that is less than 3.5rem.
 */
function IconDisc({ icon }: { icon: IconName }) {
  const tone = useAccentTone()!;
  return (
    <>
      <span
        className="absolute inset-[13%] rounded-full border"
        style={{ background: tintOf(tone.content, 5), borderColor: tintOf(tone.content, 7) }}
      />
      <span
        className="grid size-[48%] place-items-center rounded-full"
        style={{
          background: `linear-gradient(to bottom left, ${tintOf(tone.content, 24)}, ${tintOf(tone.backdrop, 45)})`,
          boxShadow: `0 0 40px ${tintOf(tone.backdrop, 45)}`,
        }}
      >
        <span className="grid place-items-center [&>svg]:!size-[min(3.5rem,12cqh)]">
          <Icon name={icon} size={56} />
        </span>
      </span>
    </>
  );
}
