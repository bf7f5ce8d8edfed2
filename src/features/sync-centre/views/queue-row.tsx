// One queued change in the list: what it does, to what, and how far it got.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { discardQueued, type PendingOp } from '#core/storage/index.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { refusalOf } from '../logic/queued-change.ts';
import { ChangeTitle, kindLooks, useShownStatus } from './change-look.tsx';
import { QueuedChangeSheet } from './queued-change-sheet.tsx';

/**
 * Draws one entry of the queue in two modes, told apart by whether selected is defined. While rows
 * are being chosen the whole card is a toggle button; otherwise it can be swiped off the queue or
 * pressed to open the sheet with the full change. Both modes share RowCard, which takes its look
 * from the kind of change, its shown status and its refusal.
 */
export interface QueueRowProps {
  op: PendingOp;
  /** While rows are being chosen: whether this one is. */
  selected?: boolean;
  /**
   * Used only while choosing; the swipeable row never calls it.
   */
  onToggle: () => void;
}

export function QueueRow({ op, selected, onToggle }: QueueRowProps) {
  const t = useTexts();
  // Compared with undefined because false also means that rows are being chosen. A plain truth
  // test would give the unselected rows their swipe and sheet back in the middle of choosing.
  if (selected !== undefined) {
    return (
      <button aria-pressed={selected} className="mb-8 block w-full text-start" onClick={onToggle} type="button">
        <RowCard op={op} selected={selected}>
          <SelectionCheckMark selected={selected} />
        </RowCard>
      </button>
    );
  }
  return (
    <SwipeToDelete
      confirmMessage={t(
        'این تغییر از صف برداشته می‌شود و به سرور نمی‌رسد.',
        'This change leaves the queue and will not reach the server.',
        'سيُزال هذا التغيير من قائمة الانتظار ولن يصل إلى الخادم.',
      )}
      deletedMessage={t('از صف حذف شد', 'Removed from queue', 'أُزيل من قائمة الانتظار')}
      deletePolicy="confirmOnly"
      itemId={op.opId}
      onDelete={() => discardQueued(op.opId)}
      onPress={() => void showAppSheet(() => <QueuedChangeSheet op={op} />)}
    >
      <RowCard op={op} />
    </SwipeToDelete>
  );
}

function RowCard({ op, selected, children }: { op: PendingOp; selected?: boolean; children?: ReactNode }) {
  const t = useTexts();
  const kind = kindLooks[op.kind];
  const { isSending, ink, text } = useShownStatus(op);
  const refusal = refusalOf(op);
  // Hides the spinner and the chevron, since a tap then toggles the row and opens nothing.
  const isChoosing = selected !== undefined;
  // The order is the precedence: a refused row that is selected gets the primary border, and a
  // refused row that is not selected gets danger even when isSending is true.
  const border = selected ? 'primary' : refusal ? 'danger' : isSending ? 'success' : 'border';
  // A refusal adds no tint of its own, so a refused row that is neither selected nor sending has
  // only its border to mark it.
  const background = selected ? tintOf(colorOf('primary'), 8) : isSending ? tintOf(colorOf('success'), 6) : undefined;
  return (
    <div
      className="flex items-center gap-12 rounded-16 border-solid px-14 py-12"
      style={{ background, borderColor: colorOf(border), borderWidth: selected || isSending ? 1.5 : 1 }}
    >
      {children}
      <span
        className="grid size-38 shrink-0 place-items-center rounded-12"
        style={{ background: tintOf(colorOf(kind.color)), color: colorOf(kind.color) }}
      >
        <Icon name={kind.icon} size={20} />
        <span className="sr-only">{kind.text(t)}</span>
      </span>
      <span className="whole-words">
        <span className="line-clamp-2 text-body-large font-bold">
          <ChangeTitle op={op} />
        </span>
        <span className={`flex items-center gap-6 text-caption ${ink}`}>
          {isSending && !isChoosing && <BusySpinner size={12} />}
          <span className="line-clamp-2">{(refusal?.kind === 'refused' && refusal.reason) || text(t)}</span>
        </span>
      </span>
      {!isChoosing && <Icon className="text-icon-muted" name="chevron_right" size={20} />}
    </div>
  );
}
