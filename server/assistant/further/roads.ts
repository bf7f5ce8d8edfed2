import type { Reading } from '../reading.ts';
import type { Outcome, Spoken, Talk } from '../talk.ts';

/** One way in which a sentence may go on with what was told last. */
export type Road = (talk: Talk, reading: Reading, last: Spoken) => Outcome | undefined;

export const firstOf =
  (roads: readonly Road[]): Road =>
  (talk, reading, last) => {
    for (const road of roads) {
      const outcome = road(talk, reading, last);
      if (outcome) return outcome;
    }
  };
