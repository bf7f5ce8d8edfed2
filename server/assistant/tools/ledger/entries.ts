// All that is open or was settled between the household and others, each as one entry: cheques, loans and debts alike.
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { isReceivable, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import { duesUntil, once } from '../../once.ts';
import { wordSet, wordsOf } from '../../words/spelling.ts';
import { inRialsOf } from '../due-query.ts';
import { paymentsOfDebts } from '../standings.ts';
import { chequeThing } from '../things/cheques.ts';
import { debtThing } from '../things/debts.ts';
import { loanOf } from '../things/loan-facts.ts';
import type { Thing } from '../things/thing.ts';

/**
 * One payment already made, with the day as the record writes it and the sum in rials. The
 * functions in many.ts that look back compare `at` by day or parse it, so it has to stay a date
 * string.
 */
export interface Payment {
  readonly at: string;
  readonly rials: number;
}

/**
 * The common shape that lets the other modules sum, sort and filter without asking which record
 * lies behind it. `flow` is 'in' for money coming to the household and 'out' for money it pays.
 */
export interface Entry {
  readonly kind: 'cheque' | 'loan' | 'debt';
  readonly id: string;
  readonly flow: OpenDue['flow'];
  readonly isOpen: boolean;
  readonly name: string;
  /** Of a loan between people, with whom it is. */
  readonly who?: string | undefined;
  /** The words of its name, as they are compared. */
  readonly called: ReadonlySet<string>;
  /** And those of what it is for. */
  readonly noted: ReadonlySet<string>;
  /** What it is for, as it was written. */
  readonly why?: string | undefined;
  /** By which it can be told, in rials: the whole, what is left and the next payment. */
  readonly sums: readonly number[];
  /**
   * In rials, and 0 for a settled cheque or where the sum has no conversion. It comes from the
   * record's own progress rather than from adding up `dues`, so the two need not agree.
   */
  readonly left: number;
  /** What is still to be paid, the first day first. */
  readonly dues: readonly OpenDue[];
  /** Of a cheque that was cashed, too. */
  readonly day: string | undefined;
  readonly payments: readonly Payment[];
  /** Of a loan. */
  readonly startedAt?: string | undefined;
  /** From which it is paid. */
  readonly accountId: string | null;
  /** Of a cheque. */
  readonly writtenOn?: string | null;
  readonly thing: Thing;
}

/**
 * Days past today up to which dues are gathered, roughly four years. Payments of a long loan
 * beyond that are missing from `dues`, though `left` still covers them.
 */
const farAhead = 1500;
/** Every loan and every person is called so. */
const general = wordSet('وام قرض قسط چک آقای خانم برای سهم بابت و');
/**
 * Each word is first brought to its shared form and only then sifted, so the general words are
 * tested in that form. Single letters go too. A title such as «وام خودرو» is thus compared by its
 * second word alone, and one made wholly of general words gives an empty set, which matches
 * nothing.
 */
const comparable = (text: string | null | undefined): ReadonlySet<string> =>
  new Set(
    wordsOf(text ?? '')
      .map(({ word }) => sameWord(word))
      .filter((word) => word.length > 1 && !general.has(word)),
  );

/**
 * Cheques come first, then loans, then debts. Settled records are kept, because questions about
 * the past need their payments; whoever wants open ones has to test `isOpen`.
 */
export const entriesOf = once((basis): readonly Entry[] => {
  const { recordsOf, now, t } = basis;
  const inRials = inRialsOf(basis);
  // Grouped by the id of the record each due belongs to. A record with nothing due has no group,
  // hence the empty list at each lookup. The loans below take the first of their group as the next
  // payment, so the order in which duesUntil yields them matters.
  const dues = Map.groupBy(duesUntil(basis, startOfDay(now, farAhead)), ({ id }) => id);
  const sumOf = (due: OpenDue | undefined) => (due ? (inRials(due.amount, due.currencyId ?? '') ?? 0) : 0);
  const paid = paymentsOfDebts(basis);
  const lenders = new Map(recordsOf('contract', Contract).map((one) => [one.id, contactName(one)]));
  // Instalments without a payment day are still unpaid and are skipped. One whose currency cannot
  // be converted stays in with 0 rials, so that it still counts as a payment.
  const paidOf = ({ items, currencyId }: Aghsat): readonly Payment[] =>
    items.flatMap(({ tarikhPardakht: at, mablagh }) =>
      at ? [{ at, rials: inRials(readAmount(mablagh), currencyId) ?? 0 }] : [],
    );
  return [
    ...recordsOf('chek', Chek).map((cheque): Entry => {
      const rials = chequeInRials(cheque, inRials);
      const isOpen = !isChequeSettled(cheque);
      // A cashed cheque counts as a single payment of its full sum on its due day, as no separate
      // day of payment is read here. One settled in another state has nothing left and no payment
      // either.
      return {
        ...{ kind: 'cheque', id: cheque.id, flow: isChequeReceived(cheque) ? 'in' : 'out', isOpen },
        ...{
          name: chequeName(cheque),
          called: comparable(cheque.tarafHesabName),
          noted: comparable(cheque.description),
        },
        ...{ sums: [rials], left: isOpen ? rials : 0, dues: dues.get(cheque.id) ?? [], day: cheque.tarikhSarRasid },
        ...{
          payments: cheque.vaziat === 'vosul_shode' ? [{ at: cheque.tarikhSarRasid, rials }] : [],
          accountId: cheque.hesabBankiId,
          thing: chequeThing(basis, cheque, true),
          writtenOn: cheque.tarikhSodur,
        },
      };
    }),
    ...recordsOf('aghsat', Aghsat).map((plan): Entry => {
      const [whole, left] = [planTotal(plan), planRemaining(plan)].map((sum) => inRials(sum, plan.currencyId) ?? 0);
      const open = dues.get(plan.id) ?? [];
      const said = { isInstallment: true, isMonthly: false, isAsked: true, isUntil: false, isMore: true };
      // `called` joins the title with the other person's name, so either is enough to find the
      // loan. Where the bank plan gives no first due day, the earliest payment serves as the
      // start; those days are sorted as text. Without both, `startedAt` stays undefined and
      // `formerly` in many.ts leaves the loan out of the past sum.
      return {
        ...{ kind: 'loan', id: plan.id, flow: isReceivable(plan) ? 'in' : 'out', isOpen: !isSettled(plan) },
        ...{
          name: plan.title,
          who: lenders.get(plan.contractId ?? ''),
          why: t(`«${plan.title}»`, `“${plan.title}”`, `«${plan.title}»`),
          called: comparable([plan.title, lenders.get(plan.contractId ?? '')].join(' ')),
          noted: new Set<string>(),
          sums: [whole!, left!, sumOf(open[0])],
        },
        ...{
          left: left!,
          dues: open,
          day: open[0]?.date.toString(),
          payments: paidOf(plan),
          startedAt:
            plan.aghsatBanki?.tarikhAvalinSarresid ??
            paidOf(plan)
              .map(({ at }) => at)
              .sort()[0],
          accountId: plan.hesabBankiId,
          thing: loanOf(basis, plan, said),
        },
      };
    }),
    ...recordsOf('talab', Talab).map((debt): Entry => {
      const { remaining, settled } = repaymentProgress(debt, paid.get(debt.id) ?? []);
      const [whole, left] = [readAmount(debt.mablagh), remaining].map((sum) => inRials(sum, debt.currencyId) ?? 0);
      const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
      // Repayments are converted in the debt's currency, the same one as its whole and its rest,
      // so that the figures can be set against each other.
      const returned = (paid.get(debt.id) ?? []).map(({ tarikh, mablagh }) => ({
        at: tarikh,
        rials: inRials(readAmount(mablagh), debt.currencyId) ?? 0,
      }));
      // A debt may have no contact, and then its name is empty and gives no words to match. Its
      // note still goes into `noted`.
      return {
        ...{ kind: 'debt', id: debt.id, flow: isDebtOwed(debt) ? 'out' : 'in', isOpen: !settled },
        ...{
          name,
          called: comparable(name),
          noted: comparable(debt.tozihat),
          why: debt.tozihat?.trim(),
          sums: [whole!, left!],
          left: left!,
        },
        ...{
          dues: dues.get(debt.id) ?? [],
          day: debt.sarResid ?? undefined,
          payments: returned,
          accountId: debt.hesabBankiId,
          thing: debtThing(basis, debt, true, true),
        },
      };
    }),
  ];
});
