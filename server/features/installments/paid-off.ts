// Tells when a loan is paid off, and what that leaves for other things.
import { dayNumber } from '#core/model/day-number.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { agreedMonthlyAmount, asPaid, isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Source } from '#server/api/telling.ts';

/** In days: what was entered long after the last payment is no news. */
const isNews = 2;

/** When money last moved for it. */
export const lastPayment = ({ items }: Aghsat) =>
  Math.max(...asPaid(items).map(({ tarikhPardakht }) => Date.parse(tarikhPardakht ?? '') || 0));

export const paidOff: Source = ({ recordsOf, t, money }, { after, until }) =>
  recordsOf('aghsat', Aghsat)
    .filter((plan) => isSettled(plan) && !isReceivable(plan) && plan.title.trim())
    .filter((plan) => dayNumber(lastPayment(plan)) > dayNumber(Math.min(after, until)) - isNews)
    .map((plan) => {
      const title = plan.title.trim();
      const monthly = agreedMonthlyAmount(plan) || monthlyShare(plan);
      const freed = monthly > 0 && money.own(monthly, plan.currencyId);
      return {
        key: `paid off ${plan.id}`,
        news: {
          event: 'aghsat.paid_off',
          type: 'success',
          title: t(`«${title}» تسویه شد`, `“${title}” is paid off`, `سُدّد «${title}» بالكامل`),
          message: freed
            ? t(
                `از این به بعد ماهی ${freed} آزاد است.`,
                `${freed} a month is free from now on.`,
                `تحرر ${freed} كل شهر من الآن.`,
              )
            : t('دیگر قسطی از آن نمانده.', 'Nothing is left to pay on it.', 'لم يبق منه شيء.'),
          payload: { aghsatId: plan.id },
        },
      };
    });
