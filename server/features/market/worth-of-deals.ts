// What purchases and sales were worth on their day, which stays whatever prices and rates do later.
import { textOf } from '#core/model/json.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { roundAway } from '#core/model/round.ts';
import { refresh } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findStored } from '#server/store/records.ts';
import { ratesAt } from './rates.ts';
import { findType } from './types.ts';

/**
 * Purchases and sales hold the same three things under different names; the rest of the code goes
 * through this table.
 */
const fields = {
  daraei: { amount: 'mablaghKharid', currency: 'kharidCurrencyId', date: 'tarikhKharid' },
  'daraei-foroush': { amount: 'mablaghForoush', currency: 'foroushCurrencyId', date: 'tarikhForoush' },
} as const;

export type DealKind = keyof typeof fields;

/**
 * What was paid, converted at the rates of that day, comes first. Only where nothing was paid does
 * the market price count: 3 pieces at 50,000 rials make 150,000.
 */
export function withWorthOfDay(db: Database, owner: string, kind: DealKind, id: string, deal: Doc): Doc {
  const { amount, currency, date } = fields[kind];
  const before = findStored(db, owner, kind, id)?.doc;
  const says = [amount, currency, date, 'daraeiTypeId', 'meghdar'];
  // A worth that is already there stays if none of these five fields changed, or if it differs
  // from the stored one. It is worked out anew when, say, the date changed and the old worth was
  // sent along.
  const isSame = before && says.every((name) => before[name] === deal[name]);
  // Of several that became one it was worked out from each.
  if (deal.arzeshRooz != null && (isSame || deal.arzeshRooz !== before?.arzeshRooz)) return deal;
  // A day in the future counts as now, and so does a missing date.
  const at = typeof deal[date] === 'string' ? Math.min(Date.parse(deal[date]), Date.now()) : Date.now();
  const paid = readAmount(deal[amount]);
  const price = findType(db, owner, textOf(deal.daraeiTypeId))?.pricing(at) ?? 0;
  const rials = paid ? ratesAt(db, at).inRials(paid, textOf(deal[currency])) : price * readAmount(deal.meghdar);
  const { arzeshRooz: _, ...rest } = deal;
  // Where no worth can be found the field is left out, not stored as zero, so bookWorth selects
  // the record again when it next runs.
  return rials ? { ...rest, arzeshRooz: amountText(roundAway(rials)) } : rest;
}

/** Those of an earlier version have none yet. */
export function bookWorth(db: Database) {
  for (const kind of Object.keys(fields)) {
    const unknown = db.sql.all`
      SELECT owner, id FROM record WHERE kind = ${kind} AND deletedAt IS NULL AND doc ->> 'arzeshRooz' IS NULL`;
    for (const { owner, id } of unknown) refresh(db, String(owner), { kind, id: String(id) });
  }
}
