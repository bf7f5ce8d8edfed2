// What each name of a sentence may stand for: a category with a budget, something that is still to be paid, a goal.
import { isChequeReceived, isChequeSettled, isOpenIssuedCheque } from '#core/model/cheques.ts';
import { isDebtOwed } from '#core/model/debts.ts';
import { Chek } from '#core/model/records/chek.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, Piece } from '../household.ts';
import { meaningsOf } from '../lexicon/same-words.ts';
import { budgetsNow } from '../once.ts';
import { isPricedForGoal } from '../owning/for-goal.ts';
import { isAccount, type Reading } from '../reading.ts';
import { debtsOf } from '../tools/debts.ts';
import { isGivenName } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';

/**
 * Each piece of a reading gets a set of "@" marks, drawn from the kinds of its names and from what
 * the household's records say of their ids. The ids with a budget, still to be paid or still
 * awaited are gathered once, before the pieces are gone through. Whether a goal is meant is also
 * settled beforehand, since that depends on all pieces together. The map is keyed by the piece
 * objects themselves, so look up with those of the same reading. Apart from that, goalsIn collects
 * the goals that stand alone in their piece.
 */
export const isSaidWith = ({ heard }: Reading, mark: string) => heard.some(({ marks }) => marks.includes(mark));

/** What the household still has to pay, to whom or for what. */
const payableIn = (basis: Basis): ReadonlySet<string> =>
  new Set([
    ...debtsOf(basis).flatMap(({ id, rials }) => (rials > 0 ? id : [])),
    ...basis
      .recordsOf('recurring-transaction', RecurringTransaction)
      .flatMap(({ id, transactionType }) => (transactionType === 'hazine' ? id : [])),
    ...basis.recordsOf('chek', Chek).flatMap((cheque) => (isOpenIssuedCheque(cheque) ? cheque.id : [])),
  ]);

/** Who or what still brings money. */
const awaitedIn = (basis: Basis): ReadonlySet<string> =>
  new Set([
    ...basis.recordsOf('talab', Talab).flatMap((debt) => (isDebtOwed(debt) ? [] : (debt.mokhatab?.id ?? []))),
    ...basis
      .recordsOf('recurring-transaction', RecurringTransaction)
      .flatMap(({ id, transactionType }) => (transactionType === 'daramad' ? id : [])),
    ...basis
      .recordsOf('chek', Chek)
      .flatMap((cheque) => (isChequeReceived(cheque) && !isChequeSettled(cheque) ? cheque.id : [])),
  ]);

const owable = new Set<string>(['plan', 'cheque', 'rule', 'person']);

/** "هستی یه کاپشن دیده" speaks of her, and of no laptop that she is to have. */
const isNameOnly = ({ words }: Reading, { from, to }: Piece) => to - from === 1 && isGivenName(words[from]!.word);

/** What each name may stand for. */
export function kindsOf(reading: Reading, basis: Basis): ReadonlyMap<Piece, ReadonlySet<string>> {
  const budgets = budgetsNow(basis);
  const capped = new Set(budgets.map(({ categoryId }) => categoryId));
  // All debts are a long sum, which most sentences do not need.
  const mayBeOwed = ({ kind }: Named) => owable.has(kind);
  const isNamingDebt = reading.pieces.some(({ named, parts }) => [...named, ...parts].some(mayBeOwed));
  const payable = isNamingDebt ? payableIn(basis) : new Set<string>();
  const awaited = isNamingDebt ? awaitedIn(basis) : new Set<string>();
  // A category counts as budgeted through its direct parent as well, but not through a
  // grandparent.
  const isCapped = (id: string) => capped.has(id) || capped.has(basis.categories.get(id)?.parentId ?? '');
  // "سرویس طلام" is a goal, "طلا" alone is not.
  const isOfGoal = ({ named, parts }: Piece) => [...named, ...parts].some(({ kind }) => kind === 'goal');
  // Parts are looked at only where nothing is named as a whole. Asked just of pieces that hold
  // some goal, so "every" is not true for want of names.
  const isGoal = ({ named, parts }: Piece) => (named.length > 0 ? named : parts).every(({ kind }) => kind === 'goal');
  const ofGoals = isPricedForGoal(reading)
    ? []
    : reading.pieces.filter((piece) => isOfGoal(piece) && !isNameOnly(reading, piece));
  // A single piece that merely has a goal among other meanings is no goal. Two such pieces, one
  // that means nothing but goals, or the mark "goal" make all of them count.
  const goalPieces = ofGoals.length > 1 || ofGoals.some(isGoal) || isSaidWith(reading, 'goal') ? ofGoals : [];
  return new Map(
    reading.pieces.map((piece) => {
      const { named, parts } = piece;
      // A whole name outweighs its parts, which speak only where there is none.
      const all = named.length > 0 ? named : parts;
      const kinds = new Set<string>();
      if (all.some(({ kind, id }) => kind === 'category' && isCapped(id))) kinds.add('@budgeted');
      if (all.some(({ kind }) => kind === 'category')) kinds.add('@category');
      if (all.some(({ kind, id }) => kind === 'category' && basis.categories.get(id)?.type === 'hazine'))
        kinds.add('@expense');
      if (all.some(({ kind, id }) => kind === 'category' && basis.categories.get(id)?.type === 'daramad'))
        kinds.add('@wages');
      if (named.some(({ kind }) => kind === 'rule')) kinds.add('@ofRule');
      // Wages are known either by a category of income, as above, or by a recurring income that is
      // awaited.
      if (all.some(({ kind, id }) => kind === 'rule' && awaited.has(id))) kinds.add('@wages');
      if (piece.titles.length > 0 || kinds.has('@category')) kinds.add('@thing');
      for (const kind of ['asset', 'belonging', 'person'] as const)
        if (named.some((one) => one.kind === kind)) kinds.add(`@${kind}`);
      if (isAccount(reading, piece)) kinds.add('@account');
      // "از خرج خانه بردارم"
      if (kinds.has('@account') && reading.words[piece.from - 1]?.word === 'از') kinds.add('@purse');
      if (isAccount(reading, piece) && wordsOf(piece.said).some(({ word }) => meaningsOf(word).includes('نقدی')))
        kinds.add('@cash');
      if (goalPieces.includes(piece)) kinds.add('@goal');
      if ([...all, ...parts].some(({ kind }) => kind === 'rule')) kinds.add('@rule');
      // Parts count here even beside a whole name, so a person who is only part of it and still
      // owes something makes the piece awaited.
      if ([...all, ...parts].some(({ id }) => awaited.has(id))) kinds.add('@awaited');
      if ([...all, ...parts.filter(({ kind }) => kind === 'rule')].some(({ id }) => payable.has(id)))
        kinds.add('@payable');
      return [piece, kinds] as const;
    }),
  );
}

/** "لپ‌تاپ هستی و کیش رو با هم میرسونیم" */
export const goalsIn = ({ pieces }: Reading): ReadonlySet<string> =>
  new Set(
    pieces.flatMap(({ named, parts }) => {
      const all = [...named, ...parts];
      const goals = all.flatMap(({ kind, id }) => (kind === 'goal' ? id : []));
      // Two goals in one piece, or a goal beside an account, leave open what is meant and give
      // nothing.
      return goals.length === 1 && all.every(({ kind }) => kind === 'goal') ? goals : [];
    }),
  );
