// Prices of own assets are written down in rials: whoever counts in tomans sees at once what that means.
import { useAtomValue } from 'jotai';
import { readAmount, tomanCurrencyId } from '#core/model/money.ts';
import { displayCurrencyProvider, usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';

export function useInTomans(rials: string): string | undefined {
  const t = useTexts();
  const money = usePlainMoney();
  const isNeeded = useAtomValue(displayCurrencyProvider) === tomanCurrencyId && readAmount(rials) > 0;
  if (!isNeeded) return;
  const tomans = money.ofRials(readAmount(rials));
  return t(`یعنی ${tomans}`, `That is ${tomans}`, `أي ${tomans}`);
}
