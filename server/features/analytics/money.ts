// The money that people recorded, summed as each household's own report does it.
import { rialsOf } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { countsInReports } from '#core/model/totals.ts';
import type { Database } from '#server/store/database.ts';
import { dayOf, hourOf, isoDay, type Stretch, startOf } from './hours.ts';
import { metricsOf, type Period } from './period.ts';

interface Books {
  readonly incomeRial: number;
  readonly expenseRial: number;
  readonly transactions: number;
  /** Foreign amounts whose worth nobody knows. */
  readonly foreignSkipped: number;
  /** Came from a message of the bank. */
  readonly captured: number;
}

const atOnce = 1000;

const momentOf = (hour: number) =>
  new Date(+startOf(dayOf(hour)) + (hour - dayOf(hour) * 24) * 3_600_000).toISOString();

/** Reads some at a time: households have years of them. */
export async function booksIn({ sql }: Database, { from, to }: Stretch): Promise<Books> {
  let [incomeRial, expenseRial, transactions, foreignSkipped, captured] = [0, 0, 0, 0, 0];
  const end = momentOf(to);
  let last = { tarikh: momentOf(from), seq: 0 };
  for (;;) {
    const rows = sql.all`
      SELECT seq, record.id, doc, doc ->> 'tarikh' AS tarikh FROM record JOIN person ON person.id = owner
      WHERE kind = 'transaction' AND deletedAt IS NULL AND role = 'member' AND doc ->> 'tarikh' < ${end}
        AND (doc ->> 'tarikh' > ${last.tarikh} OR (doc ->> 'tarikh' = ${last.tarikh} AND seq > ${last.seq}))
      ORDER BY doc ->> 'tarikh', seq LIMIT ${atOnce}`;
    for (const { id, doc } of rows) {
      const transaction = Transaction.read({ ...JSON.parse(String(doc)), id });
      if (!countsInReports(transaction)) continue;
      transactions++;
      if (transaction.source === 'sms') captured++;
      const rials = rialsOf(transaction);
      if (rials === null) foreignSkipped++;
      else if (transaction.transactionType === 'hazine') expenseRial += rials;
      else incomeRial += rials;
    }
    if (rows.length < atOnce) break;
    last = rows.at(-1) as unknown as typeof last;
    await new Promise((resolve) => setImmediate(resolve));
  }
  return { incomeRial, expenseRial, transactions, foreignSkipped, captured };
}

/** The whole last day: a household's report counts what is dated this evening, too. */
export async function money(db: Database, period: Period): Promise<Doc> {
  const { present, before, lastDay } = period;
  const now = await booksIn(db, { from: present.from, to: (lastDay + 1) * 24 });
  const then = await booksIn(db, before);
  const figures = ({ incomeRial, expenseRial }: Books) => ({ incomeRial, expenseRial });
  return { ...metricsOf(figures(now), figures(then)), foreignSkipped: now.foreignSkipped };
}

/** The day of the oldest transaction of all. */
export function firstEntry({ sql }: Database): string | null {
  const first = sql.get`
    SELECT min(doc ->> 'tarikh') AS first FROM record WHERE kind = 'transaction' AND deletedAt IS NULL`!.first;
  return first ? isoDay(dayOf(hourOf(String(first)))) : null;
}
