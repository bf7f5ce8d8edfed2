// The keys of outside services. Each lies encrypted, and is sent only to the origin for which it was typed.
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Doc } from '#core/model/record.ts';
import { changedElsewhere } from '#server/http/edits.ts';
import type { Database } from '#server/store/database.ts';
import { originOf } from './address.ts';

/** Without it the keys cannot be read: whoever gets hold of the database alone has none of them. */
const secrets = new WeakMap<Database, Buffer | undefined>();

function secretOf(db: Database): Buffer | undefined {
  if (!secrets.has(db)) secrets.set(db, findSecret(db));
  return secrets.get(db);
}

function findSecret({ sql }: Database): Buffer | undefined {
  const file = sql.get`SELECT file FROM pragma_database_list WHERE name = 'main'`?.file;
  if (!file) return randomBytes(32);
  const path = join(dirname(String(file)), 'service-keys.secret');
  try {
    writeFileSync(path, randomBytes(32), { mode: 0o600, flag: 'wx' });
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') {
      console.error('Keys of outside services cannot be kept:', error);
      return;
    }
  }
  const secret = readFileSync(path);
  return secret.length === 32 ? secret : undefined;
}

export const canSaveKey = (db: Database): boolean => secretOf(db) !== undefined;

const cipher = 'aes-256-gcm';

function lock(secret: Buffer, name: string, key: string): Buffer {
  const start = randomBytes(12);
  const locking = createCipheriv(cipher, secret, start).setAAD(Buffer.from(name));
  const locked = Buffer.concat([locking.update(key, 'utf8'), locking.final()]);
  return Buffer.concat([start, locking.getAuthTag(), locked]);
}

function unlock(secret: Buffer, name: string, held: Buffer): string | undefined {
  const opening = createDecipheriv(cipher, secret, held.subarray(0, 12)).setAAD(Buffer.from(name));
  opening.setAuthTag(held.subarray(12, 28));
  try {
    return opening.update(held.subarray(28), undefined, 'utf8') + opening.final('utf8');
  } catch {
    // Locked with a secret that is gone: it has to be typed again.
    return;
  }
}

/**
 * A key was typed for the address that stood beside it. Where a colleague has changed that since, it goes nowhere.
 * @param present the addresses as they are by now
 */
export function checkKeyAddress(typed: string | undefined, inForm: string, now: string, present: Doc) {
  if (typed !== undefined && originOf(inForm) !== originOf(now)) throw changedElsewhere(present);
}

interface Kept {
  readonly key: string;
  /** Its last letters, by which staff recognise it. */
  readonly hint: string;
}

/** The key of that name, as long as the address is one to which it may go. */
export function findKey(db: Database, name: string, address: string): Kept | undefined {
  const secret = secretOf(db);
  const row = db.sql.get`SELECT origin, locked, hint FROM serviceKey WHERE name = ${name}`;
  if (!secret || !row || row.origin !== originOf(address)) return;
  const key = unlock(secret, name, Buffer.from(row.locked as Uint8Array));
  return key === undefined ? undefined : { key, hint: String(row.hint) };
}

/**
 * What staff sent with the settings: another key takes the old one's place, an empty one removes it, and none keeps it for the
 * origin it belongs to. One that belongs elsewhere is forgotten.
 */
export function saveKey(db: Database, name: string, address: string, typed: string | undefined) {
  const key = typed?.trim();
  if (key === undefined && findKey(db, name, address)) return;
  db.sql.run`DELETE FROM serviceKey WHERE name = ${name}`;
  const [secret, origin] = [secretOf(db), originOf(address)];
  if (!key || !secret || !origin) return;
  const hint = key.length > 8 ? key.slice(-4) : '';
  db.sql.run`
    INSERT INTO serviceKey (name, origin, locked, hint) VALUES (${name}, ${origin}, ${lock(secret, name, key)}, ${hint})`;
}
