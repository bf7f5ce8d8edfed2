// For each finding a household in which it speaks, and its neighbour, whose books differ in one thing, in which it does not.
import { expect, test } from 'vitest';
import { factsOf, Household } from '../advice/testing.ts';
import { jalaliMonthLength, jalaliToDate } from '../jalali.ts';
import { Aghsat } from '../records/aghsat.ts';
import type { InsightFacts } from './facts.ts';
import { findInsights } from './find-insights.ts';
import { insightSentence } from './sentence.ts';

/**
 * A Jalali month and day of 1405, the year in which all these households live: 4 is Tir, 10 is
 * Dey.
 */
const on = (month: number, day: number) => jalaliToDate(1405, month, day);

interface Life {
  /** All in thousands of tomans. */
  readonly salary?: number;
  /**
   * What the account “card” holds before the first day.
   */
  readonly opening?: number;
  /** What everyday life costs on a day. */
  readonly food?: (month: number, day: number) => number;
  /**
   * Runs on each day after the salary and the food. Its result is ignored, which is why rows can
   * write a condition with `&&` in place of an if.
   */
  readonly each?: (home: Household, month: number, day: number) => unknown;
  /**
   * Runs once, when the account and the salary rule exist but no day has passed. Whatever `each`
   * pays into or out of has to be set up here.
   */
  readonly before?: (home: Household) => unknown;
  /** The day of Dey on which it is looked at. */
  readonly today?: number;
}

/** Since Tir, with a salary on the first and food every day. */
function lived({ salary = 30_000, opening = 0, food = () => 500, each, before, today = 10 }: Life = {}): Household {
  const home = new Household();
  home.account('card', opening, { noe: 'card' });
  // A salary of 0 means no rule at all, and the loop then pays none.
  if (salary) home.rule('salary', 'daramad', salary, on(4, 1));
  before?.(home);
  for (let month = 4; month <= 10; month++) {
    // Full months up to Azar, then Dey only as far as the day on which it is looked at.
    for (let day = 1; day <= (month === 10 ? today : jalaliMonthLength(1405, month)); day++) {
      // Set before anything is booked on that day. After the loop it stays on the last day, so
      // what a row adds to the returned household belongs to `today`.
      home.at = on(month, day);
      if (day === 1 && salary) home.payRule('salary');
      const cost = food(month, day);
      if (cost) home.spend(cost);
      each?.(home, month, day);
    }
  }
  return home;
}

/** What the lender gave for it, in thousands of tomans. */
function borrow(home: Household, title: string, principal: number, each: number, count: number) {
  // The loan has to be there first: its plan is fetched again, given the sum that was lent, and
  // stored in place of the old one. Thousands of tomans become tomans, written as text.
  home.loan(title, each, count, on(10, 20));
  const plan = home.plans.get(title)!;
  const aghsatBanki = { ...plan.aghsatBanki, mablaghVam: String(principal * 1000) };
  home.plans.set(title, Aghsat.read({ ...plan, aghsatBanki }));
}

/**
 * getDay counts from Sunday as 0, so 4 and 5 are Thursday and Friday.
 */
const isWeekend = (month: number, day: number) => on(month, day).getDay() === 4 || on(month, day).getDay() === 5;

interface Row {
  readonly code: string;
  readonly says: string;
  /**
   * Called with true for the household in which the finding speaks, and with false for its
   * neighbour.
   */
  readonly life: (speaks: boolean) => Household;
  /**
   * Facts that do not come from the household's books, such as those only the server has.
   */
  readonly more?: (speaks: boolean) => Partial<InsightFacts>;
}

