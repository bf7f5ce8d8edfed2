// "قسط یخچال هنوز مونده؟ یخچاله که همش صدا میده": what people tell around a question. Only the clause that asks is answered; what
// it leaves open, such as what it is about, is taken from the others.
import type { Heard, Reading } from './reading.ts';
import { verbOf } from './words/verbs.ts';

const asks = new Set(
  'sum total count mean most least last next when whenIs who which where left ends share compare more less why trend list how worthIt profit enough priced'.split(
    ' ',
  ),
);
/** Who says "if", "without" or "above" changes the question, wherever it stands. */
const binding = new Set(['if', 'without', 'above', 'below', 'or', 'future']);

const isOf =
  (marks: ReadonlySet<string>) =>
  ({ marks: own }: Heard) =>
    own.some((mark) => marks.has(mark));
const [isAsk, isBinding] = [isOf(asks), isOf(binding)];

const isVerb = ({ words }: Reading, { from, to }: Heard) => words.slice(from, to).some(({ word }) => verbOf(word));
const isBesideName = ({ pieces }: Reading, at: number) => pieces.some(({ from, to }) => to === at || from === at + 1);

const edge = /(?<=[؟?!])\s*|[،,.](?=\s)\s*|\n+/u;

export interface Clause {
  readonly text: string;
  readonly reading: Reading;
}

const isAsked = ({ text, reading }: Clause) => /[؟?]$/.test(text) || reading.heard.some(isAsk);
/** Somebody tells something: "نرگس میگه", and not merely "این ماه" or "نان". */
const isTold = ({ reading: { words, unknown } }: Clause) =>
  words.some((word) => unknown.includes(word) || verbOf(word.word));
const isFree = ({ reading: { heard } }: Clause) => !heard.some(isBinding);

export interface Aside {
  readonly question: Reading;
  /** It names by itself what it is about. */
  readonly isWhole: boolean;
  /** What the other clauses speak of, the nearest first. */
  readonly about: readonly Reading[];
}

/** Undefined where nothing is told beside the question, or several things are asked. */
export function asideIn(text: string, read: (part: string) => Reading): Aside | undefined {
  const clauses = text
    .split(edge)
    .map((part) => part.trim())
    .filter((part) => part.length > 1)
    .map((part): Clause => ({ text: part, reading: read(part) }))
    .filter(({ reading }) => reading.words.length > 0);
  if (clauses.length < 2) return;
  const asked = clauses.filter(isAsked);
  // Of "چند شد؟ راست میگه؟" the second asks nothing about money.
  const [question, ...others] = asked.length > 1 ? asked.filter(({ reading }) => reading.heard.some(isAsk)) : asked;
  if (!question || others.length > 0) return;
  const told = clauses.filter((clause) => clause !== question);
  if (!told.every((clause) => isTold(clause) && isFree(clause))) return;
  const { heard, pieces, unknown, times } = question.reading;
  const at = clauses.indexOf(question);
  // "پارسال این موقع وضعمون بهتر بود، چقدر داشتیم؟" asks about that time.
  if (times.length === 0 && told.some((clause) => clauses.indexOf(clause) < at && clause.reading.times.length > 0))
    return;
  const near = told.toSorted((a, b) => Math.abs(clauses.indexOf(a) - at) - Math.abs(clauses.indexOf(b) - at));
  return {
    question: question.reading,
    isWhole: pieces.length + unknown.length > 0 || heard.some((one) => !isAsk(one) && !isVerb(question.reading, one)),
    about: near
      .filter(({ reading }) => reading.pieces.length > 0)
      .map(({ reading }) => ({
        ...reading,
        heard: reading.heard.filter((one) => !isAsk(one) && !isVerb(reading, one)),
        // "دندون پزشک" is more than a doctor.
        unknown: reading.unknown.filter((word) => isBesideName(reading, reading.words.indexOf(word))),
        amounts: [],
        counts: [],
      })),
  };
}
