// What becomes of the few words of a time: each rule turns some of them into a stretch of the calendar, the smallest first, until one
// is left.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import {
  type Basis,
  beginsAfter,
  block,
  both,
  chosen,
  coming,
  dayAt,
  dayIn,
  days,
  each,
  half,
  isRunning,
  lastOf,
  lately,
  moved,
  nameIn,
  nearby,
  nextOf,
  once,
  overBefore,
  partOf,
  type Stretch,
  stretch,
  stretches,
  type Time,
  type Unit,
  unitDays,
} from './calendar.ts';
import { atomOf } from './named-times.ts';

function since(basis: Basis, time: Time): Time | undefined {
  const { now } = basis;
  // On a Friday "since Friday" is a week.
  const last = time.cycle === 'week' ? +startOfDay(now) - 1 : +now;
  const found = time.all.findLast(({ from }) => +from <= last) ?? nextOf(now, time);
  if (!found) return;
  const from = found.day ?? found.from;
  // "از اول سال", "از عید" and "از این ماه"
  const running = (['month', 'year'] as const).find((unit) => +stretches[unit](now, 0).from === +from);
  if (running) return nearby(now, running, 0);
  if (+from > +now || (isRunning(now, found) && found.kind !== 'day')) return once(found);
  const [fa, en, ar] = nameIn(basis, found);
  const name: TextTriple = [
    `از ${fa} تا امروز`,
    `Since ${en.replace(/^(?:The|Last|Yesterday)/, (one) => one.toLowerCase())}`,
    `منذ ${ar}`,
  ];
  return once(stretch(from, startOfDay(now, 1), name));
}

/** "تا پنجشنبه" and "تا خرداد" have it in them, "تا عید", "تا حقوق" and "تا تابستان" end before it. */
export function until(basis: Basis, time: Time): Stretch | undefined {
  const { now } = basis;
  const found = nextOf(now, time);
  if (!found || found.isRest) return found;
  const isBefore = found.day !== undefined || (time.unit === 'season' && +found.from > +now);
  const to = isBefore ? (found.day ?? found.from) : found.to;
  const [fa, en, ar] = nameIn(basis, isBefore || found.kind === 'day' ? found : dayAt(startOfDay(to, -1)));
  const name: TextTriple = [`تا ${fa}`, `Until ${en}`, `حتى ${ar}`];
  const day = isBefore ? to : startOfDay(to, -1);
  // "تا آخر آذر امسال" is all of the year until then, "تا دهم ماه پیش" of that month.
  const { year, month } = toJalali(startOfDay(to, -1));
  const from = jalaliToDate(year, toJalali(to).day === 1 ? 1 : month);
  if (+to <= +now) return { ...stretch(from, to, name), day };
  return { ...stretch(startOfDay(now), to, name), isRest: true, day };
}

/** "تا پنجشنبه چقدر خرج شد" was in that week, and "تا آذر" in that year; of "تا بهمن", in Dey, only the next is meant. */
function untilThen({ now }: Basis, { unit, cycle, all }: Time): Stretch | undefined {
  const last = all.findLast(({ to }) => +to <= +now);
  const next = all.find(({ to }) => +to > +now);
  if (!last || !next || !cycle || (unit !== 'day' && unit !== 'month')) return;
  if (+now - +last.to > +next.from - +now) return;
  const whole = unit === 'month' ? 'year' : cycle === 'week' ? 'week' : 'month';
  return stretch(stretches[whole](last.from, 0).from, last.to);
}

/** "بعد عید" goes on until today, or begins then. */
function after({ now }: Basis, time: Time): Time | undefined {
  const { past, ahead } = chosen(now, time);
  const begun = past && (past.day ?? past.to);
  return both(
    begun && +begun <= +now ? stretch(begun, startOfDay(now, 1)) : undefined,
    ahead && +(ahead.day ?? ahead.to) > +now ? days(ahead.to, 14) : undefined,
  );
}

/** "قبل عید" was the month before it, or is what is left until then. */
function before(basis: Basis, time: Time): Time | undefined {
  const { past, ahead } = chosen(basis.now, time);
  const end = past && (past.day ?? past.from);
  const isToCome = ahead && +(ahead.day ?? ahead.from) > +basis.now;
  const rest = isToCome ? until(basis, once({ ...ahead, day: ahead.day ?? ahead.from })!) : undefined;
  return both(end && stretch(startOfDay(addJalaliMonths(end, -1)), end), rest);
}

