// A faint grain of dots over a coloured page, the same each time.
import { useId } from 'react';

const side = 400;
const dotCount = 100;

/** Numbers that only look like chance. */
function* numbers(seed: number) {
  for (let state = seed; ; ) {
    state = (state * 48271) % 2147483647;
    yield state / 2147483647;
  }
}

function makeDots() {
  const chance = numbers(11);
  const next = () => chance.next().value!;
  return Array.from({ length: dotCount }, () => ({ x: next() * side, y: next() * side, radius: next() * 0.7 + 0.2 }));
}
const dots = makeDots();

export function Grain({ color }: { color: string }) {
  const id = useId();
  return (
    <svg aria-hidden="true" className="pointer-events-none absolute inset-0 size-full" fill={color}>
      <pattern height={side} id={id} patternUnits="userSpaceOnUse" width={side}>
        {dots.map(({ x, y, radius }) => (
          <circle cx={x} cy={y} key={x} r={radius} />
        ))}
      </pattern>
      <rect fill={`url(#${id})`} height="100%" width="100%" />
    </svg>
  );
}
