// The field that says in which currency an amount is.
import { useAtomValue } from 'jotai';
import { inCurrency } from '#core/model/money.ts';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { currencyListProvider } from './currencies.ts';
import { currencyChoicesProvider } from './currency-formatter.ts';

export interface CurrencyFieldProps {
  value: string | null;
  /** What was entered so far; it stays, as far as the other currency has small change. */
  amountText: string;
  onChanged: (change: ReturnType<typeof inCurrency>) => void;
}

/** Shows nothing until the currencies are known. */
export function CurrencyField({ value, amountText, onChanged }: CurrencyFieldProps) {
  const t = useTexts();
  const currencies = useAtomValue(currencyListProvider);
  const choices = useAtomValue(currencyChoicesProvider);
  if (currencies.length === 0) return null;
  return (
    <SelectField
      label={t('ارز', 'Currency', 'العملة')}
      onChanged={(chosen) => onChanged(inCurrency(amountText, currencies.find(({ id }) => id === chosen)!))}
      options={choices}
      value={value}
    />
  );
}
