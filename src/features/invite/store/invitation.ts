// What an invitation link leads to: a group that splits its bills, or a friend who recommends the app.
import { docOf } from '#core/model/json.ts';
import { type ApiResult, apiPath, ask } from '#core/network/index.ts';
import { findGroupInvitation, type GroupInvitation } from '#features/dong/index.ts';

export type Invitation =
  | { readonly kind: 'group'; readonly group: GroupInvitation }
  | { readonly kind: 'friend' }
  | { readonly kind: 'unknown' };

const given = (value: Invitation): ApiResult<Invitation> => ({ ok: true, value });

export async function findInvitation(code: string): Promise<ApiResult<Invitation>> {
  const group = await findGroupInvitation(code);
  // Only a server that knows no such group says anything about the code.
  if (!group.ok) return group;
  if (group.value) return given({ kind: 'group', group: group.value });
  const isFriend = (answer: unknown) => docOf(answer).motabar === true;
  const friend = await ask(isFriend, apiPath`/moaref/peek/${code.toUpperCase()}`);
  if (friend.ok) return given({ kind: friend.value ? 'friend' : 'unknown' });
  const { error } = friend;
  const isRefused = error.kind === 'notFound' || (error.kind === 'server' && error.status === 400);
  return isRefused ? given({ kind: 'unknown' }) : friend;
}
