/*
 * Runs whole transfers between a rial account and foreign ones through the steps that saving
 * takes. A form gives an exchange, `recordOfForm` makes the record from the typed amount, and
 * `withExchange` adds the other amount to it. `effectOn` then says how far each account moves, so
 * the checks look at balances and not at the fields in between.
 */
import { expect, test } from 'vitest';
import { effectOn } from '#core/model/account-balance.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { exchangeOf, withExchange } from './exchange.ts';
import { newTransactionForm } from './form.ts';
import { newTransaction, recordOfForm } from './record-of-form.ts';

const [card, dollars, euros] = [
  HesabBanki.read({ id: 'card', currencyId: tomanCurrencyId }),
  HesabBanki.read({ id: 'dollars', currencyId: 'dollar' }),
  HesabBanki.read({ id: 'euros', currencyId: 'euro' }),
];
const accounts = [card, dollars, euros];

/**
 * The typed currency has to come after the spread, since the prefilled form holds null there.
 */
const transfer = (from: HesabBanki, to: HesabBanki, amountText: string, currencyId: string, exchangedText: string) => ({
  ...newTransactionForm(new Date(), { type: 'enteghal', accountId: from.id, destinationAccountId: to.id }),
  amountText,
  currencyId,
  exchangedText,
});

test.each([
  ['dollars are sold', transfer(dollars, card, '400', 'dollar', '60800000'), -400, 608_000_000],
  [
    'dollars are bought, as tomans were typed first',
    transfer(card, dollars, '17000000', tomanCurrencyId, '110'),
    110,
    -170_000_000,
  ],
  [
    'dollars are sold, as tomans were typed first',
    transfer(dollars, card, '60800000', tomanCurrencyId, '400'),
    -400,
    608_000_000,
  ],
])('%s: each account moves by what was said', (_what, form, dollarsMoved, rialsMoved) => {
  // In the second row tomans were typed, so the other amount is in dollars: 110 arrive, while
  // 17,000,000 tomans leave as 170,000,000 rials.
  const { currencyId, exchangedText } = form;
  const exchange = exchangeOf(form, accounts, { currencyId, usualCurrencyId: tomanCurrencyId });
  const entered = recordOfForm(form, newTransaction('change'), tomanCurrencyId, []);
  // This needs the record as entered: when the other amount is foreign, the rials are worked out
  // from the record's own amount before that is replaced.
  const record = withExchange(entered, exchangedText, exchange);
  expect(effectOn(dollars, record)).toBe(dollarsMoved);
  expect(effectOn(card, record)).toBe(rialsMoved);
});

test('one amount says it all between accounts of one money, and between two foreign ones nothing else can be held', () => {
  const asked = { currencyId: rialCurrencyId, usualCurrencyId: tomanCurrencyId };
  expect(
    exchangeOf(transfer(card, { ...card, id: 'other' }, '5', rialCurrencyId, ''), accounts, asked),
  ).toBeUndefined();
  // Both accounts have a foreign currency of their own, which ends `exchangeOf` before it looks at
  // the typed one.
  expect(
    exchangeOf(transfer(dollars, euros, '5', 'dollar', ''), accounts, { ...asked, currencyId: 'dollar' }),
  ).toBeUndefined();
});
