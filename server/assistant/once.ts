// A sentence is tried in several ways, most of which ask the same of the books: that is worked out once for a question.

import { readBooks } from '#core/model/advice/figures.ts';
import { duesOf, type OpenDue } from '#core/model/dues.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import { filingOf } from '#server/features/categories/filing.ts';
import type { Basis } from '#server/features/plan/basis.ts';

/** @param work for the same basis and the same number it comes to the same */
export function once<T>(work: (basis: Basis, at: number) => T): (basis: Basis, at?: number) => T {
  const known = new WeakMap<Basis, Map<number, T>>();
  return (basis, at = 0) => {
    const held = known.get(basis) ?? new Map<number, T>();
    known.set(basis, held);
    if (!held.has(at)) held.set(at, work(basis, at));
    return held.get(at)!;
  };
}

const duesBefore = once((basis, until) => duesOf(readBooks(booksFor(basis, basis.now)), basis.now, new Date(until)));

/** All that is to be paid or to come before then, the next first. */
export const duesUntil = (basis: Basis, until: Date): readonly OpenDue[] => duesBefore(basis, +until);

export const filingOfYear = once(({ db, owner }) => filingOf(db, owner, 365));

export const budgetsNow = once(({ db, owner, now }) =>
  budgetsInMonth(db, owner, yearMonthOf(now)).filter(({ isActive }) => isActive),
);
