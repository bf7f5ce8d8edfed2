// "هر ماه ۲ تومن بزار برا کلاس شنای پارسا تا خرداد ۱۰ تومن بشه": money is to be put aside for something new.
import { addJalaliMonths, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Reading } from '../../reading.ts';
import { isBrokenOpen } from '../../refund.ts';
import { isAskedIn } from '../../words/asking.ts';
import { isGivenName, isRelative } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { spelled, type Word, wordsOf } from '../../words/spelling.ts';
import type { SpokenTime } from '../../words/times.ts';
import { deedOf } from '../../words/verbs.ts';
import { halfDay } from '../proposing.ts';
import { nameIn } from './called.ts';
import { isAllowance } from './caps.ts';
import { type Clause, clausesOf } from './clauses.ts';
import { type Figure, figuresIn } from './figures.ts';
import { quotedIn } from './quoted.ts';

const listed = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/).map(spelled));

const targets = listed('هدف هدفی تارگت تارگتی قلک قلکی goal target');
const links = listed('برای برا واسه واس بابت نام اسم اسمش اسمشو نامش عنوان for called ل');
const until = listed('تا قبل until till by before حتى');
const stops = listed(`
  که خودم خودمون باید باشه کنار هر ماهی ماهیانه ماهانه هفتهای رو را میخوام میخوایم میخواهم میخواهیم لازم با به مبلغ از یه یک بذار بزار و a an the of with in each every month
  per i we my our it`);
/** "برای یه فرش", "for a new sofa" */
const openings = listed('یه یک خرید a an the my our some');
/** "خرید" is no deed there, and neither is "عوض کردن". */
const isStopped = (word: string, isName: boolean): boolean => {
  const deed = isName ? undefined : deedOf(word);
  const isNoun = word === 'خرید' || (deed?.tense === 'then' && deed.who === 'they');
  return (deed !== undefined && !isNoun) || until.has(word) || stops.has(word) || targets.has(word);
};

const abroad = /\b(?:save|saving|put (?:aside|away)|set aside)\b|(?:^|\s)[أن]?(?:وفر|ادخر|دخر|جمع|حوش)(?=\s)/iu;
/** Spoken of what is to be put aside: "کنار بذارم", "پس‌انداز کنیم", "جمع کنم", and "بزار" where it comes every month. */
function putsAside({ text, words }: Reading, isMonthly: boolean): boolean {
  if (abroad.test(text)) return true;
  return words.some(({ word }, at) => {
    const deed = deedOf(word);
    if (!deed || deed.isNot || deed.tense === 'then') return false;
    const beside = [at - 2, at - 1, at + 1].map((index) => words[index]?.word ?? '');
    if (deed.verb === 'گذاشت') return isMonthly || beside.includes('کنار');
    return deed.verb === 'کرد' && beside.some((one) => /^(?:پسانداز|انداز|جمع|ذخیره)$/.test(one));
  });
}

/** How often so much is put aside, and in how many days it comes again. */
const paces: readonly (readonly [said: ReadonlySet<string>, days: number])[] = [
  [listed('ماهی ماهیانه ماهانه ماه month monthly'), 30],
  [listed('هفتهای هفتگی هفته week weekly'), 7],
];

function paceOf({ words }: Reading, { from, to }: Figure): number | undefined {
  // "ماهی ۲ تومن", "هر ماه ۲ تومن", "۲ تومن در ماه", "2 million a month"
  const [each, own] = [words[from - 2]?.word ?? '', words[from - 1]?.word ?? ''];
  const [after, last] = [words[to]?.word ?? '', words[to + 1]?.word ?? ''];
  // "هر پنجشنبه ۳۰۰ تومن"
  if (each === 'هر' && /شنبه$|^جمعه$/.test(own)) return 7;
  return paces.find(
    ([said]) =>
      (said.has(own) && (each === 'هر' || !/^(?:ماه|هفته)$/.test(own))) ||
      (said.has(last) && /^(?:در|تو|هر|a|per|each|every)$/.test(after)) ||
      after === 'monthly',
  )?.[1];
}

export interface SavingUp {
  readonly title: string;
  /** The words that say what for. */
  readonly purpose: readonly string[];
  readonly whole: Figure | undefined;
  readonly part: Figure | undefined;
  /** Of the part. */
  readonly days: number;
  readonly due: Date | undefined;
}

const putBy = /^(?:جمع|کنار|ذخیره|پسانداز|پس)$/;
const isVerb = ({ word }: Word) => deedOf(word) !== undefined;

