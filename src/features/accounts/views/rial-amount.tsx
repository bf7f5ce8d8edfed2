// Amounts in rials as the person reads money, or covered.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { hideBalanceProvider } from '../store/hidden-amounts.ts';

export const coveredAmount = '••••••';

/** Gives the text of an amount. */
export function useRials(): (rials: number) => string {
  const language = useLanguage();
  const formatter = useAtomValue(amountFormatterProvider);
  return (rials) => localizedDigits(formatter.formatConverted(rials, rialCurrencyId), language);
}

/** Covered while the person hides amounts. */
export function RialAmount({ rials }: { rials: number }) {
  const textOf = useRials();
  const hidden = useAtomValue(hideBalanceProvider);
  // Reads in the direction of the language, not in that of the currency's name.
  return <span className="[unicode-bidi:isolate]">{hidden ? coveredAmount : textOf(rials)}</span>;
}
