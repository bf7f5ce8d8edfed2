/*
 * Checks the figures that `adviceOf` draws from a household's books. The table at the top reads
 * ready-made evenings through `onEvening`; the tests below it build a `Household` of their own,
 * record accounts, rules and payments, and hand `home.books()` with a moment to `adviceOf`.
 * `home.at` is the clock of such a household, so it has to be moved before something is recorded
 * for another day. Expected sums are in thousands of tomans, as are the amounts given to the
 * household's methods, while the advice itself counts in rials.
 */
import { expect, test } from 'vitest';
import { forecastOf } from '../budgets/month-figures.ts';
import { placeInMonth } from '../budgets/month-place.ts';
import { restOfBudgets } from '../budgets/rest.ts';
import { goalPace } from '../goals/pace.ts';
import { goalValue } from '../goals/value.ts';
import { jalaliToDate, yearMonthOf } from '../jalali.ts';
import { HadafVariz } from '../records/hadaf.ts';
import type { Facts } from './facts.ts';
import { adviceOf } from './figures.ts';
import { dollar, Household } from './testing.ts';
import { bahman, dey, onEvening } from './testing-months.ts';

/**
 * Ten rials are a toman, so 10,000 rials make one of these units: 4,333,333 rials read as 433.
 * Null, undefined and NaN all end as null, which keeps a figure that nobody knows apart from a
 * real 0.
 */
const thousands = (rials: number | null | undefined) =>
  rials == null || Number.isNaN(rials) ? null : Math.round(rials / 10_000);

/**
 * Looks at the first goal alone, and the books must hold one.
 */
function paceOfGoal({ books, today }: Facts) {
  const [goal] = books.goals;
  return goalPace(goal!, books.deposits, goalValue(goal!, books.deposits, books.priceOf), () => 0, today);
}
/**
 * A share of 0.43 reads as 43; null stays null, so an unknown share is not taken for 0%.
 */
const percent = (share: number | null) => (share === null ? null : Math.round(share * 100));

