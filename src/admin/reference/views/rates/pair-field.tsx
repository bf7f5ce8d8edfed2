// From which currency into which. What is fetched stands for its two, so that they stay.
import { useAtomValue } from 'jotai';
import { type CurrencyRate, isFetched, pairProblem } from '#core/model/records/currency-rate.ts';
import { currencyChoicesProvider } from '#core/money/currency-formatter.ts';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import type { OwnFieldProps } from '../../../common/index.ts';

/**
 * Two faces of one field: a fetched rate gets a sentence without inputs, any other gets two
 * pickers. Each picker sends back its own side alone, so choosing one currency leaves the other as
 * it was.
 */
export function PairField({ record, change }: OwnFieldProps<CurrencyRate>) {
  const t = useTexts();
  const choices = useAtomValue(currencyChoicesProvider);
  // Used for the sentence only, as the pickers find their labels in the choices themselves. An id
  // without a choice becomes "-".
  const nameOf = (id: string) => choices.find(({ value }) => value === id)?.label ?? '-';
  const { fromCurrencyId, toCurrencyId } = record;
  // This early return has to stay below the hooks. Above them, a record that turns from fetched to
  // not fetched would change the number of hooks between two renders, which React does not allow.
  if (isFetched(record)) {
    return (
      <div>
        <p className="text-body font-bold">
          {t(
            `یک ${nameOf(fromCurrencyId)} به ${nameOf(toCurrencyId)}`,
            `1 ${nameOf(fromCurrencyId)} in ${nameOf(toCurrencyId)}`,
            `1 ${nameOf(fromCurrencyId)} بـ ${nameOf(toCurrencyId)}`,
          )}
        </p>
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
  // The pair is judged once both sides are chosen. With the first picked and the second still
  // empty there is no message yet, so people are not told off halfway through. The message stands
  // below both pickers, because it concerns the two together.
  const problem = fromCurrencyId && toCurrencyId ? pairProblem(record) : undefined;
  return (
    <>
      <SelectField
        label={t('از ارز', 'From currency', 'من عملة')}
        onChanged={(id) => change({ fromCurrencyId: id })}
        options={choices}
        required
        value={fromCurrencyId}
      />
      <SelectField
        label={t('به ارز', 'To currency', 'إلى عملة')}
        onChanged={(id) => change({ toCurrencyId: id })}
        options={choices}
        required
        value={toCurrencyId}
      />
      {problem && <p className="text-caption text-danger">{t(...problem)}</p>}
    </>
  );
}
