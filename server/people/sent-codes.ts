// The codes that went out, for whoever helps people to sign in. What they are good for is decided in one-time-codes.ts.
import { newId } from '#core/model/ids.ts';
import { SentCode } from '#core/model/records/sent-code.ts';
import type { Database } from '#server/store/database.ts';

export class SentCodes {
  readonly #db: Database;

  constructor(db: Database) {
    this.#db = db;
  }

  note({ code, receiver, scope }: Pick<SentCode, 'code' | 'receiver' | 'scope'>) {
    const { sql } = this.#db;
    const now = new Date();
    sql.run`
      INSERT INTO sentCode (id, notifier, code, receiver, scope, createdAt)
      VALUES (${newId()}, 'sms', ${code}, ${receiver}, ${scope}, ${now.toISOString()})`;
  }

  /**
   * A code that was used was also verified, so both marks set verified. The larger of the old and
   * new value is kept in used: a later 'verified' gives max(1, 0) = 1 and takes nothing back. If
   * the same code went to the same receiver and scope twice, both rows are marked; if none
   * matches, nothing happens.
   */
  mark(mark: 'used' | 'verified', receiver: string, scope: string, code: string) {
    const used = Number(mark === 'used');
    this.#db.sql.run`
      UPDATE sentCode SET verified = 1, used = max(used, ${used})
      WHERE receiver = ${receiver} AND scope = ${scope} AND code = ${code}`;
  }

  /**
   * The table holds both marks as 0 or 1, so they become booleans before SentCode reads the row.
   */
  list = (): SentCode[] =>
    this.#db.sql.all`SELECT * FROM sentCode`.map((row) =>
      SentCode.read({ ...row, used: row.used === 1, verified: row.verified === 1 }),
    );

  forget(id: string) {
    this.#db.sql.run`DELETE FROM sentCode WHERE id = ${id}`;
  }
}
