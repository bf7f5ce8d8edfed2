// Which of the entries somebody speaks of: by a name, by what it was for, by its amount or its day.
import { dayNumber } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { toJalali } from '#core/model/jalali.ts';
import { meaningsOf, mistyped } from '../../lexicon/same-words.ts';
import type { Reading } from '../../reading.ts';
import { numberAt } from '../../words/numbers.ts';
import { isGivenName, isRelative, isTitle } from '../../words/people.ts';
import type { SpokenTime } from '../../words/times.ts';
import { verbOf } from '../../words/verbs.ts';
import type { Saying } from '../things/asked.ts';
import { saidWith } from '../things/thing.ts';
import type { Entry } from './entries.ts';

type Kind = Entry['kind'];

const kindsSaid: readonly (readonly [kind: Kind, marks: readonly string[]])[] = [
  ['cheque', ['cheques']],
  ['loan', ['loans', 'bankDebt']],
];

/** "چک", "قسط", "اعم از چک و قسط". */
export const kindsIn = (sayings: readonly Saying[]): readonly Kind[] =>
  kindsSaid.flatMap(([kind, marks]) => (saidWith(sayings, ...marks).length > 0 ? [kind] : []));

/** Undefined where no such word tells, or several do. */
export function kindIn(sayings: readonly Saying[]): Kind | undefined {
  const [kind, ...others] = kindsIn(sayings);
  return others.length === 0 ? kind : undefined;
}

const giving = /^(?:داد|پرداخت|ریخت|فرستاد|برگردوند)$/;
const taking = 'گرفت';
const toUs = new Set(['بهم', 'بهمون', 'ازش', 'ازشون', 'طلب', 'طلبم', 'بدهکاره', 'بدهکارن', 'برام', 'برامون']);
const fromUs = new Set(['بهش', 'بهشون', 'ازم', 'ازمون', 'بدهکارم', 'بدهیم']);

function owesIn(word: string): readonly OpenDue['flow'][] {
  if (/^بدهکار(?:م|یم|یمون)$/.test(word)) return ['out'];
  return /^بدهکار(?:ه|ن|ند|اند)$/.test(word) ? ['in'] : [];
}

/** "قرض گرفته" owes it since, and to whom "قرض دادم" is to give it back. */
export function lentIn(words: Reading['words']): readonly OpenDue['flow'][] {
  return words.flatMap(({ word }, at): readonly OpenDue['flow'][] => {
    const verb = words[at - 1]?.word === 'قرض' ? (verbOf(word)?.verb ?? '') : '';
    if (verb !== 'داد' && verb !== taking) return [];
    return [(verb === taking) === word.endsWith('م') ? 'out' : 'in'];
  });
}

/** "پول آقای فتحی رو دادن یا نه", "به مینا پولش رو دادین": whoever gave it, it went to them. */
export const goesTo = ({ words, pieces }: Pick<Reading, 'words' | 'pieces'>): boolean =>
  words.some(({ word }) => verbOf(word)?.verb === 'داد') &&
  pieces.some(({ from, named }) => {
    const before = words.slice(0, from).findLast(({ word }) => !isTitle(word))?.word ?? '';
    return named.some(({ kind }) => kind === 'person') && /^(?:به|پول|سهم)$/.test(before);
  });

/** "باید بدیم" goes out, "کی پس میده" comes in. */
export function flowsIn(reading: Reading, sayings: readonly Saying[]): ReadonlySet<OpenDue['flow']> {
  const { words } = reading;
  // "امیر به کی بدهکاره"
  if (/(?<!\p{L})(?<!کی )به (?:کی|کیا|چه کس\S*) (?:\S+ )?بدهکار(?:ه|ست| است)?(?!\p{L})/u.test(reading.text))
    return new Set(['out']);
  // "قرار بود این ماه چه مبلغی به ما بپردازد"
  if (/(?<!\p{L})به (?:ما|من) (?:پس )?(?:بپردازد|بپردازه|بدهد|بده)(?!\p{L})/u.test(reading.text))
    return new Set(['in']);
  // "چک‌هایی که از دیگران داریم"
  if (/(?<!\p{L})از (?:دیگران|مردم|بقیه|این و اون) (?:\S+ )?(?:دار|گرفت|دست)/u.test(reading.text))
    return new Set(['in']);
  const isToThem = goesTo(reading);
  // "قرضی که به مینا دادیم" is to come back.
  const isLoan = words.some(({ word }) => /^قرض/.test(word));
  const isTheirs = saidWith(sayings, 'theirs').length > 0;
  // "کیا بهمون بدهکارن، میخوام زنگ بزنم بهشون": whoever owes has said it.
  const owing = [...words.flatMap(({ word }) => owesIn(word)), ...lentIn(words)];
  if (owing.length > 0) return new Set(owing);
  const flows = words.flatMap(({ word }, at): readonly OpenDue['flow'][] => {
    const verb = verbOf(word)?.verb ?? '';
    // "کی باید داد" is asked by who has to pay.
    if (giving.test(verb) && word === verb && words[at - 1]?.word === 'باید') return ['out'];
    const isOwn = word.endsWith('م');
    if (isLoan && /^(?:داد|گرفت)م$/.test(word)) return [word === 'دادم' ? 'in' : 'out'];
    if (giving.test(verb) && !/^پرداخت/.test(word)) return [isOwn || isToThem ? 'out' : 'in'];
    if (verb === taking) return [isOwn ? 'in' : 'out'];
    return toUs.has(word) ? ['in'] : fromUs.has(word) ? ['out'] : [];
  });
  return new Set([
    ...flows,
    ...(isTheirs ? (['in'] as const) : []),
    ...(saidWith(sayings, 'owed', 'toMe').length > 0 ? (['in'] as const) : []),
    ...(saidWith(sayings, 'issued').length > 0 ? (['out'] as const) : []),
  ]);
}

