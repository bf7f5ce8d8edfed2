// The alerts that the server finds worth having for this person.
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { post } from '#core/network/index.ts';

/**
 * The answer is untyped, so each field is read through a helper; an answer whose suggestions is no
 * array gives an empty list, and entries that are no documents are dropped.
 */
function readSuggestions(answer: unknown) {
  const { suggestions } = docOf(answer);
  // An empty threshold becomes '0', so astane holds text.
  return (Array.isArray(suggestions) ? suggestions.filter(isDoc) : []).map((sent) => ({
    manba: textOf(sent.manba),
    marjaId: textOrNull(sent.marjaId),
    marjaName: textOf(sent.marjaName),
    shart: textOf(sent.shart),
    /** Money is in rials. */
    astane: textOf(sent.astane) || '0',
    reason: textOf(sent.reason),
    onvan: textOf(sent.title),
  }));
}
export type SuggestedAlert = ReturnType<typeof readSuggestions>[number];

export const fetchSuggestions = () => post(readSuggestions, '/hoshdar/watch');
