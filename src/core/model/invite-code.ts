// Finds the code of an invitation in what somebody typed or pasted: the code itself, or a message with the link.
import { toLatinDigits } from './format.ts';

export function inviteCodeIn(text: string): string {
  const [, linked] = /invite\/([^/?#\s]*)/.exec(text) ?? [];
  return toLatinDigits(linked ?? text.trim());
}
