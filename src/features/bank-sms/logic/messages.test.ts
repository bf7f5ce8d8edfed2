/*
 * Pins down the rules by which bank messages become movements on accounts: who wrote them, which
 * repeat another, what balances prove, which two form a transfer and who writes like an unlinked
 * bank. Some tests send raw texts through `linksOf` and `accountMessages`; others build finished
 * messages from a short text of account, signed amount and time, with `otp` for a one-time
 * password, and hand them straight to the function in question.
 */
import { expect, test } from 'vitest';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { accountMessages, linksOf, readingOf } from './account-messages.ts';
import { repeatedKeys } from './repeated.ts';
import { latestBalanceOf, openingBalanceOf } from './review.ts';
import { areSameSender } from './senders.ts';
import { readStatements } from './statements.ts';
import { at, messageOf } from './testing.ts';
import { findTransfers } from './transfers.ts';
import { findUnknownSenders } from './unknown-senders.ts';

// Country prefix, Persian digits, case, spaces and hyphens make no difference. Sharing the digits
// 24 does not make two names the same, and two empty addresses do not match either.
test.each([
  ['+98 912 345 6789', '0912-345 6789', true],
  ['00989123456789', '۰۹۱۲۳۴۵۶۷۸۹', true],
  ['BANK-X', 'bankx', true],
  ['700 717', '700717', true],
  ['BANK24', 'Shop24', false],
  ['', '', false],
])('%s and %s', (one, other, isSame) => {
  expect(areSameSender(one, other)).toBe(isSame);
});

/**
 * Only `b` reads one-time passwords, so the same password text can be tried on both accounts.
 */
const accounts = new Map(
  [{ id: 'a' }, { id: 'b', parseOtpSms: true }].map((account) => [account.id, readingOf(HesabBanki.read(account))]),
);
const sender = (hesabBankiId: string, address: string, more = {}) =>
  SmsSender.read({ id: address, hesabBankiId, sender: address, ...more });
/**
 * The id joins address and time, which is why expected keys look like `a|bank-x10:00`. Two
 * messages from one address need different times.
 */
const phoneMessage = (address: string, body: string, time = '10:00', type = 1) => ({
  id: `${address}${time}`,
  address,
  body,
  date: at(time),
  type,
});

test('messages belong to the account whose sender wrote them, since it was linked', () => {
  // Two of the four links survive: `Off` is inactive, and `gone` has no reading in `accounts`.
  const links = linksOf(
    [sender('a', 'BankX'), sender('b', '700717'), sender('a', 'Off', { isActive: false }), sender('gone', 'Lost')],
    accounts,
    () => at('09:00'),
  );
  const otp = 'خرید\nرمز پویا: 482913\nمبلغ: 1,200,000 ریال';
  // The second text is a minute older than the link, the third has type 2 and was sent by the
  // person. The password is dropped for `a` and kept for `b`, and the advert stays, but as
  // doubtful.
  const { messages: found } = accountMessages(
    [
      phoneMessage('bank-x', 'برداشت 150,000 مانده 9,000,000'),
      phoneMessage('bank-x', 'برداشت 150,000', '08:59'),
      phoneMessage('bank-x', 'برداشت 150,000', '11:00', 2),
      phoneMessage('bank-x', otp, '12:00'),
      phoneMessage('0700717', otp, '12:00'),
      phoneMessage('Off', 'برداشت 150,000'),
      phoneMessage('Lost', 'برداشت 150,000'),
      phoneMessage('bank-x', 'با خرید 500,000 ریال تخفیف بگیرید', '13:00'),
    ],
    links,
  );
  expect(found.map(({ key, isDoubtful }) => `${key}${isDoubtful ? ' doubtful' : ''}`)).toEqual([
    'a|bank-x10:00',
    'b|070071712:00',
    'a|bank-x13:00 doubtful',
  ]);
});

// The last two columns are the keys already recorded and the times that must be hidden. A receipt
// five minutes later replaces its password, unless the password is recorded: then the receipt is
// hidden instead. One password never hides two receipts, and one 21 minutes older than the receipt
// is left alone.
test.each([
  [
    'asked for three times',
    ['a -5 10:00 otp', 'a -5 10:15 otp', 'a -5 10:30 otp', 'a -5 11:00 otp'],
    [],
    ['10:15', '10:30'],
  ],
  ['confirmed by the bank', ['a -5 10:00 otp', 'a -5 10:05'], [], ['10:00']],
  ['recorded before the bank confirmed it', ['a -5 10:00 otp', 'a -5 10:05'], ['a|10:00'], ['10:05']],
  ['two purchases, one password', ['a -5 10:00 otp', 'a -5 10:05', 'a -5 10:02'], [], ['10:00']],
  ['another account, another amount, too late', ['a -5 10:00 otp', 'b -5 10:05', 'a -6 10:05', 'a -5 10:21'], [], []],
])('a one-time password, %s', (_, texts, recorded, hidden) => {
  const keys = repeatedKeys(
    texts.map((text) => messageOf(text)),
    new Set(recorded),
  );
  expect([...keys]).toEqual(hidden.map((time) => `a|${time}`));
});

