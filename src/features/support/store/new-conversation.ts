// Beginning a conversation: a ticket, or a word about the app. The name that goes along keeps it from standing twice.
import { readConversation, type UploadedFile } from '#core/model/records/conversation.ts';
import type { TicketCategory, TicketPriority } from '#core/model/support/ticket.ts';
import { post } from '#core/network/index.ts';
import { renewConversations } from './conversations.ts';

export interface NewConversation {
  readonly id: string;
  readonly category: TicketCategory;
  readonly subject: string;
  readonly content: string;
}

export interface NewTicket extends NewConversation {
  readonly priority: TicketPriority;
  readonly files: readonly UploadedFile[];
}

export async function sendTicket({ files, ...ticket }: NewTicket) {
  const body = { ...ticket, ...(files.length > 0 && { attachments: files }) };
  const answer = await post(readConversation, '/support/ticket', body, ticket.id);
  if (answer.ok) void renewConversations('support');
  return answer;
}

export async function sendFeedback(feedback: NewConversation, signal: AbortSignal) {
  const answer = await post(readConversation, '/support/feedback', feedback, { opId: feedback.id, signal });
  // Also after a failure: it may have arrived all the same.
  void renewConversations('feedback');
  return answer;
}
