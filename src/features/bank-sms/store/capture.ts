// While the app runs, what the bank writes stands among the transactions a moment later, if the person wants it so. Only
// what leaves no doubt is recorded; everything else waits in the inbox.
import { permissionSetProvider } from '#core/auth/index.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { now } from '#core/platform/phone.ts';
import { readInbox, watchInbox } from '#core/platform/sms-inbox.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { smsAutoCaptureProvider } from '#core/state/choices.ts';
import { collections, queueProvider, whenRead } from '#core/storage/index.ts';
import { isUnclaimedProvider } from '#features/transactions/index.ts';
import { type PhoneMessage, receiptOf } from '../logic/account-messages.ts';
import type { BankMessage } from '../logic/message.ts';
import { earlierMessages, smsAccessProvider } from './access.ts';
import { idOfLine, transactionOfLine } from './book-lines.ts';
import { changeTransactions } from './change-transactions.ts';
import { freshMessagesProvider, inboxMessagesProvider, phoneMessagesProvider, readingSinceProvider } from './inbox.ts';
import { installmentMatchesProvider } from './installments.ts';
import { ledgerNow, statementsSinceProvider } from './ledger.ts';
import { reopenedKeysProvider, saidOwnersProvider } from './marks.ts';
import { tellOfMessages, tellOfUnknownSenders, tellRecorded } from './notices.ts';
import { messagesRecorded, purseFor } from './record.ts';
import { settleBooks } from './settle.ts';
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
    if (!store.get(statementsSinceProvider)) store.set(statementsSinceProvider, now());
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
      turn = turn.then(() => settleBooks(store)).catch((error) => reportError(error));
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
    store.sub(recordsProvider, () => {}),
    store.sub(isUnclaimedProvider, () => {}),
    store.sub(collections.transaction.listProvider, settleSoon),
    // Now it is known whose messages these are.
    store.sub(saidOwnersProvider, () => {
      const fresh = store.get(freshMessagesProvider);
      const open = store.get(phoneMessagesProvider)?.filter(({ id }) => fresh.has(id)) ?? [];
      turn = turn.then(() => take(store, open)).catch((error) => reportError(error));
    }),
    store.sub(collections.aghsat.listProvider, settleSoon),
  ];
  lookInTurn();
  return () => {
    clearInterval(timer);
    clearTimeout(settling);
    for (const stop of stops) stop();
  };
}

async function take(store: AppStore, fresh: readonly PhoneMessage[]) {
  // Before they are read, nobody can tell whose messages these are and what is recorded already.
  await whenRead<unknown>(recordsProvider);
  if (store !== appStore()) return;
  const ids = new Set(fresh.map(({ id }) => id));
  store.set(freshMessagesProvider, (before) => new Set([...before, ...ids]));
  const waiting = () => store.get(inboxMessagesProvider)?.filter(({ isRecorded }) => !isRecorded) ?? [];
  await settleBooks(store);
  const matches = new Map(store.get(installmentMatchesProvider).map((match) => [match.message.key, match]));
  const recorded: BankMessage[] = [];
  if (store.get(smsAutoCaptureProvider)) {
    const [open, reopened] = [store.get(freshMessagesProvider), store.get(reopenedKeysProvider)];
    // The new balance may prove what came before and left a doubt then.
    const untold = waiting().filter(({ messageId, key }) => open.has(messageId) && !reopened.has(key));
    for (const message of untold.toReversed()) {
      // One that fails waits in the inbox and keeps no other from being recorded.
      const isDone = !matches.has(message.key) && (await recordByItself(store, message).catch(() => false));
      if (isDone) recorded.push(message);
    }
    // What they were beside the others: half of a transfer, or money that came back.
    if (recorded.length > 0) await settleBooks(store);
  }
  tellOfMessages({ recorded, waiting: waiting().filter(({ messageId }) => ids.has(messageId)), matches });
  tellOfUnknownSenders(fresh);
}

/** What a person has to say something about: where cash is, what came back, whose message it is. */
const isOpenToAll = ({ says, accountId, owner, isDoubtful, isCertain }: BankMessage) =>
  isDoubtful || !isCertain || owner !== undefined || (says === 'cash' && !purseFor(accountId));

async function recordByItself(store: AppStore, message: BankMessage): Promise<boolean> {
  const mayRecord = store.get(permissionSetProvider).allows('transaction_create');
  if (!mayRecord || !message.lineId || isOpenToAll(message)) return false;
  const line = ledgerNow(store)?.open.find(({ id }) => id === message.lineId);
  // What is said to come back, and takes back nothing that the app knows, may be anything.
  const isReturn = line?.says === 'refund' || line?.says === 'bounced';
  if (!line || (isReturn && !line.takesBackId)) return false;
  const recorded = await transactionOfLine(store, line, message, await idOfLine(line.id));
  if (!recorded) return false;
  await changeTransactions(store, { createdUnlessKnown: [recorded] });
  messagesRecorded([message]);
  tellRecorded(message);
  return true;
}
