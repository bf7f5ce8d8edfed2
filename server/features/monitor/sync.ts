// What became of the changes that phones made by themselves and handed over later.
import { isoDateText } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { spanIn } from './span.ts';

export interface HandedOver {
  readonly entity: string;
  readonly outcome: 'applied' | 'duplicate' | 'conflict' | 'rejected';
  /** Why it was refused; empty otherwise. */
  readonly reason: string;
}

/**
 * The first change of its kind on a day adds a row with 1, and each further one raises ops. The
 * table so grows with the kinds of outcome and not with the number of changes.
 */
export function countHandedOver({ sql }: Database, { entity, outcome, reason }: HandedOver, at: Date) {
  sql.run`
    INSERT INTO syncDay (day, entity, outcome, reason, ops) VALUES (${isoDateText(at)}, ${entity}, ${outcome}, ${reason}, 1)
    ON CONFLICT DO UPDATE SET ops = ops + 1`;
}

const outcomes = ['applied', 'duplicate', 'conflict', 'rejected'] as const;

export function syncReport({ sql }: Database, query: Doc): Doc {
  const { from, to } = spanIn(query);
  const rows = sql.all`
    SELECT entity, outcome, reason, sum(ops) AS ops FROM syncDay WHERE day BETWEEN ${from} AND ${to}
    GROUP BY entity, outcome, reason`;
  // Starts from the fixed outcomes and not from the rows, so that each has a number, 0 where
  // nothing happened.
  const count = (among: readonly Doc[]) =>
    Object.fromEntries(
      outcomes.map((name) => [
        name,
        among.reduce((sum, { outcome, ops }) => (outcome === name ? sum + Number(ops) : sum), 0),
      ]),
    ) as Record<(typeof outcomes)[number], number>;
  // An entity appears only if it has rows, and a row starts at 1 and only rises, so the total that
  // is divided by is not 0.
  const entities = [...Map.groupBy(rows, ({ entity }) => entity)].map(([entity, its]) => {
    const counts = count(its);
    const total = outcomes.reduce((sum, name) => sum + counts[name], 0);
    // Duplicates count in the total but not as failed: 6 applied, 2 duplicate, 1 conflict and 1
    // rejected give 2 / 10 = 0.2.
    return { entity, total, ...counts, failedRate: (counts.conflict + counts.rejected) / total };
  });
  // Entities with the highest share of failures come first, and among equals those with more
  // changes. Reasons are listed for rejected changes alone, so conflicts show only in the counts.
  return {
    totals: count(rows),
    entities: entities.toSorted((a, b) => b.failedRate - a.failedRate || b.total - a.total),
    reasons: rows
      .filter(({ outcome }) => outcome === 'rejected')
      .map(({ entity, reason, ops }) => ({ entity, reason, ops }))
      .toSorted((a, b) => Number(b.ops) - Number(a.ops)),
  };
}
