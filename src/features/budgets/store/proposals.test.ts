/*
 * Carries out proposals of the assistant against a server started for the test and reads the caps
 * back from it. The app store sends through the same device that the test reads with, so both see
 * the same budgets. The setup has to finish first, as `carryOut` takes its client and currency
 * from the store.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { apiClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { startServer } from '#server/testing.ts';
import { carryOut } from './proposals.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110071');
  await device.push('create', 'transaction-category', 'food', { name: 'Food', type: 'hazine' });
  // The store has to be started with its overrides before `appStore()` is used below. The casts
  // let objects through that have just the few members given here.
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, { saveUser() {} } as unknown as TokenStore),
  ]);
  appStore().set(apiClientProvider, clientTo(device.send));
  const user = { userId: 'sara', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
});
afterAll(() => world.app.close());

const month = yearMonthOf(Date.now());
const capsIn = async ({ year, month: own }: YearMonth) =>
  (await device.send(`/transaction-budget?shamsiYear=${year}&shamsiMonth=${own}&paging=false`)).data.map(
    ({ budget }: { budget: { amount: number } }) => budget.amount,
  );
/**
 * `newId` reaches the server only when a budget is created, as its `opId`; a change to a held
 * budget goes without it.
 */
const propose = (newId: string, payload: object) =>
  carryOut({ type: 'create_budget', newId, answeredAt: Date.now(), payload: { categoryId: 'food', ...payload } });

test('a category keeps one budget: another limit holds from its month on, and a second tap changes nothing', async () => {
  expect(await propose('first', { amount: 50_000_000 })).toBe('done');
  // The first proposal names no month and so begins with the present one. This one names the next
  // month, where `findBudget` should meet the budget already held, so that `carryOut` schedules a
  // new cap from there on instead of creating a second budget.
  const later = { amount: 80_000_000, effectiveFromYm: ymOf(addMonths(month, 1)) };
  expect(await propose('second', later)).toBe('done');
  expect(await propose('second', later)).toBe('done');
  const [now, next] = [await capsIn(month), await capsIn(addMonths(month, 1))];
  expect(now).toHaveLength(1);
  // The caps are compared as a ratio, 80 to 50 million or 1.6, because `carryOut` converts the
  // proposed rials into the currency of the budget.
  expect([next[0] / now[0], next.length]).toEqual([1.6, 1]);
});
