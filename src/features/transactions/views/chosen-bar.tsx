// What can be done with several chosen transactions. It stands in the place of the header above their list, so that the
// rows stay where the finger is.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import type { useSelection } from '#core/ui/lists/selection.ts';
import { type SelectionAction, SelectionActionBar } from '#core/ui/lists/selection-bar.tsx';
import { deleteTransactions } from '../store/changes.ts';
import { recentTransactionsProvider } from '../store/lists.ts';
import { SelectionTotalsBadge } from './selection-totals-badge.tsx';
import { splitTransactions } from './split.ts';

interface ChosenTransactionsBarProps {
  selection: ReturnType<typeof useSelection>;
  className?: string;
}

/**
 * Works on the records that are both selected and still in the recent list. The count, the totals
 * and all three actions use this same array, so the number on the bar is the number that an action
 * touches.
 */
export function ChosenTransactionsBar({ selection, className = '' }: ChosenTransactionsBarProps) {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  // Another phone may have deleted some of them meanwhile.
  const chosen = (useAtomValue(recentTransactionsProvider) ?? []).filter(({ id }) => selection.isSelected(id));
  // Needs its permission, as deleting does; see the list of actions below.
  const splitAction: SelectionAction = {
    key: 'dong',
    icon: 'groups',
    label: t('دنگ', 'Split', 'تقسيم'),
    tone: 'primary',
    // The selection is cleared only when the split reports success. Otherwise the rows stay
    // chosen, and the person can try again or do something else with them.
    async onPress() {
      if (await splitTransactions(chosen)) selection.clear();
    },
  };
  const exportAction: SelectionAction = {
    key: 'export',
    icon: 'share',
    label: t(...words.export),
    tone: 'primary',
    // The export code is loaded at the first press and not with the page. If loading or exporting
    // throws, the line that clears is not reached and the selection survives.
    async onPress() {
      await (await import('./export-transactions.ts')).exportSelectedTransactions(chosen);
      selection.clear();
    },
  };
  const deleteAction: SelectionAction = {
    key: 'delete',
    icon: 'delete_outline',
    label: t(...words.delete),
    tone: 'danger',
    // If every chosen record has vanished meanwhile, nothing is deleted, but the selection is
    // still cleared so that the bar does not linger with a count of 0.
    onPress() {
      if (chosen.length > 0) deleteTransactions(chosen.map(({ id }) => id));
      selection.clear();
    },
  };
  // A missing permission leaves false in its place, which the filter below takes out. Export asks
  // for no permission, so the bar has at least one action.
  const actions = [
    permissions.allows('dong_transaction_create') && splitAction,
    exportAction,
    permissions.allows('transaction_delete') && deleteAction,
  ];
  // With a height of 0 the sticky box takes no room in the flow, so the rows do not move when the
  // bar appears.
  return (
    <div className={`capped-growth sticky top-[calc(env(safe-area-inset-top)+--spacing(8))] z-30 h-0 ${className}`}>
      <SelectionActionBar
        actions={actions.filter((action) => action !== false)}
        count={chosen.length}
        onClear={selection.clear}
        totals={<SelectionTotalsBadge transactions={chosen} />}
      />
    </div>
  );
}
