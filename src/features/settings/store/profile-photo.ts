// The person's photo. Every signed-in person may see it; the new one takes the place of the one before.
import { reloadProfileProvider } from '#core/auth/index.ts';
import { newId } from '#core/model/ids.ts';
import { accepted, apiPath, dataOrThrow, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';

/**
 * Both ways of changing the photo end here. `dataOrThrow` throws on a refused request, so the
 * profile is reloaded only after a success and the caller has to handle the rejection. Each call
 * gets a new operation id.
 */
async function change(path: string, body: unknown) {
  // Taken before the wait, so the reload goes to the store that was current when the change began.
  const store = appStore();
  dataOrThrow(await post(accepted, path, body, { opId: newId() }));
  store.set(reloadProfileProvider);
}

/**
 * Needs a signed-in user; without one, reading `userId` throws.
 */
export function saveProfilePhoto({ name, picture }: PickedPhoto): Promise<void> {
  const { userId } = appStore().get(signedInUserProvider)!;
  const form = new FormData();
  const fields = { objectType: 'user', objectColumn: 'profile', objectId: userId, main: 'true' };
  for (const [field, value] of Object.entries(fields)) form.set(field, value);
  form.set('file', new File([picture], name));
  return change('/attachment', form);
}

export const removeProfilePhoto = (photoId: string): Promise<void> =>
  change(apiPath`/attachment/delete/${photoId}`, {});
