// When a loan is paid off, its installment is free every month: the person may save it from now on.
import { permissionSetProvider } from '#core/auth/index.ts';
import { agreedMonthlyAmount } from '#core/model/installments/plan.ts';
import { amountText } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { inRialsProvider, plainMoneyProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { whenNothingIsOpen } from '#core/ui/messages/sheets.ts';
import { openGoalForm } from '#features/goals/index.ts';
import { currencyOf } from '../../logic/texts.ts';

/**
 * Offers to turn the installment of a paid-off loan into a monthly saving. It leaves quietly if
 * there is no amount to speak of, the person may not create goals, or the answer is no. Otherwise
 * the goal form opens with a draft for one year. The sheet names the amount in the plan's
 * currency, while the draft is worked out from its value in rials.
 */
export async function offerGoal(plan: Aghsat) {
  const store = appStore();
  const monthly = agreedMonthlyAmount(plan);
  const rials = store.get(inRialsProvider)(monthly, currencyOf(plan));
  // Checked before waiting, so somebody who cannot get the offer causes no wait. A monthly amount
  // of zero ends here as well.
  if (!rials || !store.get(permissionSetProvider).allows('hadaf_create')) return;
  // Lets open sheets close first, so that the question does not come up over them.
  await whenNothingIsOpen();
  const amount = store.get(plainMoneyProvider).own(monthly, currencyOf(plan));
  const wantsGoal = await showConfirmSheet({
    title: tr(`${amount} در ماه آزاد شد`, `${amount} a month just freed up`, `تحرر ${amount} شهريًا`),
    message: tr(
      'به نبودنِ این پول عادت کرده‌ای؛ همین مبلغ را هر ماه برای خودت کنار بگذار تا یک سال بعد یک پس‌اندازِ واقعی داشته باشی.',
      'You’re already used to living without this money; keep setting it aside every month and in a year you’ll have real savings.',
      'اعتدت العيش دون هذا المبلغ؛ ادّخره كل شهر لتملك بعد عام ادخارًا حقيقيًا.',
    ),
    icon: 'savings',
    confirmLabel: tr('ساخت هدف پس‌انداز', 'Create a savings goal', 'إنشاء هدف ادخار'),
    cancelLabel: tr(...words.later),
  });
  if (!wantsGoal) return;
  // A toman is ten rials, hence the division. 5,000,000 rials a month become 500,000 toman monthly
  // and 6,000,000 as the target. The year is multiplied before rounding, so it can differ slightly
  // from twelve rounded months: 1,234,567 rials give 123,457 a month but 1,481,480 in all.
  await openGoalForm({
    draft: {
      onvan: tr(`پس‌انداز به‌جای ${plan.title}`, `Savings instead of ${plan.title}`, `ادخار بدل ${plan.title}`),
      description: tr(
        `ماهانه ${amount}؛ همان قسطی که تمام شد`,
        `${amount} a month; the installment that just ended`,
        `${amount} شهريًا؛ القسط الذي انتهى`,
      ),
      vahedType: 'toman',
      meghdar: amountText(Math.round((12 * rials) / 10)),
      mahaneBarname: amountText(Math.round(rials / 10)),
    },
  });
}
