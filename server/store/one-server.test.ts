/*
 * Takes the same folder twice within one process to check that the second hold fails until the
 * first is released.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { holdFolder } from './one-server.ts';

test('a folder of data belongs to one server at a time', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'varnu-one-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const first = await holdFolder(folder);
  // With a timeout of 0 the refusal comes at once, not after the usual five seconds.
  await expect(holdFolder(folder, 0)).rejects.toThrow('another server is using it');
  first.release();
  (await holdFolder(folder, 0)).release();
});
