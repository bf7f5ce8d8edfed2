// Words of a time, typed in any of three languages, as the few words that the rules of when.ts know, and the hour among them.

import { normalizePersianText } from '#core/model/search-text.ts';
import { isSlipOf } from '../likeness.ts';
import { isOfQuestion } from '../referring-words.ts';
import { numberAt, type SpokenNumber } from '../words/numbers.ts';
import { isGivenName } from '../words/people.ts';
import { isThing } from './same-things.ts';
import { ending, glued, longestTimeWord, timeWords } from './time-words.ts';

interface Clock {
  readonly text: string;
  readonly minutes?: number;
  readonly isOfPart?: true;
  readonly inMinutes?: number;
}

/** When nothing but the part of the day is said. */
const partsOfDay: Readonly<Record<string, number>> = { morning: 9, noon: 12, afternoon: 17, night: 21 };
const part = /(?:^| )(morning|noon|afternoon|night)(?= |$)/;
const atHour = /(?:^| )hour (\d+)( and half| half)?(?= |$)/;
const withHalf = /(?:^| )(\d+)( and half)$/;
/** "امشب ۱۰" */
const behindPart = /(?<=(?:morning|noon|afternoon|night)) (\d+)( and half| half)?$/;
/** "۹ صبح" */
const besidePart = /(?:^| )(\d+)( and half| half)?(?: hour)?(?= (?:morning|noon|afternoon|night)(?: |$))/;
const fromNow = /(?:^| )(?:(?:hence |in )?(\d+|half) (hour|minute) ?(?:hence|next)?|hence (hour))$/;
const justNow = /(?:^| )\d+ (?:hour|minute) (?:ago|past)$/;

/** Takes the hour out of what was said. */
export function clockIn(said: string): Clock {
  const text = said.replace(justNow, ' D0');
  const [whole, count, unit] = fromNow.exec(text) ?? [];
  if (whole !== undefined) {
    const amount = count === 'half' ? 0.5 : Number(count ?? 1);
    return { text: text.replace(whole, ''), inMinutes: amount * (unit === 'minute' ? 1 : 60) };
  }
  const of = part.exec(text)?.[1];
  const [hour, number, isHalf] =
    atHour.exec(text) ?? besidePart.exec(text) ?? behindPart.exec(text) ?? withHalf.exec(text) ?? [];
  const rest = text.replace(hour ?? '', '').replace(part, '');
  if (hour === undefined || Number(number) > 24)
    return of ? { text: rest, minutes: 60 * partsOfDay[of]!, isOfPart: true } : { text };
  const at = Number(number) + (isHalf ? 0.5 : 0);
  // Nobody has an appointment at four in the night.
  const isLate = at < 12 && (of ? of !== 'morning' && !(of === 'night' && at < 5) : at < 6);
  return { text: rest, minutes: 60 * (at + (isLate ? 12 : 0)), ...(of && { isOfPart: true }) };
}

/** One word, also with small words before it, an ending, or the next word written together with it. */
function meaningOf(word: string): string | undefined {
  const known = meanings.get(word);
  if (known !== undefined || meanings.has(word)) return known;
  // "هادی" is somebody, and not these Deys.
  const found = timeWords.get(word) ?? (isGivenName(word) ? undefined : (apart(word) ?? slipped(word)));
  if (meanings.size > 20_000) meanings.clear();
  meanings.set(word, found);
  return found;
}
const meanings = new Map<string, string | undefined>();

const aMonth = /^[MGI]\d/;
/** "بابا" and "مهمون" begin with a month, and "بدیم" holds one: of so short a name only "دی‌ماه" and "تیره" are left. */
const isMonthAlone = (name: string, meaning: string, rest: string): boolean =>
  name.length > 3 || !aMonth.test(meaning) || rest === 'ماه' || (name.length === 3 && /^(?:[هوم]|مون)?$/.test(rest));

