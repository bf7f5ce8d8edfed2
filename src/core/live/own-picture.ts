// The photo of the person who is signed in, small enough to be kept on the phone: it is there with the first screen, also
// without a network.
import { atom } from 'jotai';
import { profileProvider } from '#core/auth/index.ts';
import { textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { appStore } from '#core/state/app-store.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { redrawn } from '#core/ui/pictures/redraw.ts';
import { loadPicture } from './pictures.ts';

interface Kept {
  readonly photoId: string;
  /** Holds the picture itself. */
  readonly url: string;
}

const side = 160;
const none: Kept = { photoId: '', url: '' };
const keptProvider = prefAtom(
  'profile.photo',
  json((value): Kept => (isDoc(value) ? { photoId: textOf(value.photoId), url: textOf(value.url) } : none)),
  none,
);

const renewProvider = atom(null, async (get, set) => {
  const profile = get(profileProvider);
  const photoId = profile?.profileId ?? '';
  if (!profile || photoId === get(keptProvider).photoId) return;
  if (!photoId) return set(keptProvider, none);
  try {
    const small = await redrawn(await loadPicture(photoId), { width: side, height: side });
    set(keptProvider, { photoId, url: await addressOf(small) });
  } catch {
    // Without a network the photo comes with the next start.
  }
});

function addressOf(picture: Blob): Promise<string> {
  const reader = new FileReader();
  const { promise, resolve, reject } = Promise.withResolvers<string>();
  reader.addEventListener('load', () => resolve(reader.result as string));
  reader.addEventListener('error', () => reject(reader.error));
  reader.readAsDataURL(picture);
  return promise;
}

/** Where the photo is; undefined for whoever has none. */
export const ownPictureProvider = atom(
  (get) => get(keptProvider).url || undefined,
  (_get, set) => set(renewProvider),
);
ownPictureProvider.onMount = (renew) => {
  void renew();
  return appStore().sub(profileProvider, renew);
};