// biome-ignore format: a table
test.each([
  ['at hand',          [35_700, 13_800, 2_500, 31_200, 23_700, 9_500]],
  ['set aside',        [0, 500, 0, 0, 0, 0]],
  ['days to income',   [24, 7, 1, 22, 10, 1]],
  ['to pay',           [16_200, 12_000, 0, 12_200, 12_200, 300]],
  ['to pay this month', [16_200, 12_000, 0, 12_200, 12_200, 300]],
  ['a day',            [793, 185, 590, 398, 460, 1_100]],
  ['limited by',       ['plan', 'free', 'ahead', 'budgets', 'budgets', 'ahead']],
  ['usual',            [null, 9_130, 8_586, 8_300, 8_300, 8_300]],
  ['month end',        [19_500, -526, 2_500, 13_190, 9_010, 9_200]],
  ['runway',           [null, 4, 1, 22, 10, 1]],
  ['expected',         [45_000, 51_000, 51_000, 45_000, 50_000, 50_000]],
  ['dues of the plan', [31_200, 31_200, 31_200, 27_200, 27_200, 27_500]],
  ['plan left',        [17_500, 15_300, 14_500, 17_000, 17_300, 15_000]],
  ['income',           [45_000, 51_000, 51_000, 45_000, 50_000, 50_000]],
  ['spent',            [17_300, 26_200, 48_500, 16_300, 24_000, 30_200]],
  ['everyday',         [2_300, 7_000, 8_300, 1_300, 6_000, 8_000]],
  ['into assets',      [0, 27_000, 15_000, 0, 0, 0]],
  ['this week',        [1_100, 1_600, 1_300, 0, 2_100, 2_000]],
  ['against usual',    [null, null, 18, null, 23, 3]],
  ['against last month', [null, null, null, null, null, null]],
  ['capacity',         [null, null, null, 2_500, 2_500, 2_500]],
  ['net worth',        [36_000, 37_300, 15_000, 43_700, 41_000, 38_700]],
  ['reserve',          [null, 0.1, 0.2, 0.8, 0.5, 0.4]],
  ['dues of income',   [43, 43, 43, 43, 43, 43]],
  ['pressure',         [9, 9, 9, 9, 9, 9]],
  ['food budget left', [6_000, 3_000, 2_100, 7_000, 3_800, 1_800]],
  ['its forecast',     [null, 6_304, 5_900, 5_130, 5_970, 6_200]],
  ['goal: behind',     [4_000, 1_000, 1_000, 1_000, 1_000, 1_000]],
  ['needed a month',   [3_333, 2_500, 2_500, 2_500, 2_500, 2_500]],
])('%s of the household on its six evenings', (name, expected) => {
  // The order of these days is the order of the columns in the table: three evenings of one month,
  // then three of the next.
  const evenings = [dey(7), dey(24), dey(30), bahman(9), bahman(21), bahman(30)];
  const figures = evenings.map((day) => {
    const facts = onEvening(day);
    // `advice` keeps what is not taken out by name here, such as `runway` or `capacity`, so a
    // figure moved into a nested object must be moved here too.
    const { atHand, plan, month, perDay, usual, thisWeek, ...advice } = facts.advice;
    const [food] = facts.books.budgets;
    // The rest is worked out for the food budget alone, in its own currency, since the forecast
    // below is about that budget only.
    const rest = restOfBudgets(facts, [food!], food!.currencyId);
    const pace = paceOfGoal(facts);
    // The keys must match the names in the table to the letter. Budget amounts are in tomans,
    // hence the factor of 10 before `thousands`. A forecast that is null becomes NaN first: null
    // times 10 would be 0 and pass for a known forecast. The `&&` lets null through unrounded.
    const known: Record<string, string | number | null> = {
      'at hand': thousands(atHand.rials),
      'set aside': thousands(atHand.setAside),
      'days to income': advice.nextIncome.days,
      'to pay': thousands(advice.toPayUntilIncome),
      'to pay this month': thousands(advice.toPayThisMonth),
      'a day': thousands(perDay.rials),
      'limited by': perDay.limit,
      usual: thousands(usual?.rials),
      'month end': thousands(advice.monthEnd),
      runway: advice.runway,
      expected: thousands(plan.income),
      'dues of the plan': thousands(plan.dues),
      'plan left': thousands(plan.left),
      income: thousands(month.income),
      spent: thousands(month.spent),
      everyday: thousands(month.everyday),
      'into assets': thousands(month.intoAssets),
      'this week': thousands(thisWeek.spent),
      'against usual': thisWeek.change && Math.round(thisWeek.change),
      'against last month': advice.thisMonth.change,
      capacity: thousands(advice.capacity),
      'net worth': thousands(advice.netWorth),
      reserve: advice.reserve && Number(advice.reserve.toFixed(1)),
      'dues of income': percent(plan.duesShare),
      pressure: percent(plan.pressure),
      'food budget left': thousands((food!.amount - food!.spentAmount) * 10),
      'its forecast': thousands((forecastOf(food!, placeInMonth(yearMonthOf(day), day), rest) ?? Number.NaN) * 10),
      'goal: behind': thousands(pace.behind),
      'needed a month': thousands(pace.neededMonthly),
    };
    // Each row works out the whole record for all six evenings and picks one figure. A name
    // without a key gives undefined, which equals neither a number nor null, so a misspelt row
    // fails.
    return known[name];
  });
  expect(figures).toEqual(expected);
});

const purse = { name: 'purse', noe: 'cash', amount: 100 };
const savings = { name: 'savings', noe: 'deposit', amount: 5000 };
const abroad = { name: 'abroad', noe: 'card', amount: 9000, currencyId: dollar };

