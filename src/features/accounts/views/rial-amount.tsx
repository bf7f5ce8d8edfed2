// An amount in rials as the person reads money, or covered.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { hideBalanceProvider } from '../store/hidden-amounts.ts';

export function RialAmount({ rials }: { rials: number }) {
  const language = useLanguage();
  const formatter = useAtomValue(amountFormatterProvider);
  const hidden = useAtomValue(hideBalanceProvider);
  const text = hidden ? '••••••' : localizedDigits(formatter.formatConverted(rials, rialCurrencyId), language);
  // Reads in the direction of the language, not in that of the currency's name.
  return <span className="[unicode-bidi:isolate]">{text}</span>;
}
