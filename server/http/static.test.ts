/*
 * Builds the app over a temporary folder and asks it for files, for pages of the app and for paths
 * that lead nowhere. A real file lies beside dist, so that a path climbing out of it would have
 * something to find. Rows without a body end after the status; the others go on to caching,
 * compression and a repeated request.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { buildApp } from '#server/app.ts';

let folder: string;
let app: Awaited<ReturnType<typeof buildApp>>['app'];
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'varnu-static-'));
  await mkdir(join(folder, 'dist', 'assets'), { recursive: true });
  await writeFile(join(folder, 'secret.txt'), 'secret');
  await writeFile(join(folder, 'dist', 'index.html'), 'the app');
  await writeFile(join(folder, 'dist', 'assets', 'main-1a2b.js'), 'script');
  ({ app } = await buildApp({ appDir: join(folder, 'dist') }));
});
afterAll(async () => {
  await app.close();
  await rm(folder, { recursive: true });
});

test.each<[url: string, status: number, body?: string, caching?: string]>([
  ['/', 200, 'the app', 'no-cache'],
  ['/app/transactions/1?tab=2', 200, 'the app', 'no-cache'],
  ['/assets/main-1a2b.js', 200, 'script', 'public, max-age=31536000, immutable'],
  ['/assets/gone-9f8e.js', 404],
  ['/../secret.txt', 404],
  ['/%2e%2e/secret.txt', 404],
  ['/assets/..%2f..%2fsecret.txt', 404],
  ['/api/v1/unknown', 404],
  ['/%zz', 400],
])('%s is answered with %i', async (url, status, body, caching) => {
  const response = await app.inject({ url });
  expect(response.statusCode).toBe(status);
  if (!body) return;
  expect(response.body).toBe(body);
  expect(response.headers['cache-control']).toBe(caching);
  // No .br file lies beside these, so the server compresses them itself. It picks br although gzip
  // is named first.
  const packed = await app.inject({ url, headers: { 'accept-encoding': 'gzip, br' } });
  expect(packed.headers['content-encoding']).toBe('br');
  expect(String(brotliDecompressSync(packed.rawPayload))).toBe(body);
  // The tag comes from the file's time of change, so an untouched file gives 304 and an empty
  // body.
  const again = await app.inject({ url, headers: { 'if-none-match': String(response.headers.etag) } });
  expect([again.statusCode, again.body]).toEqual([304, '']);
});
