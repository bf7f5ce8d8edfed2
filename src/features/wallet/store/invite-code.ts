// Enters the code of the friend through whom the person came.
import { inviteCodeIn } from '#core/model/invite-code.ts';
import { accepted, post } from '#core/network/index.ts';
import { renewWallet } from './wallet.ts';

/** @param text the code as it was typed or pasted, perhaps with the whole link. The same one twice does no harm. */
export async function enterInviteCode(text: string) {
  const code = inviteCodeIn(text).toUpperCase();
  const answer = await post(accepted, '/moaref/sabt', { code }, { repeatable: true });
  if (answer.ok) void renewWallet();
  return answer;
}
