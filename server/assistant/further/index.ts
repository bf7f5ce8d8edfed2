// A sentence that goes on with the last answer: by what that one told, and not only by the words of the question before.

import type { Reading } from '../reading.ts';
import { lastMeaning, type Outcome, type Talk } from '../talk.ts';
import { afterwards, owedWithIt } from './after.ts';
import { afterNews } from './after-news.ts';
import { anotherFigure } from './another-figure.ts';
import { betweenAccounts } from './between-accounts.ts';
import { ofBudgets } from './budgets.ts';
import { countedIn } from './counted-in.ts';
import { dueWhen, otherSide, paidNow, restOf } from './debts.ts';
import { difference } from './difference.ts';
import { ofFigure } from './figures.ts';
import { dearestTold, ofFirstTold, paidByWhom } from './first-told.ts';
import { ofGoal, putAsTold } from './goals.ts';
import { happened } from './happened.ts';
import { heldAgainst } from './held-against.ts';
import { inMoney } from './in-money.ts';
import { instead } from './instead.ts';
import { leftAfter, leftAfterBoth, leftIfPaid } from './left-after.ts';
import { isCounted, isKindCounted, ofList } from './lists.ts';
import { namedBefore } from './named-before.ts';
import { ofThat } from './of-that.ts';
import { ofEarned } from './of-wages.ts';
import { onlyThat } from './only-that.ts';
import { backToForm, deniedFigure, otherFigure, paidInPart } from './open-form.ts';
import { otherAccount } from './other-account.ts';
import { owesHalf } from './owes-half.ts';
import { paidAtOnce } from './paid-at-once.ts';
import { partOfIt } from './part-of-it.ts';
import { reminded } from './reminders.ts';
import { restated } from './restated.ts';
import type { Road } from './roads.ts';
import { otherSum } from './sums.ts';
import { supposed } from './supposed.ts';
import { takenFromList } from './taken-from-list.ts';
import { thatOne } from './that-one.ts';
import { thatSum } from './that-sum.ts';
import { atThatTime, paidThen } from './that-time.ts';
import { moreOfTwo } from './two-told.ts';
import { whichMonth } from './which-month.ts';
import { whichSum } from './which-sum.ts';
import { withEntry } from './with-entry.ts';
import { withForm } from './with-form.ts';

/** Undefined where the sentence is meant otherwise. */
const roads: readonly Road[] = [
  countedIn,
  instead,
  heldAgainst,
  paidAtOnce,
  owesHalf,
  takenFromList,
  atThatTime,
  paidThen,
  thatSum,
  putAsTold,
  supposed,
  isCounted,
  isKindCounted,
  partOfIt,
  onlyThat,
  ofFirstTold,
  dearestTold,
  paidByWhom,
  difference,
  moreOfTwo,
  leftAfterBoth,
  leftAfter,
  leftIfPaid,
  thatOne,
  namedBefore,
  whichMonth,
  betweenAccounts,
  afterNews,
  paidInPart,
  anotherFigure,
  withForm,
  owedWithIt,
  withEntry,
  happened,
  paidNow,
  otherSide,
  dueWhen,
  inMoney,
  restOf,
  ofThat,
  reminded,
  ofBudgets,
  restated,
  afterwards,
  deniedFigure,
  otherFigure,
  otherAccount,
  backToForm,
  otherSum,
  ofGoal,
  ofList,
  ofEarned,
  ofFigure,
];

/**
 * Tries to read the sentence as going on with the talk so far; undefined leaves it to the caller
 * to take it otherwise.
 */
export function further(talk: Talk, reading: Reading): Outcome | undefined {
  // Runs before the last meaning is looked up, and so also has its chance where there is none.
  const sum = whichSum(talk, reading);
  if (sum) return sum;
  const last = lastMeaning(talk);
  // Each road takes the last meaning as given and reads its turn and reading unchecked, so none
  // may run without it.
  if (!last) return;
  // The order of the list is part of the behaviour: a road sees a sentence only after those above
  // have declined it. If none above takes "کی داد؟" after the largest payments, ofFirstTold finds
  // neither of its patterns, dearestTold has no match either, and paidByWhom answers. A new road
  // with loose tests belongs below the stricter ones, or it takes their sentences.
  for (const road of roads) {
    const outcome = road(talk, reading, last);
    // Whatever a road returns ends the search, even an outcome that answers nothing. A road
    // therefore has to check what it got, as with isAnswered or isForm, and return undefined to
    // let the next one try.
    if (outcome) return outcome;
  }
}
