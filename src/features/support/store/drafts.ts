// What somebody is writing to the support team: kept with every letter, so that neither a reload nor a step back loses it.
// The small field of a conversation and its full page write the same draft.
import { newId } from '#core/model/ids.ts';
import { textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { UploadedFile } from '#core/model/records/conversation.ts';
import { TicketCategory, TicketPriority } from '#core/model/support/ticket.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { type Codec, json, prefAtom } from '#core/state/preferences.ts';

/** The message that is answered, in the words of the line that says so. */
export interface ReplyTarget {
  readonly id: string;
  readonly label: string;
  readonly snippet: string;
}

export interface Draft {
  readonly subject: string;
  readonly body: string;
  readonly category: TicketCategory;
  readonly priority: TicketPriority;
  /** Photos that stand inside the text. */
  readonly images: readonly UploadedFile[];
  readonly files: readonly UploadedFile[];
  readonly replyTo: ReplyTarget | null;
  /** Under this name it was sent already, without an answer. It is given up with the next change. */
  readonly sentAs: string | null;
}

export const emptyDraft: Draft = {
  subject: '',
  body: '',
  category: 'question',
  priority: 'normal',
  images: [],
  files: [],
  replyTo: null,
  sentAs: null,
};

const textIn = (value: unknown) => (typeof value === 'string' ? value : '');
const uploadsIn = (value: unknown) => (Array.isArray(value) ? value.filter(isDoc).map(UploadedFile.read) : []);
const replyIn = (value: unknown): ReplyTarget | null =>
  isDoc(value) && textOf(value.id)
    ? { id: textOf(value.id), label: textIn(value.label), snippet: textIn(value.snippet) }
    : null;

/** A damaged member loses itself alone. */
const stored = json<Draft>((value) => {
  if (!isDoc(value)) throw new TypeError('a draft is an object');
  return {
    subject: textIn(value.subject),
    body: textIn(value.body),
    category: TicketCategory.find((known) => known === value.category) ?? emptyDraft.category,
    priority: TicketPriority.find((known) => known === value.priority) ?? emptyDraft.priority,
    images: uploadsIn(value.images),
    files: uploadsIn(value.files),
    replyTo: replyIn(value.replyTo),
    sentAs: textIn(value.sentAs) || null,
  };
});

const isBlank = ({ subject, body, files, replyTo }: Draft) =>
  !subject.trim() && !body.trim() && files.length === 0 && !replyTo;

export const drafts: Codec<Draft> = {
  read: stored.read,
  write: (store: KeyValueStore, key, draft) => (isBlank(draft) ? store.remove(key) : stored.write(store, key, draft)),
};

export const newTicket = 'new';
export const newFeedback = 'feedback';
export const editOf = (conversationId: string, messageId: string) => `${conversationId}.${messageId}`;

/** @param name of the conversation that is answered, `newTicket`, `newFeedback`, or what `editOf` gives */
export const draftProvider = perKeyInUse((name: string) => prefAtom(`support.ticketDraft.${name}`, drafts, emptyDraft));

/** What is changed is something else than what was sent before. */
export function changeDraft(name: string, changes: Partial<Draft>, store = appStore()) {
  const provider = draftProvider(name);
  store.set(provider, { ...store.get(provider), sentAs: null, ...changes });
}

export const dropDraft = (name: string, store = appStore()) => store.set(draftProvider(name), emptyDraft);

/** The name under which it is sent: the same again for as long as nothing is changed. */
export function nameToSend(name: string): string {
  const draft = appStore().get(draftProvider(name));
  const sentAs = draft.sentAs ?? newId();
  appStore().set(draftProvider(name), { ...draft, sentAs });
  return sentAs;
}
