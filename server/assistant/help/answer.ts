// Who asks how something is done in the app, or speaks of no money at all, gets an answer of its own.
import { startOfDay } from '#core/model/day-number.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { languageOf, type Reading } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { findHelp, type Help, mattersIn } from './find.ts';

export interface Heard {
  readonly reading: Reading;
  readonly language: AppLanguage;
  /** What else the sentence would get: nothing, a question back, figures, those that a few words showed, something to confirm, or what nobody knows better. */
  readonly otherwise: 'nothing' | 'question' | 'figures' | 'gist' | 'proposal' | 'sure';
  /** What was asked before, where the app answered it. */
  readonly before: string | undefined;
}

/** "چطوری" and not "میشه". */
export function asksHow({ text }: Pick<Reading, 'text'>, language: AppLanguage): boolean {
  const matters = mattersIn(text, languageOf(text, language));
  // "چطور می‌شود دسته ساخت؟"
  const isPlain = !matters.has('can') || /(?<!\p{L})(?:چطور|چگونه|چجور|چه[\s\u200c]?(?:طور|جور))/u.test(text);
  return matters.has('how') && isPlain && !matters.has('or');
}

/** These may want a figure, a name or a day, and do where little is said of the app. */
const ofFigures = new Set('sum total count mean most least when who last next left ends share enough'.split(' '));
const much = 9;
/** Where a few words already showed which figures are meant. */
const clearly = 10;
/** So sure is nobody of a word that may also be somebody's purchase. */
const surely = 2;
/** Who asks about the app says one of these, or a question mark. */
const asking = 'how can or if itself means happens differs why forgot lost'.split(' ');
const shortly = 8;
/** "به تفکیک ماه", "یک به یک بنویسید": laid out for reading, and nothing to write down or to split. */
const laidOut = new Set(['list', 'byMonth', 'byCategory', 'byDay']);
/** What they say holds for whatever was spoken of. */
const ofAnything = new Set(['record', 'edit', 'delete']);
/** "کجاست؟ پیداش نمیکنم" leaves open what. */
const saysNothing = new Set('how can or if why see lost notNow later myself itself you toman'.split(' '));

/** "خسته نباشی، خیلی کمکم کردی، خدا حفظت کنه": however long it is, nothing is wanted. */
const isOnlyPolite = ({ text, pieces, amounts, counts, times, heard }: Reading): boolean =>
  !/[؟?]/.test(text) &&
  pieces.length + amounts.length + counts.length + times.length === 0 &&
  !heard.some(({ marks }) => marks.some((mark) => ofFigures.has(mark) || mark === 'how' || mark === 'can'));

export function helpFor({ reading, language, otherwise, before }: Heard): Help | undefined {
  const { text, words, pieces, amounts, heard } = reading;
  const kinds = pieces.flatMap(({ named }) => named.map(({ kind }) => kind));
  const matters = mattersIn(text, languageOf(text, language), kinds);
  const isHowTo = matters.has('how');
  if (otherwise === 'sure' && !isHowTo) return;
  const isReadOut = heard.some(({ marks }) => marks.some((mark) => laidOut.has(mark))) && reading.times.length > 0;
  if (otherwise === 'figures' && isReadOut && !isHowTo) return;
  // "به رضا ۲ میلیون دادم" is to be written down, whatever else is said.
  const isTold = amounts.length > 0 && !isHowTo;
  if (otherwise === 'proposal' && isTold) return;
  const isOpen = otherwise === 'nothing';
  const isAsked = /[؟?]/.test(text) || asking.some((matter) => matters.has(matter));
  // "برف میاد، لاستیک عوض کردیم ۲۱ میلیون" tells of money, and asks for no weather.
  const isFitting = ({ page }: Help) =>
    isOpen && (isAsked || ((page.isCourtesy || page.isTalk) && !(isTold && page.isOther)));
  const best = (all: readonly Help[]) => {
    const fitting = words.length <= shortly || isOnlyPolite(reading) ? all : all.filter(({ page }) => !page.isCourtesy);
    return fitting.find(({ stars }) => stars > 0) ?? fitting.find(isFitting);
  };
  const isFollowing = before !== undefined && amounts.length === 0 && matters.size > 0;
  // "چک خودم نه، اونی که از مردم گرفتم" after what to do with one that bounced.
  const both = (said?: ReadonlySet<string>) =>
    best(findHelp(new Set([...matters, ...mattersIn(before ?? '', languageOf(before ?? '', language))]), said));
  if (isFollowing && isOpen && [...matters].every((matter) => saysNothing.has(matter))) return both();
  const found = best(findHelp(matters));
  const onwards = isFollowing && (!found || ofAnything.has(found.key)) ? both(matters) : undefined;
  if (onwards) return onwards;
  if (!found || (otherwise === 'gist' && found.score < clearly)) return;
  // "کلاس زبان رو دادیم یا یادمون رفته؟" is about that class, and no language of the app.
  const names = pieces.filter(({ from, to }) => to - from > 1);
  const beside = names.reduceRight((rest, { from, to }) => {
    const [start, end] = [words[from]!.from, words[to - 1]!.to];
    return rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end);
  }, text);
  const others = mattersIn(beside, languageOf(text, language), kinds);
  if (!isOpen && !findHelp(others).some(({ key }) => key === found.key)) return;
  const mayWantFigures = heard.some(({ marks }) => marks.some((mark) => ofFigures.has(mark)));
  const isWeak = !isOpen && (mayWantFigures || isTold) && found.score < much;
  const isCounted = matters.has('howMuch') && found.stars < surely;
  const isHelpAllTheSame =
    (isOpen || otherwise === 'question') && (isHowTo || (found.page.isOther && pieces.length === 0));
  return isWeak || (isCounted && !isHelpAllTheSame) ? undefined : found;
}

interface Told {
  readonly t: Texts;
  readonly language: AppLanguage;
  readonly now: number;
}

const marked = 'help: ';
export const helpIntent = ({ key }: Help): string => marked + key;
export const isHelp = (intent: string | null): boolean => intent?.startsWith(marked) === true;

const yes = /^(?:بله|Yes|نعم)[.،,]\s*/u;
/** "چطوری خروجی بگیرم؟" asks for no yes. */
const withoutYes = (text: string): string => text.replace(yes, '').replace(/^[a-z]/, (first) => first.toUpperCase());

/** @param isHow it was asked how, and not whether */
export function helpAnswer({ page: { text, guide } }: Help, { t, language, now }: Told, isHow = false): Answer {
  const topic = guide && guideTopics[guide];
  const dayOf = (day: Date) =>
    `${new Intl.DateTimeFormat(language, { weekday: 'long' }).format(day)} ${formatJalaliDateLong(day, language)}`;
  return {
    text: (isHow ? withoutYes(t(...text)) : t(...text))
      .replace('{today}', () => dayOf(startOfDay(now)))
      .replace('{tomorrow}', () => dayOf(startOfDay(now, 1))),
    ...(topic && { links: [{ title: t(...topic.title), route: `/app/guide/${guide}` }] }),
  };
}
