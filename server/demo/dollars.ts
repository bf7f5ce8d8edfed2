// What Nargess earns and pays abroad: dollars on an account that is otherwise kept in tomans.
import { addMonths, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

/** Each month, the payment for a translation before what it has to cover. */
const monthly = [
  { day: 12, mablagh: '40', transactionType: 'daramad', category: 'کار آزاد', description: 'ترجمه برای مجله‌ی خارجی' },
  { day: 14, mablagh: '12.50', transactionType: 'hazine', category: 'اینترنت', description: 'اشتراک واژه‌نامه' },
];

export function dollars({ id, account, category, since, until }: Household): Change[] {
  const months = Array.from({ length: 12 }, (_, index) => addMonths(toJalali(until), -index));
  return months.flatMap(({ year, month }) =>
    monthly
      .map(({ day, category: name, ...payment }) => {
        const at = new Date(jalaliToDate(year, month, day).setHours(11));
        const doc = {
          ...payment,
          currencyId: dollarCurrencyId,
          tarikh: at.toISOString(),
          categoryId: category(name),
          hesabBankiId: account('nargess'),
          tags: [],
          includeInReport: true,
          source: 'manual',
        };
        return { at, change: { kind: 'transaction', id: id(`dollars ${year}.${month}.${day}`), doc } };
      })
      .filter(({ at }) => at > since && at <= until)
      .map(({ change }) => change),
  );
}
