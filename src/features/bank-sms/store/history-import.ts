// The bank messages of the last three months that nobody recorded yet, to be looked through once.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { now } from '#core/platform/phone.ts';
import { readInbox } from '#core/platform/sms-inbox.ts';
import { appStore } from '#core/state/app-store.ts';
import { smsHistoryImportDoneProvider } from '#core/state/choices.ts';
import { whenRead } from '#core/storage/index.ts';
import { accountMessages, linksOf } from '../logic/account-messages.ts';
import type { BankMessage } from '../logic/message.ts';
import { earlierMessages, smsAccessProvider } from './access.ts';
import { installmentMatchesProvider } from './installments.ts';
import { coveredKeys } from './ledger.ts';
import { recordedKeysProvider, saidOwnersProvider } from './marks.ts';
import { accountReadingsProvider } from './readings.ts';
import { smsSendersProvider } from './senders.ts';
import { recordsProvider } from './written.ts';

export interface HistoryImport {
  /** "denied": the person does not let the app read messages, or was not asked yet. */
  readonly state: 'running' | 'unsupported' | 'denied' | 'done';
  /** The newest first. */
  readonly found: readonly BankMessage[];
  /** Those of the same time that are transactions already. */
  readonly recorded: readonly BankMessage[];
}

const history = atom<HistoryImport>({ state: 'running', found: [], recorded: [] });

/** What the result hangs on. */
const basis = atom((get) => [
  get(smsAccessProvider),
  get(smsSendersProvider),
  get(recordsProvider),
  get(recordedKeysProvider),
]);
history.onMount = () => {
  void scanHistory();
  return appStore().sub(basis, () => void scanHistory());
};

/**
 * Looks through the messages while a screen shows it, and again when something was recorded here or elsewhere. What looks
 * like the payment of an installment is asked about elsewhere: as an expense it would leave the loan unpaid.
 */
export const historyImportProvider = atom((get): HistoryImport => {
  const { state, found, recorded } = get(history);
  const payments = new Set(get(installmentMatchesProvider).map(({ message }) => message.key));
  return { state, recorded, found: found.filter(({ key }) => !payments.has(key)) };
});

const reach = 90 * dayMs;

let running: Promise<void> | undefined;

export function scanHistory(): Promise<void> {
  running ??= scan().finally(() => {
    running = undefined;
  });
  return running;
}

async function scan() {
  const store = appStore();
  const { isSupported, canRead } = store.get(smsAccessProvider);
  if (!canRead) {
    store.set(history, { state: isSupported ? 'denied' : 'unsupported', found: [], recorded: [] });
    return;
  }
  if (store.get(history).state !== 'done') store.set(history, { state: 'running', found: [], recorded: [] });
  await earlierMessages();
  await whenRead<unknown>(recordsProvider);
  const links = linksOf(store.get(smsSendersProvider) ?? [], store.get(accountReadingsProvider) ?? new Map());
  const since = now() - reach;
  const phoneMessages = readInbox(since).map((message) => ({ ...message, id: `${message.id}` }));
  const { messages } = accountMessages(phoneMessages, links, store.get(saidOwnersProvider));
  const [recorded, covered] = [store.get(recordedKeysProvider), coveredKeys(store, messages)];
  // Without adverts and promises of money, and what says again what another one says.
  const found = messages
    .filter(({ key, lineId, owner }) => lineId && owner !== 'unknown' && !recorded.has(key) && !covered.has(key))
    .toSorted((a, b) => b.receivedAt - a.receivedAt);
  store.set(history, { state: 'done', found, recorded: messages.filter(({ key }) => recorded.has(key)) });
  if (found.length === 0 && links.length > 0) store.set(smsHistoryImportDoneProvider, true);
}

/** They were recorded, by whatever way. */
export function leaveOutOfHistory(keys: ReadonlySet<string>) {
  if (keys.size === 0) return;
  const store = appStore();
  store.set(smsHistoryImportDoneProvider, true);
  store.set(history, (before) => ({ ...before, found: before.found.filter(({ key }) => !keys.has(key)) }));
}
