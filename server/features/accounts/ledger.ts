// Balances of accounts: the opening balance and everything that moved the account since.
import { balanceOf } from '#core/model/account-balance.ts';
import { amountText, balanceEffectOf } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { Database } from '#server/store/database.ts';
import { findStored, writeRecord } from '#server/store/records.ts';
import { ownBalance } from './own-balance.ts';

export const accountsOf = (doc: Doc): string[] =>
  [doc.hesabBankiId, doc.hesabBankiMaghsadId].filter((id): id is string => typeof id === 'string' && id !== '');

/** Transactions moved money in or out of the account. */
export const hasMoved = ({ sql }: Database, owner: string, account: string): boolean =>
  sql.get`SELECT 1 FROM movement WHERE owner = ${owner} AND account = ${account} LIMIT 1` !== undefined;

/** A device that had not heard of the account's deletion used it: where money moves, there is an account. */
function bringBack(db: Database, owner: string, account: string) {
  const found = findStored(db, owner, 'hesab-banki', account);
  if (found?.deletedAt) writeRecord(db, owner, 'hesab-banki', account, { doc: found.doc, derived: true });
}

/** Books the transaction anew; without a document it leaves the books. */
export function bookTransaction(db: Database, owner: string, id: string, doc: Doc | null) {
  const { sql } = db;
  sql.run`DELETE FROM movement WHERE owner = ${owner} AND txn = ${id}`;
  if (!doc) return;
  const transaction = Transaction.read({ ...doc, id });
  for (const account of new Set(accountsOf(doc))) {
    const rials = balanceEffectOf(transaction, account);
    const at = transaction.tarikh ?? '';
    bringBack(db, owner, account);
    sql.run`INSERT INTO movement (owner, account, at, txn, rials) VALUES (${owner}, ${account}, ${at}, ${id}, ${rials})`;
  }
}

/** The account with its present balance and the time of its last transaction. */
export function withBalance(db: Database, owner: string, id: string, doc: Doc): Doc {
  const { sql } = db;
  const stated = lastStated(db, owner, id);
  const account = HesabBanki.read({ ...doc, id, mojodiEslahTarikh: stated?.at });
  const balance = balanceOf(account, stated?.rials, (date) => {
    const moved = sql.get`
      SELECT sum(rials) AS rials FROM movement WHERE owner = ${owner} AND account = ${id} AND at >= ${date}`;
    return Number(moved!.rials);
  });
  const moved = sql.get`SELECT max(at) AS last FROM movement WHERE owner = ${owner} AND account = ${id}`;
  const lastTransactionAt = (moved!.last as string | null) || null;
  const whole = {
    ...account,
    ...ownBalance(db, owner, account, stated),
    mojodi: amountText(balance),
    lastTransactionAt,
  };
  const { id: _, ...present } = HesabBanki.toJson(whole);
  return present;
}

export interface StatedBalance {
  readonly at: string;
  readonly rials: number;
  /** In the account's own currency, where that is a foreign one and the person said so. */
  readonly own: number | null;
}

const lastStated = ({ sql }: Database, owner: string, account: string) =>
  sql.get`
    SELECT at, rials, own FROM statedBalance WHERE owner = ${owner} AND account = ${account}
    ORDER BY number DESC LIMIT 1` as StatedBalance | undefined;

export function stateBalance({ sql }: Database, owner: string, account: string, { at, rials, own }: StatedBalance) {
  sql.run`
    INSERT INTO statedBalance (owner, account, at, rials, own) VALUES (${owner}, ${account}, ${at}, ${rials}, ${own})`;
}

/** Takes back the last stated balance; false when there is none. */
export function unstateBalance({ sql }: Database, owner: string, account: string): boolean {
  const { changes } = sql.run`
    DELETE FROM statedBalance WHERE number =
      (SELECT max(number) FROM statedBalance WHERE owner = ${owner} AND account = ${account})`;
  return changes > 0;
}
