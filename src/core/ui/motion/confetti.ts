// A short burst of confetti over the whole screen.
import { reducesMotion } from '../theme/motion.ts';

const duration = 1400;
const pieces = 14;
const frames = 14;

/** Numbers from 0 to 1 that are the same in every burst. */
function* draws() {
  for (let seed = 42; ; seed = (seed * 16807) % 2147483647) yield ((seed * 16807) % 2147483647) / 2147483647;
}

/** Completes when the last piece has gone; who wants less motion only waits. */
export async function burstConfetti(): Promise<void> {
  const sky = document.createElement('div');
  sky.ariaHidden = 'true';
  sky.className = 'pointer-events-none fixed inset-0 z-80 overflow-clip';
  document.body.append(sky);
  if (!reducesMotion()) {
    const draw = draws();
    const next = () => draw.next().value as number;
    for (let count = 0; count < pieces; count++) sky.append(makePiece(next));
  }
  await new Promise((done) => setTimeout(done, duration));
  sky.remove();
}

function makePiece(next: () => number) {
  const [spread, hue, lift, spin] = [2 * next() - 1, next(), 0.2 * next(), 6 * next()];
  const piece = document.createElement('span');
  piece.className = 'absolute h-12 w-8';
  piece.style.background = `hsl(${hue * 360} 88% 57%)`;
  const path = Array.from({ length: frames + 1 }, (_, frame) => {
    const t = frame / frames;
    const hold = Math.sin(Math.PI * t) * 120 * (1 - lift);
    return {
      opacity: 1 - t,
      translate: `${50 + spread * 45 * t}vw calc(${60 * t + 30}vh - ${hold}px)`,
      rotate: `${spin * t}rad`,
    };
  });
  piece.animate(path, { duration, fill: 'forwards' });
  return piece;
}
