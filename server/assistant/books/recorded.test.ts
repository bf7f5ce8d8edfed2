/*
 * Fills one person's books with years of expenses, reads their meanings twice to see the same
 * result handed back, then adds a debt record and expects the changed meaning on the next read.
 */
import { expect, test } from 'vitest';
import { dayMs } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { basisOf } from '#server/features/plan/basis.ts';
import { keepTransactions } from '#server/features/transactions/kept.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeRecord } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { recorded } from './recorded.ts';

test('what years of transactions mean is worked out once, and anew when another record tells more of one', async () => {
  const { app, server, register } = await startServer();
  const { db } = server;
  const mobile = '09121110099';
  await register(mobile);
  const person = findPersonByMobile(db, mobile)!;
  db.transaction(() => {
    for (let day = 0; day < 5100; day++) {
      // Four a day: 5100 entries reach back almost 1275 days, and entry 4000 lies 1000 days ago.
      const tarikh = new Date(Date.now() - (day * dayMs) / 4).toISOString();
      const doc = { mablagh: '1000', currencyId: tomanCurrencyId, transactionType: 'hazine', tarikh };
      writeRecord(db, person.id, 'transaction', `${day}`, { doc });
    }
  });
  await keepTransactions(db, person.id);
  const read = () => recorded(basisOf(db, person), { from: new Date(0), to: new Date() }).movements;
  const before = read();
  expect(before.get('4000')).toMatchObject([{ meaning: 'consumption' }]);
  // Identity is compared, so a map worked out again would fail even with equal contents.
  expect(read()).toBe(before);

  // The transaction itself stays untouched, so comparing transactions alone would still give
  // consumption.
  writeRecord(db, person.id, 'talab', 'lent', { doc: { transactionId: '4000', mablagh: '1000' } });
  expect(read().get('4000')).toMatchObject([{ meaning: 'debtMove' }]);
  await app.close();
});
