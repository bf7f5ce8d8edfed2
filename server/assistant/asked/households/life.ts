// Other households than the demo's, so that nobody fits the assistant to one family. Each is told in a file beside this one.
import { ymOf } from '#core/model/budgets/year-month.ts';
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { type InstallmentPayment, withPayment } from '#core/model/installments/payments.ts';
import { addJalaliMonths, addMonths, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { kind as budgetKind } from '#server/features/budgets/budgets.ts';
import { addPerson, editPerson, findPerson, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { listRecords } from '#server/store/records.ts';

/** What comes again and again: in so many of a hundred days one of the titles, between two sums in thousands of tomans. */
export type Habit = readonly [
  percent: number,
  category: string,
  account: string,
  least: number,
  most: number,
  titles: readonly string[],
  /** Only in these, where it is not all year. */
  months?: readonly number[],
];

/** On days of each month, or once so many days ago. What is moved has the account that gets it instead of a category. */
export type Entry = readonly [
  when: number | readonly number[],
  title: string,
  toman: number,
  category: string,
  account: string,
];

/**
 * The field decides the transaction type: paid becomes hazine, earned daramad and moved enteghal.
 * The last two may be left out.
 */
interface Entries {
  readonly paid: readonly Entry[];
  readonly earned?: readonly Entry[];
  readonly moved?: readonly Entry[];
}

/**
 * Accounts, categories and contacts are referred to by plain strings that the compiler does not
 * check against each other. A misspelt account or contact yields an id that belongs to no record,
 * and a misspelt category yields none at all.
 */
export interface Life {
  /** Whose phone it is. */
  readonly mobile: string;
  readonly name: readonly [first: string, last: string];
  /**
   * Today is counted besides, so 400 gives 401 days. Opening balances are dated one day before the
   * first of them, so nothing that happened once should be older.
   */
  readonly daysKept: number;
  readonly seed: number;
  /** The first but one pays loans, cheques and debts. */
  readonly accounts: readonly (readonly [
    name: string,
    noe: 'cash' | 'card' | 'deposit',
    toman: number,
    bank?: string,
  ])[];
  /**
   * Their order and number steer the draws, as does the seed: a changed row alters the sums drawn
   * after it.
   */
  readonly habits: readonly Habit[];
  readonly earnings: readonly Habit[];
  readonly monthly: Entries;
  readonly once: Entries;
  readonly contacts: Readonly<Record<string, readonly [first: string, last: string]>>;
  /** Until the due day; what came back came so many days ago. */
  readonly debts: readonly (readonly [
    no: 'talab' | 'bedehi',
    who: string,
    toman: number,
    days: number,
    what: string,
    back?: readonly (readonly [daysAgo: number, toman: number])[],
  ])[];
  readonly cheques: readonly (readonly [
    no: 'daryafti' | 'pardakhti',
    who: string,
    toman: number,
    days: number,
    bank: string,
  ])[];
  readonly goals: readonly (readonly [
    title: string,
    toman: number,
    days: number,
    saved: readonly (readonly [daysAgo: number, toman: number])[],
  ])[];
  /**
   * The sum is that of one instalment. 17_500_000 with a count of 120 and 27 paid is a loan of
   * 2_100_000_000, of which 472_500_000 is paid.
   */
  readonly loans: readonly (readonly [title: string, toman: number, count: number, paid: number, day: number])[];
  readonly budgets: readonly (readonly [category: string, toman: number])[];
}

/** The household's life until now. */
export function live(db: Database, life: Life): Person {
  const person = addPerson(db, life.mobile);
  const [firstName, lastName] = life.name;
  editPerson(db, person.id, { firstName, lastName });
  const id = (thing: string) => idOf(person.id, thing);
  const now = new Date();
  const inDays = (days: number) => new Date(now.getTime() + days * dayMs).toISOString();
  const categories = new Map(listRecords(db, person.id, 'transaction-category').map(({ id, doc }) => [doc.name, id]));
  // The kind is part of the id, so a contact and a debt can both be named 'dave' without meeting.
  // Within one kind a name must be unique.
  const of = (kind: string, name: string, doc: Doc): Change => ({
    ...{ kind, id: id(`${kind} ${name}`) },
    doc: { currencyId: tomanCurrencyId, ...doc },
  });
  // Must build the name just as of does for accounts, or payments would point to nothing.
  const accountId = (name: string) => id(`hesab-banki ${name}`);
  // Needs at least two accounts; with fewer, reading the name throws before any record is written.
  const purse = { hesabBankiId: accountId(life.accounts[1]![0]) };
  const accounts = life.accounts.map(([name, noe, toman, bank = '']) =>
    of('hesab-banki', name, {
      ...{ name, bank, noe, mojodiAvaliye: `${toman}0`, mojodiAvaliyeTarikh: inDays(-life.daysKept - 1) },
    }),
  );
  // Listed before the household's own accounts are stored, so these are not among them.
  const given = listRecords(db, person.id, 'hesab-banki').map(
    (old): Change => ({ kind: 'hesab-banki', id: old.id, doc: null }),
  );

  const payments: Change[] = [];
  // For a move, the category slot names the account that gets the money, and the record stays out
  // of reports. The time lies 2.4 hours back, so that payments of day 0 are past too.
  const pay = (transactionType: string, daysAgo: number, [, title, toman, category, account]: Entry) => {
    const isMoved = transactionType === 'enteghal';
    const doc = {
      ...{ mablagh: `${toman}`, transactionType, tarikh: inDays(-daysAgo - 0.1), description: title, tags: [] },
      ...{ hesabBankiId: accountId(account), includeInReport: !isMoved },
      ...(isMoved ? { hesabBankiMaghsadId: accountId(category) } : { categoryId: categories.get(category) }),
    };
    payments.push(of('transaction', `${payments.length}`, doc));
  };
  const each = ({ paid, earned = [], moved = [] }: Entries, visit: (type: string, entry: Entry) => void) => {
    for (const entry of paid) visit('hazine', entry);
    for (const entry of earned) visit('daramad', entry);
    for (const entry of moved) visit('enteghal', entry);
  };
  const chance = new Chance(life.seed);
  for (let daysAgo = life.daysKept; daysAgo >= 0; daysAgo--) {
    const { month, day } = toJalali(new Date(inDays(-daysAgo)));
    for (const habit of [...life.habits, ...life.earnings]) {
      const [percent, category, account, least, most, titles, months] = habit;
      // Without months a habit runs all year, since undefined is not false. Out of season it is
      // passed over before the draw, so it uses up no chance on those days.
      if (months?.includes(month) === false || !chance.happens(percent / 100)) continue;
      // Drawn in thousands and rounded to ten thousand tomans: 257 gives 25.7, then 26, then
      // 260_000.
      const toman = Math.round(chance.between(least, most) / 10) * 10_000;
      // Compares by identity, so a row must not stand in both lists.
      const type = life.earnings.includes(habit) ? 'daramad' : 'hazine';
      pay(type, daysAgo, [daysAgo, chance.pick(titles), toman, category, account]);
    }
    // One day or a list of them are treated alike: 2 becomes [2]. A day that a month lacks is
    // skipped in that month, not moved to its end.
    each(life.monthly, (type, entry) => [entry[0]].flat().includes(day) && pay(type, daysAgo, entry));
  }
  // Here the first field means days ago and not a day of the month, and a list books the same
  // entry several times.
  each(life.once, (type, entry) => {
    for (const daysAgo of [entry[0]].flat()) pay(type, daysAgo, entry);
  });

  const contacts = Object.entries(life.contacts).map(([who, [first, last]]) =>
    of('contract', who, { firstName: first, lastName: last, phoneNumbers: [] }),
  );
  // One debt for each contact, as its id is made from the name, and one repayment a day. Dave's
  // 15_000_000 with 6_000_000 back leaves 9_000_000.
  const debts = life.debts.flatMap(([no, who, toman, days, tozihat, back = []]) => {
    const debt = { no, mablagh: `${toman}`, mokhatabId: id(`contract ${who}`), sarResid: inDays(days), tozihat };
    const returned = back.map(([daysAgo, part]) =>
      of('talab-pardakht', `${who} ${daysAgo}`, {
        ...{ talabId: id(`talab ${who}`), tarikh: inDays(-daysAgo), mablagh: `${part}`, ...purse },
      }),
    );
    return [of('talab', who, debt), ...returned];
  });
  // Ids come from the position, so one party can have several cheques. Numbers go up by three:
  // 730118, 730121, 730124. Those received get no account, since spreading false adds nothing.
  const cheques = life.cheques.map(([chekType, tarafHesabName, toman, days, bank], at) =>
    of('chek', `${at}`, {
      ...{ chekType, mablagh: `${toman}`, tarafHesabName, bank, shomareChek: `${730_118 + 3 * at}` },
      ...{ tarikhSarRasid: inDays(days), tarikhSodur: inDays(days - 90), ...(chekType === 'pardakhti' && purse) },
    }),
  );
  // Deposits find their goal by its title, one a day at most. Five of 14_000_000 make 70_000_000
  // of the 400_000_000 for Italy.
  const goals = life.goals.flatMap(([onvan, toman, days, saved]) => [
    of('hadaf', onvan, {
      ...{ vaziat: 'faal', vahedType: 'toman', onvan, icon: 'home', meghdar: `${toman}`, tarikhHadaf: inDays(days) },
    }),
    ...saved.map(([daysAgo, part]) =>
      of('hadaf-variz', `${onvan} ${daysAgo}`, {
        ...{ hadafId: id(`hadaf ${onvan}`), tarikh: inDays(-daysAgo), noe: 'variz', vahedType: 'toman' },
        meghdar: `${part}`,
      }),
    ),
  ]);
  // The first instalment is set back by as many months as are paid. A sofa with 6 of 10 paid has
  // payments from six months ago to one month ago, and the seventh falls about now.
  const loans = life.loans.map(([title, toman, count, done, day]) => {
    const first = addJalaliMonths(now, -done);
    const aghsatShakhs = { reminderDate: first.toISOString(), mablaghMahane: `${toman}`, ruzSarresid: day };
    const doc = { title, aghsatType: 'shakhs', tarafNoe: 'store', mablaghKol: `${toman * count}`, aghsatShakhs };
    const plan = Aghsat.read({ id: id(`aghsat ${title}`), currencyId: tomanCurrencyId, ...purse, ...doc });
    const parts = Array.from({ length: done }, (_, at): InstallmentPayment => {
      return { id: id(`${title} ${at}`), amount: toman, tarikhPardakht: addJalaliMonths(first, at).toISOString() };
    });
    return of(
      'aghsat',
      title,
      Aghsat.toJson(parts.reduce((one, part) => withPayment(one, part, part.tarikhPardakht), plan)),
    );
  });
  // The cap starts four months before the current one, so earlier months of the household have
  // none.
  const budgets = life.budgets.map(([category, amount]) =>
    of(budgetKind, category, {
      categoryId: categories.get(category),
      caps: [{ from: ymOf(addMonths(yearMonthOf(now), -4)), amount, isActive: true }],
      until: null,
    }),
  );

  // Accounts are stored before the records that point to them.
  changeRecords(db, person.id, [...given, ...accounts]);
  changeRecords(db, person.id, [...payments, ...contacts, ...debts, ...cheques, ...goals, ...loans, ...budgets]);
  // Read again, since the name was set after the person was returned.
  return findPerson(db, person.id)!;
}
