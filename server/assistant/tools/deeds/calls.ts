// "چک مدرسه بیست و هشتمه، دو روز قبلش بهم بگو حسابو پر کنم": somebody wants to be called back. What is to be done stands in a clause of its
// own, and so does when; whatever else was told is no part of the reminder.
import { startOfDay } from '#core/model/day-number.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { hourIn } from '../../words/clock.ts';
import { numberAt } from '../../words/numbers.ts';
import { remindOf, repeated } from '../reminder.ts';
import { type Call, callIn } from './call.ts';
import { type Clause, isIn, onlyOf } from './clauses.ts';
import { heldAs, heldBy } from './held.ts';

/** "ده روز جلوتر" */
const ofSpan = /^(?:روز|هفته|جلوتر|زودتر|قبل|قبلش|پیش|یه|یک)$/;
const opening = /^(?:که|تا|و|هم|فقط|لطفا|لطفاً|یه|یک|برام|برای|واسه|رو|را)\s+/u;
/** "برای هستی دفتر بخرم" is all of it. */
const linking = /^(?:که|تا|و|هم|فقط|لطفا|لطفاً)\s+/u;
const ending = /\s+(?:رو|را|که)$/u;

/** What is to be done, as it was typed, without the time and the call itself. */
function titleOf(reading: Reading, { clauses, at, toDo }: Call): string {
  const { words, text, times } = reading;
  const hour = hourIn(words);
  const ofHour = typeof hour === 'object' ? hour.said : new Set<number>();
  const call = clauses[at]!;
  const isGone = (index: number) =>
    (toDo === call && ofSpan.test(words[index]!.word)) ||
    ofHour.has(index) ||
    times.some(({ from, to }) => index >= from && index < to) ||
    (toDo === call && (index === call.deed!.at || index === call.deed!.at - 1));
  // "زنگ بزن ۳۲ تومن تو حساب باشه"
  const start = toDo !== call && clauses.indexOf(toDo) === at + 1 ? call.deed!.at + 1 : toDo.from;
  const typed = words
    .slice(start, toDo.to)
    .flatMap(({ from, to }, index) => (isGone(start + index) ? [] : [text.slice(from, to)]));
  const title = typed.join(' ').replace(ending, '');
  return [1, 2, 3].reduce((said) => said.replace(toDo === call ? opening : linking, ''), title).trim();
}

const weekdays = /^(?:یک|دو|سه|چهار|پنج)?شنبه|^جمعه/;

const farthest = 400;
const spans = { روز: 1, هفته: 7, شب: 1 } as const;
const isSpan = (word: string): word is keyof typeof spans => word in spans;

/** "ده روز جلوتر", "یک هفته زودتر", "شب قبلش": how many days. */
function daysBefore(words: Reading['words']): number | undefined {
  for (const [at, { word }] of words.entries()) {
    const next = words[at + 1]?.word ?? '';
    if (!isSpan(word) || !/^(?:قبل|پیش|جلوتر|زودتر|مونده|مانده)/.test(next)) continue;
    const count = [3, 2, 1].flatMap((back) => {
      const number = at >= back ? numberAt(words, at - back) : undefined;
      return number && number.length === back ? [number.value] : [];
    })[0];
    return (count ?? 1) * spans[word];
  }
}

/** "دو روز قبلش", "چهارشنبه قبل چک مبل": counted from the day on which that falls due. */
function beforeDue({ basis, reading }: Question, when: Reading): Date | undefined {
  const { words, times } = reading;
  const days = daysBefore(words);
  const [time] = when.times;
  const said = time && when.words.slice(time.from, time.to).map(({ word }) => word);
  const isWeekday = said?.some((word) => weekdays.test(word)) && said.some((word) => /^(?:قبل|پیش)/.test(word));
  if (!days && !isWeekday) return;
  const all = heldBy(basis).filter(({ day, isDone }) => day && !isDone);
  const called = words.map(({ word }) => word);
  const [held, ...others] =
    [called, [...called, 'یاداور']].map((one) => heldAs(all, one)).find((one) => one.length > 0) ?? [];
  // "بیمه ۲۱ بهمنه، ده روز جلوتر"
  const named = times
    .map(({ period }) => period.ahead ?? period)
    .find(({ kind, from }) => kind === 'day' && +from > basis.now && +from < +startOfDay(basis.now, farthest));
  const due = named?.from ?? (held?.day && others.length === 0 ? new Date(held.day) : undefined);
  if (!due) return;
  const back = isWeekday ? (due.getDay() - time!.period.from.getDay() + 7) % 7 || 7 : days!;
  return startOfDay(due, -back);
}

const again = /(?:شنبه|جمعه)\s?\u200c?(?:ها|ا|شبا|شب‌ها)(?!\p{L})|شنبه شب(?:ا|ها)|هر (?:روز|هفته|ماه|شب|صبح|سال)/u;

export function calledBack(question: Question): Answer | undefined {
  const { reading, basis } = question;
  const call = callIn(reading);
  if (!call) return;
  if (again.test(reading.text)) return repeated(basis);
  const { clauses, at, toDo } = call;
  const hasTime = (clause: Clause) => reading.times.some(isIn(clause));
  const own = clauses.filter((clause, index) => index === at || clause === toDo);
  // "به خاله قول دادم تا آخر بهمن کمک کنم … یادم باشه"
  const isTimed = own.some(hasTime);
  const timed = clauses.filter((clause) => own.includes(clause) || (hasTime(clause) && (!clause.deed || !isTimed)));
  const when = question.within(onlyOf(reading, timed));
  const title = titleOf(reading, call);
  if (!title) return;
  const day = beforeDue(question, when.reading);
  return remindOf(question, { when, relative: day && { day, title, said: new Set() }, title });
}
