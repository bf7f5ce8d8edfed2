// What is still to be paid, and what was paid of it. Money that is expected lowers none of it. Every sum is in rials.
import { chequeName, isChequeReceived } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { isDebtOwed } from '../debts.ts';
import type { Due } from '../due.ts';
import { dueOfCharge, dueOfCheque, dueOfDebt, duesOfPlan, duesOfRule } from '../dues.ts';
import type { ObligationKind } from '../enums.ts';
import { installmentCategoryFor } from '../installments/category.ts';
import { dueDateOfNumber } from '../installments/due-dates.ts';
import { isReceivable } from '../installments/plan.ts';
import { type When, yearMonthOf } from '../jalali.ts';
import { readAmount, rialsOf } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import { isInCycle, type PlanCycle } from '../plan/cycle.ts';
import type { AghsatItem } from '../records/aghsat.ts';
import { contactName } from '../records/contract.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import type { Transaction } from '../records/transaction.ts';
import { flowOfRule } from '../recurring.ts';
import type { AtHand } from './at-hand.ts';
import type { ReadBooks } from './books.ts';

export type PayableKind = ObligationKind | 'dong' | 'buildingCharge';

export interface Payable {
  readonly kind: PayableKind;
  /** The record that it comes from. */
  readonly id: string;
  /** As the person called it; may be empty. */
  readonly name: string;
  /** As `dayNumber` counts. */
  readonly day: number;
  /** What the money at hand has to give for it. */
  readonly rials: number;
  /** Under which it will be spent; null where it is no expense. */
  readonly categoryId: string | null;
  /** All that will be spent. */
  readonly whole: number;
}

/** A rule that takes money out of what is at hand: an expense, or a transfer to savings. */
const takesMoney = (rule: RecurringTransaction, { isAtHand }: AtHand): boolean =>
  rule.transactionType === 'enteghal'
    ? isAtHand(rule.hesabBankiId) && !isAtHand(rule.hesabBankiMaghsadId)
    : rule.transactionType !== 'daramad';

interface Drawn {
  readonly due: Due;
  readonly accountId: string | null;
  readonly categoryId: string | null;
}

/**
 * Of several times that were missed only the last one still waits: the others were paid unseen, or never will be.
 * @param dues of one recurring transaction, the earliest first
 */
export function stillWaiting<T extends Pick<Due, 'date'>>(dues: readonly T[], today: When): readonly T[] {
  const missed = dues.filter(({ date }) => dayNumber(date) < dayNumber(today)).length;
  return dues.slice(Math.max(missed - 1, 0));
}

/** The earliest first, late ones among them. */
export function payablesOf(books: ReadBooks, today: When, until: When): readonly Payable[] {
  const { atHand } = books;
  const end = dayNumber(until);
  const drawn = drawnDues(books, today, startOfDay(until, 1))
    .filter(({ due }) => due.flow !== 'in' && dayNumber(due.date) <= end)
    .sort((a, b) => dayNumber(a.due.date) - dayNumber(b.due.date) || a.due.id.localeCompare(b.due.id));
  // What lies on another account pays for what is drawn on it, as far as it goes.
  const elsewhere = new Map(books.balances);
  const payables = drawn.map(({ due, accountId, categoryId }): Payable => {
    const whole = books.rates.inRials(due.amount ?? 0, due.currencyId) ?? 0;
    const covered = atHand.isAtHand(accountId) ? 0 : Math.min(Math.max(elsewhere.get(accountId!) ?? 0, 0), whole);
    if (covered > 0) elsewhere.set(accountId!, elsewhere.get(accountId!)! - covered);
    const kind = due.kind as PayableKind;
    return { kind, id: due.id, name: due.title, day: dayNumber(due.date), rials: whole - covered, categoryId, whole };
  });
  const { owes } = books.groups;
  const share = { kind: 'dong', id: '', name: '', day: dayNumber(today), rials: owes, categoryId: null, whole: owes };
  return owes > 0 ? [share as Payable, ...payables] : payables;
}

const drawnOfRules = ({ atHand, rules, payments }: ReadBooks, today: When, until: Date): readonly Drawn[] =>
  rules
    .filter((rule) => takesMoney(rule, atHand))
    .flatMap((rule) => {
      const dues = duesOfRule(rule, payments.get(rule.id) ?? [], new Date(+until - 1));
      const categoryId = rule.transactionType === 'enteghal' ? null : rule.categoryId;
      return stillWaiting(dues, today).map((due) => ({ due, accountId: rule.hesabBankiId, categoryId }));
    });

