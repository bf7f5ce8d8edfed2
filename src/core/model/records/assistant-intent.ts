// What people may be after, with the tool that answers it, and the rules that keep it out of a sentence.
import { textListOf } from '../json.ts';
import { lenient } from '../lenient-fields.ts';
import { byServer, flag, id, int, isDoc, record, textOr, texts } from '../record.ts';

/** As people write it; none is an empty text. */
const jsonText = lenient((value) => {
  if (isDoc(value)) return Object.keys(value).length > 0 ? JSON.stringify(value) : '';
  return typeof value === 'string' ? value.trim() : '';
});

export const AssistantIntent = record('AssistantIntent', {
  id,
  key: textOr(''),
  tool: textOr(''),
  /** What the tool is told beside the question, as JSON. */
  args: jsonText,
  phrases: texts(),
  /** One word of each group has to be there. */
  require: lenient((value): readonly (readonly string[])[] => (Array.isArray(value) ? value.map(textListOf) : [])),
  /** None of these may be there. */
  forbid: texts(),
  needsName: flag(),
  needsAmount: flag(),
  enabled: flag(true),
  sortOrder: int(),
  /** Words that it owes to what people chose. */
  learnt: byServer(texts()),
});
export type AssistantIntent = ReturnType<typeof AssistantIntent.read>;

/** The object that such a text holds; undefined where it holds none. */
export function argsIn(text: string): Readonly<Record<string, unknown>> | undefined {
  if (text.trim() === '') return {};
  try {
    const value = JSON.parse(text);
    return isDoc(value) ? value : undefined;
  } catch {}
}
