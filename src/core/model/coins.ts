// The coins of the wallet. One is worth a toman, and the server counts them in rials.
import { formatNumber, withSign } from './format.ts';
import { docOf } from './json.ts';
import { type AppLanguage, type TextTriple, textsIn } from './language.ts';
import { readAmount } from './money.ts';
import type { Doc, RecordType } from './record.ts';
import { roundAway } from './round.ts';

export const coinName: TextTriple = ['وارنوکوین', 'VarnuCoin', 'وارنوكوين'];

export const coinsOf = (rials: number): number => roundAway(rials / 10) || 0;

/** The office writes coins under a name, and the server tells them in rials under the same name with "Rial". */
export function inCoins<T>(type: RecordType<T>, ...names: readonly string[]): RecordType<T> {
  const coinsIn = (doc: Doc, name: string): Doc =>
    doc[`${name}Rial`] === undefined ? doc : { ...doc, [name]: coinsOf(readAmount(doc[`${name}Rial`])) };
  return { ...type, read: (value) => type.read(names.reduce(coinsIn, docOf(value))) };
}

/** The other way round, for the server. */
export const withRials = (doc: Doc, ...names: readonly string[]): Doc => ({
  ...doc,
  ...Object.fromEntries(names.map((name) => [`${name}Rial`, readAmount(doc[name]) * 10])),
});

/** "1,234 VarnuCoin"; a signed one has a plus when coins come in. */
export function formatCoins(rials: number, language: AppLanguage, { signed = false } = {}): string {
  const coins = coinsOf(rials);
  const text = formatNumber(coins, { suffix: textsIn[language](...coinName), language });
  return withSign(signed && coins > 0 ? `+${text}` : text);
}
