/*
 * Feeds payloads of both notifications to the draft functions and compares what is left.
 */
import { expect, test } from 'vitest';
import { paydayDrafts, roundupDraft } from './deposit-drafts.ts';

test('a notification may say what to put aside in either of two ways; what says nothing is left out', () => {
  // The second entry is nested: 150,000.4 is rounded, and the text 'false' counts as no. The last
  // three lack an amount, a goal or any fields.
  const drafts = [
    { hadafId: 'g1', amountRial: '150000' },
    { draft: { hadafId: 'g1', meghdarRial: 150_000.4, azHesabKasr: 'false' } },
    { hadafId: 'g1', amountRial: 0 },
    { amountRial: 5 },
    'nonsense',
  ];
  const draft = { goalId: 'g1', rials: 150_000, fromAccount: true };
  expect(paydayDrafts({ drafts })).toEqual([draft, { ...draft, fromAccount: false }]);
  expect(paydayDrafts({ drafts: { hadafId: 'g1' } })).toEqual([]);
  expect(roundupDraft({ roundupRial: '7000' })).toEqual({ goalId: null, rials: 7000, fromAccount: true });
  expect(roundupDraft({ hadafId: 'g1' })).toBeUndefined();
});
