// A word that the assistant did not know, and what people meant by it.
import { numberOrNull } from '../json.ts';
import { among, count, lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { record } from '../record.ts';

const wordStatuses = ['pending', 'approved', 'rejected', 'disabled'] as const;
export type WordStatus = (typeof wordStatuses)[number];

export const LearntWord = record('LearntWord', {
  id: lenientTextOr(''),
  /** What was found together. */
  runId: lenientTextOr(''),
  /** The key of the intent that people chose. */
  intent: lenientTextOr(''),
  word: lenientTextOr(''),
  /** The question from which the intent learns it. */
  phrase: lenientTextOr(''),
  /** In how many questions it stood. */
  support: count,
  distinctUsers: count,
  /** How many of them led to this intent, from 0 to 1. */
  precision: lenient((value) => numberOrNull(value) ?? 0),
  status: among<WordStatus>(wordStatuses, 'pending'),
  createdAt: time,
  decidedAt: time,
  /** What the evaluation said when it was approved. */
  misroutedBefore: count,
  misroutedAfter: count,
});
export type LearntWord = ReturnType<typeof LearntWord.read>;
