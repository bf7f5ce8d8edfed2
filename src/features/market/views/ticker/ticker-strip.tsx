// A strip whose content passes by, like the one below a market report. It rests while nobody can see it, under a finger
// and once the page has been left alone for a while; who wants less motion moves it by hand.
import type { ReactNode } from 'react';
import { useReducesMotion } from '#core/ui/theme/motion.ts';

/** In px a second. */
const speed = 40;
const [quickest, slowest] = [8, 60];
/** After so many milliseconds without a touch of the page, a phone on a table saves its strength. */
const patience = 20_000;

/** Moves a part that holds its content twice, so that one passes while the other comes. */
function keepMoving(track: HTMLElement, onLeft: TickerStripProps['onLeft']) {
  const passing = track.animate({ translate: ['0', '-50%'] }, { duration: slowest * 1000, iterations: Infinity });
  // The width changes with every price: another speed moves nothing from its place, as a new start would.
  const pace = new ResizeObserver(() => {
    const seconds = Math.min(Math.max(track.offsetWidth / 2 / speed, quickest), slowest);
    passing.updatePlaybackRate(slowest / seconds);
  });
  pace.observe(track);

  const reasons = new Set<string>();
  const rest = (reason: string, isGiven: boolean) => {
    if (isGiven) reasons.add(reason);
    else reasons.delete(reason);
    if (reasons.size > 0) passing.pause();
    else passing.play();
  };
  const sight = new IntersectionObserver((entries) => rest('unseen', !entries.at(-1)!.isIntersecting));
  sight.observe(track.parentElement!);
  const causes = { pointerenter: true, pointerleave: false, pointercancel: false, focusin: true, focusout: false };
  const listen = (event: Event) =>
    rest(event.type.startsWith('focus') ? 'focus' : 'pointer', causes[event.type as keyof typeof causes]);
  for (const name of Object.keys(causes)) track.addEventListener(name, listen);

  let untouched: ReturnType<typeof setTimeout> | undefined;
  const leave = (isLeft: boolean) => {
    rest('untouched', isLeft);
    onLeft(isLeft);
  };
  const touched = () => {
    clearTimeout(untouched);
    untouched = setTimeout(leave, patience, true);
    leave(false);
  };
  const touches = new AbortController();
  for (const name of ['pointerdown', 'keydown', 'scroll', 'wheel']) {
    addEventListener(name, touched, { capture: true, passive: true, signal: touches.signal });
  }
  touched();
  return () => {
    clearTimeout(untouched);
    touches.abort();
    passing.cancel();
    pace.disconnect();
    sight.disconnect();
    for (const name of Object.keys(causes)) track.removeEventListener(name, listen);
  };
}

export interface TickerStripProps {
  /** Draws the content; what passes again is there for the eye and the finger only. */
  children: (isRepeated: boolean) => ReactNode;
  /** Hears whether the page has been left alone. Has to stay the same function: another one starts the strip anew. */
  onLeft: (isLeft: boolean) => void;
}

/** Runs from right to left in every language. */
export function TickerStrip({ children, onLeft }: TickerStripProps) {
  const isStill = useReducesMotion();
  const move = (track: HTMLElement | null) => (track ? keepMoving(track, onLeft) : undefined);
  const content = (isRepeated: boolean) => (
    <div aria-hidden={isRepeated || undefined} className="flex min-w-1/2 shrink-0 items-center">
      {children(isRepeated)}
    </div>
  );
  return isStill ? (
    <div className="no-scrollbar overflow-x-auto overscroll-x-contain" dir="ltr">
      {content(false)}
    </div>
  ) : (
    <div className="overflow-x-hidden mask-x-from-95% mask-x-to-100%" dir="ltr">
      <div className="flex w-max min-w-[200%]" ref={move}>
        {content(false)}
        {content(true)}
      </div>
    </div>
  );
}
