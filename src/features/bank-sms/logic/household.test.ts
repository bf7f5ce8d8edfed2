/*
 * Plays a demo household through the whole path from phone messages to ledger. The clock is set
 * first, then the server provides the family; its accounts and senders become links,
 * `accountMessages` turns the texts into statements, and `ledgerOf` sets their lines against the
 * stored transactions. What no transaction holds is compared with fixed amounts, so the result
 * hangs on the date chosen at the start.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { CurrencyRates } from '#core/model/money.ts';
import type { RecordType } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { ledgerOf } from '#core/model/statement/ledger.ts';
import { messagesOfHousehold } from '#server/demo/bank-messages.ts';
import { provideFamily } from '#server/demo/households.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { accountMessages, linksOf, readingOf } from './account-messages.ts';

test('three months of a household’s messages bring what nobody wrote down, and nothing else', async () => {
  // What the household has, and so what its bank says, depends on the day.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00:00+03:30') });
  // Only `Date` is faked, so real timers still run while the server works. The clock is given back
  // even when the test fails.
  onTestFinished(() => void vi.useRealTimers());
  const { app, server } = await startServer();
  const { db } = server;
  const owner = findPersonByMobile(db, provideFamily(db))!.id;
  // The id is spread last, so the record's own id wins over one inside the document.
  const records = <T>(kind: string, type: RecordType<T>) =>
    listRecords(db, owner, kind).map(({ id, doc }) => type.read({ ...doc, id }));
  const accounts = new Map(records('hesab-banki', HesabBanki).map((account) => [account.id, readingOf(account)]));
  // The index gives each message an id of its own, which `accountMessages` needs to find it again;
  // type 1 keeps it from being skipped as sent by the person.
  const messages = messagesOfHousehold(db, owner).map(({ address, body, date }, index) => ({
    id: `${index}`,
    address,
    body,
    date: Date.parse(date),
    type: 1,
  }));
  // Without a third argument to `linksOf`, `since` is 0 and no message is too early.
  const { messages: told, statements } = accountMessages(messages, linksOf(records('sms-sender', SmsSender), accounts));
  const rules = new Set(records('recurring-transaction', RecurringTransaction).map(({ id }) => id));
  const ledger = ledgerOf({
    now: Date.now(),
    transactions: transactionsBetween(db, owner, Date.now() - 95 * 86_400_000, Date.now()),
    lines: [...statements.values()].flatMap(({ lines }) => lines),
    told: new Map(),
    since: Number.POSITIVE_INFINITY,
    accounts: new Map(records('hesab-banki', HesabBanki).map((account) => [account.id, account])),
    rates: new CurrencyRates(),
    minutes: 10,
    apart: new Set(),
    isGap: () => false,
    isUntouched: () => true,
    // A transaction has a due only if its rule is among the household's records.
    dueOf: ({ recurringTransactionId }) => (rules.has(recurringTransactionId ?? '') ? 'rule' : undefined),
    isForeseen: () => false,
    isAwaited: () => false,
    isFiled: () => true,
  });
  // Lines without a holder are those that no transaction accounts for, the newest first.
  const found = ledger.books.lines.filter(({ id }) => !ledger.holders.has(id)).toSorted((a, b) => b.at - a.at);
  await app.close();
  expect(told.length).toBeGreaterThan(150);
  // Signed amounts: four withdrawals and one deposit of 3,502,200.
  expect(found.map(({ amount }) => amount)).toEqual([-1_857_700, -4_203_300, -961_100, 3_502_200, -2_704_400]);
});