const rows: readonly Row[] = [
  {
    code: 'salary.arrived',
    says: 'Your salary (30000k) arrived.',
    life(speaks) {
      const home = lived();
      // The regular salary came on the 1st; this second one arrives on the 10th, the day of
      // looking.
      if (speaks) home.payRule('salary');
      return home;
    },
  },
  {
    code: 'account.stale',
    says: 'Account “old” has had no transactions for 134 days',
    life(speaks) {
      const home = lived({
        before: (begun) => begun.account('old', 5000, { noe: 'card' }),
        // Last used on 28 Mordad. Until 10 Dey that makes 3 + 31 + 30 + 30 + 30 + 10 = 134 days.
        each: (own, month, day) => month === 5 && day <= 28 && own.spend(10, 'food', { hesabBankiId: 'old' }),
      });
      if (!speaks) home.spend(10, 'food', { hesabBankiId: 'old' });
      return home;
    },
  },
  {
    code: 'dues.concentration',
    says: 'of next month’s payments (9000k) fall within one week starting 20 Dey',
    life(speaks) {
      const home = lived();
      home.cheque('rent', 2000, on(10, 12));
      // Three cheques of 3000k within five days make 9000k of 11000k in all; with two it is 6000k
      // of 8000k.
      for (const day of speaks ? [20, 22, 24] : [20, 22]) home.cheque(`school ${day}`, 3000, on(10, day));
      return home;
    },
  },
  {
    code: 'cheque.stress_scenario',
    says: 'If your incoming cheques (1) bounce, you’ll be short about',
    life(speaks) {
      const home = lived();
      // The household can pay this only with the 300000k that come in a day earlier. The neighbour
      // is just as short, but has no incoming cheque that could bounce.
      home.cheque('car', 200_000, on(10, 14));
      if (speaks) home.cheque('sold', 300_000, on(10, 13), { chekType: 'daryafti' });
      return home;
    },
  },
  {
    code: 'cash.idle',
    says: 'is lying idle',
    life(speaks) {
      const home = lived();
      // Seven salaries less 193 days of food leave 113500k. A cheque of 100000k due tomorrow
      // claims most of it.
      if (!speaks) home.cheque('roof', 100_000, on(10, 11));
      return home;
    },
  },
  {
    code: 'tx.duplicate',
    says: '“کفش” (900k) was recorded twice for 10 Dey.',
    life(speaks) {
      const home = lived();
      home.spend(900, 'clothes', { description: 'کفش' });
      // The same word with another form of its first letter and a space at the end, so the titles
      // match only once they are normalized.
      if (speaks) home.spend(900, 'clothes', { description: 'كفش ' });
      return home;
    },
  },
  {
    code: 'data.completeness',
    says: 'Only 4 of 10 days this month',
    life(speaks) {
      const home = lived({ food: (month, day) => (month === 10 && day > 4 ? 0 : 500) });
      // Food was entered on the first four days only; this purchase on the 10th makes a fifth day.
      if (!speaks) home.spend(500);
      return home;
    },
  },
  {
    code: 'data.misc_backlog',
    says: '(7500k) is uncategorised',
    life(speaks) {
      const home = lived();
      // Three purchases without a category add up to 7500k, two to 5000k.
      for (const _ of speaks ? [1, 2, 3] : [1, 2]) home.spend(2500, null);
      return home;
    },
  },
  {
    code: 'subs.duplicate_unused',
    says: '2 subscriptions that are either duplicates',
    life(speaks) {
      const home = lived();
      // Both households have two subscriptions of the same price and category. Only the titles
      // differ: in the first, one is the other with the word for subscription before it.
      const titles = speaks ? ['فیلم', 'اشتراک فیلم'] : ['فیلم', 'اشتراک روزنامه'];
      for (const title of titles) home.rule(title, 'hazine', 100, on(10, 20), { title, categoryId: 'leisure' });
      return home;
    },
  },
  {
    code: 'data.consistency',
    says: '5 transactions with similar titles',
    life: () => lived(),
    // The score is the same on both sides, so only the count decides: five speak, four do not.
    more: (speaks) => ({ accuracy: { score: 95, reasons: [{ code: 'inconsistent', count: speaks ? 5 : 4 }] } }),
  },
  {
    code: 'data.accuracy',
    says: 'sorted 79% accurately',
    life: () => lived(),
    // The edge lies between 79 and 80.
    more: (speaks) => ({ accuracy: { score: speaks ? 79 : 80, reasons: [] } }),
  },
  {
    code: 'aghsat.affordability',
    says: 'With this new installment (12000k), your debt share of income reaches 40%.',
    life(speaks) {
      const home = lived();
      // 12000k of a salary of 30000k is 40%. Due on the 20th, the first installment lies ahead;
      // due on the 5th, it has passed and the loan is no longer new.
      home.loan('car', 12_000, 24, on(10, speaks ? 20 : 5));
      return home;
    },
  },
  {
    code: 'debt.hidden_apr',
    says: 'The “tv” installment carries about 37% annual interest, 2000k more than paying cash.',
    life(speaks) {
      const home = lived();
      // Twelve times 1000k is 12000k: 2000k more than the 10000k lent, and exactly the sum in the
      // neighbour's case, where no interest is left to tell.
      borrow(home, 'tv', speaks ? 10_000 : 12_000, 1000, 12);
      return home;
    },
  },
  {
    code: 'debt.payoff_order',
    says: 'Your most expensive debt is “tv”, at about 37% annual interest.',
    life(speaks) {
      const home = lived();
      borrow(home, 'tv', 10_000, 1000, 12);
      // An order takes two loans. This one costs 500k on 11500k, far less than the 2000k on 10000k
      // of the other.
      if (speaks) borrow(home, 'car', 11_500, 1000, 12);
      return home;
    },
  },
  {
    code: 'installments.ending',
    says: 'The “phone” installment is ending; 1000k frees up',
    life(speaks) {
      const home = lived({
        // Seven installments from 15 Tir end on 15 Dey. The loop stops on the 10th, so six are
        // paid and the last is open, until the neighbour pays it early.
        before: (begun) => begun.loan('phone', 1000, 7, on(4, 15)),
        each: (own, _, day) => day === 15 && own.payInstallment('phone'),
      });
      if (!speaks) home.payInstallment('phone');
      return home;
    },
  },
  {
    code: 'budget.off_track',
    says: 'the “food” budget will go 3200k over its limit (12000k)',
    life(speaks) {
      const home = lived();
      // The sentence stands for an expected 15200k, 3200k above the limit. The neighbour's limit
      // would be passed by 700k, which is not worth a word.
      home.budgets = [{ categoryId: 'food', amount: speaks ? 12_000 : 14_500 }];
      return home;
    },
  },
  {
    code: 'budget.unrealistic',
    says: 'spent 3 months in a row. Move the limit from 12000k to 15000k',
    life(speaks) {
      const home = lived();
      // Mehr, Aban and Azar have 30 days at 500k, so 15000k each. That exceeds 14000k as well, but
      // by too little.
      home.budgets = [{ categoryId: 'food', amount: speaks ? 12_000 : 14_000 }];
      return home;
    },
  },
  {
    code: 'spend.outlier',
    says: 'The “پالتو” purchase (9000k) was about 45× your usual purchases in “clothes”.',
    life(speaks) {
      const home = lived({
        // Who bought as dear a coat before buys one now and then.
        each: (own, month, day) => day === 8 && own.spend(month === 6 && !speaks ? 7000 : 200, 'clothes'),
      });
      // On the 8th of each month clothes cost 200k, and 9000k is 45 times that.
      home.spend(9000, 'clothes', { description: 'پالتو' });
      return home;
    },
  },
  {
    code: 'spend.creeping',
    says: 'Spending on “leisure” has risen by 120%; that’s 1200k more a month.',
    life: (speaks) =>
      lived({
        each(home, month, day) {
          // One sum for each month from Tir to Dey. From 1000k in Shahrivar it climbs to 2200k in
          // Azar, which is 1200k or 120% more.
          if (day === 10) home.spend([1000, 1000, 1000, 1300, 1700, 2200, 1000][month - 4]!, 'leisure');
          // Lifts Mehr to 2800k, so that the months after it no longer rise from one to the next.
          if (!speaks && month === 7 && day === 20) home.spend(1500, 'leisure');
        },
      }),
  },
  {
    code: 'spend.price_vs_volume',
    says: 'Spending rose 40% in Azar; part of it is likely higher prices.',
    life: (speaks) =>
      lived({
        today: 5,
        food: (month) => (month === 9 ? 700 : 500),
        // One large purchase in Azar raises the spending too, but not because everyday things cost
        // more.
        each: (home, month, day) => !speaks && month === 9 && day === 20 && home.spend(20_000, 'home'),
      }),
  },
  {
    code: 'spend.price_vs_volume',
    says: 'part of it is likely higher prices.',
    // Either each purchase costs more, or there are more of them.
    life: (speaks) =>
      lived({
        today: 5,
        food: (month) => (month === 9 && speaks ? 700 : 500),
        // Picks 12 days of Azar, and 12 more purchases of 500k are 6000k. Both households thus
        // spend 21000k in that month, one through dearer purchases and one through more of them.
        each: (home, month, day) => !speaks && month === 9 && day % 5 < 2 && home.spend(500),
      }),
  },
  {
    code: 'spend.payday_burst',
    says: 'of your month’s spending falls in the first three days after payday',
    // In a month of 30 days, three days at 3000k and 27 at 200k put 9000k of 14400k right after
    // payday.
    life: (speaks) => lived({ food: (_, day) => (speaks && day <= 3 ? 3000 : 200) }),
  },
  {
    code: 'spend.weekend',
    says: 'On Thursdays and Fridays you spend about 1500k a day; 3× other days.',
    life: (speaks) => lived({ food: (month, day) => (speaks && isWeekend(month, day) ? 1500 : 500) }),
  },
  {
    code: 'fees.bank',
    says: 'cost you about 1200k a year',
    life: (speaks) =>
      lived({
        // The same 100k each month, 1200k a year, on both sides; only the description tells a card
        // fee from flowers.
        each: (home, _, day) => day === 5 && home.spend(100, 'home', { description: speaks ? 'کارمزد کارت' : 'گل' }),
      }),
  },
  {
    code: 'income.stability',
    says: 'in lean months it was about 12000k',
    life: (speaks) =>
      lived({
        salary: 0,
        opening: 50_000,
        each(home, month, day) {
          if (day === 3) home.earn(month === 5 ? 10_000 : month === 8 ? 12_000 : 30_000);
          // Brings Aban to 27000k, which is above three quarters of the usual 30000k and so no
          // longer lean.
          if (!speaks && month === 8 && day === 20) home.earn(15_000);
        },
      }),
  },
  {
    code: 'income.concentration',
    says: '100% of your income comes from one source: “salary”.',
    life: (speaks) =>
      lived({
        each(home, month, day) {
          if (day === 2) home.trade(1.1);
          // Takes the salary's share from 100% down to about 78%, below the four fifths it needs.
          if (!speaks && month === 9 && day === 5) home.earn(50_000);
        },
      }),
  },
  {
    code: 'income.windfall',
    says: 'An extra income arrived: 40000k.',
    life: (speaks) =>
      lived({
        each(home, month, day) {
          // Three days before the day of looking, and more than half of a month's income.
          if (month === 10 && day === 7) home.earn(40_000);
          // It comes now and then.
          if (!speaks && month === 7 && day === 7) home.earn(30_000);
        },
      }),
  },
  {
    code: 'receivables.overdue',
    says: '1 person has owed you money for over a month: 2000k',
    life(speaks) {
      const home = lived();
      // Due on 20 Aban, it is 50 days late on 10 Dey. A full repayment leaves nothing to claim.
      home.debt('friend', 'talab', 2000, on(8, 20));
      if (!speaks) home.repay('friend', 2000);
      return home;
    },
  },
  {
    code: 'macro.inflation_vs_income',
    says: 'roughly flat over 6 months',
    // A second salary in Azar makes that month 60000k against 30000k in the others.
    life: (speaks) =>
      lived({ each: (home, month, day) => !speaks && month === 9 && day === 20 && home.payRule('salary') }),
  },
  {
    code: 'wealth.build_rate',
    says: 'Each month 40% of your income is added to your assets.',
    life(speaks) {
      const home = lived({ each: (own, _, day) => day === 2 && own.trade(1) });
      // Nobody is praised while something is late.
      if (!speaks) home.cheque('rent', 1000, on(10, 5));
      return home;
    },
  },
  {
    code: 'networth.real',
    says: 'likely fell behind inflation',
    life: (speaks) =>
      lived({
        opening: 200_000,
        food: () => 990,
        // Food takes 29700k to 30690k of each salary, so the 200000k hardly move. The neighbour
        // adds 10000k, or 5% of them.
        each: (home, month, day) => !speaks && month === 9 && day === 20 && home.earn(10_000),
      }),
  },
  {
    code: 'annual.upcoming',
    says: '“health” usually arrives around 10 Bahman; last year it was 5000k.',
    life: () => lived(),
    more: (speaks) => {
      // Ten Bahman is 30 days away, 20 Esfand 70 days. In rials, 5e7 is the 5000k of the sentence.
      const cost = { categoryId: 'health', date: on(speaks ? 11 : 12, speaks ? 10 : 20), rials: 5e7, timesAYear: 1 };
      return { coming: { yearly: [cost], rents: [], dearMonth: null } };
    },
  },
  {
    code: 'season.upcoming',
    says: 'about 50% more than a normal month in Esfand (about 3000k)',
    life: () => lived(),
    more: (speaks) => {
      const dearMonth = speaks ? { month: 12, more: 3e7, share: 0.5 } : null;
      return { coming: { yearly: [], rents: [], dearMonth } };
    },
  },
  {
    code: 'rent.anniversary',
    says: 'Your rent renewal is coming up (1 Esfand). Rent will likely rise by about 25%.',
    life: () => lived(),
    more: (speaks) => {
      // On 10 Dey, 1 Esfand is 51 days away and 29 Esfand 79, too far off to mention.
      const rent = { ruleId: 'rent', title: '', date: on(12, speaks ? 1 : 29), rials: 1e8, rise: 0.25 };
      return { coming: { yearly: [], rents: [rent], dearMonth: null } };
    },
  },
];

/**
 * Ten thousand rials are a thousand tomans, hence the k. The cast lets an object with this one
 * method pass for the full type.
 */
const money = { ofRials: (rials: number) => `${Math.round(rials / 10_000)}k` } as never;

test.each(rows)('$code', ({ code, says, life, more }) => {
  const found = (speaks: boolean) => {
    const known = { goals: [], kinds: [], profile: 'unknown', transfers: [] } as const;
    // All finders run on each household, and `more` comes last so that it can replace the empty
    // defaults. Other findings may show up as well; only those with the code of the row are
    // compared.
    const insights = findInsights({ ...known, facts: factsOf(life(speaks)), ...more?.(speaks) });
    return insights.filter((insight) => insight.code === code);
  };
  const said = found(true).map(({ textKey, params }) => insightSentence(textKey!, params, { language: 'en', money }));
  // Exactly one insight has to carry the code, and its English sentence must contain the text; a
  // second one would fail the row as well.
  expect(said).toEqual([expect.stringContaining(says)]);
  expect(found(false)).toEqual([]);
});
