// One movement stands once: where a transaction tells of what a message says, that message waits no longer, and the
// transaction gets the figure of which the bank is sure.
import { isHomeCurrency } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { withBankFigure } from '#core/model/same-money.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { changeTogether } from '#core/storage/index.ts';
import type { BankMessage } from '../logic/message.ts';
import { coveringTransactions, type Written } from '../logic/recorded.ts';
import { repeatedKeys } from '../logic/repeated.ts';
import { writtenAsProvider } from './automatic.ts';
import { bankMessagesProvider } from './inbox.ts';
import { installmentMatchesProvider } from './installments.ts';
import { messagesRecorded } from './record.ts';
import { writtenBetween } from './written.ts';

const nearby = 6 * 86_400_000;

export async function settleWritten(store: AppStore, waiting: readonly BankMessage[]): Promise<void> {
  if (waiting.length === 0) return;
  const times = waiting.map(({ receivedAt }) => receivedAt);
  const [from, to] = [Math.min(...times) - nearby, Math.max(...times) + nearby];
  const written = writtenBetween(store, from, to);
  const near = (store.get(bankMessagesProvider) ?? []).filter(
    ({ isDoubtful, receivedAt }) => !isDoubtful && receivedAt >= from && receivedAt < to,
  );
  // All of them have a claim to what is written, also those that were waved away: the bus costs the same each day.
  const repeated = repeatedKeys(near, written.recorded);
  const claimants = near.filter(({ key }) => !repeated.has(key));
  const covering = new Map(coveringTransactions(claimants, written));
  // Whether it paid an installment is the person's to say, also after they took that back.
  for (const { message } of store.get(installmentMatchesProvider)) covering.delete(message.key);
  if (covering.size === 0) return;
  const ids = Array.from(covering, ([key, { id }]) => [key, id]);
  store.set(writtenAsProvider, { ...store.get(writtenAsProvider), ...Object.fromEntries(ids) });
  const settled = claimants.filter(({ key }) => covering.has(key) && !written.recorded.has(key));
  const corrected = settled.flatMap((message) => {
    const transaction = covering.get(message.key)!;
    const exact = withFigureOf(message, transaction, written);
    return exact === transaction ? [] : exact;
  });
  if (corrected.length > 0) await changeTogether(['save', 'transaction', corrected]);
  messagesRecorded(settled);
}

function withFigureOf({ amount }: BankMessage, transaction: Transaction, { installments, rialsOf }: Written) {
  const { id, transactionType, currencyId } = transaction;
  // What pays an installment follows the plan, and what the bank took for a transfer did not arrive on the other account.
  const isFixed =
    installments.has(id) || (transactionType === 'enteghal' && (!currencyId || isHomeCurrency(currencyId)));
  return isFixed ? transaction : withBankFigure(transaction, amount, rialsOf(transaction));
}
