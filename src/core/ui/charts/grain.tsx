// A faint grain of dots over a coloured page, the same each time.
import { circle, clamp } from './drawing.ts';

/** Numbers that only look like chance. */
function* numbers(seed: number) {
  // The seed must not be 0 or a multiple of the modulus, or the state would stay 0 for good.
  for (let state = seed; ; ) {
    // The product stays below 2^53, so the remainder is exact: seed 11 gives 530981, yielded as
    // about 0.00025.
    state = (state * 48271) % 2147483647;
    yield state / 2147483647;
  }
}

function scatter(picture: SVGSVGElement) {
  const { width, height } = picture.getBoundingClientRect();
  const chance = numbers(11);
  const next = () => chance.next().value!;
  picture.replaceChildren();
  // About one dot per 1600 square px, within bounds: 390 by 844 gives 205 dots, a tiny picture
  // still 120.
  for (let left = clamp(Math.floor((width * height) / 1600), 120, 520); left > 0; left--) {
    const place = { x: next() * width, y: next() * height };
    circle(picture, place, next() * 0.7 + 0.2, 'currentColor');
  }
}

function scatterInEachSize(picture: SVGSVGElement | null) {
  if (!picture) return;
  const observer = new ResizeObserver(() => scatter(picture));
  observer.observe(picture);
  return () => observer.disconnect();
}

export const Grain = ({ color }: { color: string }) => (
  <svg
    aria-hidden="true"
    className="pointer-events-none absolute inset-0 size-full"
    ref={scatterInEachSize}
    style={{ color }}
  />
);
