// The conversations that were read last, as the server told them: without a network an answer can be read again.
import { textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { readConversation, readMessageList } from '#core/model/records/conversation.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { type Thread, withMessages } from '../logic/thread.ts';

/**
 * Both parts stay unread, as they came, and go through the record readers only when keptThread
 * asks for them.
 */
interface KeptThread {
  readonly id: string;
  readonly conversation: unknown;
  /** The newest page. */
  readonly messages: unknown;
}

const mostKept = 5;

/**
 * Entries that are not objects are dropped, but a value that is no array throws at the filter.
 */
const threadsIn = (value: unknown): readonly KeptThread[] =>
  (value as unknown[])
    .filter(isDoc)
    .map(({ id, conversation, messages }) => ({ id: textOf(id), conversation, messages }));

const keptProvider = prefAtom<readonly KeptThread[]>('support.lastRead', json(threadsIn), []);

/**
 * The thread moves to the front and its older copy goes. With a, b, c, d, e kept, keeping c gives
 * c, a, b, d, e, while a new f pushes out e.
 */
export function keepThread(store: AppStore, thread: KeptThread) {
  const others = store.get(keptProvider).filter(({ id }) => id !== thread.id);
  store.set(keptProvider, [thread, ...others].slice(0, mostKept));
}

/**
 * Undefined when the conversation is not among those kept. Merging into an empty list sorts the
 * messages oldest first, as a Thread wants them.
 */
export function keptThread(store: AppStore, id: string): Pick<Thread, 'conversation' | 'messages'> | undefined {
  const kept = store.get(keptProvider).find((one) => one.id === id);
  return (
    kept && {
      conversation: readConversation(kept.conversation),
      messages: withMessages([], readMessageList(kept.messages)),
    }
  );
}
