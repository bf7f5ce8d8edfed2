// What is fetched stands for its two currencies, so that they stay.
import { useAtomValue } from 'jotai';
import type { CurrencyRate } from '#core/model/records/currency-rate.ts';
import { currencyChoicesProvider } from '#core/money/currency-formatter.ts';
import { useTexts } from '#core/state/language.ts';
import type { OwnFieldProps } from '../../../common/index.ts';

/**
 * Shows the pair as text and takes no change callback, so nothing can be altered here. The rates
 * form puts it in place of the two pickers when a rate is fetched.
 */
export function FetchedPair({ record: { fromCurrencyId, toCurrencyId } }: OwnFieldProps<CurrencyRate>) {
  const t = useTexts();
  const choices = useAtomValue(currencyChoicesProvider);
  // Names come from the same choices that the pickers offer. An id that is not among them, for
  // instance an empty one, reads as "-", so the sentence is never left with a gap or the word
  // "undefined".
  const nameOf = (id: string) => choices.find(({ value }) => value === id)?.label ?? '-';
  const [from, to] = [nameOf(fromCurrencyId), nameOf(toCurrencyId)];
  return (
    <div>
      <p className="text-body font-bold">{t(`یک ${from} به ${to}`, `1 ${from} in ${to}`, `1 ${from} بـ ${to}`)}</p>
      <p className="text-caption text-text-muted">
        {t(
          'قیمتش خودکار می‌آید. نرخی که بنویسی تا نوبت بعدی می‌ماند.',
          'Its price is fetched automatically. A rate you enter holds until the next one comes.',
          'يُجلب سعره تلقائيًا. السعر الذي تكتبه يبقى حتى يأتي السعر التالي.',
        )}
      </p>
    </div>
  );
}
