// Savings goals: what a unit of theirs is worth now, and what the deposits made of it.
import { amountText, readAmount, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { assets, priceAt } from './market.ts';
import { everybody, findRecord, listRecords } from './records.ts';

/** What one unit was worth in rials at that time; 0 when nobody knows. */
export function unitPrice(db: Database, { vahedType, vahedId }: Doc, at = Date.now()): number {
  if (vahedType === 'rial' || vahedId === rialCurrencyId) return 1;
  if (vahedType === 'toman' || vahedId === tomanCurrencyId) return 10;
  const asset = assets.find(({ id }) => id === vahedId);
  const rate = vahedType === 'currency' ? findRecord(db, everybody, 'currency-rate', String(vahedId)) : undefined;
  return priceAt(asset?.code ?? String(rate?.doc.source), at) ?? readAmount(rate?.doc.rate);
}

/** The goal with today's prices and what has been saved for it. */
export function withSavings(db: Database, owner: string, id: string, goal: Doc): Doc {
  const price = unitPrice(db, goal);
  const anchor = goal.langarDaraeiTypeId ? unitPrice(db, { vahedType: 'daraei', vahedId: goal.langarDaraeiTypeId }) : 0;
  const saved = listRecords(db, owner, 'hadaf-variz')
    .filter(({ doc }) => doc.hadafId === id)
    .reduce((sum, { doc }) => {
      const worth = readAmount(doc.meghdar) * unitPrice(db, doc);
      return doc.noe === 'bardasht' ? sum - worth : sum + worth;
    }, 0);
  const now = new Date().toISOString();
  return {
    ...goal,
    vahedGheymat: amountText(price),
    vahedGheymatAt: now,
    vahedGheymatAvalie: amountText(readAmount(goal.vahedGheymatAvalie) || price),
    langarGheymat: amountText(anchor),
    langarGheymatAvalie: amountText(readAmount(goal.langarGheymatAvalie) || anchor),
    pasAndaz: amountText(Math.round(saved)),
    pasAndazAt: now,
  };
}

/** The deposit with the price of its unit on its day. */
export function withPriceOfDay(db: Database, _owner: string, _id: string, deposit: Doc): Doc {
  const price = unitPrice(db, deposit, Date.parse(String(deposit.tarikh)));
  return { ...deposit, gheymatDarZaman: amountText(price) };
}
