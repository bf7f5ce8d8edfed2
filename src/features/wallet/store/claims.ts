// Says that a task is done, and shows it on a picture.
import { sendPicture } from '#core/live/pictures.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { post } from '#core/network/index.ts';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';
import type { Reward } from '../logic/rewards.ts';
import { renewWallet } from './wallet.ts';

/**
 * Gives the id of the claim.
 * @param opId the same for every try, so that a lost answer makes no second claim
 */
export async function claimReward({ id: padashId }: Reward, madrak: string, opId: string, signal: AbortSignal) {
  const readId = (claim: unknown) => textOf(docOf(claim).id);
  const answer = await post(readId, '/padash/darkhast', { padashId, madrak, opId }, { opId, signal });
  // Also after a failure: the claim may have arrived all the same.
  void renewWallet();
  return answer;
}

export const sendScreenshot = (claimId: string, photo: PickedPhoto, signal: AbortSignal) =>
  sendPicture({ objectType: 'padash_daryaft', objectColumn: 'madrak_tasvir', objectId: claimId }, photo, signal);
