// What the person decides about a proposal. The feature that owns the record writes it down; the conversation remembers
// only that it was decided.
import { atom } from 'jotai';
import { readDraft } from '#core/model/assistant-cards.ts';
import { idFromName, newId } from '#core/model/ids.ts';
import { textOrNull } from '#core/model/json.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import { findInFeatures } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { type ChatMessage, chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { tr } from '#core/state/language.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { bootstrappedProvider, collections, syncFresh } from '#core/storage/index.ts';
import { say } from '#core/ui/messages/say.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { ask, noteOfDeclined } from './answers.ts';
import { type Conversation, changeMessage } from './conversations.ts';

/** Under these names a conversation keeps what became of a proposal. */
export type ProposalNote = 'saved' | 'edited' | 'reminded' | 'declined' | 'kept' | 'corrected';

const noteFor = (type: string): ProposalNote => {
  if (type === 'create_reminder') return 'reminded';
  return type.startsWith('edit_') ? 'edited' : 'saved';
};

const space = 'a0c1de00-5a7e-4b0a-8f00-a55157a27000';

/** In milliseconds. */
const patienceWithSync = 10_000;

export async function confirmProposal(conversation: Conversation, message: ChatMessage) {
  const draft = readDraft(message.action);
  if (!draft) return;
  const carryOut = findInFeatures((feature) => feature.proposals, draft.type);
  const proposal = {
    type: draft.type,
    payload: draft.payload,
    // It follows from the message: a second tap, also after a crash, writes nothing twice.
    newId: message.id ? await idFromName(space, `${message.id} ${draft.type}`) : newId(),
    answeredAt: message.atMillis ?? now(),
  };
  let result = await carryOut?.(proposal);
  if (result === 'refused') {
    // The assistant may speak of what another phone wrote, and this one has not heard of yet.
    await Promise.race([syncFresh(), new Promise((resolve) => setTimeout(resolve, patienceWithSync))]);
    result = await carryOut?.(proposal);
  }
  if (!result || result === 'refused') {
    showToast({
      kind: 'danger',
      title: tr('ثبت نشد؛ دوباره تلاش کن', 'Couldn’t save; try again', 'تعذّر التسجيل؛ حاول مجددًا'),
    });
    return;
  }
  // A deletion can be taken back: its card follows the record.
  if (result !== 'done') return;
  const savedId = textOrNull(draft.payload.id) ?? proposal.newId;
  await decided(conversation, message, { note: noteFor(draft.type), savedId });
}

/** The payment was recorded by another way, such as from the message of the bank. */
export const savedOtherwise = (conversation: Conversation, message: ChatMessage, savedId: string) =>
  decided(conversation, message, { note: 'saved', savedId });

export const declineProposal = (conversation: Conversation, message: ChatMessage) =>
  decided(conversation, message, { note: noteOfDeclined(message) });

/** What was told beside it comes next, unless the person has gone on meanwhile. */
async function decided(
  conversation: Conversation,
  { id, next }: ChatMessage,
  change: Pick<Partial<ChatMessage>, 'note' | 'savedId'>,
) {
  await changeMessage(conversation, id!, { ...change, action: null, next: null });
  say(noteTexts(change.note ?? null) ?? '');
  const session = appStore()
    .get(chatSessionsProvider)
    .find((held) => held.id === conversation.id);
  if (next && session?.messages.at(-1)?.id === id) void ask(conversation, next);
}

/** The person puts the category right on the card: what it shows is what will be saved. */
export function fileUnder(conversation: Conversation, message: ChatMessage, categoryId: string) {
  const { payload, fields, type } = readDraft(message.action)!;
  const nameOf = (id: unknown) => appStore().get(categoriesByIdProvider).get(String(id))?.name;
  const [before, after] = [nameOf(payload.categoryId), nameOf(categoryId) ?? ''];
  const action = {
    type,
    payload: { ...payload, categoryId },
    fields: fields.map((field) => (field.value === before ? { ...field, value: after } : field)),
  };
  return changeMessage(conversation, message.id!, { action });
}

const kindsDeleted: Readonly<Record<string, SyncedKind>> = {
  delete_transaction: 'transaction',
  delete_cheque: 'chek',
  delete_asset: 'daraei',
  delete_savings_goal: 'hadaf',
};

/** Whether the record is gone that a proposal wants to delete, or waits for its undo. */
export const isGoneProvider = perKeyInUse((type: string, id: string) =>
  atom((get) => {
    const kind = kindsDeleted[type];
    if (!kind) return false;
    const records = get<unknown>(collections[kind].listProvider) as readonly { readonly id: string }[] | undefined;
    // While a new phone fetches its records, many are missing that nobody deleted.
    const isMissing = get(bootstrappedProvider) && records !== undefined && !records.some((held) => held.id === id);
    return get(pendingDeletionIdsProvider).has(id) || isMissing;
  }),
);

export const noteTexts = (note: string | null): string | null => {
  const texts: Readonly<Record<ProposalNote, string>> = {
    saved: tr('ثبت شد', 'Saved', 'تم التسجيل'),
    edited: tr('ویرایش شد', 'Edited', 'تم التعديل'),
    reminded: tr(
      'یادآوری ثبت شد؛ سرِ وقت در وارنو می‌بینی‌اش',
      'Reminder set; you will see it in Varnu on time',
      'تم ضبط التذكير؛ ستراه في وارنو في الوقت المحدد',
    ),
    declined: tr('باشه، ثبتش نکردم', 'Okay, I didn’t save it', 'حسنًا، لم أسجّلها'),
    kept: tr('باشه، حذفش نکردم', 'Okay, I kept it', 'حسنًا، لم أحذفها'),
    corrected: tr('پایین‌تر اصلاحش کردم', 'Corrected below', 'صُحّح في الأسفل'),
  };
  return note && Object.hasOwn(texts, note) ? texts[note as ProposalNote] : null;
};
