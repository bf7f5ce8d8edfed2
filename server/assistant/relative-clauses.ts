// "پنجشنبه که مهمون داشتیم گوشت چند شد": a clause without a pause before it, which only says how things were then. It is left
// out where the question finds no answer with it.
import type { Heard, Reading } from './reading.ts';
import { spelled } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const begins = new Set('که چون چونکه آخه اخه هرچی هرچه وگرنه'.split(' ').map(spelled));
/** Whatever is done with money, asked for or excluded there belongs to the question. */
const telling = new Set(
  'own does may must do not left ends balance outlook all more less that edit set came arrives can'.split(' '),
);
const isTelling = ({ marks }: Heard) => marks.every((mark) => telling.has(mark));
const longest = 7;

type Placed = { readonly from: number; readonly to: number };

/** From the word that begins it to its verb. */
function clauseAt({ words, text, pieces, times, amounts, counts, heard }: Reading, at: number): Placed | undefined {
  if (!begins.has(words[at]!.word)) return;
  const isPaused = (index: number) => /[،,.؟?!؛]/.test(text.slice(words[index - 1]!.to, words[index]!.from));
  for (let end = at + 1; end < Math.min(words.length, at + longest) && !isPaused(end); end++) {
    if (!verbOf(words[end]!.word) || verbOf(words[end + 1]?.word ?? '')) continue;
    const clause = { from: at, to: end + 1 };
    const isIn = ({ from, to }: Placed) => to > clause.from && from < clause.to;
    const isBusy = [...pieces, ...times, ...amounts, ...counts].some(isIn);
    return isBusy || !heard.filter(isIn).every(isTelling) ? undefined : clause;
  }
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
