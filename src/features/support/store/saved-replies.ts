// Answers that the support team keeps ready: one list for all of them.
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { accepted, apiPath, guardApiCall, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

export interface SavedReply {
  readonly id: string;
  readonly title: string;
  readonly content: string;
  readonly category: string | null;
}

const readReply = (value: unknown): SavedReply => {
  const { id, title, content, category } = docOf(value);
  return { id: textOf(id), title: textOf(title), content: textOf(content), category: textOrNull(category) };
};
const readReplies = (value: unknown) => listOf(value, readReply);

export const savedRepliesProvider = serverSnapshot<readonly SavedReply[]>({
  load: (client) => guardApiCall(readReplies, () => client.get('/support/saved-replies')),
  freshFor: 60_000,
  copy: plainCopy('support.savedReplies', readReplies),
});

export const renewReplies = () => appStore().set(savedRepliesProvider, 'now');

/** @param attempt names a new one, so that it is not kept twice */
export async function saveReply({ id, ...reply }: Omit<SavedReply, 'id'> & { id?: string }, attempt: string) {
  const path = id ? apiPath`/support/saved-reply/edit/${id}` : '/support/saved-reply';
  const answer = await post(readReply, path, { ...reply, ...(!id && { id: attempt }) }, attempt);
  if (answer.ok) await renewReplies();
  return answer;
}

export const noteUse = (id: string) => void post(accepted, apiPath`/support/saved-reply/used/${id}`);

export const deleteReply = (id: string) => post(accepted, apiPath`/support/saved-reply/delete/${id}`);
