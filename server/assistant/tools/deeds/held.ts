// Which of the household's records is meant: "چک مدرسه", "اون قسط یخچاله", "بدهی آسانسور". Whatever of a record was said counts: its
// name, whose it is, what it is for and its kind.

import { isChequeSettled } from '#core/model/cheques.ts';
import { recordedName } from '#core/model/given-names.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { openDuesOf } from '#core/model/installments/due-months.ts';
import { isSettled, monthlyAmount, planRials } from '#core/model/installments/plan.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { Talab } from '#core/model/records/talab.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import { isFiller } from '../../lexicon/read.ts';
import { meaningsOf, sameWord } from '../../lexicon/same-words.ts';
import { once } from '../../once.ts';
import { isGivenName, isTitle } from '../../words/people.ts';
import { wordsOf } from '../../words/spelling.ts';
import { inRialsOf } from '../due-query.ts';
import { openDebts } from '../open-debts.ts';
import { type HeldKind, isKindWord, kindsSaid } from './kinds.ts';

/**
 * One shape for records that are stored quite differently, so that `heldAs` can weigh a goal
 * against a cheque or a debt with the same rule. `heldBy` fills it, and the callers act on `kind`,
 * `id` and `route`.
 */
export interface Held {
  readonly kind: HeldKind;
  /**
   * The record's own id, except for a budget, where it is the id of the category. A budget's own
   * id stands only in its `route`.
   */
  readonly id: string;
  /**
   * May be empty: a cheque may name no counterparty, a recurring payment may have no title, and a
   * budget's category may not be found.
   */
  readonly name: string;
  /** Its own page, or the list where it stands. */
  readonly route: string;
  /** What it amounts to; undefined for what is not counted in money. */
  readonly rials?: number | undefined;
  /**
   * Filled in for cheques alone. The other kinds are dropped by `heldBy` once they are closed, so
   * undefined counts as open.
   */
  readonly isDone?: boolean;
  /** When it falls due. */
  readonly day?: string | null;
  /** All that people may call it by. */
  readonly calls: readonly string[];
}

/** What stands before the name of such a record. */
export const labelOf = (kind: HeldKind, t: Texts): string =>
  ({
    goal: t('هدف', 'Goal', 'الهدف'),
    cheque: t('چک', 'Cheque', 'الشيك'),
    plan: t('قسط', 'Installments', 'الأقساط'),
    debt: t('بدهی و طلب', 'Debt', 'الدين'),
    rule: t('پرداخت تکراری', 'Recurring payment', 'الدفعة المتكررة'),
    reminder: t('یادآور', 'Reminder', 'التذكير'),
    alert: t('هشدار', 'Alert', 'التنبيه'),
    budget: t('بودجه', 'Budget', 'الميزانية'),
    lease: t('پایان قرارداد', 'End of the lease', 'نهاية العقد'),
  })[kind];

/**
 * Reduces a name to the distinct words it can be recognised by. Fillers, titles and single letters
 * go, a plural ending is cut where at least two letters stand before it ("کتابهای" becomes
 * "کتاب"), and `sameWord` brings the rest to the form that spoken words are compared in. A name of
 * fillers alone yields an empty list, so no spoken word can hit it.
 */
const named = (text: string): readonly string[] => [
  ...new Set(
    wordsOf(text).flatMap(({ word }) =>
      isFiller(word) || isTitle(word) || word.length < 2 ? [] : [sameWord(word.replace(/(?<=..)ها(?:ی)?$/, ''))],
    ),
  ),
];

