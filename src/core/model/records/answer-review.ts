// What the office made of a rated answer.
import { among, lenientTextOr } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const reviewStatuses = ['new', 'reviewing', 'resolved', 'wontfix'] as const;
export type ReviewStatus = (typeof reviewStatuses)[number];
export const reviewStatus = among<ReviewStatus>(reviewStatuses, 'new');

export const AnswerReview = record('AnswerReview', {
  status: reviewStatus,
  /** For colleagues; it stays on record. */
  resolution: lenientTextOr(''),
});
export type AnswerReview = ReturnType<typeof AnswerReview.read>;
