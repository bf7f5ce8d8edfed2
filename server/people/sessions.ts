// Sessions: who is signed in where. A session has an access token, which expires soon, and a refresh token, which is
// replaced at every use. Only their hashes are kept.
import { createHmac, hash, randomBytes } from 'node:crypto';
import { newId } from '#core/model/ids.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { whereWritable } from '#server/store/unwritable.ts';

const accessMs = 60 * 60_000;

export interface Tokens {
  readonly access: string;
  readonly refresh: string;
  readonly expiresAt: string;
}

export interface Device {
  readonly ip: string;
  readonly userAgent: string;
}

interface SessionRow {
  readonly id: string;
  readonly personId: string;
  readonly accessUntil: number;
  readonly refresh: string;
  readonly earlierRefresh: string | null;
}

const digest = (token: string) => hash('sha256', token, 'base64url');

export class Sessions {
  readonly #db: Database;
  readonly #onEnd: (sessionId: string) => void;
  readonly #key: string;

  /** @param onEnd cuts what else the session's device is connected to */
  constructor(db: Database, onEnd: (sessionId: string) => void) {
    this.#db = db;
    this.#onEnd = onEnd;
    const kept = findSetting(db, everybody, 'tokenKey')?.value;
    this.#key = typeof kept === 'string' ? kept : randomBytes(32).toString('base64url');
    if (this.#key !== kept) writeSetting(db, everybody, 'tokenKey', this.#key);
  }

  start(personId: string, { ip, userAgent }: Device): Tokens {
    const id = newId();
    const refresh = `${id}.${randomBytes(32).toString('base64url')}`;
    const tokens = this.#tokensOf(refresh);
    this.#db.sql.run`
      INSERT INTO session (id, personId, access, accessUntil, refresh, ip, userAgent, createdAt)
      VALUES (${id}, ${personId}, ${digest(tokens.access)}, ${Date.parse(tokens.expiresAt)}, ${digest(refresh)},
        ${ip}, ${userAgent}, ${new Date().toISOString()})`;
    return tokens;
  }

  /**
   * New tokens for a refresh token. They follow from the old one, so a device whose answer was lost asks again and gets
   * the same, until it has used them. After that the old token can only come from somebody who copied it: the session ends.
   */
  renew(refresh: string): { personId: string; tokens: Tokens } | undefined {
    const { sql } = this.#db;
    const [id = ''] = refresh.split('.');
    const session = sql.get`SELECT * FROM session WHERE id = ${id}` as SessionRow | undefined;
    if (!session) return;
    const presented = digest(refresh);
    if (presented !== session.refresh && presented !== session.earlierRefresh) {
      this.end(id);
      return;
    }
    const tokens = this.#tokensOf(`${id}.${this.#derive('refresh', refresh)}`);
    sql.run`
      UPDATE session SET access = ${digest(tokens.access)}, accessUntil = ${Date.parse(tokens.expiresAt)},
        refresh = ${digest(tokens.refresh)}, earlierRefresh = ${presented}
      WHERE id = ${id}`;
    return { personId: session.personId, tokens };
  }

  /** The session of a valid access token. */
  find(access: string): { id: string; personId: string } | undefined {
    const { sql } = this.#db;
    const session = sql.get`SELECT * FROM session WHERE access = ${digest(access)}` as SessionRow | undefined;
    if (!session || session.accessUntil <= Date.now()) return;
    if (session.earlierRefresh) {
      whereWritable(() => sql.run`UPDATE session SET earlierRefresh = NULL WHERE id = ${session.id}`);
    }
    return session;
  }

  /** @param except the session that asks for it */
  endAll(personId: string, except?: string) {
    for (const { id } of this.list(personId)) if (id !== except) this.end(id as string);
  }

  end(id: string) {
    this.#db.sql.run`DELETE FROM session WHERE id = ${id}`;
    this.#onEnd(id);
  }

  list = (personId: string) =>
    this.#db.sql.all`
      SELECT id, ip, userAgent, createdAt FROM session WHERE personId = ${personId} ORDER BY createdAt DESC`;

  /** Makes every access token of the person expire, as an hour would. */
  expire(personId: string) {
    this.#db.sql.run`UPDATE session SET accessUntil = 0 WHERE personId = ${personId}`;
  }

  #tokensOf(refresh: string): Tokens {
    const expiresAt = new Date(Date.now() + accessMs).toISOString();
    return { access: this.#derive('access', refresh), refresh, expiresAt };
  }

  #derive = (use: string, token: string) =>
    createHmac('sha256', this.#key).update(`${use} ${token}`).digest('base64url');
}
