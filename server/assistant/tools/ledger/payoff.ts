// "اگه بخوام وام خودرو رو یه جا تسویه کنم چقدر باید بدم": all that is left, and what that is worth today, as the page of the loan says.
import { remainingLoanValue } from '#core/model/installments/early-payoff.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { inRialsOf } from '../due-query.ts';
import type { Entry } from './entries.ts';

/**
 * Builds on what the entry still has open. The total in `left` is the whole answer unless the
 * entry is a loan with an installment record; then the number of open dues is added, and last an
 * estimate of today's value.
 */
export function payoffOf(basis: Basis, { id, left, thing: { title }, dues, kind }: Entry): string {
  const { t, money, now, recordsOf } = basis;
  const sum = money.ofRials(left);
  const plan = kind === 'loan' ? recordsOf('aghsat', Aghsat).find((one) => one.id === id) : undefined;
  // Reached by every entry that is not a loan, and by a loan whose id matches no `aghsat` record.
  // Neither has a plan to value, so the answer stops at the sum and mentions no installments.
  if (!plan)
    return t(
      `برای تسویه‌ی ${title} باید ${sum} بدهی.`,
      `Settling ${title} takes ${sum}.`,
      `تسوية ${title} تحتاج ${sum}.`,
    );
  const count = dues.length;
  const all = t(
    `برای تسویه‌ی «${title}» ${sum} مانده است، در ${count} قسط.`,
    `${sum} of “${title}” is left, in ${count} installments.`,
    `بقي من «${title}» ${sum} في ${count} أقساط.`,
  );
  const value = remainingLoanValue(plan, now);
  if (!value) return all;
  // The value comes in the currency of the plan, so it is turned into rials before rounding to the
  // nearest 10,000: 123,456,789 is shown as 123,460,000, which suits a figure announced as
  // approximate.
  const today = money.ofRials(Math.round((inRialsOf(basis)(value.today, plan.currencyId) ?? 0) / 10_000) * 10_000);
  return `${all} ${t(
    `اگر بانک سود قسط‌های آینده را کم کند، حدود ${today} می‌شود؛ عدد قطعی را بانک می‌گوید.`,
    `If the bank waives the interest still to come, it is about ${today}; only the bank knows the exact figure.`,
    `إذا أسقط البنك فائدة الأقساط القادمة يصبح نحو ${today}؛ الرقم الدقيق لدى البنك.`,
  )}`;
}