// The two numbers are what is at hand and what counts as saved. With a rial card it is 100 + 700 =
// 800, and 5,000 stay saved. Without that card the savings move over as a whole: 100 + 5,000 =
// 5,100, and 0 saved. The dollar card counts only when neither is there: 100 + 9,000.
test.each([
  [
    'a card is lived on, the rest is saved',
    [purse, savings, abroad, { name: 'card', noe: 'card', amount: 700 }],
    800,
    5000,
  ],
  ['beside a purse, a savings account is lived on', [purse, savings, abroad], 5100, 0],
  ['and without any other, a card of another currency', [purse, abroad], 9100, 0],
  ['dollars at home are no money for the day', [purse, { ...abroad, noe: 'cash' }], 100, 0],
])('%s', (_, accounts, atHand, saved) => {
  const home = new Household();
  for (const { name, amount, ...account } of accounts) home.account(name, amount, account);
  const known = adviceOf(home.books(), dey(7)).atHand;
  // Both are compared at once, so that an account counted on both sides, or on neither, shows.
  expect([thousands(known.rials), thousands(known.savings)]).toEqual([atHand, saved]);
});

/** What it needs until the next one is far more than it has on the day on which the salary comes. */
test.each([
  ['on its day, before anybody recorded it', 1, null, 1, 40_000],
  ['three days late', 4, null, 1, 40_000],
  ['so late that nobody counts on it any more', 9, null, 22, 0],
  ['recorded without a word that it was the salary', 4, 38_000, 27, 0],
])('a salary is waited for: %s', (_, day, earned, days, coming) => {
  const home = new Household();
  home.account('card', 3000, { noe: 'card' });
  home.rule('salary', 'daramad', 40_000, bahman(1));
  home.rule('rent', 'hazine', 15_000, bahman(20));
  // Nine hours past the moment that `bahman` gives, in milliseconds.
  home.at = new Date(+bahman(day) + 9 * 3_600_000);
  // The sum earned is 38,000 where the rule says 40,000, and no rule is named: it has to be
  // recognised as the salary all the same.
  if (earned) home.earn(earned);
  const { nextIncome, lacking, comingThisMonth } = adviceOf(home.books(), home.at);
  // While the salary is awaited, it is expected tomorrow, even when three days late. Otherwise the
  // next one counts, on the first of the following month: from the 9th of a month of 30 days that
  // is 22 days, from the 4th it is 27.
  expect([nextIncome.days, thousands(comingThisMonth)]).toEqual([days, coming]);
  // Only where nobody counts on the salary must the 3,000 on the card carry the rent of 15,000,
  // which lacks 12,000. With a salary due tomorrow the rent of the 20th falls after it, and with
  // 38,000 earned there is enough.
  expect(thousands(lacking)).toBe(days > 1 && !earned ? 12_000 : 0);
});

test('what records itself counts from its day on, also on a phone that is offline and has not recorded it', () => {
  const home = new Household();
  home.account('card', 3000, { noe: 'card' });
  // Both come on the last day of a shorter month.
  const itself = { confirmMode: 'auto' };
  home.rule('salary', 'daramad', 40_000, jalaliToDate(1405, 6, 31), itself);
  // Weekly from the 25th of a month of 31 days: the second one falls on the 1st of the next month,
  // which is the day looked at, and counts already.
  home.rule('allowance', 'hazine', 500, jalaliToDate(1405, 6, 25), { interval: 'haftegi', ...itself });
  // Without `itself` this one waits for somebody to confirm it, so it stays open after its day.
  home.rule('rent', 'hazine', 15_000, jalaliToDate(1405, 6, 31));
  home.at = jalaliToDate(1405, 7, 1);
  const { atHand, lacking, nextIncome, toPayThisMonth, plan } = adviceOf(home.books(), home.at);
  // At hand are 3,000 + 40,000 less two allowances of 500, so 42,000. To pay are the open rent of
  // the 31st, the one of this month, and four more allowances on the 8th, 15th, 22nd and 29th:
  // 15,000 + 15,000 + 2,000.
  expect([atHand.rials, lacking, toPayThisMonth].map(thousands)).toEqual([42_000, 0, 32_000]);
  // This month has only 30 days, so the salary of the 31st moves to the 30th, 29 days from the
  // 1st.
  expect([nextIncome.days, thousands(plan.income)]).toEqual([29, 40_000]);
});

