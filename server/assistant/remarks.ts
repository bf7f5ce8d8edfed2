// "قبض برق آخرین بار چند اومد فکر کنم زیاد بود", "بیمه ماشین کی تموم میشه به امیر بگم": many people set no mark between what they ask
// and what they say about it. The question ends with its verb. A clause behind it that names no time, no figure, no condition and
// no further question decides nothing.
import type { Heard, Reading } from './reading.ts';
import { isGivenName } from './words/people.ts';
import { spelled, wordSet } from './words/spelling.ts';
import { deedOf, verbOf } from './words/verbs.ts';

const marked = (marks: string): ReadonlySet<string> => new Set(marks.split(' '));

const interrogative = marked('sum count when whenIs who which where');
/** "چنده", "کیه": a question that needs no verb. */
const predicative = wordSet('چنده چقدره چقده کیه چیه کجاست کجاس چندمه چطوره');
const nothing = spelled('چیزی');
const deciding = marked(
  'sum count when whenIs who which where why how list share last next previous trend if without omit above below or can enough left ends worthIt remind note delete set alert find transaction',
);
const comparing = marked('compare more less');
const objects = wordSet('رو را');
const placing = wordSet('به از تو توی روی با واسه برای برا بابت');
const pointing = wordSet('اون این همون همین آن');
/** "بذاریم کنار" */
const closing = wordSet('کنار بیرون');

const helping = new Set(['بود', 'شد']);
const going = new Set(['رفت', 'برد']);
/** "می‌توانیم خرج کنیم", "میخوام بدم": another verb says what. */
const modal = new Set(['تونست', 'خواست']);
/** "خرید کردیم", "پرداخت خواهد شد" */
const things = new Set(['خرید', 'پرداخت']);
/** "میشه گذاشت", "می‌شود صرفه‌جویی کرد" */
const possible = /^ن?می(?:شه|شود)$/;
/** "توشه", "موعدشه" */
const itIs = /..شه$/;
/** "گوشت چرخ کرده" was bought, "تازه" says how it is. */
const participle = /[^ن]ده$|^بسته$|^تازه$/;

type Placed = { readonly from: number; readonly to: number };

const verbAt = ({ words }: Reading, at: number) => verbOf(words[at]?.word ?? '')?.verb ?? '';

function isVerbAt(reading: Reading, at: number): boolean {
  const { words, pieces, heard } = reading;
  const verb = verbAt(reading, at);
  // "بدهکاریم"
  const isOwing = heard.some(({ to, marks }) => to === at + 1 && marks.includes('owing'));
  if (!verb) return itIs.test(words[at]?.word ?? '') || (isOwing && /م$/.test(words[at]!.word));
  const isOver = at === words.length - 1 || helping.has(verbAt(reading, at + 1));
  const isName = pieces.some(({ from, to }) => at >= from && at < to);
  return !isName && (helping.has(verb) || !participle.test(words[at]!.word) || isOver);
}

/** Behind the verb that begins there or later, with all that it consists of. */
function endOfVerb(reading: Reading, start: number): number | undefined {
  const { words } = reading;
  let at = words.findIndex((_, index) => index >= start && isVerbAt(reading, index));
  if (at < 0) return;
  const isModal = modal.has(verbAt(reading, at));
  const next = words.findIndex((_, index) => index > at && index < at + (isModal ? 5 : 3) && isVerbAt(reading, index));
  const isPlain = words[next]?.word === verbAt(reading, next);
  if (next > at && (isModal || (possible.test(words[at]!.word) && isPlain))) at = next;
  at++;
  while (
    helping.has(verbAt(reading, at)) ||
    /^خواه/.test(words[at]?.word ?? '') ||
    (things.has(words[at - 1]!.word) && isVerbAt(reading, at))
  )
    at++;
  return at;
}

const asks = ({ words }: Reading, { marks, from }: Heard) =>
  marks.some((mark) => interrogative.has(mark)) && words[from]!.word !== nothing;

/** Where what is asked is over: behind its verb, and what belongs to that. */
function endOfQuestion(reading: Reading): number | undefined {
  const { words, heard, pieces } = reading;
  const asked = heard.filter((one) => asks(reading, one)).sort((a, b) => a.from - b.from)[0];
  const isWhole = asked && predicative.has(words[asked.to - 1]!.word);
  const verb = asked && !isWhole ? endOfVerb(reading, asked.to - 1) : undefined;
  const or = words.findIndex(
    ({ word }, at) =>
      word === 'یا' && at >= (verb ?? 0) && /^(?:نه|خیر|هنوز|مونده|مانده)$/.test(words[at + 1]?.word ?? ''),
  );
  if (!isWhole && !verb && or < 0) return;
  let end = verb ?? (isWhole ? asked.to : or);
  // "یا نه", "یا هنوز نداده", "یا هنوز داریم میدیم"
  if (end === or) {
    const isShort = /^(?:نه|خیر)$/.test(words[or + 1]?.word ?? '');
    const next = isShort ? or + 2 : endOfVerb(reading, or + 1);
    if (!next) return;
    end = next;
    if (/^هنوز/.test(words[or + 1]?.word ?? '') && isVerbAt(reading, end)) end++;
  }
  // "کی رفتیم سینما"
  if (
    going.has(verbAt(reading, end - 1)) &&
    ![end, end + 1].some((at) => isVerbAt(reading, at)) &&
    !placing.has(words[end]?.word ?? '')
  )
    end = Math.min(pieces.find(({ from }) => from === end)?.to ?? end + 1, words.length);
  // "چقدر دادیم به صاحبخونه دلم میسوزه", but "کی تموم میشه به امیر بگم"
  while (placing.has(words[end]?.word ?? '')) {
    const at = end + (pointing.has(words[end + 1]?.word ?? '') ? 2 : 1);
    const to = pieces.find(({ from }) => from === at)?.to ?? at + 1;
    if (to < words.length && (isVerbAt(reading, to) || objects.has(words[to]!.word))) break;
    end = to;
  }
  while (closing.has(words[end]?.word ?? '')) end++;
  return end;
}

