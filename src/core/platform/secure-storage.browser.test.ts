import { expect, test } from 'vitest';
import { openSecureDatabase, readEntry } from './secure-database.ts';
import { openSecureStorage } from './secure-storage.ts';

test('a secret survives a restart, lies encrypted, and its key cannot be taken out', async () => {
  const name = `test.${crypto.randomUUID()}`;
  const storage = await openSecureStorage(name);
  await Promise.all([
    storage.write('token', 'first'),
    storage.write('token', 'geheim-۱۲۳'),
    storage.write('gone', 'x'),
  ]);
  await storage.write('gone', undefined);

  const later = await openSecureStorage(name);
  expect([await later.read('token'), await later.read('gone')]).toEqual(['geheim-۱۲۳', undefined]);

  const database = await openSecureDatabase(name);
  const { bytes } = (await readEntry<{ bytes: ArrayBuffer }>(database, 'values', 'token'))!;
  expect(new TextDecoder().decode(bytes)).not.toContain('geheim');
  expect((await readEntry<CryptoKey>(database, 'keys', 'storage'))!.extractable).toBe(false);
});
