// The bar under a message that runs empty, and with it the time the message stays. It waits while somebody is at the
// message with finger, mouse or keyboard.
import { type FocusEvent, type PointerEvent, useEffect, useEffectEvent, useRef, useState } from 'react';

/** Handlers for the message, and whether somebody is at it. */
export function useAttention() {
  const [touched, setTouched] = useState(false);
  const [hovered, setHovered] = useState(false);
  const [focused, setFocused] = useState(false);
  return {
    isWatched: touched || hovered || focused,
    attention: {
      onPointerDownCapture() {
        setTouched(true);
        // Wherever the finger is by then: a button of the message lets it go.
        const letGo = () => setTouched(false);
        for (const end of ['pointerup', 'pointercancel']) addEventListener(end, letGo, { capture: true, once: true });
      },
      // Not on entering: a message also appears under a mouse that somebody let go of.
      onPointerMove: (event: PointerEvent) => setHovered(event.pointerType === 'mouse'),
      onPointerLeave: () => setHovered(false),
      onFocus: () => setFocused(true),
      onBlur: (event: FocusEvent) => setFocused(event.currentTarget.contains(event.relatedTarget)),
    },
  };
}

export interface CountdownProps {
  /** In ms. */
  duration: number;
  paused: boolean;
  onEnd: () => void;
  className: string;
  color: string;
}

export function Countdown({ duration, paused, onEnd, className, color }: CountdownProps) {
  const bar = useRef<HTMLDivElement>(null);
  const running = useRef<Animation>(undefined);
  const end = useEffectEvent(onEnd);

  useEffect(() => {
    const animation = bar.current!.animate([{ width: '100%' }, { width: '0%' }], { duration, fill: 'forwards' });
    running.current = animation;
    animation.onfinish = () => end();
    return () => animation.cancel();
  }, [duration]);

  useEffect(() => {
    if (paused) running.current?.pause();
    else running.current?.play();
  }, [paused]);

  return (
    <div aria-hidden="true" className={className}>
      <div ref={bar} className="h-full rounded-8" style={{ background: color }} />
    </div>
  );
}
