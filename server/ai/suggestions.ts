// Suggestions for a text: the form in which a model is asked for them, and what is made of its answer.
import { aiErrorText } from '#core/model/ai-errors.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { Refusal } from '#server/http/refusal.ts';
import { askModels, type Model, whileSomebodyWaits } from './models.ts';
import type { Watched } from './request.ts';

export interface Suggestion {
  readonly title: string;
  readonly text: string;
}

/** The object in an answer, also between fences and chatter; undefined when there is none. */
export function objectIn(answer: string): unknown {
  const [from, to] = [answer.search(/[{[]/), Math.max(answer.lastIndexOf('}'), answer.lastIndexOf(']'))];
  if (from < 0 || to < from) return;
  try {
    return JSON.parse(answer.slice(from, to + 1));
  } catch {
    return;
  }
}

export function suggestionsIn(answer: string): readonly Suggestion[] {
  const found = objectIn(answer);
  const told = found === undefined ? [] : suggestionsOf(found);
  if (told.length > 0) return told;
  // Half an object is no text for people; a sentence with a footnote such as [1] is one.
  return /"\w+"\s*:/.test(answer) || !/\p{L}/u.test(answer) ? [] : [{ title: '', text: answer.trim() }];
}

function suggestionsOf(found: unknown): readonly Suggestion[] {
  const list = Array.isArray(found) ? found : docOf(found).suggestions;
  const all = Array.isArray(list) ? list : [found];
  return all
    .map((item) =>
      isDoc(item)
        ? { title: textOf(item.title), text: textOf(item.text) }
        : { title: '', text: typeof item === 'string' ? item.trim() : '' },
    )
    .filter(({ text }) => text !== '');
}

const form = `Answer with nothing but JSON in this form:
\`\`\`json
{"suggestions": [{"title": "…", "text": "…"}]}
\`\`\`
"title" is only filled where a title is asked for. The text may have simple Markdown (headings, lists, links, bold).`;

interface Wish {
  /** How the office writes. */
  readonly guide: string;
  /** What is wanted, and the text in question. */
  readonly wish: string;
  readonly signal: AbortSignal;
}

/** Refuses in words when no model answered. */
export async function suggest(server: Watched, models: readonly Model[], { guide, wish, signal }: Wish) {
  const { text, model, failed } = await askModels(server, models, {
    messages: [
      { role: 'system', content: `${guide}\n\nNever invent facts, numbers or links.\n\n${form}` },
      { role: 'user', content: wish },
    ],
    signal,
    budgetMs: whileSomebodyWaits,
  });
  if (text === undefined) {
    throw new Refusal(424, (t) => {
      const reason = t(...aiErrorText(failed.at(-1)?.error ?? ''));
      return t(`هیچ مدلی جواب نداد: ${reason}`, `No model answered: ${reason}`, `لم يُجب أي نموذج: ${reason}`);
    });
  }
  return { suggestions: suggestionsIn(text), model, fallbacks: failed.length };
}
