// What this month's money was spent on, in one line.
import type { MoneyFlow } from '#core/model/advice/flow.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { formatPercent } from '#core/model/format.ts';
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import { categoryEmoji } from '#features/reports/index.ts';

/** Undefined while nothing was spent. */
export function monthSpending(
  { everyday, categories }: MoneyFlow,
  { language, amount, categoryName }: Wording,
): Explanation | undefined {
  // Nothing is sorted here, so this relies on the categories arriving with the largest first.
  const dearest = categories.slice(0, 3);
  const [first] = dearest;
  // Both checks are needed: the amount may be zero or negative, and the list may be empty.
  if (everyday <= 0 || !first) return;
  const name = categoryName(first.categoryId);
  const line = dearest
    .map(({ categoryId, share }) => {
      const category = categoryName(categoryId);
      // The invisible marks isolate the name, so that a right-to-left name does not reorder the
      // percentage and the dots around it. Trimming removes the leading space when there is no
      // emoji.
      return `${categoryEmoji(category)} ${formatPercent(share * 100, language)} \u2068${category}\u2069`.trim();
    })
    .join(' · ');
  // At exactly half the line with up to three categories is still shown; the rows carry the
  // amounts either way.
  const isMostOfIt = first.share > 0.5;
  return {
    text: isMostOfIt
      ? textsIn[language](
          `بیشتر خرج روزمره‌ات این ماه رفت برای «${name}»`,
          `Most of your everyday spending this month went to “${name}”`,
          `ذهب معظم إنفاقك اليومي هذا الشهر إلى «${name}»`,
        )
      : line,
    tone: isMostOfIt ? 'watch' : 'neutral',
    rows: dearest.map(({ categoryId, amount: rials }) => ({ label: categoryName(categoryId), value: amount(rials) })),
  };
}
