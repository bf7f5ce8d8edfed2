// What falls due of each kind of record. Calendar, reminders, plan and advice all read these rules.
import type { ReadBooks } from './advice/books.ts';
import { isChequeReceived, isChequeSettled } from './cheques.ts';
import { dayNumber, startOfDay } from './day-number.ts';
import { isDebtOwed, repaymentProgress } from './debts.ts';
import type { Due } from './due.ts';
import { isReceivable } from './installments/plan.ts';
import { buildInstallmentSchedule } from './installments/schedule.ts';
import { type When, yearMonthOf } from './jalali.ts';
import { readAmount, rialCurrencyId, rialsOf } from './money.ts';
import { entriesBetween } from './newest-first.ts';
import { dueOccurrences, expectedAmount } from './occurrences.ts';
import type { Aghsat } from './records/aghsat.ts';
import { chargeTitle, type OwnCharge } from './records/building.ts';
import type { Chek } from './records/chek.ts';
import { contactName } from './records/contract.ts';
import type { RecurringTransaction } from './records/recurring-transaction.ts';
import type { Talab, TalabPardakht } from './records/talab.ts';
import type { Transaction } from './records/transaction.ts';
import { flowOfRule } from './recurring.ts';

/** Each installment that is still open on a known day. */
export const duesOfPlan = (plan: Aghsat, today: When) =>
  buildInstallmentSchedule(plan, today).flatMap(({ left, dueDate }) =>
    left > 0 && dueDate
      ? {
          kind: 'aghsat' as const,
          id: plan.id,
          title: plan.title,
          date: dueDate,
          amount: left,
          currencyId: plan.currencyId,
          flow: isReceivable(plan) ? ('in' as const) : ('out' as const),
        }
      : [],
  );

/** Undefined once it is settled. */
export function dueOfCheque(cheque: Chek) {
  if (isChequeSettled(cheque)) return;
  const { id, tarafHesabName, tarikhSarRasid, mablagh, currencyId } = cheque;
  return {
    kind: 'chek',
    id,
    title: tarafHesabName?.trim() ?? '',
    date: tarikhSarRasid,
    amount: readAmount(mablagh),
    currencyId,
    flow: isChequeReceived(cheque) ? 'in' : 'out',
  } as const satisfies Due;
}

/** Undefined once it is settled, and without a day. */
export function dueOfDebt(debt: Talab, payments: readonly TalabPardakht[]) {
  const { settled, remaining } = repaymentProgress(debt, payments);
  if (settled || !debt.sarResid) return;
  return {
    kind: 'talab',
    id: debt.id,
    title: debt.mokhatab ? contactName(debt.mokhatab) : '',
    date: debt.sarResid,
    amount: remaining,
    currencyId: debt.currencyId,
    flow: isDebtOwed(debt) ? 'out' : 'in',
  } as const satisfies Due;
}

/** Undefined once it is declared as paid. It belongs to its building. */
export function dueOfCharge({ status, mablagh, dueDate, unit, transaction }: OwnCharge) {
  const date = dueDate ?? transaction?.tarikh;
  if (status !== 'pending' || !date || !unit?.building) return;
  return {
    kind: 'buildingCharge',
    id: unit.building.id,
    title: chargeTitle({ transaction }),
    date,
    amount: mablagh,
    currencyId: rialCurrencyId,
    flow: 'out',
  } as const satisfies Due;
}

/**
 * Each time up to a moment that was neither recorded nor settled.
 * @param payments what was paid for it, the newest first
 */
export function duesOfRule(rule: RecurringTransaction, payments: readonly Transaction[], until: Date) {
  const due = {
    kind: 'recurring',
    id: rule.id,
    title: rule.title?.trim() ?? '',
    ...expectedAmount(rule, payments),
    isEstimate: rule.amountMode === 'variable',
    flow: flowOfRule(rule),
  } as const;
  return dueOccurrences(rule, until).map((date) => ({ ...due, date }) satisfies Due);
}

/**
 * Of several times that were missed only the last one still waits: the others were paid unseen, or never will be.
 * @param dues of one recurring transaction, the earliest first
 */
export function stillWaiting<T extends Pick<Due, 'date'>>(dues: readonly T[], today: When): readonly T[] {
  const missed = dues.filter(({ date }) => dayNumber(date) < dayNumber(today)).length;
  return dues.slice(Math.max(missed - 1, 0));
}

/** With the record that it comes from. */
export type OpenDue = Due & { readonly amount: number } & (
    | { readonly kind: 'aghsat'; readonly record: Aghsat }
    | { readonly kind: 'chek'; readonly record: Chek }
    | { readonly kind: 'talab'; readonly record: Talab }
    | { readonly kind: 'recurring'; readonly record: RecurringTransaction }
    | { readonly kind: 'buildingCharge'; readonly record: OwnCharge }
  );

type Owing = Pick<
  ReadBooks,
  'plans' | 'cheques' | 'debts' | 'repayments' | 'rules' | 'payments' | 'charges' | 'rates'
