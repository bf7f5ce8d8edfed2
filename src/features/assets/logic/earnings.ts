// The assets whose profit on paper is known.
import type { Holding } from '#core/model/assets/holdings.ts';

export type EarningHolding = Holding & { readonly profit: number };

const isEarning = (holding: Holding): holding is EarningHolding => holding.profit !== null;

/** Those that moved most first, up or down. */
export const earningsOf = (holdings: readonly Holding[]): EarningHolding[] =>
  holdings.filter(isEarning).sort((a, b) => Math.abs(b.profit) - Math.abs(a.profit));
