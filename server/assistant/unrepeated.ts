// "اگه بذارم بعد حقوق چی" after whether a coat can be bought: an answer equal to the one just given shows that what was said since
// was not used. Then the other way in which the sentence may be meant counts.
import { isGood, isMissing } from './as-meant.ts';
import { meantBy, plainlyPut, plainTurn } from './meant.ts';
import { isUsualFor } from './plain/usual.ts';
import { givenAt, type Outcome, type Talk } from './talk.ts';

export function unrepeated(
  talk: Talk,
  question: string,
  outcome: Outcome,
  typed: () => Outcome,
  inPlainWords: (question: string) => Outcome,
): Outcome {
  const { turns, listener } = talk;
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