function apart(word: string, isBegun = false): string | undefined {
  const whole = timeWords.get(word);
  if (whole !== undefined) return isMonthAlone(word, whole, '') ? whole : undefined;
  for (let length = word.length - 1; length > 1; length--) {
    const [start, rest] = [timeWords.get(word.slice(0, length)), word.slice(length)];
    if (start === undefined || !isMonthAlone(word.slice(0, length), start, rest)) continue;
    // "ماست" is no "ما".
    if (ending.test(rest) && (start !== '' || !isThing(word))) return start;
    // "انعام" is a tip, and not "آن عام"; nor is "نصاب" the middle of August.
    const more =
      rest.length > 1 && !isThing(word) && !isThing(word.replace(/[مش]$/, '')) ? apart(rest, true) : undefined;
    if (more !== undefined && !more.startsWith('G')) return `${start} ${more}`;
  }
  for (const [small, meaning] of isBegun ? [] : glued) {
    const rest = word.startsWith(small) && word.length > small.length + 1 ? apart(word.slice(small.length)) : undefined;
    if (rest !== undefined) return `${meaning} ${rest}`;
  }
  return undefined;
}

function slipped(word: string): string | undefined {
  // "فائدة" is interest, and no "فائتة"; nor is "ومين" two days.
  // "الدرج" is a drawer, and no "البرج"; "موند" asks what is left, and is no "مونده".
  if (isThing(word) || isOfQuestion(word) || /^ال...$/.test(word)) return;
  // Nor is "میرسه" school.
  // "قانون" is no "كانون": of months and seasons only the Persian ones are known by a short word.
  const isMeant = (known: string, meaning: string) =>
    isSlipOf(word, known) &&
    !isThing(known) &&
    (word.length > 5 || !/^[GIS]\d/.test(meaning)) &&
    (!aMonth.test(meaning) || word.slice(0, 2) === known.slice(0, 2));
  const found = new Set([...timeWords].flatMap(([known, meaning]) => (isMeant(known, meaning) ? meaning : [])));
  return found.size === 1 ? [...found][0] : undefined;
}

const weekdayNumbers = /(?<=^| )(یک|یه|دو|سه|چهار|چار|پنج) (?=ش[نم]به)/g;

const isNumber = (word: string) => numberAt([{ word, from: 0, to: 0 }], 0) !== undefined;
const isOrdinal = (word: string) => numberAt([{ word, from: 0, to: 0 }], 0)?.isOrdinal === true;
const isPlace = (word: string) => isOrdinal(word) || timeWords.get(word) === '1.';

/** A place has a point behind it. Years and the months of "شهر ١١" are known by what they are. */
function numberWord({ value, isOrdinal, isDigits }: SpokenNumber, before: string): string {
  if (isDigits && value >= 1300 && value < 2100) return `Y${value}`;
  if (/^[بلو]?شهر$/.test(before) && value > 0 && value <= 12) return `G${value}`;
  return isOrdinal ? `${value}.` : `${value}`;
}

