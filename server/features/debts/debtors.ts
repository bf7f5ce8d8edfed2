// A debt carries the person whom it is with, so that it still has a name when that person is deleted from the contacts.
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { findStored } from '#server/store/records.ts';

export const debtsWith = ({ sql }: Database, owner: string, contactId: string) =>
  sql.all`
    SELECT kind, id FROM record WHERE owner = ${owner} AND deletedAt IS NULL
      AND kind = 'talab' AND doc ->> 'mokhatabId' = ${contactId}` as { kind: string; id: string }[];

export function withPerson(db: Database, owner: string, { mokhatab, ...debt }: Doc): Doc {
  const { mokhatabId } = debt;
  const person = typeof mokhatabId === 'string' ? findStored(db, owner, 'contract', mokhatabId) : undefined;
  return person ? { ...debt, mokhatab: { ...person.doc, id: person.id } } : debt;
}
