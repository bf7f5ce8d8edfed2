// The category of a transaction that a bank told by SMS: what the household's past is sure of, else what the server
// proposes, else the usual one.
import { asStringObjectMap, textOrNull } from '#core/model/json.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { weekdayOf } from '../logic/suggest/history.ts';
import { suggestCategory } from '../logic/suggest/suggest-category.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

export interface SmsTransaction {
  /** The type of the transaction. */
  readonly type: string;
  readonly accountId: string;
  readonly at: Date;
  /** The message. */
  readonly text: string;
}

export interface SmsCategory {
  readonly categoryId: string | null;
  /** Nobody needs to look at it again. */
  readonly isSure: boolean;
}

export async function chooseSmsCategory(
  { type, accountId, at, text }: SmsTransaction,
  categories: readonly TransactionCategory[],
): Promise<SmsCategory> {
  const fits = (id: string | null | undefined) =>
    categories.some((category) => category.id === id && category.type === type);
  const query = { kind: type, title: text, tags: [], amount: 0, accountId, weekday: weekdayOf(at) };
  const { confidence, rankedCategoryIds } = suggestCategory(appStore().get(suggestEngineProvider), query);
  const own = confidence === 'high' ? rankedCategoryIds[0] : undefined;
  if (own && fits(own)) return { categoryId: own, isSure: true };
  const proposed = await askServer(text, type);
  if (fits(proposed)) return { categoryId: proposed, isSure: true };
  return { categoryId: defaultCategoryFor(categories, type)?.id ?? null, isSure: false };
}

function readCategoryId(answer: unknown): string | null {
  const { categoryId, category_id } = asStringObjectMap(answer);
  return textOrNull(categoryId ?? category_id);
}

async function askServer(description: string, type: string): Promise<string | null> {
  const question = { description, tags: ['پیامک'], type };
  const client = appStore().get(apiClientProvider);
  const answer = await guardApiCall(readCategoryId, () => client.request('/transaction/suggest-category', question));
  return answer.ok ? answer.value : null;
}
