// Answers that the support team keeps ready: one list for all of them.
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { SavedReply } from '#core/model/records/saved-reply.ts';
import { accepted, apiPath, guardApiCall, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const readReplies = (value: unknown) => listOf(value, SavedReply.read);

export const savedRepliesProvider = serverSnapshot<readonly SavedReply[]>({
  load: (client) => guardApiCall(readReplies, () => client.get('/support/saved-replies')),
  freshFor: 60_000,
  copy: plainCopy('support.savedReplies', readReplies),
});

export const renewReplies = () => appStore().set(savedRepliesProvider, 'now');

/** @param opened as it was when the person began; a new one goes by the id of its attempt, so that it is not kept twice */
export async function saveReply(
  opened: SavedReply | undefined,
  reply: Omit<SavedReply, 'id'>,
  attempt: { readonly opId: string; readonly signal: AbortSignal },
) {
  const send = (path: string, body: object) => post(SavedReply.read, path, body, attempt);
  const answer = await (opened
    ? sendEdit(opened, SavedReply.body(opened), reply, (body) =>
        send(apiPath`/support/saved-reply/edit/${opened.id}`, body),
      )
    : send('/support/saved-reply', { ...reply, id: attempt.opId }));
  // Also after a failure: it may have arrived all the same.
  const renewed = renewReplies();
  if (answer.ok) await renewed;
  return answer;
}

export const noteUse = (id: string) => void post(accepted, apiPath`/support/saved-reply/used/${id}`);

export const deleteReply = (id: string) => post(accepted, apiPath`/support/saved-reply/delete/${id}`);
