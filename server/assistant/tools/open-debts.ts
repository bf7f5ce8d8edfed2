// What is still owed, debt by debt. With a grocer there are several, and who pays speaks of one account: "حساب بقالی رو تسویه کردم".
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { contactName } from '#core/model/records/contract.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from '../reading.ts';
import { wordsOf } from '../words/spelling.ts';
import { inRialsOf } from './due-query.ts';

export interface OpenDebt {
  readonly id: string;
  readonly personId: string;
  readonly who: string;
  /** The household owes it. */
  readonly isOwn: boolean;
  readonly rials: number;
  /** What it is for. */
  readonly note: string;
  /** Several with the same person, the oldest first. */
  readonly parts?: readonly OpenDebt[];
}

export function openDebts(basis: Basis): readonly OpenDebt[] {
  const paid = Map.groupBy(basis.recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  const inRials = inRialsOf(basis);
  return basis.recordsOf('talab', Talab).flatMap((debt) => {
    const rials = inRials(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0;
    if (rials <= 0 || !debt.mokhatab) return [];
    const { mokhatab: person, id } = debt;
    return [
      { id, personId: person.id, who: contactName(person), isOwn: isDebtOwed(debt), rials, note: debt.tozihat ?? '' },
    ];
  });
}

/** Undefined where nothing is owed, or not all in one direction. */
export function asOne(debts: readonly OpenDebt[]): OpenDebt | undefined {
  const [first, ...others] = debts;
  if (!first || others.some(({ isOwn }) => isOwn !== first.isOwn)) return;
  if (others.length === 0) return first;
  const rials = debts.reduce((sum, debt) => sum + debt.rials, 0);
  return { ...first, rials, note: debts.map(({ note }) => note).join(' '), parts: debts };
}

export interface Paid {
  readonly debt: OpenDebt;
  readonly rials: number;
}

/** Which of them were paid: what was named, what is just as much, and else the oldest first. */
export function paidOf({ words }: Reading, { parts = [] }: OpenDebt, rials: number | undefined): readonly Paid[] {
  const ofAll = new Set(parts.flatMap(({ who }) => wordsOf(who).map(({ word }) => word)).concat('بابت', 'خرید'));
  const isNamed = ({ note }: OpenDebt) =>
    wordsOf(note).some(({ word }) => !ofAll.has(word) && words.some((said) => said.word === word));
  const named = parts.filter(isNamed);
  const same = parts.filter((debt) => debt.rials === rials);
  const [one] = named.length === 1 ? named : same;
  if (one && (rials ?? 0) <= one.rials) return [{ debt: one, rials: rials ?? one.rials }];
  let left = rials ?? Number.POSITIVE_INFINITY;
  return parts.flatMap((debt) => {
    const part = Math.min(left, debt.rials);
    left -= part;
    return part > 0 ? [{ debt, rials: part }] : [];
  });
}
