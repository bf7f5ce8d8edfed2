// The week that is over, as the books tell it now: the notice of Saturday morning did not know yet what the bank's messages
// brought since.
import type { Facts, Period } from '#core/model/advice/facts.ts';
import { toPayBefore } from '#core/model/advice/to-pay.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { textsIn } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Wording } from '#core/model/wording.ts';

export function weekInShort(
  facts: Facts,
  areDuesKnown: boolean,
  { language, amount }: Pick<Wording, 'language' | 'amount'>,
): string {
  const t = textsIn[language];
  const { today, advice } = facts;
  const day = startOfDay(weekStart(today), -1);
  const last: Period = { isWeek: true, first: day, last: day };
  const spent = amount(facts.flowIn(last).everyday);
  const change = facts.compared(last)?.share ?? 0;
  const percent = formatPercent(Math.abs(change) * 100, language);
  const least = 0.005;
  const beside =
    Math.abs(change) < least
      ? ''
      : change > 0
        ? t(
            `، ${percent} بیشتر از هفته‌ی قبلش`,
            `, ${percent} more than the week before`,
            `، أكثر بنسبة ${percent} من الأسبوع الذي قبله`,
          )
        : t(
            `، ${percent} کمتر از هفته‌ی قبلش`,
            `, ${percent} less than the week before`,
            `، أقل بنسبة ${percent} من الأسبوع الذي قبله`,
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
