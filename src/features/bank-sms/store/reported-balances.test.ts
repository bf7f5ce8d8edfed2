import { expect, test, vi } from 'vitest';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { queueAction } from '#core/storage/index.ts';
import { reportBalances, type ToldBalance } from './reported-balances.ts';

vi.mock('#core/storage/index.ts', () => ({ queueAction: vi.fn(async () => {}) }));

const told = (messageId: string, balance: number | null, hour: number, accountId = 'a'): ToldBalance => ({
  key: `${accountId}|${messageId}`,
  accountId,
  messageId,
  balance,
  receivedAt: Date.UTC(2026, 0, 1, hour),
});

test('the newest usable balance of each account is reported, and each message once', () => {
  const stored = { length: 0, setItem: () => {} } as unknown as Storage;
  startAppStore([override(kvStoreProvider, loadKeyValueStore(stored))]);
  const messages = [
    told('1', 1000, 10),
    told('2', 1234.5, 11),
    told('3', -5, 12),
    told('4', null, 13),
    told('5', 0, 9, 'b'),
  ];
  reportBalances(messages);
  reportBalances(messages);
  const body = { accountId: 'a', balanceRial: 1235, at: '2026-01-01T11:00:00.000Z', source: 'sms' };
  expect(vi.mocked(queueAction).mock.calls).toEqual([
    ['hesab_banki_reported_balance', 'a|2', '/hesab-banki/reported-balance', body],
    [
      'hesab_banki_reported_balance',
      'b|5',
      '/hesab-banki/reported-balance',
      expect.objectContaining({ balanceRial: 0 }),
    ],
  ]);
});
