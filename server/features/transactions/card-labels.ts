// What people said of the cards to which they transfer money, and what follows from it.
import type { C2cLabel } from '#core/model/enums.ts';
import { cardPaidTo } from '#core/model/insights/card-transfers.ts';
import { docOf, memberOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Change } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findStored, listRecords } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

const name = 'card-labels';

export const cardLabelsOf = (db: Database, owner: string) =>
  docOf(findSetting(db, owner, name)?.value) as Readonly<Record<string, C2cLabel>>;

/** Money moved to an own card was not spent: reports leave it out. */
const reportsCount = (label: C2cLabel | undefined) => label !== 'self';

/** Gives what changes in the transfers so far. */
export function labelCard(db: Database, owner: string, card: string, label: C2cLabel): Change[] {
  const labels = cardLabelsOf(db, owner);
  const [before, after] = [memberOf(labels, card), label].map(reportsCount);
  writeSetting(db, owner, name, { ...labels, [card]: label });
  if (before === after) return [];
  return listRecords(db, owner, 'transaction')
    .filter(({ doc }) => cardPaidTo(doc) === card)
    .map(({ id, doc }) => ({ kind: 'transaction', id, doc: { ...doc, includeInReport: after! } }));
}

/** A new transfer follows what was said of its card; later on its own switch counts. */
export function withCardLabel(db: Database, owner: string, id: string, doc: Doc): Doc {
  const card = cardPaidTo(doc);
  if (!card || findStored(db, owner, 'transaction', id)) return doc;
  return reportsCount(memberOf(cardLabelsOf(db, owner), card)) ? doc : { ...doc, includeInReport: false };
}
