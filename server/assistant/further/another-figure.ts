// "و اگر ۵۰ میلیون؟", "۳۶ ماهه": the question before, with another sum or number of months in it.
import type { Reading } from '../reading.ts';
import { isAnswered, leadsToForm, type Outcome } from '../talk.ts';
import { readFor } from '../understand.ts';
import type { Road } from './roads.ts';
import { typed } from './told.ts';

/**
 * Asks an earlier question again with one figure replaced, when the new message holds a single
 * figure and little else. Earlier questions are searched from the latest back for one with exactly
 * one figure of the same sort, and its text is rebuilt around the new one.
 */
const asksAgain = new Set('list if sum may'.split(' '));
const monthsIn = ({ counts }: Reading) => counts.filter(({ unit }) => /^ماه/.test(unit));

/** "اگه اجاره بشه ۳۰" */
const bareIn = ({ counts }: Reading) => counts.filter(({ unit }) => unit === '');

const isPlain = ({ answer, choose }: Outcome) => answer !== undefined && !choose && !answer.action && !answer.isAsking;

export const anotherFigure: Road = (talk, reading, last) => {
  const { amounts, counts, pieces, times, unknown, heard } = reading;
  const isMore = pieces.length + times.length + unknown.length > 0 || amounts.length + counts.length !== 1;
  if (isMore || !heard.every(({ marks }) => marks.some((mark) => asksAgain.has(mark)))) return;
  const [figure] = [...amounts, ...monthsIn(reading), ...bareIn(reading)];
  if (!figure) return;
  for (const question of [last.turn.question, ...last.turn.before.toReversed()]) {
    const before = readFor(talk.listener, question);
    const isMonths = monthsIn(reading).length > 0;
    const [same, ...others] = isMonths ? monthsIn(before) : [...before.amounts, ...bareIn(before)];
    // None or several such figures leave it unclear which to replace, so an older question is
    // tried.
    if (!same || others.length > 0) continue;
    // Places are counted in words and turned into character offsets here; the end is exclusive,
    // hence the word before it.
    const [from, to] = [before.words[same.from]!.from, before.words[same.to - 1]!.to];
    const anew = `${before.text.slice(0, from)}${typed(reading, figure)}${before.text.slice(to)}`;
    const outcome = talk.askedAt([], anew);
    // The first question that fits settles it, even if its answer is refused.
    return isAnswered(outcome) && isPlain(outcome) && !leadsToForm(outcome) ? { ...outcome, said: [anew] } : undefined;
  }
};
