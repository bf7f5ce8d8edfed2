// The conversations of this device. Only these functions change them: the answers write, the screens read.
import { atom } from 'jotai';
import type { EntityRef } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { ChatMessage, ChatSession, chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';

/** The one that was open last. */
export const activeSessionIdProvider = prefAtom('assistant.chat.activeId', plainText, '');

/** What is being written: it waits while another page, or the list of conversations, is open. */
export const writtenProvider = atom('');

export type Subject = Pick<EntityRef, 'scope' | 'entityId' | 'label'>;

export interface Conversation {
  readonly id: string;
  /** What it is about; it stays what it was when the conversation began. */
  readonly subject: Subject | null;
}

export const newConversation = (subject: Subject | null = null): Conversation => ({
  id: `a${now() * 1000}${newId().slice(0, 4)}`,
  subject,
});

const nothing: readonly ChatMessage[] = [];

const sessionProvider = perKeyInUse((id: string) =>
  atom((get) => get(chatSessionsProvider).find((session) => session.id === id)),
);
export const messagesProvider = perKeyInUse((id: string) =>
  atom((get): readonly ChatMessage[] => get(sessionProvider(id))?.messages ?? nothing),
);

export const subjectOf = (session: ChatSession | undefined): Subject | null =>
  session?.contextScope
    ? { scope: session.contextScope, entityId: session.contextEntityId, label: session.contextLabel }
    : null;

/** Messages that were kept before they had names are known by their place. */
export const nameOfMessage = ({ id }: ChatMessage, place: number): string => id ?? `m${place}`;

export function changeMessages(
  { id, subject }: Conversation,
  change: (messages: readonly ChatMessage[]) => readonly ChatMessage[],
) {
  const store = appStore();
  const sessions = store.get(chatSessionsProvider);
  const held = sessions.find((session) => session.id === id);
  const messages = change(held?.messages ?? []);
  const title = messages.find(({ role, content }) => role === 'user' && content.trim())?.content.trim();
  const session: ChatSession = {
    ...(held ?? {
      ...ChatSession.read({ id }),
      contextScope: subject?.scope ?? null,
      contextLabel: subject?.label ?? null,
      contextEntityId: subject?.entityId ?? null,
    }),
    messages,
    title: title ?? held?.title ?? null,
    updatedAtMillis: now(),
  };
  return store.set(chatSessionsProvider, [session, ...sessions.filter((other) => other !== held)]);
}

export const message = (role: 'user' | 'assistant', content: string, more: Partial<ChatMessage> = {}): ChatMessage => ({
  ...ChatMessage.read({ role, content }),
  id: newId(),
  atMillis: now(),
  ...more,
});

export const changeMessage = (conversation: Conversation, messageId: string, change: Partial<ChatMessage>) =>
  changeMessages(conversation, (messages) =>
    messages.map((held) => (held.id === messageId ? { ...held, ...change } : held)),
  );

export const deleteConversation = (id: string) => {
  const store = appStore();
  return store.set(
    chatSessionsProvider,
    store.get(chatSessionsProvider).filter((session) => session.id !== id),
  );
};
