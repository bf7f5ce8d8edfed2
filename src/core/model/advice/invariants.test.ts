// What holds for any household, whatever it wrote down.
import { expect, test } from 'vitest';
import { dayNumber, startOfDay } from '../day-number.ts';
import { addJalaliMonths, jalaliToDate, toJalali } from '../jalali.ts';
import { balanceEffectOf, readAmount } from '../money.ts';
import { sortNewestFirst } from '../newest-first.ts';
import type { Books } from './books.ts';
import { aDayOf } from './course.ts';
import { type Advice, adviceOf } from './figures.ts';
import { dollar, Household } from './testing.ts';
import { toPayBefore } from './to-pay.ts';

/** The same numbers from 0 to 1 for the same seed. */
function chances(seed: number): () => number {
  // The product stays below 2 ** 53 for the seeds used here, so it is exact; the bit operations
  // below then cut it to 32 bits.
  let state = seed * 2_654_435_761;
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2_246_822_519) + 0x9e3779b9;
    // The shift by 0 makes the signed result unsigned, so the quotient reaches 0 but never 1.
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

const first = jalaliToDate(1405, 8, 20);
const everydayCategories = ['food', 'transport', 'leisure', 'clothes', null];

/** @param days how long it has been writing things down */
function randomHousehold(seed: number): { home: Household; random: () => number } {
  // All draws come from one sequence, so their order and number decide the household. The checks
  // below rebuild a household from its seed and rely on getting the same one.
  const random = chances(seed);
  // Both ends can come up, each half as often as a number between them: between(0, 4) is 0 below
  // 0.125 and 1 from there to 0.375.
  const between = (low: number, high: number) => Math.round(low + random() * (high - low));
  const home = new Household();
  const days = between(3, 130);
  home.at = startOfDay(first);
  home.account('card', between(0, 60_000), { noe: 'card' });
  home.account('savings', between(0, 9000), { noe: 'deposit' });
  home.account('dollars', 15_000, { currencyId: dollar });
  home.budgets = random() < 0.6 ? [{ categoryId: 'food', amount: between(3000, 12_000) }] : [];
  home.payday = random() < 0.3 ? between(1, 31) : null;
  home.goal('trip', between(0, 4000));
  if (random() < 0.7) home.rule('salary', 'daramad', between(20_000, 60_000), startOfDay(first, between(0, 30)));
  home.rule('rent', 'hazine', between(5000, 20_000), startOfDay(first, between(0, 30)));
  home.loan('car', between(1000, 6000), 36, startOfDay(first, between(0, 30)));
  home.cheque('school', between(1000, 9000), startOfDay(first, between(20, days + 30)), { categoryId: 'school' });
  // Drawn once: the chance of an everyday purchase on each day, so some households write down
  // nearly nothing and others something nearly daily.
  const write = random();
  for (let day = 0; day < days; day++) {
    home.at = new Date(+startOfDay(first, day) + 12 * 3_600_000);
    const isDue = (date: string | undefined) => date !== undefined && dayNumber(date) <= dayNumber(home.at);
    // The loop runs over a copy, as paying works on the same household while its rules are being
    // gone through.
    for (const { id, nextRunAt } of [...home.rules.values()]) if (isDue(nextRunAt)) home.payRule(id);
    const { aghsatBanki, tedadAghsatPardakhtShode: months } = home.plans.get('car')!;
    // No Jalali month is longer than 31 days, so steps of 31 days do not run ahead of monthly due
    // dates. With 2 installments paid, the third waits until 62 days after the first due date.
    if (isDue(startOfDay(aghsatBanki!.tarikhAvalinSarresid!, months * 31).toISOString())) home.payInstallment('car');
    if (random() < write) home.spend(between(100, 2000), everydayCategories[between(0, 4)]);
    if (random() < 0.02) home.spend(between(5000, 30_000), 'home');
    if (random() < 0.03) home.earn(between(1000, 30_000), random() < 0.7 ? 'freelance' : null);
    if (random() < 0.02) home.spend(between(100, 2000), 'food', { includeInReport: false });
    // The refund points at any earlier entry, whatever its kind; with nothing written down yet the
    // index finds nothing and the id stays undefined.
    if (random() < 0.02)
      home.earn(50, 'food', { refundOfId: home.transactions[between(0, home.transactions.length - 1)]?.id });
    if (random() < 0.02) home.share(900, 300, 'leisure');
  }
  // The last entries were made at noon, so the household is judged at one o'clock, after all of
  // them.
  home.at = new Date(+home.at + 3_600_000);
  return { home, random };
}

