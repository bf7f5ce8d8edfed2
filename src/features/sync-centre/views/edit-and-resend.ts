// Opens the form of the record that a queued change is about, with the change in it.
import { isSyncedKind } from '#core/model/synced-kinds.ts';
import { editRecord } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { collections, type PendingOp, requestSync } from '#core/storage/index.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { changedRecord } from '../logic/queued-change.ts';

/**
 * Reads the local copy of the record, passes it with the queued change through changedRecord, and
 * opens the result in the editor. A kind that is not synced ends silently, and a record missing
 * locally ends in an info toast.
 */
export async function editAndResend(op: PendingOp) {
  const { entity, entityId } = op;
  if (!isSyncedKind(entity)) return;
  const stored = await collections[entity].find(entityId);
  if (!stored) {
    showToast({
      kind: 'info',
      icon: 'search_off',
      title: tr(
        'این مورد در حافظه‌ی محلی پیدا نشد؛ شاید حذف شده باشد.',
        'This item was not found locally; it may have been deleted.',
        'لم يُعثر على هذا العنصر محليًا؛ ربما تم حذفه.',
      ),
    });
    return;
  }
  await editRecord(entity, changedRecord(entity, op, stored));
  // Reached only once editRecord has settled without throwing; both early returns above leave
  // without asking for a sync.
  requestSync({ now: true });
}
