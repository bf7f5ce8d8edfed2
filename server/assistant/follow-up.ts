// "هفته پیش چی؟", "چند بار؟", "نه ۹۰۰ هزار تومن بود": a sentence that goes on with the last one. What it names takes the place of
// the same there; the rest stays.
import type { AppLanguage } from '#core/model/language.ts';
import { type Heard, isAccount, type Reading } from './reading.ts';
import { hourIn } from './words/clock.ts';
import { millionAnd } from './words/millions.ts';
import { spelled } from './words/spelling.ts';
import { periodBefore, type SpokenTime } from './words/times.ts';

const asks = new Set(
  'sum count mean most least last next when who which where left ends share compare more less why trend list how worthIt profit enough'.split(
    ' ',
  ),
);
const rates = new Set(['aDay', 'aWeek', 'aMonth', 'aYear', 'byCategory', 'byMonth', 'byDay']);
/** "بدون اجاره چی؟" */
const limits = new Set(['without', 'above', 'below', 'or']);
/** "بذارش برای دیروز" and "لا، مليونين" change what was said before. */
const changes = new Set(['set', 'edit', 'do']);
/** "اسنپ نبود، مترو بود" */
const wasNot = (words: Reading['words'], { from }: Heard) => words[from]?.word === 'نبود';
const isNo = ({ marks, from }: Heard) => from === 0 && marks.includes('not');
const told = new Set(['bought', 'paid', 'got', 'account', 'savings', 'issued', 'came']);
/** "خریدم" tells, "خریدهام" names what was bought. */
const isVerb = /[^ا]م(?:ش|شو|شون)?$|^(?:رفت|شد|ریخت|ریختن|اومد|داد|زد)$/;
/** "کی باید بدم؟" and "چند بار رفتیم؟" speak of whatever was spoken of. */
const whenDue = new Set(['when', 'count', 'must', 'dues', 'last', 'paid', 'bought']);
/** "What about" asks for nothing new. */
const whatAbout = new Set(['list', 'how']);

const isOf =
  (kind: ReadonlySet<string>) =>
  ({ marks }: Heard) =>
    marks.some((mark) => kind.has(mark));
const [isAsk, isRate, isWhatAbout] = [isOf(asks), isOf(rates), isOf(whatAbout)];
const [isLimit, isChange] = [isOf(limits), isOf(changes)];
/** What is left is no figure of a month. */
const isRest = isOf(new Set(['left', 'ends', 'when']));
/** "چقدره؟" after the next cheque asks for that one. */
const [isPick, isSum] = [isOf(new Set(['next', 'last'])), isOf(new Set(['sum']))];
/** A word with a meaning of its own, such as "خرج" or "قسط". */
const isTopic = (heard: Heard) => !isAsk(heard) && !isRate(heard) && !isLimit(heard);
/** "درآمد چطور؟" after what was spent: the other way that money goes. */
const isFlow = isOf(new Set(['spending', 'income']));

/** "کی باید بهش بدم؟": who or what that is was said before. */
const pointing = new Set(['بهش', 'ازش', 'باهاش', 'براش', 'بهشون', 'ازشون'].map(spelled));

const reasons = new Set(['بابت', 'برای', 'واسه', 'برا', 'for', 'مقابل'].map(spelled));
const days = new Set(['تاریخش', 'روزش', 'تاریخ'].map(spelled));
/** "تاریخش سه‌شنبه بود" tells the day and asks for none. */
const isDated = ({ words, times, pieces, unknown, text }: Reading) =>
  days.has(words[0]?.word ?? '') && times.length > 0 && pieces.length + unknown.length === 0 && !/[؟?]/.test(text);

/** "دیروز خریدم", "با کارت امیر دادم": no question, and nothing to write down, unless it was proposed just before. */
export const mayAdjust = (reading: Reading): boolean => {
  const { text, words, heard, pieces, times, amounts, counts, unknown } = reading;
  // "ریخت به حساب نرگس"
  const isToAccount = heard[0]?.from === 0 && heard[0].marks.includes('came') && pieces.length > 0;
  const isTold =
    (isToAccount || isVerb.test(words.at(-1)?.word ?? '')) &&
    heard.length > 0 &&
    heard.every(isOf(told)) &&
    !/[؟?]/.test(text);
  const isNew =
    amounts.length + counts.length + unknown.length > 0 || pieces.some((piece) => !isAccount(reading, piece));
  if (isTold && !isNew && times.length + pieces.length > 0) return true;
  // "بابت تعمیر پکیج", "تاریخش سه‌شنبه بود"
  const isReason = reasons.has(words[0]?.word ?? '') && heard.length + times.length + amounts.length === 0;
  return isReason || isDated(reading);
};

