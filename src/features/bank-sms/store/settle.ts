// One movement stands once: where a transaction tells of what a message says, that message waits no longer, and the
// transaction gets the figure of which the bank is sure.
import { dayMs } from '#core/model/day-number.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isToldByBank, withBankFigure } from '#core/model/same-money.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { changeTogether, collections } from '#core/storage/index.ts';
import { inPlaceOfTold } from '#features/transactions/index.ts';
import type { BankMessage } from '../logic/message.ts';
import { coveringTransactions, type Written } from '../logic/recorded.ts';
import { repeatedKeys } from '../logic/repeated.ts';
import { automaticProvider, writtenAsProvider } from './automatic.ts';
import { bankMessagesProvider } from './inbox.ts';
import { installmentMatchesProvider } from './installments.ts';
import { messagesRecorded } from './record.ts';
import { writtenBetween } from './written.ts';

const nearby = 6 * dayMs;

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
  const corrected = new Map<string, Transaction>();
  for (const message of settled) {
    const transaction = covering.get(message.key)!;
    // The bank at the other end of a transfer may have told in the same moment.
    const exact = withFigureOf(message, corrected.get(transaction.id) ?? transaction, written);
    if (exact !== transaction) corrected.set(transaction.id, exact);
  }
  if (corrected.size > 0) await changeTogether(['save', 'transaction', [...corrected.values()]]);
  messagesRecorded(settled);
}

function withFigureOf(
  { amount, receivedAt, foreign }: BankMessage,
  transaction: Transaction,
  { installments, rialsOf }: Written,
) {
  const { id, transactionType, currencyId, tarikh } = transaction;
  // What pays an installment follows the plan, and what the bank took for a transfer did not arrive on the other account.
  const isFixed =
    installments.has(id) || (transactionType === 'enteghal' && !foreign && (!currencyId || isHomeCurrency(currencyId)));
  const exact = isFixed ? transaction : withBankFigure(transaction, amount, rialsOf(transaction), foreign);
  // The balance that the bank states holds it already.
  const isLate = !installments.has(id) && Date.parse(tarikh ?? '') > receivedAt;
  return isLate ? { ...exact, tarikh: new Date(receivedAt).toISOString() } : exact;
}

const lately = 3 * dayMs;

/**
 * What somebody wrote down on another phone, while this one heard of it from the bank and recorded it by itself, takes the
 * place of that.
 */
export async function joinArrived(store: AppStore): Promise<void> {
  const own = new Set(Object.values(store.get(automaticProvider)));
  if (own.size === 0) return;
  const covering = new Set(Object.values(store.get(writtenAsProvider)));
  const times = new Set(store.get(bankMessagesProvider)?.map(({ receivedAt }) => receivedAt));
  /** What has the very time of a message took the place of what that had booked. */
  const isJoined = ({ id, tarikh }: Transaction) => covering.has(id) || times.has(Date.parse(tarikh ?? ''));
  const all = store.get(collections.transaction.listProvider) ?? [];
  const written = entriesBetween(all, now() - lately, now() + lately).filter(
    (transaction) => !isToldByBank(transaction) && !isJoined(transaction),
  );
  for (const { id } of written) {
    // The list follows the store a moment later.
    const present = await collections.transaction.find(id);
    const joined = present && !isJoined(present) ? inPlaceOfTold(present) : undefined;
    if (!joined?.told.some((one) => own.has(one.id))) continue;
    await changeTogether(['save', 'transaction', [joined.transaction]], ...joined.changes);
  }
}
