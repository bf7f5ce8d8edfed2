// "هفته پیش چی؟", "چند بار؟", "نه ۹۰۰ هزار تومن بود": a sentence that goes on with the last one. What it names takes the place of
// the same there; the rest stays.
import type { AppLanguage } from '#core/model/language.ts';
import { type Heard, isAccount, type Reading } from './reading.ts';
import { hourIn } from './words/clock.ts';
import { spelled } from './words/spelling.ts';
import { periodBefore, type SpokenTime } from './words/times.ts';

const asks = new Set(
  'sum count mean most least last next when who which where left ends share compare more less why trend list how worthIt profit enough'.split(
    ' ',
  ),
);
const rates = new Set(['aDay', 'aWeek', 'aMonth', 'aYear', 'byCategory', 'byMonth', 'byDay']);
/** "What about" asks for nothing new. */
const whatAbout = new Set(['list', 'how']);

const isOf =
  (kind: ReadonlySet<string>) =>
  ({ marks }: Heard) =>
    marks.some((mark) => kind.has(mark));
const [isAsk, isRate, isWhatAbout] = [isOf(asks), isOf(rates), isOf(whatAbout)];
/** A word with a meaning of its own, such as "خرج" or "قسط". */
const isTopic = (heard: Heard) => !isAsk(heard) && !isRate(heard);
/** "درآمد چطور؟" after what was spent: the other way that money goes. */
const isFlow = isOf(new Set(['spending', 'income']));

/** "کی باید بهش بدم؟": who or what that is was said before. */
const pointing = new Set(['بهش', 'ازش', 'باهاش', 'براش', 'بهشون', 'ازشون'].map(spelled));

const links = new Set(['و', 'and', 'پس', 'اما', 'ولی', 'what', 'how']);

/** Neither topic nor name, a bare name, or marked as going on. */
export function goesOn({ heard, pieces, times, amounts, words, counts, unknown }: Reading): boolean {
  // "ساعت ۱۰" goes on with a reminder.
  const hour = hourIn(words);
  const isHour = typeof hour === 'object' && words.every((_, at) => hour.said.has(at));
  if (isHour) return true;
  if (words.length === 0 || unknown.length > 0) return false;
  // "از حساب نرگس" names an account, and asks nothing of it.
  const isOfAccount = ({ marks }: Heard) => pieces.length > 0 && marks.includes('account');
  const hasTopic = heard.some((one) => isTopic(one) && !isOfAccount(one));
  if (!hasTopic && pieces.length === 0) return times.length + amounts.length + heard.length + counts.length > 0;
  const isBareName = !hasTopic && times.length === 0 && heard.every((one) => isWhatAbout(one) || isOfAccount(one));
  if (pieces.length === 0 && words.some(({ word }) => pointing.has(word))) return true;
  const isOtherFlow =
    heard.some(isFlow) && heard.some(isWhatAbout) && heard.every((one) => isFlow(one) || isWhatAbout(one));
  if (isOtherFlow && pieces.length + times.length === 0) return true;
  const isMarked = links.has(words[0]!.word) || pieces.some(({ to }) => words[to - 1]!.word.endsWith('ش'));
  return isBareName || (isMarked && !hasTopic);
}

type Placed = { readonly from: number; readonly to: number };

/** Both sentences as one text, what the second names in the place of what the first did. */
export function together(first: Reading, second: Reading, now: number, language: AppLanguage): Reading {
  const [shift, offset] = [first.words.length, first.text.length + 1];
  const later = <T extends Placed>(all: readonly T[]): readonly T[] =>
    all.map((one) => ({ ...one, from: one.from + shift, to: one.to + shift }));
  const instead = <T extends Placed>(old: readonly T[], fresh: readonly T[]) => (fresh.length > 0 ? later(fresh) : old);
  const moved = (word: Reading['words'][number]) => ({ ...word, from: word.from + offset, to: word.to + offset });
  const isOnlyAbout = second.heard.every(isWhatAbout) && second.pieces.length + second.times.length > 0;
  const isOtherFlow = second.heard.some(isFlow);
  const said = isOnlyAbout ? [] : second.heard.filter((heard) => !(isOtherFlow && isWhatAbout(heard)));
  const kept = first.heard.filter(
    (heard) =>
      !(isAsk(heard) && said.some(isAsk)) &&
      !(isRate(heard) && said.some(isRate)) &&
      !(isFlow(heard) && said.some(isFlow)),
  );
  const [earlier] = first.times;
  const times: readonly SpokenTime[] = second.times.map((time) =>
    time.before && earlier ? { ...time, period: periodBefore(earlier.period, time.before, now, language) } : time,
  );
  // An account takes the place of an account, and of nothing that was bought.
  const places = second.pieces.filter((piece) => isAccount(second, piece));
  const isOnlyPlace = second.pieces.length > 0 && places.length === second.pieces.length;
  const keptPieces = isOnlyPlace ? first.pieces.filter((piece) => !isAccount(first, piece)) : [];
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
    corrected: [...(first.corrected ?? []), ...old],
    further: second.pieces.length > 0 ? 0 : (first.further ?? 0) + (isFurther ? 1 : 0),
    words: [...first.words, ...second.words.map(moved)],
    heard: [...kept, ...later(said)],
    pieces: second.pieces.length > 0 ? [...keptPieces, ...later(second.pieces)] : first.pieces,
    times: instead(first.times, times),
    amounts: instead(first.amounts, second.amounts),
    counts: instead(first.counts, second.counts),
    isOfAccounts: first.isOfAccounts || second.isOfAccounts,
    // Whoever says a known name corrects the unknown one.
    unknown: second.pieces.length > 0 ? [] : [...first.unknown, ...second.unknown.map(moved)],
  };
}
