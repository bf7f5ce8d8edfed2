// The names of the filters in force, for whoever wonders why the list is short.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { TransactionFilter } from './filter.ts';

/**
 * The little that a label needs, so that categories and accounts both fit; an account has no
 * parent to give.
 */
interface Named {
  readonly id: string;
  readonly name: string;
  readonly parentId?: string | null;
}

/**
 * Names follow the order of the given lists, not that in which ids were chosen, and an id that is
 * in neither list adds no label.
 */
export function filterLabels(
  filter: TransactionFilter,
  language: AppLanguage,
  categories: readonly Named[],
  accounts: readonly Named[],
): readonly string[] {
  const t = textsIn[language];
  const { type, report, categoryIds, accountIds, uncategorizedOnly, relatedIds, from, to } = filter;
  // A missing date stays null here, so the checks below can ask the texts themselves which ends of
  // the window are set.
  const [first, last] = [from, to].map((date) => date && formatJalaliDateLong(date, language));
  const types = {
    income: t(...words.income),
    expense: t(...words.expense),
    transfer: t(...words.transfer),
  };
  const reports = {
    included: t('لحاظ‌شده در گزارش', 'Included in reports', 'مُضمَّن في التقارير'),
    excluded: t('خارج از گزارش', 'Excluded from reports', 'مُستبعَد من التقارير'),
  };
  // Both tables lack an entry for "all", so that is ruled out before each lookup. Only the direct
  // parent counts for a subcategory, and at most one of the three date labels appears.
  return [
    ...(type === 'all' ? [] : [types[type]]),
    ...(report === 'all' ? [] : [reports[report]]),
    ...(uncategorizedOnly ? [t('بی‌دسته', 'Uncategorised', 'بلا فئة')] : []),
    // A chosen category stands for its subcategories.
    ...categories
      .filter(({ id, parentId }) => categoryIds.has(id) && !categoryIds.has(parentId ?? ''))
      .map(({ name }) => name),
    ...accounts.filter(({ id }) => accountIds.has(id)).map(({ name }) => name),
    ...(relatedIds.size > 0 ? [t('موارد مرتبط', 'Related items', 'عناصر مرتبطة')] : []),
    ...(first && last ? [`${first} – ${last}`] : []),
    ...(first && !last ? [t(`از ${first}`, `From ${first}`, `من ${first}`)] : []),
    ...(last && !first ? [t(`تا ${last}`, `Until ${last}`, `حتى ${last}`)] : []),
  ];
}
