// Messages on their way to the server. Each is kept on the phone until the server has it: one that is left over after a
// reload goes out then, and one that is refused comes back as a draft.
import { atom } from 'jotai';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { Message, UploadedFile } from '#core/model/records/conversation.ts';
import { inlineKeysIn } from '#core/model/support/message-text.ts';
import { type ApiError, post } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { withMessages } from '../logic/thread.ts';
import { changeDraft, type Draft, draftProvider, dropDraft, emptyDraft, type ReplyTarget } from './drafts.ts';
import { upload } from './files.ts';
import { changeThread, hasArrived } from './thread.ts';

export interface Letter {
  /** Also the name of the message that it becomes: sent twice, it stands once. */
  readonly id: string;
  readonly conversationId: string;
  readonly content: string;
  readonly files: readonly UploadedFile[];
  readonly replyTo: ReplyTarget | null;
  readonly at: number;
}

const lettersIn = (value: unknown): readonly Letter[] =>
  (value as unknown[]).filter(isDoc).map((letter) => ({
    id: textOf(letter.id),
    conversationId: textOf(letter.conversationId),
    content: textOf(letter.content),
    files: (letter.files as unknown[]).map((file) => UploadedFile.read(docOf(file))),
    replyTo: letter.replyTo as ReplyTarget | null,
    at: Number(letter.at),
  }));

const lettersProvider = prefAtom<readonly Letter[]>('support.sending', json(lettersIn), []);

export const lettersOf = perKeyInUse((conversationId: string) =>
  atom((get) => get(lettersProvider).filter((letter) => letter.conversationId === conversationId)),
);

/** The photos that still stand in the text, then all other files. */
export const filesToSend = ({ body, images, files }: Draft): readonly UploadedFile[] => {
  const inText = new Set(inlineKeysIn(body));
  return [...images.filter(({ storageKey }) => inText.has(storageKey)), ...files];
};

/** Sends the draft of the conversation. */
export function sendDraft(conversationId: string) {
  const store = appStore();
  const draft = store.get(draftProvider(conversationId));
  const content = draft.body.trim();
  const files = filesToSend(draft);
  if (!content && files.length === 0) return;
  dropDraft(conversationId, store);
  const { replyTo, sentAs } = draft;
  send(store, { id: sentAs ?? newId(), conversationId, content, files, replyTo, at: now() });
}

function send(store: AppStore, letter: Letter) {
  store.set(lettersProvider, [...store.get(lettersProvider), letter]);
  void deliver(store, letter.conversationId);
}

export interface FileOnItsWay {
  readonly id: string;
  readonly name: string;
  readonly file: Blob;
}

/** They go on while other pages are open, and end with the app. */
export const uploadsOf = perKeyInUse((_conversationId: string) => atom<readonly FileOnItsWay[]>([]));

/** Sends a file by itself, as a message without words. */
export async function sendFile(conversationId: string, file: Blob, name: string) {
  const store = appStore();
  const uploads = uploadsOf(conversationId);
  const id = newId();
  store.set(uploads, [...store.get(uploads), { id, name, file }]);
  const answer = await upload(file, name);
  if (answer.ok) {
    send(store, { id: newId(), conversationId, content: '', files: [answer.value], replyTo: null, at: now() });
  } else showErrorToast(answer.error);
  store.set(
    uploads,
    store.get(uploads).filter((one) => one.id !== id),
  );
}

const underWay = new WeakMap<AppStore, Set<string>>();

/** One after the other, so that they stand in the order in which they were written. */
async function deliver(store: AppStore, conversationId: string) {
  const busy = underWay.get(store) ?? new Set();
  underWay.set(store, busy);
  if (busy.has(conversationId)) return;
  busy.add(conversationId);
  for (let letter = nextOf(store, conversationId); letter; letter = nextOf(store, conversationId)) {
    const { id, content, files, replyTo } = letter;
    const message = {
      id,
      conversationId,
      type: 'text',
      ...(content && { content }),
      ...(replyTo && { replyToId: replyTo.id }),
      ...(files.length > 0 && { attachments: files }),
    };
    const answer = await post((told) => Message.read(docOf(told)), '/chat/message', message, id);
    if (answer.ok) {
      changeThread(conversationId, ({ messages }) => ({ messages: withMessages(messages, [answer.value]) }), store);
    } else if (!hasArrived(store, conversationId, id)) {
      takeBack(store, conversationId, answer.error);
      break;
    }
    store.set(
      lettersProvider,
      store.get(lettersProvider).filter((one) => one.id !== id),
    );
  }
  busy.delete(conversationId);
}

const nextOf = (store: AppStore, conversationId: string) => store.get(lettersOf(conversationId))[0];

/** Everything that waited goes back into the field, above what was written since. */
function takeBack(store: AppStore, conversationId: string, error: ApiError) {
  const letters = store.get(lettersOf(conversationId));
  const since = store.get(draftProvider(conversationId));
  store.set(
    lettersProvider,
    store.get(lettersProvider).filter((letter) => letter.conversationId !== conversationId),
  );
  const isAlone = letters.length === 1 && !since.body.trim() && since.files.length === 0;
  const files = letters.flatMap((letter) => letter.files);
  const body = [...letters.map(({ content }) => content), since.body].filter((text) => text.trim()).join('\n\n');
  const inText = new Set(inlineKeysIn(body));
  changeDraft(
    conversationId,
    {
      ...emptyDraft,
      body,
      images: [...files.filter(({ storageKey }) => inText.has(storageKey)), ...since.images],
      files: [...files.filter(({ storageKey }) => !inText.has(storageKey)), ...since.files],
      replyTo: letters[0]?.replyTo ?? since.replyTo,
      sentAs: isAlone ? letters[0]!.id : null,
    },
    store,
  );
  showErrorToast(error);
}

/** An app that was closed meanwhile goes on where it stopped. */
export function sendLeftOver(store: AppStore): undefined {
  const waiting = new Set(store.get(lettersProvider).map(({ conversationId }) => conversationId));
  for (const conversationId of waiting) void deliver(store, conversationId);
}
