// How groups write their amounts: in whole rials for everybody, and covered while the person hides amounts.
import { atom, useAtomValue } from 'jotai';
import { rialWriter } from '#core/model/dong/rials.ts';
import { coveringWriter } from '#core/model/money-writer.ts';
import { hideBalanceProvider, usePlainMoney } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';

/** Shows every figure: only where somebody enters or pays an amount. */
export const plainRialsProvider = atom((get) => rialWriter(get(localeControllerProvider)).ofRials);
export const rialsProvider = atom((get) =>
  get(hideBalanceProvider) ? coveringWriter.ofRials : get(plainRialsProvider),
);

/** `const rials = useRials();` and then `rials(balance)`. */
export const useRials = () => useAtomValue(rialsProvider);
export const usePlainRials = () => useAtomValue(plainRialsProvider);

/** Below a field for rials: the amount as the household thinks of it. Nothing for who thinks in rials. */
export function useOwnAmount(rials: number): string | null {
  const [own, written] = [usePlainMoney().ofRials(rials), usePlainRials()(rials)];
  return rials > 0 && own !== written ? `≈ ${own}` : null;
}