const links = new Set(['و', 'and', 'پس', 'اما', 'ولی', 'what', 'how']);

/** Neither topic nor name, a bare name, or marked as going on. */
export function goesOn({ heard, pieces, times, amounts, words, counts, unknown }: Reading): boolean {
  // "ساعت ۱۰" goes on with a reminder.
  const hour = hourIn(words);
  const isHour = typeof hour === 'object' && words.every((_, at) => hour.said.has(at));
  if (isHour) return true;
  if (words.length === 0 || unknown.length > 0) return false;
  // "نه چهارصد و هشتاد گرفت", but not nine millions.
  const figures = [...amounts, ...counts];
  const isDenial = words[0]!.word === 'نه' && figures.length > 0 && figures.every(({ from }) => from > 0);
  if (isDenial && pieces.length === 0) return true;
  // "از حساب نرگس" names an account, and asks nothing of it.
  const isOfAccount = ({ marks }: Heard) => pieces.length > 0 && marks.includes('account');
  const isMoved = pieces.length === 0 && times.length + amounts.length > 0;
  const hasTopic = heard.some(
    (one) =>
      isTopic(one) &&
      !isOfAccount(one) &&
      !(isMoved && isChange(one)) &&
      !(isNo(one) && amounts.length > 0) &&
      !wasNot(words, one),
  );
  const isWhenDue = heard.some(isOf(new Set(['when', 'count']))) && heard.every(isOf(whenDue));
  if (isWhenDue && pieces.length + times.length + amounts.length === 0) return true;
  if (!hasTopic && pieces.length === 0) return times.length + amounts.length + heard.length + counts.length > 0;
  const isBareName =
    !hasTopic &&
    times.length === 0 &&
    heard.every((one) => isWhatAbout(one) || isLimit(one) || isOfAccount(one) || wasNot(words, one));
  if (pieces.length === 0 && words.some(({ word }) => pointing.has(word))) return true;
  const isOtherFlow =
    heard.some(isFlow) && heard.some(isWhatAbout) && heard.every((one) => isFlow(one) || isWhatAbout(one));
  if (isOtherFlow && pieces.length + times.length === 0) return true;
  // "خرج چقدر بود؟" after what was earned last year; "چقدر خرج کردم" asks anew.
  const [flow, ...others] = heard;
  const isNamedFlow = flow !== undefined && flow.from === 0 && flow.to === 1 && isFlow(flow) && others.length > 0;
  if (isNamedFlow && others.every(isSum) && pieces.length + times.length + amounts.length === 0) return true;
  const isMarked = links.has(words[0]!.word) || pieces.some(({ to }) => words[to - 1]!.word.endsWith('ش'));
  return isBareName || (isMarked && !hasTopic);
}

const sides = new Set(['از', 'به', 'from', 'to', 'من', 'إلى'].map(spelled));

type Placed = { readonly from: number; readonly to: number };

/** In rials: one toman, a thousand and a million of them. */
const usualScales = [10, 10_000, 10_000_000];

/** "نه، سیصد و پنجاه بود" after 300 thousand speaks of thousands, too. */
function inSameScale(first: Reading, second: Reading): Reading {
  const { counts, amounts, words } = second;
  const [before] = first.amounts;
  const isBare = counts.length > 0 && counts.every(({ unit, value }) => unit === '' && value > 0);
  if (!isBare || amounts.length > 0 || !before?.rials || first.amounts.length > 1 || first.counts.length > 0)
    return second;
  const amountOf = (rials: number, { from, to }: Placed) => ({ rials, unclear: [], behind: undefined, from, to });
  const millions = millionAnd(counts, words);
  if (millions) return { ...second, counts: [], amounts: [amountOf(millions, counts.at(-1)!)] };
  const distance = (rials: number) => Math.abs(Math.log(rials / before.rials!));
  const meant = counts.map((count) => {
    const [rials] = usualScales.map((scale) => count.value * scale).sort((a, b) => distance(a) - distance(b));
    return amountOf(rials!, count);
  });
  return { ...second, counts: [], amounts: meant };
}