> &
  Partial<Pick<ReadBooks, 'transactions'>>;

/** In days. What a bank has not moved by then is rather a mistake. */
const mostUnderWay = 14;

/** What was recorded as paid, and has not left or reached its account by the bank's balance: it is still due. */
const underWayIn = (transactions: readonly Transaction[], today: When): ReadonlySet<string> =>
  new Set(
    entriesBetween(transactions, startOfDay(today, -mostUnderWay), startOfDay(today, 1)).flatMap(({ id, bankState }) =>
      bankState === 'waits' ? id : [],
    ),
  );

/**
 * All that is open up to and with a day, late or not, the earliest first: what has to be paid, what is expected, and what
 * only changes its account. Whoever adds up or lists dues begins here, so that nobody forgets a kind of them.
 */
export function duesOf(books: Owing, today: When, until: When): readonly OpenDue[] {
  const paidOfDebt = Map.groupBy(books.repayments, ({ talabId }) => talabId);
  const toldByRules = chargesToldByRules(books, today);
  const underWay = underWayIn(books.transactions ?? [], today);
  const isUnderWay = ({ transactionId }: Chek) => transactionId !== null && underWay.has(transactionId);
  const reopened = (cheque: Chek) => (isUnderWay(cheque) ? { ...cheque, vaziat: 'dar_entezar' } : cheque);
  const dues: OpenDue[] = [
    ...books.plans.flatMap((record) => duesOfPlan(record, today).map((due) => ({ ...due, record }))),
    ...books.cheques.flatMap((record) => withRecord(dueOfCheque(reopened(record)), record)),
    ...books.debts.flatMap((record) => withRecord(dueOfDebt(record, paidOfDebt.get(record.id) ?? []), record)),
    ...books.charges.flatMap((record) => (toldByRules.has(record.id) ? [] : withRecord(dueOfCharge(record), record))),
    ...books.rules.flatMap((record) => {
      const recorded = (books.payments.get(record.id) ?? []).filter(({ id }) => underWay.has(id));
      const dues = [
        ...recorded.map((payment) => dueAgain(record, payment)),
        ...waitingOfRule(books, record, today, until),
      ];
      return dues.map((due) => ({ ...due, record }));
    }),
  ];
  const last = dayNumber(until);
  return dues
    .filter(({ date }) => dayNumber(date) <= last)
    .sort((a, b) => dayNumber(a.date) - dayNumber(b.date) || a.id.localeCompare(b.id));
}

const dueAgain = (rule: RecurringTransaction, { mablagh, currencyId, recurringDueAt, tarikh }: Transaction) => ({
  ...{ kind: 'recurring' as const, id: rule.id, title: rule.title?.trim() ?? '', flow: flowOfRule(rule) },
  ...{ amount: readAmount(mablagh), currencyId, date: recurringDueAt ?? tarikh! },
});

const withRecord = <D, R>(due: D | undefined, record: R): readonly (D & { readonly record: R })[] =>
  due ? [{ ...due, record }] : [];

const waitingOfRule = ({ payments }: Owing, rule: RecurringTransaction, today: When, until: When) =>
  stillWaiting(duesOfRule(rule, payments.get(rule.id) ?? [], new Date(+startOfDay(until, 1) - 1)), today);

/** In days. What a building charges falls due within that time. */
const chargesAhead = 62;

/**
 * The ids of charges that also come as a recurring expense: the same amount in the same month is one debt, whether it still
 * waits there or was recorded already.
 */
export function chargesToldByRules(books: Owing, today: When): ReadonlySet<string> {
  const { charges, rules, payments, rates } = books;
  if (charges.length === 0) return new Set();
  const keyOf = (rials: number | null, date: When) => Object.values({ rials, ...yearMonthOf(date) }).join(' ');
  const ahead = startOfDay(today, chargesAhead);
  const written = rules
    .filter((rule) => flowOfRule(rule) === 'out')
    .flatMap((rule) => [
      ...waitingOfRule(books, rule, today, ahead).map(({ amount, currencyId, date }) =>
        keyOf(rates.inRials(amount, currencyId), date),
      ),
      ...(payments.get(rule.id) ?? []).map((payment) =>
        keyOf(rialsOf({ ...payment, bankState: null }, rates), payment.recurringDueAt ?? payment.tarikh!),
      ),
    ]);
  // Each stands for one charge, and first for one that the manager knows to be paid.
  const paidFirst = charges.toSorted((a, b) => Number(a.status === 'pending') - Number(b.status === 'pending'));
  const found = paidFirst.filter((charge) => {
    const due = dueOfCharge({ ...charge, status: 'pending' });
    const index = due ? written.indexOf(keyOf(due.amount, due.date)) : -1;
    if (index >= 0) written.splice(index, 1);
    return index >= 0;
  });
  return new Set(found.map(({ id }) => id));
}
