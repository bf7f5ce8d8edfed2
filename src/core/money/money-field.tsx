// The field for an amount of money. It names its currency, and takes small change where there is any: without the point
// 12.50 dollars would become 1250.
import { useAtomValue } from 'jotai';
import { AmountField, type AmountFieldProps } from '#core/ui/fields/amount-field.tsx';
import { currencyFormatterProvider } from './currency-formatter.ts';

export interface MoneyFieldProps extends Omit<AmountFieldProps, 'decimal' | 'unit'> {
  /** In rials without one. */
  currencyId: string | null;
}

export function MoneyField({ currencyId, ...field }: MoneyFieldProps) {
  const formatter = useAtomValue(currencyFormatterProvider);
  return (
    <AmountField {...field} decimal={formatter.decimalPlacesOf(currencyId) > 0} unit={formatter.symbolOf(currencyId)} />
  );
}
