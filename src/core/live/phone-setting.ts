// What the phone lets the app do.
import { useEffect, useState } from 'react';
import { resumed } from '#core/platform/phone.ts';

/**
 * The person may change it in the phone's settings and on other pages, so it is read anew whenever the page comes into sight.
 * @param read always the same function
 * @returns what it gives, and a way to read it once more
 */
export function usePhoneSetting<T>(read: () => T) {
  const [setting, setSetting] = useState(read);
  useEffect(() => {
    setSetting(read);
    return resumed.listen(() => setSetting(read));
  }, [read]);
  return [setting, () => setSetting(read)] as const;
}
