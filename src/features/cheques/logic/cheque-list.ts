// Which cheques the list shows, and in which order.
import {
  chequeInRials,
  daysUntilCheque,
  isChequeDueWithin,
  isChequeOverdue,
  isChequeSettled,
} from '#core/model/cheques.ts';
import type { InRials } from '#core/model/installments/plan.ts';
import type { When } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

/**
 * The order of the keys is the order of chequeFilters. With satisfies the keys stay literal, so
 * ChequeFilter is a union of these names and not just string.
 */
const suits = {
  open: (cheque) => !isChequeSettled(cheque),
  today: (cheque, today) => isChequeDueWithin(cheque, 0, today),
  /** Today and the seven days after it. */
  week: (cheque, today) => isChequeDueWithin(cheque, 7, today),
  overdue: isChequeOverdue,
  done: isChequeSettled,
} satisfies Record<string, (cheque: Chek, today: When) => boolean>;

export type ChequeFilter = keyof typeof suits;

export const chequeFilters = Object.keys(suits) as readonly ChequeFilter[];

export const filterCheques = (cheques: readonly Chek[], filter: ChequeFilter, today: When): readonly Chek[] =>
  cheques.filter((cheque) => suits[filter](cheque, today));

/** By name, numbers, note or amount, whatever keyboard they were typed on. */
export function findCheques(cheques: readonly Chek[], query: string): readonly Chek[] {
  // A blank query leaves an empty text, which every amount includes, so the whole list comes back.
  const wanted = normalizeForSearch(query.trim());
  // Separators go only from between digits: 90,000,000 becomes 90000000, as mablagh is written,
  // while a comma in a name stays. It has to follow the normalizing, because \d matches Latin
  // digits only. The texts are still searched with the separators in place.
  const amount = wanted.replace(/(?<=\d)[٬,](?=\d)/g, '');
  return cheques.filter(
    ({ tarafHesabName, shomareChek, shenaseSayad, description, mablagh }) =>
      mablagh.includes(amount) ||
      [tarafHesabName, shomareChek, shenaseSayad, description].some(
        (text) => text && normalizeForSearch(text).includes(wanted),
      ),
  );
}

/** What somebody has to see to comes first. */
export const lateFirst = (cheques: readonly Chek[], today: When): readonly Chek[] =>
  cheques.toSorted((a, b) => Number(isChequeOverdue(b, today)) - Number(isChequeOverdue(a, today)));

export interface ChequeTotals {
  /** In rials. */
  readonly total: number;
  readonly count: number;
  /**
   * Part of count, not in addition to it. A cheque due today is zero days away and is not in here.
   */
  readonly overdue: number;
}

/** Of those that are open. */
export function chequeTotals(cheques: readonly Chek[], inRials: InRials, today: When): ChequeTotals {
  // Settled cheques drop out first, so all three figures speak of the same cheques. Without any
  // open one they are all 0.
  const open = cheques.filter((cheque) => !isChequeSettled(cheque));
  return {
    total: open.reduce((sum, cheque) => sum + chequeInRials(cheque, inRials), 0),
    count: open.length,
    overdue: open.filter((cheque) => daysUntilCheque(cheque, today) < 0).length,
  };
}
