// The form of each kind of record, for whoever holds a record without knowing its feature. Each feature adds its own.
import type { RecordOf, SyncedKind } from '#core/model/synced-kinds.ts';

/** Opens the form with the record in it; completes when the form closes. */
export type RecordEditors = { readonly [K in SyncedKind]?: (record: RecordOf<K>) => Promise<unknown> };

const editors = new Map<string, (record: never) => Promise<unknown>>();

export function addEditors(more: RecordEditors) {
  for (const [kind, edit] of Object.entries(more)) editors.set(kind, edit);
}

export const hasEditor = (kind: string): boolean => editors.has(kind);

export async function editRecord<K extends SyncedKind>(kind: K, record: RecordOf<K>): Promise<void> {
  await editors.get(kind)?.(record as never);
}
