// "با سکه‌ها چی؟", "بدون پس‌انداز و دلار": what the last answer added up, with more or less in it.
import type { Piece } from '../household.ts';
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { listed } from '../tool.ts';
import { once, type Part, partsOwned } from '../tools/things/without.ts';
import { amountsIn } from '../words/amounts.ts';
import { wordSet, wordsOf } from '../words/spelling.ts';
import { firstSum } from './told.ts';

const openings = wordSet('خب خوب حالا و پس اگه اگر ok and what about if');
/**
 * These count only as the opening word, while those of `also` count anywhere in the sentence.
 */
const withWords = wordSet('با باضافه بعلاوه به‌علاوه with plus مع');
const also = wordSet('هم نیز اضافه also too plus add أيضا أضف');
const onto = wordSet('روش بهش توش');
const only = wordSet('فقط تنها only just فقط');
/** "دلار رو حساب نکن" */
const leftOut =
  /(?<!\p{L})(?:حساب|لحاظ|جمع|منظور) ?ن(?:کن|کنید|کنیم|شه|شود)(?!\p{L})|\sنه[.!\s]*$|(?<!\p{L})(?:don['’]?t count|leave out)(?!\p{L})/iu;
/** Beside the names they say no more than "what about". */
const plain = new Set(
  'list how without omit do set sum total all account savings own balance not may price worth assets if record wants'.split(
    ' ',
  ),
);

/** "سکه‌ها" are those of all kinds. */
const idsOf = ({ named, parts }: Piece): readonly string[] => {
  const isKind = named.some(({ kind }) => kind === 'asset');
  // A piece without names stands for all its parts. A named asset brings in every other asset part
  // of the piece; names of other kinds stand alone.
  const all = named.length === 0 ? parts : [...named, ...parts.filter(({ kind }) => isKind && kind === 'asset')];
  return all.map(({ id }) => id);
};

const sumOf = (parts: readonly Part[]) => parts.reduce((sum, { rials }) => sum + rials, 0);

const worthOf = /می\u200cارزد|\bworth\b/u;
/**
 * The bracketed note of what an answer left out. countedIn cuts it away, since the names in it are
 * not in the sum; withThese looks for names inside it.
 */
const leftOutOf = /\((?:بدون|without|من دون|بدون احتساب) [^)]*\)/u;

/** What the last answer counted, by name; undefined where its sum is made of something else. */
function countedIn(text: string, all: readonly Part[], homeRials: number): readonly Part[] | undefined {
  // "روی هم … (بدون «زمین دماوند»)"
  const within = text.replace(leftOutOf, '');
  const counted = once(all.filter(({ name, rials }) => name && rials !== 0 && within.includes(name)));
  const told = amountsIn(wordsOf(text), homeRials).map(({ rials }) => rials ?? 0);
  const sum = sumOf(counted);
  // The parts are believed only if some told sum lies within ten units of home money of theirs,
  // which lets rounding through. With homeRials 10 and parts of 7,000,000 rials, a told 7,000,050
  // passes and 7,000,100 does not. Where no name was found the sum is 0, and that never passes.
  return told.some((rials) => Math.abs(rials - sum) < homeRials * 10) && sum > 0 ? counted : undefined;
}

/** "با زمین" after all that is owned "(بدون «زمین دماوند»)", "با سکه‌ها سرجمع؟" after what 31 grams of gold are worth */
function withThese(talk: Talk, told: string, named: readonly Part[], last: Spoken): Outcome | undefined {
  const [without = ''] = leftOutOf.exec(told) ?? [];
  const sum = firstSum(talk, givenAt(talk));
  // After a worth, none of the named things may stand in the answer, or it would be added a second
  // time.
  const isOther = worthOf.test(told) && named.every(({ name }) => !told.includes(name));
  if (!sum || !(isOther || named.every(({ name }) => without.includes(name)))) return;
  const { t, money } = talk.listener.basis;
  // The told sum is taken as it stands and the named parts are put on top: 300,000,000 rials and
  // coins of 50,000,000 make 350,000,000.
  const total = money.ofRials(sum + sumOf(named));
  const names = named.map(({ name }) => `«${name}»`).join(t('، ', ', ', '، '));
  const text = t(`با ${names} روی هم ${total}.`, `${total} altogether with ${names}.`, `${total} إجمالًا مع ${names}.`);
  return goingOnWith(last, 'holding', { text }, 'list_assets');
}

/**
 * Works from the text of the last answer: the parts it counted are found again by name, changed by
 * what is named now, and added up anew from their own worth.
 */
export function otherSum(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { basis, hearing } = talk.listener;
  const { text, words, pieces, heard, times, amounts, counts, unknown } = reading;
  // "طلا هم روش"
  const isOther = unknown.some(({ word }) => !onto.has(word));
  // A word that was not understood, or a time, amount or count, means that more is asked than
  // another choice of parts.
  if (isOther || times.length + amounts.length + counts.length > 0) return;
  const isSaid = (...marks: readonly string[]) => heard.some((one) => marks.some((mark) => one.marks.includes(mark)));
  // Each thing heard needs at least one plain mark; a single one without sends the sentence away.
  if (!heard.every(({ marks }) => marks.some((mark) => plain.has(mark)))) return;
  const opening = words.find(({ word }) => !openings.has(word))?.word ?? '';
  const isLess = isSaid('without', 'omit') || leftOut.test(text);
  const isOnly = only.has(opening);
  const isMore = withWords.has(opening) || words.some(({ word }) => also.has(word));
  if (!isLess && !isOnly && !isMore) return;
  // The pieces of the last question come along, because the parts it counted have to be found
  // again in `all`.
  const assets = [...last.reading.pieces, ...pieces].flatMap(idsOf);
  const all = partsOwned(basis, assets);
  const isOf = (piece: Piece, { ids }: Part) => idsOf(piece).some((id) => ids.includes(id));
  // Savings may be spoken of without any piece, so they are also known by their mark.
  const isNamed = (part: Part) =>
    pieces.some((piece) => isOf(piece, part)) || (isSaid('savings') && part.marks.includes('savings'));
  const named = all.filter((part) => part.rials !== 0 && isNamed(part));
  // A piece that fits no part at all ends it, instead of giving a sum that silently lacks it. A
  // part worth nothing still satisfies this check, as it stays in `all`.
  if (named.length === 0 || pieces.some((piece) => !all.some((part) => isOf(piece, part)))) return;
  const told = givenAt(talk)?.answer?.text ?? '';
  const counted = countedIn(told, all, hearing.homeRials);
  // Without the counted parts there is nothing to take away from; only adding to the told sum
  // remains possible.
  if (!counted) return isMore ? withThese(talk, told, named, last) : undefined;
  // "Only" goes before leaving out, and leaving out before adding. If gold and dollars were
  // counted and dollars and coins are named, "only" gives dollars and coins, leaving out gives
  // gold, and adding gives all three.
  const parts = isOnly
    ? named
    : isLess
      ? counted.filter((part) => !named.includes(part))
      : once(all.filter((part) => counted.includes(part) || named.includes(part)));
  const { t, money } = basis;
  const total = money.ofRials(sumOf(parts));
  const lines = parts
    .toSorted((a, b) => b.rials - a.rials)
    .map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
  const answer = {
    text: [t(`روی هم ${total}.`, `${total} altogether.`, `${total} إجمالًا.`), listed(lines)].join('\n\n'),
    links: [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }],
  };
  return goingOnWith(last, 'holding', answer, 'list_assets');
}
