// The list row that can be deleted: swiped or from its list of actions, with a question and a few seconds to undo.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { showActionSheet } from '../messages/action-sheet.tsx';
import { showConfirmSheet } from '../messages/confirm-sheet.tsx';
import { type DeletionOptions, deleteWithUndo, pendingDeletionIdsProvider } from '../messages/undo.tsx';
import { type SwipeAction, SwipeActionRow } from './swipe-action-row.tsx';

export type DeletePolicy = 'confirmOnly' | 'undoOnly' | 'confirmAndUndo';

export interface SwipeToDeleteProps {
  itemId: string;
  /** Records that go with it. */
  alsoDeletes?: readonly string[];
  /** Says what was deleted: "Budget deleted". */
  deletedMessage: string;
  deletedDetail?: string;
  /** Replaces the usual question. */
  confirmMessage?: string;
  /** Does it; may run after this row is gone. */
  onDelete: DeletionOptions['commit'];
  /** Where something else than a deletion happens. */
  deleteLabel?: string;
  deletePolicy?: DeletePolicy;
  canDelete?: boolean;
  onPress?: () => void;
  /** Further actions; a chosen one goes to onAction by its key. */
  actions?: readonly SwipeAction[];
  onAction?: (key: string) => void;
  hasMenu?: boolean;
  /** Space below the row. */
  bottomGap?: number;
  radius?: number;
  /** The id of what names the row to screen readers; the list of actions has the same name. */
  labelledBy?: string;
  children: ReactNode;
}

const questionOf = (t: Texts, canUndo: boolean) => {
  const question = t(
    'مطمئنی می‌خوای این مورد رو حذف کنی؟',
    'Are you sure you want to delete this item?',
    'هل أنت متأكد من حذف هذا العنصر؟',
  );
  if (!canUndo) return question;
  const undo = t(
    'تا چند ثانیه بعد از حذف می‌تونی برش گردونی.',
    'You can undo for a few seconds after deleting.',
    'يمكنك التراجع خلال ثوانٍ بعد الحذف.',
  );
  return `${question} ${undo}`;
};

export function SwipeToDelete({
  itemId,
  alsoDeletes = [],
  deletedMessage,
  deletedDetail,
  confirmMessage,
  onDelete,
  deleteLabel,
  deletePolicy = 'confirmAndUndo',
  canDelete = true,
  onPress,
  actions = [],
  onAction,
  hasMenu = true,
  bottomGap = 8,
  radius,
  labelledBy,
  children,
}: SwipeToDeleteProps) {
  const t = useTexts();
  const isPending = useAtomValue(pendingDeletionIdsProvider).has(itemId);
  const canUndo = deletePolicy !== 'confirmOnly';
  const label = deleteLabel ?? t(...words.delete);

  const nameOfRow = () => (labelledBy && document.getElementById(labelledBy)?.textContent) || undefined;

  const confirmAndDelete = async () => {
    const confirmed =
      deletePolicy === 'undoOnly' ||
      (await showConfirmSheet({
        title: deleteLabel ? t(`${label}؟`, `${label}?`, `${label}؟`) : t('حذف شود؟', 'Delete this?', 'هل تريد الحذف؟'),
        message: (
          <>
            {/* Who sees the question has seen the row. */}
            <span className="sr-only">{nameOfRow()} </span>
            {confirmMessage ?? questionOf(t, canUndo)}
          </>
        ),
        confirmLabel: label,
        cancelLabel: t(...words.cancel),
        icon: 'delete_outline',
        destructive: true,
      }));
    if (!confirmed) return;
    deleteWithUndo({
      ids: [itemId, ...alsoDeletes],
      message: deletedMessage,
      detail: deletedDetail,
      commit: onDelete,
      showUndo: canUndo,
    });
  };

  const run = (key: string | undefined) => {
    if (key === 'delete') void confirmAndDelete();
    else if (key) onAction?.(key);
  };

  const all: readonly SwipeAction[] = canDelete
    ? [...actions, { key: 'delete', label, icon: 'delete', color: 'danger' }]
    : actions;
  const showMenu = async () => {
    const options = actions.map(({ key, label, icon }) => ({ key, label, icon }));
    const deletion = { key: 'delete', label, icon: 'delete_outline', tone: 'danger' } as const;
    run(await showActionSheet({ title: nameOfRow(), options: canDelete ? [...options, deletion] : options }));
  };

  return (
    <div
      className={`grid transition-[grid-template-rows,visibility] duration-220 ease-in-out ${isPending ? 'invisible grid-rows-[0fr]' : 'grid-rows-[1fr]'}`}
      inert={isPending}
    >
      <div className="min-h-0 overflow-hidden">
        <div style={{ paddingBottom: bottomGap }}>
          <SwipeActionRow
            actions={all}
            onAction={run}
            onPress={onPress}
            onLongPress={hasMenu && all.length > 0 ? showMenu : undefined}
            radius={radius}
            rowId={itemId}
            labelledBy={labelledBy}
          >
            {children}
          </SwipeActionRow>
        </div>
      </div>
    </div>
  );
}
