/*
 * Runs declarePayments twice against a client made in the test, which keeps one status per share.
 * A path under the pay prefix is noted as a try and may change a status; other paths get the whole
 * list, so the renewal after each round reads what the tries left behind. The first round meets
 * two failures, and the second sends only what the first gave back as left.
 */
import { expect, test } from 'vitest';
import { apiClientProvider, HttpClientException } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { ownChargesProvider } from './buildings.ts';
import { declarePayments } from './payments.ts';

const pay = '/building/transaction-unit/pay/';

test('what was recorded is not declared again, is shown as it is also when the rest failed, and nothing more is tried without a network', async () => {
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage))]);
  const user = { userId: 'kaveh', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  const statuses = new Map(['lift', 'gate', 'water', 'roof', 'yard'].map((id) => [id, 'pending']));
  const tries: string[] = [];
  let isBad = true;
  const { get, request } = clientTo(async (path) => {
    if (!path.startsWith(pay)) return { status: 200, data: [...statuses].map(([id, status]) => ({ id, status })) };
    const id = path.slice(pay.length);
    tries.push(id);
    if (id === 'gate' && isBad) return { status: 409 };
    // Both failures come before the status is set, so 'gate' and 'roof' stay pending on the server
    // too.
    if (id === 'roof' && isBad) throw new HttpClientException('connectionError', path);
    statuses.set(id, 'waiting_confirmation');
    return { status: 200, data: {} };
  });
  appStore().set(apiClientProvider, { get, request });

  const shares = [...statuses.keys()].map((id) => ({ id, mablagh: 5, buildingId: 'yas' }));
  const { left, error } = await declarePayments(shares, undefined, new AbortController().signal);
  // The 409 for 'gate' does not stop the loop, so 'water' still goes through. The failure of
  // 'roof' does: 'yard' is left without a request, and 'network' replaces the earlier error.
  expect([left.map(({ id }) => id), error?.kind]).toEqual([['gate', 'roof', 'yard'], 'network']);
  const shown = () =>
    appStore()
      .get(ownChargesProvider)
      .value?.map(({ status }) => status);
  expect(shown()).toEqual(['waiting_confirmation', 'pending', 'waiting_confirmation', 'pending', 'pending']);

  isBad = false;
  expect((await declarePayments(left, undefined, new AbortController().signal)).left).toEqual([]);
  // 'yard' appears once, from the second round, while 'lift' and 'water' are not sent again.
  expect(tries).toEqual(['lift', 'gate', 'water', 'roof', 'gate', 'roof', 'yard']);
});
