// What came in and went out this month, as a widget of the phone shows it.
import { signedPercent, toneOfSign } from '#core/model/glance.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { areTransactionsReadProvider, cashflowProvider } from '../../store/home-cards.ts';
import { metricName } from '../texts.ts';

/**
 * Builds the cashflow widget from data shared with the home cards: the net of the month as hero,
 * income and expense as its rows. Until the transactions are read it returns undefined, so no
 * figures appear that rest on half the data. The tone of the hero follows the sign of the net,
 * while the two rows keep their tones whatever their amounts are.
 */
export const cashflowGlance: GlanceOf = (get) => {
  if (!get(areTransactionsReadProvider)) return;
  const [t, money] = [get(textsProvider), get(moneyProvider)];
  const { income, expense, net, change } = get(cashflowProvider);
  // A null change leaves percent undefined, and the footer, guarded by percent, is then undefined
  // as well instead of a sentence with a hole in it.
  const percent = change === null ? undefined : signedPercent(change, get(localeControllerProvider));
  return {
    title: t('جریان نقدی', 'Cashflow', 'التدفق النقدي'),
    hero: {
      label: t('خالصِ این ماه', 'Net this month', 'صافي هذا الشهر'),
      value: money.ofRials(net),
      tone: toneOfSign(net),
    },
    rows: [
      { label: metricName(t, 'income'), value: money.ofRials(income), tone: 'good' },
      { label: metricName(t, 'expense'), value: money.ofRials(expense), tone: 'bad' },
    ],
    footer: percent && t(`${percent} نسبت به ماه قبل`, `${percent} vs last month`, `${percent} مقارنة بالشهر الماضي`),
    section: 'reports',
  };
};
