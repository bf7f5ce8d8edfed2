// Writing purchases and sales, with the money that changed hands, and taking them back.

import { atom } from 'jotai';
import { lateEdit } from '#core/model/edits.ts';
import { idBeside } from '#core/model/ids.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type Deals, dealsProvider } from '#core/money/assets.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { changeTogether, collections, type JointChange, laterDeletion, whenRead } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { checkedTransaction, followingTransaction } from '#features/transactions/index.ts';
import {
  bookedAmount,
  movementOfDeal,
  type Paid,
  paidOfPurchase,
  paidOfSale,
  transactionOfDeal,
} from '../logic/booking.ts';
import { type Judged, purchaseOf, saleOf } from '../logic/deal-form.ts';
import { isSoldBetween, mergedPurchase, oldestFirst } from '../logic/merging.ts';
import { salesWith } from '../logic/sales-with.ts';

const purchases = collections.daraei;
const sales = collections['daraei-foroush'];

/** Of one type only. */
const ofType = ({ purchases, sales }: Deals, typeId: string): Deals => ({
  purchases: purchases.filter(({ daraeiTypeId }) => daraeiTypeId === typeId),
  sales: sales.filter(({ daraeiTypeId }) => daraeiTypeId === typeId),
});

async function dealsOfType(typeId: string) {
  await Promise.all([whenRead(purchases.listProvider), whenRead(sales.listProvider)]);
  return ofType(appStore().get(dealsProvider)!, typeId);
}

/** The expense or the income, when an account is named and the amount can be told in home money. */
function bookingOf(judged: Judged, dealId: string, type: 'hazine' | 'daramad'): readonly JointChange[] {
  const { form, amounts, currencyId } = judged;
  const booked = form.accountId ? bookedAmount(amounts.whole, currencyId, appStore().get(currencyRatesProvider)) : null;
  if (!booked) return [];
  const what =
    type === 'hazine' ? tr('دارایی جدید', 'New asset', 'أصل جديد') : tr('فروش دارایی', 'Asset sale', 'بيع أصل');
  const description = judged.type ? `${what} — ${judged.type.name}` : what;
  const transaction: Transaction = transactionOfDeal(form, booked, { id: idBeside(dealId, 1), type, description });
  return [['create', 'transaction', [checkedTransaction(transaction)]]];
}

/** The money that moved on an account is corrected with what it was for. */
function followingDeal(id: string, before: Paid, after: Paid) {
  const rates = appStore().get(currencyRatesProvider);
  return followingTransaction({ id, transactionId: idBeside(id, 1) }, (transaction) => [
    movementOfDeal(before, transaction, rates),
    movementOfDeal(after, transaction, rates),
  ]);
}

/**
 * Every purchase stays a record of its own, so that what was held when is known, and two phones can buy at once.
 * @param opened the purchase that the form was opened with; undefined for a new one
 */
export async function savePurchase(judged: Judged, id: string, opened?: DaraeiKarbari) {
  const purchase = purchaseOf(judged, id, opened);
  if (opened) return changePurchase(purchase, opened);
  await changeTogether(['create', 'daraei', [purchase]], ...bookingOf(judged, id, 'hazine'));
}

/** What turns out to be another asset takes along what was sold of nothing else. */
async function changePurchase(purchase: DaraeiKarbari, opened: DaraeiKarbari) {
  const { daraeiTypeId, daraeiType } = purchase;
  const saleIds = daraeiTypeId === opened.daraeiTypeId ? [] : appStore().get(salesWithProvider)(opened);
  const sold = await Promise.all(saleIds.map((id) => sales.find(id)));
  const followed = await followingDeal(opened.id, paidOfPurchase(opened), paidOfPurchase(purchase));
  await changeTogether(
    ['save', 'daraei', [lateEdit(DaraeiKarbari, purchase, opened, await purchases.find(opened.id))]],
    ['save', 'daraei-foroush', sold.flatMap((sale) => (sale ? [{ ...sale, daraeiTypeId, daraeiType }] : []))],
    ...followed,
  );
}

/** @param opened the sale that the form was opened with; undefined for a new one */
export async function saveSale(judged: Judged, id: string, opened?: DaraeiForoush) {
  const sale = saleOf(judged, id, opened);
  if (opened) {
    const saved = lateEdit(DaraeiForoush, sale, opened, await sales.find(id));
    const followed = await followingDeal(id, paidOfSale(opened), paidOfSale(sale));
    return changeTogether(['save', 'daraei-foroush', [saved]], ...followed);
  }
  await changeTogether(['create', 'daraei-foroush', [sale]], ...bookingOf(judged, id, 'daramad'));
}

/** Whether the purchases of a type could become one. */
export const isMergeable = (typeId: string): boolean => {
  const held = ofType(appStore().get(dealsProvider)!, typeId);
  return held.purchases.length > 1 && !isSoldBetween(held.purchases, held.sales);
};

/** What all purchases of a type are as one; nothing when one has no cost that could be added to the others. */
export async function mergerOf(typeId: string) {
  const held = await dealsOfType(typeId);
  const [first, ...others] = held.purchases.toSorted(oldestFirst);
  const merged = mergedPurchase([first!, ...others], held.sales, appStore().get(currencyRatesProvider));
  return merged && { merged, ids: others.map(({ id }) => id) };
}

/** Makes one of all purchases of a type, as they are by now. */
export async function mergePurchases(typeId: string) {
  const merger = await mergerOf(typeId);
  if (!merger) return;
  const { merged, ids } = merger;
  // Alerts hang on a purchase: they go on watching the one that stays.
  const alerts = (await whenRead(collections.hoshdar.listProvider))
    .filter(({ manba, marjaId }) => manba === 'daraei_arzesh' && ids.includes(marjaId ?? ''))
    .map((alert) => ({ ...alert, marjaId: merged.id }));
  await changeTogether(['save', 'daraei', [merged]], ['remove', 'daraei', ids], ['save', 'hoshdar', alerts]);
}

/** By type: a list asks for each of its purchases. */
const dealsByTypeProvider = atom((get) => {
  const deals = get(dealsProvider);
  const typeOf = ({ daraeiTypeId }: DaraeiKarbari | DaraeiForoush) => daraeiTypeId;
  return { purchases: Map.groupBy(deals?.purchases ?? [], typeOf), sales: Map.groupBy(deals?.sales ?? [], typeOf) };
});

/** Gives the ids of the sales that go with a purchase. */
export const salesWithProvider = atom((get) => {
  const { purchases, sales } = get(dealsByTypeProvider);
  return (purchase: DaraeiKarbari): readonly string[] => {
    const sold = purchase.daraeiTypeId && sales.get(purchase.daraeiTypeId);
    return sold ? salesWith(purchase, purchases.get(purchase.daraeiTypeId) ?? [], sold) : [];
  };
});

export const purchaseRemoval = (purchase: DaraeiKarbari, saleIds: readonly string[]) =>
  laterDeletion(['remove', 'daraei', [purchase.id]], ['remove', 'daraei-foroush', saleIds]);

export function deletePurchase(purchase: DaraeiKarbari) {
  const saleIds = appStore().get(salesWithProvider)(purchase);
  deleteWithUndo({
    ids: [purchase.id, ...saleIds],
    message: tr('دارایی حذف شد', 'Asset deleted', 'تم حذف الأصل'),
    commit: purchaseRemoval(purchase, saleIds),
  });
}