export const heldBy = once((basis): readonly Held[] => {
  const { recordsOf, categories, db, owner, now } = basis;
  // Yields nothing usable for some sums, hence the `?? undefined` further down. Such a record can
  // still be found by name, but no figure will match it.
  const inRials = inRialsOf(basis);
  const page = (path: string, id: string) => `/app/${path}/${encodeURIComponent(id)}`;
  // The debts below are taken from `openDebts`, and their due day is joined on from here by id. A
  // debt without one gets null.
  const dueOfDebt = new Map(recordsOf('talab', Talab).map(({ id, sarResid }) => [id, sarResid]));
  // Closed goals, plans, debts, rules, reminders and alerts are left out before they take this
  // shape. Settled cheques stay in, marked with `isDone`, so whoever wants open ones must filter,
  // as the cheque tools do.
  return [
    ...recordsOf('hadaf', Hadaf)
      .filter(isOpenGoal)
      .map((goal) => ({
        ...{ kind: 'goal' as const, id: goal.id, name: goal.onvan, route: page('hadaf', goal.id) },
        ...{
          day: goal.tarikhHadaf,
          rials: isMoneyUnit(goal) ? moneyInRials(goal.meghdar, goal) : undefined,
          calls: named(goal.onvan),
        },
      })),
    ...recordsOf('chek', Chek).map((cheque) => ({
      ...{ kind: 'cheque' as const, id: cheque.id, route: page('chek', cheque.id) },
      ...{ name: cheque.tarafHesabName ?? '', rials: inRials(Number(cheque.mablagh), cheque.currencyId) ?? undefined },
      ...{ isDone: isChequeSettled(cheque), day: cheque.tarikhSarRasid, calls: named(cheque.tarafHesabName ?? '') },
    })),
    ...recordsOf('aghsat', Aghsat)
      .filter((plan) => !isSettled(plan))
      .map((plan) => ({
        ...{ kind: 'plan' as const, id: plan.id, name: plan.title, route: page('aghsat', plan.id) },
        day: openDuesOf(plan, inRials, now)
          .find(({ item }) => +item.dueDate > now)
          ?.item.dueDate.toISOString(),
        ...{ rials: planRials(plan, monthlyAmount(plan), inRials), calls: named(plan.title) },
      })),
    ...openDebts(basis).map(({ id, who, rials, note }) => ({
      ...{ kind: 'debt' as const, id, name: who, route: page('talab', id), rials, calls: named(`${who} ${note}`) },
      day: dueOfDebt.get(id) ?? null,
    })),
    ...recordsOf('recurring-transaction', RecurringTransaction)
      .filter(({ active }) => active)
      .map(({ id, title, mablagh, currencyId, nextRunAt }) => ({
        ...{ kind: 'rule' as const, id, name: title ?? '', route: '/app/recurring', day: nextRunAt },
        ...{ rials: inRials(Number(mablagh), currencyId) ?? undefined, calls: named(title ?? '') },
      })),
    ...recordsOf('reminder', Reminder)
      .filter(({ active, doneAt }) => active && !doneAt)
      .map(({ id, title, at }) => ({
        ...{ kind: 'reminder' as const, id, name: title, route: '/app/reminders', day: at, calls: named(title) },
      })),
    ...recordsOf('hoshdar', Hoshdar)
      .filter(({ faal }) => faal)
      .map(({ id, onvan }) => ({
        ...{ kind: 'alert' as const, id, name: onvan, route: '/app/hoshdar', calls: named(onvan) },
      })),
    ...budgetsInMonth(db, owner, yearMonthOf(now)).flatMap(({ id, categoryId, amount, currencyId, isActive }) => {
      // Without a category there would be no name to call the budget by.
      if (!isActive || !categoryId) return [];
      const name = categories.get(categoryId)?.name ?? '';
      const route = `/app/budgets?open=${encodeURIComponent(id)}`;
      const rials = inRials(amount, currencyId) ?? undefined;
      // Who writes Arabic is understood in Persian.
      const calls = named(`${name} ${recordedName('transaction-category', name)}`);
      return [{ kind: 'budget' as const, id: categoryId, name, route, rials, calls }];
    }),
  ];
});

/**
 * The share of a record's sum by which a spoken figure may miss it. For a cheque of 140,000,000
 * rials, anything within 1,400,000 either way still fits.
 */
const near = 0.01;
/** Nobody speaks of these without saying what they are. */
const ownKinds: ReadonlySet<HeldKind> = new Set(['alert', 'reminder']);
/** "سفره" is no "سفر", but "همون گوشته" the meat. */
const ownWords = /^(?:سفره|خونه|خانه|نامه|شیره|دسته|دوره|بسته|هفته|ماهه|تخته)$/;
/**
 * For the words listed above, the meaning that is merely the word without its final "ه" is
 * dropped: "سفره" loses "سفر" and keeps its other forms. Any other word keeps all its meanings.
 */
export const formsSaid = (word: string): readonly string[] =>
  ownWords.test(word) ? meaningsOf(word).filter((form) => word !== `${form}ه`) : meaningsOf(word);

/** Those that the words fit best; several where nobody can tell. */
export function heldAs(
  all: readonly Held[],
  words: readonly string[],
  figures: readonly number[] = [],
): readonly Held[] {
  // A kind that was said restricts the choice: once "چک" is heard as a cheque, no goal competes,
  // however well its name fits.
  const kinds = kindsSaid(words);
  const among = all.filter(({ kind }) => (kinds.length > 0 ? kinds.includes(kind) : !ownKinds.has(kind)));
  // Kind words have done their work in the filter above and must not count as part of a name too.
  const said = words.filter((word) => !isFiller(word) && !isKindWord(word));
  // A missing sum becomes 0, and the `rials > 0` below keeps a figure of 0 from matching it.
  const weigh = ({ kind, calls, rials = 0 }: Held) => {
    const called = said.filter((word) => formsSaid(word).some((form) => calls.includes(form)));
    // "پول تو جیبی هستی" is not her laptop.
    if (kind === 'goal' && kinds.length === 0 && called.every(isGivenName)) return 0;
    const isSum = figures.some((figure) => Math.abs(figure - rials) <= rials * near && rials > 0);
    // Each spoken word that fits counts one, the sum only a half. So a sum decides between equal
    // names but never outweighs a further word: of two cheques for the same person, the one with
    // the right sum gets 1.5 against 1. A sum with neither name nor kind counts nothing.
    return called.length + (isSum && (called.length > 0 || kinds.length > 0) ? 0.5 : 0);
  };
  const weights = among.map((held) => ({ held, weight: weigh(held) }));
  // The 0 covers an empty list, where `Math.max` would give -Infinity and slip past the check
  // below.
  const most = Math.max(0, ...weights.map(({ weight }) => weight));
  // A bare "چک" is enough if there is just one cheque. If another word was said that fits nothing,
  // the single cheque is not taken for it, and the result is empty.
  if (most === 0) return kinds.length > 0 && among.length === 1 && said.length === 0 ? among : [];
  const best = weights.filter(({ weight }) => weight === most).map(({ held }) => held);
  // Open ones are preferred only among equals. A settled record that fits better has already won
  // by weight.
  const open = best.filter(({ isDone }) => !isDone);
  return open.length > 0 ? open : best;
}
