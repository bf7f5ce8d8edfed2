// How long a story is shown, as the filling part of the bar above it. It waits whenever the story does.
import { useEffect, useEffectEvent, useRef } from 'react';
import { StepProgressBar } from '#core/ui/pages/step-progress-bar.tsx';
import { useReducesMotion } from '#core/ui/theme/motion.ts';

const duration = 10_000;

export interface StoryTimerProps {
  count: number;
  current: number;
  isRunning: boolean;
  onEnd: () => void;
}

/** Give it the story as its key. */
export function StoryTimer({ count, current, isRunning, onEnd }: StoryTimerProps) {
  const fill = useRef<HTMLSpanElement>(null);
  const passing = useRef<Animation>(undefined);
  // Whoever wants less motion turns the stories alone.
  const staysStill = useReducesMotion();
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (staysStill) return;
    // The browser moves it by itself: no frame of the picture below is lost to it.
    passing.current ??= fill.current!.animate({ scale: ['0 1', '1 1'] }, duration);
    const { current: time } = passing;
    if (!isRunning) return time.pause();
    time.onfinish = () => end();
    time.play();
    return () => time.pause();
  }, [isRunning, staysStill]);
  return <StepProgressBar count={count} current={current} filling={fill} />;
}