function drawnDues(books: ReadBooks, today: When, until: Date): Drawn[] {
  const { plans, cheques, debts, repayments, categories } = books;
  const installments = installmentCategoryFor([...categories.values()], false)?.id ?? null;
  const paidOfDebt = Map.groupBy(repayments, ({ talabId }) => talabId);
  const drawnByRules = drawnOfRules(books, today, until);
  return [
    ...plans.flatMap((plan) =>
      duesOfPlan(plan, today).map((due) => ({ due, accountId: plan.hesabBankiId, categoryId: installments })),
    ),
    ...cheques.flatMap((cheque) => {
      const due = dueOfCheque(cheque);
      return due ? { due, accountId: cheque.hesabBankiId, categoryId: cheque.categoryId } : [];
    }),
    ...debts.flatMap((debt) => {
      const due = dueOfDebt(debt, paidOfDebt.get(debt.id) ?? []);
      return due ? { due, accountId: debt.hesabBankiId, categoryId: debt.categoryId } : [];
    }),
    ...unwritten(books, drawnByRules).map((due) => ({ due, accountId: null, categoryId: null })),
    ...drawnByRules,
  ];
}

/** The charges of buildings that the household does not also write down itself. */
function unwritten(books: ReadBooks, drawnByRules: readonly Drawn[]): readonly Due[] {
  const written = writtenCharges(books, drawnByRules);
  return books.charges.flatMap((charge) => (written.has(charge.id) ? [] : (dueOfCharge(charge) ?? [])));
}

/**
 * The ids of those that also come as a recurring transaction: the same amount in the same month is one debt, whether it
 * still waits there or was recorded already.
 */
