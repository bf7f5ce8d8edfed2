// "برای چک مبل ماهی چقدر باید کنار بگذارم": what is due once, in equal parts until its day.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Entry } from './entries.ts';

/**
 * Days are divided by this and rounded up, so 30 days make one month but 31 already make two.
 */
const monthDays = 30.4;
/** In rials. */
const roundTo = 100_000;

export function setAsideFor(basis: Basis, { thing: { title }, kind, flow, isOpen, left, dues }: Entry) {
  const { t, money, now, language } = basis;
  const [due] = dues;
  const days = due ? dayNumber(due.date) - dayNumber(now) : 0;
  // Gives undefined for whatever cannot be saved up for: nothing due, already closed, money coming
  // in, a loan, or a day that is today or past. It also keeps `days` above zero, so `months` is at
  // least 1 and the division below is sound.
  if (!due || !isOpen || flow === 'in' || kind === 'loan' || days <= 0) return;
  const months = Math.ceil(days / monthDays);
  const [sum, day] = [money.ofRials(left), formatJalaliDateShort(due.date, now, language)];
  if (months === 1)
    return t(
      `${title} ${day} است؛ همه‌اش را همین ماه باید کنار بگذاری: ${sum}.`,
      `${title} is due on ${day}: put all of it aside this month, ${sum}.`,
      `${title} يستحق في ${day}؛ ضع المبلغ كله جانبًا هذا الشهر: ${sum}.`,
    );
  // Rounded up, so that the parts never fall short of the sum: 10,000,000 over 3 months gives
  // 3,400,000 each, 10,200,000 in all.
  const part = money.ofRials(Math.ceil(left / months / roundTo) * roundTo);
  return t(
    `ماهی ${part}: تا ${day}، ${months} ماه مانده و ${title} ${sum} است.`,
    `${part} a month: ${title} takes ${sum} by ${day}, in ${months} months.`,
    `${part} شهريًا: ${title} يحتاج ${sum} حتى ${day}، خلال ${months} أشهر.`,
  );
}