/** "فرش نو", "عوض کردن ماشین", "خرید شب عید", as it was typed. */
function purposeIn({ text, words, times, amounts, counts, unknown, pieces }: Reading) {
  // "دندون" is no verb.
  const isName = (at: number) => unknown.includes(words[at]!) || pieces.some(({ from, to }) => at >= from && at < to);
  const isFigure = (at: number) => [...amounts, ...counts].some(({ from, to }) => at >= from && at < to);
  const isUntil = ({ from }: SpokenTime) => until.has(words[from]!.word) || until.has(words[from - 1]?.word ?? '');
  const isDue = (at: number) => times.some((time) => isUntil(time) && at >= time.from && at < time.to);
  // "برای دوچرخه پول جمع کنم"
  const isPutBy = (at: number) =>
    putBy.test(words[words[at]!.word === 'پول' ? at + 1 : at]?.word ?? '') && words.slice(at).some(isVerb);
  for (const [link] of words.entries()) {
    if (!links.has(words[link]!.word)) continue;
    let from = link + 1;
    while (openings.has(words[from]?.word ?? '') && words[from + 1] && words[from]!.word !== 'خرید') from++;
    let to = from;
    const isCut = (at: number) => at > from && /[،,؛.»]/.test(text.slice(words[at - 1]!.to, words[at]!.from));
    const isEnd = (at: number) =>
      isFigure(at) || isDue(at) || isCut(at) || isPutBy(at) || isStopped(words[at]!.word, isName(at));
    while (to < words.length && !isEnd(to)) to++;
    if (to === from) continue;
    const typed = (first: number, end: number) => text.slice(words[first]!.from, words[end - 1]!.to);
    const { word } = words[from]!;
    // "برای پارسا دوچرخه"
    const isOwner = to > from + 1 && (isGivenName(word) || isRelative(word));
    const title = isOwner ? `${typed(from + 1, to)} ${typed(from, from + 1)}` : typed(from, to);
    return { title, purpose: words.slice(from, to).map((one) => one.word), used: { from, to } };
  }
}

/** "تا عید یه هدفون میخوام، ۷ تومن بذار کنار": what is to be bought, where nothing stands behind a "for". */
function wishIn(reading: Reading) {
  const isBought = ({ deed }: Clause) =>
    deed?.tense === 'wish' && deed.who === 'me' && !/^(?:گذاشت|کرد)$/.test(deed.verb);
  const title = clausesOf(reading)
    .toSorted((a, b) => Number(isBought(b)) - Number(isBought(a)))
    .map((clause) => nameIn(reading, clause))
    .find(Boolean)
    ?.replace(/\s(?:نزدیکه|نزدیک است|نزدیک شده|تو راهه|داره میاد)$/u, '');
  return title && { title, purpose: wordsOf(title).map(({ word }) => word), used: { from: 0, to: 0 } };
}

/** "تا تابستون": the one to come, where the last is over. */
function nextOf({ ahead, to }: Period, now: number): { readonly to: Date } | undefined {
  if (ahead || +to > now) return ahead ?? { to };
  const next = addJalaliMonths(to, 12);
  return +next > now ? { to: next } : undefined;
}

const nowruz = /^(?:عید|نوروز)$/;

/** Undefined where nothing new is to be saved for. */
export function savingUpIn(reading: Reading, now: number): SavingUp | undefined {
  const { text, words, times, heard } = reading;
  // "برای مبل چند ماه باید پس‌انداز کنیم، ۶۰ تومنه"
  if (/(?<!\p{L})چند (?:ماه|سال|وقت)(?!\p{L})/u.test(text)) return;
  if (isAskedIn(text) || heard.some(({ marks }) => marks.includes('how') || marks.includes('can'))) return;
  if (isAllowance(reading) || isBrokenOpen(text)) return;
  const figures = figuresIn(reading, { from: 0, to: words.length });
  const parts = figures.filter((figure) => paceOf(reading, figure) !== undefined);
  const wholes = figures.filter((figure) => !parts.includes(figure));
  if (figures.length === 0 || parts.length > 1 || wholes.length > 1) return;
  const isTarget = words.some(({ word }) => targets.has(word));
  const purposeSaid = purposeIn(reading);
  if (!isTarget && !putsAside(reading, parts.length > 0 && purposeSaid !== undefined)) return;
  const quoted = isTarget ? quotedIn(reading) : undefined;
  const named = quoted && {
    ...{ title: quoted.said, used: quoted },
    purpose: words.slice(quoted.from, quoted.to).map(({ word }) => word),
  };
  const found = named ?? purposeSaid ?? wishIn(reading);
  if (!found) return;
  const { used, ...purpose } = found;
  const isPace = ({ from }: SpokenTime) => words[from - 1]?.word === 'هر';
  const others = times.filter((time) => (time.from >= used.to || time.from < used.from) && !isPace(time));
  // "تا آخر تابستون"
  const isUntil = ({ from }: SpokenTime) => [from, from - 1, from - 2].some((at) => until.has(words[at]?.word ?? ''));
  const ahead = others.find(isUntil) ?? others.find(({ period }) => +(period.ahead ?? period).from > now);
  const period = ahead && nextOf(ahead.period, now);
  // "تا عید" is before it.
  const isFeast = ahead && words.slice(ahead.from, ahead.to).some(({ word }) => nowruz.test(word));
  // "قبل از تابستون": the last one began so long ago.
  const isBefore = ahead && words[ahead.from - 1]?.word === 'قبل' && +ahead.period.from <= now;
  const begins = isBefore ? addJalaliMonths(ahead.period.from, 12) : period?.to;
  const end = isFeast ? jalaliToDate(toJalali(now).year + 1, 1) : begins;
  return {
    ...purpose,
    ...{ whole: wholes[0], part: parts[0], days: parts[0] ? paceOf(reading, parts[0])! : 0 },
    due: end && new Date(+end - halfDay),
  };
}
