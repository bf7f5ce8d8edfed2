// What a person, or the app in their name, did with messages. It outlives the app, so that nothing is offered twice.
import { atom, type WritableAtom } from 'jotai';
import { docOf, textOf } from '#core/model/json.ts';
import { withdrawNotification } from '#core/platform/notifications.ts';
import { appStore } from '#core/state/app-store.ts';
import { json, prefAtom, textSet } from '#core/state/preferences.ts';
import type { BankMessage } from '../logic/message.ts';
import { areSameSender } from '../logic/senders.ts';
import { reportBalances } from './reported-balances.ts';

type Marks = WritableAtom<ReadonlySet<string>, [ReadonlySet<string>], void>;

const marks = (key: string): Marks => prefAtom(key, textSet, new Set());
/** Keys of messages whose money stands among the transactions. */
export const recordedKeysProvider = marks('sms.imported');
export const dismissedKeysProvider = marks('sms.dismissed');
/** Keys of pairs that are no transfer. */
export const separatePairsProvider = marks('sms.dismissedPairs');
/** What a person said of a message: of which account it tells. By its id, or by the card or number that it names. */
const saidOwners = prefAtom<Readonly<Record<string, string>>>(
  'sms.owners',
  json((value) => Object.fromEntries(Object.entries(docOf(value)).map(([of, id]) => [of, textOf(id)]))),
  {},
);
export const saidOwnersProvider = atom((get): ReadonlyMap<string, string> => new Map(Object.entries(get(saidOwners))));
export const sayOwner = (of: string, accountId: string) =>
  appStore().set(saidOwners, { ...appStore().get(saidOwners), [of]: accountId });

/** Addresses that belong to no bank. */
export const declinedSendersProvider = marks('sms.unknownSenderDeclined');

const add = (to: Marks, texts: readonly string[]) => appStore().set(to, new Set([...appStore().get(to), ...texts]));
const takeAway = (from: Marks, texts: readonly string[]) =>
  appStore().set(from, new Set([...appStore().get(from)].filter((text) => !texts.includes(text))));

/** The phone need not go on telling what was dealt with. */
function settle(to: Marks, keys: readonly string[]) {
  add(to, keys);
  for (const key of keys) withdrawNotification(key);
}

/** They wait again, though what was recorded of them may only be on its way out. */
export const reopenedKeysProvider = atom<ReadonlySet<string>>(new Set<string>());

export function markRecorded(keys: readonly string[]) {
  settle(recordedKeysProvider, keys);
  appStore().set(reopenedKeysProvider, (open) => new Set([...open].filter((key) => !keys.includes(key))));
}

export function forgetRecorded(keys: readonly string[]) {
  takeAway(recordedKeysProvider, keys);
  appStore().set(reopenedKeysProvider, (open) => new Set([...open, ...keys]));
}

/** What the bank said of the balance holds all the same. */
export function dismissMessages(messages: readonly BankMessage[]) {
  reportBalances(messages);
  settle(
    dismissedKeysProvider,
    messages.map(({ key }) => key),
  );
}
export const restoreMessages = (keys: readonly string[]) => takeAway(dismissedKeysProvider, keys);

export const keepSeparate = (pairKey: string) => add(separatePairsProvider, [pairKey]);
export const undoKeepSeparate = (pairKey: string) => takeAway(separatePairsProvider, [pairKey]);

export function declineSender(address: string) {
  add(declinedSendersProvider, [address.trim()]);
  withdrawNotification(unknownSenderNotice(address));
}

export const undoDeclineSender = (address: string) =>
  takeAway(
    declinedSendersProvider,
    [...appStore().get(declinedSendersProvider)].filter((declined) => areSameSender(declined, address)),
  );

export const unknownSenderNotice = (address: string) => `unknown:${address.trim()}`;
