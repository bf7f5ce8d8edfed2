// What is to be remembered, as it was typed: without the time, the call itself, and what only led up to it.
import type { Reading } from '../../reading.ts';
import { hourIn } from '../../words/clock.ts';
import { isGivenName, isRelative, isTitle } from '../../words/people.ts';
import type { Call } from './call.ts';
import { offsetIn } from './offset.ts';

const opening = /^(?:که|تا|و|هم|فقط|لطفا|لطفاً|یه|یک|برام|برای|واسه|رو|را)\s+/u;
/** "برای هستی دفتر بخرم" is all of it. */
const linking = /^(?:که|تا|و|هم|فقط|لطفا|لطفاً|می\s?\u200c?خوا(?:م|هم|یم))\s+/u;
/** "بیمه ماشینو", but "بیمه خودرو" */
const ending = /\s+(?:رو|را|که)$|(?<=\p{L}{3})(?<!خودر|دار|کاد|جار|متر|تابل|مانت|رادی)و$/u;
const often = /^a(?:Week|Month|Year)$/;

/** "بهش بدم": who that is stands elsewhere in the sentence. */
const pointing: Readonly<Record<string, string>> = {
  ...{ بهش: 'به', بهشون: 'به', براش: 'برای', برایش: 'برای', واسش: 'برای', ازش: 'از', باهاش: 'با' },
};

/** The one person who was named outside of what is to be done. */
function personBeside({ words, text }: Reading, from: number, to: number): string | undefined {
  const named = words.flatMap(({ word }, at) => {
    if (at >= from && at < to) return [];
    if (isTitle(word) && words[at + 1]) return [{ from: at, to: at + 2 }];
    return (isGivenName(word) || isRelative(word)) && !isTitle(words[at - 1]?.word ?? '')
      ? [{ from: at, to: at + 1 }]
      : [];
  });
  const [one, ...others] = new Set(named.map((name) => text.slice(words[name.from]!.from, words[name.to - 1]!.to)));
  return others.length === 0 ? one : undefined;
}

const occasion = /^(?:تولد|عروسی|سالگرد|نامزدی|عقد|جشن|ختم)$/;

/** "تولد خواهرمه یادم بنداز کادو بگیرم": for which occasion. */
function occasionBefore({ words, text, times }: Reading, { from, to }: Pick<Call['toDo'], 'from' | 'to'>): string {
  const at = words.findIndex(({ word }, index) => index >= from && index < to && occasion.test(word));
  const whose = words[at + 1];
  if (at < 0 || !whose || at + 1 >= to || times.some((time) => at + 1 >= time.from && at + 1 < time.to)) return '';
  return text.slice(words[at]!.from, whose.to).replace(/(?<=[^\sا]{2})(?:ه|\u200cست)$/u, '');
}

/** "قبض آب آمده دویست هزار تومان", "شهریه ۲ میلیونه" */
const asDue = (title: string): string =>
  title
    .replace(/\s(?:(?:در)?(?:اومد|آمد|رسید)ه?|شده?)(?=\s|$)/u, '')
    .replace(/(?<=میلیون|تومن|تومان|هزار)(?:ه|\sاست)(?=\s|$)/u, '')
    .replace(/\s(?:تا|روز)$/u, '');

const courtesy = /^(?:لطفا|بی|زحمت|بیزحمت|خواهشا|خواهشمندم|فقط|هم|که|من|بنده|حتما|یه|یک|ممنون|مرسی)$/;
const onlyPaid =
  /^(?:بدم|بدیم|بپردازم|بپردازیم|(?:پرداخت|پرداختش|واریز|واریزش|جور|آماده|حاضر|تسویه) (?:کنم|کنیم)|بریزم)$/;

/** "جریمه رانندگی ۳۰۰ اومده یادم بنداز شنبه بدم": what came is what is to be paid. */
function dueBefore(
  { words, text }: Reading,
  { clauses, at, toDo }: Call,
  noted: string,
  isGone: (index: number) => boolean,
): string {
  const before = clauses[at - 1];
  if (!before || before === toDo || !onlyPaid.test(noted)) return '';
  const own = words.slice(before.from, before.to).filter((_, index) => !isGone(before.from + index));
  return asDue(own.map(({ from, to }) => text.slice(from, to)).join(' '));
}

