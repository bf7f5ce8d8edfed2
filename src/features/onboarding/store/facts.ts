// The household's facts, which the server keeps and the assistant reads.
import { factsProvider } from '#core/live/facts.ts';
import { docOf } from '#core/model/json.ts';
import { accepted, post, resourceApi } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import type { FactKey, Facts } from '../logic/household-facts.ts';

const facts = resourceApi('assistant/facts', docOf);

/** What is known already; nothing when the server does not say. */
export async function fetchFacts(): Promise<Facts> {
  const known = await facts.fetchAll();
  return known.ok ? Object.fromEntries(known.value.map(({ key, value }) => [key, value])) : {};
}

export async function saveFact(key: FactKey, value: string | number) {
  const answer = await post(accepted, '/assistant/facts', { key, value });
  // Whoever plans with it hears of it.
  if (answer.ok) void appStore().set(factsProvider, 'now');
  return answer;
}