/** Undefined where both ways or neither is said. */
export function flowIn(reading: Reading, sayings: readonly Saying[]): OpenDue['flow'] | undefined {
  const all = flowsIn(reading, sayings);
  return all.size === 1 ? [...all][0] : undefined;
}

const isOn = (day: string | undefined, { period }: SpokenTime) =>
  day !== undefined &&
  [period, period.ahead ?? period].some(
    ({ from, to }) => dayNumber(from) <= dayNumber(day) && dayNumber(day) < dayNumber(to),
  );

const toOrFrom = new Set(['به', 'از', 'با']);
const ofThings: ReadonlySet<string> = new Set(['cheques', 'loans', 'owing', 'owed']);

/** "قسط لباسشویی", "به زهرا": a name that none of the entries bears. */
export function isOfStranger({ words, unknown, pieces, heard }: Reading): boolean {
  const isThing = (at: number) =>
    heard.some(({ marks, from, to }) => (to === at || from === at + 1) && marks.some((mark) => ofThings.has(mark)));
  const isNamed = (at: number) => unknown.includes(words[at]!) || pieces.some(({ from }) => from === at);
  return words.some(({ word }, at) => {
    const isSomebody = isGivenName(word) || isRelative(word);
    // "قسط چیو باید بدیم"
    return (
      isNamed(at) && !word.startsWith('چی') && (isThing(at) || (isSomebody && toOrFrom.has(words[at - 1]?.word ?? '')))
    );
  });
}

/** "واسه بیست و هشتم": the day of a month that nobody names. */
function daysIn({ words }: Reading): ReadonlySet<number> {
  const days = new Set<number>();
  for (let at = 0; at < words.length; ) {
    const number = numberAt(words, at);
    if (number?.isOrdinal && number.value <= 31) days.add(number.value);
    at += number?.length ?? 1;
  }
  return days;
}

/** "باتری ماشینو نقد دادم؟" is about no loan, unless something of one is said. */
const ofLoans =
  'wholly owing bankDebt left ends stepsLeft howMany fully lasts freed begun original deducted forWhat sameDay';

export interface Named {
  readonly entry: Entry;
  /** How much of what was said speaks of it. */
  readonly score: number;
  /** The words of its name. */
  readonly places: ReadonlySet<number>;
  readonly times: readonly SpokenTime[];
}

