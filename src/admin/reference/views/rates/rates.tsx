// The exchange rates, as a table of the office.
import { currencyName } from '#core/model/currency-names.ts';
import { formatPrice } from '#core/model/format.ts';
import type { AppLanguage, TextTriple } from '#core/model/language.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { CurrencyRate, isFetched, pairProblem, rateProblem } from '#core/model/records/currency-rate.ts';
import { currencyListProvider } from '#core/money/currencies.ts';
import { currencyChoicesProvider } from '#core/money/currency-formatter.ts';
import { appStore } from '#core/state/app-store.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { EditedRecords } from '../../../common/index.ts';
import { activeText, inactiveChip } from '../texts.ts';
import { FetchedPair } from './fetched-pair.tsx';

const rateName: TextTriple = ['نرخ', 'Rate', 'السعر'];

/** Their names in the language of the reader; "-" for one that nobody knows. */
export const currenciesOf = (rate: CurrencyRate, language: AppLanguage): readonly [from: string, to: string] => [
  currencyName({ id: rate.fromCurrencyId, name: rate.fromCurrency?.name ?? '' }, language) || '-',
  currencyName({ id: rate.toCurrencyId, name: rate.toCurrency?.name ?? '' }, language) || '-',
];

/**
 * The three texts after the name are gathered into the label triple. The const assertion keeps
 * kind as the literal 'pick', which the field type needs to tell its variants apart; as a plain
 * string it would not fit.
 */
const currencyField = (name: 'fromCurrencyId' | 'toCurrencyId', ...label: TextTriple) =>
  ({
    kind: 'pick',
    name,
    label,
    options: currencyChoicesProvider,
    required: true,
    // The exact opposite of the condition on FetchedPair, so a form shows either the fixed pair or
    // the two pickers, never both. Change the two conditions together.
    when: (rate: CurrencyRate) => !isFetched(rate),
  }) as const;

/**
 * Used in two places: RatesScreen draws the list from it, and the actions on a rate take its
 * table, form and deletion text. The joined currency objects give the row its names, while the
 * form works with the ids.
 */
export const rates: EditedRecords<CurrencyRate> = {
  path: 'admin/currency-rate',
  right: 'currency_rate',
  table: 'currency-rate',
  record: CurrencyRate,
  // The chips are independent: a fetched rate that is inactive has two, an active one entered by
  // hand has none. A rate without a value is shown as 0. If the target currency is unknown, its
  // name is "-" and the suffix becomes null, so that no stray dash stands behind the price.
  row(rate, t, language) {
    const [from, to] = currenciesOf(rate, language);
    return {
      face: 'currency_exchange',
      title: (
        <>
          {from} <Icon className="mx-2 align-middle text-text-muted" name="arrow_forward" size={15} /> {to}
        </>
      ),
      detail: rate.lastFetchError && <span className="text-warning">{rate.lastFetchError}</span>,
      chips: [
        ...(isFetched(rate) ? [{ label: t('خودکار', 'Auto', 'تلقائي'), variant: 'success' } as const] : []),
        ...(rate.isActive ? [] : [inactiveChip(t)]),
      ],
      below: (
        <div className="flex flex-wrap items-baseline justify-between gap-x-12 border-t border-divider pt-8">
          <span className="text-caption text-text-muted">{t(...rateName)}</span>
          <bdi className="text-title font-black">
            {formatPrice(rate.rate ?? 0, { suffix: to === '-' ? null : to, language })}
          </bdi>
        </div>
      ),
    };
  },
  empty: {
    icon: 'currency_exchange',
    title: ['نرخی نیست', 'No rates', 'لا توجد أسعار'],
    message: [
      'اولین نرخ تبدیل را با + اضافه کن.',
      'Add the first conversion rate with +.',
      'أضف سعر التحويل الأول بواسطة +.',
    ],
  },
  deleting: { done: ['نرخ ارز حذف شد', 'Currency rate deleted', 'تم حذف سعر الصرف'], policy: 'undoOnly' },
  form: {
    new: ['نرخ جدید', 'New rate', 'سعر جديد'],
    edit: ['ویرایش نرخ', 'Edit rate', 'تعديل السعر'],
    start() {
      // This is a plain function that may not call hooks, so it asks the store directly. It
      // depends on the currency list being there already, which is why RatesScreen reads that
      // provider without using its value.
      const foreign = appStore()
        .get(currencyListProvider)
        .find(({ id }) => !isHomeCurrency(id));
      // From the first currency that is not a home one, into the rial. When there is none, the
      // empty id leaves the first picker open, and as that field is required it still has to be
      // chosen.
      return { fromCurrencyId: foreign?.id ?? '', toCurrencyId: rialCurrencyId };
    },
    fields: [
      { kind: 'own', View: FetchedPair, when: isFetched },
      currencyField('fromCurrencyId', 'از ارز', 'From currency', 'من عملة'),
      {
        ...currencyField('toCurrencyId', 'به ارز', 'To currency', 'إلى عملة'),
        // The chosen id is ignored and the whole record is judged, since a pair can only be wrong
        // as a pair. The check hangs on the second picker alone, so its message is not shown
        // twice.
        problem: (_id: string, rate: CurrencyRate) => pairProblem(rate),
      },
      {
        kind: 'number',
        name: 'rate',
        label: rateName,
        decimal: true,
        required: true,
        // The check takes an object with a rate in it, so the bare number is wrapped.
        problem: (rate) => rateProblem({ rate }),
      },
      { kind: 'switch', name: 'isActive', label: activeText },
    ],
  },
};
