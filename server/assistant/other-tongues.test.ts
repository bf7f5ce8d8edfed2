// New households that keep their books by typing in English and Arabic: what is prepared is of the right kind, sum, day and account.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Contract } from '#core/model/records/contract.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Talab } from '#core/model/records/talab.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { noteLanguage } from '#server/people/language.ts';
import { addPerson, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import { startServer } from '#server/testing.ts';
import { answerQuestion } from './ask.ts';
import type { Saved } from './talk.ts';

/**
 * Starts one server with an English and an Arabic household and checks what answerQuestion
 * prepares for typed sentences. The helpers build the starting records through the record types'
 * own reading and writing, and beforeAll stores them under a fixed clock. The tests then go
 * through ask, directly or by way of preparedFor, which flattens an action or a link into one
 * object to match against. The households are shared by all tests, while each conversation gets
 * its own session id.
 */
const recordOf = <T extends { readonly id: string }>(kind: string, type: RecordType<T>, held: Doc): Change => {
  const { id, ...doc } = type.toJson(type.read(held));
  return { kind, id: String(id), doc };
};
/**
 * Expected due dates are counted from this moment, 25 Dey 1405. "Next month" therefore means
 * Bahman, and its last day, the 30th, is the 2027-02-19 expected below.
 */
const now = '2027-01-15T20:00:00+03:30';
/**
 * Sums are stored in Toman, whereas the expected amounts are in Rials, ten times as much: 540k
 * Toman is 5_400_000.
 */
const spent = (id: string, description: string, mablagh: string) =>
  recordOf('transaction', Transaction, {
    ...{ id, description, mablagh, currencyId: tomanCurrencyId, transactionType: 'hazine', tarikh: now },
  });
/**
 * The person and the debt are two records joined by the id ending in "-who". The debt also carries
 * a copy of the person's name, so both places must be given the same one.
 */
const owes = (id: string, who: string) => [
  recordOf('contract', Contract, { id: `${id}-who`, firstName: who }),
  recordOf('talab', Talab, {
    ...{ id, no: 'talab', mablagh: '300000', currencyId: tomanCurrencyId },
    ...{ mokhatabId: `${id}-who`, mokhatab: { id: `${id}-who`, firstName: who } },
  }),
];

let world: Awaited<ReturnType<typeof startServer>>;
const people = new Map<string, Person>();
beforeAll(async () => {
  // Only Date is faked, so real timers keep running for the server. The clock is set before the
  // server starts and before any record is made.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(now) });
  world = await startServer();
  const { db } = world.server;
  // The person must exist before a language or records can be attached to the id. The map is keyed
  // by language, so a second household in the same language would replace the first.
  const join = (language: 'en' | 'ar', mobile: string, changes: readonly Change[]) => {
    const person = db.transaction(() => addPerson(db, mobile));
    noteLanguage(db, person.id, language);
    db.transaction(() => changeRecords(db, person.id, changes));
    people.set(language, person);
  };
  // The wording of these records matters: the sentences below refer to "groceries", "lunch",
  // "savings" and "my sister", and the expected ids are the ones given here.
  join('en', '09123334477', [
    recordOf('hesab-banki', HesabBanki, { id: 'card', name: 'Melli card', mojodiAvaliye: '20000000' }),
    recordOf('hesab-banki', HesabBanki, { id: 'savings', name: 'Savings', mojodiAvaliye: '8000000' }),
    spent('en-food', 'groceries', '450000'),
    spent('en-lunch', 'lunch at uni', '95000'),
    ...owes('en-debt', 'my sister'),
  ]);
  // The same household in Arabic, with a single account, so the rows about moving money between
  // accounts are in English only.
  join('ar', '09123334488', [
    recordOf('hesab-banki', HesabBanki, { id: 'saderat', name: 'صادرات', mojodiAvaliye: '8000000' }),
    spent('ar-food', 'خضره', '450000'),
    spent('ar-lunch', 'غدا', '95000'),
    ...owes('ar-debt', 'اختي'),
  ]);
});
afterAll(async () => {
  // The real clock comes back first, so closing the app no longer depends on the frozen date.
  vi.useRealTimers();
  await world.app.close();
});

/**
 * Raised before each new session, so that a sentence is not read in the light of what an earlier
 * test said.
 */
let conversations = 0;
/**
 * The saved list tells the assistant which turn became which record. Asking prepares an answer;
 * the tests pass such ids themselves instead of confirming anything.
 */
const ask = (language: string, question: string, sessionId: string, saved: readonly Saved[] = []) =>
  answerQuestion(world.server.db, people.get(language)!, {
    ...{ question, sessionId, saved, story: null, choice: null, clarified: null },
    subject: { scope: '', entityId: '', label: '' },
  });

/**
 * An action yields its payload, with numbers as numbers. A link yields its query, where everything
 * is text, which is why some rows expect '30000000' and others 6_000_000. An answer with neither
 * makes the test fail on the missing link.
 */
function preparedFor(language: string, question: string): Readonly<Record<string, unknown>> {
  const { action, links = [], next } = ask(language, question, String(++conversations)).answer;
  if (action) return { ...action.payload, type: action.type, next };
  // The route is relative, and URL needs some base to parse it; the host is not looked at.
  const { pathname, searchParams } = new URL(links[0]!.route, 'http://app');
  return { ...Object.fromEntries(searchParams), pathname };
}

/**
 * Half of 40 million Toman is 20 million, or 200_000_000 Rials. The English and the Arabic laptop
 * rows share it.
 */
const half = { type: 'create_transaction', kind: 'hazine', amount: 200_000_000 };
// Each row holds a language, a sentence and the fields that must come out. Sums are worked out
// from the sentence: two tickets at 300k are 600k Toman, so 6_000_000 Rials; half of a 300k lunch
// is 150k, so '1500000'. Where only a part is paid now, the amount is that part, and next may hold
// the sentence that records the rest.
test.each<readonly [string, string, Readonly<Record<string, unknown>>]>([
  ['en', 'bought a jacket on credit 3 million from the shop', { new: 'bedehi', amount: '30000000', name: 'shop' }],
  [
    'en',
    'bought a laptop for 40 million, paid half today and the rest next month',
    { ...half, description: 'laptop', next: 'laptop on credit 20,000,000 Toman until next month' },
  ],
  [
    'en',
    'laptop on credit 20,000,000 Toman until next month',
    { new: 'bedehi', amount: '200000000', due: '2027-02-19T08:30:00.000Z' },
  ],
  ['en', 'bought a desk 6m, paid 2m now, rest next month', { kind: 'hazine', amount: 20_000_000 }],
  ['en', 'bought 2 tickets 300k each', { kind: 'hazine', amount: 6_000_000 }],
  ['en', 'the groceries were 540k not 450k', { type: 'edit_transaction', id: 'en-food', amount: 5_400_000 }],
  ['en', 'change groceries to 540k', { type: 'edit_transaction', id: 'en-food', amount: 5_400_000 }],
  ['en', 'the lunch was from savings', { type: 'edit_transaction', id: 'en-lunch', accountId: 'savings' }],
  ['en', 'moved 5 million from melli card to savings', { accountId: 'card', toAccountId: 'savings' }],
  ['en', 'took 1m out of savings for rent', { kind: 'hazine', accountId: 'savings' }],
  ['en', 'the bank took 30k from savings', { kind: 'hazine', accountId: 'savings' }],
  ['en', 'birthday money 1.5m from grandma', { kind: 'daramad', amount: 15_000_000 }],
  ['en', 'bought a tv in 10 installments of 2 million', { type: 'create_installment', title: 'tv' }],
  ['en', 'my sister paid for lunch 300k, i owe her half', { new: 'bedehi', amount: '1500000' }],
  ['en', 'Reza paid my lunch 120k', { new: 'bedehi', name: 'Reza', note: 'Reza, for lunch' }],
  ['en', 'Mrs Karimi still owes me 300k for last lesson', { new: 'talab', name: 'Mrs Karimi' }],
  [
    'en',
    'sold my bike to Ali for 3m, he paid 1m now and the rest next month',
    { kind: 'daramad', amount: 10_000_000, next: 'Ali owes me 2,000,000 Toman until next month' },
  ],
  ['en', 'my sister paid back 100k', { pathname: '/app/talab/en-debt', amount: '1000000' }],
  ['ar', 'اخذت من البقال ٢٥٠ الف عالحساب', { new: 'bedehi', amount: '2500000', name: 'البقال' }],
  ['ar', 'شريت لابتوب ب ٤٠ مليون نصه دفعته اليوم ونصه الشهر الجاي', { ...half, description: 'لابتوب' }],
  ['ar', 'علي دين للدكتور ٢ مليون ونص', { new: 'bedehi', amount: '25000000', name: 'دكتور' }],
  ['ar', 'كتبت صك لورشة السياره ٧ مليون ونص لتاريخ ١٥ بهمن', { type: 'create_cheque', amount: 75_000_000 }],
  ['ar', 'اختي اخذت مني ٣٠٠ الف دين', { new: 'talab', amount: '3000000' }],
  ['ar', 'اختي دفعت الغدا ٣٠٠ الف وعلي نصه', { new: 'bedehi', amount: '1500000' }],
  ['ar', 'الخضره چانت ٥٤٠ الف مو ٤٥٠', { type: 'edit_transaction', id: 'ar-food', amount: 5_400_000 }],
  ['ar', 'الغدا چان من صادرات', { type: 'edit_transaction', id: 'ar-lunch', accountId: 'saderat' }],
  ['ar', 'اختي رجعت ١٠٠ الف', { pathname: '/app/talab/ar-debt', amount: '1000000' }],
])('%s: «%s»', (language, question, prepared) => {
  // Only the listed fields are compared, so a row may leave out whatever it does not care about.
  expect(preparedFor(language, question)).toMatchObject(prepared);
});

test.each([
  ['en', 'got a loan of 50 million, 20 installments of 3 million from 10 bahman'],
  ['ar', 'اخذت قرض ٥٠ مليون ٢٠ قسط كل قسط ٣ مليون من ١٠ بهمن'],
])('%s: the first installment is due on the day that was named', (language, question) => {
  // 10 Bahman falls on 30 January 2027, and 08:30 UTC is noon at +03:30. Counting a month from
  // today would give a different day.
  expect(preparedFor(language, question).plan).toMatchObject({ firstDueDateIso: '2027-01-30T08:30:00.000Z' });
});

test.each([
  ['en', 'taxi 60k', 'it was from melli card', 'it was yesterday'],
  ['ar', 'خبز ٥٢ الف', 'من صادرات', 'البارحة'],
])('%s: a correction that nobody confirmed leaves one record', (language, told, ...corrections) => {
  const session = String(++conversations);
  // The first sentence is treated as already written under this id, and both corrections get the
  // same list. The second follows a correction that was not saved, yet it must still edit the
  // first record rather than prepare another.
  const saved = [{ turnId: ask(language, told, session).turnId, id: 'written' }];
  for (const correction of corrections)
    expect(ask(language, correction, session, saved).answer.action).toMatchObject({
      type: 'edit_transaction',
      payload: { id: 'written' },
    });
});

test('what is put right is the thing that was named, and not what was told last', () => {
  const session = String(++conversations);
  const { turnId } = ask('en', 'moved 1 million from melli card to savings', session);
  // The only saved turn is the transfer, so falling back on the latest record would give 'moved'.
  // The lunch named in the sentence has to win.
  const { answer } = ask('en', 'the lunch was from melli card', session, [{ turnId, id: 'moved' }]);
  expect(answer.action).toMatchObject({ type: 'edit_transaction', payload: { id: 'en-lunch', accountId: 'card' } });
});
