// What the phone lets the app do.
import { useEffect, useState } from 'react';
import { resumed, Signal } from '#core/platform/phone.ts';

/** Somebody asked the person on one part of the page; the others say the same. */
const asked = new Signal();

/**
 * The person may change it in the phone's settings and on other pages, so it is read anew whenever the page comes into sight.
 * @param read always the same function
 * @returns what it gives, and a way to read it once more, everywhere
 */
export function usePhoneSetting<T>(read: () => T) {
  const [setting, setSetting] = useState(read);
  useEffect(() => {
    const look = () => setSetting(read);
    look();
    const stops = [resumed.listen(look), asked.listen(look)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [read]);
  return [setting, () => asked.send()] as const;
}
