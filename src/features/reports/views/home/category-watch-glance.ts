// The categories that a person keeps an eye on, as a widget of the phone shows them.
import { signedPercent, toneOfSign } from '#core/model/glance.ts';
import { textListOf } from '#core/model/json.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { areTransactionsReadProvider, monthChangeProvider, watchedCategoriesOf } from '../../store/home-cards.ts';
import { reportPeriodName } from '../texts.ts';

/**
 * Turns the watched categories of the config into widget rows, each with the amount and, where it
 * is known, the change against the month before. Undefined means that the transactions are not
 * read yet, and null that they are but there is nothing to watch. All stored ids are passed on,
 * without the cut by size that the card makes.
 */
export const categoryWatchGlance: GlanceOf = (get, { config }) => {
  if (!get(areTransactionsReadProvider)) return;
  const watched = get(watchedCategoriesOf(textListOf(config.categoryIds)));
  if (watched.length === 0) return null;
  const [t, money, changeOf] = [get(textsProvider), get(moneyProvider), get(monthChangeProvider)];
  return {
    title: t('دسته‌های منتخب', 'Watched categories', 'الفئات المختارة'),
    rows: watched.map(({ category, metric, amount, before }) => {
      // A null change adds no brackets and counts as 0 for the tone. For an expense the sign is
      // turned round before the tone is taken: a rise of 12 becomes -12, so higher spending is
      // toned like a loss.
      const change = changeOf(before, amount);
      const told = change === null ? '' : ` (${signedPercent(change, get(localeControllerProvider))})`;
      return {
        label: category.name,
        value: money.ofRials(amount) + told,
        tone: toneOfSign(metric === 'income' ? (change ?? 0) : -(change ?? 0)),
      };
    }),
    footer: reportPeriodName(t, 'month'),
    section: 'transactions',
  };
};
