// An open conversation: it follows the server while somebody looks at it, and tells the others what they have read.
import { atom } from 'jotai';
import type { ApiError } from '#core/model/api-error.ts';
import { textOf } from '#core/model/json.ts';
import type { RealtimeEvent } from '#core/model/realtime-event.ts';
import { isDoc } from '#core/model/record.ts';
import { Message, personName, readConversation, readMessageList } from '#core/model/records/conversation.ts';
import { accepted, apiPath, ask, post, realtimeClientProvider } from '#core/network/index.ts';
import { onlineChanged, resumed } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import {
  emptyThread,
  isPeer,
  later,
  pageSize,
  peerReadAtOf,
  renewed,
  type Thread,
  touches,
  withMessages,
} from '../logic/thread.ts';
import { draftProvider, dropDraft } from './drafts.ts';
import { keepThread, keptThread } from './kept-threads.ts';

/** So long somebody counts as writing after the last sign of it, in ms. */
const typingLasts = 4000;
/** How many pages may lie between what is held and what the server has now. */
const longestGap = 25;

const subscribe = 'conversation.subscribe';

const ownIdIn = (store: AppStore) => store.get(signedInUserProvider)?.userId;

const heldOf = perKeyInUse((_id: string) => atom<Thread>(emptyThread));

type Changes = Partial<Thread> | ((thread: Thread) => Partial<Thread>);

export function changeThread(id: string, changes: Changes, store = appStore()) {
  const held = store.get(heldOf(id));
  store.set(heldOf(id), { ...held, ...(typeof changes === 'function' ? changes(held) : changes) });
}

/** Follows the conversation for as long as it is shown. */
export const threadProvider = perKeyInUse((id: string) => {
  const held = heldOf(id);
  const provider = atom(
    (get) => get(held),
    () => {},
  );
  provider.onMount = () => follow(appStore(), id);
  return provider;
});

/** What the server told is kept as it is, and read. */
const withTold =
  <T>(read: (told: unknown) => T) =>
  (told: unknown) => ({ told, value: read(told) });

const readPage = (id: string, before?: string | null) =>
  ask(withTold(readMessageList), apiPath`/chat/messages/${id}`, { limit: pageSize, before });

export async function loadThread(id: string, store = appStore()): Promise<void> {
  const { messages: before, conversation: known } = store.get(heldOf(id));
  changeThread(id, { isLoading: !known }, store);
  const answer = await ask(withTold(readConversation), apiPath`/chat/conversation/${id}`);
  if (!answer.ok) {
    const kept = !known && answer.error.kind === 'network' ? keptThread(store, id) : undefined;
    return changeThread(id, { ...kept, isLoading: false, error: answer.error }, store);
  }
  const { told, value: conversation } = answer.value;
  if (!conversation.isMember) {
    return changeThread(id, { conversation, messages: [], isLoading: false, error: undefined }, store);
  }
  // Whoever began to take part was not let in before.
  if (known && !known.isMember) store.get(realtimeClientProvider).send(subscribe, { conversationId: id });
  const ownId = ownIdIn(store);
  const newest = await readSince(id, before);
  if ('error' in newest) return changeThread(id, { conversation, isLoading: false, error: newest.error }, store);
  keepThread(store, { id, conversation: told, messages: newest.told });
  changeThread(
    id,
    ({ messages, hasOlder, peerReadAt }) => ({
      conversation,
      messages: renewed(
        newest.reaches ? messages : messages.filter((one) => !before.includes(one)),
        before,
        newest.page,
      ),
      hasOlder: newest.reaches && before.length > 0 ? hasOlder : newest.hasOlder,
      peerReadAt: later(peerReadAt, peerReadAtOf(conversation, ownId)),
      isLoading: false,
      error: undefined,
    }),
    store,
  );
}

interface Newest {
  /** The newest page as the server told it. */
  readonly told: unknown;
  readonly page: readonly Message[];
  /** They go back to what is held already. */
  readonly reaches: boolean;
  readonly hasOlder: boolean;
}

/** The newest messages, back to those that are held, so that nothing is missing in between. */
async function readSince(id: string, held: readonly Message[]): Promise<Newest | { readonly error: ApiError }> {
  let page: readonly Message[] = [];
  let newest: unknown;
  for (let count = 1; ; count++) {
    const answer = await readPage(id, page.at(-1)?.createdAt);
    if (!answer.ok) return answer;
    const { told, value } = answer.value;
    newest ??= told;
    page = [...page, ...value];
    const hasOlder = value.length >= pageSize;
    const reaches = touches(held, value);
    if (reaches || !hasOlder || held.length === 0 || count === longestGap) {
      return { told: newest, page, reaches, hasOlder };
    }
  }
}

