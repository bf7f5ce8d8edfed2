/*
 * Follows the form of a transaction from its first values to the record that is saved. The early
 * tests check what is missing and how a type, a suggestion or a likely account changes the form;
 * the later ones pass it to `recordOfForm` and compare whole records. The forms are plain values,
 * so each test spreads a shared one and changes only what it is about.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import {
  applySuggestion,
  chooseCategory,
  formOfTransaction,
  missingParts,
  newTransactionForm,
  switchType,
  withLikelyAccount,
} from './form.ts';
import { newTransaction, recordOfForm } from './record-of-form.ts';

/**
 * Read as local time. The record expected further down has 05:30 in UTC, which is the same moment
 * only where clocks are three and a half hours ahead.
 */
const now = new Date('2025-05-10T09:00');
const categories = [
  { id: 'food', type: 'hazine' },
  { id: 'salary', type: 'daramad' },
  { id: 'move', type: 'enteghal' },
].map((doc) => TransactionCategory.read(doc));

const accounts = [{ id: 'card' }, { id: 'cash' }];

/**
 * The category is set without `chooseCategory`, so it does not count as chosen by the person.
 */
const expense = { ...newTransactionForm(now), amountText: '50000', categoryId: 'food', accountId: 'card' };
const transfer = {
  ...newTransactionForm(now, { type: 'enteghal' }),
  amountText: '5',
  accountId: 'card',
  destinationAccountId: 'cash',
};

test.each([
  ['nothing entered', newTransactionForm(now), ['amount', 'category', 'account']],
  ['a whole expense', expense, []],
  ['no amount', { ...expense, amountText: '0' }, ['amount']],
  ['no account', { ...expense, accountId: null }, ['account']],
  ['no category', { ...expense, categoryId: null }, ['category']],
  ['a category for incomes', { ...expense, categoryId: 'salary' }, ['category']],
  ['a transfer that nobody gave a category', transfer, []],
  ['a transfer to nowhere', { ...transfer, destinationAccountId: null }, ['destination']],
  ['a transfer from an account to itself', { ...transfer, destinationAccountId: 'card' }, ['destination']],
  ['an expense from an account that is gone', { ...expense, accountId: 'gone' }, ['account']],
  ['a transfer to an account that is gone', { ...transfer, destinationAccountId: 'gone' }, ['destination']],
])('%s lacks %j', (_name, form, expected) => {
  // The parts come in the fixed order amount, category, account, destination, whatever was filled
  // in first, and the comparison depends on it.
  expect(missingParts(form, categories, accounts)).toEqual(expected);
  // While the lists are still being read, what is set is taken at its word.
  if (expected.length === 0) expect(missingParts(form, [], [])).toEqual([]);
});

test('what moved no balance can be corrected without moving one', () => {
  const form = { ...expense, accountId: null };
  // The exception needs all of this: no account before, none now, and the same type, which is no
  // transfer. With an account on the opened transaction, the last check asks for one again.
  const opened = { hesabBankiId: null, transactionType: 'hazine' };
  expect(missingParts(form, categories, accounts, opened)).toEqual([]);
  expect(missingParts(form, categories, accounts, { ...opened, hesabBankiId: 'card' })).toEqual(['account']);
});

test('another type takes away what belongs to the old one, so that the person sees what is missing', () => {
  const chosen = chooseCategory(expense, 'food');
  // The destination survives the step into a transfer and is dropped only on the way out of one.
  const moved = switchType({ ...chosen, destinationAccountId: 'cash' }, 'enteghal', categories);
  expect(moved).toMatchObject({ categoryId: null, categoryChosen: false, includeInReport: false });
  const back = switchType(moved, 'hazine', categories);
  // Leaving a transfer turns reports on again, because being a transfer was what had turned them
  // off.
  expect(back).toMatchObject({ categoryId: null, destinationAccountId: null, includeInReport: true });
  // The very same object comes back when nothing changes, which `toBe` checks here and in the next
  // test.
  expect(switchType(chosen, 'hazine', categories)).toBe(chosen);
  const keptOut = { ...chosen, includeInReport: false };
  // Between expense and income the person's own choice about reports stays.
  expect(switchType(keptOut, 'daramad', categories).includeInReport).toBe(false);
});

test('a sure suggestion fills the category only as long as nobody chose one', () => {
  const suggestion = (confidence: 'high' | 'medium') => ({
    confidence,
    source: 'own' as const,
    rankedCategoryIds: ['food', 'move'],
    tokens: [],
  });
  // The shared expense already has a category, so it is emptied to leave room for a suggestion.
  const open = { ...expense, categoryId: null };
  const filled = applySuggestion(open, suggestion('high'), categories);
  expect(filled).toMatchObject({ categoryId: 'food', proposedCategoryId: 'food', categoryChosen: false });
  // The category came from a suggestion, so a weaker one takes it away again.
  expect(applySuggestion(filled, suggestion('medium'), categories).categoryId).toBeNull();
  expect(applySuggestion(open, suggestion('medium'), categories)).toBe(open);
  const chosen = chooseCategory(filled, 'salary');
  expect(applySuggestion(chosen, suggestion('high'), categories)).toBe(chosen);
  // Choosing salary leaves the earlier proposal in place, so that what was proposed can still be
  // compared with what is saved.
  expect(chosen.proposedCategoryId).toBe('food');
  // The category was deleted; the past still speaks of it.
  expect(applySuggestion(open, suggestion('high'), categories.slice(1))).toBe(open);
});

