// Asks the server what would tidy the categories.
import { type ApiResult, apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { syncFresh } from '#core/storage/index.ts';
import { type CategorySuggestion, readSuggestions } from '../logic/suggestion.ts';

export async function fetchCategorySuggestions(): Promise<ApiResult<readonly CategorySuggestion[]>> {
  // It looks at its own copy: what was tidied here a moment ago must have arrived there.
  await syncFresh();
  const client = appStore().get(apiClientProvider);
  return guardApiCall(readSuggestions, () => client.request('/transaction-category/watch'));
}
