// Accounts of which something is missing and shall stay missing.
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';

/** Setting it adds one. */
export const declinedCompletionsProvider = declinedSuggestions('hesab.complete');
