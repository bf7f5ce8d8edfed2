// What one unit of a currency is worth in another, as the office keeps it.
import { numberOrNull, textOf } from '../json.ts';
import type { TextTriple } from '../language.ts';
import { count, filledText, lenient, lenientOne, lenientTextOr } from '../lenient-fields.ts';
import { amountText } from '../money.ts';
import { arranged, byServer, type Doc, type Field, isDoc, record } from '../record.ts';

const rate: Field<number | null> = { read: numberOrNull, body: amountText };
const named = byServer(lenientOne(({ name }) => ({ name: textOf(name) })));

export const CurrencyRate = record('CurrencyRate', {
  id: lenientTextOr(''),
  fromCurrencyId: lenientTextOr(''),
  toCurrencyId: lenientTextOr(''),
  fromCurrency: named,
  toCurrency: named,
  /** The market moves it while somebody has it open. */
  rate: arranged(rate),
  /** Where it is fetched; empty or "manual" when people write it down. */
  fetcherProvider: lenientTextOr(''),
  fetcherConfig: lenient((value): Doc => (isDoc(value) ? value : {})),
  fetchIntervalMinutes: count,
  isActive: lenient((value) => value !== false),
  lastFetchError: byServer(filledText),
});
export type CurrencyRate = ReturnType<typeof CurrencyRate.read>;

export const isFetched = ({ fetcherProvider }: Pick<CurrencyRate, 'fetcherProvider'>): boolean =>
  fetcherProvider !== '' && fetcherProvider !== 'manual';

export const rateProblem = ({ rate }: Pick<CurrencyRate, 'rate'>): TextTriple | undefined =>
  rate !== null && rate > 0
    ? undefined
    : ['نرخ باید بیشتر از صفر باشد.', 'A rate has to be more than 0.', 'يجب أن يكون السعر أكبر من 0.'];

export const pairProblem = ({ fromCurrencyId, toCurrencyId }: CurrencyRate): TextTriple | undefined =>
  fromCurrencyId && toCurrencyId && fromCurrencyId !== toCurrencyId
    ? undefined
    : ['دو ارز متفاوت انتخاب کن.', 'Choose two different currencies.', 'اختر عملتين مختلفتين.'];
