// Those entries that a name means, and how such names are put together.
import { startOfDay } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named } from '../slots/names.ts';
import type { Flow } from './entries.ts';

export interface Picked {
  readonly kind: 'category' | 'account' | 'title';
  readonly name: string;
  readonly fits: (transaction: Transaction) => boolean;
  /** The category with all below it. */
  readonly ids?: readonly string[];
  /** Only these have to be looked through. */
  readonly titles?: readonly string[];
  /** It was said, and nobody wrote it down: for whom something was, or a thing that lies among others. */
  readonly unsaid?: string;
  /** To whom or what all belongs that is filed in several places. */
  readonly isMatter?: true;
  /** Of a journey the whole is meant, whenever it was. */
  readonly isJourney?: true;
}

/** As its category is called in every household. */
export const recordedAs = ({ categories }: Basis, id: string | null | undefined): string =>
  recordedName('transaction-category', categories.get(id ?? '')?.name ?? '');

export function ofCategory({ categories }: Basis, { id, name }: Pick<Named, 'id' | 'name'>): Picked {
  const branch = new Set([id, ...[...categories.values()].flatMap((one) => (one.parentId === id ? one.id : []))]);
  return { kind: 'category', name, ids: [...branch], fits: ({ categoryId }) => branch.has(categoryId ?? '') };
}

export const ofAccount = ({ id, name }: Pick<Named, 'id' | 'name'>): Picked => ({
  ...{ kind: 'account', name },
  fits: ({ hesabBankiId }) => hesabBankiId === id,
});

export function ofTitles(name: string, titles: readonly string[]): Picked {
  const all = new Set(titles);
  return { kind: 'title', name, titles, fits: ({ description }) => all.has(description ?? '') };
}

/** Whatever is one of them. */
export const anyOf = (name: string, [first, ...others]: readonly Picked[]): Picked | undefined => {
  if (!first || others.length === 0) return first;
  const all = [first, ...others];
  const titles = all.every((pick) => pick.titles) ? { titles: all.flatMap((pick) => pick.titles!) } : {};
  const ids = all.every((pick) => pick.ids) ? { ids: all.flatMap((pick) => pick.ids!) } : {};
  return { kind: 'category', name, ...titles, ...ids, fits: (one) => all.some(({ fits }) => fits(one)) };
};

/** Whatever is both. */
export const bothOf = (name: string, one: Picked, other: Picked): Picked => {
  const titles = one.titles ?? other.titles;
  return { kind: 'title', name, ...(titles && { titles }), fits: (each) => one.fits(each) && other.fits(each) };
};

export interface Filed {
  readonly title: string;
  readonly categoryId: string;
}

interface Written {
  readonly byFlow: ReadonlyMap<string, readonly Filed[]>;
  /** Accounts from which something was paid. */
  readonly purses: ReadonlySet<string>;
}
const known = new WeakMap<Basis, Written>();

function writtenIn(basis: Basis): Written {
  const { db, owner, now } = basis;
  const held = known.get(basis);
  if (held) return held;
  const all = new Map<string, Filed & { readonly flow: string }>();
  const purses = new Set<string>();
  for (const one of transactionsBetween(db, owner, new Date(0), startOfDay(now, 1))) {
    const { description, categoryId, transactionType, hesabBankiId } = one;
    const filed = { title: description ?? '', categoryId: categoryId ?? '', flow: transactionType };
    all.set(`${transactionType} ${filed.categoryId} ${filed.title}`, filed);
    if (transactionType === 'hazine' && hesabBankiId) purses.add(hesabBankiId);
  }
  const found = { byFlow: Map.groupBy(all.values(), (filed) => filed.flow), purses };
  known.set(basis, found);
  return found;
}

/** Under which titles was ever paid, or came in, and where each of them is filed. */
export const filedIn = (basis: Basis, flow: Flow): readonly Filed[] => writtenIn(basis).byFlow.get(flow) ?? [];

/** Whatever kind of account it is called: from savings nothing is paid. */
export const isPurse = (basis: Basis, accountId: string): boolean => writtenIn(basis).purses.has(accountId);

/** "قبض‌ها: آب، برق، گاز" are these three; "قبض‌ها و اینترنت" are all bills. */
export const narrowest = (picks: readonly Picked[]): readonly Picked[] =>
  picks.filter(({ ids: all = [] }) => {
    const within = picks.flatMap(({ ids = [] }) =>
      ids.length < all.length && ids.every((id) => all.includes(id)) ? ids : [],
    );
    return new Set(within).size < 2;
  });
