// How this month divides into needs and wants, as a widget of the phone shows it.
import { formatPercent } from '#core/model/format.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { needsShareOf } from '../../logic/needs-and-wants.ts';
import { areTransactionsReadProvider, needsAndWantsProvider } from '../../store/home-cards.ts';
import { needsText, reportPeriodName, wantsText } from '../texts.ts';

/**
 * Gives the widget the share of needs as its hero, with the amounts of needs and wants below.
 * Undefined stands for transactions not yet read, null for a month with nothing in either group.
 * That test is narrower than the one on the home card, which looks at the whole spending: expenses
 * that are neither need nor want yield a card but no widget.
 */
export const needWantGlance: GlanceOf = (get) => {
  if (!get(areTransactionsReadProvider)) return;
  const { now } = get(needsAndWantsProvider);
  if (now.needs + now.wants <= 0) return null;
  // The share is in percent, as its text shows it, while progress runs from 0 to 1: a share of 62
  // becomes 0.62.
  const [t, money, share] = [get(textsProvider), get(moneyProvider), needsShareOf(now)];
  return {
    title: t('نیازها و خواسته‌ها', 'Needs / Wants', 'الاحتياجات / الرغبات'),
    hero: {
      label: needsText(t),
      value: formatPercent(share, get(localeControllerProvider)),
      progress: share / 100,
    },
    rows: [
      { label: needsText(t), value: money.ofRials(now.needs), tone: 'good' },
      { label: wantsText(t), value: money.ofRials(now.wants) },
    ],
    footer: reportPeriodName(t, 'month'),
    section: 'reports',
  };
};
