// What the office does reaches every phone. Where it takes something from many, or is far from what is known, the server
// asks before it does it; a yes comes with the same request once more.
import type { IncomingHttpHeaders } from 'node:http';
import type { TextTriple } from '#core/model/language.ts';
import { Refusal } from '#server/http/refusal.ts';

export function askFirst({ headers }: { readonly headers: IncomingHttpHeaders }, question: TextTriple | undefined) {
  if (question && headers['x-sure'] !== 'yes') throw new Refusal(428, (t) => t(...question));
}

/** Prices move, but not to three times or a third of themselves: rather somebody took tomans for rials. */
export const isFarFrom = (known: number | null, given: number): known is number =>
  known !== null && known > 0 && (given > known * 3 || given < known / 3);
