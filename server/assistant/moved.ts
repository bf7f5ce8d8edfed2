// "از ملی ۴ تومن فرستادم صادرات که قسط برگشت نخوره": money that went from one of the own accounts to another, whatever it was for.
import type { Piece } from './household.ts';
import type { Reading } from './reading.ts';
import { wordSet } from './words/spelling.ts';
import { deedOf, verbOf } from './words/verbs.ts';

const moving = wordSet('زد ریخت انداخت برد گذاشت فرستاد کشید رفت اورد برداشت داد کرد اومد نشست');
const nouns = wordSet('انتقال منتقل واریز جابجا جابهجا moved move transferred put sent');
const [sources, targets] = [wordSet('از from'), wordSet('به تو توی داخل رو روی سمت to into')];
/** Between "از" and the name: "از حساب ملت". */
const holding = wordSet('کارت حساب موجودی پول بانک the my our');

const takingOut = wordSet('گرفت برداشت کشید');
const inCash = /^(?:نقد|اسکناس)/;

/** "ریختم", and "بریز" as an order. */
const isMoving = (word = '') =>
  moving.has(verbOf(word)?.verb ?? '') || moving.has(deedOf(word)?.verb ?? '') || nouns.has(word);

export interface Ends {
  readonly from: Piece;
  readonly to: Piece;
}

/** Undefined where it does not say both, or something was bought from there. */
export function endsOf({ words, pieces, unknown }: Pick<Reading, 'words' | 'pieces' | 'unknown'>): Ends | undefined {
  const accounts = pieces.filter(({ named, parts }) => [...named, ...parts].some(({ kind }) => kind === 'account'));
  // "یه تومن از ملی گرفتم نقد": money for the purse, where nothing else is named.
  const isTakenOut =
    unknown.length === 0 &&
    accounts.length === pieces.length &&
    words.some(({ word }) => takingOut.has(verbOf(word)?.verb ?? '') && word.endsWith('م'));
  if (!isTakenOut && !words.some(({ word }) => isMoving(word))) return;
  const wordBefore = ({ from }: Piece) => {
    let at = from - 1;
    while (at >= 0 && holding.has(words[at]!.word)) at--;
    return words[at]?.word ?? '';
  };
  const from = accounts.find((piece) => sources.has(wordBefore(piece)));
  const rest = accounts.filter((piece) => piece !== from);
  const to =
    rest.find((piece) => targets.has(wordBefore(piece))) ??
    rest.find((piece) => isMoving(wordBefore(piece))) ??
    (isTakenOut ? rest.find(({ said }) => inCash.test(said)) : undefined);
  return from && to ? { from, to } : undefined;
}
