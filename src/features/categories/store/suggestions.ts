// Asks the server what would tidy the categories.
import { type ApiResult, post } from '#core/network/index.ts';
import { collections, syncFresh, whenRead } from '#core/storage/index.ts';
import { type CategorySuggestion, readSuggestions } from '../logic/suggestion.ts';

/** What has none of its transactions on the phone any more has nothing to move. */
export async function hasTransactions({ transactionIds }: CategorySuggestion): Promise<boolean> {
  const transactions = await whenRead(collections.transaction.listProvider);
  return transactions.some(({ id }) => transactionIds.includes(id));
}

export async function fetchCategorySuggestions(): Promise<ApiResult<readonly CategorySuggestion[]>> {
  // The server looks at its own copy: what was tidied here a moment ago must have arrived there.
  await syncFresh();
  const result = await post(readSuggestions, '/transaction-category/watch');
  if (!result.ok) return result;
  const isUseful = await Promise.all(result.value.map(hasTransactions));
  return { ok: true, value: result.value.filter((_, index) => isUseful[index]) };
}
