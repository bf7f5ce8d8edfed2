/*
 * Drives the transaction form in a browser page, from typing to the stored record, and compares
 * what openTransactionForm resolves to, or what the store holds, with the expected fields. Each
 * test starts from the account 'card' and the categories 'food' and 'salary' made in the setup,
 * and adds further records before it opens a form. The promise of a form is kept and awaited after
 * the press on save, because awaiting it at once would block the steps that lead to that save.
 * Where one test opens several forms, the later ones depend on what the earlier ones saved, so
 * their order matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections } from '#core/storage/index.ts';
import { transactionsProvider } from '../../store/lists.ts';
import { signInForTest } from '../../testing.ts';
import { openTransactionForm } from './open-transaction-form.tsx';

/**
 * Reads the store again at each call, so an expectation sees the state after the save. The list
 * has to be loaded by then, as the `!` only silences the type check.
 */
const stored = () => appStore().get(transactionsProvider)!;
/**
 * A locator searches the page again at each use, which is why one constant serves the forms of all
 * tests.
 */
const save = page.getByRole('button', { name: 'Save' });

/**
 * Takes the last match, because a sheet opened over the form comes later in the page and may
 * repeat a name that the form shows as well. The button has to lie inside a dialog: without one,
 * `closest` gives null and the poll fails.
 */
async function tap(name: string) {
  const button = page.getByRole('button', { name }).last();
  // What still slides in from below the page would be clicked there, beside the page, which no finger can.
  const sheetEnd = () => button.element().closest('[role=dialog]')!.getBoundingClientRect().bottom;
  // The extra pixel allows for fractional positions: in a window 915 high, a bottom edge at 915.4
  // counts as arrived, one at 940 does not.
  await expect.poll(sheetEnd).toBeLessThan(innerHeight + 1);
  await button.click();
}

beforeEach(async () => {
  // Undoes the spy on `save` that one test sets, so that it cannot reach into the next.
  vi.restoreAllMocks();
  await signInForTest();
  await collections['transaction-category'].create(
    TransactionCategory.read({ id: 'food', name: 'Food' }),
    TransactionCategory.read({ id: 'salary', name: 'Salary', type: 'daramad' }),
  );
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'card', name: 'Card' }));
});

test('an expense is recorded once, however often save is pressed', async () => {
  const saved = openTransactionForm();
  await userEvent.fill(page.getByLabelText('Title'), 'Bread');
  // Typed in Persian digits, while the record is expected to hold '12000' in Latin ones.
  await userEvent.fill(page.getByLabelText('Amount'), '۱۲۰۰۰');
  // Title and amount are filled here, but no category is chosen yet, and that alone has to keep
  // save disabled.
  await expect.element(save).toBeDisabled();
  await tap('Category');
  await tap('Food');
  // The only account is chosen already.
  await save.dblClick();
  const expected = {
    description: 'Bread',
    mablagh: '12000',
    currencyId: tomanCurrencyId,
    categoryId: 'food',
    hesabBankiId: 'card',
  };
  expect(await saved).toMatchObject(expected);
  // An array passed to toMatchObject must match in length too, so a second record from the double
  // click would fail here.
  expect(stored()).toMatchObject([expected]);
});

test('a failed save says so and keeps what was entered', async () => {
  const transaction = Transaction.read({ id: 'x', mablagh: '5', categoryId: 'food', hesabBankiId: 'card' });
  await collections.transaction.create(transaction);
  // Rejects the next call only; a save after that would go through again.
  vi.spyOn(collections.transaction, 'save').mockRejectedValueOnce(new Error('full'));
  // Not awaited: the save fails and the form stays open, so the test goes on with what the page
  // shows.
  void openTransactionForm({ transaction });
  await userEvent.fill(page.getByLabelText('Title'), 'Bread');
  await save.click();
  await expect.element(page.getByRole('alert')).toHaveTextContent('Save failed');
  await expect.element(page.getByLabelText('Title')).toHaveValue('Bread');
  await expect.element(save).toBeEnabled();
  // The stored record must equal the one created above, so the title 'Bread' may not have reached
  // the store.
  expect(stored()).toEqual([transaction]);
});

