// Lives the demo family's days one after another and notes every payment, as the family would have done in the app.

import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { type Due, dues, type Habit, habits, occasions, type Purse } from './habits.ts';

export interface Payment {
  /** Names the payment, the same at every start. */
  readonly key: string;
  readonly at: Date;
  readonly type: 'hazine' | 'daramad' | 'enteghal';
  readonly title: string;
  readonly toman: number;
  readonly category: string;
  /**
   * The purse that pays, but for income the one that receives.
   */
  readonly from: Purse;
  readonly to?: Purse;
  readonly due?: Due;
}

/** What can be paid on a day before it is known who has the money. */
type Plan = Omit<Payment, 'type' | 'key'>;
/**
 * The key is missing because live numbers the steps as they come out.
 */
type Step = Omit<Payment, 'key'>;

const incomes = new Set(['حقوق', 'پاداش و عیدی', 'کار آزاد', 'سود بانکی']);
/**
 * Prices grow by 34% a year from the start of 1402: two years later the level is about 1.8, and
 * before that date it is below 1.
 */
const yearlyRise = 1.34;
const tableDate = jalaliToDate(1402, 1).getTime();

/** How prices stand compared with the tables. */
const priceLevel = (at: Date) => yearlyRise ** ((at.getTime() - tableDate) / (365.25 * dayMs));

/**
 * Larger amounts get coarser steps: 1,234,567 becomes 1,230,000. At least one step remains, so
 * nothing costs 0.
 */
const rounded = (toman: number) => {
  const step = toman < 1e5 ? 500 : toman < 1e6 ? 1000 : toman < 1e7 ? 1e4 : 1e5;
  return Math.max(Math.round(toman / step), 1) * step;
};

/** What each purse holds at the start, in tomans at the prices of the tables. */
const firstBalances: Readonly<Record<Purse, number>> = {
  cash: 4e5,
  home: 25e5,
  nargess: 9e6,
  amir: 12e6,
  saving: 45e6,
};
/**
 * moveIn writes the same figure as the account's opening balance, so the purses here and the
 * stored accounts start equal.
 */
export const openingBalance = (purse: Purse, since: Date) => rounded(firstBalances[purse] * priceLevel(since));

/** Everything that the family of this seed paid and earned, in its order. */
export function* live(seed: number, since: Date, until: Date): Generator<Payment> {
  let number = 0;
  for (const step of daysOf(seed, since, until)) {
    // Steps after until are counted too, though not yielded, so a later start finds them under the
    // same key. That needs the same seed and the same since.
    const key = `${seed}.${number++}`;
    if (step.at <= until) yield { key, ...step };
  }
}

/**
 * The inner generators share one chance and one set of purses. Each random draw depends on how
 * many came before it, so an added or reordered draw changes the rest of the family's life.
 */
