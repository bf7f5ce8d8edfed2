// Goals, budgets and what is owned, with the figures by which they can be put in order.
import { formatPercent } from '#core/model/format.ts';
import { isReached } from '#core/model/goals/value.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { costOf, hasEstimate, profitOf, worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { budgetsNow } from '../../once.ts';
import { categoryName } from '../movements/naming.ts';

/**
 * One line of a ranking. The order comes from value and the reader sees text, and the two may be
 * in different units: a cheque has a day number as its value and a sum with a date as its text.
 */
interface Ranked {
  readonly name: string;
  /**
   * Comparable within one measure only. Depending on the measure it is a day number, milliseconds,
   * rials or a percentage.
   */
  readonly value: number;
  readonly text: string;
}

/** What is asked, and the things by it: the one meant by "most" has the highest value. */
type Measure = readonly [asked: string, rank: () => readonly Ranked[]];

/**
 * What the ranked functions hand back: where the things are shown in the app, and the ways to
 * order them. Building a Kind may read records, but the entries of a measure are made when its
 * rank is called.
 */
export interface Kind {
  readonly title: TextTriple;
  readonly route: string;
  readonly source: string;
  readonly measures: readonly Measure[];
}

export function rankedGoals(basis: Basis): Kind {
  const { now, money, language } = basis;
  // Goals already reached are left out of both measures, so the soonest is one that is still being
  // saved for.
  const open = goalsFor(basis, now).filter(({ value }) => !isReached(value));
  return {
    title: ['هدف‌ها', 'Goals', 'الأهداف'],
    route: '/app/hadaf',
    source: 'list_savings_goals',
    measures: [
      [
        'soonest/latest/ends/arrives ?ends ?arrives ?enough ?when ?late',
        () =>
          open.flatMap(({ goal, paceWith }) => {
            // Worked out inside the measure, so the pace is not needed for a question about sums.
            // A goal for which no date comes out is left out, since it has no place in an order by
            // time.
            const { date } = paceWith();
            return date
              ? [{ name: goal.onvan, value: +date, text: formatJalaliMonthYear(yearMonthOf(date), language) }]
              : [];
          }),
      ],
      [
        'most/more/least/less ?saved ?left',
        () =>
          open.map(({ goal, value }) => ({
            name: goal.onvan,
            value: value.target,
            text: money.ofRials(value.target),
          })),
      ],
    ],
  };
}

export function rankedBudgets(basis: Basis): Kind {
  const { money } = basis;
  const all = budgetsNow(basis);
  // Value and text both come from the same sumOf, so the figure shown is the one that was ranked.
  const by = (sumOf: (budget: (typeof all)[number]) => number) => () =>
    all.map((budget) => ({
      name: categoryName(basis, budget.categoryId) ?? '',
      value: sumOf(budget),
      text: money.own(sumOf(budget), budget.currencyId),
    }));
  // What is left may be below zero: a budget of 500 with 620 spent has the value -120 and ranks
  // under one that is just used up at 0.
  return {
    title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
    route: '/app/budgets',
    source: 'list_budgets',
    measures: [
      ['left', by(({ amount, spentAmount }) => amount - spentAmount)],
      ['most/more/least/less !spending !exceeded', by(({ amount }) => amount)],
    ],
  };
}

/** @param ids of those that were meant by a name for many, such as "ملک" */
export function rankedOwned(basis: Basis, ids: ReadonlySet<string>): Kind {
  const { db, owner, now, money, language, recordsOf, rates } = basis;
  // An empty set means everything here, unlike in rankedLoans, where it matches nothing. The same
  // set may hold ids of properties and of asset types, as both lists below are filtered by it.
  const isMeant = (id: string) => ids.size === 0 || ids.has(id);
  const properties = recordsOf('property', Property)
    .filter(({ id }) => isMeant(id))
    .map((one) => ({ ...one, name: one.title ?? one.propertyType }));
  // Holdings that were sold completely have a quantity of 0 and are dropped, so they take no part
  // in the order by profit either.
  const held = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.filter(({ typeId, quantity }) => quantity > 0 && isMeant(typeId))
    .map((holding) => {
      // Where the type is not found an empty record is read in its place, so the holding stays in
      // the ranking without a recorded name.
      const type = findType(db, owner, holding.typeId);
      return { ...holding, name: tradedName(AssetType.read(type ? sentType(type) : {}).name ?? '', language) };
    });
  // The signed percentage decides the order, but the text shows it without its sign, since the sum
  // before it has one. A loss of 12.5 percent ranks as -12.5 and is written as a negative sum with
  // 12.5 in brackets.
  const percent = (name: string, value: number, rials: number): Ranked => ({
    name,
    value,
    text: `${money.ofRials(rials, { signed: true })} (${formatPercent(Math.abs(value), language)})`,
  });
  return {
    title: ['دارایی‌ها', 'Assets', 'الأصول'],
    route: '/app/daraei',
    source: 'list_assets',
    measures: [
      [
        'profit/compare ?profit ?compare ?paid ?bought',
        () => [
          ...properties.flatMap((one) => {
            // Undefined means that no profit can be told, which is not the same as a profit of 0,
            // so such a property is left out. Otherwise a gain of 50 on a cost of 200 gives 25
            // percent, whatever the currency, and only the sum shown is turned into rials.
            const gain = profitOf(one);
            return gain === undefined
              ? []
              : [percent(one.name, (gain / costOf(one)) * 100, rates.inRials(gain, one.currencyId) ?? 0)];
          }),
          ...held.flatMap(({ name, profit, profitPercent }) =>
            profit === null || profitPercent === null ? [] : [percent(name, profitPercent, profit)],
          ),
        ],
      ],
      [
        'most/more/least/less ?worthIt ?price',
        () => [
          ...properties.filter(hasEstimate).map((one) => {
            // Only properties with an estimate get here. Their worth is in their own currency and
            // has to become rials to stand beside the holdings, whose value is used as rials
            // already.
            const rials = rates.inRials(worthOf(one), one.currencyId) ?? 0;
            return { name: one.name, value: rials, text: money.ofRials(rials) };
          }),
          ...held
            .filter(({ unknown }) => !unknown)
            .map(({ name, value }) => ({ name, value, text: money.ofRials(value) })),
        ],
      ],
    ],
  };
}
