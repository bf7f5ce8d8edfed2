// Photos that wait to be sent. They lie in the same file as everything else here, so that a photo is kept together with the
// request that carries it, and is wiped with all that belongs to its person.
import type { Store } from './store.ts';

export const keepFile = ({ db }: Store, id: string, bytes: Uint8Array) =>
  db.run('INSERT OR REPLACE INTO waiting_file (id, bytes) VALUES (?, ?)', id, bytes);

export const readFile = ({ db }: Store, id: string): Uint8Array | undefined =>
  db.all<{ bytes: Uint8Array }>('SELECT bytes FROM waiting_file WHERE id = ?', id)[0]?.bytes;

export const dropFile = ({ db }: Store, id: string) => db.run('DELETE FROM waiting_file WHERE id = ?', id);
