// The words of an English sentence, with slips of the finger put right: "groceires", "salry", "teh".
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isSlipOf } from '../likeness.ts';
import { isMoneyWord } from '../words/amounts.ts';
import { type Word, wordsOf } from '../words/spelling.ts';
import { isOfTime } from '../words/times.ts';
import { englishLexicon, wordSays } from './read.ts';
import { sameWord } from './same-words.ts';
import { isEnglishThing, isTalk } from './talk/index.ts';

/** Too short to tell from others, but nobody means anything else by them. */
const usual: ReadonlyMap<string, string> = new Map(
  'teh:the hte:the moth:month mnth:month mcuh:much muhc:much hwo:how wich:which waht:what whta:what ahve:have adn:and fo:of ot:to yuo:you spedn:spend spnet:spent tihs:this lsat:last taht:that'
    .split(' ')
    .map((pair) => pair.split(':') as [string, string]),
);

const [leastMissing, leastOther] = [5, 7];

/** A letter too few or too many is seen in shorter words than another letter: a "wager" is no "wages". */
function isMistyped(word: string, meant: string): boolean {
  // "Asset" is one of the "assets".
  if (word.startsWith(meant) || meant.startsWith(word)) return false;
  const least = Math.min(word.length, meant.length);
  const isSwapped = word.length === meant.length && [...word].sort().join('') === [...meant].sort().join('');
  return least >= (word.length !== meant.length || isSwapped ? leastMissing : leastOther) && isSlipOf(word, meant);
}

const known = new Map<string, string>();

function meantBy(word: string): string {
  const held = known.get(word);
  if (held !== undefined) return held;
  const found = englishLexicon.filter((one) => isMistyped(word, one));
  const meant = usual.get(word) ?? (found.length === 1 ? found[0]! : word);
  if (known.size > 20_000) known.clear();
  known.set(word, meant);
  return meant;
}

export function englishWords(text: string, isName: (word: string) => boolean): readonly Word[] {
  const isKnown = (word: string) =>
    !/^[a-z]{2,}$/.test(word) ||
    wordSays(word, 'en') !== undefined ||
    isTalk(word, 'en') ||
    isEnglishThing(word) ||
    sameWord(word) !== word ||
    isOfTime(word) ||
    isMoneyWord(word) ||
    everydayThings('hazine', [word]).length > 0 ||
    isName(word);
  return wordsOf(text).map((one) => (isKnown(one.word) ? one : { ...one, word: meantBy(one.word) }));
}