/** Judgements of life, which moving money about must not touch. */
const life = ({ month, usual, capacity, netWorth }: Advice) =>
  [month.income, month.spent, month.everyday, usual?.rials ?? 0, capacity ?? 0, netWorth].map(Math.round);

/**
 * A household's last day is at most 129 days after the first, still in 1405, so this due date lies
 * months ahead for each of them.
 */
const later = jalaliToDate(1406, 6, 1);
const moves: readonly ((home: Household) => void)[] = [
  (home) => home.move(700, 'savings'),
  (home) => home.deposit('trip', 700),
  (home) => home.deposit('trip', 700, false),
  (home) => home.debt('friend', 'bedehi', 90_000, later),
  (home) => home.debt('friend', 'talab', 700, null),
  (home) => home.trade(3),
  (home) => {
    home.debt('friend', 'talab', 700, null);
    home.repay('friend', 500);
  },
];

/**
 * Each entry gets its random key once, before sorting; drawing inside the comparison would make it
 * contradict itself. The given list stays as it was.
 */
const shuffled = <T>(list: readonly T[], random: () => number): readonly T[] =>
  list
    .map((entry) => [random(), entry] as const)
    .sort(([a], [b]) => a - b)
    .map(([, entry]) => entry);

/**
 * Movements are dropped and payables only counted, since their order may differ. Nine digits are
 * kept because adding the same numbers in another order can change the last ones: 0.1 + 0.2
 * becomes 0.3.
 */
const figuresOf = ({ movements: _, atHand, payables, ...rest }: Advice) =>
  JSON.stringify([rest, atHand, payables.length], (_key, value) =>
    typeof value === 'number' ? Number(value.toPrecision(9)) : value,
  );

const households = 2000;

test('what may be spent is there, stays there tomorrow, and nothing but life changes the judgement of life', () => {
  for (let seed = 1; seed <= households; seed++) {
    const { home, random } = randomHousehold(seed);
    const books = home.books();
    const advice = adviceOf(books, home.at);
    const { perDay, free, takings, nextIncome, plan, payables } = advice;
    const about = `household ${seed}`;

    // The days until the next income may together cost what is free plus the takings of those
    // days. With 900 free, takings of 10 and 30 days that is 1200, so 40 a day; the 1 allows for
    // rounding.
    expect(perDay.rials * nextIncome.days, about).toBeLessThanOrEqual(free + takings * nextIncome.days + 1);
    if (plan.aDay) expect(perDay.rials, about).toBeLessThanOrEqual(aDayOf(plan.aDay) + 1);

    // Entries left out of reports still change balances, so they are added to the movements. If
    // accounts opened with 100 and hold 65, a reported expense of 30 and a left out one of 5
    // explain the -35.
    const leftOut = books.transactions.filter(({ includeInReport }) => !includeInReport);
    const changed = [...books.balances.values()].reduce((sum, balance) => sum + balance, 0);
    const opened = books.accounts.reduce((sum, { mojodiAvaliye }) => sum + readAmount(mojodiAvaliye), 0);
    const explained = [
      ...advice.movements.map(({ rials }) => rials),
      ...leftOut.map((entry) => balanceEffectOf(entry)),
    ].reduce((sum, rials) => sum + rials, 0);
    expect(Math.round(explained), about).toBe(Math.round(changed - opened));

    const weekday = toJalali(home.at).weekday;
    // With weekday 3, movements of the last three days count, today included.
    const isWeekBlank = !advice.movements.some(
      ({ meaning, day }) => meaning === 'consumption' && day > dayNumber(home.at) - weekday,
    );
    if (isWeekBlank) expect(advice.thisWeek, about).toMatchObject({ usual: null, change: null });

    // Looking further ahead may add to what is to be paid but never lower it, so the sums must
    // already be in rising order.
    const ahead = [0, 5, 10, 20, 40].map((days) => toPayBefore(payables, dayNumber(home.at) + days));
    expect(ahead, about).toEqual(ahead.toSorted((a, b) => a - b));

    // Transactions are sorted again after shuffling, so only entries the sort holds equal can
    // change places; the other lists are turned round whole.
    const disordered: Books = {
      ...books,
      transactions: sortNewestFirst(shuffled(books.transactions, random)),
      accounts: books.accounts.toReversed(),
      rules: books.rules.toReversed(),
      deals: books.deals.toReversed(),
    };
    expect(figuresOf(adviceOf(disordered, home.at)), about).toBe(figuresOf(advice));

    if (seed % 10 === 0) checkPaidBefore(seed);
    checkTomorrow(seed, advice);
    checkPaying(seed, advice);
    if (advice.movements.length > 0) {
      // This changes the household itself, so it comes last; the checks above build their own.
      // Seed 8 takes move 1, a deposit for the trip.
      moves[seed % moves.length]!(home);
      expect(life(adviceOf(home.books(), home.at)), `${about}, after move ${seed % moves.length}`).toEqual(
        life(advice),
      );
    }
  }
});

