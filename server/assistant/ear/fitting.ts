// What was understood is held against what the sentence sounds like.
import { isOwn } from '../intents.ts';
import type { Outcome, Talk } from '../talk.ts';
import { layers } from '../turns.ts';
import { listenFor, readFor } from '../understand.ts';
import { verbOf } from '../words/verbs.ts';
import { impressionsOf } from './index.ts';
import { matterTold } from './matters.ts';

type Heard = Omit<Talk, 'askedAt'>;
type Answered = (talk: Heard, question: string) => Outcome;

/** So surely it has to sound like something else, and so little like what was understood. */
const surely = 0.85;
const hardly = 0.05;

/**
 * "مینا قسطشو داد" asks or tells, whoever moves a goal changes it, and what 850 dollars come to is a matter of their price and of
 * what one owns: of these only who says it knows which.
 */
const alike = [
  new Set(['due', '+debt']),
  new Set(['+goal', '+budget', '+change', '+remind']),
  new Set(['owned', 'prices']),
];
const areOfOne = (...matters: readonly string[]) => alike.some((group) => matters.every((matter) => group.has(matter)));

/** Nothing is written down for who asks. */
const isAbout = ({ answer, intent, sources = [] }: Outcome, matter: string, question: string): boolean =>
  answer !== undefined &&
  !answer.isAsking &&
  !(answer.action && /[؟?]\s*$/.test(question)) &&
  matterTold(intent, answer, sources) === matter;

const asksForShare = /چند درصد/u;
const asksFor = /(?:(?:چی|چه)\s?(?:بود|بوده|شد)?|ثبت شده)\s*[؟?]\s*$/u;

const mostParts = 4;

/** "سود سپرده واریز شد؟ چند بود این ماه", "پارسال چند بود می‌خوام ببینم چیکار کنیم": the question, and what is said beside it. */
function partsOf({ listener }: Heard, question: string): readonly (readonly [part: string, beside: string])[] {
  const { text, words } = readFor(listener, question);
  const ends = words.flatMap(({ word, to }, at) =>
    at < words.length - 1 && (verbOf(word) || /^\s*[؟?!.،,؛]/.test(text.slice(to))) ? to : [],
  );
  return ends
    .slice(0, mostParts)
    .map((end) => [text.slice(0, end), text.slice(end)].map((part) => part.replace(/^[\s؟?!.،,؛]+/u, '').trim()))
    .flatMap(([first = '', second = '']) => [[first, second] as const, [second, first] as const])
    .filter(([part]) => part.includes(' '));
}

const isSure = (text: string) => impressionsOf(text)[0]!.share > surely;

/** The whole sentence, or a part of it: two questions are not answered by halves, and nothing is written down by them. */
function heardAs(talk: Heard, question: string, matter: string, answered: Answered): Outcome | undefined {
  const narrow = { ...talk, listener: listenFor(talk.listener, matter) };
  const whole = answered(narrow, question);
  if (isAbout(whole, matter, question)) return whole;
  const isPassing = (text: string) => readFor(narrow.listener, text).pieces.length === 0 || !isSure(text);
  for (const [part, beside] of partsOf(narrow, question)) {
    const found = isPassing(beside) ? answered(narrow, part) : undefined;
    if (found && !found.answer?.action && isAbout(found, matter, part)) return found;
  }
}

/** Where the answer is about something else, it is listened for what the sentence sounds like; else the person is asked. */
export function fitting(talk: Heard, question: string, outcome: Outcome, answered: Answered): Outcome {
  const { answer, choose, intent, said = [], understood } = outcome;
  // What the office taught is taken as it stands, and what goes on is about what was spoken of.
  const isGiven = understood?.by === 'phrase' || (intent !== null && !intent.startsWith('help: ') && !isOwn(intent));
  // "این پول را دادی یا گرفتی؟" need not be asked of who sounds like paying.
  const isOfWay = choose?.options.every(({ id }) => id === 'hazine' || id === 'daramad') === true;
  if (isGiven || said.length > 0 || (!isOfWay && (choose || !answer || answer.isAsking))) return outcome;
  const impressions = impressionsOf(question);
  const [likeliest] = impressions;
  const told = answer && matterTold(intent, answer, outcome.sources ?? []);
  const isLike = impressions.some(({ matter, share }) => matter === told && share > hardly);
  if (likeliest!.share < surely || (answer && (!told || isLike || areOfOne(likeliest!.matter, told)))) return outcome;
  // "۵ دی ۲۲ میلیون برای چی بود؟" sounds like a payment, and asks for it.
  const isAskedFor = likeliest!.matter.startsWith('+') ? asksFor.test(question) : asksForShare.test(question);
  if (answer && !answer.action && isAskedFor) return outcome;
  const other = heardAs(talk, question, likeliest!.matter, answered);
  if (other ?? !answer) return other ?? outcome;
  return { layer: layers.choices, reason: 'no_answer', intent: null, ...(understood && { understood }) };
}
