// "کاپشن پارسا چند بود؟": a thing that stands in no title. What was bought of its kind is told, and that it is not written apart.

import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import { isFiller } from '../../lexicon/read.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { formsOf } from '../../words/endings.ts';
import { isGivenName } from '../../words/people.ts';
import { holdsOthers } from './filed-as.ts';
import { lineOf } from './lists.ts';
import { linkTo } from './naming.ts';
import { ofCategory } from './pick.ts';
import { entriesOf, ever, type Query } from './query.ts';

const asks = new Set(['sum', 'when', 'last', 'price', 'list', 'account', 'count']);
/**
 * One of these marks is enough. The same set is handed to question.has once there is an answer, so
 * a mark added here counts in both places.
 */
const isAsk = ({ marks }: Heard) => marks.some((mark) => asks.has(mark));
/** Who plans a purchase asks for no past one. */
const planned = new Set(['can', 'may', 'if', 'future', 'must', 'budget', 'enough']);
const isPlanned = ({ marks }: Heard) => marks.some((mark) => planned.has(mark));
/** For what it was bought, wherever that is filed: "باتری ماشین". */
const context = new Set(['خودرو', 'خانه', 'فرزند', 'مدرسه'].map(sameWord));
/** "ماشین را تعمیرگاه بردیم", "ماشین به تعمیرگاه رفت" */
const isObject = new Set(['را', 'رو', 'به']);
const mostShown = 4;
/**
 * The lowest score at which a category is accepted; a score of 3 itself still passes.
 */
const surely = 3;

/**
 * Gives up step by step unless the unknown words form one everyday thing that is asked about as a
 * past purchase. Then it looks for the category of that thing and tells its payments in place of
 * the missing one.
 */
export function unrecorded(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, unknown, heard, pieces, amounts, counts, text } = reading;
  if (unknown.length === 0 || amounts.length + counts.length > 0 || heard.some(isPlanned)) return;
  if (!heard.some(isAsk) && !isAskedIn(text)) return;
  // "کاپشن پارسا" is a jacket, whatever else bears his name.
  const isContext = (word: string) => isGivenName(word) || formsOf(word).some((form) => context.has(sameWord(form)));
  // Known pieces may only say for whom or for what it was bought, in one word each. With no pieces
  // at all this holds as well.
  if (!pieces.every(({ from, to }) => to - from === 1 && isContext(words[from]!.word))) return;
  const said = unknown.map(({ word }) => word);
  const things = everydayThings('hazine', said, formsOf);
  // Things point into said by place and length; their words are collected here, so a word that is
  // said twice is covered both times.
  const covered = new Set(things.flatMap(({ at, length }) => said.slice(at, at + length)));
  // "کتونی سفیدا"
  const isBeside = (one: number, other: number) =>
    covered.has(said[other] ?? '') && Math.abs(words.indexOf(unknown[one]!) - words.indexOf(unknown[other]!)) === 1;
  // An uncovered word passes only right next to a covered one in the sentence. With unknown words
  // at 2 and 3 and the first covered, both pass; at 2 and 4 the second fails, and with it the
  // whole question.
  const isOfThing = (word: string, at: number) => covered.has(word) || isBeside(at, at - 1) || isBeside(at, at + 1);
  if (things.length === 0 || !said.every(isOfThing)) return;
  const places = [...unknown, ...pieces.map(({ from }) => words[from]!)].map((word) => words.indexOf(word));
  // The name reaches from the first to the last of these words, in whatever order they were found.
  // For places 3 and 1 it runs from 1 to 3, and word 2 has to be a filler that is not in isObject.
  const [first, last] = [Math.min(...places), Math.max(...places)];
  // "من این ماه … تو خونه، بحث سر اینه" names no single thing.
  const isOneName = words
    .slice(first, last + 1)
    .every((word, at) => places.includes(first + at) || (isFiller(word.word) && !isObject.has(word.word)));
  if (!isOneName) return;
  // Only the first match is looked at; if its score is too low, no other category is tried.
  const [match] = matchNames([...basis.categories.values()], { kind: 'hazine', title: said.join(' ') }, said, formsOf);
  const category = match && match.score >= surely ? basis.categories.get(match.id) : undefined;
  if (!category) return;
  const everything = { without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const query: Query = { basis, flow: 'hazine', picks: [ofCategory(basis, category)], ...everything };
  const { t } = basis;
  const period = question.period ?? ever(basis);
  // The heading calls these the latest, so the cut relies on entriesOf giving the newest first.
  const entries = entriesOf(query, period).slice(0, mostShown);
  // All the ways of giving up lie above, so the words are not taken from a question that gets no
  // answer here.
  for (const one of [...unknown, ...pieces]) question.take(one);
  question.has(...asks, 'paid', 'bought', 'gave', 'took', 'got', 'came', 'spending');
  const name = text.slice(words[first]!.from, words[last]!.to);
  const head = t(
    `«${name}» با این نام ثبت نشده است.`,
    `Nothing is recorded as “${name}”.`,
    `لا شيء مسجّل باسم «${name}».`,
  );
  // Without payments to show, or where holdsOthers is true of the category, the answer is the
  // first sentence alone, with no list and no link.
  if (entries.length === 0 || holdsOthers(basis, category.id)) return { text: head };
  const ofKind = t(
    `آخرین پرداخت‌های دسته‌ی «${category.name}»:`,
    `The latest payments in “${category.name}”:`,
    `آخر مدفوعات فئة «${category.name}»:`,
  );
  return {
    text: [`${head} ${ofKind}`, entries.map((entry) => `- ${lineOf(basis, entry)}`).join('\n')].join('\n\n'),
    about: entries.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
  };
}
