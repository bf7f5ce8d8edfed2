// Random households live through a year. On many of its mornings and evenings every sentence that the app would say about
// their money is held against what they did, in a ledger of its own that knows nothing of how the app judges.
import { expect, test } from 'vitest';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { Household } from '#core/model/advice/testing.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { goalPace } from '#core/model/goals/pace.ts';
import { goalValue } from '#core/model/goals/value.ts';
import { findInsights } from '#core/model/insights/find-insights.ts';
import { insightSentence } from '#core/model/insights/sentence.ts';
import {
  addMonths,
  jalaliMonthLength,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { explainGoal } from '#features/goals/logic/explanation.ts';
import { attentionItems, flowsOf } from '#features/pulse/logic/attention.ts';
import { attentionText } from '#features/pulse/logic/attention-texts.ts';
import { chaptersOf, chapterText } from '#features/reports/logic/chapters.ts';
import { explainHabits, spendingHabitsOf } from '#features/reports/logic/habits.ts';
import { judgedFiguresOf } from '#features/reports/logic/judged-figures.ts';
import { momentText } from '#features/reports/logic/moment-texts.ts';
import { momentsOf } from '#features/reports/logic/moments.ts';
import { type PeriodChoice, periodOf } from '#features/reports/logic/period.ts';
import { figuresOfPeriod } from '#features/reports/logic/period-figures.ts';
import { spentSentence } from '#features/reports/logic/spent-sentence.ts';

/** The same numbers from 0 to 1 for the same seed. */
function chances(seed: number): () => number {
  // One is added so that seed 0 does not begin with a state of 0. For larger seeds the product
  // exceeds 32 bits; the bit operations below cut it back.
  let state = (seed + 1) * 2_654_435_761;
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2_246_822_519) + 0x9e3779b9;
    // The shift by 0 turns the signed result into 0 to 2^32 - 1, so the quotient can be 0 but
    // never quite 1.
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

type Kind = 'income' | 'everyday' | 'due' | 'once' | 'saved' | 'borrowed';
interface Entry {
  readonly day: number;
  readonly kind: Kind;
  /**
   * Given for everyday purchases only. A wardrobe goes to the app under `home` but stands here
   * with null, so a sum by category finds nothing but everyday spending.
   */
  readonly category: string | null;
  /** In thousands of tomans, as everything here. */
  readonly amount: number;
}

/**
 * What one can do with less of. Advice to spend a little less is wrong for any other category,
 * such as food.
 */
const wants = ['clothes', 'leisure'];

/** What a household does, written down twice: as records of the app, and here as what it was. */
class Life {
  readonly home = new Household();
  readonly ledger: Entry[] = [];
  readonly random: () => number;
  readonly salary: number;
  readonly rent: number;
  readonly installment: number;
  readonly share: number;
  readonly target: number;
  readonly deadline: Date;
  /** Pays its rent when it is due. */
  readonly isPunctual: boolean;
  readonly food: number;
  /** Some live for their evenings out. */
  readonly fun: number;

  /**
   * The draws come from one sequence, so an added, removed or moved draw gives every seed another
   * household.
   */
  constructor(seed: number) {
    this.random = chances(seed);
    const { home } = this;
    const begin = jalaliToDate(1405, 1, 1 + this.#between(0, 20));
    home.at = begin;
    this.salary = this.#between(15, 70) * 1000;
    this.rent = this.#between(5, 20) * 1000;
    this.installment = this.#between(1, 6) * 1000;
    this.share = this.#between(1, 5) * 1000;
    // Between 5 and 14 monthly shares. The first can be paid in month 3 and the deadline lies in
    // month 12, so at most ten fit in: some goals can be reached and others must fall behind.
    this.target = this.share * this.#between(5, 14);
    this.deadline = jalaliToDate(1405, 12, this.#between(1, 29));
    this.isPunctual = this.random() < 0.7;
    this.food = this.#between(3, 10) * 100;
    this.fun = this.random() < 0.3 ? 1000 : 100;
    home.account('card', this.#between(5, 60) * 1000, { noe: 'card' });
    home.account('savings', this.#between(0, 9) * 1000, { noe: 'deposit' });
    // Food is bought on about 24 days of a month, so a limit of 20 purchases tends to be broken
    // and one of 40 is kept.
    home.budgets = this.random() < 0.5 ? [{ categoryId: 'food', amount: this.food * this.#between(20, 40) }] : [];
    // The rules and the loan first fall due in month 2, and `live` leaves month 1 without them by
    // the same count. Both must change together.
    home.rule('salary', 'daramad', this.salary, jalaliToDate(1405, 2, 1));
    home.rule('rent', 'hazine', this.rent, jalaliToDate(1405, 2, 5));
    home.loan('car', this.installment, 36, jalaliToDate(1405, 2, 15));
    home.goal('trip', this.share, { target: this.target, deadline: this.deadline });
  }

  /**
   * Both ends can come up, each half as often as a number between them, because the draw is
   * rounded.
   */
  #between = (low: number, high: number) => Math.round(low + this.random() * (high - low));

  /**
   * Takes its day from the household's clock, so `home.at` has to be set before anything is noted.
   */
  #note = (kind: Kind, amount: number, category: string | null = null) =>
    this.ledger.push({ day: dayNumber(this.home.at), kind, amount, category });

  /**
   * Lives one day and must be called once for each, in order. Whatever is done to `home` is noted
   * in the ledger beside it; an act written to one alone would make true sentences look false.
   */
  live(day: Date) {
    const { home, random } = this;
    home.at = new Date(+day + 13 * 3_600_000);
    const { month, day: date } = toJalali(day);
    if (month > 1 && date === 1) {
      home.payRule('salary');
      this.#note('income', this.salary);
    }
    // A rent left unpaid on the 5th is not made up before the next 5th. The rule stays overdue
    // meanwhile, which the checks on praise and on daily spending look for.
    if (month > 1 && date === 5 && (this.isPunctual || random() < 0.5)) {
      home.payRule('rent');
      this.#note('due', this.rent);
    }
    if (month > 1 && date === 15) {
      home.payInstallment('car');
      this.#note('due', this.installment);
    }
    if (month > 2 && date === 12 && random() < 0.9) {
      home.deposit('trip', this.share);
      this.#note('saved', this.share);
    }
    if (random() < 0.8) this.#buy(this.food, 'food');
    if (random() < 0.2) this.#buy(this.#between(1, 5) * this.fun, 'leisure');
    if (random() < 0.1) this.#buy(this.#between(1, 4) * 100, 'transport');
    // Counted as saved, so neither `spent` nor `income` sees it, just as with shares paid towards
    // the goal.
    if (random() < 0.01) {
      home.trade(1);
      this.#note('saved', 12_000);
    }
    if (random() < 0.01) {
      // The day number keeps the names of several debts apart. What is borrowed is not income in
      // the ledger.
      home.debt(`friend ${dayNumber(day)}`, 'bedehi', 5000, null);
      this.#note('borrowed', 5000);
    }
    // A wardrobe, a phone and a bicycle: each once.
    const once = [40, 150, 260].indexOf(dayNumber(day) - dayNumber(jalaliToDate(1405, 1, 1)));
    // `once` is the place in the list, or -1 on other days. Day 150 gives 1 and so `school`.
    if (once >= 0 && random() < 0.8) {
      const amount = this.#between(25, 40) * 1000;
      home.spend(amount, ['home', 'school', 'clothes'][once]!);
      this.#note('once', amount);
    }
  }

  #buy(amount: number, category: string) {
    this.home.spend(amount, category);
    this.#note('everyday', amount, category);
  }

  /** From one day up to another, which is no longer among them. */
  sum = (kinds: readonly Kind[], from: number, to: number, category?: string) =>
    this.ledger
      .filter(
        (one) =>
          kinds.includes(one.kind) && one.day >= from && one.day < to && (!category || one.category === category),
      )
      .reduce((sum, { amount }) => sum + amount, 0);
  /**
   * Rent and installments count as spent; money put aside does not.
   */
  spent = (from: number, to: number) => this.sum(['everyday', 'due', 'once'], from, to);
  income = (from: number, to: number) => this.sum(['income'], from, to);
}

const amountOf = (transaction: Transaction) => rialsOf(transaction) ?? 0;
/** Figures stand in a sentence so that they can be read again, in thousands of tomans. */
const written = (rials: number) => `<${Math.round(rials / 10_000)}>`;
const wording = {
  language: 'en',
  amount: written,
  categoryName: (categoryId: string | null) => categoryId ?? 'nothing',
} as const;
/**
 * `own` takes tomans, so they are multiplied by 10 before `written` divides rials by 10,000: 5,000
 * tomans become 50,000 rials and are written <5>. Only the two functions needed here are given,
 * hence the cast.
 */
const money = { ofRials: written, own: (amount: number) => written(amount * 10) } as never;

interface Said {
  readonly text: string;
  /** The months of which it speaks; without them, of today. */
  readonly from?: number;
  /**
   * The first day no longer meant, as in `sum`.
   */
  readonly to?: number;
}

/** All that is said on one evening. */
function saidTo({ home }: Life): readonly Said[] {
  const books = home.books();
  const today = home.at;
  const facts = new Facts({ books, advice: adviceOf(books, today), today });
  const transactions = sortNewestFirst(home.transactions);
  const { month, day } = spendingAnswer(purseOf(facts.advice, true), wording);
  const [goal] = books.goals;
  const value = goalValue(goal!, books.deposits, books.priceOf);
  // The payday is the 1st, the day on which `live` pays the salary.
  const pace = goalPace(goal!, books.deposits, value, () => 0, today, { payday: 1 });
  const said: Said[] = [month, ...(day ? [day] : [])].map(({ text }) => ({ text }));

  const tell = (choice: PeriodChoice) => {
    const period = periodOf(choice, today);
    const figures = judgedFiguresOf(figuresOfPeriod(transactions, amountOf, period, today), facts);
    const [from, to] = [period.start, period.end].map((date) =>
      dayNumber(jalaliToDate(date.year, date.month, date.day)),
    );
    const texts = [
      ...Object.values(spentSentence(figures, wording)),
      ...momentsOf(figures).map((moment) => momentText(moment, figures, wording).body),
    ];
    // The period names its last day, while `to` is the day after it: a month from day 100 to day
    // 130 is checked up to 131.
    said.push(...texts.map((text) => ({ text, from: from!, to: to! + 1 })));
    if (choice.kind === 'week') return;
    for (const chapter of chaptersOf(figures)) {
      if (chapter.kind !== 'month') continue;
      const start = dayNumber(jalaliMonthStart(chapter.month));
      const end = start + jalaliMonthLength(chapter.month.year, chapter.month.month);
      // A chapter speaks of its own month, whatever period it was found in. Start plus length is
      // already the day after, so nothing is added.
      said.push({ text: chapterText(chapter, figures, wording), from: start, to: end });
    }
  };
  tell({ kind: 'month', offset: 0 });
  tell({ kind: 'month', offset: -1 });
  tell({ kind: 'week', offset: -1 });
  tell({ kind: 'yearToDate', offset: 0 });

  const looks = attentionItems(
    { ...flowsOf(facts), budgets: books.budgets, dues: [], inRials: (amount) => amount, latest: today },
    today,
  );
  said.push(...looks.map((item) => ({ text: attentionText(item, wording).body })));
  // The title is set here because the claim about a late goal looks for “trip” in the sentence.
  const goals = [{ goal: { ...goal!, onvan: 'trip' }, value, pace }];
  for (const { textKey, params, action } of findInsights({
    facts,
    goals,
    kinds: [],
    profile: 'fixed',
    transfers: [],
  })) {
    // An insight may have no action, and a key may yield no sentence; both are passed over.
    for (const key of [textKey, action?.label]) {
      const text = key && insightSentence(key, params, { language: 'en', money });
      if (text) said.push({ text });
    }
  }
  const others = [
    explainGoal(goal!, value, pace, { language: 'en', money }),
    explainHabits(spendingHabitsOf(facts), wording),
  ];
  said.push(...others.flatMap((one) => (one ? [{ text: one.text }] : [])));
  return said;
}

interface Moment {
  readonly life: Life;
  readonly today: number;
  readonly from: number;
  readonly to: number;
}

/**
 * A period that ends with yesterday is over; one that includes today is not, since more may still
 * be spent.
 */
const isOver = ({ to, today }: Moment) => to <= today;
/**
 * Sentences tell rounded figures, so a difference of one unit, a thousand tomans, is let through.
 */
const near = (one: number, other: number) => Math.abs(one - other) <= 1;

/** Reasons for which nobody is praised: in plain words, from the ledger and from what is due. */
function isPraiseworthy({ life, from, to, today }: Moment): boolean {
  const { home, rent } = life;
  const owed = new Date(home.rules.get('rent')!.nextRunAt);
  const [food] = home.books().budgets;
  // Rent due today is not missed yet, but then the card must hold enough for it, which the last
  // condition below asks.
  const hasMissedRent = dayNumber(owed) < today;
  const balance = home.balances().get('card')! / 10_000;
  return (
    !hasMissedRent &&
    !(food && food.spentAmount > food.amount) &&
    life.sum(['once'], from, Math.min(to, today + 1)) === 0 &&
    balance >= (dayNumber(owed) < today + 1 ? rent : 0)
  );
}

/** Below 0: something is left over. The share of this month may still come, whatever its day. */
function missingOnDeadline({ life, today }: Moment): number {
  const { home, share, target, deadline } = life;
  const { year, month } = toJalali(home.at);
  const monthStart = dayNumber(jalaliToDate(year, month));
  const saved = home.books().deposits.length * share;
  const hasPutIn = home.books().deposits.some(({ tarikh }) => dayNumber(tarikh) >= monthStart);
  const left = toJalali(deadline);
  // Months after this one that still bring a share. The last drops out when the deadline comes
  // before the 12th, the day of the share, or before the 1st while nothing is saved. In month 5
  // with a deadline on 10/12 and something saved, that is 12 - 5 - 1 = 6.
  const later = left.year === year ? left.month - month - (left.day < (saved > 0 ? 12 : 1) ? 1 : 0) : 0;
  if (dayNumber(deadline) < today) return target - saved;
  // With target 20,000, share 2,000, three shares saved, six months to come and none paid in this
  // month: 20,000 - 6,000 - 2,000 * 7 = 0, just reached. `Math.max` keeps a deadline early in the
  // current month from counting as -1.
  return target - saved - share * (Math.max(later, 0) + (hasPutIn ? 0 : 1));
}

const bought = ({ life, today }: Moment, category: string) => {
  const { year, month } = toJalali(life.home.at);
  // Full months of this year before the current one, at most six: month 4 looks at 3, 2 and 1. A
  // category counts as a habit when two of them have everyday purchases in it.
  const months = Array.from({ length: Math.min(month - 1, 6) }, (_, back) => addMonths({ year, month }, -back - 1));
  const times = months.filter((own) => {
    const start = dayNumber(jalaliMonthStart(own));
    return life.sum(['everyday'], start, start + jalaliMonthLength(own.year, own.month), category) > 0;
  });
  return today > 0 && times.length >= 2;
};

/** What a sentence claims, and when that is so. Whatever none of them knows only names figures. */
const claims: readonly (readonly [
  name: string,
  words: RegExp,
  isSo: (moment: Moment, ...figures: string[]) => boolean,
])[] = [
  [
    'you spent X and had Y left',
    /you spent <(\d+)> and had <(\d+)> left/,
    (moment, spent, left) => {
      const { life, from, to } = moment;
      return (
        isOver(moment) &&
        near(life.spent(from, to), +spent!) &&
        near(life.income(from, to) - life.spent(from, to), +left!)
      );
    },
  ],
  ['you spent X', /you spent <(\d+)>\.$/, ({ life, from, to }, spent) => near(life.spent(from, to), +spent!)],
  [
    'more than you earned',
    /<(\d+)> more than you earned/,
    (moment, gap) => {
      const { life, from, to } = moment;
      // While the month runs, the salary counts even if it has not come, so a household is not
      // called overspent merely because payday is ahead.
      const came = isOver(moment) ? life.income(from, to) : Math.max(life.income(from, to), life.salary);
      return near(life.spent(from, to) - came, +gap!);
    },
  ],
  [
    'of every 100',
    /Of every 100 toman you earned, (\d+) were left: <(\d+)>/,
    (moment, _, left) =>
      isOver(moment) &&
      near(moment.life.income(moment.from, moment.to) - moment.life.spent(moment.from, moment.to), +left!),
  ],
  ['praise', /Well done|doing great|did well|Nice work|good month for your savings/, isPraiseworthy],
  [
    'praise for what was left',
    /doing great|did well|good month for your savings/,
    (moment) =>
      isOver(moment) && moment.life.income(moment.from, moment.to) > moment.life.spent(moment.from, moment.to),
  ],
  ['ahead in a running month', /so far you are ahead|set aside|put aside \w/, () => false],
  [
    'so much a day',
    /For the next (\d+) days you can spend <(\d+)> a day/,
    ({ life, today }, days, daily) => {
      const balance = life.home.balances().get('card')! / 10_000;
      const owed = dayNumber(life.home.rules.get('rent')!.nextRunAt);
      // Rent counts if it is overdue or falls within the days promised. Ten days at <500> with a
      // rent of 6,000 due on the fourth need 11,000 on the card.
      const rent = owed < today + +days! ? life.rent : 0;
      return +days! * +daily! + rent <= balance;
    },
  ],
  [
    'the goal is late',
    /“trip” is <(\d+)> behind/,
    (moment, behind) => {
      const [first] = moment.life.home.books().deposits;
      // Comparing months alone is enough, since the run stays within one year. A goal whose first
      // share came this month must not be called late.
      const isBegun = first !== undefined && toJalali(first.tarikh).month < toJalali(moment.life.home.at).month;
      // Three digits of it are told.
      return isBegun && Math.abs(missingOnDeadline(moment) - +behind!) <= +behind! / 100;
    },
  ],
  [
    'a part of the income goes to dues',
    /([\d.]+)% of your monthly income goes to/,
    ({ life }, percent) => Math.abs(((life.rent + life.installment) / life.salary) * 100 - +percent!) <= 1,
  ],
  ['spend a little less for it', /A little less for “(\w+)”/, (_, category) => wants.includes(category!)],
  [
    'a limit for it',
    /simple limit for “(\w+)”/,
    (moment, category) =>
      bought(moment, category!) && !moment.life.home.budgets.some(({ categoryId }) => categoryId === category),
  ],
  [
    'at most so much a day, this month',
    /at most <(\d+)> a day until the month ends/,
    ({ life, today }, cap) => {
      const start = dayNumber(jalaliMonthStart(yearMonthOf(life.home.at)));
      // The cap has to be a real cut: after 10 days a cap of <400> is right only if everyday
      // purchases came to more than 4,000. On the 1st no day has passed, so the sentence must not
      // be said.
      return +cap! * (today - start) < life.sum(['everyday'], start, today);
    },
  ],
  [
    'at most so much a day until money comes',
    /at most <(\d+)> a day until your next income/,
    ({ life, today }, cap) =>
      Array.from({ length: 24 }, (_, week) => today - 7 * (week + 2)).some(
        (from) => +cap! * 14 < life.sum(['everyday'], from, from + 14),
      ),
  ],
  [
    'save so much',
    /Set aside <(\d+)> a month/,
    ({ life }, monthly) => {
      const left = [1, 2, 3].flatMap((back) => {
        const start = addMonths(yearMonthOf(life.home.at), -back);
        const from = dayNumber(jalaliMonthStart(start));
        const to = from + jalaliMonthLength(start.year, start.month);
        // Months without income are left out of the average: 9,000 left, 3,000 left and one month
        // without income give 6,000. If no month remains, the division gives NaN and the claim
        // counts as wrong.
        return life.income(from, to) > 0 ? life.income(from, to) - life.spent(from, to) : [];
      });
      return left.reduce((sum, rials) => sum + rials, 0) / left.length >= +monthly!;
    },
  ],
];

const households = 24;
/** In days. */
const checked = 7;

test('whatever is said to a household in a year is so', { timeout: 120_000 }, () => {
  const heard = new Map<string, number>();
  const wrong: string[] = [];
  for (let seed = 0; seed < households; seed++) {
    const life = new Life(seed);
    // Copied, because `live` moves the household's clock on.
    const begin = new Date(life.home.at);
    // The latest start is the 21st of month 1, so 330 days end within the same year, as the
    // comparisons of months require.
    for (let day = 0; day < 330; day++) {
      // Counted by the calendar and not in steps of 24 hours, so each date stays at midnight where
      // clocks change.
      const date = new Date(begin.getFullYear(), begin.getMonth(), begin.getDate() + day);
      life.live(date);
      // Listening every evening would take long. Each household is heard on every seventh day, and
      // the seed shifts which one, so together they cover all seven.
      if (day % checked !== seed % checked) continue;
      // Later than the hour at which `live` acts, so everything done that day lies behind what is
      // said.
      life.home.at = new Date(+date + 20 * 3_600_000);
      const today = dayNumber(date);
      for (const { text, from = today, to = today + 1 } of saidTo(life)) {
        for (const [name, words, isSo] of claims) {
          // One sentence may make several claims, and each is checked. The patterns must stay
          // without the g flag, or `exec` would go on from its last find.
          const found = words.exec(text);
          if (!found) continue;
          heard.set(name, (heard.get(name) ?? 0) + 1);
          const { month: inMonth, day: onDay } = toJalali(date);
          if (!isSo({ life, today, from, to }, ...found.slice(1)))
            wrong.push(`household ${seed}, ${onDay}/${inMonth}, ${name}: ${text}`);
        }
      }
    }
  }
  // Compared as a list, so that a failure shows the false sentences with household and date, not
  // just their number.
  expect(wrong).toEqual([]);
  // Each claim was heard, or its test would prove nothing.
  expect(claims.filter(([name]) => !heard.has(name)).map(([name]) => name)).toEqual(['ahead in a running month']);
});
