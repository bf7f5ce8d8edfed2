// Each movement stands once: what a household wrote down and what its banks told become one, whoever comes first. All money
// comes from the banks' lines, and what is written down gives them their names.
import { newId } from '#core/model/ids.ts';
import type { Ledger, Union } from '#core/model/statement/ledger.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { smsAutoCaptureProvider } from '#core/state/choices.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { type BankMessage, messageOfGap } from '../logic/message.ts';
import { bookOpenLines, transactionOfLine } from './book-lines.ts';
import { changeTransactions } from './change-transactions.ts';
import { bankMessagesProvider, freshMessagesProvider, inboxMessagesProvider } from './inbox.ts';
import { ledgerNow } from './ledger.ts';
import { keepSeparate, recordedKeysProvider, reopenedKeysProvider } from './marks.ts';
import { settleOpenings } from './openings.ts';
import { messagesRecorded, recordTransfer } from './record.ts';
import { linkToldReturns } from './returns.ts';

/** Run it again and again: where nothing is new it changes nothing. */
export async function settleBooks(store: AppStore): Promise<void> {
  const ledger = ledgerNow(store);
  if (!ledger) return;
  const { saved, removed, unions, holders } = ledger;
  await changeTransactions(store, { saved, removed });
  const [recorded, reopened] = [store.get(recordedKeysProvider), store.get(reopenedKeysProvider)];
  const told = store
    .get(bankMessagesProvider)
    ?.filter(({ key, lineId }) => holders.has(lineId ?? '') && !recorded.has(key) && !reopened.has(key));
  if (told?.length) messagesRecorded(told);
  // Whoever speaks last is heard.
  await settleOpenings(store);
  for (const union of unions) tellUnion(union);
  await linkToldReturns(store, ledger);
  await joinTransfers(store, ledger);
  await bookOpenLines(store, ledger);
}

/** Who bought the same twice, and wrote the second one down before the bank told of it, keeps them apart. */
function tellUnion({ written, joined, replaced }: Union) {
  showUndoMessage({
    text: tr(
      'پیامکِ بانک این را ثبت کرده بود؛ یکی شدند',
      'The bank’s message had recorded this; the two are one now',
      'كانت رسالة البنك قد سجّلت هذا؛ صارا واحدًا',
    ),
    actionLabel: tr('جدا بماند', 'Keep both', 'أبقِ الاثنين'),
    icon: 'link',
    tone: 'neutral',
    onAction() {
      const notBankLines = [...(written.notBankLines ?? []), ...joined.bankLines!];
      const apart = { ...written, asWritten: '', bankLines: [], notBankLines };
      const told = replaced.map((transaction) => ({ ...transaction, id: newId() }));
      changeTransactions(appStore(), { saved: [apart], created: told }).catch(showSaveFailure);
    },
  });
}

/** Both banks told of money that only changed its account: neither spent nor earned, unless the person says so. */
async function joinTransfers(store: AppStore, { books, holders }: Ledger) {
  const transactions = new Map(store.get(collections.transaction.listProvider)?.map((one) => [one.id, one]));
  const messages = new Map(store.get(inboxMessagesProvider)?.map((message) => [message.lineId, message]));
  const lines = new Map(books.lines.map((line) => [line.id, line]));
  const fresh = store.get(smsAutoCaptureProvider) ? store.get(freshMessagesProvider) : new Set<string>();
  for (const line of books.lines) {
    const other = line.amount < 0 ? lines.get(line.otherId ?? '') : undefined;
    if (!other) continue;
    const both = [line, other].map((one) => {
      const own = transactions.get(holders.get(one.id) ?? '');
      // Where the message of one bank was lost, its balances tell.
      return { message: messages.get(one.id) ?? (own && !one.message ? messageOfGap(one) : undefined), own };
    });
    const [withdrawal, deposit] = both.map(({ message }) => message);
    const isToldNow = both.every(
      ({ message, own }) =>
        own?.transactionType !== 'enteghal' &&
        message &&
        (own || (fresh.has(message.messageId) && !message.isRecorded)),
    );
    if (!withdrawal || !deposit || !isToldNow) continue;
    const key = `xfer|${withdrawal.key}|${deposit.key}`;
    const { undo } = await recordTransfer({ key, withdrawal, deposit });
    showUndoMessage({
      text: tr(
        'پول بینِ حساب‌های خودت جابه‌جا شد؛ انتقال ثبت شد',
        'The money moved between your own accounts, so it was recorded as a transfer',
        'انتقل المال بين حساباتك، فسُجّل كتحويل',
      ),
      actionLabel: tr('جدا بماند', 'Keep separate', 'أبقهما منفصلتين'),
      icon: 'swap_horiz',
      tone: 'success',
      onAction() {
        keepSeparate(key);
        undo()
          .then(() => bookEach(store, [withdrawal, deposit]))
          .catch(showSaveFailure);
      },
    });
  }
}

/** What was no transfer is an expense and an income. */
async function bookEach(store: AppStore, messages: readonly BankMessage[]) {
  const open = new Map(ledgerNow(store)?.open.map((line) => [line.id, line]));
  const made = await Promise.all(
    messages.map((message) => {
      const line = open.get(message.lineId ?? '');
      return line && transactionOfLine(store, line, message, newId());
    }),
  );
  await changeTransactions(store, { created: made.filter((one) => one !== undefined) });
  messagesRecorded(messages);
}
