// While the app runs, what the bank writes stands among the transactions a moment later, if the person wants it so. Only
// what leaves no doubt is recorded; everything else waits in the inbox.
import { permissionSetProvider } from '#core/auth/index.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { idFromName } from '#core/model/ids.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { now } from '#core/platform/phone.ts';
import { readInbox, watchInbox } from '#core/platform/sms-inbox.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { smsAutoCaptureProvider } from '#core/state/choices.ts';
import { textsProvider } from '#core/state/language.ts';
import { changeTogether, collections, queueProvider, whenRead } from '#core/storage/index.ts';
import { checkedTransaction, halvesOfTransfersProvider } from '#features/transactions/index.ts';
import { type PhoneMessage, receiptOf } from '../logic/account-messages.ts';
import type { BankMessage } from '../logic/message.ts';
import { isCashDrawn } from '../logic/title.ts';
import { transactionOfMessage } from '../logic/transactions.ts';
import { earlierMessages, smsAccessProvider } from './access.ts';
import { automaticProvider } from './automatic.ts';
import {
  bankMessagesProvider,
  inboxMessagesProvider,
  phoneMessagesProvider,
  readingSinceProvider,
  transferPairsProvider,
} from './inbox.ts';
import { installmentMatchesProvider } from './installments.ts';
import { recordedKeysProvider } from './marks.ts';
import { tellOfMessages, tellOfUnknownSenders, tellRecorded } from './notices.ts';
import { categoryOfMessage, messagesRecorded } from './record.ts';
import { joinArrived, settleWritten } from './settle.ts';
import { recordsProvider } from './written.ts';

/** A phone that slept may have told of nothing. */
const lookEvery = 15_000;
/** By then the form that recorded something has said what it has to say. */
const settleAfter = 700;

/** Keeps the inbox in step with the phone, and records what came since the app was opened. */
export function captureMessages(store: AppStore): () => void {
  let lastKnown: number | undefined;
  let turn = Promise.resolve();

  async function look() {
    const { canRead } = store.get(smsAccessProvider);
    if (canRead) void earlierMessages();
    if (canRead && !store.get(readingSinceProvider)) store.set(readingSinceProvider, now());
    const held = new Map(store.get(phoneMessagesProvider)?.map((message) => [message.id, message]));
    const messages = readInbox(store.get(readingSinceProvider)).map(
      (message): PhoneMessage => held.get(`${message.id}`) ?? { ...message, id: `${message.id}` },
    );
    const more = messages.filter(({ id }) => !held.has(id));
    // When the app starts there may be thousands.
    if (!(await inSlices(more, receiptOf, () => store === appStore()))) return;
    if (more.length > 0 || messages.length !== held.size || !store.get(phoneMessagesProvider)) {
      store.set(phoneMessagesProvider, messages);
    }
    const since = lastKnown;
    // What comes while the app may not read is for the person to look at, as what comes while it is closed.
    lastKnown = canRead ? Math.max(since ?? 0, ...messages.map(({ id }) => Number(id))) : undefined;
    const fresh = more.filter(({ id }) => since !== undefined && Number(id) > since);
    if (fresh.length > 0) await take(store, fresh);
  }
  /** One after the other; what fails is looked at again the next time. */
  const lookInTurn = () => {
    turn = turn.then(look).catch((error) => reportError(error));
  };

  /** A person may write down what waits here, in any form of the app. */
  let settling: ReturnType<typeof setTimeout> | undefined;
  const settleSoon = () => {
    clearTimeout(settling);
    settling = setTimeout(() => {
      turn = turn.then(() => settleWaiting(store)).catch((error) => reportError(error));
    }, settleAfter);
  };

  const timer = setInterval(() => document.visibilityState === 'visible' && lookInTurn(), lookEvery);
  const stops = [
    store.sub(smsAccessProvider, lookInTurn),
    watchInbox(lookInTurn),
    // What decides over a message is at hand when one comes.
    store.sub(inboxMessagesProvider, () => {}),
    store.sub(installmentMatchesProvider, () => {}),
    store.sub(queueProvider, () => {}),
    store.sub(collections.transaction.listProvider, settleSoon),
    store.sub(transferPairsProvider, () => {
      const automatic = store.get(automaticProvider);
      const halves = store.get(transferPairsProvider).flatMap(({ withdrawal, deposit }) => [withdrawal, deposit]);
      store.set(halvesOfTransfersProvider, new Set(halves.flatMap(({ key }) => automatic[key] ?? [])));
    }),
  ];
  lookInTurn();
  return () => {
    clearInterval(timer);
    clearTimeout(settling);
    for (const stop of stops) stop();
  };
}

