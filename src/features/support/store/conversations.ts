// The conversations of the person, and how much in them is unread; also without a network.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { plainCopy, serverSnapshots } from '#core/live/server-snapshot.ts';
import type { DueBadge } from '#core/model/due.ts';
import { listIn } from '#core/model/json.ts';
import { type Conversation, readConversationList, readSupportInboxPage } from '#core/model/records/conversation.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { ask, guardApiCall, realtimeClientProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import type { PageFetcher } from '#core/ui/lists/paged-list.ts';

export type ConversationType = 'support' | 'feedback';

/**
 * Only the fact that the number changes matters, not its value: the snapshots below name it as
 * their basis.
 */
const revisions = atom(0);

/** Changes whenever a conversation moved on, somewhere; also while no list is shown. */
export const supportRevisionProvider = atom((get) => get(revisions));

/**
 * Hands back what listen returns, so whoever runs the effect holds it. Events about other tables
 * leave the revision alone.
 */
export const followSupport: AppEffect = (store) =>
  store.get(realtimeClientProvider).events.listen((event) => {
    if (event.kind === 'tableInvalidation' && event.tableName === 'support') {
      store.set(revisions, store.get(revisions) + 1);
    }
  });

/** As the server sends them, so that the copy is read by the same rules. */
const rawLists = serverSnapshots<readonly unknown[], [ConversationType]>((type) => ({
  load: (client) => guardApiCall(listIn, () => client.get('/chat/conversations', { type })),
  freshFor: 60_000,
  copy: plainCopy(`support.conversations.${type}`, listIn),
  basis: supportRevisionProvider,
}));

/**
 * While no list is there the value stays undefined, which keeps "not known yet" apart from an
 * empty list. The error is passed on beside the value, so a reader can have both.
 */
export const conversationsProvider = perKey((type: ConversationType) =>
  atom((get) => {
    const { value, error } = get(rawLists(type));
    return { value: value && readConversationList(value), error };
  }),
);

export const renewConversations = (type: ConversationType) => appStore().set(rawLists(type), 'now');

export type InboxRow = ReturnType<typeof readSupportInboxPage>['items'][number];

/** @param status only tickets of this status; all without it */
export const fetchInbox =
  (status?: string): PageFetcher<InboxRow & { readonly id: string }> =>
  async (page, limit) => {
    // A failed answer goes back untouched. In a good one every row gets the id of its conversation
    // on top, since the row type of this fetcher asks for an id that the inbox row is not relied
    // on to have.
    const answer = await ask((told) => readSupportInboxPage(told, page), '/support/inbox', { page, limit, status });
    if (!answer.ok) return answer;
    const items = answer.value.items.map((row) => ({ ...row, id: row.conversation.id }));
    return { ok: true, value: { ...answer.value, items } };
  };

/**
 * One request for the first 100 rows has to do, so the sum covers those alone. Closed tickets
 * don't count: with 2 and 3 unread in open ones and 4 in a closed one, the result is 5. Unlike the
 * lists above, it names no copy.
 */
const inboxCount = serverSnapshots<number, []>(() => ({
  load: (client) =>
    guardApiCall(
      (told) =>
        readSupportInboxPage(told, 1)
          .items.filter(({ ticket }) => ticket.status !== 'closed')
          .reduce((sum, { unreadCount }) => sum + unreadCount, 0),
      () => client.get('/support/inbox', { page: 1, limit: 100 }),
    ),
  freshFor: 60_000,
  basis: supportRevisionProvider,
}));

/**
 * The default covers a list that has not come yet, which then counts as 0.
 */
const unreadIn = (conversations: readonly Conversation[] = []) =>
  conversations.reduce((sum, { unreadCount }) => sum + unreadCount, 0);

export interface UnreadCounts {
  readonly support: number;
  readonly feedback: number;
  readonly inbox: number;
}

/**
 * The permission is asked before the list is read. So a person without it gets 0, and this atom
 * doesn't even depend on that list or on the inbox count.
 */
export const unreadCountsProvider = atom((get): UnreadCounts => {
  const { allows } = get(permissionSetProvider);
  const unreadOf = (type: ConversationType) => unreadIn(get(conversationsProvider(type)).value);
  return {
    support: allows('support_create') ? unreadOf('support') : 0,
    feedback: allows('feedback_create') ? unreadOf('feedback') : 0,
    inbox: allows('support_inbox') ? (get(inboxCount()).value ?? 0) : 0,
  };
});

/**
 * Adds up unread messages, not conversations: 2 in support and 3 in the inbox make a badge of 5.
 * At 0 it is undefined, so there is no badge at all.
 */
export const unreadBadgeProvider = atom((get): DueBadge | undefined => {
  const { support, feedback, inbox } = get(unreadCountsProvider);
  const count = support + feedback + inbox;
  return count > 0 ? { count, isOverdue: true, isNews: true } : undefined;
});
