// "قسط یخچال هنوز مونده؟ یخچاله که همش صدا میده": what people tell around a question. Only the clause that asks is answered; what
// it leaves open, such as what it is about, is taken from the others.
import type { Heard, Reading } from './reading.ts';
import { isForExample } from './words/and-such.ts';
import { isGivenName } from './words/people.ts';
import { verbOf } from './words/verbs.ts';

const listed = (marks: string): ReadonlySet<string> => new Set(marks.split(' '));
const asks = listed(
  'sum total count mean most least last next when whenIs who which where left ends share compare more less why trend list how worthIt profit enough priced',
);
/** "گرون شده" and "بیشتر" ask only where somebody asks: these always do. */
const interrogative = listed('sum count when whenIs who which where why how list');
/** Who says "if", "without" or "above" changes the question, wherever it stands. */
const binding = listed('if without omit above below or future');
/** "دادم", "باید بدیم": without a name nobody knows for what. */
const doing = listed('paid bought got took came gave sold may must does do own can not gaveBack');
const nothing = 'چیزی';

const isOf =
  (marks: ReadonlySet<string>) =>
  ({ marks: own }: Heard) =>
    own.some((mark) => marks.has(mark));
const isHeld = isOf(listed('compare more less'));
const isAfford = isOf(listed('can may enough'));
const [isAsk, isBinding, isInterrogative, isDoing] = [isOf(asks), isOf(binding), isOf(interrogative), isOf(doing)];

const isVerb = ({ words }: Reading, { from, to }: Heard) => words.slice(from, to).some(({ word }) => verbOf(word));
/** "دندون پزشک" is more than a doctor; "اینترنت قطع شده" is still the internet. */
function isOfName({ pieces, words }: Reading, at: number): boolean {
  // "نت خونه قطعه": that it is cut off.
  if (at > 0 && at === words.length - 1 && /[^ا]ه$/.test(words[at]!.word)) return false;
  const isPartOfVerb = verbOf(words[at + 1]?.word ?? '') !== undefined;
  return pieces.some(({ from, to }) => from === at + 1 || (to === at && !isPartOfVerb));
}

/** "این ماه چقدر پول بنزین دادیم اگه زیاده با مترو برم" */
const edge = /(?<=[؟?!])\s*|[،,.](?=\s)\s*|\n+|\s+(?=(?:اگه|اگر|وگرنه|if)\s)/u;

interface Clause {
  readonly text: string;
  readonly reading: Reading;
}

const questionsIn = ({ reading: { heard, words } }: Clause) =>
  heard.some((one) => isInterrogative(one) && words[one.from]!.word !== nothing);
const isAsked = (clause: Clause) => /[؟?]$/.test(clause.text) || questionsIn(clause);
/** "If it's a lot I'll take the metro" */
const somebody = /\b(?:i|we|he|she|they|it)\b/i;
/** Somebody tells something: "نرگس میگه", "اجاره و قسط و اینا", and not merely "این ماه" or "نان". */
const isTold = ({ text, reading: { words, unknown } }: Clause) =>
  words.some((word) => unknown.includes(word) || verbOf(word.word)) || isForExample(text) || somebody.test(text);
const isFree = ({ reading: { heard } }: Clause) => !heard.some(isBinding);
const [isOfPast, isOpen, isLimiting] = [
  isOf(listed('spending paid bought gave came income count')),
  isOf(listed('can may must enough left own balance future dues budget savings goal owing owed loans')),
  isOf(listed('without omit or')),
];
/** What was spent stays so, whatever somebody will do if it was much. */
const isPast = ({ reading: { heard, times, pieces } }: Clause) =>
  (heard.some(isOfPast) || times.length * pieces.length > 0) && heard.some(isInterrogative) && !heard.some(isOpen);
/** It says by itself what it is about. */
const isWhole = ({ reading: { pieces, unknown, heard } }: Clause) =>
  pieces.length + unknown.length > 0 || heard.some((one) => !isAsk(one) && !isDoing(one));

export interface Aside {
  readonly question: Reading;
  readonly isWhole: boolean;
  /** What the other clauses speak of, the nearest first. */
  readonly about: readonly Reading[];
}

const further = isOf(listed('when whenIs which account who'));
/** "مهلتش کیه", "پولشو دادیم" */
const pointsBack = ({ text }: Clause) => /^\S{2,}ش(?:و|ون)?(?=\s|$)/u.test(text);

const which = /^(?:همون|همان|اون|آن)ی? که(?!\p{L})/u;

