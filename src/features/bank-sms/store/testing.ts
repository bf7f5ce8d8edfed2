// A phone whose banks write to it, for tests. Whoever uses it lets the person do everything (`permissionSetProvider`).
import { vi } from 'vitest';
import { type ExchangeRate, tomanCurrencyId } from '#core/model/money.ts';
import { Currency } from '#core/model/records/currency.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { exchangeRatesProvider } from '#core/money/index.ts';
import { apiClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { smsAutoCaptureProvider } from '#core/state/choices.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, takeServerRecords, whenRead } from '#core/storage/index.ts';
import { marksProvider } from '#core/storage/sync-schedule.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { captureMessages } from './capture.ts';
import { inboxMessagesProvider } from './inbox.ts';

/** The accounts "a" and "b", whose messages book themselves. Completes with the store and the way to close the app. */
export async function phoneWithBanks(at: number, rates: readonly ExchangeRate[] = []) {
  const kept = new Map([
    ['varnu.phone.smsAccess', 'granted'],
    ['varnu.phone.filledFor', ''],
  ]);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('removeEventListener', () => {});
  phone.now = at;
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, { saveUser: async () => {} } as unknown as TokenStore),
  ]);
  const store = appStore();
  const refuse = async () => {
    throw new Error('no network');
  };
  store.set(apiClientProvider, { get: refuse, request: refuse });
  const user = { userId: crypto.randomUUID(), firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  store.set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  await takeServerRecords('currency', [Currency.toJson(Currency.read({ id: tomanCurrencyId, name: 'تومان' }))]);
  await collections['transaction-category'].create(
    ...['hazine', 'daramad', 'enteghal'].map((type) => TransactionCategory.read({ id: type, name: type, type })),
  );
  await collections['hesab-banki'].create(...['a', 'b'].map((id) => HesabBanki.read({ id, name: id })));
  await collections['sms-sender'].create(
    ...['a', 'b'].map((id) => SmsSender.read({ id, sender: `Bank24-${id}`, hesabBankiId: id })),
  );
  await store.set(exchangeRatesProvider, { value: rates });
  store.set(marksProvider, { lastSynced: at, bootstrapped: true });
  store.set(smsAutoCaptureProvider, true);
  const stop = captureMessages(store);
  await whenRead(inboxMessagesProvider);
  return { store, stop };
}
