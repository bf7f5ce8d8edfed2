// What somebody meant, said again in plain words.
import type { AppLanguage } from '#core/model/language.ts';
import { goesOnWith, type Impression, impressionOf } from './ear/index.ts';
import { goneOn, isTold } from './plain/going-on.ts';
import { inPlainWords } from './plain/index.ts';
import { isUsualFor } from './plain/usual.ts';
import type { Marks, Meant } from './plain/ways.ts';
import { languageOf } from './reading.ts';
import { isAnswered, leadsToForm, type Outcome, type Talk } from './talk.ts';
import type { Names } from './translated/arabic.ts';
import { inPersianFrom } from './translated/index.ts';
import type { Turn } from './turns.ts';
import { readFor } from './understand.ts';

export interface Said extends Meant, Impression {
  readonly goesOn: boolean;
  /** Before it something was told. */
  readonly isAfterNews: boolean;
}

/** Whether an earlier question was answered as what it sounds like. */
const isAnsweredAs = ({ form }: Meant, { plain, intent }: Turn) => plain !== null || isUsualFor(form, intent);

/** A sentence with what it takes over from those before, the newest of which comes first. */
export function meantBy(text: string, turns: readonly Turn[]): Said | undefined {
  let last: Said | undefined;
  for (const turn of turns.toReversed()) {
    const said = heardAfter(last, turn.question);
    last = said && isAnsweredAs(said, turn) ? said : undefined;
  }
  return heardAfter(last, text);
}

function heardAfter(last: Said | undefined, text: string): Said | undefined {
  const before = last && goesOnWith(text, last.form) > 0.5 ? last : undefined;
  const impression = impressionOf(text, before?.form);
  if (!impression) return;
  const isAfterNews = last !== undefined && isTold(last.form);
  return { ...impression, ...goneOn(before, { ...impression, text }), goesOn: before !== undefined, isAfterNews };
}

/** "بكارت البيت" is "با کارت خانه", of which the account is "کارت خانه". */
const preposition = /^(?:با|به|از|برای|در|تو|توی) (?=\S)/;

/** "المطعم" is "رستوران"; but what was bought is written down as it was called. */
function inPersian({ form, marks, text }: Meant, language: AppLanguage, names: Names): Marks {
  const persianOf = inPersianFrom(languageOf(text, language));
  if (!persianOf) return marks;
  const isCalled = (mark: string) => mark === 'what' && isTold(form);
  const isTime = (mark: string) => ['when', 'when2', 'due'].includes(mark);
  return Object.fromEntries(
    Object.entries(marks).map(([mark, said]) => {
      if (isCalled(mark)) return [mark, said.replace(/^لل(?=\p{L}{3})/u, '')];
      const { text: persian } = persianOf(said, names);
      return [mark, isTime(mark) ? persian : persian.replace(preposition, '')];
    }),
  );
}

export const plainlyPut = (meant: Meant, language: AppLanguage, names: Names): string | undefined =>
  inPlainWords({ ...meant, marks: inPersian(meant, language, names) });

/** Who goes on with a question goes on with what was understood of it. */
export const plainTurn = (turn: Turn): Turn =>
  turn.plain === null ? turn : { ...turn, question: turn.plain, before: [] };

/** So surely it has to be heard to count more than what else was understood, and to be written down. */
const surely = 0.6;
/** So surely to help who is not understood otherwise. */
const likely = 0.45;

/** Nothing is written down for who asks. */
const isGood = (outcome: Outcome, asked: string) => {
  const { answer, choose } = outcome;
  const isForm = answer?.action !== undefined || leadsToForm(outcome);
  return answer !== undefined && !choose && !answer.isAsking && !(isForm && /[؟?]\s*$/.test(asked));
};

/** "«اینترنت خانه قطع» ثبت نشده است" */
const isMissing = ({ answer }: Outcome) =>
  /^(?:خرجی|واریزی‌ای|وام یا قسطی|«[^»]*») .*ثبت نشده|پیدا نکردم/.test(answer?.text ?? '');

/** What changes the figure, however a question is put. */
const decisive = new Set(
  'least mean byDay byWeekday byMonth byYear perTime previous without omit above below share which bounced'.split(' '),
);

/** "کمتر از میانگین بود؟" is more than whether it was less. */
function saysAll(listener: Talk['listener'], plain: string, question: string): boolean {
  const [asked, said] = [question, plain].map((text) => readFor(listener, text));
  const marks = new Set(said!.heard.flatMap((heard) => heard.marks));
  return (
    asked!.amounts.length <= said!.amounts.length &&
    asked!.heard.every((heard) => heard.marks.every((mark) => !decisive.has(mark) || marks.has(mark)))
  );
}

/** "پارسال چقدر دادیم براش؟" speaks of something, and nobody knows of what; nor what was "not spent". */
const ofIt = /(?<!\p{L})(?:براش|واسش|برایش|همونو?|اونو|خرج نکرد(?:م|یم))(?!\p{L})/u;

/** The plain words are answered if they were surely heard, or if nothing else is understood. */
export function asMeant(
  { turns, listener }: Pick<Talk, 'turns' | 'listener'>,
  question: string,
  typed: () => Outcome,
  inPlainWords: (question: string) => Outcome,
): Outcome {
  const { language, names } = listener.hearing;
  const said = meantBy(question, turns);
  const own = typed();
  const clarity = said ? said.share * said.clarity : 0;
  const plain = said && clarity > likely ? plainlyPut(said, language, names) : undefined;
  if (!said || !plain) return own;
  const isNews = isTold(said.form);
  // Nothing is written down for who asks, and which of two things happened is asked of who told it.
  if (isNews && (own.choose || /[؟?]\s*$/.test(question))) return own;
  // "«همسایه» را پیدا نکردم" stands if it may be what the question is about.
  const spender = said.form.startsWith('spent.') ? said.marks.who : undefined;
  const isUnknown = (word: string) => own.understood?.left.some((left) => left.includes(word)) === true;
  if (!isAnswered(own) && [...said.doubtful, ...(spender?.split(' ') ?? [])].some(isUnknown)) return own;
  const isOwnGood = isGood(own, question);
  // What goes on with something prepared speaks of what is not in the books yet.
  const isGoingOn = own.said !== undefined && own.said.length > 0;
  const isUsual = isGoingOn || (said.isAfterNews && said.goesOn) || isUsualFor(said.form, own.intent);
  if (isUsual && (own.answer?.isAsking || (isOwnGood && !isMissing(own)))) return own;
  if (
    (!said.goesOn && ofIt.test(question)) ||
    !saysAll(listener, plain, question) ||
    (clarity < surely && (isOwnGood || isNews))
  )
    return own;
  const meant = inPlainWords(plain);
  if (!isGood(meant, plain) || ((isUsual || !isOwnGood) && isMissing(meant))) return own;
  // Who corrects what was told corrects it in the words that were typed.
  return isNews ? meant : { ...meant, plain };
}
