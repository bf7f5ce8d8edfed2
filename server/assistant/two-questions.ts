// "قسط ماشین این ماه رفت؟ از کدوم حساب؟" asks two things. Where the answer to the whole is that to one of them, the other is
// answered beside it: the second goes on with the first.
import { inOne } from './roads.ts';
import { isAnswered, leadsToForm, type Outcome } from './talk.ts';

const asking =
  /(?<!\p{L})(?:چق[دذ]\S*|چن[دت]\S*|چن|کی(?:ه|ست)?|ک[دو]ا?و?م\S*|کجا\S*|چه|چی(?:ه|ا|و|ست|ن)?|آیا|یا (?:نه|خیر)|how|when|which|what|كم|متى|أي|وين)(?!\p{L})/iu;
const marked = /[؟?]$/;
/** "راسته؟ چقد شده" asks one thing. */
const confirming = /(?<!\p{L})(?:راست|درست)\S*(?: می.?گ\S+)?\s?[؟?]$/u;
const cuts = [/(?<=[؟?])\s+/gu, /\s+(?:و|and)\s+/gu, /[،,]\s+/gu];

/** Both ask something; undefined for one question. */
function twoIn(text: string): readonly [first: string, second: string] | undefined {
  for (const cut of cuts) {
    for (const { 0: sign, index } of text.matchAll(cut)) {
      const [first, second] = [text.slice(0, index).trim(), text.slice(index + sign.length).trim()];
      const isAsked = asking.test(first) || (marked.test(first) && !confirming.test(first));
      if (isAsked && asking.test(second)) return [first, second];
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

/** Whether one says all that the other does. */
function tellsAllOf(one: Outcome, other: Outcome): boolean {
  const said = new Set(textOf(one).match(figure));
  const figures = textOf(other).match(figure) ?? [];
  return figures.length > 0 && figures.every((each) => said.has(each));
}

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
  if (!isPlain(second)) return whole;
  const [both, one, other] = [whole, first, second].map(textOf) as [string, string, string];
  if (tellsAllOf(second, first)) return one === both ? second : whole;
  if (!isAnswered(whole) || other === both) return inOne([first, second]);
  const isToldBefore = tellsAllOf(whole, second) || (ofSum.test(further) && holdsSum.test(one));
  if (!both.startsWith(one) || isToldBefore) return whole;
  // Where the second was answered by itself, nobody knew what it went on with.
  const isAlone = both !== one;
  const spokenOf = new Set(thingsIn(one));
  const isOfSame = thingsIn(further).length > 0 || thingsIn(other).some((thing) => spokenOf.has(thing));
  return isAlone || isOfSame ? inOne([first, second]) : whole;
}
