// Words that were selected before a sheet opened, while the text may change under it.
import type { Selected, TextCommand } from '#core/model/markdown-editing.ts';

export const wordsIn = ({ text, from, to }: Selected): string => text.slice(from, to);

/** Where they stand by now; undefined when they are gone, or stand in several places. */
function placeOf(kept: Selected, text: string): number | undefined {
  const words = wordsIn(kept);
  if (text.startsWith(words, kept.from)) return kept.from;
  const place = text.indexOf(words);
  return place >= 0 && text.indexOf(words, place + 1) < 0 ? place : undefined;
}

/** Puts other words in their place and selects them; undefined when nobody can say where that is. */
export function replaceKept(kept: Selected, now: string, words: string): TextCommand | undefined {
  const from = placeOf(kept, now);
  if (from === undefined) return;
  const to = from + wordsIn(kept).length;
  return ({ text }) => ({ text: text.slice(0, from) + words + text.slice(to), from, to: from + words.length });
}

/** The whole text anew, as one step that can be undone. */
export const replaceAll =
  (text: string): TextCommand =>
  () => ({ text, from: text.length, to: text.length });