/** "مهر و آبان", "از ۲۰ اسفند تا ۵ فروردین": the second is the first one behind the other. */
function joined(basis: Basis, one: Time, other: Time): Time | undefined {
  const join = (first: Stretch | undefined) => {
    const last = first && other.all.find(({ to }) => +to > +first.from);
    if (!first || !last) return undefined;
    if (+first.from === +last.from && +first.to === +last.to) return first;
    const [from, to] = [nameIn(basis, first), nameIn(basis, last)];
    const name: TextTriple = [`${from[0]} تا ${to[0]}`, `${from[1]} to ${to[1]}`, `${from[2]} إلى ${to[2]}`];
    return stretch(first.from, last.to, name);
  };
  const { past, ahead } = chosen(basis.now, one);
  const begun = past && join(past);
  return begun && isRunning(basis.now, begun)
    ? once(begun)
    : both(begun, ahead && past !== ahead ? join(ahead) : undefined);
}

interface Found extends Basis {
  readonly numbers: readonly number[];
  readonly units: readonly Unit[];
  readonly times: readonly Time[];
}
type Make = (found: Found) => Time | undefined;

/** A part is in the year, month or week beside which it stands. */
function within(part: Time, whole: Time): Time | undefined {
  if (!part.cycle || part.cycle !== whole.unit) return;
  const isIn = ({ day, from }: Stretch) =>
    whole.all.some((of) => +(day ?? from) >= +of.from && +(day ?? from) < +of.to);
  return { ...whole, unit: part.unit, all: part.all.filter(isIn) };
}

/** "پارسال تا همین موقع", "ماه پیش این موقع": as much of it as has gone by of the running one. */
function upToNow({ now, times: [time] }: Found): Time | undefined {
  const found = lastOf(now, time!);
  if (!found || !isUnit(time!.unit)) return;
  const gone = dayNumber(now) - dayNumber(stretches[time!.unit](now, 0).from) + 1;
  return once(days(found.from, gone));
}

/** "۲۰ بهمن", and "اول پاییز" of anything longer. */
const dayOrFirst: Make = ({ numbers: [number], times: [of] }) =>
  number === 1 || of!.unit === 'month' ? partOf(of!, (found) => dayIn(found, number!), 'day') : undefined;
/** "۳۱ام" is the last day of a month that has thirty. */
const inMonth: Make = ({ now, numbers: [number = 0], times: [month = each(now, 'month')] }) =>
  month.unit === 'month'
    ? partOf(month, (of) => dayIn(of, number) ?? (number === 31 ? dayAt(startOfDay(of.to, -1)) : undefined), 'day')
    : undefined;

const point: Make = ({ now, units: [unit], numbers: [count = 1] }) => once(dayAt(moved(now, unit!, count)), 'day');
const past: Make = ({ now, units: [unit], numbers: [count] }) => once(lately(now, count!, unit!));
const next: Make = ({ now, units: [unit], numbers: [count] }) => once(coming(now, count!, unit!));

/** "شش ماه اول سال", "هفته‌ی دوم دی", "سه‌ماهه‌ی سوم" */
const blocks: Make = ({ now, units: [unit], numbers, times: [of] }) => {
  const [count, place] = numbers.length > 1 ? (numbers as [number, number]) : [1, numbers[0]!];
  const whole = of ?? each(now, unit === 'month' || unit === 'season' ? 'year' : 'month');
  return partOf(whole, (found) => block(found, count, unit!, place));
};
const lastBlock: Make = ({ units: [unit], numbers: [count = 1], times: [of] }) =>
  partOf(of!, (found) => block(found, count, unit!, -1));
const halves: Make = ({ now, numbers: [place], times: [of = each(now, 'year')] }) =>
  place! < 3 ? partOf(of, (found) => half(found, place!)) : undefined;
const range: Make = ({ numbers: [from, to], times: [of] }) =>
  partOf(of!, (found) => {
    const [first, last] = [dayIn(found, from!), dayIn(found, to!)];
    return first && last && +first.from < +last.to ? stretch(first.from, last.to) : undefined;
  });
/** "یه هفته قبل عید" */
const beforeThat: Make = ({ now, units: [unit], numbers: [count = 1], times: [time] }) => {
  const { past, ahead } = chosen(now, time!);
  const to = past && (past.day ?? past.from);
  const next = ahead && (ahead.day ?? ahead.from);
  return both(to && stretch(moved(to, unit!, -count), to), next && dayAt(moved(next, unit!, -count)));
};
/** "تا قبل از ۱۵ آذر" */
const dayBefore: Make = ({ times: [of] }) => partOf(of!, ({ day, from }) => dayAt(startOfDay(day ?? from, -1)), 'day');
/** "آخرین جمعه‌ی آذر", "the first Monday of the month" */
const weekdayOf: Make = ({ now, numbers: [place], units: [unit], times: [day, of = each(now, unit!)] }) => {
  if (day!.cycle !== 'week' || of.unit === 'week' || of.unit === 'day') return;
  return partOf(
    of,
    ({ from, to }) => {
      const first = startOfDay(from, (dayNumber(day!.all[0]!.from) - dayNumber(from) + 7 * 9999) % 7);
      const count = Math.ceil((dayNumber(to) - dayNumber(first)) / 7);
      return (place ?? 1) <= count ? dayAt(startOfDay(first, 7 * ((place ?? count) - 1))) : undefined;
    },
    'day',
  );
};
const thirds =
  (place: 1 | 2 | 3): Make =>
  ({ times: [of] }) =>
    partOf(of!, ({ from, to }) => {
      const cut = (at: number) => startOfDay(from, Math.round(((dayNumber(to) - dayNumber(from)) * at) / 3));
      // What is due late in a month is due at its end.
      const day = { 1: undefined, 2: cut(1.5), 3: startOfDay(to, -1) }[place];
      return { ...stretch(cut(place - 1), cut(place)), ...(day && { day }) };
    });

