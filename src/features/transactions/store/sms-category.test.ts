import { expect, test, vi } from 'vitest';
import { dayNumber } from '#core/model/day-number.ts';
import { emptyEngine, historyItemOf } from '#core/model/filing/history.ts';
import { expenseMiscCategoryId } from '#core/model/misc-category.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { apiClientProvider, HttpClientException } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { askOnceForEachTitle, chooseSmsCategory } from './sms-category.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

// The real provider is worked out from others and cannot be set; a plain atom can. Jotai is
// imported inside because vitest moves this call above the imports.
vi.mock('./suggest-engine.ts', async () => ({ suggestEngineProvider: (await import('jotai')).atom(undefined) }));

const category = (id: string, type = 'hazine', templateId: string | null = null) =>
  TransactionCategory.read({ id, name: id, type, templateId });
/**
 * The template id marks 'misc' as the household's usual expense category, the one expected
 * wherever nothing better is known.
 */
const categories = [category('taxi'), category('salary', 'daramad'), category('misc', 'hazine', expenseMiscCategoryId)];
const message = {
  type: 'hazine',
  accountId: 'a',
  at: new Date(2026, 0, 5),
  text: 'برداشت 150,000 اسنپ مانده 2,000,000',
  title: 'خرید از اسنپ',
};

/**
 * Six expenses from 1 to 6 January, all filed under 'taxi' and named by a word that the message
 * contains too; the engine's today is the 7th.
 */
const past = Array.from({ length: 6 }, (_, index) =>
  historyItemOf(
    Transaction.read({
      id: `${index}`,
      description: 'اسنپ',
      categoryId: 'taxi',
      tarikh: `2026-01-0${index + 1}T08:00:00Z`,
    }),
  ),
);

// The server's answer is read in either spelling of its key. 'salary' is an income and the message
// an expense, so that proposal is dropped and 'misc' is left, not sure. An undefined answer makes
// the request throw, which ends the same way.
test.each([
  ['the past is sure', past, {}, 'taxi', true],
  ['the server knows', [], { category_id: 'taxi' }, 'taxi', true],
  ['the server proposes an income', [], { categoryId: 'salary' }, 'misc', false],
  ['nobody answers', [], undefined, 'misc', false],
])('%s', async (_case, history, answer, categoryId, isSure) => {
  const engine = { ...emptyEngine, history, categories, today: dayNumber(+new Date(2026, 0, 7)) };
  appStore().set(suggestEngineProvider as never, engine as never);
  const request = async (_path: string, question: object) => {
    // Compares the whole question, so the message text or the account would be noticed if they
    // were sent along.
    expect(question).toEqual({ description: message.title, tags: ['پیامک'], type: 'hazine' });
    if (!answer) throw new HttpClientException('connectionError', 'lost');
    return { status: 200, headers: new Headers(), body: { data: answer } };
  };
  appStore().set(apiClientProvider, { request });
  expect(await chooseSmsCategory(message, categories)).toEqual({ categoryId, isSure });
});

// The time comes with Persian and with Latin digits, the bank with the Persian and the Arabic kaf;
// the pattern has to take out each of these forms.
test.each([
  'برداشت 150,000 ریال\nخرید از آسمان\nساعت ۰۹:۰۳',
  'بانک مسکن\nخرید از آسمان 150,000 ریال',
  'بانك مسكن\nخرید از آسمان 150,000 ریال\nساعت: 09:03',
])('neither the time nor the name of the bank says what was bought: %s', async (text) => {
  // Clothes and medicine are where a watch and a painkiller would lead if those words were left
  // in.
  const known = [...categories, category('پوشاک'), category('دارو')];
  appStore().set(suggestEngineProvider as never, { ...emptyEngine, categories: known } as never);
  const bought = { ...message, text, title: 'خرید از آسمان' };
  // This asker never knows anything, so the words alone decide.
  expect(await chooseSmsCategory(bought, known, async () => null)).toEqual({ categoryId: 'misc', isSure: false });
});

test('a shop whose name says what it sells needs no past and no server', async () => {
  const petrol = TransactionCategory.read({ id: 'petrol', name: 'بنزین', type: 'hazine' });
  const known = [...categories, petrol];
  appStore().set(suggestEngineProvider as never, { ...emptyEngine, categories: known } as never);
  const bought = { ...message, text: 'خرید از پمپ بنزین 145 مبلغ 300,000 مانده 9,000,000', title: 'خرید از پمپ بنزین' };
  // The title contains the very name of the category, which is enough for a sure guess without any
  // history.
  expect(await chooseSmsCategory(bought, known)).toEqual({ categoryId: 'petrol', isSure: true });
});

test('for many messages the server is asked about each title once', async () => {
  const request = vi.fn(async (_path: string, { type }: { type: string }) => ({
    status: 200,
    headers: new Headers(),
    body: { data: { categoryId: type === 'hazine' ? 'taxi' : 'salary' } },
  }));
  appStore().set(apiClientProvider, { request });
  appStore().set(suggestEngineProvider as never, emptyEngine as never);
  const ask = askOnceForEachTitle();
  // All three start before any answer is there, so the second finds the first one's pending
  // promise. Type and title make the key: two expenses share one request and the income needs its
  // own, two in all.
  const chosen = ['hazine', 'hazine', 'daramad'].map((type) =>
    chooseSmsCategory({ ...message, type }, categories, ask),
  );
  expect((await Promise.all(chosen)).map(({ categoryId }) => categoryId)).toEqual(['taxi', 'taxi', 'salary']);
  expect(request).toHaveBeenCalledTimes(2);
});
