// Where a fact about the household is told: facts are in tomans, and who counts in rials sees below what that is for them.
import { useAtomValue } from 'jotai';
import { rialCurrencyId, tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import { currencyScaleProvider } from './currencies.ts';
import { MoneyField, type MoneyFieldProps } from './money-field.tsx';
import { usePlainMoney } from './writer.ts';

export function TomanField(field: Omit<MoneyFieldProps, 'currencyId' | 'note'>) {
  const countsInRials = useAtomValue(currencyScaleProvider)?.currencyId === rialCurrencyId;
  const rials = wholeRials(field.value, tomanCurrencyId);
  const inRials = usePlainMoney().ofRials(rials);
  // As large as what is typed, so that a zero too many is seen at once.
  const note = countsInRials && rials > 0 && <strong className="text-title text-text">{inRials}</strong>;
  return <MoneyField {...field} currencyId={tomanCurrencyId} note={note} />;
}
