// Opens the questions that turn a repeating payment into a recurring one; their code is fetched then.
import type { RecurringPatternCandidate } from '#core/model/recurring-patterns.ts';

export async function openRecurringPatternReview(candidates: readonly RecurringPatternCandidate[]) {
  if (candidates.length === 0) return;
  const { showPatternReview } = await import('./pattern-review.tsx');
  await showPatternReview(candidates);
}
