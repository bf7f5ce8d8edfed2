// What can be done with a category in a list.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { openCategoryForm } from './open-category-form.tsx';

type Action = 'edit' | 'move' | 'delete';

/** Edit and delete, as far as the role allows; `onMove` adds what only the page of the categories offers. */
export async function showCategoryActions(category: TransactionCategory, onMove?: () => void) {
  tick();
  const permissions = appStore().get(permissionSetProvider);
  // A missing permission leaves `false` in the list and a missing `onMove` leaves `undefined`;
  // both are filtered out before the sheet opens. The order here is the order handed to the sheet.
  const options: (ChoiceOption<Action> | false | undefined)[] = [
    permissions.allows('transaction_category_update') && {
      key: 'edit',
      label: tr(...words.edit),
      icon: 'edit',
    },
    onMove && {
      key: 'move',
      label: tr('جابه‌جایی تراکنش‌ها', 'Move transactions', 'نقل المعاملات'),
      icon: 'swap_horiz',
    },
    permissions.allows('transaction_category_delete') && {
      key: 'delete',
      label: tr(...words.delete),
      icon: 'delete_outline',
      tone: 'danger',
    },
  ];
  const action = await showActionSheet({ title: category.name, options: options.filter((option) => !!option) });
  // Any result other than these three keys does nothing. The form and the deletion sheet are
  // awaited, so the caller's promise lasts until they are done; `onMove` is merely called.
  if (action === 'edit') await openCategoryForm({ category });
  if (action === 'move') onMove?.();
  if (action === 'delete') await openDeletionSheet(category);
}

async function openDeletionSheet(category: TransactionCategory) {
  // Loaded only when someone chooses to delete, so the lists that offer these actions don't have
  // to bring the sheet along.
  const { showCategoryDeletion } = await import('./category-deletion-sheet.tsx');
  await showCategoryDeletion(category);
}
