// From which account of the household money went, and into which: "گذاشتم تو کیف پول", "از حساب خانه به پس‌انداز".
import type { Piece } from './household.ts';
import { isAccount, type Reading } from './reading.ts';
import { deedOf } from './words/verbs.ts';

const holding = /^(?:کارت|حساب|موجودی|پول|بانک)$/;
const placing = /^(?:گذاشت|ریخت|انداخت|خوابوند|واریز|انتقال|منتقل|برد|زد|نشست|رفت)$/;
const inCash = /^نقد/;
const cash = /(?<!\p{L})نقد(?:ی|ا|اً)?(?!\p{L})/u;

/**
 * Skips holding words on the way back, so in "از حساب خانه" a piece starting at خانه passes حساب
 * and yields از. Empty when nothing stands before.
 */
const wordBefore = ({ words }: Reading, { from }: Piece): string => {
  let at = from - 1;
  while (at >= 0 && holding.test(words[at]!.word)) at--;
  return words[at]?.word ?? '';
};

const nameOf = ({ said, parts, named }: Piece): string => {
  // Only a single account gives its own name; with none or several, the words as said are kept.
  const own = [...named, ...parts].filter(({ kind }) => kind === 'account');
  return inCash.test(said) ? 'نقدی' : own.length === 1 ? own[0]!.name : said;
};

const purse = '(?:به|تو|توی|در|داخل)\\s(?:کیف|جیب)(?:م|مون|\\s?\\u200c?پول)?(?!\\p{L})';
const put = '(?:گذاشت(?:م|یم|ه شد)|انداخت(?:م|یم)|ریخت(?:م|یم))';
/**
 * Other words may stand between purse and verb when the purse comes first; after the verb it must
 * follow directly.
 */
const intoPurse = new RegExp(`(?<!\\p{L})(?:${purse}.*\\s${put}|${put}\\s${purse})`, 'u');
/** "حقوقم اومد، ده تومنشو …" */
const wageCame = /(?<!\p{L})حقوق(?:م|مو|مون)\s(?:رو\s)?(?:اومد|آمد|رسید|ریخت(?:ن|ند)|واریز شد|گرفتم|را گرفتم)/u;

interface Ends {
  readonly from: string | undefined;
  readonly to: string | undefined;
}

export function endsIn(reading: Reading): Ends {
  const accounts = reading.pieces.filter((piece) => isAccount(reading, piece));
  const from = accounts.find((piece) => /^(?:از|من)$/.test(wordBefore(reading, piece)));
  // The source is left out, so one piece can't be both ends.
  const into = accounts.find(
    (piece) => piece !== from && /^(?:به|تو|توی|در|داخل|رو|روی|برای)$/.test(wordBefore(reading, piece)),
  );
  const isPlaced = reading.words.some(({ word }) =>
    placing.test(deedOf(word)?.verb ?? word.replace(/(?<=خوابوند)\p{L}+$/u, '')),
  );
  // "ده تومنشو ریختم پس‌انداز"
  const behind = accounts.find(({ from: at, said }) => {
    // Looks at the word directly before, without skipping holding words as wordBefore does.
    const deed = deedOf(reading.words[at - 1]?.word ?? '');
    return deed?.tense === 'then' && placing.test(deed.verb) && !inCash.test(said);
  });
  const cashed = intoPurse.test(reading.text) ? 'نقدی' : undefined;
  // A preposition alone names no target: it takes a placing verb or a known source as well.
  const target = into && (isPlaced || from) ? into : behind;
  // Wages count as the source only if money went into a named account, and a source that was said
  // wins over them.
  const wage = target && wageCame.test(reading.text) ? 'کارت خودم' : undefined;
  return { from: from ? nameOf(from) : wage, to: target ? nameOf(target) : cashed };
}

/** @param end what is said from there on tells of later */
export function placeNamed(reading: Reading, end = reading.words.length): string | undefined {
  const { words } = reading;
  const isLater = (at: number) => words.slice(0, at).some(({ word }) => /^(?:باید|قرار|قراره)$/.test(word));
  // Cash counts even from end on, but not behind a word such as باید.
  const account = reading.pieces.find(
    (piece) => isAccount(reading, piece) && (piece.from < end || inCash.test(piece.said)) && !isLater(piece.from),
  );
  // This fallback searches the whole text, whatever end is.
  return account ? nameOf(account) : cash.test(reading.text) ? 'نقدی' : undefined;
}
