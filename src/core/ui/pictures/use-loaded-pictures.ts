// Pictures on their way into the viewer: each is loaded once, for its page and its thumbnail, and again only when asked.
import { useEffect, useState } from 'react';
import type { ViewerItem } from './image-viewer.tsx';

/** Undefined while it is on its way. */
export type LoadedPicture = Blob | 'failed' | undefined;

export function useLoadedPictures(items: readonly ViewerItem[]) {
  const [loaded, setLoaded] = useState<Readonly<Record<string, LoadedPicture>>>({});
  const [asked] = useState(() => new Set<string>());
  const note = (id: string, picture: LoadedPicture) => setLoaded((held) => ({ ...held, [id]: picture }));
  const load = ({ id, load: ask }: ViewerItem) =>
    ask().then(
      (picture) => note(id, picture),
      () => note(id, 'failed'),
    );
  useEffect(() => {
    for (const item of items) {
      if (asked.has(item.id)) continue;
      asked.add(item.id);
      void load(item);
    }
  });
  return {
    pictureOf: (id: string) => loaded[id],
    retry(id: string) {
      note(id, undefined);
      void load(items.find((item) => item.id === id)!);
    },
  };
}