const further = /^(?:چی|کی|چند|چقد|کجا|کدوم|کدام|چرا)/;

/** Somebody says something with it, and does not merely go on naming or asking. */
const isClause = (reading: Reading, start: number): boolean => {
  const { words, unknown } = reading;
  const isAsking = ({ word }: Reading['words'][number]) => further.test(word) && word !== nothing;
  if (words[start]!.word === 'و' || words.slice(start).some(isAsking)) return false;
  // "خالیه", but not "بهتره"
  const isState = (at: number) => /..(?<!تر)ه$/.test(words[at]!.word) && unknown.includes(words[at]!);
  const rest = words.map((_, at) => at).slice(start);
  return rest.some(isState) || (rest.length > 1 && rest.some((at) => verbAt(reading, at) !== ''));
};

/** "بنویسش", "مقایسه کن" ask for more. */
const isOrder = (word: string): boolean => {
  const deed = deedOf(word);
  return deed?.tense === 'wish' && deed.who === 'you';
};

/** What is asked, without what is said behind it; undefined where nothing is. */
export function withoutRemark(reading: Reading): string | undefined {
  const { text, words, heard, times, amounts, counts, pieces } = reading;
  const end = endOfQuestion(reading);
  if (end === undefined || end >= words.length) return;
  // What stands behind a mark is told apart elsewhere.
  if (/[؟?!.؛;\n]/.test(text.slice(words[0]!.from, words.at(-1)!.to))) return;
  const isBehind = ({ from }: Placed) => from >= end;
  const isDeciding = (one: Heard) =>
    isBehind(one) && one.marks.some((mark) => deciding.has(mark)) && words[one.from]!.word !== nothing;
  if ([...times, ...amounts, ...counts].some(isBehind) || heard.some(isDeciding)) return;
  // "سفر چقدر شد از پارسال بیشتر بوده؟" asks for both.
  const isAgainst = times.some(({ from }) =>
    [from - 1, from].some((at) => /^(?:از|با|به)$/.test(words[at]?.word ?? '')),
  );
  if (isAgainst && heard.some((one) => isBehind(one) && one.marks.some((mark) => comparing.has(mark)))) return;
  if (words.slice(end).some(({ word }) => isOrder(word)) || !isClause(reading, end)) return;
  const at = words.findIndex(({ word }, index) => index >= end && /^ک[هی]?$/.test(word));
  // "پول اون کیف چقدر شد که نرگس خرید", "همون که باهاش خرید میکنیم": which one. "از کدوم حساب بدم که خالی نشه": on what condition.
  const isTelling =
    at >= 0 &&
    (at > end ||
      pieces.some((one) => isBehind(one) && !isGivenName(one.said)) ||
      words.slice(at).some(({ word }) => verbOf(word)?.tense === 'wish'));
  return isTelling ? undefined : text.slice(0, words[end - 1]!.to);
}

/** What is asked, without what leads up to it: "یخچال خراب شده پول لباسشویی چند شد"; undefined where that names what is meant. */
export function withoutLead(reading: Reading): string | undefined {
  const { text, words, heard, times, amounts, counts, pieces } = reading;
  const asked = heard
    .filter((one) => asks(reading, one) || one.marks.includes('last'))
    .sort((a, b) => a.from - b.from)[0];
  const verb = words.findLastIndex((_, at) => at < (asked?.from ?? 0) && isVerbAt(reading, at));
  if (verb < 0 || /[؟?!.؛;\n]/.test(text.slice(0, words.at(-1)!.to))) return;
  const isBefore = ({ from }: Placed) => from <= verb;
  const isTelling = words.slice(0, verb + 1).some(({ word }) => /^ک[هی]?$/.test(word));
  // "قرار بود کی پول بده"
  const isPlan = words[verb - 1]?.word === 'قرار';
  if (isPlan || isTelling || pieces.every(isBefore) || [...times, ...amounts, ...counts].some(isBefore)) return;
  if (heard.some((one) => isBefore(one) && one.marks.some((mark) => deciding.has(mark)))) return;
  // "مادرم اومده خونمون آخرین بار کی رفتیم شمال"
  const isPlaced = /^(?:رفت|برد|اومد)$/.test(verbAt(reading, verb)) && verb + 1 < asked!.from;
  const start = isPlaced && pieces.some(({ from }) => from > verb + 1) ? verb + 2 : verb + 1;
  return text.slice(words[start]!.from);
}