// N is a number, O one that tells a place, U a unit and T a time that was found already. What stands first is read first.
const rules: readonly (readonly [said: string, make: Make])[] = [
  // "Two weeks ago today"
  [
    'N U ago T|T N U ago',
    ({ units: [unit], numbers: [count], times: [day] }) =>
      day!.unit === 'day' && !day!.cycle ? once(dayAt(moved(day!.all[0]!.from, unit!, -count!)), 'day') : undefined,
  ],
  ['(?:N )?U (?:before|ago) T', beforeThat],
  ['since (?:N U ago|ago N U)(?: sofar)?', past],
  ['N U ago|ago N U', ({ now, units: [unit], numbers: [count] }) => nearby(now, unit!, -count!)],
  ['N U hence|hence N U|hence U', point],
  ['N U next(?! U)|next N U', next],
  ['(?:this )?N U past(?! U)|past N U|end N U|this N U end', past],
  // "این چند روز چی باید بدم؟"
  [
    'this N U(?! \\d)',
    ({ now, units: [unit], numbers: [count] }) => both(lately(now, count!, unit!), coming(now, count!, unit!)),
  ],
  ['past U|ago U|U past(?! U)|U ago', ({ now, units: [unit] }) => nearby(now, unit!, -1)],
  ['next U|U next(?! U)|U hence', ({ now, units: [unit] }) => nearby(now, unit!, 1)],
  ['this U|U this(?! U)', ({ now, units: [unit] }) => nearby(now, unit!, 0)],
  ['(?:O|end|past) T (?:T|U)', weekdayOf],
  ['past T|T past|T ago', ({ now, times: [time] }) => once(overBefore(now, time!), time!.unit)],
  [
    'next T|T next|T hence',
    // "Next Saturday", said on a Friday in English, is not tomorrow.
    ({ now, language, times: [time] }) =>
      once(beginsAfter(time!.cycle === 'week' && language === 'en' ? startOfDay(now, 1) : now, time!), time!.unit),
  ],
  // A unit that nothing else tells is the running one; "پنجم ماه" is the last one or the next.
  ['(?<=(?:^| )\\d+\\. )U(?= until| sofar| and|$)', ({ now, units: [unit] }) => each(now, unit!)],
  ['(?<![\\d.] )U(?= until| sofar| and| moment|$)', ({ now, units: [unit] }) => nearby(now, unit!, 0)],
  ['(?:N )?U O T|(?:N )?U O', blocks],
  ['O U T|O N U T', ({ numbers: [place, count = 1], ...found }) => blocks({ ...found, numbers: [count, place!] })],
  ['(?:N )?U end T|end (?:N )?U T', lastBlock],
  ['N U end', past],
  ['half O T|half O|O half T', halves],
  ['early T', thirds(1)],
  ['mid T', thirds(2)],
  ['late T', thirds(3)],
  ['(?:between |since )?(?:N|O) (?:until|and) (?:N|O) T|T (?:N|O) until (?:N|O)', range],
  ['day N T|day O T|N T|O T|T N|T O', dayOrFirst],
  [
    'end T',
    ({ times: [of] }) =>
      of!.unit === 'week'
        ? partOf(of!, (found) => days(startOfDay(found.from, 5), 2))
        : partOf(of!, ({ to }) => dayAt(startOfDay(to, -1)), 'day'),
  ],
  [
    'half T|middle T',
    ({ times: [of] }) =>
      partOf(
        of!,
        (found) => dayAt(startOfDay(found.from, Math.floor((dayNumber(found.to) - dayNumber(found.from)) / 2) - 1)),
        'day',
      ),
  ],
  ['day N|day O|O|^N$|(?<=^(?:until|for|since|before) |^month#\\d+ until )N$', inMonth],
  // "یه هفته جلوتر از ۱۵ بهمن", "۲۱ بهمنه، ده روز جلوتر"
  ['(?:N )?U (?:before|its)(?: since)? T|T (?:N )?U its|(?:before|ago) T N U', beforeThat],
  ['T T', ({ times: [one, other] }) => within(one!, other!) ?? within(other!, one!)],
  ['T until moment|until moment T', upToNow],
  [
    'T moment|moment T',
    (found) => {
      // "Two years ago in the same month"
      const year = found.times[0]!.unit === 'year' && lastOf(found.now, found.times[0]!);
      const yearsAgo = toJalali(found.now).year - toJalali(year ? year.from : found.now).year;
      return year ? nearby(found.now, 'month', -12 * yearsAgo) : upToNow(found);
    },
  ],
  [
    'N U',
    ({ now, units: [unit], numbers: [count] }) =>
      both(lately(now, count!, unit!), { ...coming(now, count!, unit!), day: moved(now, unit!, count!) }),
  ],
  ['(?<=until )(?:before|ago) T', dayBefore],
  // "بعد عید تا آخر خرداد"
  [
    '(?:after|hence) T until T',
    ({ times: [one, other], ...basis }) => {
      const { past } = chosen(basis.now, one!);
      return past && joined(basis, once(dayAt(past.day ?? past.to))!, other!);
    },
  ],
  [
    '(?:(?:since|between) )?T until T|since T (?:for )?T|between T and T',
    ({ times: [one, other], ...basis }) => joined(basis, one!, other!),
  ],
  ['(?:after|hence) T', ({ times: [time], ...basis }) => after(basis, time!)],
  ['since T sofar|since T|T sofar', ({ times: [time], ...basis }) => since(basis, time!)],
  // "لبهمن" is for Bahman, "للعيد" until the feast.
  [
    'for T',
    ({ times: [time], ...basis }) => (time!.unit === 'day' || time!.unit === 'span' ? once(until(basis, time!)) : time),
  ],
  ['until T', ({ times: [time], ...basis }) => both(untilThen(basis, time!), until(basis, time!))],
  ['(?:before|ago) T', ({ times: [time], ...basis }) => before(basis, time!)],
  // "پنجشنبه جمعه" are both; "جمعه ۲۰ دی" is one day, known by its date.
  [
    'T T(?: T)?',
    ({ times, ...basis }) => {
      const [one, other] = [times[0]!, times.at(-1)!];
      if (one.unit !== other.unit) return undefined;
      const dated = times.filter(({ cycle }) => cycle !== 'week');
      if (one.unit === 'day' && dated.length === 1) return dated[0];
      return joined(basis, one, other) ?? joined(basis, other, one);
    },
  ],
  // "دیروز و پریروز"
  [
    'T and T(?: and T)?',
    ({ times, ...basis }) => joined(basis, times[0]!, times.at(-1)!) ?? joined(basis, times.at(-1)!, times[0]!),
  ],
];

