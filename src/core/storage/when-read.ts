// For work that cannot show a list as it grows: the whole of it, as soon as the device has read it.
import type { Atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';

export function whenRead<T>(list: Atom<readonly T[] | undefined>): Promise<readonly T[]> {
  const store = appStore();
  return new Promise((resolve) => {
    const take = () => {
      const read = store.get(list);
      if (read) resolve(read);
      return read !== undefined;
    };
    if (take()) return;
    const stop = store.sub(list, () => take() && stop());
  });
}
