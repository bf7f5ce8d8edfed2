// A form of a purchase or a sale together with what today's prices and rates make of it.
import { useAtomValue } from 'jotai';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider, holdingProvider } from '#core/money/assets.ts';
import { currencyFormatterProvider, currencyRatesProvider } from '#core/money/index.ts';
import { useBooking, usualCurrencyProvider } from '#features/transactions/index.ts';
import { amountsOf, type DealForm, type Judged } from '../../logic/deal-form.ts';

/** What is priced in home money is offered in the one in which the person counts. */
const currencyOf = (type: AssetType | undefined, usual: string) => {
  const own = type?.currentPriceCurrencyId;
  return own && !isHomeCurrency(own) ? own : usual;
};

export function useJudged(entered: DealForm, bookedAs: 'hazine' | 'daramad'): Judged {
  const known = useAtomValue(assetTypeProvider(entered.typeId ?? ''));
  const held = useAtomValue(holdingProvider(entered.typeId ?? ''));
  const usual = useAtomValue(usualCurrencyProvider);
  const rates = useAtomValue(currencyRatesProvider);
  const formatter = useAtomValue(currencyFormatterProvider);
  const type = known ?? held?.type;
  const currencyId = entered.currencyId ?? currencyOf(type, usual);
  const { currentPrice = null, currentPriceCurrencyId = null } = type ?? {};
  const price =
    currentPrice === null ? null : rates.convert(currentPrice, currentPriceCurrencyId ?? rialCurrencyId, currencyId);
  const amounts = amountsOf(entered, price, formatter.decimalPlacesOf(currencyId));
  const booking = useBooking(entered.booking, { type: bookedAs, amountText: amounts.whole, currencyId });
  return { form: { ...entered, booking }, type, currencyId, amounts };
}
