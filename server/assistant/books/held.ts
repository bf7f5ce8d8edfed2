// Records that can be changed or deleted: "چک مدرسه", "قرض رضا", "هشدار دلار".
import { isChequeSettled } from '#core/model/cheques.ts';
import { repaymentProgress } from '#core/model/debts.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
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
import { routeOf } from '../pages.ts';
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

/** What stands before the name of such a record, what people call it, and where it is changed. */
const kinds: Readonly<Record<HeldKind, readonly [label: TextTriple, called: string, route: (id: string) => string]>> = {
  goal: [['هدف', 'Goal', 'الهدف'], 'هدف goal هدف أهداف', (id) => routeOf('goal', id)],
  cheque: [['چک', 'Cheque', 'الشيك'], 'چک cheque check شيك چيك صك جك شيكات صكوك', (id) => routeOf('cheque', id)],
  plan: [
    ['قسط', 'Installments', 'الأقساط'],
    'وام قسط اقساط تسهیلات loan installment instalment emi قرض قروض قسط اقساط vam ghest',
    (id) => routeOf('plan', id),
  ],
  debt: [['بدهی و طلب', 'Debt', 'الدين'], 'قرض بدهی بدهکار طلب debt دين ديون', (id) => routeOf('debt', id)],
  rule: [
    ['پرداخت تکراری', 'Recurring payment', 'الدفعة المتكررة'],
    'تکراری recurring تكرار',
    (id) => `/app/recurring?ask=paused&rule=${encodeURIComponent(id)}`,
  ],
  reminder: [['یادآور', 'Reminder', 'التذكير'], 'یادآور یادآوری reminder تذكير', () => '/app/reminders'],
  alert: [['هشدار', 'Alert', 'التنبيه'], 'هشدار alert تنبيه', () => '/app/hoshdar'],
  budget: [
    ['بودجه', 'Budget', 'الميزانية'],
    'بودجه سقف budget ميزانية',
    (id) => `/app/budgets?open=${encodeURIComponent(id)}`,
  ],
};

export const labelOf = (kind: HeldKind, t: Texts): string => t(...kinds[kind][0]);

function heldBy({ recordsOf, categories, db, owner, now, rates }: Basis): readonly Held[] {
  const held = (kind: HeldKind, id: string, name: string | null | undefined, rials?: number | null): Held => ({
    ...{ kind, id, name: name ?? '', route: kinds[kind][2](id), rials: rials ?? undefined },
  });
  const rialsOf = (amount: string | number, currencyId: string | null) =>
    rates.inRials(Number(amount), currencyId ?? '');
  const paid = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  return [
    ...recordsOf('hadaf', Hadaf)
      .filter(isOpenGoal)
      .map((one) => held('goal', one.id, one.onvan, isMoneyUnit(one) ? moneyInRials(one.meghdar, one) : undefined)),
    ...recordsOf('chek', Chek).map((one) => ({
      ...held('cheque', one.id, one.tarafHesabName, rialsOf(one.mablagh, one.currencyId)),
      isDone: isChequeSettled(one),
    })),
    ...recordsOf('aghsat', Aghsat).flatMap((one) => (isSettled(one) ? [] : held('plan', one.id, one.title))),
    ...recordsOf('talab', Talab).flatMap((debt) => {
      const { remaining } = repaymentProgress(debt, paid.get(debt.id) ?? []);
      const name = [debt.mokhatab && contactName(debt.mokhatab), debt.tozihat].filter(Boolean).join(' ');
      return remaining > 0 ? held('debt', debt.id, name, rialsOf(remaining, debt.currencyId)) : [];
    }),
    ...recordsOf('recurring-transaction', RecurringTransaction).flatMap((one) =>
      one.active ? held('rule', one.id, one.title, rialsOf(one.mablagh, one.currencyId)) : [],
    ),
    ...recordsOf('reminder', Reminder).flatMap((one) =>
      one.active && !one.doneAt ? held('reminder', one.id, one.title) : [],
    ),
    ...recordsOf('hoshdar', Hoshdar).flatMap((one) => (one.faal ? held('alert', one.id, one.onvan) : [])),
    ...budgetsInMonth(db, owner, yearMonthOf(now)).flatMap(({ id, categoryId, amount, currencyId, isActive }) => {
      const name = categories.get(categoryId ?? '')?.name;
      return isActive && name ? held('budget', id, name, rialsOf(amount, currencyId)) : [];
    }),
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
