// With what a chat opens: the conversation that was open last, or a new one about what the person came from.
import type { EntityRef } from '#core/model/entity-ref.ts';
import { appStore } from '#core/state/app-store.ts';
import { chatSessionsProvider } from '#core/state/chat-sessions.ts';
import {
  activeSessionIdProvider,
  type Conversation,
  newConversation,
  type Subject,
  subjectOf,
} from './conversations.ts';

function latestConversation(): Conversation {
  const store = appStore();
  const sessions = store.get(chatSessionsProvider);
  const active = store.get(activeSessionIdProvider);
  const session = sessions.find(({ id }) => id === active) ?? sessions[0];
  return session ? { id: session.id, subject: subjectOf(session) } : newConversation();
}

export function firstConversation(came: EntityRef | undefined, isNew: boolean): Conversation {
  if (!came) return isNew ? newConversation() : latestConversation();
  const subject: Subject = { scope: came.scope, entityId: came.entityId ?? null, label: came.label ?? null };
  const latest = latestConversation();
  const isSame =
    latest.subject?.scope === subject.scope && (latest.subject.entityId ?? null) === (subject.entityId ?? null);
  return isSame && !came.question && !isNew ? latest : newConversation(subject);
}

const obeyed = new WeakSet<EntityRef>();

/** The question with which somebody came: it is asked once, however often its page is shown again. */
export function takeQuestion(came: EntityRef | undefined): string | undefined {
  const question = came?.question?.trim();
  if (!came || !question || obeyed.has(came)) return;
  obeyed.add(came);
  return question;
}
