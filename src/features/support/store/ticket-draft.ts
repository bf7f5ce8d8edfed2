// What the person had written to the support team when the form was closed, to go on with it.
import { isDoc } from '#core/model/record.ts';
import { UploadedFile } from '#core/model/records/conversation.ts';
import { json } from '#core/state/preferences.ts';

export const ticketCategories = ['question', 'bug', 'support', 'complaint', 'suggestion', 'other'] as const;
export const ticketPriorities = ['low', 'normal', 'high'] as const;

export interface TicketDraft {
  readonly subject: string;
  readonly body: string;
  /** Undefined: the form's own choice counts. */
  readonly category: (typeof ticketCategories)[number] | undefined;
  readonly priority: (typeof ticketPriorities)[number] | undefined;
  readonly images: readonly UploadedFile[];
  readonly files: readonly UploadedFile[];
}

/** @param conversationId of the conversation that is answered; none for a new ticket */
export const ticketDraftKey = (conversationId = 'new') => `support.ticketDraft.${conversationId}`;

const textIn = (value: unknown) => (typeof value === 'string' ? value : '');
const uploadsIn = (value: unknown) => (Array.isArray(value) ? value.filter(isDoc).map(UploadedFile.read) : []);

/** Undefined when nothing can be read; a damaged member loses itself alone. */
export const ticketDrafts = json<TicketDraft>((value) => {
  if (!isDoc(value)) throw new TypeError('a draft is an object');
  return {
    subject: textIn(value.subject),
    body: textIn(value.body),
    category: ticketCategories.find((known) => known === value.category),
    priority: ticketPriorities.find((known) => known === value.priority),
    images: uploadsIn(value.images),
    files: uploadsIn(value.files),
  };
});
