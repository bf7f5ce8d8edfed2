// "مال کدوم بانکه؟" and "یخچال چی؟": one thing more about what was spoken of, or the same of another one.

import { asksMore, goesOn, ofSameThing } from './follow-up.ts';
import { isAccount, type Reading as Sentence } from './reading.ts';
import { lastMeaning, type Outcome, outcomeOf, type Talk } from './talk.ts';
import { sayingsOf } from './tools/things/asked.ts';
import { layers } from './turns.ts';
import { readFor, understand, understandOnly } from './understand.ts';

/** They speak of a thing that is recorded. */
const ofThings = new Set(
  'thing ledger cheques cheques_covered dues_covered next_installment debt_free installments_of_month with_person goals belonging_worth holding price_of balances reminders dues late'.split(
    ' ',
  ),
);

const ofOneThing = new Set(['thing', 'ledger']);
const kinds = new Set(['cheques', 'loans', 'goal', 'budget', 'dues', 'owing', 'owed']);

/** "مال کدوم بانکه؟" after a cheque: one thing more about it. */
export function moreOfThing(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const sayings = sayingsOf(reading);
  const asking = new Set(sayings.flatMap(({ said }) => said));
  // "تو کارت ملی انقد پول هست؟" holds an account against what was spoken of.
  const places = /ای?ن\s?قدر?(?:\s|$)/.test(reading.text)
    ? reading.pieces.filter((piece) => isAccount(reading, piece))
    : [];
  const isBare = reading.pieces.every((piece) => asking.has(piece) || places.includes(piece));
  const last = sayings.length > 0 && isBare ? lastMeaning(talk) : undefined;
  // "چک‌های این ماه" speaks of others, "چند تا قسطش" of the same.
  const isOther = reading.times.length > 0 && reading.heard.some(({ marks }) => marks.some((mark) => kinds.has(mark)));
  if (!last || isOther || !ofThings.has(last.turn.intent ?? '')) return;
  const bare = { ...reading, pieces: places };
  // What was asked of it meanwhile names nothing.
  const [first] = ofOneThing.has(last.turn.intent!) ? last.turn.before : [];
  const naming = first ? readFor(listener, first) : last.reading;
  const both = ofSameThing(naming, bare, now, language);
  const said = first ? [first] : [...last.turn.before, last.turn.question];
  const understood = understandOnly(db, listener, both, 'thing');
  if (understood) return { ...outcomeOf(talk, understood), said };
  // "چند می‌ارزه؟" is told as ever, whatever was asked of the gold before.
  const other = first && goesOn(reading) ? outcomeOf(talk, understand(db, listener, both)) : undefined;
  return other?.answer && !other.choose && !other.answer.action ? { ...other, said } : undefined;
}

const asksNothing = new Set(['list', 'how']);

/** "یخچال چی؟" after the interest of a loan: the same of another thing of its kind. */
export function ofOtherThing(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const [piece, ...pieces] = reading.pieces;
  const isOnlyName = reading.heard.every(({ marks }) => marks.every((mark) => asksNothing.has(mark)));
  const isMore = reading.times.length + reading.amounts.length + reading.counts.length + reading.unknown.length > 0;
  const last = piece && pieces.length === 0 && isOnlyName && !isMore ? lastMeaning(talk) : undefined;
  if (!piece || last?.turn.intent !== 'thing') return;
  const [first, ...asked] = [...last.turn.before, last.turn.question];
  const naming = readFor(listener, first ?? '');
  const [old, ...others] = naming.pieces;
  const kind = old?.named[0]?.kind ?? old?.parts.find((one) => ofKinds.has(one.kind))?.kind;
  const meant = [...piece.named, ...piece.parts].filter((one) => one.kind === kind);
  if (!old || !kind || others.length > 0 || new Set(meant.map(({ id }) => id)).size !== 1) return;
  const { words, text } = naming;
  const said = `${text.slice(0, words[old.from]!.from)}${meant[0]!.name}${text.slice(words[old.to - 1]!.to)}`;
  const { now, language } = listener.basis;
  const question = asked.at(-1);
  const both = question
    ? ofSameThing(readFor(listener, said), { ...readFor(listener, question), pieces: [] }, now, language)
    : readFor(listener, said);
  const understood = question ? understandOnly(db, listener, both, 'thing') : understand(db, listener, both);
  return understood?.answer
    ? { ...outcomeOf(talk, understood), said: question ? [said, question] : [said] }
    : undefined;
}

const ofKinds = new Set(['plan', 'cheque', 'goal', 'person', 'belonging']);

/** What names nothing by itself is asked of what was spoken of. */
export function ofTheSame(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const last =
    reading.pieces.length + reading.unknown.length === 0 && asksMore(reading) ? lastMeaning(talk) : undefined;
  if (!last || last.reading.pieces.length === 0 || last.turn.layer === layers.choices) return;
  // What was paid is no sum that is to be spent, and the card with which it was paid is not spoken of.
  const things = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  const pieces = things.length > 0 && reading.amounts.length === 0 ? things : last.reading.pieces;
  const named = { ...last.reading, amounts: [], counts: [], pieces };
  const outcome = outcomeOf(talk, understand(db, listener, ofSameThing(named, reading, now, language)));
  const { answer } = outcome;
  if (!answer || outcome.choose || answer.action || answer.isAsking) return;
  return { ...outcome, said: [...last.turn.before, last.turn.question] };
}
