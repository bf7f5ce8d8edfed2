// What currencies are worth in one another. A tap on a rate offers what can be done with it.
import { useAtomValue } from 'jotai';
import { currencyListProvider } from '#core/money/currencies.ts';
import { RecordsPage } from '../../../common/index.ts';
import { showRateActions } from './rate-actions.ts';
import { rates } from './rates.tsx';

export function RatesScreen() {
  // A new rate begins with the first foreign one.
  useAtomValue(currencyListProvider);
  return <RecordsPage onPress={(rate) => void showRateActions(rate)} records={rates} />;
}
