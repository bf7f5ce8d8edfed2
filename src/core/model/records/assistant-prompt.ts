// What the office adds to the words with which a language model begins. It is sent to the letter.
import { lenient } from '../lenient-fields.ts';
import { id, record, written } from '../record.ts';

export const AssistantPrompt = record('AssistantPrompt', {
  id,
  body: written(lenient((value) => (typeof value === 'string' ? value : ''))),
});
export type AssistantPrompt = ReturnType<typeof AssistantPrompt.read>;