export async function loadOlder(id: string): Promise<void> {
  const store = appStore();
  const { messages, hasOlder, isLoadingOlder } = store.get(heldOf(id));
  const oldest = messages[0];
  if (!hasOlder || isLoadingOlder || !oldest) return;
  changeThread(id, { isLoadingOlder: true }, store);
  const answer = await readPage(id, oldest.createdAt);
  changeThread(
    id,
    (thread) => ({
      isLoadingOlder: false,
      // What was asked for before the messages were read anew may leave a gap now.
      ...(answer.ok &&
        thread.messages[0]?.id === oldest.id && {
          messages: withMessages(thread.messages, answer.value.value),
          hasOlder: answer.value.value.length >= pageSize,
        }),
    }),
    store,
  );
}

export const tellTyping = (conversationId: string, isTyping: boolean) =>
  appStore()
    .get(realtimeClientProvider)
    .send(isTyping ? 'typing.start' : 'typing.stop', { conversationId });

function follow(store: AppStore, id: string) {
  const client = store.get(realtimeClientProvider);
  const load = () => void loadThread(id, store);
  let typing: ReturnType<typeof setTimeout> | undefined;
  const showTyping = (isPeerTyping: boolean) => {
    clearTimeout(typing);
    changeThread(id, { isPeerTyping }, store);
    if (isPeerTyping) typing = setTimeout(() => showTyping(false), typingLasts);
  };
  const hear = (event: RealtimeEvent) => {
    if (!('payload' in event) || event.payload?.conversationId !== id) return;
    if (event.kind === 'typing') {
      if (event.payload.userId !== ownIdIn(store)) showTyping(event.isTyping);
    } else if (event.kind === 'conversation') {
      if (event.type === 'message.created') showTyping(false);
      changeThread(id, after(event, ownIdIn(store)), store);
    }
  };
  const stops = [
    client.events.listen(hear),
    store.sub(heldOf(id), () => dropArrived(store, id)),
    onlineChanged.listen((online) => online && load()),
    client.subscribe({
      subscribe: { type: subscribe, payload: { conversationId: id } },
      unsubscribe: { type: 'conversation.unsubscribe', payload: { conversationId: id } },
      onConnected: load,
    }),
  ];
  if (client.status !== 'connected') load();
  return () => {
    showTyping(false);
    for (const stop of stops) stop();
  };
}

const after =
  ({ type, payload }: Extract<RealtimeEvent, { kind: 'conversation' | 'unknown' }>, ownId: string | undefined) =>
  (thread: Thread): Partial<Thread> => {
    const { messages, conversation, peerReadAt } = thread;
    const told = payload ?? {};
    switch (type) {
      case 'message.created':
        return { messages: withMessages(messages, [Message.read(told)]) };
      case 'message.updated':
        return touches(messages, [Message.read(told)])
          ? { messages: withMessages(messages, [Message.read(told)]) }
          : {};
      case 'message.deleted':
        return { messages: messages.filter(({ id }) => id !== textOf(told.messageId)) };
      case 'message.seen': {
        if (!conversation || !isPeer(conversation, textOf(told.userId), ownId)) return {};
        const seen = messages.find(({ id }) => id === textOf(told.lastReadMessageId));
        return { peerReadAt: later(peerReadAt, seen?.createdAt ?? null) };
      }
      case 'ticket.status_changed': {
        if (!conversation?.ticket) return {};
        const { status, priority } = conversation.ticket;
        const ticket = {
          ...conversation.ticket,
          status: textOf(told.status) || status,
          priority: textOf(told.priority) || priority,
          ...(isDoc(told.assignedAgent) && { assignedAgent: personName(told.assignedAgent) }),
        };
        return { conversation: { ...conversation, ticket } };
      }
      default:
        return {};
    }
  };

/** Whether a message stands in the conversation, as far as that is known here. */
export const hasArrived = (store: AppStore, conversationId: string, messageId: string): boolean =>
  store.get(heldOf(conversationId)).messages.some(({ id }) => id === messageId);

/** What came back as a draft because no answer came may have arrived all the same. */
function dropArrived(store: AppStore, id: string) {
  const { sentAs } = store.get(draftProvider(id));
  if (sentAs && hasArrived(store, id, sentAs)) dropDraft(id, store);
}

/**
 * Tells the server how far the person has read, once for each newest message. Runs while the messages are shown, and
 * counts only what can be seen.
 */
export function markRead(id: string) {
  const store = appStore();
  let marked: string | undefined;
  const mark = () => {
    const { conversation, messages } = store.get(heldOf(id));
    const newest = messages.at(-1)?.id;
    if (!conversation?.isMember || !newest || newest === marked || document.visibilityState !== 'visible') return;
    marked = newest;
    void post(accepted, apiPath`/chat/conversation/read/${id}`, { lastReadMessageId: newest }).then(({ ok }) => {
      if (!ok && marked === newest) marked = undefined;
    });
  };
  mark();
  const stops = [store.sub(heldOf(id), mark), resumed.listen(mark)];
  return () => {
    for (const stop of stops) stop();
  };
}
