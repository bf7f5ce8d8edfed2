// The types of assets that a person adds: how they are saved, and what becomes of what is owned when one is deleted.
import { TypeTerms } from '#core/model/assets/type-terms.ts';
import { AssetKind } from '#core/model/enums.ts';
import { textOf, wholeOrZero } from '#core/model/json.ts';
import { amountText } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord, findStored, listRecords, type StoredRecord, writeRecord } from '#server/store/records.ts';
import { ownTypeKind as kind, type StatedPrice } from './types.ts';

export const findOwnType = (db: Database, owner: string, id: string) => findRecord(db, owner, kind, id);

const finest = 8;

/** What the person wrote into the form; nothing for what is no type. */
export function readTypeForm(body: Doc): { readonly doc: Doc; readonly price: number } | undefined {
  const [name, unit, category] = [body.name, body.unit, body.category].map(textOf);
  if (!name || !unit || !AssetKind.some((known) => known === category)) return;
  const meghdarPrecision = Math.min(Math.max(wholeOrZero(body.meghdarPrecision), 0), finest);
  return { doc: { name, category, unit, meghdarPrecision }, price: Math.max(amountOrNull(body.currentPrice) ?? 0, 0) };
}

const pricesOf = ({ doc }: StoredRecord) => doc.prices as readonly StatedPrice[];

/** What the person last said about it. */
export function termsOfType(type: StoredRecord): TypeTerms {
  const price = pricesOf(type).at(-1)?.price;
  return TypeTerms.read({ ...type.doc, currentPrice: price ? amountText(price) : null });
}

/** Each price that was stated is kept, so that the type has a past. */
export function saveType(db: Database, owner: string, id: string, { doc, price }: { doc: Doc; price: number }) {
  const earlier = (findStored(db, owner, kind, id)?.doc.prices ?? []) as readonly StatedPrice[];
  const isStated = price > 0 || earlier.at(-1)?.price;
  const prices = isStated ? [...earlier, { at: new Date().toISOString(), price }] : earlier;
  writeRecord(db, owner, kind, id, { doc: { ...doc, prices } });
}

/** With it goes what was bought and sold of it, or moves to the type that takes its place. */
export function deleteType(db: Database, owner: string, type: StoredRecord, replacementId: string | null) {
  writeRecord(db, owner, kind, type.id, { doc: { ...type.doc, replacementId }, deleted: true });
  const changes = ['daraei', 'daraei-foroush'].flatMap((name) =>
    listRecords(db, owner, name)
      .filter(({ doc }) => doc.daraeiTypeId === type.id)
      .map(
        ({ id, doc }): Change =>
          replacementId ? { kind: name, id, doc, derived: true } : { kind: name, id, doc: null },
      ),
  );
  changeRecords(db, owner, changes);
}
