// Names an attempt to save what somebody entered.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';

/** Takes what was entered, or the compiler would make one id and keep it for whatever is entered later. */
const attemptOf = (entered: unknown) => ({ entered, id: newId() });

/**
 * An operation id that stays the same while nothing is changed: what was saved although its answer got lost is not saved
 * twice when the person taps again.
 */
export function useAttempt(entered: unknown): string {
  const [attempt, setAttempt] = useState(() => attemptOf(entered));
  if (attempt.entered === entered) return attempt.id;
  const next = attemptOf(entered);
  setAttempt(next);
  return next.id;
}
