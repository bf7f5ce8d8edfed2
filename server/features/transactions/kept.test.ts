/*
 * Compares what is answered from the kept list with what the database gives when read directly.
 * The list is filled once, then each kind of change is written and both answers have to agree. At
 * the end a transaction is rolled back, to show that its record does not linger in the list.
 */
import { expect, test } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { openDatabase } from '#server/store/database.ts';
import { writeRecord } from '#server/store/records.ts';
import { keepTransactions } from './kept.ts';
import { transactionsBetween } from './transactions.ts';

test('what is kept of a large household follows each change, and nothing that was undone', async () => {
  const db = openDatabase();
  const at = (hour: number) => new Date(Date.UTC(2025, 0, 1, hour)).toISOString();
  const write = (id: number, doc: Doc, deleted = false) =>
    writeRecord(db, 'home', 'transaction', String(id), { doc, deleted });
  db.transaction(() => {
    // 5200 is above the 5000 from which a household is kept at all. Id and hour are the same
    // number here, so record 3000 lies at hour 3000.
    for (let hour = 0; hour < 5200; hour++) write(hour, { mablagh: '1', tarikh: at(hour) });
  });
  await keepTransactions(db, 'home');
  const read = () => transactionsBetween(db, 'home', at(5), at(6000));
  // Compares identity, not content: reading from the table would build new objects each time, so
  // this holds only when the kept list answers.
  expect(read()[7]).toBe(read()[7]);

  /** Inside a transaction everything is read anew. */
  const expectAll = () => expect(read()).toEqual(db.transaction(read));
  const changes = [
    () => write(5199, { mablagh: '2', tarikh: at(5199) }),
    () => write(5198, { mablagh: '1', tarikh: at(2000.5) }),
    () => write(3000, {}, true),
    () => write(9000, { mablagh: '3', tarikh: at(3000) }),
    () => write(4, { mablagh: '4', tarikh: null }),
    () =>
      db.transaction(() => {
        // 150 changes are more than the 100 that are exchanged one by one, so the kept list is
        // dropped and the next read goes to the table.
        for (let id = 100; id < 250; id++) write(id, { mablagh: '5', tarikh: at(id) });
      }),
  ];
  for (const change of changes) {
    change();
    expectAll();
  }
  await keepTransactions(db, 'home');
  const undone = () =>
    db.transaction(() => {
      // Visible inside the transaction, because reads there pass the kept list by.
      write(9001, { mablagh: '9', tarikh: at(10) });
      expect(read().some(({ id }) => id === '9001')).toBe(true);
      throw new Error('undone');
    });
  expect(undone).toThrow('undone');
  // A further write makes the list take in changes again after the rollback; 9001 must not come
  // back with them.
  write(9002, { mablagh: '1', tarikh: at(11) });
  expectAll();
  db.close();
});
