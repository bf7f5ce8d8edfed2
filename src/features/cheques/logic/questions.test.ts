/*
 * Checks which question an open cheque raises, when it looks for a transaction, and what it adds
 * to the dues. The cases differ in due date, status, account and hidden questions, while today is
 * fixed and the id is the same throughout. That shared id matters, because the keys of hidden
 * questions are built from it.
 */
import { expect, test } from 'vitest';
import { awaitedCashing } from '#core/model/cheques.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { Chek } from '#core/model/records/chek.ts';
import { duesOfCheque } from './dues.ts';
import { accountKey, chooseChequeQuestion, overdueChequeKey } from './questions.ts';

const today = jalaliToDate(1405, 10, 9);
const cheque = (day: number, more: object = {}) =>
  Chek.read({ id: 'c', mablagh: '7', tarikhSarRasid: jalaliToDate(1405, 10, day).toISOString(), ...more });
const late = cheque(1);

// The columns are the cheque, whether a transaction matches, the hidden keys and the question
// expected. The key of the overdue question holds the due date, so moving the cheque from day 1 to
// day 8 asks again. The account key holds only the id, so hiding it for one date hides it for
// another.
test.each<[string, Chek, boolean, readonly string[], string | undefined]>([
  ['late', late, true, [], 'overdue'],
  ['late and put off', late, true, [overdueChequeKey(late)], 'cleared'],
  ['late, put off and without a match', late, false, [overdueChequeKey(late)], 'account'],
  ['late with a new date', cheque(8), false, [overdueChequeKey(late)], 'overdue'],
  ['still to come, with a match', cheque(20), true, [], 'cleared'],
  ['on an account', cheque(20, { hesabBankiId: 'card' }), false, [], undefined],
  ['whose account nobody wants to tell', cheque(20), false, [accountKey(late)], undefined],
  ['bounced', cheque(1, { vaziat: 'bargashti' }), true, [], undefined],
])('a cheque that is %s', (_case, one, hasMatch, hidden, question) => {
  expect(chooseChequeQuestion(one, hasMatch, (key) => hidden.includes(key), today)).toBe(question);
});

test('only an open cheque with an account and without a transaction looks for one', () => {
  // It has no account, so there is nowhere to look.
  expect(awaitedCashing(late)).toBeUndefined();
  expect(awaitedCashing(cheque(1, { hesabBankiId: 'card', transactionId: 't' }))).toBeUndefined();
  const received = cheque(1, { hesabBankiId: 'card', chekType: 'daryafti' });
  expect(awaitedCashing(received)).toMatchObject({ transactionType: 'daramad', amount: 7, accountId: 'card' });
});

test('an open cheque is a due, whose money goes the right way', () => {
  expect(duesOfCheque(late)).toMatchObject([{ kind: 'chek', id: 'c', amount: 7, flow: 'out', opens: '/app/chek/c' }]);
  expect(duesOfCheque(cheque(1, { chekType: 'daryafti' }))[0]!.flow).toBe('in');
  // A cancelled cheque counts as settled and yields an empty list, not undefined, which flatMap
  // relies on.
  expect(duesOfCheque(cheque(1, { vaziat: 'batel' }))).toEqual([]);
});
