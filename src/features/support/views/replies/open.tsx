// Answers that stand ready: choosing one, keeping one.

import type { Conversation, Message } from '#core/model/records/conversation.ts';
import type { SavedReply } from '#core/model/records/saved-reply.ts';
import { fillPlaceholders } from '#core/model/support/message-text.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { insertText } from '../insert-text.ts';
import { ReplyForm } from './reply-form.tsx';
import { ReplyPicker } from './reply-picker.tsx';

/** @param text to begin a new one with */
export const editReply = (reply?: SavedReply, text = '') => showAppSheet(() => <ReplyForm reply={reply} text={text} />);

/** Puts the chosen answer into the line, with the names filled in. */
export async function insertCannedReply(
  line: HTMLTextAreaElement,
  { ticket, members }: Conversation,
  messages: readonly Message[],
) {
  const reply = await showAppSheet<SavedReply>((close) => <ReplyPicker onChosen={close} />);
  if (!reply) return;
  const owner = members.find(({ role }) => role === 'owner')?.userId;
  const customer = messages.findLast(({ senderId, sender }) => senderId === owner && sender)?.sender ?? '';
  const agent = appStore().get(signedInUserProvider);
  const text = fillPlaceholders(reply.content, {
    نام: customer.split(' ')[0]!,
    کارشناس: [agent?.firstName, agent?.lastName].filter(Boolean).join(' '),
    موضوع: ticket?.subject ?? '',
  });
  insertText(line, text);
}
