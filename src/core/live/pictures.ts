// Pictures that the server keeps, by their id: fetched once, and in memory until their person signs out.
import { atom } from 'jotai';
import { loadable } from 'jotai/utils';
import { apiClientProvider, apiPath } from '#core/network/index.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { waitingPicture } from '#core/storage/index.ts';

const triesOf = perKey((_id) => atom(0));

const answerOf = perKey((id) =>
  atom(async (get): Promise<Blob> => {
    get(triesOf(id));
    const client = get(apiClientProvider);
    // One that was taken here and waits to be sent is on this device alone.
    const waiting = await waitingPicture(id).catch(() => undefined);
    if (waiting) return waiting;
    const { body } = await client.get(apiPath`/attachment/download/${id}`, undefined, { asBlob: true });
    return body as Blob;
  }),
);

export type FetchedPicture = Blob | 'failed' | undefined;

/** Undefined while it is on its way. Set it to try once more what failed; shown pictures do so with the next network. */
export const pictureProvider = perKey((id) => {
  const answer = loadable(answerOf(id));
  const picture = atom((get): FetchedPicture => {
    const found = get(answer);
    return found.state === 'hasData' ? found.data : found.state === 'hasError' ? 'failed' : undefined;
  });
  const provider = atom(
    (get) => get(picture),
    (get, set) => {
      if (get(picture) === 'failed') set(triesOf(id), (tries) => tries + 1);
    },
  );
  provider.onMount = (retry) => onlineChanged.listen((online) => online && retry());
  return provider;
});

export function loadPicture(id: string): Promise<Blob> {
  const store = appStore();
  store.set(pictureProvider(id));
  return store.get(answerOf(id));
}
