/*
 * Runs SwipeToDelete by keyboard through its menu, question and undo, in a real browser. The first
 * two tests share showRow, which hands back the spies, and chooseByKeyboard, which opens the list
 * of actions and picks one. The last one builds three rows with differing policies to follow where
 * the focus lands once a row is gone.
 */
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { type DeletePolicy, SwipeToDelete } from './swipe-to-delete.tsx';

/**
 * Without `exact` a name also matches as part of a longer one, whatever its case.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });

function showRow(deletePolicy: DeletePolicy) {
  const onDelete = vi.fn(async () => {});
  // Takes both the row's own press, as 'open', and the keys of chosen actions, so "exactly once
  // with split" also proves that the row was not opened on the way.
  const onAction = vi.fn();
  showForTest(
    <SwipeToDelete
      itemId="bread"
      deletedMessage="Expense deleted"
      deletePolicy={deletePolicy}
      onDelete={onDelete}
      onPress={() => onAction('open')}
      actions={[{ key: 'split', label: 'Split', icon: 'groups' }]}
      onAction={onAction}
    >
      <p>Bread</p>
    </SwipeToDelete>,
  );
  return { onDelete, onAction };
}

/** As the keyboard does it: the button after the row, then the list. */
async function chooseByKeyboard(action: string) {
  const row = button('Bread');
  await expect.element(row).toBeVisible();
  (row.element() as HTMLElement).focus();
  // Tab goes from the row to its "More actions" button, because the swipe actions are not drawn
  // before a first push; Enter then opens the sheet.
  await userEvent.keyboard('{Tab}{Enter}');
  await button(action).click();
}

test('without eyes and touch a row offers the same actions, and a deletion can be taken back', async () => {
  const { onDelete, onAction } = showRow('undoOnly');
  await chooseByKeyboard('Split');
  await vi.waitFor(() => expect(onAction).toHaveBeenCalledExactlyOnceWith('split'));

  // 'undoOnly' skips the question, so the row folds away at once while its deletion is pending.
  await chooseByKeyboard('Delete');
  await expect.element(page.getByText('Bread')).not.toBeVisible();
  await button('Undo').click();
  await expect.element(page.getByText('Bread')).toBeVisible();
  // Undo came before the commit, so nothing was deleted for good.
  expect(onDelete).not.toHaveBeenCalled();
});

test('a deletion that is final is asked for, promises no undo and happens at once', async () => {
  const { onDelete } = showRow('confirmOnly');
  await chooseByKeyboard('Delete');
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('Are you sure');
  // With 'confirmOnly' the question leaves out its sentence about undoing.
  await expect.element(page.getByRole('alertdialog')).not.toHaveTextContent(/undo/i);
  await button('Cancel').click();
  expect(onDelete).not.toHaveBeenCalled();

  await chooseByKeyboard('Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect.element(page.getByRole('status')).toHaveTextContent('Expense deleted');
  expect(onDelete).toHaveBeenCalledOnce();
  await expect.element(button('Undo')).not.toBeInTheDocument();
});

test('after a deletion the keyboard goes on with the next row, after the last one with the one before it', async () => {
  const rows = ['Bread', 'Milk', 'Tea'];
  showForTest(
    rows.map((name) => (
      <SwipeToDelete
        deletedMessage={`${name} deleted`}
        deletePolicy={name === 'Tea' ? 'undoOnly' : 'confirmAndUndo'}
        itemId={name}
        key={name}
        onDelete={async () => {}}
        onPress={() => {}}
      >
        <p>{name}</p>
      </SwipeToDelete>
    )),
  );
  // Ends with Enter on the focused choice instead of a click, so the whole way is done by
  // keyboard.
  const remove = async (name: string) => {
    (button(name).element() as HTMLElement).focus();
    await userEvent.keyboard('{Tab}{Enter}');
    await expect.element(button('Delete')).toBeVisible();
    (button('Delete').element() as HTMLElement).focus();
    await userEvent.keyboard('{Enter}');
  };
  await expect.element(button('Bread')).toBeVisible();
  await remove('Bread');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect.element(button('Milk')).toHaveFocus();
  // Tea is 'undoOnly', so no dialog needs an answer here. It is the last row and Bread is gone,
  // which leaves Milk, the one before.
  await remove('Tea');
  await expect.element(button('Milk')).toHaveFocus();
});
