// Says that a task is done, and shows it on a picture.
import { docOf, textOf } from '#core/model/json.ts';
import { accepted, apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';
import type { Reward } from '../logic/rewards.ts';
import { renewWallet } from './wallet.ts';

/**
 * Gives the id of the claim.
 * @param opId the same for every try, so that a lost answer makes no second claim
 */
export async function claimReward({ id: padashId }: Reward, madrak: string, opId: string) {
  const answer = await guardApiCall(
    (claim) => textOf(docOf(claim).id),
    () =>
      appStore().get(apiClientProvider).request('/padash/darkhast', { padashId, madrak, opId }, undefined, { opId }),
  );
  if (answer.ok) void renewWallet();
  return answer;
}

export function sendScreenshot(claimId: string, { name, picture }: PickedPhoto) {
  const form = new FormData();
  form.set('objectType', 'padash_daryaft');
  form.set('objectColumn', 'madrak_tasvir');
  form.set('objectId', claimId);
  form.set('main', 'true');
  form.set('file', picture, name);
  return guardApiCall(accepted, () => appStore().get(apiClientProvider).request('/attachment', form));
}
