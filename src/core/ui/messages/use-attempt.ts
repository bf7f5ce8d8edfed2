// Names an attempt to save what somebody entered.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';

/**
 * An operation id that stays the same while nothing is changed: what was saved although its answer got lost is not saved
 * twice when the person taps again.
 */
export function useAttempt(entered: unknown): string {
  const [attempt, setAttempt] = useState(() => ({ entered, id: newId() }));
  if (attempt.entered === entered) return attempt.id;
  const next = { entered, id: newId() };
  setAttempt(next);
  return next.id;
}