// The copy at 10:02 has the same text and balance as the one at 10:00, so one of them goes: the
// later, unless that is the recorded one. The pair without a balance stays whole, since nothing
// shows that it is one movement, and so does the like text two hours later.
test('a receipt that was delivered twice is one, unless the account held something else after each', () => {
  const receipt = (time: string, more = {}) => messageOf(`a -5 ${time}`, { balance: 70, body: 'same', ...more });
  const other = receipt('10:03', { balance: 65, body: 'other' });
  const unclear = ['10:04', '10:05'].map((time) => receipt(time, { balance: null, body: 'no balance' }));
  const messages = [receipt('10:00'), receipt('10:02'), other, ...unclear, receipt('12:00')];
  expect([...repeatedKeys(messages)]).toEqual(['a|10:02']);
  expect([...repeatedKeys(messages, new Set(['a|10:02']))]).toEqual(['a|10:00']);
});

// The account held 2000 before. A balance of 1700 proves -300, even against a word that says
// deposit; 1695 proves -305 with the fee of 5; 1600 proves nothing. The advert fits too, as 2000 +
// 58,000 = 60,000, yet must stay unproven.
test.each([
  ['what the words leave open', 'a -300 10:05', { balance: 1700, isCertain: false }, '-300 certain'],
  ['with what the bank took besides', 'a -300 10:05', { balance: 1695, fee: 5 }, '-305 certain'],
  ['though the words say the other way', 'a 300 10:05', { balance: 1700 }, '-300 certain'],
  [
    'in dollars',
    'a -300 10:05',
    { balance: null, isCertain: false, foreign: { currencyId: 'usd', amount: 1.1, balance: 18.9 } },
    '-300 certain',
  ],
  ['not where the balance says something else', 'a -300 10:05', { balance: 1600, isCertain: false }, '-300'],
  [
    'not an advert with its round sums',
    'a 58000 10:05',
    { balance: 60_000, isDoubtful: true, isCertain: false },
    '58000',
  ],
])('the balances prove a movement: %s', (_, text, more, proven) => {
  const before = messageOf('a 2000 10:00', { balance: 2000 });
  const [, message] = readStatements([before, messageOf(text, more)]).messages;
  const amount = message!.direction === 'hazine' ? -message!.amount : message!.amount;
  expect(`${amount}${message!.isCertain ? ' certain' : ''}`).toBe(proven);
});

// Here the proof comes from the message after it: 2000 - 300 = 1700 fits, while 2000 - 250 = 1750
// does not. The amount of 500 stays as it was read in each case.
test.each([
  ['clear words', {}, 300, true],
  ['a word of doubt', { isClear: false }, 300, false],
  ['another balance than the next one began from', {}, 250, false],
])('the first message of an account has no balance before it: %s', (_, more, next, isCertain) => {
  const first = messageOf('a -500 10:00', { balance: 2000, isCertain: false, ...more });
  const [proven] = readStatements([first, messageOf(`a -${next} 10:05`, { balance: 1700 })]).messages;
  expect(proven).toMatchObject({ amount: 500, isCertain });
});

// The window includes its end: ten minutes apart is a pair, eleven is not. With two like deposits,
// the one after two minutes wins over the one after nine.
test.each([
  ['within the window', ['a -12 10:00', 'b 12 10:10'], ['a→b']],
  ['too late', ['a -12 10:00', 'b 12 10:11'], []],
  [
    'another amount, the same account, only a password',
    ['a -12 10:00', 'b 13 10:01', 'a 12 10:02', 'b -13 10:00 otp'],
    [],
  ],
  ['the closer one', ['a -12 10:00', 'b 12 10:09', 'c 12 10:02'], ['a→c']],
])('a transfer: %s', (_, texts, pairs) => {
  const found = findTransfers(
    texts.map((text) => messageOf(text)),
    10,
  );
  expect(found.map(({ withdrawal, deposit }) => `${withdrawal.accountId}→${deposit.accountId}`)).toEqual(pairs);
});

test('the opening balance is what the first messages leave when they are taken back', () => {
  const messages = [
    messageOf('a -100 12:00', { balance: 50 }),
    messageOf('a 30 11:00', { balance: 900 }),
    messageOf('a -200 10:00'),
  ];
  // Counted back from the earliest balance that is stated, not the latest: 900 - 30 = 870 before
  // 11:00, and 870 + 200 = 1070 before 10:00.
  expect(openingBalanceOf(messages)).toMatchObject({ amount: 1070, at: at('10:00') });
  expect(latestBalanceOf(messages)).toMatchObject({ amount: 50, at: at('12:00') });
  // No message states a balance, so there is nothing to count back from.
  expect(openingBalanceOf([messages[2]!])).toBeUndefined();
});

test('an unknown sender counts when it writes like a bank', () => {
  const receipt = 'برداشت از حساب 1234 مبلغ 150,000 مانده 2,000,000';
  const messages = [
    phoneMessage('BANK24', receipt),
    phoneMessage('New', receipt),
    phoneMessage('New', 'سلام', '11:00'),
    phoneMessage('Friend', 'واریز 500,000 تومان یادت نره'),
    phoneMessage('Shop24', 'خرید 500,000 تخفیف کارت 6104****1234'),
    phoneMessage('Abroad', 'Withdrawal USD 25.50\nBalance USD 1,200.75'),
  ];
  const found = findUnknownSenders(messages, ['bank24']);
  // The greeting from `New` is neither counted nor shown, though it came later. The array must
  // match in length, so the linked `bank24`, the friend and the shop have to be absent.
  expect(found).toMatchObject([{ address: 'New', count: 1, isDecisive: true, body: receipt }, { address: 'Abroad' }]);
});
