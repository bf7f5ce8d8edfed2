// What foreign amounts are worth in rials.
import { amountText, isHomeCurrency, isWorthAlike, readAmount } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import type { Database } from '#server/store/database.ts';
import { findStored } from '#server/store/records.ts';

/**
 * The transaction with its worth: what the bank or the person told, else what the rate of its own day makes of it, which
 * stays whatever the rates do later.
 */
export function withWorth(
  db: Database,
  owner: string,
  id: string,
  { rialMablagh: _, mablaghBanki: told, ...transaction }: Doc,
): Doc {
  const { mablagh, currencyId, tarikh } = transaction;
  if (typeof currencyId !== 'string' || isHomeCurrency(currencyId)) return transaction;
  const booked = findStored(db, owner, 'transaction', id)?.doc;
  // It was told of one amount, and says nothing of another. Of a transfer the person gives both.
  const isOfAnother =
    transaction.transactionType !== 'enteghal' &&
    booked?.mablaghBanki === told &&
    (booked?.mablagh !== mablagh || booked?.currencyId !== currencyId);
  if (amountOrNull(told) !== null && !isOfAnother) return { ...transaction, rialMablagh: told, mablaghBanki: told };
  if (booked?.rialMablagh && !booked.mablaghBanki && isWorthAlike(booked, transaction)) {
    return { ...transaction, rialMablagh: booked.rialMablagh };
  }
  const at = typeof tarikh === 'string' ? Math.min(Date.parse(tarikh), Date.now()) : Date.now();
  const rials = ratesAt(db, at).inRials(readAmount(mablagh), currencyId);
  return rials === null ? transaction : { ...transaction, rialMablagh: amountText(rials) };
}
