// A record and the transaction that was recorded with it: what is corrected in one of them holds for the other.
import {
  movementOfDeal,
  movementOfMerged,
  paidOfPurchase,
  paidOfSale,
  purchaseOfMovement,
  saleOfMovement,
} from './assets/movement.ts';
import { chequeOfMovement, transactionOfCheque } from './cheques.ts';
import { debtOfMovement, openingTransactionOf, paymentOfMovement, transactionOfPayment } from './debts.ts';
import { equal } from './equal.ts';
import { depositOfMovement, movementOfDeposit } from './goals/movement.ts';
import { idBehind, idBeside } from './ids.ts';
import { fittingCategoryId } from './misc-category.ts';
import type { ChangedRecord, FollowUp, KeptRecords } from './own-money.ts';
import type { Doc, RecordType } from './record.ts';
import { inStep, ownTransactionOf, saysSame } from './recorded-with.ts';
import { Chek } from './records/chek.ts';
import { DaraeiForoush, DaraeiKarbari } from './records/daraei.ts';
import { HadafVariz } from './records/hadaf.ts';
import { Talab, TalabPardakht } from './records/talab.ts';
import { Transaction } from './records/transaction.ts';
import { TransactionCategory } from './records/transaction-category.ts';
import { asWritten, corrected } from './statement/as-written.ts';
import type { SyncedKind } from './synced-kinds.ts';

interface Recorded<R> {
  readonly type: RecordType<R>;
  /** The transaction as the record says it. */
  readonly money: (record: R, transaction: Transaction, records: KeptRecords) => Transaction;
  /** The record once its transaction was corrected. */
  readonly follow: (record: R, before: Transaction, after: Transaction, records: KeptRecords) => R;
  /** The transaction, where it is only a part of what the record says. */
  readonly merged?: (before: R, after: R, transaction: Transaction) => Transaction | undefined;
}

const dateOf = ({ tarikh }: Transaction) => new Date(tarikh ?? 0);

const cheques: Recorded<Chek> = {
  type: Chek,
  money: (cheque, transaction) => transactionOfCheque(cheque, transaction.id, dateOf(transaction)),
  follow: chequeOfMovement,
};

const purchases: Recorded<DaraeiKarbari> = {
  type: DaraeiKarbari,
  money: (purchase, transaction) => movementOfDeal(paidOfPurchase(purchase), transaction),
  follow: purchaseOfMovement,
  merged(before, after, transaction) {
    // Another purchase that becomes part of it brings its own money along.
    if (!equal(before.edghamShode, after.edghamShode)) return transaction;
    if (after.edghamShode.length > 0)
      return movementOfMerged(paidOfPurchase(before), paidOfPurchase(after), transaction);
  },
};

const sales: Recorded<DaraeiForoush> = {
  type: DaraeiForoush,
  money: (sale, transaction) => movementOfDeal(paidOfSale(sale), transaction),
  follow: saleOfMovement,
};

const deposits: Recorded<HadafVariz> = {
  type: HadafVariz,
  money: movementOfDeposit,
  follow: depositOfMovement,
};

const debts: Recorded<Talab> = {
  type: Talab,
  money: (debt, transaction) => openingTransactionOf(debt, transaction.id, dateOf(transaction)),
  follow: debtOfMovement,
};

const debtOf = ({ talabId }: TalabPardakht, records: KeptRecords) =>
  Talab.read({ ...records.find('talab', talabId), id: talabId });

const payments: Recorded<TalabPardakht> = {
  type: TalabPardakht,
  money: (payment, { id }, records) => transactionOfPayment(debtOf(payment, records), payment, id),
  follow: (payment, before, after, records) => paymentOfMovement(payment, debtOf(payment, records), before, after),
};

const kinds = {
  chek: cheques,
  daraei: purchases,
  'daraei-foroush': sales,
  'hadaf-variz': deposits,
  talab: debts,
  'talab-pardakht': payments,
  // biome-ignore lint/suspicious/noExplicitAny: records of every kind stand side by side
} as const satisfies Partial<Record<SyncedKind, Recorded<any>>>;

export const correctedKinds = Object.keys(kinds) as readonly (keyof typeof kinds)[];

// biome-ignore lint/suspicious/noExplicitAny: records of every kind stand side by side
const kindOf = (kind: SyncedKind) => (kinds as Partial<Record<SyncedKind, Recorded<any>>>)[kind];

