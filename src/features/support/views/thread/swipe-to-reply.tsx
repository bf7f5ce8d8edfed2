// A message that is pushed aside far enough is answered.
import { type ReactNode, useState } from 'react';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useDrag } from '#core/ui/motion/drag.ts';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * In pixels, the furthest that the message moves to either side: a pull of 120 is shown as 76.
 */
const farthest = 76;
const farEnough = 56;

export function SwipeToReply({ onReply, children }: { onReply: () => void; children: ReactNode }) {
  const [offset, setOffset] = useState<number>();
  // Comes from the last rendered offset, for both directions: -60 is armed, 50 is not.
  const isArmed = Math.abs(offset ?? 0) >= farEnough;
  const drag = useDrag({
    axes: 'x',
    onMove({ x }) {
      const next = Math.min(farthest, Math.max(-farthest, x));
      // Ticks just when the limit is crossed: from 40 to 58 it does, from 58 to 70 it doesn't.
      // Going back below 56 makes it ready to tick again.
      if (!isArmed && Math.abs(next) >= farEnough) tick();
      setOffset(next);
    },
    onEnd(end) {
      // Without an end nothing is answered, however far the message was pushed.
      if (end && isArmed) onReply();
      // Undefined, unlike 0, marks that no drag is going on. It brings the transition back, so the
      // message glides home, whereas during a drag it follows the finger without delay.
      setOffset(undefined);
    },
  });
  return (
    <div className="relative touch-pan-y" {...drag}>
      {offset !== undefined && offset !== 0 && (
        <span
          className={`absolute inset-y-0 my-auto grid size-32 place-items-center rounded-full ${offset > 0 ? 'left-0' : 'right-0'} ${isArmed ? 'bg-primary text-on-primary' : 'bg-surface-muted text-icon-muted'}`}
          style={{ opacity: Math.min(Math.abs(offset) / farEnough, 1) }}
        >
          <Icon name="reply" size={18} />
        </span>
      )}
      <div
        className={offset === undefined ? 'transition-[translate]' : ''}
        style={{ translate: offset ? `${offset}px` : undefined }}
      >
        {children}
      </div>
    </div>
  );
}