export function notedIn(reading: Reading, { clauses, at, toDo }: Call): string {
  const { words, text, times, heard } = reading;
  const hour = hourIn(words);
  const call = clauses[at]!;
  const gone = new Set([...(typeof hour === 'object' ? hour.said : []), ...(offsetIn(reading)?.said ?? [])]);
  const isGone = (index: number) =>
    gone.has(index) ||
    heard.some(({ from, to, marks }) => index >= from && index < to && marks.some((mark) => often.test(mark))) ||
    times.some(({ from, to }) => index >= from && index < to) ||
    (toDo === call && (index === call.deed!.at || index === call.deed!.at - 1));
  const isCut = (index: number) => /[،,؛.\n]/.test(text.slice(words[index - 1]?.to ?? 0, words[index]?.from));
  const place = clauses.indexOf(toDo);
  // "زنگ بزن ۳۲ تومن تو حساب باشه", "قول دادم براش | گل بخرم"
  const isLed = toDo.from > 0 && words[toDo.from - 1]!.word in pointing && !isCut(toDo.from);
  // "نوبت دکتر دارم | و باید مدارک ببرم"
  let first = place;
  while (first > 0 && first - 1 !== at && words[clauses[first]!.from]!.word === 'و') first--;
  const start =
    toDo !== call && first === at + 1
      ? call.deed!.at + 1
      : isLed
        ? toDo.from - 1
        : clauses[toDo === call ? place : first]!.from;
  // "به امیر بگم | لاستیکا رو عوض کنه"
  const further = clauses.slice(place + 1).findIndex((clause) => clause === call || isCut(clause.from));
  const rest = clauses.slice(place + 1, further < 0 ? clauses.length : place + 1 + further);
  // "۲ میلیون بدم به فتحی | یادم بنداز", "زنگ بزنم | بنگاه فردیس یادم بنداز"
  const isAsking = (index: number) =>
    courtesy.test(words[index]!.word) || (words[index]!.word === 'به' && courtesy.test(words[index + 1]?.word ?? ''));
  const isGoingOn = toDo !== call && place === at - 1;
  const tail = isGoingOn
    ? words.findIndex((_, index) => index >= toDo.to && (index >= call.deed!.at - 1 || isCut(index) || isAsking(index)))
    : undefined;
  const end = (toDo !== call && place > at ? rest.at(-1)?.to : tail) ?? toDo.to;
  const person = personBeside(reading, start, end);
  const typed = words.slice(start, end).flatMap(({ word, from, to }, index) => {
    if (isGone(start + index)) return [];
    return [person && word in pointing ? `${pointing[word]} ${person}` : text.slice(from, to)];
  });
  const title = toDo === call ? typed.join(' ').replace(ending, '') : typed.join(' ');
  const own = [1, 2, 3].reduce((said) => said.replace(toDo === call ? opening : linking, ''), title).trim();
  // "یه یادآوری بذار برا واکسن پارسا"
  const behind = words
    .slice(call.deed!.at + 1)
    .flatMap(({ from, to }, index) => (isGone(call.deed!.at + 1 + index) ? [] : text.slice(from, to)));
  // "به امیر یادآوری کن قسط رو بده"
  const [, whom] = /^به (\S+)$/u.exec(own) ?? [];
  const isElsewhere = behind.length > 0 && (whom !== undefined || /^(?:یه|یک)?$/.test(own));
  const said = isElsewhere ? [whom, ...behind].filter(Boolean).join(' ') : own;
  const noted = said.replace(/^برا\s+(?!.*(?:م|یم)$)/u, '');
  const reason = toDo !== call && place > at ? occasionBefore(reading, { from: call.from, to: call.deed!.at - 1 }) : '';
  const isOfDue = toDo !== call && toDo.deed?.tense !== 'wish';
  if (reason && !noted.includes(reason)) return `${noted} برای ${reason}`;
  return isOfDue ? asDue(noted) : [dueBefore(reading, { clauses, at, toDo }, noted, isGone), noted].join(' ').trim();
}