/** The transaction that was recorded with it. One that is only linked is the person's own. */
function moneyOf(records: KeptRecords, kind: SyncedKind, id: string, record: Doc): Transaction | undefined {
  const isDeal = kind === 'daraei' || kind === 'daraei-foroush';
  const own = ownTransactionOf({ id, transactionId: isDeal ? idBeside(id, 1) : String(record.transactionId) });
  const held = own ? records.find('transaction', own) : undefined;
  return held && Transaction.read({ ...held, id: own });
}

/** What of a record changes, or nothing. */
function partOf(kind: SyncedKind, before: { readonly id: string }, after: object): readonly FollowUp[] {
  const part = Object.entries(after).filter(([name, value]) => !equal(value, before[name as keyof typeof before]));
  return part.length > 0 ? [{ kind, id: before.id, part: Object.fromEntries(part) }] : [];
}

function correctedMoney(records: KeptRecords, transaction: Transaction, before: Transaction, after: Transaction) {
  const followed = corrected(transaction, inStep(transaction, before, after));
  const { categoryId, transactionType } = followed;
  // What turns round belongs to another category.
  const isTurned = transactionType !== transaction.transactionType;
  const categories = isTurned ? records.all('transaction-category').map((one) => TransactionCategory.read(one)) : [];
  const fitting = isTurned ? fittingCategoryId(followed, categories) : categoryId;
  return partOf('transaction', transaction, { ...followed, categoryId: fitting });
}

/** What a corrected record asks of its transaction. */
function afterRecord(records: KeptRecords, kind: SyncedKind, id: string, was: Doc, is: Doc): readonly FollowUp[] {
  const transaction = moneyOf(records, kind, id, is);
  if (!transaction) return [];
  const { type, money, merged } = kindOf(kind)!;
  const [before, after] = [was, is].map((record) => type.read({ ...record, id }));
  const joined = merged?.(before, after, transaction);
  if (joined) return correctedMoney(records, transaction, transaction, joined);
  const said = money(after, transaction, records);
  if (was.transactionId === is.transactionId)
    return correctedMoney(records, transaction, money(before, transaction, records), said);
  // Another phone may have corrected the amount before this one could say that it was paid.
  const { mablagh, currencyId } = said;
  return correctedMoney(records, transaction, transaction, { ...transaction, mablagh, currencyId });
}

/** A debt that turns round, or counts in another currency, takes the money of its payments along. */
const afterDebt = (records: KeptRecords, id: string, ...states: readonly Doc[]) =>
  records
    .all('talab-pardakht')
    .filter(({ talabId }) => talabId === id)
    .flatMap((held) => {
      const payment = TalabPardakht.read(held);
      const transaction = moneyOf(records, 'talab-pardakht', payment.id, held);
      if (!transaction) return [];
      const [before, after] = states.map((held) =>
        transactionOfPayment(Talab.read({ ...held, id }), payment, transaction.id),
      );
      return correctedMoney(records, transaction, before!, after!);
    });

/** What a corrected transaction asks of the record with which it was recorded. */
function afterMoney(records: KeptRecords, id: string, was: Doc, is: Doc): readonly FollowUp[] {
  // What the bank took besides, such as a fee, corrects nothing.
  const [before, after] = [was, is].map((held) => asWritten(Transaction.read({ ...held, id }))) as [
    Transaction,
    Transaction,
  ];
  if (saysSame(before, after)) return [];
  const recordId = idBehind(id, 1);
  return correctedKinds.flatMap((kind) => {
    const held = records.find(kind, recordId);
    if (!held || !moneyOf(records, kind, recordId, held)) return [];
    const { type, money, follow } = kindOf(kind)!;
    const record = type.read({ ...held, id: recordId });
    // The correction may have begun there.
    if (saysSame(money(record, after, records), after)) return [];
    return partOf(kind, record, follow(record, before, after, records));
  });
}

/** What has to change with a correction. Each of these changes may ask for more, until both say the same. */
export function afterCorrection(records: KeptRecords, { kind, id, before, after }: ChangedRecord): readonly FollowUp[] {
  if (!before || !after) return [];
  if (kind === 'transaction') return afterMoney(records, id, before, after);
  const own = kindOf(kind) ? afterRecord(records, kind, id, before, after) : [];
  return kind === 'talab' ? [...own, ...afterDebt(records, id, before, after)] : own;
}
