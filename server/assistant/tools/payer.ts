// "دیشب پیتزا گرفتیم، امیر حساب کرد": who of the household paid, and so from whose account.
import type { Named } from '../household.ts';
import type { Reading } from '../reading.ts';
import { isGivenName } from '../words/people.ts';
import { listed } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';

const links = listed('به از با برای واسه برا بابت مال تولد کارت حساب حقوق و');
const paying = listed('داد پرداخت کشید سلفید');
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
