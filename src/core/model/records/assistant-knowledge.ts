// A question with its answer, as the office wrote it down for the assistant.
import { byServer, flag, id, int, record, textOr } from '../record.ts';

export const Knowledge = record('Knowledge', {
  id,
  question: textOr(''),
  answer: textOr(''),
  /** Words that also lead to it, with commas between them. */
  keywords: textOr(''),
  tags: textOr(''),
  /** faq, or always: for every prompt of a model. */
  scope: textOr('faq'),
  enabled: flag(true),
  /** The part of the app that it is about. */
  featureKey: textOr(''),
  /** By what its pieces were made; empty while it has none. */
  model: byServer(textOr('')),
  priority: int(),
  /** How often it was the answer. */
  hits: byServer(int()),
});
export type Knowledge = ReturnType<typeof Knowledge.read>;