/** Both sentences as one text, what the second names in the place of what the first did. */
export function together(first: Reading, next: Reading, now: number, language: AppLanguage): Reading {
  const second = inSameScale(first, next);
  const [shift, offset] = [first.words.length, first.text.length + 1];
  const later = <T extends Placed>(all: readonly T[]): readonly T[] =>
    all.map((one) => ({ ...one, from: one.from + shift, to: one.to + shift }));
  const instead = <T extends Placed>(old: readonly T[], fresh: readonly T[]) => (fresh.length > 0 ? later(fresh) : old);
  const moved = (word: Reading['words'][number]) => ({ ...word, from: word.from + offset, to: word.to + offset });
  const isOnlyAbout = second.heard.every(isWhatAbout) && second.pieces.length + second.times.length > 0;
  const isOtherFlow = second.heard.some(isFlow);
  const isLimited = second.heard.some(isLimit);
  const isAside = (heard: Heard) =>
    ((isOtherFlow || isLimited) && isWhatAbout(heard)) || isChange(heard) || isNo(heard) || wasNot(second.words, heard);
  const said = isOnlyAbout || isDated(second) ? [] : second.heard.filter((heard) => !isAside(heard));
  const kept = first.heard.filter(
    (heard) =>
      !(isAsk(heard) && said.some(isAsk) && !(isPick(heard) && said.every(isSum))) &&
      !(isRate(heard) && said.some((one) => isRate(one) || isRest(one))) &&
      !(isFlow(heard) && said.some(isFlow)),
  );
  const [earlier] = first.times;
  // "دیروز بود نه امروز" says what it was not, too.
  const isNoAt = (at: number) => at > 0 && second.words[at]?.word === 'نه';
  const isCut = (at: number) =>
    /[،,]/.test(second.text.slice(second.words[at]?.to ?? 0, second.words[at + 1]?.from ?? second.text.length));
  const isDenied = ({ from, to }: Placed) =>
    (isNoAt(from - 1) && !isCut(from - 1) && second.words[to]?.word !== 'بود') ||
    (isNoAt(to) && isCut(to)) ||
    second.words[to]?.word === 'نبود';
  const meant = <T extends Placed>(all: readonly T[]) => (all.length > 1 ? all.filter((one) => !isDenied(one)) : all);
  const denied = [
    ...[...second.times, ...second.amounts, ...second.pieces].filter(isDenied),
    ...second.heard.filter((heard) => wasNot(second.words, heard)),
  ];
  const times: readonly SpokenTime[] = meant(second.times).map((time) =>
    time.before && earlier ? { ...time, period: periodBefore(earlier.period, time.before, now, language) } : time,
  );
  // An account takes the place of an account, and of nothing that was bought.
  const places = second.pieces.filter((piece) => isAccount(second, piece));
  const isOnlyPlace = second.pieces.length > 0 && places.length === second.pieces.length;
  // "از کارت نرگس" takes the place of the account from which it went, and not of the one to which.
  const sideOf = ({ words }: Reading, { from }: Reading['pieces'][number]) =>
    [1, 2].map((back) => words[from - back]?.word ?? '').find((word) => sides.has(word));
  const ends = first.pieces.filter((piece) => isAccount(first, piece));
  const otherEnds =
    ends.length > 1 && places.length === 1
      ? ends.filter((piece) => sideOf(first, piece) !== sideOf(second, places[0]!))
      : [];
  // "بدون اجاره" leaves out a part of what was asked about.
  const isWithout = isOf(new Set(['without']));
  const isPart = second.heard.some(isWithout) && !first.heard.some(isWithout);
  const keptPieces = isPart
    ? first.pieces
    : isOnlyPlace
      ? first.pieces.filter((piece) => !isAccount(first, piece) || otherEnds.includes(piece))
      : [];
  const isNext = ({ marks }: Heard) => marks.includes('next');
  const isFurther = first.heard.some(isNext) && second.heard.some(isNext);
  const old = [
    ...(second.pieces.length > 0 ? first.pieces.filter((piece) => !keptPieces.includes(piece)) : []),
    ...(second.times.length > 0 ? first.times : []),
    ...(second.amounts.length > 0 ? first.amounts : []),
    ...(second.counts.length > 0 ? first.counts : []),
  ];
  return {
    text: `${first.text} ${second.text}`,
    corrected: [...(first.corrected ?? []), ...old, ...later(denied)],
    further: second.pieces.length > 0 ? 0 : (first.further ?? 0) + (isFurther ? 1 : 0),
    words: [...first.words, ...second.words.map(moved)],
    heard: [...kept, ...later(said)],
    pieces: second.pieces.length > 0 ? [...keptPieces, ...later(meant(second.pieces))] : first.pieces,
    times: instead(first.times, times),
    amounts: instead(first.amounts, meant(second.amounts)),
    counts: instead(first.counts, second.counts),
    isOfAccounts: first.isOfAccounts || second.isOfAccounts,
    // Whoever says a known name corrects the unknown one.
    unknown: second.pieces.length > 0 ? [] : [...first.unknown, ...second.unknown.map(moved)],
  };
}
