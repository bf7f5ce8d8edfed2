// "قسط ماشین این ماه رفت؟ از کدوم حساب؟" asks two things. Where the answer to the whole is that to one of them, the other is
// answered beside it: the second goes on with the first.
import { inOne } from './roads.ts';
import { isAnswered, leadsToForm, type Outcome } from './talk.ts';

const asking =
  /(?<!\p{L})(?:چق[دذ]\S*|چن[دت]\S*|چن|کی(?:ه|ست)?|ک[دو]ا?و?م\S*|کجا\S*|چه|چی(?:ه|ا|و|ست|ن)?|آیا|یا (?:نه|خیر)|how|when|which|what|كم|[چج]م|متى|أي|وين|ا?ش[گكق]د|شوكت|قديش)(?!\p{L})/iu;
const marked = /[؟?]$/;
/** "راسته؟ چقد شده" asks one thing. */
const confirming = /(?<!\p{L})(?:راست|درست)\S*(?: می.?گ\S+)?\s?[؟?]$/u;
/** "سوپر؟ چقد جا داریم؟", "خودش چی، اون چقدر باید بده" only say first what is asked about. */
const leadsIn = (first: string): boolean => /^(?:\S+\s(?:چی|چطور)|(?!\S*(?:چ|ک[یدو]))\S+)\s?[؟?]?$/u.test(first);
const cuts = [
  /(?<=[؟?])\s+/gu,
  /\s+(?:و|and)\s+/gu,
  /\s+و(?=(?:كم|[چج]م|متى|وين|ا?ش[گكق]د|شوكت|قديش)\s)/gu,
  /[،,]\s+/gu,
];

/** Both ask something; undefined for one question. */
function twoIn(text: string): readonly [first: string, second: string] | undefined {
  for (const cut of cuts) {
    for (const { 0: sign, index } of text.matchAll(cut)) {
      const [first, second] = [text.slice(0, index).trim(), text.slice(index + sign.length).trim()];
      const isAsked = asking.test(first) || (marked.test(first) && !confirming.test(first));
      if (isAsked && !leadsIn(first) && asking.test(second)) return [first, second];
    }
  }
}

const isPlain = (outcome: Outcome): boolean =>
  isAnswered(outcome) &&
  outcome.choose === undefined &&
  !outcome.answer?.isAsking &&
  outcome.answer?.action === undefined &&
  !leadsToForm(outcome);

const textOf = ({ answer }: Outcome): string => answer?.text ?? '';
const figure = /\p{N}[\p{N}٬,٫.]*(?: \p{L}+)?/gu;

const named = /«[^»]+»/gu;

/** Whether one says all that the other does. */
function tellsAllOf(one: Outcome, other: Outcome): boolean {
  const said = new Set(textOf(one).match(figure));
  const figures = textOf(other).match(figure) ?? [];
  const names = textOf(other).match(named) ?? [];
  return (
    figures.length > 0 &&
    figures.every((each) => said.has(each)) &&
    names.every((name) => textOf(one).includes(name.slice(1, -1)))
  );
}

/** How much of the other's figures one says, where it has any. */
function sharedBy(one: Outcome, other: Outcome): number {
  const said = new Set(textOf(one).match(figure));
  const figures = textOf(other).match(figure) ?? [];
  return figures.length === 0 ? 1 : figures.filter((each) => said.has(each)).length / figures.length;
}
const half = 0.5;

const fewWords = 25;
/** As much the same as two roads say it. */
const isSame = (one: Outcome, other: Outcome): boolean =>
  textOf(one) === textOf(other) ||
  (tellsAllOf(one, other) && tellsAllOf(other, one) && Math.abs(textOf(one).length - textOf(other).length) < fewWords);

/** "کی میاد و چقدره": how much it is may have been told already. */
const ofSum = /^(?:چق\S+|چند)(?: (?:بود|شد|هست|است|میشه|شده)\S*)?\s?[؟?]?$/u;
const holdsSum = /تومان|toman|ریال|rial/iu;

/**
 * @param answered a part by itself, or as one that goes on with the first
 * @param thingsIn what of the household's is named
 */
export function bothAnswered(
  text: string,
  whole: Outcome,
  answered: (part: string, first?: readonly [string, Outcome]) => Outcome,
  thingsIn: (text: string) => readonly string[],
): Outcome {
  const parts = twoIn(text);
  if (!parts || (isAnswered(whole) && !isPlain(whole))) return whole;
  const [, further] = parts;
  const first = answered(parts[0]);
  if (!isPlain(first)) return whole;
  const second = answered(further, [parts[0], first]);
  // Where the second was answered by itself, nobody knew what it went on with.
  const isAlone = !isAnswered(whole) || textOf(whole).startsWith(`${textOf(first)}\n\n`);
  if (!isPlain(second)) return isAlone && isAnswered(whole) && thingsIn(further).length === 0 ? first : whole;
  if (isSame(first, second)) return whole;
  // Lists name much that nobody asked about.
  const [one, other] = [first, second].map((outcome) => textOf(outcome).split('\n')[0]!) as [string, string];
  const things = thingsIn(other);
  const isNamed = thingsIn(further).length > 0;
  if (isAlone) return isNamed || things.length > 0 || /«/.test(other) ? inOne([first, second]) : first;
  if (tellsAllOf(second, first)) return isSame(first, whole) ? second : whole;
  // "مدرسه چک داریم؟ چنده": the first told that, too.
  if (isSame(second, whole) && tellsAllOf(first, second) && further.split(' ').length < 3) return first;
  // The whole told the second alone, or that among much else.
  if (isSame(second, whole) || (tellsAllOf(whole, second) && sharedBy(whole, first) < half))
    return inOne([first, textOf(whole).length > textOf(second).length * 2 ? second : whole]);
  const spokenOf = new Set(thingsIn(one));
  // "چند قسطش مونده و کی تموم میشه": the whole tells of the same loan, but not how many.
  const [asked] = textOf(first).match(figure) ?? [];
  const isLeftOut = asked !== undefined && !textOf(whole).includes(asked);
  if (isLeftOut && thingsIn(textOf(whole).split('\n')[0]!).some((thing) => spokenOf.has(thing)))
    return inOne([first, tellsAllOf(whole, second) ? second : whole]);
  const isOfSame = isNamed || things.some((thing) => spokenOf.has(thing));
  const isToldBefore = tellsAllOf(whole, second) || (ofSum.test(further) && holdsSum.test(one));
  return isSame(first, whole) && isOfSame && !isToldBefore ? inOne([first, second]) : whole;
}