const letters: Readonly<Record<string, string>> = {
  N: '((?!0 )\\d{1,3}(?:\\.\\d+)?)(?= |$)',
  O: '([1-9]\\d?\\.)(?= |$)',
  U: '(day|week|month|season|term|schoolyear|year)(?= |$)',
  T: '((?:day|week|month|season|term|schoolyear|year|span)#\\d+)',
};
const compiled = rules.map(([said, make]) => {
  const pattern = said.replace(/\b[NOUT]\b/g, (letter) => letters[letter]!);
  return [new RegExp(`(?<=^| )(?:${pattern})(?= |$)`, 'g'), make] as const;
});

const atoms = /(?<=^| )(?:[DWMSGIYF]\S*\d|payday|weekend|ever|\w+@-?\d+)(?= |$)/g;
const unitNames: readonly string[] = Object.keys(unitDays);
const isUnit = (word: string): word is Unit => unitNames.includes(word);

/** Undefined where words are left that no rule knows. */
export function timeIn(said: string, basis: Basis): Time | undefined {
  const found: Time[] = [];
  const hold = (time: Time) => `${time.unit}#${found.push(time) - 1}`;
  let text = said.replace(atoms, (atom) => {
    const time = atomOf(basis, atom);
    return time ? hold(time) : '?';
  });
  for (const [pattern, make] of compiled)
    text = text.replace(pattern, (whole, ...groups) => {
      const words = groups.slice(0, -2).filter((word): word is string => typeof word === 'string');
      const time = make({
        ...basis,
        numbers: words.flatMap((word) => (/^\d/.test(word) ? Number.parseFloat(word) : [])),
        units: words.filter(isUnit),
        times: words.flatMap((word) => (word.includes('#') ? found[Number(word.split('#')[1])]! : [])),
      });
      return time ? hold(time) : whole;
    });
  const [, own] = /^(?:(?:this|and|for|that) )*\w+#(\d+)(?: (?:this|and|since|for))*$/.exec(text) ?? [];
  return own === undefined ? undefined : found[Number(own)];
}
