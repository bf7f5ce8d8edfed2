// What sentences may state of months that lie before those of the advice.
import { booksBegin } from '#core/model/advice/books.ts';
import { Facts } from '#core/model/advice/facts.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { adviceFor, booksFor, factsFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { recorded } from '../books/recorded.ts';

/** Whole months are told, and so is the one in which that day lies. */
export function factsSince(basis: Basis, from: Date): Facts {
  const { now } = basis;
  if (+from >= +booksBegin(now)) return factsFor(basis, now);
  const begin = +from > 0 ? jalaliMonthStart(yearMonthOf(from)) : from;
  const { all, movements } = recorded(basis, { from: begin, to: startOfDay(now, 1) });
  return new Facts({
    ...{ books: booksFor(basis, now), advice: adviceFor(basis, now), today: now },
    ...{ movements: [...movements.values()].flat(), transactions: all },
  });
}
