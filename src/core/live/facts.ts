// What the household told about itself: one copy for everybody who plans with it.
import { atom } from 'jotai';
import { docOf, roundedOrNull, textListOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { Doc } from '#core/model/record.ts';
import { type ApiResult, accepted, guardApiCall, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { type Codec, prefAtom } from '#core/state/preferences.ts';
import { plainCopy, serverSnapshot } from './server-snapshot.ts';

export type FactValue = number | boolean | string | readonly string[];

export interface Fact {
  readonly key: string;
  readonly value: FactValue;
  /** It holds for a while only. */
  readonly isTemporary: boolean;
  /** Told so long ago that it may have changed. */
  readonly isStale: boolean;
}

function readValue(value: unknown): FactValue | null {
  if (Array.isArray(value)) return textListOf(value);
  if (typeof value === 'boolean' || (typeof value === 'number' && Number.isFinite(value))) return value;
  return typeof value === 'string' && value.trim() ? value.trim() : null;
}

const readFacts = (answer: unknown): readonly Fact[] =>
  listOf(answer, ({ key, value, expiresAt, isTemporary, stale, isStale }) => ({
    key: textOf(key),
    value: readValue(value),
    isTemporary: isTemporary === true || Boolean(expiresAt),
    isStale: stale === true || isStale === true,
  })).filter((fact): fact is Fact => fact.key !== '' && fact.value !== null);

const snapshot = serverSnapshot<readonly Fact[]>({
  load: (client) => guardApiCall(readFacts, () => client.get('/assistant/facts')),
  freshFor: 3_600_000,
  copy: plainCopy('household.facts', readFacts),
});

/** Set it to "now" to ask again. */
export const factsProvider = snapshot;

const factProvider = (key: string) =>
  atom((get) => get(snapshot).value?.find((fact) => fact.key === key)?.value ?? null);

/** On which day of the month the money comes; null while nobody knows. */
export const paydayProvider = atom((get) => roundedOrNull(get(factProvider('payday_day'))));

/** What a month brings, as the household said, in rials; null while it did not. */
export const toldIncomeProvider = atom((get) => {
  const tomans = roundedOrNull(get(factProvider('income_monthly'))) ?? 0;
  return tomans > 0 ? tomans * 10 : null;
});

/** One key a line. */
const lines: Codec<ReadonlySet<string>> = {
  read: (store, key) => {
    const kept = store.getString(key);
    return kept === undefined || kept === null
      ? undefined
      : new Set(
          kept
            .split('\n')
            .map((line) => line.trim())
            .filter(Boolean),
        );
  },
  write: (store, key, keys) => (keys.size > 0 ? store.setString(key, [...keys].join('\n')) : store.remove(key)),
};

/** What the person would rather not tell. */
export const skippedFactsProvider = prefAtom<ReadonlySet<string>>('assistant.skippedNeeds', lines, new Set());

const unskip = (key: string) => {
  const store = appStore();
  const skipped = store.get(skippedFactsProvider);
  if (skipped.has(key)) void store.set(skippedFactsProvider, new Set([...skipped].filter((held) => held !== key)));
};

async function told<T>(key: string, sending: Promise<ApiResult<T>>): Promise<ApiResult<T>> {
  const answer = await sending;
  // Also after a failure: it may have arrived all the same.
  const renewed = appStore().set(snapshot, 'now');
  if (answer.ok) {
    unskip(key);
    await renewed;
  }
  return answer;
}

/** False when the server did not take it. Amounts are tomans. */
export const saveFact = async (key: string, value: FactValue): Promise<boolean> =>
  (await told(key, post(accepted, '/assistant/facts', { key, value }))).ok;
export const deleteFact = async (key: string, signal?: AbortSignal): Promise<boolean> =>
  (await told(key, post(accepted, '/assistant/facts/delete', { key }, { signal }))).ok;

/**
 * For forms, which may have been open for long.
 * @param known what the form was opened with; the same object at each try
 */
export const changeFact = (known: Doc, key: string, value: FactValue, signal?: AbortSignal) =>
  told(
    key,
    sendEdit(known, known, { ...known, [key]: value }, ({ before }) =>
      post(accepted, '/assistant/facts', { key, value, before: docOf(before)[key] ?? null }, { signal }),
    ),
  );
