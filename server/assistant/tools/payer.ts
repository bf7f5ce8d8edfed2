// "دیشب پیتزا گرفتیم، امیر حساب کرد": who of the household paid, and so from whose account.
import type { Named } from '../household.ts';
import type { Reading } from '../reading.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { listed, spelled } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';

const links = listed('به از با برای واسه برا بابت مال تولد کارت حساب حقوق و');
const paying = listed('داد پرداخت کشید سلفید ریخت');
const farthest = 4;

export function payerOf({ words, pieces }: Reading): Named | undefined {
  const paid = (at: number) => {
    const { word } = words[at]!;
    const isTheirs = !/[^ا](?:م|یم)$/.test(word);
    const verb = verbOf(word);
    return (
      isTheirs &&
      verb !== undefined &&
      (paying.has(verb.verb) || (verb.verb === 'کرد' && words[at - 1]?.word === 'حساب'))
    );
  };
  return pieces.flatMap(({ from, to, parts }) => {
    const own = parts.filter(({ kind }) => kind === 'account');
    const isWho = isGivenName(words[from]!.word) && to === from + 1 && !links.has(words[from - 1]?.word ?? '');
    const isPaying = words.slice(to, to + farthest).some((_, index) => paid(to + index));
    return isWho && isPaying && own.length === 1 ? own : [];
  })[0];
}

const banks = 'بلو|بلو\\s?بانک|سامان|رفاه|سپه|تجارت|ملت|ملی|صادرات|پاسارگاد|پارسیان|رسالت';
const others = 'آینده|مسکن|کشاورزی|سینا|کارآفرین|ویپاد|شهر';
const bank = new RegExp(
  `(?:^|\\s)(?:(?:کارت|حساب|بانک)\\s(?:${banks}|${others})|(?:از|با|به|تو|توی|رو|روی)\\s(?:${banks}))(?!\\p{L})`,
  'u',
);
const card = /(?<!\p{L})(?:کارت|حساب)\s(\p{L}+)/gu;

/** "با کارت بلو", "از کارت بابا": an account that the household does not have, and none in its place. */
export const isOfOthers = (text: string): boolean =>
  bank.test(text) ||
  [...text.matchAll(card)].some(([, name = '']) => isGivenName(spelled(name)) || isRelative(spelled(name)));
