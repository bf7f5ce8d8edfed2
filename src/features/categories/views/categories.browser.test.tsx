/*
 * Drives the category form, the picker and the choice sheet in a real browser, on top of the local
 * store. Before each test `fetch` is replaced, a user is signed in, the store is opened and seven
 * categories on two levels are created. A test opens its sheet without awaiting it, works it with
 * clicks and keys, and only then awaits the promise for the outcome. Awaiting it at once would
 * hang, since nobody would close the sheet.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { newId } from '#core/model/ids.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { openTokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { collections, openLocalStore } from '#core/storage/index.ts';
import { showForTest } from '#core/ui/testing.tsx';
import { chooseCategories } from './categories-choice-sheet.tsx';
import { showCategoryPicker } from './category-picker-sheet.tsx';
import { openCategoryForm } from './open-category-form.tsx';

/**
 * The names that the stub was asked about, in order; emptied before each test so that counts start
 * at zero.
 */
let guessed: string[];

beforeEach(async () => {
  guessed = [];
  vi.stubGlobal('fetch', async (address: string | URL) => {
    const name = new URL(address, location.origin).searchParams.get('name');
    // A real `fetch` also rejects with a TypeError when there is no network, so for all other
    // requests the app is offline.
    if (name === null) throw new TypeError('No network');
    guessed.push(name);
    return Response.json({ data: { isNeed: name !== 'Cafe' } });
  });
  showForTest(null);
  appStore().set(tokenStoreProvider, await openTokenStore());
  const user = { userId: newId(), firstName: 'Test', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  await openLocalStore();
  const category = (id: string, more = {}) => TransactionCategory.read({ id, name: id, ...more });
  await collections['transaction-category'].create(
    category('Food'),
    category('Bread', { parentId: 'Food' }),
    category('Fruit', { parentId: 'Food' }),
    category('Fun'),
    category('Film', { parentId: 'Fun' }),
    category('Car'),
    category('House'),
  );
});

/**
 * Replaces the stored role by exactly these codes. `isRoot` is false, so that the codes alone
 * decide.
 */
const allow = (...codes: string[]) =>
  appStore()
    .get(kvStoreProvider)
    .setString('auth.permissions', JSON.stringify({ codes, isRoot: false }));

test('the name of a new category is guessed about once, and never over the person’s own answer', async () => {
  const saved = openCategoryForm();
  const name = page.getByLabelText('Name');
  const need = page.getByRole('radio', { name: 'Need' });
  const want = page.getByRole('radio', { name: 'Want' });
  await userEvent.type(name, 'Cafe');
  // Waits until the guess has arrived and been shown. Only then does the next line prove that four
  // typed letters led to one request.
  await expect.element(want).toBeChecked();
  expect(guessed).toEqual(['Cafe']);
  await need.click({ force: true });
  await userEvent.type(name, 's');
  // A real wait: a guess that is sent with a delay would not be in the list yet right after
  // typing, and the check would prove nothing.
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(guessed).toEqual(['Cafe']);
  // Pressed twice on purpose; the last line of the test checks that only one category was stored.
  await page.getByRole('button', { name: 'Save' }).dblClick();
  expect(await saved).toMatchObject({ name: 'Cafes', isNeed: true, sortOrder: 4 });
  const stored = appStore().get(collections['transaction-category'].listProvider)!;
  expect(stored.filter((category) => category.name === 'Cafes')).toHaveLength(1);
});

test('the picker finds, picks and offers only what the role allows', async () => {
  await allow('transaction_category_delete');
  // 'gone' belongs to no category, so the suggestions have to cope with an id that leads nowhere.
  const picked = showCategoryPicker({ suggestedIds: ['gone', 'Car'] });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await expect.element(page.getByText('Suggested')).toBeVisible();
  await expect.element(button('New category')).not.toBeInTheDocument();
  await expect.element(button('More actions for Fun')).not.toBeInTheDocument();
  await button('Edit').click();
  await button('More actions for Fun').click();
  await expect.element(button('Delete')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await userEvent.fill(page.getByPlaceholder('Search category…'), 'Fru');
  // Bread vanishing shows that the search has taken effect before Fruit is picked.
  await expect.element(button('Bread')).not.toBeInTheDocument();
  await button('Fruit').click();
  expect(await picked).toBe('Fruit');
});

test('several categories are ticked, each for itself, and those that are gone stay', async () => {
  const chosen = chooseCategories(new Set(['gone', 'Fun']));
  // Food gets ticked and Fun, ticked at the start, loses its tick. Bread and Fruit must not follow
  // their parent.
  for (const name of ['Food', 'Fun']) await page.getByRole('dialog').getByText(name, { exact: true }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  expect(await chosen).toEqual(new Set(['gone', 'Food']));
});