test('the rent of the last of a month that is paid on the first takes nothing of the new month’s share', () => {
  const home = new Household();
  home.account('card', 3000, { noe: 'card' });
  home.rule('salary', 'daramad', 40_000, jalaliToDate(1405, 6, 31), { confirmMode: 'auto' });
  home.rule('rent', 'hazine', 15_000, jalaliToDate(1405, 7, 30));
  home.at = jalaliToDate(1405, 8, 1);
  // A function, because the books have to be read anew after the rent is paid.
  const left = () => thousands(adviceOf(home.books(), home.at).plan.left);
  expect(left()).toBe(25_000);
  home.payRule('rent');
  // Still 40,000 less the one rent of 15,000 that belongs to this month. Were the late payment
  // charged to it as well, only 10,000 would be left.
  expect(left()).toBe(25_000);
});

test('a salary that was told today counts for the share of dues and for a day, also when it begins next month', () => {
  const home = new Household();
  home.account('card', 30_000, { noe: 'card' });
  home.rule('rent', 'hazine', 18_000, bahman(5));
  home.rule('pension', 'daramad', 14_000, dey(25));
  home.rule('salary', 'daramad', 46_000, bahman(1));
  home.at = dey(21);
  const { plan, perDay } = adviceOf(home.books(), home.at);
  // The share is 18,000 of 14,000 + 46,000, so 30%, although the month's own income is still the
  // pension alone.
  expect([percent(plan.duesShare), thousands(plan.income)]).toEqual([30, 14_000]);
  expect(thousands(perDay.rials)).toBeGreaterThan(1000);
});

test('what was bought on credit is spent when it is paid, and money that was borrowed never', () => {
  const home = new Household();
  home.account('card', 30_000, { noe: 'card' });
  home.at = dey(7);
  home.buyOnCredit('butcher', 900, 'food');
  home.debt('brother', 'bedehi', 2_000, null);
  const spent = () => thousands(adviceOf(home.books(), home.at).month.everyday);
  expect(spent()).toBe(0);
  home.repay('butcher', 900);
  home.repay('brother', 500);
  // The butcher's 900 count once they are paid; with the brother's 500 it would be 1,400.
  expect(spent()).toBe(900);
});

test('what was sold on credit is earned when it is paid, and money that was lent never', () => {
  const home = new Household();
  home.account('card', 30_000, { noe: 'card' });
  home.at = dey(7);
  home.sellOnCredit('customer', 7_000, 'freelance');
  home.debt('brother', 'talab', 2_000, null);
  const earned = () => thousands(adviceOf(home.books(), home.at).month.income);
  expect(earned()).toBe(0);
  home.repay('customer', 7_000);
  home.repay('brother', 500);
  // The 500 that the brother gives back stay out, or it would be 7,500.
  expect(earned()).toBe(7_000);
});

test('a month that costs more than it brings is no reason to spend nothing while there is money', () => {
  const home = new Household();
  home.account('card', 60_000, { noe: 'card' });
  home.rule('salary', 'daramad', 20_000, jalaliToDate(1405, 9, 1));
  for (const [month, days, aDay] of [
    [9, 30, 500],
    [10, 20, 1500],
  ] as const) {
    for (let day = 1; day <= days; day++) {
      // The clock goes to the evening of each day, 20 hours on, before anything is recorded. After
      // the loop it rests on the 20th of the second month, the day the advice is asked for.
      home.at = new Date(+jalaliToDate(1405, month, day) + 72_000_000);
      if (day === 1) home.payRule('salary');
      home.spend(aDay);
    }
  }
  const { plan, perDay } = adviceOf(home.books(), home.at);
  // The second month has cost 20 × 1,500 = 30,000 against a salary of 20,000, and yet what is left
  // stops at 0. The day then falls back on the usual 500 of the finished month.
  expect([plan.left, perDay.limit, thousands(perDay.rials)]).toEqual([0, 'usual', 500]);
});

