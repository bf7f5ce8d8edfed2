// The coins of a person: a balance is the sum of what was booked, and nothing is booked twice for the same reason.
import type { YearMonth } from '#core/model/jalali.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { type News, notifyInLanguages } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import type { Database } from '#server/store/database.ts';

/** What coins are for: a friend who came, having come oneself, a number of friends, a reward. */
export type EntryKind = 'daavat' | 'khoshamad' | 'pelekan' | 'padash';

interface Reason {
  readonly owner: string;
  readonly kind: EntryKind;
  /** The id of the friend or of the reward, or how many friends. */
  readonly about: string;
  /** Where the same thing earns coins again and again: the month. For a number of friends the bonus that names it. */
  readonly period?: string;
}

export interface Entry extends Omit<Reason, 'period'> {
  readonly number: number;
  readonly reason: string;
  readonly rials: number;
  readonly createdAt: string;
}

const reasonText = ({ kind, about, period = '' }: Reason) => `${kind} ${about} ${period}`.trim();

/** What is earned every month says for which it was booked. */
export function monthBooked({ reason }: Entry): YearMonth | undefined {
  const [, year, month] = / (\d+)-(\d+)$/.exec(reason) ?? [];
  return month ? { year: Number(year), month: Number(month) } : undefined;
}

/** False when it was booked before. */
export function book({ sql }: Database, reason: Reason, rials: number): boolean {
  const { owner, kind, about } = reason;
  const { changes } = sql.run`
    INSERT INTO walletEntry (owner, reason, kind, about, rials, createdAt)
    VALUES (${owner}, ${reasonText(reason)}, ${kind}, ${about}, ${rials}, ${new Date().toISOString()})
    ON CONFLICT DO NOTHING`;
  return changes > 0;
}

/** What was booked for one thing, whatever the month. */
export const entriesAbout = ({ sql }: Database, { owner, kind, about }: Omit<Reason, 'period'>) =>
  sql.all`SELECT * FROM walletEntry WHERE owner = ${owner} AND kind = ${kind} AND about = ${about}` as unknown as readonly Entry[];

/** The newest first. */
export const entriesOf = ({ sql }: Database, owner: string) =>
  sql.all`SELECT * FROM walletEntry WHERE owner = ${owner} ORDER BY number DESC` as unknown as readonly Entry[];

export const sumOf = (entries: readonly Entry[]) => entries.reduce((sum, { rials }) => sum + rials, 0);

export const balanceOf = (db: Database, owner: string): number => sumOf(entriesOf(db, owner));

export type Teller = Pick<Server, 'db' | 'realtime'>;

/** Says what happened around somebody's wallet, and has the open apps of that person read it again. */
export function tellOwner(teller: Teller, owner: string, newsIn: (language: AppLanguage) => News) {
  teller.realtime.tell(owner, 'notification.table', { tableName: 'kifpool' });
  notifyInLanguages(teller, owner, newsIn);
}
