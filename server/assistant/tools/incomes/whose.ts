// Whose money it is: "حقوقم", "شوهرم", "درآمد خودم", "حقوق من و امیر". Who earns is known by the account that bears the name.
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import { heardAs, isLatin, soundsOf } from '../../words/consonants.ts';
import { formsOf } from '../../words/endings.ts';
import { isGivenName, isMansName } from '../../words/people.ts';
import { spelled, type Word, wordSet, wordsOf } from '../../words/spelling.ts';

/**
 * A person is known here only by a given name found in the names of accounts; the ids are those of
 * all accounts that bear it.
 */
export interface Earner {
  readonly name: string;
  readonly accounts: ReadonlySet<string>;
}

const wage = spelled('حقوق');
/** In Arabic "من" is "from". */
const mine = { fa: wordSet('من خودم بنده منه'), en: wordSet('my mine i'), ar: wordSet('أنا انا') };
/**
 * These words ask for everybody, so they name no single earner: meantBy gives an empty list for
 * them.
 */
const both = wordSet(
  'جفتمون جفت دومون دوتا دوتامون دوتایی هردو هردومون هر باهم هم رو سرجمع همه کل both together سوه سوا معا',
);
const husband = wordSet('شوهرم شوهر آقامون husband زوجي');
const wife = wordSet('خانمم زنم خانومم wife زوجتي مرتي');
/** "درآمد زن و شوهر" */
const couple = /(?<!\p{L})زن و شوهر(?!\p{L})/u;
const ofCouple = wordSet('زن شوهر');
const spouse = wordSet('همسرم همسر spouse');

/** "راتبي", "حقوقم", and "حقوقمون" of all. */
const ofMine = /^(?!.*م[وا]ن).*(?:م|مو|مه)$|^(?:راتبي|معاشي)$/u;
/** "حقوق آذرمو", "حقوق این ماهم" */
const monthOfMine = /[هرندیتل]مو?$/u;
/** "چقدر حقوق گرفتم", and not "گرفتیم" */
const deedOfMine = /^(?:گرفته?|می[\u200c ]?گیر)(?:م|\u200c?ام)$/u;

/**
 * Tries each form of the word, so that one with an ending is still taken for the wage.
 */
export const isWage = ({ word }: Word): boolean => formsOf(word).some((form) => sameWord(form) === wage);

const earnersOf = ({ recordsOf }: Basis): readonly Earner[] => {
  // An account that bears two given names counts for both people.
  const named = recordsOf('hesab-banki', HesabBanki).flatMap(({ id, name }) =>
    wordsOf(name).flatMap(({ word }) => (isGivenName(word) ? [{ id, name: word }] : [])),
  );
  // Two accounts of the same name make one earner with two ids.
  return [...Map.groupBy(named, ({ name }) => name)].map(([name, all]) => ({
    name,
    accounts: new Set(all.map(({ id }) => id)),
  }));
};

/**
 * Spelling comes first, then how the word is heard. Sounds are compared only for a Latin word that
 * is itself a given name, so ordinary English words do not turn into people.
 */
const isCalled = (word: string, { name }: Earner): boolean =>
  word === name ||
  // "حقوق امیره"
  word === `${name}ه` ||
  heardAs(word) === heardAs(name) ||
  (isLatin(word) && isGivenName(word) && soundsOf(word) === soundsOf(name));

export interface Whose {
  /** Empty for the household. */
  readonly earners: readonly Earner[];
  /** The words that tell it. */
  readonly words: ReadonlySet<Word>;
}

/**
 * Gives each word the earners it may mean, drops those denied or corrected, and joins the rest
 * without repeating anybody.
 */
export function whoseIn({ reading, basis, speaker }: Question): Whose {
  const { words, times, text, corrected = [], laterAt = 0, addedAt } = reading;
  const all = earnersOf(basis);
  const me = all.find((one) => isCalled(spelled(speaker), one));
  const others = all.filter((one) => one !== me);
  // Beside the own name "من" is somebody else.
  const myself = !me ? [] : words.some(({ word }) => isCalled(word, me)) ? others : [me];
  const isOfWage = words.some(isWage);
  const isOfCouple = couple.test(text);
  const isOfWork = isOfWage || reading.heard.some(({ marks }) => marks.includes('benefit'));
  // A wage ending or a verb counts only beside the right words: "گرفتم" needs a wage in the
  // question. The ending of "ماهم" counts only on the last word of a time, as times hold the index
  // after their end.
  const isMine = (word: Word) =>
    mine[reading.language].has(word.word) ||
    (isWage(word) && ofMine.test(word.word)) ||
    (isOfWage && deedOfMine.test(text.slice(word.from, word.to))) ||
    (isOfWork && monthOfMine.test(word.word) && times.some(({ to }) => words[to - 1] === word));
  // An empty list and undefined differ: empty is a word that belongs to the question but picks
  // nobody, undefined is a word that says nothing about whose it is. Names are tried first, so an
  // earner's name wins over any other sense.
  const meantBy = (word: Word): readonly Earner[] | undefined => {
    const named = all.find((one) => isCalled(word.word, one));
    if (named) return [named];
    if (isMine(word)) return myself;
    if (isOfCouple && ofCouple.has(word.word)) return all;
    if (husband.has(word.word)) return all.filter(({ name }) => isMansName(name));
    if (wife.has(word.word)) return all.filter(({ name }) => !isMansName(name));
    return spouse.has(word.word) ? others : both.has(word.word) ? [] : undefined;
  };
  const said = words.flatMap((word, at) => {
    const earners = meantBy(word);
    return earners ? [{ word, at, earners }] : [];
  });
  // "نه امیر", and whom another sentence took the place of.
  const isMeant = ({ at }: { readonly at: number }) =>
    words[at - 1]?.word !== 'نه' && !corrected.some(({ from, to }) => at >= from && at < to);
  const meant = said.filter((one) => one.earners.length > 0 && isMeant(one));
  // Names from laterAt on replace the earlier ones, unless something was added to the question or
  // the later part names nobody; then all of them count.
  const later = meant.filter(({ at }) => at >= laterAt);
  const last = later.length > 0 && addedAt === undefined ? later : meant;
  // Taken from all that was said, even denied names and words for everybody, so a caller can tell
  // these words as understood.
  return {
    earners: [...new Set(last.flatMap(({ earners }) => earners))],
    words: new Set(said.map(({ word }) => word)),
  };
}
