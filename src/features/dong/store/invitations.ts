// Groups to which a link invites, as whoever holds the link sees them.
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { type ApiError, type ApiResult, type Attempt, accepted, apiPath, ask, post } from '#core/network/index.ts';
import { renewGroups } from './groups.ts';

export interface GroupInvitation {
  readonly id: string;
  readonly title: string;
  readonly memberCount: number;
  readonly members: readonly { readonly displayName: string }[];
  /** Whoever looks belongs to the group already. */
  readonly isMember: boolean;
}

function readInvitation(answer: unknown): GroupInvitation {
  const { id, title, memberCount, members, isMember } = docOf(answer);
  return {
    id: textOf(id),
    title: textOf(title),
    memberCount: wholeOrZero(memberCount),
    members: listOf(members, ({ displayName }) => ({ displayName: textOf(displayName) })),
    isMember: isMember === true,
  };
}

const saysNoSuchCode = (error: ApiError) =>
  error.kind === 'notFound' || (error.kind === 'server' && error.status === 400);

/** Null when no group has the code; a server that cannot be asked says nothing about that. */
export async function findGroupInvitation(code: string): Promise<ApiResult<GroupInvitation | null>> {
  const answer = await ask(readInvitation, apiPath`/dong/join/${code}`);
  return answer.ok || !saysNoSuchCode(answer.error) ? answer : { ok: true, value: null };
}

/** @param displayName how the others see the person; empty for the name of the profile or of the invitation */
export async function joinGroup(code: string, displayName: string, attempt: Attempt): Promise<ApiResult<true>> {
  const body = displayName.trim() ? { displayName: displayName.trim() } : {};
  const answer = await post(accepted, apiPath`/dong/join/${code}`, body, attempt);
  // Also after a failure: the person may be in it all the same.
  const renewed = renewGroups();
  if (answer.ok) await renewed;
  return answer;
}
