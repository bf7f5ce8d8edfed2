// What came and went, for every question about it: the entries of a time that fit the names.
import { booksBegin } from '#core/model/advice/books.ts';
import type { Movement } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { fromRow } from '#server/store/records.ts';
import type { Answer, Asked } from '../form.ts';
import type { Named } from '../household.ts';
import { dayOf, joined, unknown } from '../say.ts';
import type { Period } from '../words/spans.ts';
import { thisMonth } from '../words/times.ts';
import { meantBy, recorded, type Stretch } from './recorded.ts';

export type Flow = 'hazine' | 'daramad';

export const flowOf = (form: string): Flow => (/^(?:earned|t\.income)/.test(form) ? 'daramad' : 'hazine');

export interface Entry {
  readonly transaction: Transaction;
  /** What it cost or brought the household, refunds and the shares of others taken off. */
  readonly rials: number;
}

/** What a name means among entries: a category with those below it, an account, or titles under which was paid. */
export interface Picked {
  readonly kind: 'category' | 'account' | 'title';
  readonly name: string;
  readonly fits: (transaction: Transaction) => boolean;
  /** Only these have to be looked through. */
  readonly titles?: readonly string[];
}

export const sumOf = (entries: readonly Entry[]): number => entries.reduce((sum, { rials }) => sum + rials, 0);

export function ofCategory({ categories }: Basis, { id, name }: Pick<Named, 'id' | 'name'>): Picked {
  const branch = new Set([id, ...[...categories.values()].flatMap((one) => (one.parentId === id ? one.id : []))]);
  return { kind: 'category', name, fits: ({ categoryId }) => branch.has(categoryId ?? '') };
}

const ofAccount = ({ id, name }: Named): Picked => ({
  ...{ kind: 'account', name },
  fits: ({ hesabBankiId }) => hesabBankiId === id,
});

const ofTitles = (name: string, titles: readonly string[]): Picked => ({
  ...{ kind: 'title', name, titles },
  fits: ({ description }) => titles.includes(description ?? ''),
});

/** Of a single payment the title tells most, of a sum the category. */
export function pickOf({ basis, form, slots }: Asked, said: string, flow: Flow): Picked | undefined {
  const categories = slots.named(said, 'category').filter(({ id }) => basis.categories.get(id)?.type === flow);
  const category = categories.length === 1 ? ofCategory(basis, categories[0]!) : undefined;
  const titles = slots.titles(said);
  const titled = titles.length > 0 ? ofTitles(said, titles) : undefined;
  return form.startsWith('thing.') ? (titled ?? category) : (category ?? titled);
}

/** Whose money it was shows by the account that bears the name; for whom, by the titles. */
function whose({ slots }: Asked, said: string): Picked | undefined {
  const [account] = slots.named(said, 'account');
  const titles = slots.titles(said);
  return account ? ofAccount(account) : titles.length > 0 ? ofTitles(said, titles) : undefined;
}

interface Query {
  readonly basis: Basis;
  readonly flow: Flow;
  readonly picks: readonly Picked[];
  readonly without: readonly Picked[];
}

function withTitles({ db, owner }: Basis, titles: readonly string[], { from, to }: Stretch): readonly Transaction[] {
  const rows = db.sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'description' IN (SELECT value FROM json_each(${JSON.stringify(titles)}))
      AND doc ->> 'tarikh' >= ${from.toISOString()} AND doc ->> 'tarikh' < ${to.toISOString()}`;
  return sortNewestFirst(rows.map(fromRow).map(({ id, doc }) => Transaction.read({ ...doc, id })));
}

const counted: Readonly<Record<Flow, ReadonlySet<Movement['meaning']>>> = {
  hazine: new Set(['consumption', 'spike', 'dueStream']),
  daramad: new Set(['regular', 'earned', 'unfiled']),
};

/** The newest first. Without a name it is what counts as spent or earned; of what was named, all of it. */
function search({ basis, flow, picks, without }: Query, period: Stretch): readonly Entry[] {
  const places = picks.filter(({ kind }) => kind === 'account');
  const things = picks.filter(({ kind }) => kind !== 'account');
  const titles = things.flatMap((pick) => pick.titles ?? []);
  const isTitled = things.length > 0 && things.every((pick) => pick.titles);
  const { all, movements } = isTitled ? meantBy(basis, withTitles(basis, titles, period)) : recorded(basis, period);
  const isAmong = (some: readonly Picked[], one: Transaction) =>
    some.length === 0 || some.some(({ fits }) => fits(one));
  const isNamed = things.length > 0;
  return all.flatMap((transaction) => {
    const isOther = transaction.transactionType !== flow || without.some(({ fits }) => fits(transaction));
    const own = movements.get(transaction.id);
    if (isOther || !isAmong(places, transaction) || !isAmong(things, transaction) || !(own || isNamed)) return [];
    const isCounted = ({ meaning }: Movement) => (isNamed ? meaning !== 'passThrough' : counted[flow].has(meaning));
    const rials = own
      ? Math.abs(own.reduce((sum, movement) => (isCounted(movement) ? sum + movement.rials : sum), 0))
      : (rialsOf(transaction, basis.rates) ?? 0);
    return rials > 0 ? { transaction, rials } : [];
  });
}

export interface Found {
  /** The newest first. */
  readonly entries: readonly Entry[];
  readonly rials: number;
  readonly period: Period;
  /** " برای «نان»"; empty where all is meant. */
  readonly name: string;
  /** The latest ever. */
  readonly last: Entry | undefined;
  readonly within: (period: Stretch) => readonly Entry[];
}

/** The entries of which the question speaks, or what to say instead. */
export function entriesOf(asked: Asked, flow = flowOf(asked.form)): Found | Answer {
  const { basis, slots } = asked;
  const { t, now, language } = basis;
  const picks: Picked[] = [];
  for (const { slot, said } of slots.naming('what', 'what2', 'who', 'account')) {
    const pick = slot.startsWith('what') ? pickOf(asked, said, flow) : whose(asked, said);
    if (!pick) return unknown(basis, said);
    picks.push(pick);
  }
  const without = slots.all('without').flatMap((said) => pickOf(asked, said, flow) ?? []);
  const query: Query = { basis, flow, picks, without };
  const period = slots.period() ?? thisMonth(now, language);
  const entries = search(query, period);
  const names = joined(basis, [...new Set(picks.map(({ name }) => `«${name}»`))]);
  return {
    ...{ entries, period, rials: sumOf(entries) },
    name: names && t(` برای ${names}`, ` for ${names}`, ` لـ${names}`),
    within: (other) => search(query, other),
    get last() {
      const today = startOfDay(now, 1);
      // The last months mostly tell.
      return (
        search(query, { from: booksBegin(now), to: today })[0] ?? search(query, { from: new Date(0), to: today })[0]
      );
    },
  };
}

/** "None in that time", and when it was the last time. */
export function noneThen(basis: Basis, { period, name, last }: Found): Answer {
  const { t, money } = basis;
  const none = t(
    `${period.name}${name} چیزی ثبت نشده.`,
    `${period.name}: nothing is recorded${name}.`,
    `${period.name}: لا شيء مسجل${name}.`,
  );
  if (!last) return { text: none, facts: { rials: 0, count: 0 } };
  const [sum, day] = [money.ofRials(last.rials), dayOf(basis, last.transaction.tarikh!)];
  return {
    text: `${none} ${t(`آخرین بار ${day} بود: ${sum}.`, `The last was on ${day}: ${sum}.`, `آخر مرة في ${day}: ${sum}.`)}`,
    facts: { rials: 0, count: 0, day: last.transaction.tarikh! },
  };
}
