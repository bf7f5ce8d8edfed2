// Has everything reached the server, and if not, what can be done about it?
import { useAtomValue } from 'jotai';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { discardQueued, hasFailed, type PendingOp, queueProvider, retryQueued } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { useSelection } from '#core/ui/lists/selection.ts';
import { SelectionActionBar } from '#core/ui/lists/selection-bar.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { QueueRow } from './queue-row.tsx';
import { StatusCard } from './status-card.tsx';
import { ToolRows } from './tool-rows.tsx';

/**
 * Holds the one selection that the bar at the top and the rows of the queue both work on, so a row
 * ticked below is counted above. While something is being selected the toolbar gives up its guide
 * button. The tools get the selection's clear function, because a reset device should not go on
 * holding ids from the old queue.
 */
export function SyncCentreScreen() {
  const t = useTexts();
  const selection = useSelection();
  // Can be missing as well as empty, and the two are treated differently below. An empty list
  // still lets the bar stand while a selection is active, with a count of 0, whereas the queue
  // section needs at least one entry.
  const queue = useAtomValue(queueProvider);
  return (
    <AppPinnedHeaderPage
      actions={selection.isActive ? [] : [guideToolbarAction(t, 'offline-sync')]}
      title={t('مرکز همگام‌سازی', 'Sync centre', 'مركز المزامنة')}
    >
      {selection.isActive && queue && <ChosenBar queue={queue} selection={selection} />}
      <div className="flex flex-col gap-14">
        <TourTarget stepKey="sync.status">
          <StatusCard />
        </TourTarget>
        <TourTarget stepKey="sync.queue">
          <div>
            <ToolRows onReset={selection.clear} />
          </div>
        </TourTarget>
        {queue && queue.length > 0 && <ChangeQueue queue={queue} selection={selection} />}
      </div>
    </AppPinnedHeaderPage>
  );
}

interface QueueProps {
  queue: readonly PendingOp[];
  selection: ReturnType<typeof useSelection>;
}

/**
 * Works from the queue and not from the selection itself: the ids are filtered down to those still
 * queued, and the count, the deletion and the message rest on that list. With three ticked and one
 * sent meanwhile, the bar shows 2 and two ids go to discardQueued.
 */
function ChosenBar({ queue, selection }: QueueProps) {
  const t = useTexts();
  const ids = queue.map(({ opId }) => opId);
  // What was sent in the meantime is no longer there to be removed.
  const chosen = ids.filter(selection.isSelected);
  // Ends the selection before the removal is awaited, so the bar does not stay up while storage
  // works. The ids survive this, since `chosen` belongs to the render in which the button was
  // pressed. If the removal fails, the error is shown, the success message is left out and the
  // ticks are not restored.
  const discard = async () => {
    // With nothing ticked the press does nothing at all, and the selection stays open.
    if (chosen.length === 0) return;
    selection.clear();
    try {
      await discardQueued(...chosen);
    } catch (error) {
      showErrorToast(error);
      return;
    }
    // Counts the ids that were asked for, not what storage reports back.
    const count = chosen.length;
    const title = t(`${count} مورد از صف حذف شد`, `${count} removed from queue`, `أُزيل ${count} من قائمة الانتظار`);
    showToast({ kind: 'success', icon: 'delete_sweep', title });
  };
  return (
    <div className="sticky top-[calc(env(safe-area-inset-top)+--spacing(8))] z-30 pb-8">
      <SelectionActionBar
        actions={[
          {
            key: 'all',
            icon: 'select_all',
            label: t(...words.all),
            // Begins anew with the id of each queued change, where the Select button further down
            // begins with none.
            onPress: () => selection.begin(...ids),
          },
          {
            key: 'delete',
            icon: 'delete_sweep',
            label: t(...words.delete),
            tone: 'danger',
            // The promise can be dropped here, as a failed removal is caught inside discard.
            onPress: () => void discard(),
          },
        ]}
        count={chosen.length}
        onClear={selection.clear}
      />
    </div>
  );
}

/**
 * Shown for a queue with at least one entry. Outside a selection it offers retrying or discarding
 * the failed changes in one go; during a selection those buttons and the Select button give way to
 * the bar at the top.
 */
function ChangeQueue({ queue, selection }: QueueProps) {
  const t = useTexts();
  // The failed ones out of the whole queue, however few rows the list has built so far. Both batch
  // buttons pass exactly these ids.
  const refused = queue.filter(hasFailed).map(({ opId }) => opId);
  // Rows are told the difference too: outside a selection `selected` is undefined, during one it
  // is true or false, so an unticked row can be told from a row that cannot be ticked now.
  const isChoosing = selection.isActive;
  return (
    <section>
      <header className="flex min-h-40 items-center justify-between gap-8 pb-4">
        <PartHeading level={2}>{t('صف تغییرات', 'Change queue', 'قائمة انتظار التغييرات')}</PartHeading>
        {!isChoosing && (
          <AppButton
            icon="checklist"
            label={t('انتخاب', 'Select', 'تحديد')}
            onPress={() => selection.begin()}
            size="sm"
            variant="ghost"
          />
        )}
      </header>
      {refused.length > 0 && !isChoosing && (
        <div className="flex flex-wrap gap-8 pb-8">
          <AppButton
            icon="refresh"
            label={t('تلاش مجدد همه', 'Retry all', 'إعادة محاولة الكل')}
            onPress={() => void retryQueued(...refused).catch(showErrorToast)}
            size="sm"
            variant="ghost"
          />
          <AppButton
            icon="delete_sweep"
            label={t('حذف ناموفق‌ها', 'Discard failed', 'تجاهل الفاشلة')}
            onPress={() => void discardQueued(...refused).catch(showErrorToast)}
            size="sm"
            variant="ghost"
          />
        </div>
      )}
      <IncrementalListView
        itemBuilder={({ id, op }) => (
          <QueueRow
            onToggle={() => selection.toggle(id)}
            op={op}
            selected={isChoosing ? selection.isSelected(id) : undefined}
          />
        )}
        items={queue.map((op) => ({ id: op.opId, op }))}
      />
    </section>
  );
}
