// Seconds until something may be asked for again.
import { useEffect, useState } from 'react';

export function useCountdown(first: number) {
  // An object and not a bare number, so that a new start is a new value and sets the timer again.
  const [run, setRun] = useState(() => ({ until: Date.now() + first * 1000 }));
  const [now, setNow] = useState(run.until - first * 1000);
  useEffect(() => {
    const timer = setInterval(() => {
      setNow(Date.now());
      // The last tick has already stored the time, so zero is shown before the timer stops.
      if (Date.now() >= run.until) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [run]);
  const start = (seconds: number) => {
    setNow(Date.now());
    setRun({ until: Date.now() + seconds * 1000 });
  };
  return { secondsLeft: Math.max(0, Math.round((run.until - now) / 1000)), start };
}

/** 65 seconds read 1:05. */
export const minutesAndSeconds = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
