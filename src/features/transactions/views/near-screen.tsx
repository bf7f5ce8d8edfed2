// What of a long list is near the screen: the rest is kept as empty room, and the list grows when its end comes near.
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';

/** Tells whenever an element comes nearer to the page's visible part than `margin` (in px), or goes away from it. */
function watchNearness(element: Element, margin: number, changed: (entry: IntersectionObserverEntry) => void) {
  const observer = new IntersectionObserver((entries) => changed(entries.at(-1)!), {
    root: element.closest('main'),
    rootMargin: `${margin}px 0px`,
  });
  observer.observe(element);
  return () => observer.disconnect();
}

export function NearEnd({ onReached }: { onReached: () => void }) {
  const mark = useRef<HTMLDivElement>(null);
  const reached = useEffectEvent(onReached);
  useEffect(() => watchNearness(mark.current!, 600, ({ isIntersecting }) => isIntersecting && reached()), []);
  return <div ref={mark} />;
}

export interface NearScreenProps {
  /** In px at normal text size, until the real height is known. */
  estimatedHeight: number;
  /** Drawn in the very first frame, for what a list begins with. */
  atOnce?: boolean;
  /** Called only while it is near. */
  children: () => ReactNode;
}

/** Draws a part of a long list only while it is near the screen, and keeps its room while it is not. */
export function NearScreen({ estimatedHeight, atOnce = false, children }: NearScreenProps) {
  const place = useRef<HTMLDivElement>(null);
  const [isNear, setIsNear] = useState(atOnce);
  const [height, setHeight] = useState(`${estimatedHeight / 16}rem`);
  useEffect(
    () =>
      watchNearness(place.current!, 1000, ({ isIntersecting, boundingClientRect }) => {
        if (!isIntersecting) setHeight(`${boundingClientRect.height}px`);
        setIsNear(isIntersecting);
      }),
    [],
  );
  return (
    <div ref={place} style={isNear ? undefined : { height }}>
      {isNear && children()}
    </div>
  );
}