/** All of which something was said. */
export function namedIn(reading: Reading, sayings: readonly Saying[], all: readonly Entry[]): readonly Named[] {
  const { words, amounts, times, unknown, pieces } = reading;
  const kind = kindIn(sayings);
  // "پول تولد دوست هستی" is no debt for a birthday.
  const isLoan = words.some(({ word }) => /^قرض/.test(word));
  const hasMoney = words.some(({ word }) => /^(?:پول|سهم|خرج|هزینه|دنگ)/.test(word));
  const isOfDebts =
    kind !== undefined ||
    saidWith(sayings, 'forWhat').length > 0 ||
    saidWith(sayings, 'owing', 'owed', 'must', 'left', 'late').length > 0;
  const compared = words.map((said) => {
    const slip = unknown.includes(said) ? mistyped(said.word) : undefined;
    return slip ? [slip] : meaningsOf(said.word);
  });
  // "کتابای مدرسه" speaks of no cheque for the school.
  const isBought = (at: number) =>
    reading.pieces.some(
      ({ from, to, titles, parts }) =>
        at >= from && at < to && (titles.length > 0 || parts.some(({ kind: of }) => of === 'category')),
    );
  const days = daysIn(reading);
  const kinds = kindsIn(sayings);
  const isOfLoans = saidWith(sayings, ...ofLoans.split(' ')).length > 0;
  const isSpokenOf = (entry: Entry) =>
    entry.kind === 'debt' ||
    isOfSum(entry) ||
    saidWith(sayings, 'statement').length > 0 ||
    kinds.includes(entry.kind) ||
    (entry.kind === 'loan' && (isOfLoans || entry.flow === 'in'));
  // "سرویس مدرسه" is more than the school.
  const isPart = (at: number) =>
    pieces.some(({ from, to }) => to === at && !words.slice(from, to).some(({ word }) => isGivenName(word))) ||
    unknown.includes(words[at - 1]!);
  const isIn = (own: ReadonlySet<string>, at: number) => compared[at]?.some((one) => own.has(one)) === true;
  // "سهم کادوی مینا": what it is for stands before the name.
  const placesOf = (own: ReadonlySet<string>, noted = own) =>
    compared.flatMap((_, at) =>
      isIn(own, at) && (kinds.length > 0 || !isPart(at) || isIn(noted, at - 1)) ? [at] : [],
    );
  // "۱۰ تومن کم داریم" is no debt of ten.
  const isOfThings = kinds.length > 0 || saidWith(sayings, 'owing', 'owed', 'forWhat').length > 0;
  const isOfSum = ({ sums, called }: Entry) =>
    (isOfThings || placesOf(called).length > 0) &&
    amounts.some(({ rials, unclear }) =>
      [rials, ...unclear].some((one) => one !== null && one > 0 && sums.includes(one)),
    );
  return all
    .filter((entry) => (kind ? entry.kind === kind : isSpokenOf(entry)))
    .map((entry) => {
      const [called, noted] = [placesOf(entry.called, entry.noted), placesOf(entry.noted)];
      const isOnDay = entry.kind !== 'loan' && entry.day !== undefined && days.has(toJalali(entry.day).day);
      const own = times.filter((time) => entry.kind !== 'loan' && isOn(entry.day, time));
      const score =
        called.length * 3 +
        noted.length * 2 +
        (called.length > 0 && isLoan && entry.name.startsWith('قرض') ? 1 : 0) +
        (isOfSum(entry) ? 2 : 0) +
        (kind && (own.length > 0 || isOnDay) ? 1 : 0);
      // "پول اون آقای آسانسور": nothing else has that word.
      const isOnly = hasMoney && noted.some((at) => unknown.includes(words[at]!));
      return {
        entry,
        score,
        isCalled: called.length > 0 || isOnly,
        places: new Set([...called, ...noted]),
        times: own,
      };
    })
    .filter(
      ({ entry, score, isCalled, places }) =>
        score > 0 && (isOfDebts || (isCalled && !(entry.kind === 'cheque' && [...places].some(isBought)))),
    );
}

export interface Meant {
  readonly entries: readonly Entry[];
  /** The words of their names. */
  readonly places: ReadonlySet<number>;
  /** What was said of the time and tells nothing about which one it is. */
  readonly times: readonly SpokenTime[];
}

/** Undefined where nothing of the kind is named, or several things are. */
export function meantIn(reading: Reading, sayings: readonly Saying[], all: readonly Entry[]): Meant | undefined {
  const found = namedIn(reading, sayings, all);
  const kinds = kindsIn(sayings);
  // "رضا چند روز دیگه وقت داره" is about what he owes, and not about his cheque.
  const highest = Math.max(0, ...found.map(({ score }) => score));
  // "اون هشت تومنی رضا" is his cheque: nothing else is of that sum.
  const isDebt = ({ entry, places, score }: Named) => entry.kind !== 'cheque' && places.size > 0 && score === highest;
  const named = kinds.length === 0 && found.some(isDebt) ? found.filter(({ entry }) => entry.kind !== 'cheque') : found;
  const best = Math.max(0, ...named.map(({ score }) => score));
  const top = named.filter(({ score }) => score === best);
  const places = new Set(top.flatMap((one) => [...one.places]));
  // "چک رضا" and then "مینا" are two.
  const isOther = named.some((one) => [...one.places].some((at) => !places.has(at)));
  // "چک‌های دی و بهمن" are not told one by one.
  if (top.length === 0 || isOther || (places.size === 0 && (top.length > 1 || kinds.length > 1))) return;
  const flow = flowIn(reading, sayings);
  const tests = [({ entry }: Named) => entry.isOpen, ({ entry }: Named) => flow === undefined || entry.flow === flow];
  const narrowed = tests.reduce(
    (left, is) => (left.length > 1 && left.some(is) ? left.filter(is) : left),
    top as readonly Named[],
  );
  // "که قرار بود نهم دی وصول شود" tells more of it, right or wrong.
  const isSupposed = ({ from }: SpokenTime) =>
    reading.words.slice(Math.max(from - 3, 0), from).some(({ word }) => word === 'قرار');
  const used = new Set([...narrowed.flatMap((one) => one.times), ...reading.times.filter(isSupposed)]);
  // "حساب من با مینا صالحی": also what is only called "قرض مینا".
  const isAll = narrowed.length > 1 && !kindIn(sayings);
  const isStatement = saidWith(sayings, 'statement').length > 0;
  return {
    places,
    entries: (isStatement ? found : isAll ? named : narrowed).map(({ entry }) => entry),
    times: reading.times.filter((time) => !used.has(time)),
  };
}
