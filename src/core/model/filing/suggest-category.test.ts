/*
 * Checks the confidence, the source and the order of categories that suggestCategory returns. Each
 * case merges a small past into an otherwise empty engine and changes a few fields of one plain
 * query; ask then joins the answer into one string, so that a table row can hold all of it. The
 * first table weighs history and corrections, the second leaves the past empty so that names
 * decide, and the last test swaps ids to show that they do not settle a tie.
 */
import { expect, test } from 'vitest';
import { expenseMiscCategoryId } from '../misc-category.ts';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import { type Correction, emptyEngine, historyItemOf, miscIdsOf, type SuggestEngine } from './history.ts';
import { type SuggestionQuery, suggestCategory } from './suggest-category.ts';

const today = 20_000;
/**
 * Midnight UTC, so many days before the fixed today, which keeps ages independent of the real
 * clock.
 */
const dateOf = (age: number) => new Date((today - age) * 86_400_000).toISOString();

const categories = [
  { id: 'move', name: 'حمل و نقل' },
  { id: 'food', name: 'خوراک' },
  { id: 'cafe', name: 'کافه' },
  { id: 'home', name: 'خانه' },
  { id: 'misc', name: 'متفرقه', templateId: expenseMiscCategoryId },
  { id: 'salary', name: 'حقوق', type: 'daramad' },
].map((doc) => TransactionCategory.read(doc));

/** Filed in the category, so many days ago. */
const filed = (categoryId: string, age = 0, more: object = {}) =>
  historyItemOf(
    Transaction.read({ id: 'x', categoryId, description: 'اسنپ', mablagh: '120000', tarikh: dateOf(age), ...more }),
  );
/**
 * Shares its only token with the plain title, so it applies to that query until it is older than
 * 180 days.
 */
const corrected = (from: string, to: string, age = 0): Correction => ({ from, to, tokens: ['اسنپ'], day: today - age });

/**
 * No account and weekday 0 switch off both bonuses, so a case that wants one has to set it.
 */
const plain = { kind: 'hazine', title: 'اسنپ', tags: [], amount: 980_000, accountId: null, weekday: 0 };

/**
 * The past is spread last and can replace any default of the engine. Without categories to list,
 * the trim leaves "none none".
 */
const ask = (past: Partial<SuggestEngine>, query: Partial<SuggestionQuery> = {}) => {
  const engine = { ...emptyEngine, today, categories, miscIds: miscIdsOf(categories), ...past };
  const asked = { ...plain, ...query };
  const { confidence, source, rankedCategoryIds } = suggestCategory(engine, asked);
  return `${confidence} ${source} ${rankedCategoryIds.join(' ')}`.trim();
};
/**
 * Three is the least count that can be sure from history alone.
 */
const three = (categoryId: string) => [filed(categoryId), filed(categoryId), filed(categoryId)];

// Some of the numbers: three matches from 200 days ago keep about 0.21 of their weight each, so
// their sum stays under the 1 that sureness needs. Ages of 90 and 0 days weigh 1 to 2, which gives
// the newer one a share of 0.67. The account bonus turns an even pair into 1.2 against 1, a share
// of 0.55. One correction leaves three quarters of the score, yet its doubt alone rules out
// "high".
test.each<[string, string, Partial<SuggestEngine>, Partial<SuggestionQuery>?]>([
  ['three alike are enough', 'high own cafe', { history: three('cafe') }],
  ['two are not', 'medium own cafe food', { history: [filed('cafe'), filed('cafe'), filed('food')] }],
  [
    'a quarter of the words is little',
    'medium own cafe',
    { history: three('cafe') },
    { title: 'اسنپ فرودگاه مهرآباد تهران' },
  ],
  [
    'the longer ago, the less it says',
    'medium own cafe',
    { history: [filed('cafe', 200), filed('cafe', 200), filed('cafe', 200)] },
  ],
  ['another size of amount says little', 'low own cafe', { history: [filed('cafe')] }, { amount: 1200 }],
  ['but where the name says the same, once is enough', 'high own move', { history: [filed('move')] }, { amount: 1200 }],
  ['the newer half outweighs the older', 'medium own food cafe', { history: [filed('cafe', 90), filed('food', 0)] }],
  [
    'the account tips the scales',
    'medium own food cafe',
    { history: [filed('cafe'), filed('food', 0, { hesabBankiId: 'card' })] },
    { accountId: 'card' },
  ],
  [
    'after one correction it is no longer sure',
    'medium own cafe',
    { history: three('cafe'), corrections: [corrected('cafe', 'food')] },
  ],
  [
    'two corrections hand everything over',
    'high own food',
    { history: three('cafe'), corrections: [corrected('cafe', 'food'), corrected('cafe', 'food')] },
  ],
  [
    'old corrections are forgotten',
    'high own cafe',
    { history: three('cafe'), corrections: [corrected('cafe', 'food', 181)] },
  ],
  ['a year is the limit', 'high name move', { history: [filed('cafe', 366)] }],
  ['the misc category teaches nothing', 'high name move', { history: three('misc') }],
  ['other types teach nothing', 'high name move', { history: [filed('salary', 0, { transactionType: 'daramad' })] }],
])('the past: %s', (_name, expected, past, query) => {
  expect(ask(past, query)).toBe(expected);
});

// The second title is spelt with the Arabic kaf, the category with the Persian one, and they still
// match.
test.each([
  ['اسنپ', 'high name move'],
  ['كافه', 'high name cafe food'],
  ['حمل بار', 'medium name move'],
  ['خوراک گربه', 'high name food'],
  ['خونه', 'high name home'],
  ['نوشابه', 'high name food'],
  ['کیک و قهوه', 'high name cafe'],
  ['خرید از پروتئین', 'high name food'],
  ['متفرقه', 'none none'],
  ['پرداخت ۱۲۰۰۰ از کارت', 'none none'],
  ['قنطورس', 'none none'],
])('without a past, "%s" is judged by the names of categories: %s', (title, expected) => {
  expect(ask({}, { title })).toBe(expected);
});

test('of two that fit as well, every household gets the same one, whatever their ids are', () => {
  const chosen = [
    ['1', '2'],
    ['2', '1'],
  ].map((ids) => {
    const own = ['شامپو بچه', 'شامپو فرش'].map((name, at) => TransactionCategory.read({ id: ids[at], name }));
    const { rankedCategoryIds } = suggestCategory(
      { ...emptyEngine, today, categories: own },
      { ...plain, title: 'شامپو' },
    );
    // The name is compared, since the id of the same category differs between the two rounds.
    return own.find(({ id }) => id === rankedCategoryIds[0])?.name;
  });
  expect(chosen).toEqual(['شامپو بچه', 'شامپو بچه']);
});