// Each row changes the likely accounts, what is already entered, or neither. In the third, cash
// cannot pay and the dollar account is passed over, though `canPay` accepts it, which leaves the
// card.
test.each([
  ['the one of this title, whatever it holds', { ofTitle: 'cash' }, {}, 'cash'],
  ['else the usual one', {}, {}, 'card'],
  ['no purse that holds too little', { usual: ['cash', 'dollars', 'card'] }, {}, 'card'],
  ['the only one that can have paid, before anything was recorded', { usual: [] }, {}, 'card'],
  ['nobody’s guess where several can', { usual: [], canPay: () => true }, {}, null],
  ['not where the money goes', {}, { destinationAccountId: 'card' }, 'cash'],
  ['what the person chose', { ofTitle: 'cash' }, { accountId: 'dollars' }, 'dollars'],
])('the likely account is %s', (_name, likely, entered, expected) => {
  const all = [{ id: 'card' }, { id: 'cash' }, { id: 'dollars', currencyId: 'dollar' }].map((doc) =>
    HesabBanki.read(doc),
  );
  const form = { ...newTransactionForm(now), ...entered };
  const canPay = ({ id }: { id: string }) => id !== 'cash';
  // The row's own values are spread last, so they replace the usual accounts or `canPay`. Where no
  // account is found the form stays as it was, with null.
  expect(withLikelyAccount(form, all, { usual: ['card', 'cash'], canPay, ...likely }).accountId).toBe(expected);
});

test('only an income gives an expense back, and a link that is gone is said to be gone', () => {
  // The second argument is the link in the form, the third the one the record had before.
  const refund = (type: string, refundOfId: string | null, before: string | null) =>
    recordOfForm({ ...expense, type, refundOfId }, { ...newTransaction('x'), refundOfId: before }, '', []).refundOfId;
  expect(refund('daramad', 'shoes', null)).toBe('shoes');
  expect(refund('daramad', '', 'shoes')).toBe('');
  // An expense cannot keep the link, but as the record had one, the result must differ from the
  // null of a record that never did.
  expect(refund('hazine', 'shoes', 'shoes')).toBe('');
  expect(refund('hazine', null, null)).toBeNull();
});

test('a new transaction holds what was entered and nothing that its type does not have', () => {
  // A blank title and a destination on an expense are both expected to leave no trace in the
  // record.
  const form = { ...expense, title: '  ', destinationAccountId: 'cash' };
  // Reading the expected record through `Transaction.read` fills in the defaults, so that every
  // field is compared.
  expect(recordOfForm(form, newTransaction('new'), tomanCurrencyId, categories)).toEqual(
    Transaction.read({
      id: 'new',
      mablagh: '50000',
      currencyId: tomanCurrencyId,
      tarikh: '2025-05-10T05:30:00.000Z',
      categoryId: 'food',
      hesabBankiId: 'card',
      source: 'manual',
    }),
  );
  // Nobody gave this transfer a category: it gets the one for transfers, and null when there are
  // no categories at all.
  const moved = recordOfForm(transfer, newTransaction('new'), tomanCurrencyId, categories);
  expect(moved).toMatchObject({ categoryId: 'move', hesabBankiMaghsadId: 'cash', includeInReport: false });
  expect(recordOfForm(transfer, newTransaction('new'), tomanCurrencyId, []).categoryId).toBeNull();
});

test('editing the title changes nothing but the title, not even the worth of an amount without a currency', () => {
  // There is no currency here, so the amount means 500,000 rials; taken as tomans it would be
  // worth ten times as much. Several fields, such as the receipt count and the recurring ids, have
  // no place in the form.
  const stored = Transaction.read({
    id: 'old',
    mablagh: '500000',
    tarikh: '2025-01-01T10:00',
    categoryId: 'food',
    hesabBankiId: 'card',
    raveshPardakhtId: 'cash',
    dongTransactionId: 'dinner',
    recurringTransactionId: 'rent',
    recurringDueAt: '2025-01-01T00:00:00Z',
    rasidCount: 2,
    karmozd: '900',

    tags: ['شام'],
    source: 'sms',
  });
  const form = { ...formOfTransaction(stored, now), title: 'شام دوستان' };
  // What the form does not hold has to come from the stored record. Besides the title only the
  // currency differs, as rials are now written out.
  expect(recordOfForm(form, stored, tomanCurrencyId, categories)).toEqual({
    ...stored,
    description: 'شام دوستان',
    currencyId: rialCurrencyId,
  });
});
