// "چک مدرسه بیست و هشتمه، دو روز قبلش بهم بگو حسابو پر کنم": somebody wants to be called back. What is to be done stands in a clause of its
// own, and so does when; whatever else was told is no part of the reminder.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { hourIn } from '../../words/clock.ts';
import { remindOf, repeated } from '../reminder.ts';
import { type Call, callIn } from './call.ts';
import { type Clause, isIn, onlyOf } from './clauses.ts';
import { heldAs, heldBy } from './held.ts';

const opening = /^(?:که|تا|و|هم|فقط|لطفا|لطفاً|یه|یک|برام|برای|واسه|رو|را)\s+/u;
const ending = /\s+(?:رو|را|که)$/u;

/** What is to be done, as it was typed, without the time and the call itself. */
function titleOf(reading: Reading, { clauses, at, toDo }: Call): string {
  const { words, text, times } = reading;
  const hour = hourIn(words);
  const ofHour = typeof hour === 'object' ? hour.said : new Set<number>();
  const call = clauses[at]!;
  const isGone = (index: number) =>
    ofHour.has(index) ||
    times.some(({ from, to }) => index >= from && index < to) ||
    (toDo === call && (index === call.deed!.at || index === call.deed!.at - 1));
  // "زنگ بزن ۳۲ تومن تو حساب باشه"
  const start = toDo !== call && clauses.indexOf(toDo) === at + 1 ? call.deed!.at + 1 : toDo.from;
  const typed = words
    .slice(start, toDo.to)
    .flatMap(({ from, to }, index) => (isGone(start + index) ? [] : [text.slice(from, to)]));
  const title = typed.join(' ').replace(ending, '');
  return [1, 2, 3].reduce((said) => said.replace(opening, ''), title).trim();
}

const weekdays = /^(?:یک|دو|سه|چهار|پنج)?شنبه|^جمعه/;

/** "دو روز قبلش", "چهارشنبه قبل چک مبل": counted from the day on which that falls due. */
function beforeDue({ basis, reading: { words } }: Question, when: Reading): Date | undefined {
  const [time] = when.times;
  const said = time && when.words.slice(time.from, time.to).map(({ word }) => word);
  if (!said?.some((word) => /^(?:قبل|پیش)/.test(word)) || time?.period.kind !== 'day') return;
  const [held, ...others] = heldAs(
    heldBy(basis).filter(({ day, isDone }) => day && !isDone),
    words.map(({ word }) => word),
  );
  if (!held?.day || others.length > 0) return;
  const due = new Date(held.day);
  const isWeekday = said.some((word) => weekdays.test(word));
  const back = isWeekday
    ? (due.getDay() - time.period.from.getDay() + 7) % 7 || 7
    : dayNumber(basis.now) - dayNumber(time.period.from);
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
  const timed = clauses.filter((clause) => own.includes(clause) || (!clause.deed && hasTime(clause)));
  const when = question.within(onlyOf(reading, timed));
  const title = titleOf(reading, call);
  if (!title) return;
  const day = beforeDue(question, when.reading);
  return remindOf(question, { when, relative: day && { day, title, said: new Set() }, title });
}
