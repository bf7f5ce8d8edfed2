// Who goes on keeps to the matter, and asks for something more of it.
import { isGood, isMissing } from './as-meant.ts';
import { meantBy, plainlyPut, plainTurn } from './meant.ts';
import { isUsualFor } from './plain/usual.ts';
import { givenAt, type Outcome, type Talk } from './talk.ts';
import { readFor } from './understand.ts';

const topics = new Set(
  'income spending account balance savings saved loans cheques goal budget owed owing dues debts reminders price worth worthIt own outlook may can enough payday'.split(
    ' ',
  ),
);

/** "ماه گذشته وضعیت چگونه بود؟" after a budget: who names nothing speaks of the same. */
function ofSameMatter(
  { turns, listener }: Pick<Talk, 'turns' | 'listener'>,
  question: string,
  outcome: Outcome,
  typed: () => Outcome,
): Outcome {
  const isAnew = outcome.plain !== undefined && !outcome.said && !outcome.answer?.action;
  if (!isAnew || outcome.intent === turns[0]?.intent) return outcome;
  const { pieces, amounts, counts, heard } = readFor(listener, question);
  const isNamed = heard.some(({ marks }) => marks.some((mark) => topics.has(mark)));
  if (isNamed || pieces.length + amounts.length + counts.length > 0) return outcome;
  const own = typed();
  return own.said !== undefined && own.said.length > 0 && isGood(own, question) && !isMissing(own) ? own : outcome;
}

/**
 * "اگه بذارم بعد حقوق چی" after whether a coat can be bought: an answer equal to the one just given shows that what was said since
 * was not used. Then the other way in which the sentence may be meant counts.
 */
export function unrepeated(
  talk: Talk,
  question: string,
  heard: Outcome,
  typed: () => Outcome,
  inPlainWords: (question: string) => Outcome,
): Outcome {
  const { turns, listener } = talk;
  const outcome = ofSameMatter(talk, question, heard, typed);
  const { answer, intent } = outcome;
  if (!answer || answer.action || !intent || intent !== turns[0]?.intent) return outcome;
  const before = givenAt({ ...talk, turns: turns.map(plainTurn) })?.answer?.text;
  if (answer.text !== before) return outcome;
  const isOther = (other: Outcome) =>
    other.intent === intent &&
    isGood(other, question) &&
    !isMissing(other) &&
    !other.answer?.action &&
    other.answer?.text !== before;
  const own = typed();
  if (own.said?.length && isOther(own)) return own;
  const { language, names } = listener.hearing;
  const said = meantBy(question, turns);
  const plain = said?.goesOn && isUsualFor(said.form, intent) ? plainlyPut(said, language, names) : undefined;
  const meant = plain === undefined ? undefined : inPlainWords(plain);
  return meant && isOther(meant) ? { ...meant, said: [turns[0].question] } : outcome;
}
