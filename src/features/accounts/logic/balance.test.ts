/*
 * Works out by example what an account holds when the server and this phone know different things.
 * Each row gives the account as it is here, the server's copy, the waiting changes as pairs of
 * here and server, and the expected balance. The rows of the first account are in rials, those of
 * the second in dollars. Smaller tests cover big corrections, the moments that a day stands for
 * and the share of all money.
 */
import { expect, test } from 'vitest';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { balanceHere, closingOf, isBigBalanceChange, openingOf, shareOf } from './balance.ts';

// The limit is 0.3 and itself not big: 300,000 of 1,000,000 passes, one more does not. Below a
// balance of 1 there is nothing sensible to divide by, so there every change but 0 is big.
test.each([
  [0, 5, true],
  [0.5, 5, true],
  [1_000_000, 0, false],
  [1_000_000, 300_000, false],
  [1_000_000, 300_001, true],
  [-1_000_000, 400_000, true],
])('from %d, a change of %d is big: %s', (balance, change, big) => {
  expect(isBigBalanceChange(balance, change)).toBe(big);
});

const day = (number: number) => `2026-03-0${number}T12:00:00.000Z`;
const spent = (mablagh: string, doc: object = {}) =>
  Transaction.read({ id: 't', transactionType: 'hazine', hesabBankiId: 'a', tarikh: day(5), mablagh, ...doc });
const rates = new CurrencyRates(null, [{ fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: 600_000 }]);

/**
 * 700 at the opening less the 50 of the two transactions below gives the 650 that the server
 * counted.
 */
const server = HesabBanki.read({ id: 'a', mojodiAvaliye: '700', mojodiAvaliyeTarikh: day(1), mojodi: '650' });
const corrected = { ...server, mojodiEslahTarikh: day(3) };

// A waiting change adds its effect here and takes away the one that the server counted: the edit
// gives 650 - 70 + 50 = 630, and 25 tomans take 250 rials. With another opening balance everything
// is added up anew, 1000 - 30 - 20 = 950, and from day 4 on only the 20 count. After a correction
// the opening no longer matters.
test.each([
  ['what the server has not seen is what was entered', server, null, [], 700],
  ['a new transaction', server, server, [[spent('25', { currencyId: tomanCurrencyId }), null]], 400],
  ['one of dollars, at the last rate', server, server, [[spent('12.5', { currencyId: 'usd' }), null]], -7_499_350],
  ['one whose worth nobody knows', server, server, [[spent('12.5', { currencyId: 'xyz' }), null]], 650],
  ['an edit', server, server, [[spent('70'), spent('50')]], 630],
  ['a deletion', server, server, [[null, spent('50')]], 700],
  ['what the server has, though its answer was lost', server, server, [[spent('50'), spent('50')]], 650],
  ['a transfer into the account', server, server, [[transfer('b', 'a'), null]], 657],
  ['one from before the opening balance', server, server, [[spent('50', { tarikh: '2026-02-01' }), null]], 650],
  ['one from before the correction', corrected, corrected, [[spent('50', { tarikh: day(2) }), null]], 650],
  ['another opening balance', { ...server, mojodiAvaliye: '1000' }, server, [], 950],
  ['one of a later day', { ...server, mojodiAvaliyeTarikh: day(4) }, server, [], 680],
  ['one of a corrected account', { ...corrected, mojodiAvaliye: '1000' }, corrected, [], 650],
] as const)('%s', (_what, account, known, changes, balance) => {
  const waiting = changes.map(([here, server]) => ({ here, server }));
  const transactions = () => [spent('30', { tarikh: day(2) }), spent('20')];
  expect(balanceHere(account, { server: known, waiting, transactions, rates })).toBe(balance);
});

/**
 * `mojodi` is far from 80 dollars at any likely rate, so reading the rials by mistake would show.
 */
const dollars = HesabBanki.read({
  id: 'a',
  currencyId: 'usd',
  mojodiAvaliye: '500000',
  mojodiAvaliyeArzi: '100.5',
  mojodiArzi: '80',
  mojodi: '1',
});

test.each([
  ['as the server counted them, whatever the rate', dollars, dollars, [], 80],
  ['new ones as they are', dollars, dollars, [[spent('12.5', { currencyId: 'usd' }), null]], 67.5],
  ['rials at the last rate', dollars, dollars, [[spent('600000'), null]], 79],
  ['an account that the server has not seen', dollars, null, [], 100.5],
  ['one that was known in rials', { ...server, currencyId: 'usd', mojodi: '6000000' }, server, [], 0],
] as const)('a dollar account holds dollars: %s', (_what, account, known, changes, balance) => {
  const waiting = changes.map(([here, server]) => ({ here, server }));
  expect(balanceHere(account, { server: known, waiting, transactions: () => [], rates })).toBe(balance);
});

/**
 * A function declaration, because the table above calls it while the module loads; a `const` would
 * not be ready yet.
 */
function transfer(from: string, to: string) {
  return spent('7', { transactionType: 'enteghal', hesabBankiId: from, hesabBankiMaghsadId: to });
}

test('a day means its end or its start, today means now', () => {
  // Times without a zone are read as local ones, as the days of a person are.
  const now = Date.parse('2026-03-05T10:00:00');
  expect(closingOf(new Date('2026-03-02T00:00:00'), now)).toEqual(new Date('2026-03-02T23:59:59.999'));
  expect(+closingOf(new Date('2026-03-05T00:00:00'), now)).toBe(now);
  expect(openingOf(new Date('2026-03-02T00:00:00'), now)).toEqual(new Date('2026-03-02T00:00:00'));
  expect(+openingOf(new Date('2026-03-05T00:00:00'), now)).toBe(now);
});

test('the share of all money', () => {
  // Shares are held between 0 and 1, and a total of 0 or less gives 0.
  expect([shareOf(50, 200), shareOf(-5, 100), shareOf(300, 200), shareOf(0, 0), shareOf(5, -5)]).toEqual([
    0.25, 0, 1, 0, 0,
  ]);
});
