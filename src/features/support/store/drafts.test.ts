/*
 * Runs the draft codec against preferences over a storage held in a map, following one key from a
 * partly damaged draft to an empty one.
 */
import { expect, test } from 'vitest';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { drafts, emptyDraft } from './drafts.ts';

const kept = new Map<string, string>();
const preferences = loadKeyValueStore({
  length: 0,
  key: () => null,
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
  removeItem: (key: string) => void kept.delete(key),
} as unknown as Storage);
const key = 'support.ticketDraft.new';

test('a draft comes back, without what its form does not know, and an empty one leaves nothing behind', async () => {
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
  // The unknown category falls back to the default, the 3 among the images is dropped, and 'none'
  // becomes an empty list.
  expect(drafts.read(preferences, key)).toEqual({
    ...emptyDraft,
    subject: ' Receipt ',
    priority: 'high',
    images: [{ fileName: 'a.png', mimeType: '', size: 0, storageKey: 'k' }],
  });
  // A lone bracket is not valid JSON, so the whole draft is lost rather than one member.
  await preferences.setString(key, '[');
  expect(drafts.read(preferences, key)).toBeUndefined();
  // Blanks are trimmed before the check, so this write removes the key.
  await drafts.write(preferences, key, { ...emptyDraft, body: ' ' });
  expect(preferences.keys()).toEqual([]);
});
