// The hour of which somebody speaks: "ساعت ۸", "فردا شب", "نیم ساعت دیگه", "at 5 pm".
import { matchAt, patternOf } from './pattern.ts';
import { type Word, wordSet } from './spelling.ts';

export interface SpokenHour {
  /** The time of the day, in minutes; undefined for a moment that is told from now on. */
  readonly ofDay?: number;
  /** So many minutes from now. */
  readonly ahead?: number;
  /** The words that say it. */
  readonly said: ReadonlySet<number>;
}

/** When nothing but the part of the day is said. */
const partsOfDay: readonly (readonly [words: ReadonlySet<string>, usual: number, isLate: boolean])[] = [
  [wordSet('صبح morning صباحا الصبح am'), 9, false],
  [wordSet('ظهر noon الظهر'), 12, true],
  [wordSet('عصر بعدازظهر بعداز‌ظهر afternoon العصر pm مساء'), 17, true],
  [wordSet('شب امشب دیشب evening night tonight ليلا الليل'), 21, true],
];
/** Said behind the hour, in minutes. */
const parts = [
  [patternOf('و نیم|نصف|half'), 30],
  [patternOf('و ربع|quarter'), 15],
  [patternOf('إلا ربع'), -15],
] as const;
const ahead = [
  [patternOf('نیم ساعت دیگه|دیگر|بعد'), () => 30],
  [patternOf('half an hour'), () => 30],
  [patternOf('نصف ساعة'), () => 30],
  [patternOf('یه|یک ربع دیگه'), () => 15],
  [patternOf('# ساعت دیگه|دیگر|بعد'), (count: number) => 60 * count],
  [patternOf('in # hours|hour'), (count: number) => 60 * count],
  [patternOf('بعد # ساعة|ساعات'), (count: number) => 60 * count],
  [patternOf('# دقیقه دیگه|دیگر|بعد'), (count: number) => count],
  [patternOf('in # minutes|minute'), (count: number) => count],
  [patternOf('بعد # دقيقة|دقائق'), (count: number) => count],
] as const;
const quarterTo = patternOf('ربع|quarter به|to ساعت? #');
const atClock = [quarterTo, patternOf('ساعت #'), patternOf('at #'), patternOf('الساعة #')];
const numberAlone = [patternOf('# صبح|ظهر|عصر|شب|pm|am|مساء|صباحا'), patternOf('# بعد از ظهر')];
const afterNoon = patternOf('بعد از ظهر');
const digital = /^(\d{1,2}):(\d{2})$/;

const range = (from: number, length: number) => Array.from({ length }, (_, index) => from + index);

/** Undefined where no hour is said; "unread" where one is, and nobody can tell which. */
export function hourIn(words: readonly Word[]): SpokenHour | 'unread' | undefined {
  const all = () => true;
  for (const [at] of words.entries()) {
    for (const [pattern, minutes] of ahead) {
      const match = matchAt(pattern, words, at, all);
      if (match) return { ahead: minutes(match.captured[0] ?? 0), said: new Set(range(at, match.length)) };
    }
  }
  const part = partsOfDay.flatMap(([said, usual, isLate]) => {
    const at = words.findIndex(({ word }) => said.has(word));
    return at < 0 ? [] : [{ at, usual, isLate }];
  })[0];
  // "۳ بعد از ظهر"
  const isAfternoon = part !== undefined && matchAt(afterNoon, words, part.at - 2, all) !== undefined;
  const ofPart = part ? range(isAfternoon ? part.at - 2 : part.at, isAfternoon ? 3 : 1) : [];
  const timeOf = (hour: number, minute: number) =>
    60 * (hour < 12 && part?.isLate && !(part.usual === 21 && hour < 4) ? hour + 12 : hour) + minute;
  for (const [at, { word }] of words.entries()) {
    const [, hours, minutes] = digital.exec(word) ?? [];
    const said = [at, ...ofPart, ...(['ساعت', 'at', 'الساعه'].includes(words[at - 1]?.word ?? '') ? [at - 1] : [])];
    if (hours && Number(hours) < 24) return { ofDay: timeOf(Number(hours), Number(minutes)), said: new Set(said) };
    const match = [...atClock, ...numberAlone].flatMap((pattern) => matchAt(pattern, words, at, all) ?? [])[0];
    const hour = match?.captured[0];
    if (!match || hour === undefined || hour < 0 || hour > 24) continue;
    const end = at + match.length;
    const [more = { length: 0, minutes: 0 }] = parts.flatMap(([pattern, minutes]) => {
      const length = matchAt(pattern, words, end, all)?.length;
      return length ? { length, minutes } : [];
    });
    const length = match.length + more.length;
    // Nobody has an appointment at four in the night.
    const likely = !part && hour > 0 && hour < 6 ? hour + 12 : hour;
    return {
      ofDay: timeOf(likely, matchAt(quarterTo, words, at, all) ? -15 : more.minutes),
      said: new Set([...range(at, length), ...ofPart]),
    };
  }
  if (words.some(({ word }) => ['ساعت', 'دقیقه', 'oclock', 'الساعه'].includes(word))) return 'unread';
  return part && { ofDay: 60 * (isAfternoon ? 17 : part.usual), said: new Set(ofPart) };
}
