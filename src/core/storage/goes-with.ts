// What goes with a record that is deleted, so that lists can hide it at once and the question before can name it. The store
// deletes it by the same rule.
import { followUps, type KeptRecords } from '#core/model/own-money.ts';
import type { Doc } from '#core/model/record.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import { collections } from './collections.ts';
import { whenRead } from './when-read.ts';

export interface Deleted {
  readonly kind: SyncedKind;
  readonly id: string;
}

/** What the rule looks at, whatever it is asked about. */
const kinds = [
  'transaction',
  'chek',
  'daraei',
  'daraei-foroush',
  'hadaf',
  'hadaf-variz',
  'talab-pardakht',
  'recurring-transaction',
  'hoshdar',
] as const;

/** Gives the other records that are deleted, and those that stay without their money, such as a cheque. */
export async function deletedWith(
  kind: SyncedKind,
  ids: readonly string[],
): Promise<{ readonly gone: readonly Deleted[]; readonly reopened: readonly Deleted[] }> {
  const lists = new Map<string, readonly Doc[]>(
    await Promise.all(kinds.map(async (name) => [name, await whenRead<Doc>(collections[name].listProvider)] as const)),
  );
  const isGone = new Set(ids.map((id) => `${kind}/${id}`));
  const all = (name: SyncedKind) => (lists.get(name) ?? []).filter(({ id }) => !isGone.has(`${name}/${id}`));
  const kept: KeptRecords = {
    all,
    find: (name, id) => all(name).find((record) => record.id === id),
    isDeleted: (name, id) => isGone.has(`${name}/${id}`),
    withTransaction: (name, id) =>
      (lists.get(name) ?? []).filter((record) => record.transactionId === id && !isGone.has(`${name}/${record.id}`)),
  };
  const [gone, reopened]: [Deleted[], Deleted[]] = [[], []];
  const waiting: Deleted[] = ids.map((id) => ({ kind, id }));
  for (let deleted = waiting.pop(); deleted; deleted = waiting.pop()) {
    const { id } = deleted;
    const before = lists.get(deleted.kind)?.find((record) => record.id === id);
    for (const next of followUps(kept, { ...deleted, before, after: undefined })) {
      const other = { kind: next.kind, id: next.id };
      if (next.part) reopened.push(other);
      else {
        isGone.add(`${next.kind}/${next.id}`);
        gone.push(other);
        waiting.push(other);
      }
    }
  }
  return { gone, reopened };
}
