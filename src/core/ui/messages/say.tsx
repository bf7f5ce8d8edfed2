// Says aloud what others see happen: saved, taken back, found, answered. All of it in one place, which screen readers watch.
import { useEffect, useSyncExternalStore } from 'react';
import { Signal } from '#core/platform/phone.ts';

interface Said {
  readonly id: number;
  readonly text: string;
}

let said: readonly Said[] = [];
let lastId = 0;
const changed = new Signal();

function tell(next: readonly Said[]) {
  said = next;
  changed.send();
}

/** In ms. A sheet that closes moves the focus, whose new place would talk over what is said sooner. */
const untilFocusRests = 500;
/** In ms. Whoever reads through the page later does not find it. */
const stay = 5000;

export function say(text: string) {
  const one = { id: ++lastId, text };
  setTimeout(() => tell([...said, one]), untilFocusRests);
  setTimeout(() => tell(said.filter(({ id }) => id !== one.id)), untilFocusRests + stay);
}

/** A text that is said when it comes, and whenever it changes. */
export function Spoken({ text }: { text: string }) {
  useEffect(() => say(text), [text]);
  return text;
}

let toldInMessages = 0;
/** A message came into sight, and is read out there. */
export const noteMessage = () => toldInMessages++;

/** For what some pages also show in a message. */
export function sayUnlessTold(text: string) {
  const before = toldInMessages;
  setTimeout(() => toldInMessages === before && say(text), 100);
}

export function SpokenRegion() {
  const texts = useSyncExternalStore(
    (listener) => changed.listen(listener),
    () => said,
  );
  return (
    <div aria-live="polite" className="sr-only" data-spoken>
      {texts.map(({ id, text }) => (
        <p key={id}>{text}</p>
      ))}
    </div>
  );
}
