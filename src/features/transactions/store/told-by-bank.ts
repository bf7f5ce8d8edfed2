// The message of a bank may have booked money before somebody writes it down. Whoever records money asks here first.
import { atom } from 'jotai';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { foreignOf, isToldByBank, toldAlready, withBankFigure } from '#core/model/same-money.ts';
import { appStore } from '#core/state/app-store.ts';
import type { JointChange } from '#core/storage/index.ts';
import { transactionsProvider } from './lists.ts';
import { amountInRialsProvider } from './money.ts';
import { isUnclaimedProvider } from './unclaimed.ts';

const hour = 3_600_000;
const day = 24 * hour;

/** Where to look for it. Who says that a cheque was cleared or a rent paid often says so days later. */
function timeOf({ tarikh }: Transaction, isDue: boolean): readonly [from: number, to: number] {
  const written = Date.parse(tarikh!);
  const morning = new Date(written).setHours(0, 0, 0, 0);
  return isDue ? [morning - 7 * day, morning + 2 * day] : [Math.min(morning, written - 6 * hour), morning + day];
}

/**
 * Ids of what looks like one half of a transfer, while the person is asked whether it is one: no expense takes their place.
 * The reader of bank messages keeps them here.
 */
export const halvesOfTransfersProvider = atom<ReadonlySet<string>>(new Set<string>());

/**
 * Gives what the bank told of the money that such a transaction would record.
 * @param isDue it settles something, such as a cheque: its date is often that of the tap
 */
export const toldByBankProvider = atom((get) => {
  const isUnclaimed = get(isUnclaimedProvider);
  const all = get(transactionsProvider);
  const halves = get(halvesOfTransfersProvider);
  return (written: Transaction, isDue: boolean): readonly Transaction[] => {
    if (!isUnclaimed || !all || isToldByBank(written) || !written.tarikh) return [];
    const isTransfer = written.transactionType === 'enteghal';
    const free = entriesBetween(all, ...timeOf(written, isDue)).filter(
      (transaction) =>
        isToldByBank(transaction) && isUnclaimed(transaction) && (isTransfer || !halves.has(transaction.id)),
    );
    if (free.length === 0) return [];
    const told = toldAlready(written, free, appStore().get(amountInRialsProvider), isDue);
    // Where the bank that paid writes, too, it would have told before the other one.
    const isDepositAlone = isTransfer && told.length === 1 && told[0]!.transactionType === 'daramad';
    const at = Date.parse(written.tarikh);
    const writes = (transaction: Transaction) =>
      isToldByBank(transaction) && transaction.hesabBankiId === written.hesabBankiId;
    return isDepositAlone && entriesBetween(all, at - 30 * day, at + day).some(writes) ? [] : told;
  };
});

export interface Settled {
  /** As the bank told of it, with the name and the category of what it settled. */
  readonly transaction: Transaction;
  readonly changes: readonly JointChange[];
  /** For the way back. */
  readonly takenBack: readonly JointChange[];
}

/**
 * The transaction with which a cheque, a rent or a debt was settled already: it is linked, and none is recorded again.
 * @param written what would be recorded otherwise
 */
export function settledByBank(written: Transaction): Settled | undefined {
  const [told] = appStore().get(toldByBankProvider)(written, true);
  if (!told) return;
  const transaction = {
    ...told,
    categoryId: written.categoryId ?? told.categoryId,
    description: written.description ?? told.description,
  };
  const saving = (saved: Transaction): JointChange => ['save', 'transaction', [saved]];
  return { transaction, changes: [saving(transaction)], takenBack: [saving(told)] };
}

/** What a person writes down takes the place of what the app booked from messages, with the figure and the time of the bank. */
export function inPlaceOfTold(written: Transaction, isDue = false) {
  const { get } = appStore();
  const told = get(toldByBankProvider)(written, isDue);
  const [first, second] = told;
  if (!first) return { transaction: written, told, changes: [] };
  const rialsOf = get(amountInRialsProvider);
  const removed: JointChange = ['remove', 'transaction', told.map(({ id }) => id)];
  // Money that was changed on its way left the one account as rials and reached the other as dollars, or the other way round.
  const isChanged = second && !foreignOf(first) !== !foreignOf(second);
  const exact = (isChanged ? told : [first]).reduce(
    (so, one) => withBankFigure(so, rialsOf(one), rialsOf(so), foreignOf(one)),
    written,
  );
  const transaction = { ...exact, tarikh: first.tarikh };
  return { transaction, told, changes: [removed] };
}
