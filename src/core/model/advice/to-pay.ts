// What is still to be paid, and what was paid of it. Money that is expected lowers none of it. Every sum is in rials.
import { chequeName, isChequeReceived } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { isDebtOwed } from '../debts.ts';
import type { Due } from '../due.ts';
import { duesOf, type OpenDue } from '../dues.ts';
import type { ObligationKind } from '../enums.ts';
import { installmentCategoryFor } from '../installments/category.ts';
import { dueDateOfNumber } from '../installments/due-dates.ts';
import { asPaid, isReceivable } from '../installments/plan.ts';
import type { When } from '../jalali.ts';
import { isHomeCurrency, readAmount, rialsOf } from '../money.ts';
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

/** Where each of them is shown and paid; a share in a group has no page of its own. */
export const pageOfPayable: Readonly<Partial<Record<PayableKind, (id: string) => string>>> = {
  aghsat: (id) => `/app/aghsat/${encodeURIComponent(id)}`,
  chek: (id) => `/app/chek/${encodeURIComponent(id)}`,
  talab: (id) => `/app/talab/${encodeURIComponent(id)}`,
  recurring: () => '/app/recurring',
  buildingCharge: (id) => `/app/buildings/${encodeURIComponent(id)}`,
};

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

/** The earliest first, late ones among them. */
export function payablesOf(books: ReadBooks, today: When, until: When): readonly Payable[] {
  const { atHand, rates, groups } = books;
  const installments = installmentCategoryFor([...books.categories.values()], false)?.id ?? null;
  // What lies on another account pays for what is drawn on it, as far as it goes.
  const elsewhere = new Map(books.balances);
  const payables = duesOf(books, today, until)
    .filter((due) => (due.kind === 'recurring' ? takesMoney(due.record, atHand) : due.flow === 'out'))
    .map((due): Payable => {
      const whole = rates.inRials(due.amount, due.currencyId) ?? 0;
      const accountId = due.kind === 'buildingCharge' ? null : due.record.hesabBankiId;
      const covered = atHand.isAtHand(accountId) ? 0 : Math.min(Math.max(elsewhere.get(accountId!) ?? 0, 0), whole);
      if (covered > 0) elsewhere.set(accountId!, elsewhere.get(accountId!)! - covered);
      const categoryId = due.kind === 'aghsat' ? installments : categoryOf(due);
      const { kind, id, title: name } = due;
      return { kind, id, name, day: dayNumber(due.date), rials: whole - covered, categoryId, whole };
    });
  const { toPay: owes } = groups;
  const share = { kind: 'dong', id: '', name: '', day: dayNumber(today), rials: owes, categoryId: null, whole: owes };
  return owes > 0 ? [share as Payable, ...payables] : payables;
}

function categoryOf(due: OpenDue): string | null {
  if (due.kind === 'buildingCharge' || due.kind === 'aghsat' || due.flow === 'none') return null;
  return due.record.categoryId;
}

/** Up to the evening before that day, as `dayNumber` counts it. */
export const toPayBefore = (payables: readonly Payable[], end: number): number =>
  payables.reduce((sum, { day, rials }) => (day < end ? sum + rials : sum), 0);

/** What falls due next, all of one day together; null where nothing is to be paid. */
export function nextDueOf(payables: readonly Payable[], now: number): NextDue | null {
  const open = payables.filter(({ rials }) => rials > 0).map(({ day, rials }) => ({ day: Math.max(day, now), rials }));
  const [first] = open;
  if (!first) return null;
  const together = open.filter(({ day }) => day === first.day);
  const isLate = payables.some(({ day, rials }) => rials > 0 && day < now);
  return { rials: together.reduce((sum, { rials }) => sum + rials, 0), days: first.day - now, isLate };
}

export interface NextDue {
  readonly rials: number;
  /** 0 where it is today, or late. */
  readonly days: number;
  /** Some of it was due before today. */
  readonly isLate: boolean;
}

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

/** A cheque or a debt comes once. */
const comesOnce = (kind: PayableKind) => kind === 'chek' || kind === 'talab';

/**
 * What a cycle pays of the time before it, and what no other one pays. The money that was left then is there for that, not the
 * cycle's income.
 */
export function paidFromBefore(
  books: ReadBooks,
  cycle: PlanCycle,
  payables: readonly Payable[],
): { readonly rials: number; readonly paid: number } {
  const [begins, ends] = [dayNumber(cycle.from), dayNumber(cycle.to)];
  const open = payables.filter(({ day, kind }) => day < begins || (comesOnce(kind) && day <= ends));
  const paid = paidIn(books, cycle).filter(({ due, kind }) => dayNumber(due) < begins || comesOnce(kind));
  const sumOf = (dues: readonly Pick<Payable, 'rials'>[]) => dues.reduce((sum, { rials }) => sum + rials, 0);
  return { rials: sumOf([...open, ...paid]), paid: sumOf(paid) };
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
function paidIn(books: ReadBooks, cycle: PlanCycle): readonly PaidDue[] {
  const recorded = recordedIn(cycle, books);
  const came = books.came === null ? 0 : dayNumber(books.came);
  return paidDues(books).filter(
    ({ due, at, transactionId }) =>
      isInCycle(cycle, at) &&
      dayNumber(at) >= came &&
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
      // Before the loan was entered.
      if (item.transactions.length === 0) continue;
      for (const { mablagh, tarikhPardakht: at, transactions: links } of asPaid([item])) {
        const due = aghsatBanki ? dueDateOfNumber(aghsatBanki, index) : at;
        const transactionId = links[0]?.transactionId;
        add({ kind: 'aghsat', id, name, flow }, rates.inRials(readAmount(mablagh), currencyId), {
          due,
          at,
          transactionId,
        });
      }
    }
  }
  const cleared = cheques.filter(({ vaziat }) => vaziat === 'vosul_shode');
  const isAsked = cleared.length > 0 || repayments.length > 0;
  const recorded = new Map(isAsked ? transactions.map((transaction) => [transaction.id, transaction]) : []);
  /** Dollars count at the rate of the day on which they were paid, as far as that is recorded. */
  const worthOf = (mablagh: string, currencyId: string | null, transactionId: string | null) => {
    const paidWith = isHomeCurrency(currencyId) ? undefined : recorded.get(transactionId ?? '');
    return paidWith?.mablagh === mablagh && paidWith.currencyId === currencyId
      ? rialsOf(paidWith, rates)
      : rates.inRials(readAmount(mablagh), currencyId);
  };
  for (const cheque of cleared) {
    const { id, transactionId, tarikhSarRasid: due, mablagh, currencyId } = cheque;
    const at = recorded.get(transactionId ?? '')?.tarikh ?? due;
    const rials = worthOf(mablagh, currencyId, transactionId);
    const flow = isChequeReceived(cheque) ? 'in' : 'out';
    add({ kind: 'chek', id, name: chequeName(cheque), flow }, rials, { due, at, transactionId });
  }
  const byId = new Map(debts.map((debt) => [debt.id, debt]));
  for (const { talabId: id, tarikh: at, mablagh, transactionId } of repayments) {
    const debt = byId.get(id);
    if (!debt) continue;
    const rials = worthOf(mablagh, debt.currencyId, transactionId);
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
