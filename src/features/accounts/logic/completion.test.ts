/*
 * Checks that giving an older account a dated opening balance does not change what it holds today.
 * Each case computes what the account held at a moment, lets `openingBalanceFor` turn that into an
 * opening balance, and compares the balances before and after. The moments lie before, between and
 * after the transactions, because an account that was empty at the moment takes another path than
 * one that held something.
 */
import { expect, test } from 'vitest';
import { balanceOf } from '#core/model/account-balance.ts';
import { CurrencyRates } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { movedFrom } from './balance.ts';
import { openingBalanceFor } from './completion.ts';

const rates = new CurrencyRates();
/**
 * Takes a single digit, as the zero before it is fixed.
 */
const day = (number: number) => `2026-03-0${number}T12:00:00.000Z`;
const moved = (number: number, transactionType: string, mablagh: string) =>
  Transaction.read({ id: `${number}`, transactionType, hesabBankiId: 'a', tarikh: day(number), mablagh });

test.each([
  ['that was emptied', [moved(1, 'hazine', '600'), moved(2, 'hazine', '400')]],
  ['that holds something', [moved(1, 'hazine', '600'), moved(4, 'daramad', '50')]],
  ['without transactions', []],
])('an older account %s holds after its completion what it held before', (_which, transactions) => {
  const account = HesabBanki.read({ id: 'a', mojodiAvaliye: '1000' });
  const balance = (held: HesabBanki) =>
    balanceOf(held, undefined, (date) => movedFrom(account, date, transactions, rates));
  for (const moment of [day(1), day(3), day(5)]) {
    // Goes back from today's balance by what has moved since. In the second case the account holds
    // 1000 − 600 + 50 = 450 today, so on day 3 it held 450 − 50 = 400. In the first case it held 0
    // on day 3, and the opening balance becomes the 1000 from which the expenses were paid.
    const held = balance(account) - movedFrom(account, moment, transactions, rates);
    const completed = { ...account, ...openingBalanceFor(account, held, moment, transactions, rates) };
    expect(balance(completed), moment).toBe(balance(account));
  }
});
