// A sentence that goes on with the last answer: by what that one told, and not only by the words of the question before.
import type { Reading } from '../reading.ts';
import { lastMeaning, type Outcome, type Talk } from '../talk.ts';
import { paidNow } from './debts.ts';

export type Spoken = NonNullable<ReturnType<typeof lastMeaning>>;
/** Undefined where the sentence is meant otherwise. */
type Road = (talk: Talk, reading: Reading, last: Spoken) => Outcome | undefined;

const roads: readonly Road[] = [paidNow];

export function further(talk: Talk, reading: Reading): Outcome | undefined {
  const last = lastMeaning(talk);
  if (!last) return;
  for (const road of roads) {
    const outcome = road(talk, reading, last);
    if (outcome) return outcome;
  }
}
