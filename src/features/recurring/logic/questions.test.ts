/*
 * Checks when a manual payment is matched with a recorded transaction, and which of the two
 * questions is then asked. The rule runs monthly and `now` is fixed at noon two days after its due
 * date.
 */
import { expect, test } from 'vitest';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { awaitedPayment, chooseRecurringQuestion, stillPayingKey } from './questions.ts';

const now = new Date('2025-05-10T12:00');
const rule = (more: object = {}) =>
  RecurringTransaction.read({
    id: 'rent',
    startDate: '2025-01-09T09:00',
    nextRunAt: '2025-05-08T09:00',
    mablagh: '1000000',
    hesabBankiId: 'card',
    confirmMode: 'manual',
    ...more,
  });
// Each case after the first changes one thing that ends the search: the rule records itself, has
// no fixed amount, is a transfer, is not due yet or is paused.
test.each([
  [{}, true],
  [{ confirmMode: 'auto' }, false],
  [{ amountMode: 'variable' }, false],
  [{ transactionType: 'enteghal' }, false],
  [{ nextRunAt: '2025-05-11' }, false],
  [{ active: false }, false],
])('with %o a recorded payment is looked for: %s', (more, isAwaited) => {
  expect(awaitedPayment(rule(more), now) !== undefined).toBe(isAwaited);
});

test('two payments that passed raise the question whether there are any; its answer holds for that due date', () => {
  // Due since April, so two payments have passed by `now`. Hiding the question for April leaves
  // the match; a rule due since March has another key and is asked again.
  const twice = rule({ nextRunAt: '2025-04-09T09:00' });
  const ask = (asked: RecurringTransaction, hidden = '') =>
    chooseRecurringQuestion(asked, true, (question) => question === hidden, now);
  expect(ask(rule())).toBe('match');
  expect(ask(twice)).toBe('stillPaying');
  expect(ask(twice, stillPayingKey(twice))).toBe('match');
  expect(ask({ ...twice, nextRunAt: '2025-03-09T09:00' }, stillPayingKey(twice))).toBe('stillPaying');
  expect(chooseRecurringQuestion(rule(), false, () => false, now)).toBeUndefined();
});
