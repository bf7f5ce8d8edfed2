// An invisible mark at the end of a growing list: tells when the person comes near it.
import { useEffect, useEffectEvent, useRef } from 'react';

export function NearEnd({ onReached }: { onReached: () => void }) {
  const mark = useRef<HTMLDivElement>(null);
  const reached = useEffectEvent(onReached);
  useEffect(() => {
    // The list scrolls inside its page, so the margin has to count for that scrolling, not for the window.
    const options: IntersectionObserverInit & { scrollMargin: string } = { scrollMargin: '600px' };
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && reached(), options);
    observer.observe(mark.current!);
    return () => observer.disconnect();
  }, []);
  return <div ref={mark} />;
}
