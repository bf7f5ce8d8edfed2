// The person's conversations with the assistant. They live on this device only.
import { atom } from 'jotai';
import { listIn } from '#core/model/json.ts';
import { lenient, lenientOne, listOf, yes } from '#core/model/lenient-fields.ts';
import { type Doc, type Field, int, intOrNull, record, text, textOr } from '#core/model/record.ts';
import { type Codec, json, prefAtom } from './preferences.ts';

/** What cannot be read costs only itself. */
const eachReadable = <T>(read: (value: unknown) => T): Field<readonly T[]> =>
  lenient((value) =>
    listIn(value).flatMap((item) => {
      try {
        return [read(item)];
      } catch {
        return [];
      }
    }),
  );

/** Cards that came with an answer; whoever shows them reads them. */
const asItCame = (card: Doc) => card;
const card = lenientOne(asItCame);

export const ChatMessage = record('ChatMessage', {
  id: text,
  /** user or assistant */
  role: textOr('user'),
  content: textOr(''),
  /** What the answer rests on; null when that was not said. */
  sources: lenient((value): readonly string[] | null =>
    Array.isArray(value) ? value.filter((source) => typeof source === 'string' && source) : null,
  ),
  atMillis: intOrNull,
  clarify: card,
  intentChoices: card,
  /** Answered without the language model. */
  noModel: yes,
  visuals: lenient((value) => listOf(value, asItCame)),
  advice: card,
  /** The server's name for the answer. */
  turnId: text,
  /** What the assistant proposes to write down, until the person decides. */
  action: card,
  /** What was told beside it: it is prepared when that is decided. */
  next: text,
  /** What became of that: see `notes` of the assistant. */
  note: text,
  /** The record that was written down or changed then: "delete that one" means it. */
  savedId: text,
});
export type ChatMessage = ReturnType<typeof ChatMessage.read>;

export const ChatSession = record('ChatSession', {
  id: textOr(''),
  updatedAtMillis: int(),
  title: text,
  /** What the conversation is about. */
  contextLabel: text,
  contextScope: text,
  contextEntityId: text,
  messages: eachReadable(ChatMessage.read),
});
export type ChatSession = ReturnType<typeof ChatSession.read>;

const mostKept = 20;
const mostMessages = 60;

const newestFirst = (sessions: readonly ChatSession[]) =>
  sessions.toSorted((one, other) => other.updatedAtMillis - one.updatedAtMillis);

const messageJson = (message: ChatMessage) => ({
  ...ChatMessage.toJson(message),
  noModel: message.noModel || undefined,
  visuals: message.visuals.length > 0 ? message.visuals : undefined,
});

const list = json<readonly ChatSession[]>(
  (value) => newestFirst(eachReadable(ChatSession.read).read(value)),
  (sessions) => sessions.map(({ messages, ...session }) => ({ ...session, messages: messages.map(messageJson) })),
);

const sessionList: Codec<readonly ChatSession[]> = {
  read: list.read,
  write: (store, key, sessions) => (sessions.length > 0 ? list.write(store, key, sessions) : store.remove(key)),
};

const stored = prefAtom<readonly ChatSession[]>('assistant.chat.sessions', sessionList, []);

/** Newest first; those without a message are not kept. */
export const chatSessionsProvider = atom(
  (get) => get(stored),
  (_get, set, sessions: readonly ChatSession[]) =>
    set(
      stored,
      newestFirst(sessions.filter(({ messages }) => messages.length > 0))
        .slice(0, mostKept)
        .map((session) => ({ ...session, messages: session.messages.slice(-mostMessages) })),
    ),
);
