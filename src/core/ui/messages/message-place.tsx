// Where every message lies: at the foot of what is seen, above the buttons there or a low sheet. So none covers the name
// of a page, the way back, a Save button or a choice.
import { type ReactNode, useEffect, useState } from 'react';

export const MessagePlace = ({ children }: { children: ReactNode }) => (
  <div
    className="pointer-events-none fixed inset-x-16 top-0 z-70 mx-auto flex h-dvh max-w-528 flex-col justify-end gap-8 pb-[max(var(--kept-clear,0px)+8px,env(safe-area-inset-bottom)+16px)] transition-[padding]"
    data-messages
    data-react-aria-top-layer="true"
    ref={aboveKeyboard}
  >
    {children}
  </div>
);

/** On an iPhone the keyboard covers the page, which keeps its height. */
function aboveKeyboard(place: HTMLElement | null) {
  const view = window.visualViewport;
  if (!place || !view) return;
  const fit = () => {
    const isZoomed = view.scale > 1;
    place.style.height = isZoomed ? '' : `${view.offsetTop + view.height}px`;
  };
  view.addEventListener('resize', fit);
  return () => view.removeEventListener('resize', fit);
}

/** In ms. By then it has been seen. */
const unseen = 600;

/** Who taps at the moment in which a message comes means what lay there before, and the tap goes through to that. */
export function useIsSeen(): boolean {
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSeen(true), unseen);
    return () => clearTimeout(timer);
  }, []);
  return isSeen;
}
