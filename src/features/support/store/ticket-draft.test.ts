/*
 * Checks how ticket drafts are read back from a key-value store that writes into a plain map. One
 * key goes through three states in order: nothing kept, a draft with damaged members, and text
 * that is not JSON.
 */
import { expect, test } from 'vitest';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { ticketDraftKey, ticketDrafts } from './ticket-draft.ts';

const kept = new Map<string, string>();
const preferences = loadKeyValueStore({
  length: 0,
  key: () => null,
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
} as unknown as Storage);

test('a draft comes back, without what its form does not know', async () => {
  const key = ticketDraftKey();
  expect(ticketDrafts.read(preferences, key)).toBeUndefined();
  await preferences.setString(
    key,
    JSON.stringify({
      subject: ' Receipt ',
      category: 'spam',
      priority: 'high',
      images: [{ fileName: 'a.png', storageKey: 'k' }, 3],
      files: 'none',
    }),
  );
  // The unknown category becomes undefined, the 3 among the images drops out alone, and files,
  // which is no list, becomes an empty one.
  expect(ticketDrafts.read(preferences, key)).toEqual({
    subject: ' Receipt ',
    body: '',
    category: undefined,
    priority: 'high',
    images: [{ fileName: 'a.png', mimeType: '', size: 0, storageKey: 'k' }],
    files: [],
  });
  await preferences.setString(key, '[');
  expect(ticketDrafts.read(preferences, key)).toBeUndefined();
});
