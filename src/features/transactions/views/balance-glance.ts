// The balance as a widget of the phone shows it.
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { totalBalanceProvider, totalLoadingProvider } from '#features/accounts/index.ts';
import { monthTotalsProvider } from '../store/balance-card.ts';

/**
 * Reads everything through get instead of hooks, so it also works where no component is rendered.
 * Returning nothing means that there is no balance to show yet.
 */
export const balanceGlance: GlanceOf = (get) => {
  const month = get(monthTotalsProvider);
  // All three must be ready, since the widget has no skeleton or dash for a missing sum. Totals of
  // zero pass, because month is an object and not a number.
  if (!month || get(totalLoadingProvider) || get(firstFetchProvider) !== 'done') return;
  const [t, money, total] = [get(textsProvider), get(moneyProvider), get(totalBalanceProvider)];
  // The name is computed once and put into both row labels, so income and expense cannot name
  // different months.
  const name = jalaliMonthName(toJalali(get(todayProvider)).month, get(localeControllerProvider));
  // Only a total below zero is marked bad; exactly zero stays neutral.
  return {
    title: t('موجودی کل حساب‌ها', 'Total balance', 'إجمالي رصيد الحسابات'),
    hero: {
      label: t('همه‌ی حساب‌ها', 'All accounts', 'كل الحسابات'),
      value: money.ofRials(total),
      tone: total < 0 ? 'bad' : 'neutral',
    },
    rows: [
      { label: `${t(...words.income)} ${name}`, value: money.ofRials(month.income), tone: 'good' },
      { label: `${t(...words.expense)} ${name}`, value: money.ofRials(month.expense), tone: 'bad' },
    ],
    section: 'home',
  };
};
