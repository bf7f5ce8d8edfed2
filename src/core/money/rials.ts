// Amounts of what several households share, such as groups and buildings: in whole rials for everybody, and covered while the
// person hides amounts.
import { atom, useAtomValue } from 'jotai';
import { rialWriter } from '#core/model/dong/rials.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { coveringWriter } from '#core/model/money-writer.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { hideBalanceProvider } from './hidden-amounts.ts';
import { currencyRatesProvider } from './rates.ts';
import { useMoney, usePlainMoney } from './writer.ts';

/** Shows every figure: only where somebody enters or pays an amount. */
export const plainRialsProvider = atom((get) => rialWriter(get(localeControllerProvider)).ofRials);
const rialsProvider = atom((get) => (get(hideBalanceProvider) ? coveringWriter.ofRials : get(plainRialsProvider)));

/** `const rials = useRials();` and then `rials(balance)`. */
export const useRials = () => useAtomValue(rialsProvider);
export const usePlainRials = () => useAtomValue(plainRialsProvider);

/** Nothing for who thinks in rials, and while both are covered. */
function useBesides(rials: number, own: string, written: string): string | null {
  const { displayCurrencyId } = useAtomValue(currencyRatesProvider);
  if (!(rials > 0) || own === written) return null;
  const isExact = displayCurrencyId === tomanCurrencyId && rials % 10 === 0;
  return isExact ? own : `≈ ${own}`;
}

/** Below a field for rials: the amount as the household thinks of it. */
export const useOwnAmount = (rials: number): string | null =>
  useBesides(rials, usePlainMoney().ofRials(rials), usePlainRials()(rials));

/** The same below a figure that others see too. */
export const useOwnWorth = (rials: number): string | null =>
  useBesides(rials, useMoney().ofRials(rials), useRials()(rials));
