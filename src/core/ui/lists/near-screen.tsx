// Of a long list only what is near the screen is drawn; the rest is kept as empty room.
import { type ReactNode, startTransition, useEffect, useRef, useState } from 'react';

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
  useEffect(() => {
    const element = place.current!;
    const observer = new IntersectionObserver(
      (entries) => {
        const { isIntersecting, boundingClientRect } = entries.at(-1)!;
        // Drawn in small steps, so that a quick scroll stays smooth.
        startTransition(() => {
          if (!isIntersecting) setHeight(`${boundingClientRect.height}px`);
          setIsNear(isIntersecting);
        });
      },
      { root: element.closest('main'), rootMargin: '1000px 0px' },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={place} style={isNear ? undefined : { height }}>
      {isNear && children()}
    </div>
  );
}
