// "اگه تا آخر ماه رستوران نریم چقد میمونه": what the month leaves over without a habit.
import { leftAtMonthEnd, purseOf } from '#core/model/advice/may-spend.ts';
import { joinedList } from '#core/model/language.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';

/**
 * Adds what the named categories are still expected to cost this month to what would be left at
 * month end. Returns undefined when the question is not about habits, names no category, or has no
 * forecast.
 */
export function withoutHabits(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, advice, now, categories } = basis;
  if (question.args.of !== 'habits') return;
  const named = question.allNamed('category');
  const ids = new Set(named.map(({ id }) => id));
  // A category counts if it was named itself or if its parent was, so naming a group spares its
  // direct children too. Deeper levels are not looked up.
  const isSpared = (id: string | null) => id !== null && (ids.has(id) || ids.has(categories.get(id)?.parentId ?? ''));
  const coming = ids.size > 0 ? factsFor(basis, now).stillToCome(isSpared) : null;
  if (!coming) return;
  // Only after the last early return, so a question that is passed on keeps its times.
  for (const time of question.reading.times) question.take(time);
  const left = leftAtMonthEnd(purseOf(advice, true));
  // Dues still to come plus the daily rate for the days left: 500,000 + 200,000 * 10 is 2,500,000
  // rials.
  const spared = coming.dues + coming.aDay * coming.days;
  const rest = left + spared;
  // Rounded to ten rials, which is one toman: 1,234,567 becomes 1,234,570. The sum loses its sign
  // here, and the sign of rest picks the wording below.
  const [usual, more, sum] = [left, spared, Math.abs(rest)].map((rials) => money.ofRials(Math.round(rials / 10) * 10));
  const names = joinedList(
    t,
    named.map(({ name }) => t(`«${name}»`, `“${name}”`, `«${name}»`)),
  );
  return {
    text:
      rest >= 0
        ? t(
            `بدون ${names} آخر ماه حدود ${sum} می‌ماند، ${more} بیشتر از ${usual} همیشگی.`,
            `Without ${names} about ${sum} is left at month end: ${more} more than the usual ${usual}.`,
            `من دون ${names} يبقى نحو ${sum} في نهاية الشهر، أي ${more} أكثر من ${usual}.`,
          )
        : t(
            `بدون ${names} هم آخر ماه ${sum} کم می‌آوری.`,
            `Without ${names}, too, ${sum} is missing at month end.`,
            `حتى من دون ${names} ينقصك ${sum} في نهاية الشهر.`,
          ),
    links: [{ title: t('بودجه‌ها', 'Budgets', 'الميزانيات'), route: '/app/budgets' }],
  };
}
