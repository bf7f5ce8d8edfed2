// A place on home. At the start of the app it shows a picture of what stood there last, until nothing in it is grey any
// more: so the first screen is whole at once, and nothing jumps.
import { useAtomValue } from 'jotai';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { type Pictures, picturesProvider } from '../store/pictures.ts';

/** What takes longer has no network or other troubles, and says so itself. */
const patience = 8000;

const isWhole = (place: Element) => !place.querySelector('.skeleton-bar');

export function Pictured({ name, children }: { name: string; children: ReactNode }) {
  const pictures = useAtomValue(picturesProvider);
  const [picture, setPicture] = useState(() => pictures[name]);
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!picture) return;
    const remove = () => setPicture(undefined);
    const look = () => isWhole(place.current!) && remove();
    look();
    const observer = new MutationObserver(look);
    observer.observe(place.current!, { childList: true, subtree: true });
    const timer = setTimeout(remove, patience);
    return () => {
      observer.disconnect();
      clearTimeout(timer);
    };
  }, [picture]);
  return (
    <>
      <div className={picture ? 'hidden' : 'empty:hidden'} data-place={name} ref={place}>
        {children}
      </div>
      {picture && (
        // biome-ignore lint/security/noDangerouslySetInnerHtml: the page itself wrote it, with every text escaped
        <div aria-hidden="true" dangerouslySetInnerHTML={{ __html: picture }} inert />
      )}
    </>
  );
}

/**
 * Of the places that are seen first. One in which something is still grey keeps its former picture, and rows of transactions
 * need none: they are there at once.
 */
export function takePictures(home: Element, former: Pictures): Pictures {
  const page = home.closest('main');
  const places = [...home.querySelectorAll<HTMLElement>('[data-place]')].filter(
    (place) =>
      place.parentElement!.getBoundingClientRect().top + (page?.scrollTop ?? 0) < innerHeight &&
      !place.querySelector('[data-row]'),
  );
  const pictureOf = (place: HTMLElement) => (isWhole(place) ? place.innerHTML : (former[place.dataset.place!] ?? ''));
  return Object.fromEntries(places.map((place) => [place.dataset.place!, pictureOf(place)]));
}