test('a known title needs only its amount, and a new one is paid from where most is paid', async () => {
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'purse', name: 'Purse' }));
  // Three rows paid from the card against one from the purse make the card the account where most
  // is paid, while the title 'Gum' by itself points to the purse.
  const bread = { description: 'Bread', categoryId: 'food', hesabBankiId: 'card', mablagh: '5' };
  await collections.transaction.create(
    Transaction.read({ ...bread, id: 'x' }),
    Transaction.read({ ...bread, id: 'y', mablagh: '7' }),
    Transaction.read({ ...bread, id: 'w', mablagh: '9' }),
    Transaction.read({ ...bread, id: 'z', description: 'Gum', hesabBankiId: 'purse' }),
  );
  const known = openTransactionForm();
  await userEvent.fill(page.getByLabelText('Title'), 'Gu');
  // What is offered lies on no field that comes next.
  await expect.element(page.getByRole('button', { name: /^Gum/ })).toBeVisible();
  await page.getByLabelText('Amount').click();
  await page.getByLabelText('Title').click();
  await page.getByRole('button', { name: /^Gum/ }).click();
  // Types wherever the focus is, so this works only if picking the suggestion has moved the focus
  // to the amount.
  await userEvent.keyboard('12000');
  await save.click();
  expect(await known).toMatchObject({ mablagh: '12000', categoryId: 'food', hesabBankiId: 'purse' });

  const fresh = openTransactionForm();
  await userEvent.fill(page.getByRole('textbox', { name: 'Title' }), 'Kebab');
  await userEvent.fill(page.getByRole('textbox', { name: 'Amount' }), '90000');
  await tap('Category');
  await tap('Food');
  await save.click();
  // 'Kebab' has no past of its own, so the account comes from the general habit: the card, with
  // three rows to one.
  expect(await fresh).toMatchObject({ hesabBankiId: 'card' });

  // Written out, it is filled in as it was the last time, and the keyboard alone brings it home.
  const again = openTransactionForm();
  // Lower case on purpose: it still has to find the 'Kebab' saved a moment ago.
  await userEvent.fill(page.getByRole('textbox', { name: 'Title' }), 'kebab');
  await expect.element(page.getByText('✦ Varnu’s pick')).toBeVisible();
  // The first Enter has to lead to the amount, where 95000 is typed, and the two after it have to
  // end in a save, as no button is clicked.
  await userEvent.keyboard('{Enter}95000{Enter}{Enter}');
  const transaction = await again;
  expect(transaction).toMatchObject({ mablagh: '95000', categoryId: 'food', hesabBankiId: 'card' });

  // Who corrects the last account means the next one, too.
  const corrected = openTransactionForm({ transaction: transaction! });
  await tap('Bank account');
  await tap('Purse');
  await save.click();
  await corrected;
  // Counting rows, the card would still lead by four to two, so 'Purse' can only come from the
  // correction just saved.
  void openTransactionForm({ prefill: { title: 'Lamp' } });
  await expect.element(page.getByRole('button', { name: 'Bank account' })).toHaveTextContent('Purse');
});

test('what was paid in cash once does not have the purse pay for the next new thing', async () => {
  // The purse is a cash account, the type that `canPay` in useLikelyAccount holds against its
  // balance.
  await collections['hesab-banki'].create(
    HesabBanki.read({ id: 'purse', name: 'Purse', noe: 'cash', mojodiAvaliye: '900000' }),
  );
  const bread = { id: 'x', description: 'Bread', categoryId: 'food', hesabBankiId: 'card', mablagh: '5' };
  await collections.transaction.create(Transaction.read(bread));
  const parking = openTransactionForm({ prefill: { title: 'Parking', amountText: '20', categoryId: 'food' } });
  await tap('Bank account');
  await tap('Purse');
  await save.click();
  expect(await parking).toMatchObject({ hesabBankiId: 'purse' });
  // The card and the purse have now paid once each, and the purse more recently. The card is still
  // expected, so neither a tie nor the latest payment may hand the next new title to the purse.
  const hinge = openTransactionForm({ prefill: { title: 'Hinge', amountText: '30', categoryId: 'food' } });
  await save.click();
  expect(await hinge).toMatchObject({ hesabBankiId: 'card' });
});

test('with the keyboard up one line says where it will be booked, and changes it', async () => {
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'purse', name: 'Purse' }));
  const saved = openTransactionForm({ prefill: { title: 'Bread', accountId: 'card', categoryId: 'food' } });
  await userEvent.fill(page.getByLabelText('Amount'), '12000');
  const line = page.getByRole('group', { name: 'Will be booked under' });
  await expect.element(line).not.toBeInTheDocument();
  // Keeps the width and cuts the height from 915 to 549, which is how the test imitates an open
  // keyboard.
  await page.viewport(412, 549);
  try {
    await expect.element(line).toHaveTextContent(/Food.*Card.*Today/);
    await line.getByRole('button', { name: 'Card' }).click();
    await tap('Purse');
    await page.getByText('Transfer', { exact: true }).click();
    await line.getByRole('button', { name: 'To account?' }).click();
    await expect.element(page.getByRole('dialog', { name: 'To account' }).getByText('Card')).toBeVisible();
    // The purse already pays, so it may not be offered as the destination. `elements()` does not
    // wait, so the check that 'Card' is visible has to come first: before the sheet opens, this
    // list would be empty anyway.
    expect(page.getByRole('dialog', { name: 'To account' }).getByText('Purse').elements()).toEqual([]);
    await tap('Card');
    await save.click();
    expect(await saved).toMatchObject({ hesabBankiId: 'purse', hesabBankiMaghsadId: 'card' });
  } finally {
    // The viewport outlasts the test, so it is set back even when an expectation above fails.
    await page.viewport(412, 915);
  }
});
