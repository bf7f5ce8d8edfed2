/*
 * The demo households are built up to the present moment, so these tests pin the clock and play a
 * later start by moving it and calling provideFamily again, which goes on from the progress
 * written last time. All tests share one server and database. The family has one fixed number, so
 * the second test continues the first one's family and the dates must move forward down the page.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { givenName, recordedName } from '#core/model/given-names.ts';
import { changesOfPayment } from '#server/features/installments/installments.ts';
import { addPerson, findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { provideCrowd, provideFamily } from './households.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());
afterEach(() => vi.useRealTimers());

/**
 * Only Date is faked, so real timers keep running for the server.
 */
const at = (time: string) => vi.useFakeTimers({ toFake: ['Date'], now: new Date(time) });
const recordsOf = (mobile: string, kind: string) =>
  listRecords(world.server.db, findPersonByMobile(world.server.db, mobile)!.id, kind);

test('the family lives up to today, goes on at the next start and keeps what somebody changed', () => {
  const { db } = world.server;
  at('2026-02-10T12:00:00Z');
  const mobile = provideFamily(db);
  const first = recordsOf(mobile, 'transaction');
  const newest = first
    .map(({ doc }) => doc.tarikh as string)
    .sort()
    .at(-1)!;
  // ISO times compare as text, and a bare date sorts before any time on that day: the newest
  // payment lies between the start of 9 February and noon on the 10th.
  expect(newest > '2026-02-09' && newest <= '2026-02-10T12:00:00.000Z').toBe(true);
  for (const { doc } of recordsOf(mobile, 'hesab-banki')) expect(Number(doc.mojodi)).toBeGreaterThanOrEqual(0);

  const owner = findPersonByMobile(db, mobile)!.id;
  const [edited, deleted] = first;
  const [rent] = recordsOf(mobile, 'recurring-transaction');
  // The edits need a later moment than the start, because provideFamily knows a rule was taken
  // over when its change time differs from the one in moved.
  at('2026-02-11T12:00:00Z');
  changeRecords(db, owner, [
    { kind: 'transaction', id: edited!.id, doc: { ...edited!.doc, description: 'mine' } },
    { kind: 'transaction', id: deleted!.id, doc: null },
    { kind: 'recurring-transaction', id: rent!.id, doc: { ...rent!.doc, title: 'mine' } },
  ]);
  // The first start drops the edited rule from moved; the second shows that it stays dropped.
  for (const start of ['2026-03-09T12:00:00Z', '2026-03-10T12:00:00Z']) {
    at(start);
    provideFamily(db);
  }
  const later = new Map(recordsOf(mobile, 'transaction').map((record) => [record.id, record.doc]));
  expect(later.size).toBeGreaterThan(first.length + 30);
  expect(later.get(edited!.id)).toMatchObject({ description: 'mine' });
  expect(later.has(deleted!.id)).toBe(false);
  const rules = recordsOf(mobile, 'recurring-transaction');
  expect(rules.filter(({ doc }) => doc.title === 'mine')).toHaveLength(1);
  // The edited rule no longer moves on, hence one fewer.
  expect(rules.filter(({ doc }) => (doc.nextRunAt as string) > '2026-03-10')).toHaveLength(rules.length - 1);
});

test('the family goes on paying its loan until somebody else paid on it', () => {
  const { db } = world.server;
  at('2026-04-10T12:00:00Z');
  const mobile = provideFamily(db);
  const owner = findPersonByMobile(db, mobile)!.id;
  const carLoan = () => recordsOf(mobile, 'aghsat').find(({ doc }) => doc.title === 'وام خودرو')!;
  const paid = () => carLoan().doc.tedadAghsatPardakhtShode as number;
  const before = paid();
  at('2026-05-10T12:00:00Z');
  provideFamily(db);
  expect(paid()).toBe(before + 1);

  const today = new Date().toISOString();
  const payment = { id: 'mine', amount: 5, tarikhPardakht: today, makesTransaction: false };
  const changes = changesOfPayment(db, owner, carLoan(), { ...payment, accountId: null, categoryId: null });
  // The loan is compared by updatedAt, so this payment must not share its moment with the family's
  // last one.
  at('2026-05-11T12:00:00Z');
  changeRecords(db, owner, changes);
  for (const start of ['2026-05-12T12:00:00Z', '2026-08-10T12:00:00Z']) {
    at(start);
    provideFamily(db);
  }
  // One payment by the family and one by hand; the later starts add none.
  expect(carLoan().doc.items).toHaveLength(before + 2);
});

test('a crowd has exactly as many transactions as asked for, also when somebody signed in there before', () => {
  // 500 padded to seven digits gives this number. Its owner has no demo setting, so provideCrowd
  // doesn't return early.
  addPerson(world.server.db, '09120000500');
  expect(recordsOf(provideCrowd(world.server.db, 500), 'transaction')).toHaveLength(500);
});

test('what a new household finds has a name in each language, which means the same everywhere', () => {
  const { db } = world.server;
  addPerson(db, '09120000111');
  const kinds = ['transaction-category', 'hesab-banki'];
  const given = kinds.flatMap((kind) =>
    recordsOf('09120000111', kind).map(({ doc }) => [kind, String(doc.name)] as const),
  );
  expect(given.length).toBeGreaterThan(40);
  for (const [kind, name] of given) {
    expect(givenName(kind, name, 'en')).toMatch(/^[A-Z][a-zé ]+$/);
    for (const language of ['en', 'ar'] as const) {
      // Two names of a kind sharing a translation would fail here, since only one can be found
      // back.
      expect(recordedName(kind, givenName(kind, name, language))).toBe(name);
    }
  }
});
