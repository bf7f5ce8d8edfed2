// Where somebody enters an amount that others share. They count in different units, so it is in rials for everybody; below it
// stands what that is for the household.
import { readAmount } from '#core/model/money.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField, type AmountFieldProps } from '#core/ui/fields/amount-field.tsx';
import { useOwnAmount } from './rials.ts';

export function RialField({ note, value, ...field }: Omit<AmountFieldProps, 'unit'>) {
  const t = useTexts();
  const ownAmount = useOwnAmount(readAmount(value));
  // As large as what is typed: who means tomans sees at once that a zero is missing.
  const household = ownAmount && <strong className="text-title text-text">{ownAmount}</strong>;
  return <AmountField {...field} note={note ?? household} unit={t('ریال', 'Rial', 'ريال')} value={value} />;
}
