// One folder of data belongs to one server: phones at a second one would not hear of what changes at the first.
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

/** A server that is about to end has so long, in ms. */
const patience = 5000;

/** Fails while another server has the folder. However this process ends, its hold on the folder ends, too. */
export async function holdFolder(folder: string, timeout = patience): Promise<{ release(): void }> {
  mkdirSync(folder, { recursive: true });
  const lock = new DatabaseSync(join(folder, 'server.lock'), { timeout });
  try {
    lock.exec('BEGIN EXCLUSIVE');
  } catch (error) {
    lock.close();
    throw (error as { errcode?: number }).errcode === busy ? new Error('another server is using it') : error;
  }
  return { release: () => lock.close() };
}

const busy = 5;
