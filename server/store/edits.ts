// Notes who changed what: of a household's records only which fields, since nobody handed over what is in them; of the
// office's own also what they became.
import { AsyncLocalStorage } from 'node:async_hooks';
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';

interface Asker {
  readonly personId: string;
  readonly ip: string;
  readonly method: string;
  /** Its pattern, without ids. */
  readonly route: string;
}

/** Whose call is being answered. What the server does by itself is nobody's edit. */
export const asker = new AsyncLocalStorage<Asker>();

export interface Edit {
  /** Empty for what belongs to everybody. */
  readonly owner: string;
  readonly kind: string;
  /** Undefined for what is new, and `after` for what was deleted. */
  readonly before: Doc | undefined;
  readonly after: Doc | undefined;
}

/** The server tells people of its own accord. */
const ownWords: ReadonlySet<string> = new Set(['notification']);
const secret = /password|token|secret|apiKey/i;

export function noteEdit({ sql }: Database, { owner, kind, before = {}, after }: Edit) {
  const who = asker.getStore();
  if (!who || ownWords.has(kind)) return;
  const { personId, ip, method, route } = who;
  const changed = Object.entries(after ?? {}).filter(([name, value]) => !equal(value, before[name]));
  const names = changed.map(([name]) => name).join(', ');
  const told = owner
    ? names
    : JSON.stringify(Object.fromEntries(changed.map(([name, value]) => [name, secret.test(name) ? '…' : value])));
  const action = !after ? 'delete' : Object.keys(before).length > 0 ? 'update' : 'create';
  sql.run`
    INSERT INTO edit (at, personId, ip, method, route, action, kind, changed)
    VALUES (${new Date().toISOString()}, ${personId}, ${ip}, ${method}, ${route}, ${action}, ${kind},
      ${after ? told.slice(0, 2000) : ''})`;
}
