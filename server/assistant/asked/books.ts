// What the demo household spent, earned and owns, counted from its records alone: what the assistant says is held against it.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';

/** Dollars count at the rate of their day, which lay between these. */
export interface Between {
  readonly least: number;
  readonly most: number;
}
const dollarToman = { least: 60_000, most: 155_000 };

interface Paid {
  readonly day: number;
  readonly year: number;
  readonly month: number;
  readonly date: number;
  readonly flow: string;
  /**
   * Counted in dollars where isHome is false; sum turns those into a range of toman.
   */
  readonly toman: number;
  readonly isHome: boolean;
  readonly title: string;
  /** Its category and the one above. */
  readonly categories: readonly string[];
  /**
   * The account's name, or an empty string where no account has the id on the payment.
   */
  readonly account: string;
}
/**
 * The helpers that name a time build these tests, and the ones that count take them as their first
 * argument.
 */
type When = (paid: Paid) => boolean;

/**
 * Records are read once, when this is called, and everything returned counts from that reading.
 * Call it again after records change.
 */
export function booksOf(db: Database, owner: string) {
  const docs = (kind: string) => listRecords(db, owner, kind).map(({ id, doc }) => ({ id, doc }));
  const categories = new Map(docs('transaction-category').map(({ id, doc }) => [id, doc]));
  const accounts = docs('hesab-banki').map(({ id, doc }) => ({ id, name: textOf(doc.name), doc }));
  // What is left out of reports is dropped here, so no sum, count or last price below includes it.
  const all = docs('transaction')
    .filter(({ doc }) => doc.includeInReport)
    .map(({ doc }): Paid => {
      const at = textOf(doc.tarikh);
      const { year, month, day } = toJalali(at);
      const category = categories.get(textOf(doc.categoryId));
      // Its own category first, then the parent. Only one level up is looked at, so a category two
      // levels above does not match.
      const names = [category, categories.get(textOf(category?.parentId))].map((one) => textOf(one?.name));
      return {
        ...{ day: dayNumber(at), year, month, date: day, flow: textOf(doc.transactionType), categories: names },
        ...{ toman: Number(doc.mablagh), isHome: doc.currencyId === tomanCurrencyId, title: textOf(doc.description) },
        account: accounts.find(({ id }) => id === doc.hesabBankiId)?.name ?? '',
      };
    });
  const today = dayNumber(Date.now());
  const present = toJalali(Date.now());
  const week = dayNumber(weekStart(Date.now()));

  // Gives a plain number while no dollars are involved, and 0 for nothing found. With dollars it
  // gives a range: 1,000,000 toman and 20 dollars come to least 2,200,000 and most 4,100,000.
  // Callers have to handle both shapes.
  function sum(found: readonly Paid[]): number | Between {
    const of = (isHome: boolean) =>
      found.filter((paid) => paid.isHome === isHome).reduce((total, { toman }) => total + toman, 0);
    const [home, dollars] = [of(true), of(false)];
    if (dollars === 0) return home;
    return { least: home + dollars * dollarToman.least, most: home + dollars * dollarToman.most };
  }
  /** "نان سنگک" is bread wherever it is filed. */
  const isOf =
    ({ categories: own, title }: Paid) =>
    (name: string) =>
      own.includes(name) || title.startsWith(`${name} `);
  // Several names are alternatives, and a payment that fits two of them is still counted once. No
  // names at all means every payment of that flow and time.
  const find = (flow: string, when: When, names: readonly string[] = []) =>
    all.filter((paid) => paid.flow === flow && when(paid) && (!names.length || names.some(isOf(paid))));
  const daysAgo =
    (count: number): When =>
    ({ day }) =>
      day === today - count;
  const month =
    (wanted: number, inYear = present.year): When =>
    (paid) =>
      paid.month === wanted && paid.year === inYear;
  // Looks through both spending and income, and finds the name anywhere in the title, which is
  // looser than isOf. Something must match, since lastPrice and lastDay read the result unchecked.
  const last = (name: string) =>
    all
      .filter(({ title, categories: own }) => title.includes(name) || own.includes(name))
      .toSorted((a, b) => b.day - a.day)[0]!;
  // The day goes in as its distance from today: day 98, when today is 100, is passed on as -2.
  const dated = (day: number) => formatJalaliDateShort(startOfDay(Date.now(), day - today), Date.now(), 'fa');

  return {
    ...{ today: daysAgo(0), yesterday: daysAgo(1), daysAgo, month },
    thisWeek: (({ day }) => day >= week && day < week + 7) as When,
    lastWeek: (({ day }) => day >= week - 7 && day < week) as When,
    thisMonth: month(present.month),
    lastMonth: month(present.month - 1),
    thisYear: (({ year }) => year === present.year) as When,
    lastYear: (({ year }) => year === present.year - 1) as When,
    months:
      (first: number, to: number, inYear = present.year): When =>
      (paid) =>
        paid.year === inYear && paid.month >= first && paid.month <= to,
    // Both ends are included, and without a last day it is the first day alone.
    days:
      (ofMonth: number, first: number, to = first): When =>
      ({ year, month: own, date }) =>
        year === present.year && own === ofMonth && date >= first && date <= to,
    // Today is one of the days counted: with today as day 100, lastDays(7) takes 94 to 100.
    lastDays:
      (count: number): When =>
      ({ day }) =>
        day > today - count && day <= today,

    spent: (when: When, ...names: readonly string[]) => sum(find('hazine', when, names)),
    earned: (when: When, ...names: readonly string[]) => sum(find('daramad', when, names)),
    // Goes by the title alone, anywhere in it, where spent also goes by category.
    spentFor: (when: When, name: string) => sum(find('hazine', when).filter(({ title }) => title.includes(name))),
    earnedFor: (when: When, name: string) => sum(find('daramad', when).filter(({ title }) => title.includes(name))),
    // The names here are of accounts and must match exactly.
    spentFrom: (when: When, ...names: readonly string[]) =>
      sum(find('hazine', when).filter(({ account }) => names.includes(account))),
    earnedOn: (when: When, ...names: readonly string[]) =>
      sum(find('daramad', when).filter(({ account }) => names.includes(account))),
    // Ask this only where something was spent: with no payments Math.max gives -Infinity.
    largest: (when: When, ...names: readonly string[]) =>
      Math.max(...find('hazine', when, names).map(({ toman }) => toman)),
    times: (when: When, ...names: readonly string[]) => find('hazine', when, names).length,
    lastPrice: (name: string) => last(name).toman,
    lastDay: (name: string) => dated(last(name).day),
    day: (date: string) => dated(dayNumber(new Date(`${date}T12:00:00+03:30`))),
    // The balance on record is divided by ten, unlike the amounts of payments, which are taken as
    // they stand: 5,000,000 on record gives 500,000. An account name that is not there throws.
    balance: (name: string) => Number(accounts.find((one) => one.name === name)!.doc.mojodi) / 10,
  };
}

export type Books = ReturnType<typeof booksOf>;
