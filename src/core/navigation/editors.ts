// The form of each kind of record, for whoever holds a record without knowing its feature. Each feature adds its own.
import type { RecordOf, SyncedKind } from '#core/model/synced-kinds.ts';
import { findInFeatures } from './registered-features.ts';

/** Opens the form with the record in it; completes when the form closes. */
export type RecordEditors = { readonly [K in SyncedKind]?: (record: RecordOf<K>) => Promise<unknown> };

type Editor = (record: never) => Promise<unknown>;
const editorOf = (kind: string) => findInFeatures<Editor>((feature) => feature.editors, kind);

export const hasEditor = (kind: string): boolean => editorOf(kind) !== undefined;

export async function editRecord<K extends SyncedKind>(kind: K, record: RecordOf<K>): Promise<void> {
  await editorOf(kind)?.(record as never);
}
