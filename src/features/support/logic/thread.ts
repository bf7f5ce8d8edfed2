// The messages of one conversation as a page holds them, and what becomes of them when the server tells more.
import type { ApiError } from '#core/model/api-error.ts';
import type { Conversation, Message } from '#core/model/records/conversation.ts';

/** So many messages come at once. */
export const pageSize = 40;

export interface Thread {
  /** Undefined until the server has told it. */
  readonly conversation: Conversation | undefined;
  /** The oldest first. */
  readonly messages: readonly Message[];
  readonly hasOlder: boolean;
  readonly isLoadingOlder: boolean;
  readonly isLoading: boolean;
  /** Why the latest try to read it failed. */
  readonly error: ApiError | undefined;
  /** Until when the other side has read. */
  readonly peerReadAt: string | null;
  readonly isPeerTyping: boolean;
}

export const emptyThread: Thread = {
  conversation: undefined,
  messages: [],
  hasOlder: false,
  isLoadingOlder: false,
  isLoading: true,
  error: undefined,
  peerReadAt: null,
  isPeerTyping: false,
};

const timeOf = ({ createdAt }: Message) => createdAt ?? '';
const inOrder = (one: Message, other: Message) =>
  timeOf(one) < timeOf(other) ? -1 : timeOf(one) > timeOf(other) ? 1 : 0;

/** Adds messages in their place; one that is there already is taken as it comes. */
export function withMessages(held: readonly Message[], more: readonly Message[]): readonly Message[] {
  const byId = new Map([...held, ...more].map((message) => [message.id, message]));
  return [...byId.values()].sort(inOrder);
}

/**
 * After a time without the line: what is held now, with the newest messages of the server.
 * @param before what was held when they were asked for; what came in since is news to them
 */
export function renewed(
  held: readonly Message[],
  before: readonly Message[],
  newest: readonly Message[],
): readonly Message[] {
  const known = new Set(before.map(({ id }) => id));
  const told = new Set(newest.map(({ id }) => id));
  const oldest = newest.map(timeOf).sort()[0] ?? '';
  // Whatever lies among them and is not told any more was deleted.
  const kept = held.filter((message) => told.has(message.id) || !known.has(message.id) || timeOf(message) < oldest);
  return withMessages(kept, newest);
}

export const touches = (held: readonly Message[], page: readonly Message[]): boolean =>
  page.some(({ id }) => held.some((message) => message.id === id));

/** The support team sees when the owner has read, the owner when anybody of the team has. */
export const isPeer = ({ myRole, members }: Conversation, userId: string, ownId: string | undefined): boolean =>
  userId !== '' &&
  userId !== ownId &&
  (myRole === 'owner' || members.some((member) => member.userId === userId && member.role === 'owner'));

export const later = (one: string | null, other: string | null): string | null =>
  (one ?? '') > (other ?? '') ? one : other;

export const peerReadAtOf = (conversation: Conversation, ownId: string | undefined): string | null =>
  conversation.members
    .filter(({ userId }) => isPeer(conversation, userId, ownId))
    .reduce<string | null>((latest, { lastReadAt }) => later(latest, lastReadAt), null);
