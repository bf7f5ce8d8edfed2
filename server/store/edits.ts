// Notes who changed what: of what households write only which fields, since nobody handed over what is in them; of the
// office's own work also what it became.
import { AsyncLocalStorage } from 'node:async_hooks';
import { equal } from '#core/model/equal.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { countMade } from './counted.ts';
import type { Database } from './database.ts';

interface Asker {
  readonly personId: string;
  readonly ip: string;
  readonly method: string;
  /** Its pattern, without ids. */
  readonly route: string;
  /** A right of the office let the call through. */
  isOfOffice?: true;
}

/** Whose call is being answered. What the server does by itself is nobody's edit. */
export const asker = new AsyncLocalStorage<Asker>();

export function actForOffice() {
  const who = asker.getStore();
  if (who) who.isOfOffice = true;
}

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
const secret = /password|token|secret|api_?key/i;

/** What opens a door is written down nowhere, however deep it lies; an address may carry it behind its question mark. */
function masked(value: unknown, name = ''): unknown {
  if (secret.test(name) && value !== null && value !== '') return '…';
  if (typeof value === 'string')
    return value.replace(/([?&][\w.-]+=)(?!\{)[^&#\s"]+/g, '$1…').replace(/(:\/\/)[^/\s@]+@/g, '$1…@');
  if (Array.isArray(value)) return value.map((item) => masked(item));
  if (!isDoc(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, held]) => [key, masked(held, key)]));
}

/** Of a long list, such as the permissions of a role, what came and what went: that can be put back. */
function whatChanged(before: unknown, after: unknown): unknown {
  const areTexts = [before, after].every(
    (list) => Array.isArray(list) && list.every((item) => typeof item === 'string'),
  );
  if (!areTexts) return after;
  const [was, is] = [before as string[], after as string[]];
  return { added: is.filter((item) => !was.includes(item)), removed: was.filter((item) => !is.includes(item)) };
}

export function noteEdit(db: Database, { owner, kind, before = {}, after }: Edit) {
  const who = asker.getStore();
  if (!who || ownWords.has(kind)) return;
  const { personId, ip, method, route } = who;
  const changed = Object.entries(after ?? {}).filter(([name, value]) => !equal(value, before[name]));
  const names = changed.map(([name]) => name).join(', ');
  const values = changed.map(([name, value]) => [name, whatChanged(before[name], value)]);
  const told = owner || !who.isOfOffice ? names : JSON.stringify(masked(Object.fromEntries(values)));
  const action = !after ? 'delete' : Object.keys(before).length > 0 ? 'update' : 'create';
  if (action === 'create' && owner) countMade(db, personId, kind);
  db.sql.run`
    INSERT INTO edit (at, personId, ip, method, route, action, kind, changed)
    VALUES (${new Date().toISOString()}, ${personId}, ${ip}, ${method}, ${route}, ${action}, ${kind},
      ${after ? told.slice(0, 2000) : ''})`;
}
