// How long a story is shown, as the filling part of the bar above it. It waits whenever the story does.
import { useEffect, useEffectEvent, useState } from 'react';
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
  const [passed, setPassed] = useState(0);
  // Whoever wants less motion turns the stories alone.
  const staysStill = useReducesMotion();
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (!isRunning || staysStill) return;
    let last = performance.now();
    let frame = requestAnimationFrame(step);
    function step(time: number) {
      const since = Math.max(0, time - last);
      last = time;
      setPassed((before) => before + since);
      frame = requestAnimationFrame(step);
    }
    return () => cancelAnimationFrame(frame);
  }, [isRunning, staysStill]);
  const isOver = passed >= duration;
  useEffect(() => {
    if (isOver) end();
  }, [isOver]);
  return <StepProgressBar count={count} current={current} progress={staysStill ? 1 : passed / duration} />;
}
