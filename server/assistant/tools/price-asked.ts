// "پول داریم تلویزیون بخریم؟": nobody said what it costs, and so much the month has room for.
import { leftOver, purseOf } from '#core/model/advice/may-spend.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';

/**
 * Answers a wish to buy that names no price: it tells what the purse has left this month, adds the
 * savings if there are some, and asks for the price. Without a history in the purse it gives no
 * answer.
 */
export function askForPrice({ basis }: Question): Answer | undefined {
  const { t, money, advice } = basis;
  const purse = purseOf(advice, true);
  if (!purse.hasHistory) return;
  const left = leftOver(purse);
  // The sign of `left` picks the sentence below, so the sum itself is shown without it: -2,000,000
  // reads as 2,000,000 missing.
  const [rest, savings] = [Math.abs(left), advice.atHand.savings].map((rials) => money.ofRials(rials));
  const room =
    left > 0
      ? t(
          `این ماه تا ${rest} می‌توانی خرج کنی و آخر ماه کم نیاوری.`,
          `This month you can spend up to ${rest} without running short.`,
          `يمكنك إنفاق حتى ${rest} هذا الشهر دون أن ينقصك المال.`,
        )
      : t(
          `این ماه جایی برای خرید اضافه نیست؛ آخر ماه ${rest} کم است.`,
          `There is no room for it this month: ${rest} is missing at its end.`,
          `لا مجال لشراء إضافي هذا الشهر؛ ينقص ${rest} في نهايته.`,
        );
  const kept =
    advice.atHand.savings > 0
      ? t(` در پس‌انداز هم ${savings} هست.`, ` Your savings hold ${savings}.`, ` وفي مدخراتك ${savings}.`)
      : '';
  return {
    text: `${room}${kept} ${t('قیمتش چقدر است؟', 'What does it cost?', 'كم سعره؟')}`,
    isAsking: true,
  };
}
