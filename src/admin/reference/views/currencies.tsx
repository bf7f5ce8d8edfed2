// The currencies in which households may hold money.
import { currencyName } from '#core/model/currency-names.ts';
import { OfficeCurrency } from '#core/model/records/currency.ts';
import { words } from '#core/model/words.ts';
import { type EditedRecords, RecordsPage } from '../../common/index.ts';

/**
 * A description, not a component: RecordsPage draws the list and the form from it. The field names
 * in the form must be those of the OfficeCurrency record, and the number of decimal places can be
 * stepped up to 8 at most.
 */
const currencies: EditedRecords<OfficeCurrency> = {
  path: 'currency',
  right: 'currency',
  table: 'currency',
  record: OfficeCurrency,
  // The title goes through currencyName with the reader's language, so it may differ from the name
  // typed in the form. A currency without a symbol gets an empty list of chips, not a chip with
  // nothing in it.
  row: (currency, _t, language) => ({
    face: 'paid',
    title: currencyName(currency, language),
    chips: currency.symbol ? [{ label: currency.symbol }] : [],
  }),
  empty: {
    icon: 'paid',
    title: ['ارزی نیست', 'No currencies', 'لا توجد عملات'],
    message: ['اولین ارز را با + اضافه کن.', 'Add the first currency with +.', 'أضف العملة الأولى بواسطة +.'],
  },
  deleting: { done: ['ارز حذف شد', 'Currency deleted', 'تم حذف العملة'] },
  form: {
    new: ['ارز جدید', 'New currency', 'عملة جديدة'],
    edit: ['ویرایش ارز', 'Edit currency', 'تعديل العملة'],
    fields: [
      { kind: 'text', name: 'name', label: words.name, required: true },
      { kind: 'text', name: 'symbol', label: ['نماد', 'Symbol', 'الرمز'], latin: true },
      {
        kind: 'step',
        name: 'decimalPlaces',
        label: ['تعداد اعشار', 'Decimal places', 'المنازل العشرية'],
        most: 8,
      },
    ],
  },
};

export const CurrenciesScreen = () => <RecordsPage records={currencies} />;