/** In the words that the rules know; "?" for any other. */
export function plainWords(said: string): string {
  const typed = said
    // Written in Persian it is a car, and no April.
    .replace(/(?<!\p{L})نیسان/gu, 'خودرو')
    // "الي" is "which".
    .replace(/(?<!\p{L})[إا]ل[یى](?!\p{L})/gu, 'تا')
    // "بأي شهر" asks for one.
    .replace(/(?<!\p{L})[بف]?[أا]ي(?!\p{L})/gu, '?')
    // "Q3"
    .replace(/\bq([1-4])\b/gi, '$1th quarter')
    // "۲۵ دیه" is in Dey, where "یه هفته دیه" is to come.
    .replace(/(?<=[\d۰-۹] )دیه(?!\p{L})/gu, 'دی')
    .replace(/\b(?:at )?half past (\w+)/gi, 'hour $1 and half')
    .replace(/\bat (?=\d{1,2}(?!\d|st|nd|rd|th))/gi, 'hour ')
    // "۱۴۰۵/۸", "۱۲/۲۰"; with the day first it is a month of the West: "20/3", "5/7/2027"
    .replace(/\b(1[34]\d\d)[/-](\d\d?)(?:[/-](\d\d?))?\b/g, '$3 ماه $2 سال $1')
    .replace(/\b(20\d\d)[/-](\d\d?)(?:[/-](\d\d?))?\b/g, '$3 شهر $2 $1')
    .replace(/\b(\d\d?)[/-](\d\d?)[/-](?=20\d\d\b)|\b(1[3-9]|[23]\d)\/(\d\d?)\b/g, '$1$3 شهر $2$4 ')
    .replace(/\b(\d\d?)\/(\d\d?)\b/g, '$2 ماه $1')
    .replace(/(?<=\d)(?=[^\d.\s])|(?<=[^\d.\s])(?=\d)/g, ' ');
  const words = normalizePersianText(typed)
    .replace(weekdayNumbers, '$1')
    .replace(/(?<=شنبه|شمبه|جمعه|هفته) های(?= |$)/g, ' ها')
    .replace(/(?<=.) (?:ی|ء|مون|شون|ش|ت|شم|ست|س)(?= |$)| ای(?= که|$)/g, '')
    .replace(/(?<=^| )[وبل]?هال(?=\S{3})/g, 'هذا ')
    // "على شو راحت؟" asks where it went.
    .replace(/(?<=^| )(?:شو|وین|این) راحت?(?= |$)/g, '')
    .replace(/(?<=^| )بال(?!شهر|برج|اخره)(?=\S{3})/g, '')
    .replace(/(?<=^| )(یک|یه|ی|دو|سه|چند|چن)(?=ماه|سال|هفته|روز)/g, '$1 ')
    .replace(/(?<=سی) (?:ام|م)(?= |$)/g, 'ام')
    // "بیشتر از همه سر چی": only before something else it is the first of that.
    .replace(/(?<=^| )سر$/, '?')
    .replace(/(?<=\p{L}) (?:ام|م)(?= |$)/gu, 'م')
    .split(' ')
    .filter(Boolean)
    // "بیست‌وسوم", "وأول أمس"
    .flatMap((word) => (word[0] === 'و' && isPlace(word.slice(1)) ? ['و', word.slice(1)] : word))
    // "لخمستعش بهمن"
    .flatMap((word) =>
      /^لل?/.test(word) && !timeWords.has(word) && isNumber(word.replace(/^لل?/, ''))
        ? ['ل', word.replace(/^لل?/, '')]
        : word,
    )
    // "بیستمه", "دومین"
    .map((word) => [word.slice(0, -1), word.replace(/ین$/, '')].find(isOrdinal) ?? word)
    .map((word) => ({ word, from: 0, to: 0 }));
  // "الأيام السبعة القادمة" are the next seven days.
  for (const [at, { word }] of words.entries())
    if (/^(?:ال|هذا)(?:ایام|اسابیع|اشهر|شهور|سنوات|سنین)$/.test(word) && numberAt(words, at + 1)?.length === 1)
      [words[at], words[at + 1]] = [words[at + 1]!, words[at]!];
  const textOf = (from: number, count: number) =>
    words
      .slice(from, from + count)
      .map(({ word }) => word)
      .join(' ');
  // "وتشرين الثاني", "بكانون الأول"
  const timeOf = (said: string) => timeWords.get(said) ?? timeWords.get(said.replace(/^و?[بف]?(?=\S+ )/u, ''));
  const found: string[] = [];
  for (let at = 0; at < words.length; ) {
    const most = Math.min(longestTimeWord, words.length - at);
    const lengths = Array.from({ length: most - 1 }, (_, less) => most - less);
    const length = lengths.find((many) => timeOf(textOf(at, many)) !== undefined);
    if (length) {
      found.push(timeOf(textOf(at, length))!);
      at += length;
      continue;
    }
    const number = timeWords.has(words[at]!.word) ? undefined : numberAt(words, at);
    if (number) {
      found.push(numberWord(number, words[at - 1]?.word ?? ''));
      at += number.length;
      continue;
    }
    found.push(meaningOf(words[at]!.word) ?? '?');
    at++;
  }
  return found.join(' ').replace(/\s+/g, ' ').trim();
}
