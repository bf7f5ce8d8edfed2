/*
 * Checks the message for deleting a transaction that had completed a goal or settled a cheque.
 * Each case stores the record and its transaction in a store in memory, asks what would go or open
 * again with the transaction, and turns that answer into text. Nothing is really deleted.
 */
import { beforeEach, expect, test } from 'vitest';
import { idBeside } from '#core/model/ids.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, deletedWith } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { deletedText } from './changes.ts';

beforeEach(() => {
  // The stub reports no entries and ignores writes, so no preference is carried over from
  // elsewhere.
  const preferences = loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage);
  // The app store has to be started before the session can be set in it.
  startAppStore([override(kvStoreProvider, preferences)]);
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
});

test('who deletes money is told what is open again without it', async () => {
  const tarikh = '2026-12-30T09:00:00Z';
  // Creates the money under the id that the record already points to, then words the outcome.
  const told = async (id: string) => {
    const money = Transaction.read({ id: idBeside(id, 1), mablagh: '600' });
    await collections.transaction.create(money);
    return deletedText(1, await deletedWith('transaction', [money.id]));
  };
  // Must derive the same id as the transaction created above, or the record would have no money to
  // lose.
  const paidWith = (id: string) => ({ id, transactionId: idBeside(id, 1) });
  // The goal asks for 600 and its only deposit brings all 600, so losing that money opens it
  // again.
  await collections.hadaf.create(Hadaf.read({ id: 'trip', meghdar: '600', vaziat: 'takmil' }));
  const deposit = { ...paidWith('deposit'), hadafId: 'trip', tarikh, meghdar: '600' };
  await collections['hadaf-variz'].create(HadafVariz.read(deposit));
  const cheque = { ...paidWith('cheque'), vaziat: 'vosul_shode', tarikhSarRasid: tarikh, mablagh: '600' };
  await collections.chek.create(Chek.read(cheque));
  expect([await told('deposit'), await told('cheque')]).toEqual([
    'تراکنش حذف شد و هدفِ آن دوباره باز است',
    'تراکنش حذف شد و چکِ آن دوباره باز است',
  ]);
});
