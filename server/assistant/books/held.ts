// Records that can be changed or deleted: "چک مدرسه", "قرض رضا", "هشدار دلار".
import { isChequeSettled } from '#core/model/cheques.ts';
import { repaymentProgress } from '#core/model/debts.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { isAmong, tellingWords } from '../telling.ts';

export type HeldKind = 'goal' | 'cheque' | 'plan' | 'debt' | 'rule' | 'reminder' | 'alert' | 'budget';

export interface Held {
  readonly kind: HeldKind;
  readonly id: string;
  readonly name: string;
  /** Its own page, or the list where it stands. */
  readonly route: string;
  /** What it amounts to; undefined for what is not counted in money. */
  readonly rials?: number | undefined;
  readonly isDone?: boolean;
}

/** What stands before the name of such a record, and what people call it. */
const kinds: Readonly<Record<HeldKind, readonly [label: (t: Texts) => string, called: string]>> = {
  goal: [(t) => t('هدف', 'Goal', 'الهدف'), 'هدف goal هدف'],
  cheque: [(t) => t('چک', 'Cheque', 'الشيك'), 'چک cheque check شيك صك جك'],
  plan: [
    (t) => t('قسط', 'Installments', 'الأقساط'),
    'وام قسط اقساط تسهیلات loan installment instalment emi قرض قسط اقساط vam ghest',
  ],
  debt: [(t) => t('بدهی و طلب', 'Debt', 'الدين'), 'قرض بدهی بدهکار طلب debt دين'],
  rule: [(t) => t('پرداخت تکراری', 'Recurring payment', 'الدفعة المتكررة'), 'تکراری recurring تكرار'],
  reminder: [(t) => t('یادآور', 'Reminder', 'التذكير'), 'یادآور یادآوری reminder تذكير'],
  alert: [(t) => t('هشدار', 'Alert', 'التنبيه'), 'هشدار alert تنبيه'],
  budget: [(t) => t('بودجه', 'Budget', 'الميزانية'), 'بودجه سقف budget ميزانية'],
};

export const labelOf = (kind: HeldKind, t: Texts): string => kinds[kind][0](t);

const page = (path: string, id: string) => `/app/${path}/${encodeURIComponent(id)}`;

function heldBy({ recordsOf, categories, db, owner, now, rates }: Basis): readonly Held[] {
  const rialsOf = (amount: string | number, currencyId: string | null) =>
    rates.inRials(Number(amount), currencyId ?? '') ?? undefined;
  const paid = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  return [
    ...recordsOf('hadaf', Hadaf)
      .filter(isOpenGoal)
      .map((goal): Held => {
        const rials = isMoneyUnit(goal) ? moneyInRials(goal.meghdar, goal) : undefined;
        return { kind: 'goal', id: goal.id, name: goal.onvan, route: page('hadaf', goal.id), rials };
      }),
    ...recordsOf('chek', Chek).map(
      (cheque): Held => ({
        ...{ kind: 'cheque', id: cheque.id, name: cheque.tarafHesabName ?? '', route: page('chek', cheque.id) },
        ...{ rials: rialsOf(cheque.mablagh, cheque.currencyId), isDone: isChequeSettled(cheque) },
      }),
    ),
    ...recordsOf('aghsat', Aghsat)
      .filter((plan) => !isSettled(plan))
      .map(({ id, title }): Held => ({ kind: 'plan', id, name: title, route: page('aghsat', id) })),
    ...recordsOf('talab', Talab).flatMap((debt): readonly Held[] => {
      const { remaining } = repaymentProgress(debt, paid.get(debt.id) ?? []);
      const name = [debt.mokhatab && contactName(debt.mokhatab), debt.tozihat].filter(Boolean).join(' ');
      const rials = rialsOf(remaining, debt.currencyId);
      return remaining > 0 ? [{ kind: 'debt', id: debt.id, name, route: page('talab', debt.id), rials }] : [];
    }),
    ...recordsOf('recurring-transaction', RecurringTransaction)
      .filter(({ active }) => active)
      .map(
        ({ id, title, mablagh, currencyId }): Held => ({
          ...{ kind: 'rule', id, name: title ?? '', rials: rialsOf(mablagh, currencyId) },
          route: `/app/recurring?ask=paused&rule=${encodeURIComponent(id)}`,
        }),
      ),
    ...recordsOf('reminder', Reminder)
      .filter(({ active, doneAt }) => active && !doneAt)
      .map(({ id, title }): Held => ({ kind: 'reminder', id, name: title, route: '/app/reminders' })),
    ...recordsOf('hoshdar', Hoshdar)
      .filter(({ faal }) => faal)
      .map(({ id, onvan }): Held => ({ kind: 'alert', id, name: onvan, route: '/app/hoshdar' })),
    ...budgetsInMonth(db, owner, yearMonthOf(now)).flatMap(
      ({ id, categoryId, amount, currencyId, isActive }): readonly Held[] => {
        const name = categories.get(categoryId ?? '')?.name;
        const route = `/app/budgets?open=${encodeURIComponent(id)}`;
        return isActive && name ? [{ kind: 'budget', id, name, route, rials: rialsOf(amount, currencyId) }] : [];
      },
    ),
  ];
}

export const kindsSaid = (text: string): readonly HeldKind[] =>
  (Object.keys(kinds) as HeldKind[]).filter((kind) => {
    const called = tellingWords(kinds[kind][1]);
    // "۲۵ دی" is no Arabic debt.
    return tellingWords(text).some((word) => word !== 'دی' && isAmong(called, word));
  });

/** Nobody speaks of these without saying what they are. */
const byKindOnly: ReadonlySet<HeldKind> = new Set(['alert', 'reminder', 'budget', 'rule']);

/** "یادآور دکتر" is no payment to a doctor. */
export const isNoPayment = (text: string): boolean =>
  kindsSaid(text).some((kind) => kind === 'goal' || byKindOnly.has(kind));

/**
 * Those that the words name best; several where nobody can tell.
 * @param text the whole sentence, which tells the kind
 * @param named those that bear the name in other words: "مدرسه" is «دبستان نور»
 */
export function heldAs(
  basis: Basis,
  said: string,
  text: string,
  named: readonly { readonly id: string }[],
): readonly Held[] {
  const meant = kindsSaid(text);
  const among = heldBy(basis).filter(({ kind }) => (meant.length > 0 ? meant.includes(kind) : !byKindOnly.has(kind)));
  const kindWords = Object.values(kinds).flatMap(([, called]) => tellingWords(called));
  const words = tellingWords(said).filter((word) => !isAmong(kindWords, word));
  if (words.length === 0) return meant.length > 0 && among.length === 1 ? among : [];
  const scored = among.map((held) => {
    const own = tellingWords(held.name);
    const isNamed = named.some(({ id }) => id === held.id);
    return { held, score: isNamed ? words.length : words.filter((word) => isAmong(own, word)).length };
  });
  // "کلاس زبان هستی" is not "لپ‌تاپ هستی".
  const least = meant.length > 0 ? 0 : words.length / 2;
  const most = Math.max(...scored.map(({ score }) => score));
  // «سفر شیراز» is not «سفر کیش»: what tells them apart has to be in the name.
  const isWhole = (score: number) => meant.length === 0 || score === words.length;
  const best = scored.flatMap(({ held, score }) => (score === most && score > least && isWhole(score) ? held : []));
  const open = best.filter(({ isDone }) => !isDone);
  return open.length > 0 ? open : best;
}