function writtenCharges(books: ReadBooks, drawnByRules: readonly Drawn[]): ReadonlySet<string> {
  const { charges, rates } = books;
  if (charges.length === 0) return new Set();
  const keyOf = (rials: number | null, date: When) => Object.values({ rials, ...yearMonthOf(date) }).join(' ');
  const written = [
    ...drawnByRules.map(({ due }) => keyOf(rates.inRials(due.amount ?? 0, due.currencyId), due.date)),
    ...paidDues(books).flatMap(({ kind, rials, due }) => (kind === 'recurring' ? [keyOf(rials, due)] : [])),
  ];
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

/** In days. What a building charges falls due within that time. */
const chargesAhead = 62;

/** The ids of charges that lists of dues tell as a recurring transaction already. */
export const chargesToldByRules = (books: ReadBooks, today: When): ReadonlySet<string> =>
  writtenCharges(books, drawnOfRules(books, today, startOfDay(today, chargesAhead)));

export const toPayBy = (payables: readonly Payable[], until: When): number =>
  payables.reduce((sum, { day, rials }) => (day <= dayNumber(until) ? sum + rials : sum), 0);

export interface Obligation {
  readonly kind: PayableKind;
  /** As the person called it; may be empty. */
  readonly name: string;
  /** For the whole cycle. */
  readonly rials: number;
  /** What was paid of it already. */
  readonly paid: number;
}

/** What a cycle's income has to pay whatever else is planned, the dearest first; what is late, too. */
export function obligationsIn(books: ReadBooks, cycle: PlanCycle, payables: readonly Payable[]): readonly Obligation[] {
  const sums = new Map<string, Obligation>();
  const add = (id: string, kind: PayableKind, name: string, open: number, paid: number) => {
    const held = sums.get(`${kind} ${id}`) ?? { kind, name, rials: 0, paid: 0 };
    sums.set(`${kind} ${id}`, { kind, name, rials: held.rials + open + paid, paid: held.paid + paid });
  };
  for (const { kind, id, name, day, rials } of payables) {
    if (day <= dayNumber(cycle.to)) add(id, kind, name, rials, 0);
  }
  for (const { kind, id, name, rials } of paidIn(books, cycle)) add(id, kind, name, 0, rials);
  return [...sums.values()].filter(({ rials }) => rials > 0).sort((a, b) => b.rials - a.rials);
}

type Paid = Pick<Payable, 'kind' | 'id' | 'name' | 'rials'>;

/** Something that was due, and was paid. */
export interface PaidDue extends Paid, Pick<Due, 'flow'> {
  readonly due: When;
  readonly at: When;
  readonly transactionId: string | null;
}

/**
 * What was paid in the cycle of what is due by its end: a due of the next one that was paid early is none of it. A group's
 * share is everyday spending once it is paid.
 */
function paidIn(books: ReadBooks, cycle: PlanCycle): readonly Paid[] {
  const recorded = recordedIn(cycle, books);
  return paidDues(books).filter(
    ({ due, at, transactionId }) =>
      isInCycle(cycle, at) &&
      dayNumber(due) <= dayNumber(cycle.to) &&
      books.atHand.isAtHand(recorded.get(transactionId ?? '')?.hesabBankiId),
  );
}

/** As far back as the books go. */
export const paidDues = (books: ReadBooks): readonly PaidDue[] => keptDues(books).filter(({ flow }) => flow === 'out');

/** The same with what others paid to the household. */
export function keptDues({
  atHand,
  plans,
  cheques,
  debts,
  repayments,
  rules,
  payments,
  rates,
  transactions,
}: ReadBooks): readonly PaidDue[] {
  const paid: PaidDue[] = [];
  const add = (
    of: Omit<Paid, 'rials'> & Pick<Due, 'flow'>,
    rials: number | null,
    { due, at, transactionId = null }: { due: When | null; at: When | null; transactionId?: string | null | undefined },
  ) => {
    if (due !== null && at !== null) paid.push({ ...of, rials: rials ?? 0, due, at, transactionId });
  };
  for (const plan of plans) {
    const flow = isReceivable(plan) ? 'in' : 'out';
    const { id, title: name, currencyId, items, aghsatBanki } = plan;
    for (const [index, item] of items.toSorted(byPaymentDate).entries()) {
      const at = item.tarikhPardakht;
      const due = aghsatBanki ? dueDateOfNumber(aghsatBanki, index) : at;
      const transactionId = item.transactions[0]?.transactionId;
      add({ kind: 'aghsat', id, name, flow }, rates.inRials(readAmount(item.mablagh), currencyId), {
        due,
        at,
        transactionId,
      });
    }
  }
  const cleared = cheques.filter(({ vaziat }) => vaziat === 'vosul_shode');
  const dates = new Map(cleared.length > 0 ? transactions.map(({ id, tarikh }) => [id, tarikh]) : []);
  for (const cheque of cleared) {
    const { id, transactionId, tarikhSarRasid: due, mablagh, currencyId } = cheque;
    const at = dates.get(transactionId ?? '') ?? due;
    const rials = rates.inRials(readAmount(mablagh), currencyId);
    const flow = isChequeReceived(cheque) ? 'in' : 'out';
    add({ kind: 'chek', id, name: chequeName(cheque), flow }, rials, { due, at, transactionId });
  }
  const byId = new Map(debts.map((debt) => [debt.id, debt]));
  for (const { talabId: id, tarikh: at, mablagh, transactionId } of repayments) {
    const debt = byId.get(id);
    if (!debt) continue;
    const rials = rates.inRials(readAmount(mablagh), debt.currencyId);
    const flow = isDebtOwed(debt) ? 'out' : 'in';
    add({ kind: 'talab', id, name: debt.mokhatab ? contactName(debt.mokhatab) : '', flow }, rials, {
      due: debt.sarResid,
      at,
      transactionId,
    });
  }
  for (const rule of rules) {
    const flow = takesMoney(rule, atHand) ? 'out' : flowOfRule(rule);
    for (const payment of payments.get(rule.id) ?? []) {
      const { id: transactionId, tarikh: at, recurringDueAt } = payment;
      const of = { kind: 'recurring', id: rule.id, name: rule.title?.trim() ?? '', flow } as const;
      add(of, rialsOf(payment, rates), { due: recurringDueAt ?? at, at, transactionId });
    }
  }
  return paid;
}

const recordedIn = ({ from, to }: PlanCycle, { transactions }: ReadBooks): ReadonlyMap<string, Transaction> =>
  new Map(entriesBetween(transactions, from, startOfDay(to, 1)).map((transaction) => [transaction.id, transaction]));

const byPaymentDate = (a: AghsatItem, b: AghsatItem) =>
  Date.parse(a.tarikhPardakht ?? '') - Date.parse(b.tarikhPardakht ?? '');
