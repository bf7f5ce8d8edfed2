// Whatever a household records, changes and deletes, with and without a network: what do its accounts hold?
import { beforeEach, expect, test, vi } from 'vitest';
import { balanceEffectOf, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, renewAppStore } from '#core/state/app-store.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, syncFresh } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing.ts';
import { startServer } from '#server/testing.ts';
import { accountBalancesProvider } from './balances.ts';

vi.mock('#core/network/index.ts', async (original) => {
  const { atom } = await import('jotai');
  return { ...(await original<object>()), apiClientProvider: atom(undefined) };
});

const mobile = '09121110050';
const opening = { card: 12_345, wallet: 0, savings: 900_000 };
const names = Object.keys(opening) as (keyof typeof opening)[];

let otherPhone: Awaited<ReturnType<Awaited<ReturnType<typeof startServer>>['device']>>;

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  renewAppStore();
  const { app, device } = await startServer();
  otherPhone = await device(mobile);
  appStore().set(apiClientProvider as never, clientTo(otherPhone.send) as never);
  const user = { userId: 'me', firstName: '', lastName: null, mobile, hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  const account = (id: keyof typeof opening) => HesabBanki.read({ id, name: id, mojodiAvaliye: String(opening[id]) });
  await collections['hesab-banki'].create(...names.map(account));
  await syncFresh();
  // The first look begins to read the lists.
  appStore().get(accountBalancesProvider);
  return () => {
    phone.online = undefined;
    return app.close();
  };
});

test.each([1, 2, 3, 4, 5, 6])(
  'after the household’s history no. %d every balance is right to the rial',
  async (seed) => {
    let state = seed * 7919;
    const upTo = (count: number) => {
      state = (state * 48_271) % 2_147_483_647;
      return state % count;
    };
    const oneOf = <T>(items: readonly T[]) => items[upTo(items.length)]!;
    const record = (id: string) =>
      Transaction.read({
        id,
        transactionType: oneOf(['hazine', 'daramad', 'enteghal']),
        mablagh: String(upTo(1e7)),
        currencyId: oneOf([rialCurrencyId, tomanCurrencyId]),
        hesabBankiId: oneOf(names),
        hesabBankiMaghsadId: oneOf(names),
        tarikh: '2026-01-01T09:00:00Z',
      });

    const recorded = new Map<string, Transaction>();
    /** An edit of what the server has counts once it is there; everything else counts at once. */
    const counted = new Map<string, Transaction>();
    let sent = new Set<string>();
    for (let step = 0; step < 50; step++) {
      const id = oneOf([...recorded.keys(), `new ${step}`]);
      const chance = upTo(10);
      if (!recorded.has(id) || chance < 3) {
        const transaction = record(id);
        await collections.transaction[recorded.has(id) ? 'save' : 'create'](transaction);
        recorded.set(id, transaction);
        if (!sent.has(id)) counted.set(id, transaction);
      } else if (chance < 6) {
        await collections.transaction.remove(id);
        recorded.delete(id);
        counted.delete(id);
      } else if (chance < 8) {
        phone.online = oneOf([false, undefined]);
      } else if (!(await syncFresh()).pushError) {
        sent = new Set(recorded.keys());
        for (const [key, transaction] of recorded) counted.set(key, transaction);
      }
      await new Promise((resolve) => setTimeout(resolve));
      const balances = appStore().get(accountBalancesProvider);
      const moved = (account: string) =>
        [...counted.values()].reduce((sum, transaction) => sum + balanceEffectOf(transaction, account), 0);
      expect(Object.fromEntries(names.map((name) => [name, balances.get(name)])), `step ${step}`).toEqual(
        Object.fromEntries(names.map((name) => [name, opening[name] + moved(name)])),
      );
    }
  },
);

test('an account that another phone just paid from cannot be deleted away under the payment', async () => {
  const tarikh = '2026-01-01T09:00:00Z';
  await otherPhone.push('create', 'transaction', 'taxi', { mablagh: '45', hesabBankiId: 'card', tarikh });
  await collections['hesab-banki'].remove('card');
  expect(appStore().get(accountBalancesProvider).has('card')).toBe(false);
  await syncFresh();
  await vi.waitFor(() => expect(appStore().get(accountBalancesProvider).get('card')).toBe(12_300));
});
