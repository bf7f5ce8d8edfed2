// Pictures that the server keeps, by their id: fetched once, and in memory until their person signs out.
import { atom } from 'jotai';
import { loadable } from 'jotai/utils';
import { type ApiClient, accepted, apiClientProvider, apiPath, post } from '#core/network/index.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { waitingPicture } from '#core/storage/index.ts';

export type FetchedPicture = Blob | 'failed' | undefined;

/** What lies on the server by its id, each fetched when it is first shown. */
export function fetchedFiles(fetch: (client: ApiClient, id: string) => Promise<Blob>) {
  const triesOf = perKey((_id) => atom(0));
  const answerOf = perKey((id) =>
    atom((get): Promise<Blob> => {
      get(triesOf(id));
      return fetch(get(apiClientProvider), id);
    }),
  );
  /** Undefined while it is on its way. Set it to try once more what failed; shown pictures do so with the next network. */
  const provider = perKey((id) => {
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
  const load = (id: string): Promise<Blob> => {
    const store = appStore();
    store.set(provider(id));
    return store.get(answerOf(id));
  };
  return { provider, load };
}

export const { provider: pictureProvider, load: loadPicture } = fetchedFiles(async (client, id) => {
  // One that was taken here and waits to be sent is on this device alone.
  const waiting = await waitingPicture(id).catch(() => undefined);
  if (waiting) return waiting;
  const { body } = await client.get(apiPath`/attachment/download/${id}`, undefined, { asBlob: true });
  return body as Blob;
});

/** What a picture belongs to, and as what. */
export interface PicturePlace {
  readonly objectType: string;
  readonly objectColumn: string;
  readonly objectId: string;
}

/** At once, for things that live on the server alone. It takes the place of an earlier one. */
export function sendPicture(
  place: PicturePlace,
  { name, picture }: { readonly name: string; readonly picture: Blob },
  signal: AbortSignal,
) {
  const form = new FormData();
  for (const [field, value] of Object.entries({ ...place, main: 'true' })) form.set(field, value);
  form.set('file', picture, name);
  return post(accepted, '/attachment', form, { signal });
}
