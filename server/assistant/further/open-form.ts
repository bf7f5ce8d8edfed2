// What was proposed and is not saved yet, also where something was asked of it meanwhile: "چقدر میمونه تو پس‌انداز؟" and then "پس ۱۵ تومن".
import { goesOn, mayAdjust } from '../follow-up.ts';
import { isFiller } from '../lexicon/read.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, leadsToForm, type Outcome, type Talk } from '../talk.ts';
import type { Answer } from '../tool.ts';
import type { Turn } from '../turns.ts';
import { isAskedIn } from '../words/asking.ts';
import { spelled } from '../words/spelling.ts';

interface OpenForm {
  readonly turn: Turn;
  readonly answer: Answer;
}

export function openForm(talk: Talk): OpenForm | undefined {
  const [last] = talk.turns;
  // Whoever asks something else has left the form.
  const isSpokenOf = (turn: Turn) => turn === last || last?.before.includes(turn.question);
  for (const turn of talk.turns.filter(isSpokenOf)) {
    if (talk.saved.some(({ turnId }) => turnId === turn.id)) return;
    const given = givenAt(talk, turn);
    if (given?.answer && (given.answer.action || leadsToForm(given))) return { turn, answer: given.answer };
  }
}

const orders = new Set(
  'بزن بزنش بزنید بنویس بنویسش بنویسید ثبت ثبتش کن کنش کنید بکن بکنش بکنید بذار بذارش بزار بزارش باشه باشد بریز'
    .split(' ')
    .map(spelled),
);

/** "پس ۱۵ تومن بزن", "سه تا کمه بکنش ۴ میلیون": only the figure is another. */
export function otherFigure(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, words, pieces, times, amounts, counts, heard } = reading;
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const isOrder = (at: number) => orders.has(words[at]?.word ?? '');
  const ordered = figures.find(({ from }) => isOrder(from - 1) && /ش$/.test(words[from - 1]!.word));
  const figure = ordered ?? figures[0];
  if (!figure || pieces.length + times.length > 0 || !words.some((_, at) => isOrder(at))) return;
  const isSaid = (at: number) => at >= figure.from && at < figure.to;
  const isPlain =
    words.every(({ word }, at) => isSaid(at) || isOrder(at) || isFiller(word)) &&
    heard.every(({ from }) => isOrder(from));
  const form = ordered || isPlain ? openForm(talk) : undefined;
  if (!form) return;
  const sum = text.slice(words[figure.from]!.from, words[figure.to - 1]!.to);
  const outcome = talk.askedAt(talk.turns.slice(talk.turns.indexOf(form.turn)), `نه ${sum}`);
  return outcome.answer?.action || leadsToForm(outcome) ? outcome : undefined;
}

const denial = /^(?:نه|نخیر|ببخشید|اشتباه)(?!\p{L})/u;

/** "نه ۱ و ۷۰۰ گرفتم، تخفیف داد": what is told beside the right figure is no news. */
export function deniedFigure(talk: Talk, { text, words, pieces, times, amounts }: Reading): Outcome | undefined {
  const [figure, ...others] = amounts;
  const isOther = others.length + pieces.length + times.length > 0;
  const form = figure && !isOther && denial.test(text) && !isAskedIn(text) ? openForm(talk) : undefined;
  if (!figure || form?.answer.action?.type !== 'create_transaction') return;
  const sum = text.slice(words[figure.from]!.from, words[figure.to - 1]!.to);
  const outcome = talk.askedAt(talk.turns.slice(talk.turns.indexOf(form.turn)), `نه ${sum}`);
  return outcome.answer?.action ? { ...outcome, replaces: form.turn.id } : undefined;
}

const paidByOthers =
  /(?:\s(?:آن|اون|این)\s(?:را|رو)|(?:ش|شو|ش\s(?:را|رو)))\s(?:بیمه|شرکت|اداره|مدرسه|دولت)\S*\s(?:داد|پرداخت کرد|حساب کرد|میده|می\u200cدهد)/u;

/** "دو میلیون آن را بیمه پرداخت کرد" after what the dentist cost: the rest is what was spent. */
export function paidInPart(talk: Talk, { text, times, amounts }: Reading): Outcome | undefined {
  const [figure, ...others] = amounts;
  const form = figure && others.length + times.length === 0 && paidByOthers.test(text) ? openForm(talk) : undefined;
  const { type, payload } = form?.answer.action ?? {};
  const rest = Number(payload?.amount) - (figure?.unclear.at(-1) ?? figure?.rials ?? 0);
  if (!form || type !== 'create_transaction' || payload?.kind === 'daramad' || !(rest > 0)) return;
  const sum = Math.round(rest / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt(talk.turns.slice(talk.turns.indexOf(form.turn)), `نه ${sum} تومان`);
  return outcome.answer?.action ? { ...outcome, replaces: form.turn.id } : undefined;
}

/** "پس ۱۵ تومن": a correction of the form, as if nothing had been asked after it. */
export function backToForm(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, times, amounts, counts } = reading;
  const isNamed = pieces.some((piece) => !isAccount(reading, piece));
  const isEmpty = pieces.length + times.length + amounts.length + counts.length === 0;
  if (isNamed || isEmpty || isAskedIn(text) || !(goesOn(reading) || mayAdjust(reading))) return;
  const form = openForm(talk);
  const at = form ? talk.turns.indexOf(form.turn) : 0;
  const outcome = at > 0 ? talk.askedAt(talk.turns.slice(at), text) : undefined;
  return outcome?.answer?.action || (outcome && leadsToForm(outcome)) ? outcome : undefined;
}
