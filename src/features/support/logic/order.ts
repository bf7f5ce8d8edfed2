import type { Conversation } from '#core/model/records/conversation.ts';

const isUnread = ({ unreadCount }: Conversation) => Number(unreadCount > 0);

/** What is unread first, then what was written last. */
export const inOrder = (one: Conversation, other: Conversation): number =>
  isUnread(other) - isUnread(one) || (other.lastMessageAt ?? '').localeCompare(one.lastMessageAt ?? '');