async function settleWaiting(store: AppStore) {
  if (store !== appStore() || !store.get(recordsProvider)) return;
  const waiting = store.get(inboxMessagesProvider)?.filter(({ isRecorded, isDoubtful }) => !isRecorded && !isDoubtful);
  await joinArrived(store);
  await settleWritten(store, waiting ?? []);
}

async function take(store: AppStore, fresh: readonly PhoneMessage[]) {
  // Before they are read, nobody can tell whose messages these are and what is recorded already.
  await whenRead<unknown>(recordsProvider);
  if (store !== appStore()) return;
  const ids = new Set(fresh.map(({ id }) => id));
  const waiting = () =>
    (store.get(inboxMessagesProvider) ?? []).filter(({ messageId, isRecorded }) => ids.has(messageId) && !isRecorded);
  const matches = new Map(store.get(installmentMatchesProvider).map((match) => [match.message.key, match]));
  const recorded: BankMessage[] = [];
  if (store.get(smsAutoCaptureProvider)) {
    await joinArrived(store);
    for (const message of waiting().toReversed()) {
      // One that fails waits in the inbox and keeps no other from being recorded.
      const isDone = !matches.has(message.key) && (await recordByItself(store, message).catch(() => false));
      if (isDone) recorded.push(message);
    }
  } else {
    await settleWaiting(store);
  }
  tellOfMessages({ recorded, waiting: waiting(), matches });
  tellOfUnknownSenders(fresh);
}

/** Whether it did. What is written down already, by whom ever, only gets its mark. */
async function recordByItself(store: AppStore, message: BankMessage): Promise<boolean> {
  const scale = store.get(currencyScaleProvider);
  const mayRecord = scale && store.get(permissionSetProvider).allows('transaction_create');
  if (!mayRecord || message.isDoubtful || isOfSeveralAccounts(store, message)) return false;
  await settleWritten(store, [message]);
  // Whether it is in the purse now or spent is the person's to say.
  if (isCashDrawn(message.body, message.direction)) return false;
  if (store.get(recordedKeysProvider).has(message.key) || !message.isCertain || isTransfer(store, message))
    return false;
  const { categoryId } = await categoryOfMessage(message);
  if (!categoryId) return false;
  const id = await idOfMovement(store, message);
  const facts = { id, categoryId, scale, source: 'sms', t: store.get(textsProvider) } as const;
  const transaction = checkedTransaction(transactionOfMessage(message, facts));
  await changeTogether(['createUnlessKnown', 'transaction', [transaction]]);
  store.set(automaticProvider, { ...store.get(automaticProvider), [message.key]: id });
  messagesRecorded([message]);
  tellRecorded(message);
  return true;
}

const messageIds = '5b0f7a52-6c1e-4f0e-9d57-2f4f6f1f8a3c';

/**
 * The same whenever it is tried again. A bank may also write to two phones of a household in the same moment: no two movements
 * of a day leave the same text with the same balance, but for those that this phone has told apart.
 */
async function idOfMovement(store: AppStore, message: BankMessage): Promise<string> {
  const { key, accountId, body, receivedAt, balance, foreign } = message;
  if ((foreign ? foreign.balance : balance) !== null) {
    const id = await idFromName(messageIds, `${accountId}|${dayNumber(receivedAt)}|${body}`);
    const others = Object.entries(store.get(automaticProvider)).filter(([other]) => other !== key);
    if (!others.some(([, known]) => known === id)) return id;
  }
  return idFromName(messageIds, `${key}|${receivedAt}`);
}

const isOfSeveralAccounts = (store: AppStore, { messageId }: BankMessage) =>
  (store.get(bankMessagesProvider) ?? []).filter((other) => other.messageId === messageId).length > 1;

const isTransfer = (store: AppStore, { key }: BankMessage) =>
  store.get(transferPairsProvider).some(({ withdrawal, deposit }) => withdrawal.key === key || deposit.key === key);