function* daysOf(seed: number, since: Date, until: Date): Generator<Step> {
  const chance = new Chance(seed);
  // Spreads the first times over each habit's interval, so they don't all fall on the first day.
  const nextTime = new Map(habits.map((habit) => [habit, since.getTime() + chance.between(0, habit.days) * dayMs]));
  const purses = new Map<Purse, number>();
  for (const purse of Object.keys(firstBalances) as Purse[]) purses.set(purse, openingBalance(purse, since));
  const held = (purse: Purse) => purses.get(purse)!;

  function* spend(plan: Plan): Generator<Step> {
    const type = incomes.has(plan.category) ? 'daramad' : 'hazine';
    // Tries to fill the purse first. If there is still too little, the expense is dropped without
    // a trace, which keeps a purse from going below zero.
    if (type === 'hazine' && held(plan.from) < plan.toman) yield* fill(plan.from, plan.toman, plan.at);
    if (type === 'hazine' && held(plan.from) < plan.toman) return;
    purses.set(plan.from, held(plan.from) + (type === 'hazine' ? -plan.toman : plan.toman));
    yield { ...plan, type };
  }

  /** Brings money to a purse that has too little, from the fullest of the others. */
  function* fill(purse: Purse, needed: number, at: Date): Generator<Step> {
    const salaries: Purse[] = ['nargess', 'amir'];
    const earners = salaries.filter((other) => other !== purse).sort((a, b) => held(b) - held(a));
    // The richer salary purse comes first, if it holds over 1.2 times the need; otherwise the
    // savings have to help.
    const source = [...earners, 'saving' as const].find((other) => held(other) > needed * 1.2) ?? 'saving';
    const step = (purse === 'cash' ? 2e5 : 1e6) * Math.max(Math.round(priceLevel(at)), 1);
    // At price level 2, home needing 5,300,000 takes steps of 2,000,000: three to cover it and
    // four to spare, so 14,000,000.
    const wanted = (Math.ceil(needed / step) + (purse === 'cash' ? 1 : 4)) * step;
    // Never more than the source's whole steps; with less than one step there, nothing moves.
    const toman = Math.min(wanted, Math.floor(held(source) / step) * step);
    const title = purse === 'cash' ? 'برداشت از خودپرداز' : 'انتقال برای خرج خانه';
    if (toman > 0) yield* move(source, purse, toman, title, new Date(at.getTime() - chance.between(4, 50) * 60_000));
  }

  function* move(from: Purse, to: Purse, toman: number, title: string, at: Date): Generator<Step> {
    purses.set(from, held(from) - toman);
    purses.set(to, held(to) + toman);
    yield { at, type: 'enteghal', title, toman, category: 'انتقال بین حساب‌ها', from, to };
  }

  /** Puts aside what is left over early in a month, and buys gold now and then. */
  function* save(at: Date): Generator<Step> {
    const step = 1e6;
    for (const purse of ['nargess', 'amir'] as const) {
      // Each earner keeps 19 million at current prices. At level 2 that is 38 million, so 43.7
      // million leave 5 million to put aside; under 2 million stays put.
      const spare = Math.floor((held(purse) - 19e6 * priceLevel(at)) / step) * step;
      if (spare >= 2 * step) yield* move(purse, 'saving', spare, 'پس‌انداز این ماه', at);
    }
    // Read after the transfers, so this month's savings count. At level 2, 160 million leave 40
    // million above the reserve, which exceeds the 30 million threshold and buys gold.
    const spare = held('saving') - 60e6 * priceLevel(at);
    if (spare > 15e6 * priceLevel(at)) {
      const plan = { title: 'خرید طلای آب‌شده', category: 'سرمایه‌گذاری', from: 'saving' } as const;
      yield* spend({ ...plan, toman: rounded(spare), at: new Date(at.getTime() + 3 * 3_600_000) });
    }
  }

  function plansOf(day: Date): Plan[] {
    const { month, day: date, weekday, year } = toJalali(day);
    const at = (earliest: number, latest: number) =>
      new Date(day.getTime() + chance.between(earliest, latest) * 3_600_000);
    const plans: Plan[] = [];
    for (const due of dues) {
      if (due.day !== date || (due.months && !due.months.includes(month))) continue;
      // newPriceIn is the month in which the price is renewed; 0 keeps the price of the beginning
      // for good, and without it the day's own price counts. A renewal before since is priced at
      // since.
      const priced = due.newPriceIn ? lastMonthStart(year, month, due.newPriceIn) : due.newPriceIn === 0 ? since : day;
      const toman = due.toman * (due.season?.[month - 1] ?? 1) * priceLevel(priced < since ? since : priced);
      // A due without an amount of its own pays 1.6% of the savings: 800,000 on 50 million.
      const interest = Math.floor(held('saving') * 0.016);
      plans.push({ ...due, at: at(9, 13), toman: rounded(due.toman ? toman : interest), due });
    }
    for (const { month: inMonth, day: onDay, ...occasion } of occasions) {
      if (inMonth !== month || onDay !== date) continue;
      plans.push({ ...occasion, at: at(11, 20), toman: rounded(occasion.toman * priceLevel(day)) });
    }
    for (const habit of habits) {
      // A habit whose time has come on an unsuitable day stays waiting for the next suitable one.
      if (nextTime.get(habit)! > day.getTime() || !suits(habit, month, weekday)) continue;
      // A habit of 10 days comes back after 6 to 14.
      nextTime.set(habit, day.getTime() + habit.days * chance.between(0.6, 1.4) * dayMs);
      const { category, from } = habit;
      const toman = rounded(chance.between(...habit.toman) * priceLevel(day));
      plans.push({ title: chance.pick(habit.titles), category, from, toman, at: at(...habit.hours) });
    }
    // Spending goes by the hour, so each payment finds what the earlier ones left.
    return plans.sort((a, b) => a.at.getTime() - b.at.getTime());
  }

  const day = new Date(since.getFullYear(), since.getMonth(), since.getDate());
  // setDate keeps to local midnight where adding 24 hours would drift when the clocks change.
  for (; day <= until; day.setDate(day.getDate() + 1)) {
    for (const plan of plansOf(day)) yield* spend(plan);
    if (toJalali(day).day === 4) yield* save(new Date(day.getTime() + 19 * 3_600_000));
  }
}

/**
 * A missing list sets no limit.
 */
const suits = ({ weekdays, months }: Habit, month: number, weekday: number) =>
  (!weekdays || weekdays.includes(weekday)) && (!months || months.includes(month));

/** The start of the given month that came last. */
const lastMonthStart = (year: number, month: number, wanted: number) =>
  jalaliToDate(month >= wanted ? year : year - 1, wanted);
