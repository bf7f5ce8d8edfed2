// "چک مدرسه بیست و هشتمه، دو روز قبلش بهم بگو حسابو پر کنم": somebody wants to be called back. What is to be done stands in a clause of its
// own, and so does when; whatever else was told is no part of the reminder.
import { startOfDay } from '#core/model/day-number.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { countedFrom, onlyOnce, remindOf, repeated } from '../reminder.ts';
import { anchorIn, shifted } from './anchors.ts';
import { callIn } from './call.ts';
import { type Clause, isIn, onlyOf } from './clauses.ts';
import { notedIn } from './noted.ts';
import { offsetIn } from './offset.ts';

const weekdays = /^(?:یک|دو|سه|چهار|پنج)?شنبه|^جمعه/;
const farthest = 400;

/** "بیمه ۲۱ بهمنه، ده روز جلوتر", "چهارشنبه قبل چک مبل" */
function beforeNamed(question: Question, when: Reading): Date | undefined {
  const { basis, reading } = question;
  const offset = offsetIn(reading);
  const isOther = ({ from }: Reading['times'][number]) => !offset?.said.has(from);
  const named = reading.times
    .filter(isOther)
    .map(({ period }) => period.ahead ?? period)
    .find(({ kind, from }) => kind === 'day' && +from > basis.now && +from < +startOfDay(basis.now, farthest));
  if (offset && named) return shifted(named.from, offset);
  const [time] = when.times;
  const said = time && when.words.slice(time.from, time.to).map(({ word }) => word);
  if (!said?.some((word) => weekdays.test(word)) || !said.some((word) => /^(?:قبل|پیش)/.test(word))) return;
  const due = anchorIn(question)?.day ?? named?.from;
  return due && startOfDay(due, -((due.getDay() - time!.period.from.getDay() + 7) % 7 || 7));
}

const daily = /هر (?:روز|شب|صبح|ظهر|عصر)(?!\p{L})/u;
const again =
  /(?:شنبه|جمعه)\s?\u200c?(?:ها|ا|شبا|شب‌ها)(?!\p{L})|شنبه شب(?:ا|ها)|هر (?:هفته|ماه|سال|برج|(?:یک|دو|سه|چهار|پنج)?\s?\u200c?شنبه|جمعه)|(?:ماهی|ماهانه|هفتگی|سالانه)(?!\p{L})/u;

export function calledBack(question: Question): Answer | undefined {
  const { reading, basis } = question;
  const call = callIn(reading);
  if (!call) return;
  if (daily.test(reading.text)) return repeated(basis);
  const { clauses, at, toDo } = call;
  const hasTime = (clause: Clause) => reading.times.some(isIn(clause));
  const own = clauses.filter((clause, index) => index === at || clause === toDo);
  // "به خاله قول دادم تا آخر بهمن کمک کنم … یادم باشه"
  const isTimed = own.some(hasTime);
  const timed = clauses.filter((clause) => own.includes(clause) || (hasTime(clause) && (!clause.deed || !isTimed)));
  const when = question.within(onlyOf(reading, timed));
  const day = beforeNamed(question, when.reading);
  const counted = day ? undefined : countedFrom(question);
  const said = notedIn(reading, call);
  // "چک ۳۲ تومنی رو دو هفته زودتر خبر بده" names nothing but the cheque.
  // "دو ساعت دیگه خبرم کن" says no more.
  const isBare = toDo === clauses[at] && /^(?:خبر|یادآوری|یاد)\S*(?:\s\S+)?$/u.test(said);
  const title =
    counted && toDo === clauses[at] ? counted.title : isBare ? basis.t('یادآوری', 'Reminder', 'تذكير') : said;
  if (!title || title === 'هر') return;
  const isAgain = again.test(reading.text);
  const due = isAgain ? anchorIn(question) : undefined;
  const from = day ?? counted?.day ?? (reading.times.length === 0 ? due?.day : undefined);
  const answer = remindOf(question, { when, relative: from && { day: from, title, said: new Set() }, title });
  return isAgain && answer ? onlyOnce(question, answer) : answer;
}
