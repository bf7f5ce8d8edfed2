/*
 * Runs the encrypted storage against the browser's real IndexedDB and Web Crypto, each test under
 * a random database name so that no earlier key or value is found.
 */
import { expect, test, vi } from 'vitest';
import { openSecureDatabase } from './secure-database.ts';
import { openSecureStorage } from './secure-storage.ts';

test('a secret survives a restart, lies encrypted, and its key cannot be taken out', async () => {
  const name = `test.${crypto.randomUUID()}`;
  const storage = await openSecureStorage(name);
  // Both writes to `token` start unawaited; the queue runs them in call order, so the second text
  // stays.
  await Promise.all([
    storage.write('token', 'first'),
    storage.write('token', 'geheim-۱۲۳'),
    storage.write('gone', 'x'),
  ]);
  await storage.write('gone', undefined);

  // Shares no queue with `storage`, hence the awaited writes before it.
  const later = await openSecureStorage(name);
  expect([await later.read('token'), await later.read('gone')]).toEqual(['geheim-۱۲۳', undefined]);

  const database = openSecureDatabase(name);
  const { bytes } = (await database.read<{ bytes: ArrayBuffer }>('values', 'token'))!;
  expect(new TextDecoder().decode(bytes)).not.toContain('geheim');
  expect((await database.read<CryptoKey>('keys', 'storage'))!.extractable).toBe(false);
});

test('an iPhone may close the connection while the app sleeps', async () => {
  // Must precede the opening, or `sleep` would miss the first connection.
  const opening = vi.spyOn(indexedDB, 'open');
  const storage = await openSecureStorage(`test.${crypto.randomUUID()}`);
  await storage.write('token', 'old');
  const sleep = () => {
    for (const { value } of opening.mock.results) (value as IDBOpenDBRequest).result.close();
  };
  sleep();
  await storage.write('token', 'new');
  // Closes the connection that the write reopened, so the read has to reconnect too.
  sleep();
  expect(await storage.read('token')).toBe('new');
});
