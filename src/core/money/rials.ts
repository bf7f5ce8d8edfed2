// Amounts of what several households share, such as groups and buildings: in whole rials for everybody, and covered while the
// person hides amounts.
import { atom, useAtomValue } from 'jotai';
import { rialWriter } from '#core/model/dong/rials.ts';
import { coveringWriter } from '#core/model/money-writer.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { hideBalanceProvider } from './hidden-amounts.ts';
import { useMoney, usePlainMoney } from './writer.ts';

/** Shows every figure: only where somebody enters or pays an amount. */
export const plainRialsProvider = atom((get) => rialWriter(get(localeControllerProvider)).ofRials);
const rialsProvider = atom((get) => (get(hideBalanceProvider) ? coveringWriter.ofRials : get(plainRialsProvider)));

/** `const rials = useRials();` and then `rials(balance)`. */
export const useRials = () => useAtomValue(rialsProvider);
export const usePlainRials = () => useAtomValue(plainRialsProvider);

/** Nothing for who thinks in rials, and while both are covered. */
const besides = (own: string, written: string) => (own === written ? null : `≈ ${own}`);

/** Below a field for rials: the amount as the household thinks of it. */
export function useOwnAmount(rials: number): string | null {
  const [own, written] = [usePlainMoney().ofRials(rials), usePlainRials()(rials)];
  return rials > 0 ? besides(own, written) : null;
}

/** The same below a figure that others see too. */
export function useOwnWorth(rials: number): string | null {
  const [own, written] = [useMoney().ofRials(rials), useRials()(rials)];
  return rials > 0 ? besides(own, written) : null;
}
