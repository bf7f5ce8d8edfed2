// Writing purchases and sales, with the money that changed hands, and taking them back.

import { atom } from 'jotai';
import { isSoldBetween, mergedPurchase } from '#core/model/assets/merging.ts';
import { salesWith } from '#core/model/assets/sales-with.ts';
import { lateEdit } from '#core/model/edits.ts';
import { idBeside } from '#core/model/ids.ts';
import { moneyOfPurchase } from '#core/model/own-money.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { type Deals, dealsProvider } from '#core/money/assets.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { accepted, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { changeTogether, collections, type JointChange, laterDeletion, syncFresh } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { checkedTransaction, transactionsProvider } from '#features/transactions/index.ts';
import { transactionOfDeal } from '../logic/booking.ts';
import { type Judged, purchaseOf, saleOf } from '../logic/deal-form.ts';

const purchases = collections.daraei;
const sales = collections['daraei-foroush'];

/** Of one type only. */
const ofType = ({ purchases, sales }: Deals, typeId: string): Deals => ({
  purchases: purchases.filter(({ daraeiTypeId }) => daraeiTypeId === typeId),
  sales: sales.filter(({ daraeiTypeId }) => daraeiTypeId === typeId),
});

/** The expense or the income, when it is wanted and the amount is known. */
function bookingOf(judged: Judged, dealId: string, type: 'hazine' | 'daramad'): readonly JointChange[] {
  const what =
    type === 'hazine' ? tr('دارایی جدید', 'New asset', 'أصل جديد') : tr('فروش دارایی', 'Asset sale', 'بيع أصل');
  const description = judged.type ? `${what} — ${judged.type.name}` : what;
  const transaction = transactionOfDeal(judged, { id: idBeside(dealId, 1), type, description });
  if (!transaction) return [];
  return [['create', 'transaction', [checkedTransaction(transaction, 'asset')]]];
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
export async function changePurchase(purchase: DaraeiKarbari, opened: DaraeiKarbari) {
  const { daraeiTypeId, daraeiType } = purchase;
  const saleIds = daraeiTypeId === opened.daraeiTypeId ? [] : appStore().get(salesWithProvider)(opened);
  const sold = await Promise.all(saleIds.map((id) => sales.find(id)));
  await changeTogether(
    ['save', 'daraei', [lateEdit(DaraeiKarbari, purchase, opened, await purchases.find(opened.id))]],
    ['save', 'daraei-foroush', sold.flatMap((sale) => (sale ? [{ ...sale, daraeiTypeId, daraeiType }] : []))],
  );
}

/** @param opened the sale that the form was opened with; undefined for a new one */
export async function saveSale(judged: Judged, id: string, opened?: DaraeiForoush) {
  const sale = saleOf(judged, id, opened);
  if (opened) return sales.save(lateEdit(DaraeiForoush, sale, opened, await sales.find(id)));
  await changeTogether(['create', 'daraei-foroush', [sale]], ...bookingOf(judged, id, 'daramad'));
}

/** Whether the purchases of a type could become one. */
export const isMergeable = (typeId: string): boolean => {
  const held = ofType(appStore().get(dealsProvider)!, typeId);
  return held.purchases.length > 1 && !isSoldBetween(held.purchases, held.sales);
};

/** Each needs a cost that can be added to the others. */
export function isCostKnown(typeId: string): boolean {
  const { get } = appStore();
  const held = ofType(get(dealsProvider)!, typeId);
  return mergedPurchase(held.purchases, held.sales, get(inRialsProvider)) !== undefined;
}

/** Makes one of all purchases of a type. The server does it, since another phone may have bought more meanwhile. */
export async function mergePurchases(typeId: string) {
  const ids = ofType(appStore().get(dealsProvider)!, typeId).purchases.map(({ id }) => id);
  await syncFresh();
  const answer = await post(accepted, '/daraei/merge', { ids });
  if (answer.ok) await syncFresh();
  return answer;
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

const moneyIdsProvider = atom((get) => new Set(get(transactionsProvider)?.map(({ id }) => id)));

/** Gives the ids of what was booked with a purchase and its sales. */
export const moneyWithProvider = atom((get) => {
  const known = get(moneyIdsProvider);
  return (purchase: DaraeiKarbari, saleIds: readonly string[]): readonly string[] =>
    [...moneyOfPurchase(purchase), ...saleIds.map((id) => idBeside(id, 1))].filter((id) => known.has(id));
});

/** The transaction that was booked with a sale, if there is one. */
export const moneyOfSaleProvider = atom((get) => {
  const known = get(moneyIdsProvider);
  return ({ id }: DaraeiForoush): readonly string[] => [idBeside(id, 1)].filter((money) => known.has(money));
});

/** What was booked with them goes by itself. */
export const purchaseRemoval = (purchase: DaraeiKarbari, saleIds: readonly string[]) =>
  laterDeletion(['remove', 'daraei', [purchase.id]], ['remove', 'daraei-foroush', saleIds]);

export function deletePurchase(purchase: DaraeiKarbari) {
  const { get } = appStore();
  const saleIds = get(salesWithProvider)(purchase);
  deleteWithUndo({
    ids: [purchase.id, ...saleIds, ...get(moneyWithProvider)(purchase, saleIds)],
    message: tr('دارایی حذف شد', 'Asset deleted', 'تم حذف الأصل'),
    commit: purchaseRemoval(purchase, saleIds),
  });
}
