// Texts of a request's body as they were sent, to the letter: a password may end with a blank.
import { docOf } from '#core/model/json.ts';

/** The members with these names; what is missing or no text is empty. */
export function exactTexts<N extends string>(body: unknown, ...names: N[]) {
  const sent = docOf(body);
  const texts = names.map((name) => [name, typeof sent[name] === 'string' ? sent[name] : '']);
  return Object.fromEntries(texts) as Record<N, string>;
}