/** 38,000 come in and 20,000 are due; each day costs 200. */
test.each([
  ['nothing to save for', 0, 0, 600],
  ['a plan of its own', 5000, 10_000, 433],
  ['only a deadline, and a friend who gives to it', 0, 17_600, 365],
  ['a deadline that needs more than there is: usual days stay', 0, 170_000, 200],
])('what a day may cost beside a goal with %s', (_what, monthly, target, aDay) => {
  const home = new Household();
  home.account('card', 90_000, { noe: 'card' });
  home.rule('salary', 'daramad', 38_000, dey(1));
  home.rule('rent', 'hazine', 20_000, dey(15));
  if (target > 0) home.goal('trip', monthly, { target, deadline: jalaliToDate(1405, 12, 29) });
  for (let day = 1; day <= 30; day++) {
    // A whole month of 200 a day gives the usual pace that the last row falls back on.
    home.at = new Date(+dey(day) + 9 * 3_600_000);
    home.spend(200);
    if (day === 1) home.payRule('salary');
    if (day === 15) home.payRule('rent');
  }
  home.at = new Date(+bahman(1) + 9 * 3_600_000);
  home.payRule('salary');
  // A gift of 3,500,000 tomans at 10 rials each, so 3,500 in the units of this test.
  const others = HadafVariz.read({
    ...{ id: 'gift', hadafId: 'trip', tarikh: dey(13).toISOString(), vahedType: 'toman', gheymatDarZaman: '10' },
    meghdar: '3500000',
  });
  const { perDay } = adviceOf({ ...home.books(), othersDeposits: monthly ? [] : [others] }, home.at);
  // 18,000 over 30 days are 600; with 5,000 a month set aside, 13,000 leave 433. For the deadline,
  // 17,600 less the gift of 3,500 are 14,100, or 7,050 in each of two months, and 10,950 over 30
  // days are 365. In the last row 83,250 a month would be needed, more than the 18,000 there are,
  // so it stays at 200.
  expect(thousands(perDay.rials)).toBe(aDay);
});

test('what was paid by hand before somebody told of it is planned for once', () => {
  const home = new Household();
  home.account('card', 90_000, { noe: 'card' });
  for (let day = 1; day <= 90; day++) {
    // Turns 1 to 90 into three months of 30 days, the 8th to the 10th: day 31 is the 1st of the
    // 9th.
    home.at = new Date(+jalaliToDate(1405, 7 + Math.ceil(day / 30), ((day - 1) % 30) + 1) + 9 * 3_600_000);
    home.spend(200);
    if (day % 30 === 5) home.spend(14_500, 'rent');
    if (day % 30 === 8) home.spend(900, 'leisure');
  }
  home.at = bahman(1);
  const figures = () => {
    const { usual, toPayThisMonth } = adviceOf(home.books(), home.at);
    return [thousands(usual?.rials), thousands(toPayThisMonth)];
  };
  // A month is 30 × 200 + 14,500 + 900 = 21,400, and no due is known yet.
  expect(figures()).toEqual([21_400, 0]);
  // It went up, and so did the sports club.
  home.rule('rent', 'hazine', 18_000, bahman(5));
  home.rule('club', 'hazine', 950, bahman(8), { categoryId: 'leisure' });
  // Rent and club have left the usual month and stand among the dues, although the sums told
  // differ from those paid: 6,000 usual, and 18,000 + 950 to pay.
  expect(figures()).toEqual([6000, 18_950]);
  // One that has ended is due no more, and yet was a part of life.
  home.rule('club', 'hazine', 950, bahman(8), { categoryId: 'leisure', active: false });
  // The 900 of the club are back in the usual month, while its 950 are gone from what is due.
  expect(figures()).toEqual([6900, 18_000]);
  // Of many purchases that cost as much, each stands for one a month.
  for (const id of ['eggs', 'milk']) home.rule(id, 'hazine', 200, bahman(9), { categoryId: 'food' });
  // Two purchases of 200 move from the usual month to the dues, not all thirty: 6,900 − 400 and
  // 18,000 + 400.
  expect(figures()).toEqual([6500, 18_400]);
});
