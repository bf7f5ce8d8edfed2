// Several purchases become one. It happens here and not on a phone: two phones that each had bought more would lose what the
// other one had.
import { mergedPurchase, oldestFirst } from '#core/model/assets/merging.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { Refusal } from '#server/http/refusal.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import { ratesAt } from './rates.ts';

const unmergeable = new Refusal(409, (t) =>
  t(
    'این خریدها را نمی‌شود یکی کرد: بهای یکی معلوم نیست یا بینشان فروشی ثبت شده است.',
    'These purchases can’t be merged: one has no price, or something was sold between them.',
    'لا يمكن دمج هذه المشتريات: إحداها بلا سعر أو سُجّل بيع بينها.',
  ),
);

/** What is left of them here: another phone may have merged or deleted some. */
export function mergePurchases(db: Database, owner: string, ids: readonly string[]) {
  const purchases = listRecords(db, owner, 'daraei')
    .filter(({ id }) => ids.includes(id))
    .map(({ id, doc }) => DaraeiKarbari.read({ ...doc, id }))
    .sort(oldestFirst);
  const [first, ...others] = purchases;
  if (!first || others.length === 0) return;
  const sales = listRecords(db, owner, 'daraei-foroush')
    .map(({ id, doc }) => DaraeiForoush.read({ ...doc, id }))
    .filter(({ daraeiTypeId }) => daraeiTypeId === first.daraeiTypeId);
  const rates = ratesAt(db, Date.now());
  const isOneType = others.every(({ daraeiTypeId }) => daraeiTypeId === first.daraeiTypeId);
  const merged = isOneType && mergedPurchase(purchases, sales, rates.inRials.bind(rates));
  if (!merged) throw unmergeable;
  const { id, ...doc } = DaraeiKarbari.toJson(merged);
  const swallowed = others.map((other): Change => ({ kind: 'daraei', id: other.id, doc: null }));
  // The one that stays names the others first: what hangs on them is its own from then on.
  db.transaction(() => changeRecords(db, owner, [{ kind: 'daraei', id: String(id), doc }, ...swallowed]));
}
