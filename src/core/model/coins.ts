// The coins of the wallet. One is worth a toman, and the server counts them in rials.
import { formatNumber, withSign } from './format.ts';
import { type AppLanguage, type TextTriple, textsIn } from './language.ts';
import { roundAway } from './round.ts';

export const coinName: TextTriple = ['وارنوکوین', 'VarnuCoin', 'فارنوكوين'];

export const coinsOf = (rials: number): number => roundAway(rials / 10) || 0;

/** "1,234 VarnuCoin"; a signed one has a plus when coins come in. */
export function formatCoins(rials: number, language: AppLanguage, { signed = false } = {}): string {
  const coins = coinsOf(rials);
  const text = formatNumber(coins, { suffix: textsIn[language](...coinName), language });
  return withSign(signed && coins > 0 ? `+${text}` : text);
}
