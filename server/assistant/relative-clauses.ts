// "پنجشنبه که مهمون داشتیم گوشت چند شد": a clause without a pause before it, which only says how things were then. It is left
// out where the question finds no answer with it.
import type { Heard, Reading } from './reading.ts';
import { wordSet } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const begins = wordSet('که چون چونکه آخه اخه هرچی هرچه وگرنه');
/** Whatever is done with money, asked for or excluded there belongs to the question. */
const telling = new Set(
  'own does may must do not left ends balance outlook all more less that edit set came arrives can'.split(' '),
);
const isTelling = ({ marks }: Heard) => marks.every((mark) => telling.has(mark));
const longest = 7;

type Placed = { readonly from: number; readonly to: number };

/** From the word that begins it to its verb; a reason goes on to the next pause. */
function clauseAt({ words, text, pieces, times, amounts, counts, heard }: Reading, at: number): Placed | undefined {
  if (!begins.has(words[at]!.word)) return;
  const isPaused = (index: number) => /[،,.؟?!؛]/.test(text.slice(words[index - 1]!.to, words[index]!.from));
  const freeUntil = (to: number): Placed | undefined => {
    const isIn = (one: Placed) => one.to > at && one.from < to;
    const isBusy = [...pieces, ...times, ...amounts, ...counts].some(isIn);
    return isBusy || !heard.filter(isIn).every(isTelling) ? undefined : { from: at, to };
  };
  const pause = words.findIndex((_, index) => index > at && isPaused(index));
  const end = pause < 0 ? words.length : pause;
  const whole =
    words[at]!.word !== 'که' && words.slice(at, end).some(({ word }) => verbOf(word)) ? freeUntil(end) : undefined;
  if (whole) return whole;
  const verb = words.findIndex(
    ({ word }, index) => index > at && verbOf(word) !== undefined && !verbOf(words[index + 1]?.word ?? ''),
  );
  return verb > 0 && verb < Math.min(end, at + longest) ? freeUntil(verb + 1) : undefined;
}

/** Undefined where it holds no such clause. */
export function withoutClauses(reading: Reading): Reading | undefined {
  const { words, heard, unknown, times, pieces } = reading;
  // "پولی که قرض گرفتیم" is known by nothing else.
  const isKnown = (at: number) => [...times, ...pieces].some(({ to }) => to === at);
  const clauses = words.flatMap((one, at) =>
    at > 0 && (one.word !== 'که' || isKnown(at)) ? (clauseAt(reading, at) ?? []) : [],
  );
  if (clauses.length === 0) return;
  const isLeftOut = (at: number) => clauses.some(({ from, to }) => at >= from && at < to);
  return {
    ...reading,
    heard: heard.filter(({ from }) => !isLeftOut(from)),
    unknown: unknown.filter((word) => !isLeftOut(words.indexOf(word))),
  };
}
