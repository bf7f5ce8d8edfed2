// What people do with a ticket beside writing in it. Whoever has it open sees the change; the answer only says whether.

import type { TicketPriority, TicketStatus } from '#core/model/support/ticket.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { loadThread } from './thread.ts';

/**
 * The thread is loaded anew only after a success, and before the answer is returned, so a caller
 * that awaits this goes on when that load has ended. A refusal leaves the thread as it was.
 */
async function change(conversationId: string, path: string, body?: object) {
  const answer = await post(accepted, path, body);
  if (answer.ok) await loadThread(conversationId);
  return answer;
}

export const claimTicket = (id: string) => change(id, apiPath`/support/ticket/claim/${id}`);
export const closeTicket = (id: string) => change(id, apiPath`/support/ticket/close/${id}`);
export const setStatus = (id: string, status: TicketStatus) =>
  change(id, apiPath`/support/ticket/status/${id}`, { status });
export const setPriority = (id: string, priority: TicketPriority) =>
  change(id, apiPath`/support/ticket/priority/${id}`, { priority });

/**
 * A comment of blanks alone is left out of the body: trimmed it is '', and spreading that adds no
 * member.
 */
export const rateTicket = (id: string, rating: number, comment: string) =>
  change(id, apiPath`/support/ticket/rate/${id}`, { rating, ...(comment.trim() && { comment: comment.trim() }) });

/**
 * The path names only the message; the conversation's id serves to load the thread again.
 */
export const editMessage = (id: string, messageId: string, content: string) =>
  change(id, apiPath`/chat/message/edit/${messageId}`, { content });