/** Whether a loan is entered with the installments that were paid before or without them: what is open of it counts. */
function checkPaidBefore(seed: number) {
  // Either 36 installments began twelve months earlier with 12 entered as paid, or 24 begin in
  // three days. Both leave the same 24 open, so the figures must match.
  const [whole, rest] = [12, 0].map((paid) => {
    const { home } = randomHousehold(seed);
    home.loan('house', 900, 24 + paid, addJalaliMonths(startOfDay(home.at, 3), -paid));
    if (paid > 0) home.enterPaid('house', paid);
    return figuresOf(adviceOf(home.books(), home.at));
  });
  expect(whole, `household ${seed}, with a loan that is old`).toBe(rest);
}

/** Who spends no more than may be spent today, outside budgets, may spend as much tomorrow, while an income is expected. */
function checkTomorrow(seed: number, today: Advice) {
  const { home } = randomHousehold(seed);
  // The figure is in rials and the household spends in units of 10,000 rials: 2,500,000 becomes
  // 250. It must be spent before the clock moves, to count for today.
  if (today.perDay.rials > 0) home.spend(today.perDay.rials / 10_000, 'leisure');
  home.at = startOfDay(home.at, 1);
  const tomorrow = adviceOf(home.books(), home.at);
  // What may rightly move the figure overnight. Payables are compared by amount alone, as their
  // distance in days shrinks anyway; if anything here differs, the household is passed over.
  const frame = ({ plan, nextIncome, usual, payables, toPayUntilIncome, movements }: Advice) =>
    JSON.stringify([
      +plan.cycle.from,
      plan.income,
      plan.isIncomeKnown,
      plan.aDay === null,
      plan.monthlyIncome,
      +nextIncome.date,
      usual?.rials,
      toPayUntilIncome,
      payables.map(({ rials }) => rials),
      movements.filter(({ meaning }) => meaning === 'spike').length,
    ]);
  // The clock already stands on tomorrow, so day 1 means that a new month has begun.
  const isSameMonth = toJalali(home.at).day > 1;
  const isPayday = dayNumber(today.nextIncome.date) <= dayNumber(home.at);
  if (!isSameMonth || isPayday || !today.plan.isIncomeKnown || frame(today) !== frame(tomorrow)) return;
  // On the first days it follows what a day has cost so far.
  if (['plan', 'usual'].includes(tomorrow.perDay.limit) && !tomorrow.plan.isMeasured) return;
  expect(tomorrow.perDay.rials, `household ${seed}, tomorrow`).toBeGreaterThanOrEqual(today.perDay.rials);
}

/** Paying what was counted as due leaves the figure of the day alone. */
function checkPaying(seed: number, before: Advice) {
  const { home } = randomHousehold(seed);
  // Only a payment due before the next income was held back from the daily figure; overdue ones
  // match too.
  const due = before.payables.find(({ day }) => day < dayNumber(home.at) + before.nextIncome.days);
  if (due?.id === 'rent') home.payRule('rent');
  else if (due?.id === 'car') home.payInstallment('car');
  else if (due?.id === 'school') home.payCheque('school');
  else return;
  const after = adviceOf(home.books(), home.at);
  // The limit is compared as well, so the same amount reached for another reason still fails.
  const figureOf = ({ perDay: { rials, limit } }: Advice) => [rials, limit];
  expect(figureOf(after), `household ${seed}, after ${due.id}`).toEqual(figureOf(before));
}
