// The week that is over, as the books tell it now: the notice of Saturday morning did not know yet what the bank's messages
// brought since.
import { weekBesideUsual } from '#core/model/advice/compare.ts';
import type { Facts } from '#core/model/advice/facts.ts';
import { toPayBefore } from '#core/model/advice/to-pay.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { textsIn } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Wording } from '#core/model/wording.ts';

/** A difference of less than this is none. */
const level = 5;

export function weekInShort(
  facts: Facts,
  areDuesKnown: boolean,
  { language, amount }: Pick<Wording, 'language' | 'amount'>,
): string {
  const t = textsIn[language];
  const { today, advice } = facts;
  // The same week beside the same others as in the notice and the check-in.
  const { spent: everyday, change } = weekBesideUsual(facts, startOfDay(weekStart(today), -1));
  const spent = amount(everyday);
  const percent = formatPercent(Math.abs(change ?? 0), language);
  const beside =
    change === null || Math.abs(change) < level
      ? ''
      : change > 0
        ? t(
            `، ${percent} بیشتر از هفته‌های دیگرت`,
            `, ${percent} above your other weeks`,
            `، أكثر بنسبة ${percent} من أسابيعك الأخرى`,
          )
        : t(
            `، ${percent} کمتر از هفته‌های دیگرت`,
            `, ${percent} below your other weeks`,
            `، أقل بنسبة ${percent} من أسابيعك الأخرى`,
          );
  const week = t(
    `هفته‌ی پیش ${spent} خرج روزمره داشتی${beside}.`,
    `Last week you had ${spent} of everyday spending${beside}.`,
    `بلغ إنفاقك اليومي الأسبوع الماضي ${spent}${beside}.`,
  );
  if (!areDuesKnown) return week;
  // What is late is to be paid, too.
  const rials = toPayBefore(advice.payables, dayNumber(weekStart(today)) + 7);
  const sum = amount(rials);
  const toPay =
    rials > 0
      ? t(`این هفته ${sum} باید بپردازی.`, `This week you have ${sum} to pay.`, `عليك دفع ${sum} هذا الأسبوع.`)
      : t('این هفته سررسیدی نداری.', 'Nothing falls due this week.', 'لا استحقاقات هذا الأسبوع.');
  return `${week}\n${toPay}`;
}