/** Undefined where nothing is told beside the question, or several things are asked. */
export function asideIn(text: string, read: (part: string) => Reading): Aside | undefined {
  const clauses = text
    .split(edge)
    .map((part) => part.trim())
    .filter((part) => part.length > 1)
    .map((part): Clause => ({ text: part, reading: read(part) }))
    .filter(({ reading }) => reading.words.length > 0);
  if (clauses.length < 2) return;
  // Of "راست میگه؟ ماهی چقدر پول نون میدیم" the first asks nothing about money, and "چند شد" only repeats.
  const asked = clauses.filter(isAsked);
  const plain = asked.length > 1 ? asked.filter(questionsIn) : asked;
  const [question, ...others] = plain.length > 1 ? plain.filter(isWhole) : plain;
  if (!question || others.length > 0) return;
  const told = clauses.filter((clause) => clause !== question);
  // "نون چی؟ چقد شد این هفته": the time belongs to the question.
  if (told.some((clause) => asked.includes(clause) && clause.reading.times.length > 0)) return;
  // "تعمیر چند شد، از کدوم حساب رفت" asks for more than the sum.
  if (told.some((clause) => asked.includes(clause) && clause.reading.heard.some(further))) return;
  // "سفر چقدر شد، میخوام ببینم با پارسال چه فرقی کرده" asks for both.
  const isHeldAgainst = ({ text, reading }: Clause) =>
    /(?<!\p{L})(?:از|با|نسبت)\s/u.test(text) && reading.times.length > 0 && reading.heard.some(isHeld);
  if (clauses.slice(clauses.indexOf(question) + 1).some(isHeldAgainst)) return;
  const isFreeOf = (clause: Clause) => (isPast(question) ? !clause.reading.heard.some(isLimiting) : isFree(clause));
  if (!told.every((clause) => (isTold(clause) || asked.includes(clause)) && isFreeOf(clause))) return;
  // "یه کفش دیدم ۳ و نیم، میتونم بخرم؟" asks about that sum.
  const isOfSum = ({ reading }: Clause) => reading.amounts.length + reading.counts.length > 0;
  if (question.reading.heard.some(isAfford) && told.some(isOfSum)) return;
  // "هستی ماهی چقد خرج داره، مدرسه و کلاس و اینا": what is named behind a person is what it goes on.
  const isOfSomebody = question.reading.pieces.every(
    ({ from, to }) => to - from === 1 && isGivenName(question.reading.words[from]!.word),
  );
  const isNamed = ({ text: said, reading }: Clause) => isForExample(said) && reading.pieces.length > 0;
  if (question.reading.pieces.length > 0 && isOfSomebody && told.some(isNamed)) return;
  const at = clauses.indexOf(question);
  const before = told.filter((clause) => clauses.indexOf(clause) < at);
  // "پارسال این موقع وضعمون بهتر بود، چقدر داشتیم؟" asks about that time.
  const isOnlyTime = ({ reading: { times, pieces, unknown, heard } }: Clause) =>
    times.length > 0 && pieces.length + unknown.length + heard.length === 0;
  const isTimed = before.some(({ reading }) => reading.times.length > 0) || told.some(isOnlyTime);
  if (question.reading.times.length === 0 && isTimed) return;
  // "آزمایش خون چند شد؟ همون که آبان دادم" says which one is meant.
  if (told.some(({ text: said, reading }) => which.test(said) && reading.times.length > 0)) return;
  const near = told.toSorted((a, b) => Math.abs(clauses.indexOf(a) - at) - Math.abs(clauses.indexOf(b) - at));
  return {
    question: question.reading,
    // "منتظر یه واریزیم، امروز چیزی نیومده؟": nothing was named before.
    // "سود پس‌انداز واریز شد؟ چند بود این ماه" is about that interest.
    isWhole:
      (isWhole(question) && !(question.reading.pieces.length === 0 && pointsBack(question) && before.some(isWhole))) ||
      before.every(
        ({ reading }) =>
          reading.pieces.length + reading.unknown.length === 0 && !reading.heard.some(isOf(listed('profit income'))),
      ),
    about: near
      .filter(({ reading }) => reading.pieces.length > 0)
      // "امیر میگه ماشینو بفروشیم" is about the car.
      .flatMap(({ reading }) =>
        reading.pieces.length > 1 ? [reading, { ...reading, pieces: reading.pieces.slice(-1) }] : [reading],
      )
      .map((reading) => ({
        ...reading,
        heard: reading.heard.filter((one) => !isAsk(one) && !isVerb(reading, one)),
        unknown: reading.unknown.filter((word) => isOfName(reading, reading.words.indexOf(word))),
        amounts: [],
        counts: [],
      })),
  };
}
