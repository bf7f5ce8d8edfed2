// What people want done with their records, and what they tell of money between people, whatever else they say around it.
import type { Question } from '../../question.ts';
import { type Answer, tool } from '../../tool.ts';
import { preparing } from '../proposing.ts';
import { reminder } from '../reminder.ts';
import { talkTools } from '../talk.ts';
import { alertWanted } from './alerts.ts';
import { changedByName, madeByName } from './by-name.ts';
import { calledBack } from './calls.ts';
import { changeOf, dayPutRight, filedAnew, putRight } from './changes.ts';
import { chequeCleared, chequeEnded, chequePutOff, chequeTold } from './cheques.ts';
import { isPersian } from './clauses.ts';
import { keptInMind } from './facts.ts';
import { installmentPaid } from './installments.ts';
import { paidForUs } from './paid-for-us.ts';
import { betweenPeople, debtAgreed } from './people.ts';
import { goalWanted, newRule } from './plans.ts';
import { promised } from './promises.ts';
import { balancePutRight, lastPutRight } from './put-right.ts';
import { quotedIn } from './quoted.ts';
import { refiled } from './refiled.ts';
import { stillOwed } from './still-owed.ts';
import { takenOut } from './taken-out.ts';

/**
 * Marks on a heard word that turn the sentence into a question about the records.
 */
const asking: readonly string[] = 'sum count when whenIs which where who why'.split(' ');

/**
 * Undefined means that the sentence is not this one's business, and the next is tried.
 */
type Tell = (question: Question) => Answer | undefined;

/**
 * Joins several readers into one. They run in the given order and the first answer wins, so a
 * reader placed earlier hides the later ones wherever both would answer.
 */
const oneOf =
  (...all: readonly Tell[]): Tell =>
  (question) => {
    // "total" clears the whole list of marks: "sum" alone asks, "sum" beside "total" does not.
    const { text, language, heard } = question.reading;
    // "کل پول" asks for no sum.
    const asks = (marks: readonly string[]) => !marks.includes('total') && marks.some((mark) => asking.includes(mark));
    // Questions, and text that is not Persian, are turned away before any reader runs, so the
    // readers in the list need not check for either.
    if (
      /[؟?]|چند درصد|(?<!\p{L})یا (?:نه|هنوز)(?!\p{L})/u.test(text) ||
      !isPersian(text) ||
      language === 'ar' ||
      heard.some(({ marks }) => asks(marks))
    )
      return;
    for (const tell of all) {
      const answer = tell(question);
      if (!answer) continue;
      // Called only once there is an answer. Without one, the question is left for whichever tool
      // comes next.
      question.takeAll();
      return answer;
    }
  };

/** Said in any language. */
function lastMended(question: Question): Answer | undefined {
  // These run outside `oneOf`, so its refusal of questions and other languages does not apply to
  // them.
  const answer = lastPutRight(question) ?? dayPutRight(question) ?? refiled(question);
  if (answer) question.takeAll();
  return answer;
}

/** "اشتباهی ۲۰۰ بیشتر کشیده بود، برگردوند به کارتم" tells of money, and mends no record. */
const refunded = /(?<!\p{L})(?:برگردوند|برگرداند|برگشت|پس داد)\S*\s(?:به|تو|توی)\s(?:کارت|حساب)/u;

const drafts = true;

/**
 * The wrapper around `goalWanted` turns a null into undefined, as `Tell` demands.
 */
const carryOut = oneOf(
  takenOut,
  changedByName,
  madeByName,
  balancePutRight,
  filedAnew,
  putRight,
  newRule,
  changeOf,
  (question) => goalWanted(question) ?? undefined,
);

/**
 * In `carry_out`, money that came back to a card stops everything, `lastMended` included. In
 * `draft_reminder`, quoted speech skips `promised` and `calledBack` but still reaches `reminder`;
 * of the three, only `promised` has the checks of `oneOf` before it. In `settle`, the order
 * decides between the cheque readers, which look at much the same words.
 */
export const deedTools = {
  carry_out: tool(
    preparing,
    ['find_transactions'],
    (question) => (refunded.test(question.reading.text) ? undefined : (lastMended(question) ?? carryOut(question))),
    {
      drafts,
    },
  ),
  draft_alert: tool(
    preparing,
    ['get_market_prices'],
    (question) => alertWanted(question) ?? talkTools.lead_to_page.answer(question),
    { drafts },
  ),
  draft_reminder: tool(
    preparing,
    ['list_upcoming_dues'],
    (question) =>
      (quotedIn(question.reading) ? undefined : (oneOf(promised)(question) ?? calledBack(question))) ??
      reminder(question),
    {
      drafts,
    },
  ),
  settle: tool(
    preparing,
    ['draft_transaction'],
    oneOf(
      paidForUs,
      promised,
      debtAgreed,
      chequePutOff,
      chequeCleared,
      chequeEnded,
      chequeTold,
      installmentPaid,
      betweenPeople,
      stillOwed,
      keptInMind,
    ),
    { drafts },
  ),
};
