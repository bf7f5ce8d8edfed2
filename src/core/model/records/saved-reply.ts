// An answer that the support team keeps ready.
import { id, record, text, textOr } from '../record.ts';

export const SavedReply = record('SavedReply', { id, title: textOr(''), content: textOr(''), category: text });
export type SavedReply = ReturnType<typeof SavedReply.read>;
