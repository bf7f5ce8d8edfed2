/*
 * Checks how the answers of several features become one list and one state. The registry of
 * features lives outside the store, so a fresh store per call is not enough and it is emptied
 * after each test.
 */
import { atom, createStore } from 'jotai';
import { afterEach, expect, test } from 'vitest';
import type { DueEntry } from '#core/model/due.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { registerFeatures } from '#core/navigation/registered-features.ts';
import { marksProvider } from '#core/storage/sync-schedule.ts';
import { upcomingDuesProvider } from './upcoming-dues.ts';

afterEach(() => registerFeatures([]));

/**
 * The leading feature without dues has to be skipped, not taken for one that is still loading.
 */
function duesOf(answers: readonly DuesOfFeature[], bootstrapped = true) {
  registerFeatures([{}, ...answers.map((answer) => ({ dues: atom(answer) }))]);
  const store = createStore();
  store.set(marksProvider, { lastSynced: bootstrapped ? 1 : undefined, bootstrapped });
  return store.get(upcomingDuesProvider);
}

const due = (id: string, date: string): DueEntry => ({
  kind: 'chek',
  id,
  date,
  title: '',
  flow: 'out',
  opens: '/app/chek',
});

// An undefined answer outranks 'failed', wherever it stands.
test.each<[readonly DuesOfFeature[], string]>([
  [[[], []], 'known'],
  [[[], undefined, 'failed'], 'loading'],
  [[[], 'failed'], 'failed'],
  [[], 'known'],
])('%o is %s', (answers, state) => {
  expect(duesOf(answers).state).toBe(state);
});

test('on a new device nothing is known before everything was fetched once', () => {
  expect(duesOf([[]], false).state).toBe('loading');
});

// 20:30 UTC is midnight at UTC+3:30, so 'late' can share 9 May with 'same day'; the stable sort
// then keeps the cheques, registered first, ahead.
test('the dues of all features stand by day, in whatever way each writes its dates', () => {
  const cheques = [due('late', '2025-05-08T20:30:00Z'), due('last', '2025-06-01')];
  const loans = [due('same day', '2025-05-09T05:00'), due('first', '2025-01-01')];
  const { dues } = duesOf([cheques, loans]);
  expect(dues.map(({ id }) => id)).toEqual(['first', 'late', 'same day', 'last']);
});
