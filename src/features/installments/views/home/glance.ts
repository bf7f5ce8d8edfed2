// The installments as a widget of the phone shows them: one loan, or what is left of all with the next ones to pay.
import { withDay } from '#core/model/glance.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { installmentPaidRatio, isSettled } from '#core/model/installments/plan.ts';
import { amountDueNow, installmentStatusOf } from '#core/model/installments/status.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { inRialsProvider, moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { sortInstallments } from '../../logic/plan-list.ts';
import {
  currencyOf,
  installmentsTitle,
  nextDueText,
  noDateText,
  paidOfText,
  totalLeftText,
  untitledText,
} from '../../logic/texts.ts';
import { remainingSummaryProvider } from '../../store/figures.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';

/**
 * Two kinds of nothing are kept apart: undefined while there are no plans to read yet, and null
 * once they are there but none is unsettled.
 */
export const installmentsGlance: GlanceOf = (get, { size, config }) => {
  if (!get(plansProvider)) return;
  const plans = get(debtPlansProvider).filter((plan) => !isSettled(plan));
  const [first] = plans;
  if (!first) return null;
  const [t, language, money] = [get(textsProvider), get(localeControllerProvider), get(moneyProvider)];
  const today = get(todayProvider);
  // Shows what is due as of today in the plan's own currency, so amounts of different plans aren't
  // comparable as they stand.
  const amountOf = (plan: Aghsat) => money.own(amountDueNow(plan, today), currencyOf(plan));
  const toneOf = (plan: Aghsat) => (installmentStatusOf(plan, today) === 'overdue' ? 'bad' : 'neutral');
  const titleOf = (plan: Aghsat) => plan.title || untitledText(t);
  const dayOf = (plan: Aghsat) => {
    const date = nextDueDate(plan);
    return date && formatJalaliDayMonth(date, language);
  };
  if (size === 'small') {
    // The configured loan may be settled or gone by now, or none was configured. The first
    // unsettled plan then stands in; the check above makes sure there is one.
    const plan = plans.find(({ id }) => id === config.aghsatId) ?? first;
    const day = dayOf(plan);
    return {
      title: titleOf(plan),
      hero: {
        label: day ? `${nextDueText(t)}: ${day}` : noDateText(t),
        value: amountOf(plan),
        tone: toneOf(plan),
        progress: installmentPaidRatio(plan),
      },
      footer: paidOfText(t, plan),
      section: 'aghsat',
    };
  }
  // The headline is one total given in rials, while the rows keep the currencies of their plans,
  // which is why sorting needs inRialsProvider to compare them. flatMap also filters: a plan
  // without a next due date gives an empty array, so three plans with one undated make two rows.
  // The list isn't cut to a length here.
  return {
    title: installmentsTitle(t),
    hero: { label: totalLeftText(t), value: money.ofRials(get(remainingSummaryProvider).totalRemaining) },
    rows: sortInstallments(plans, 'urgency', get(inRialsProvider), today).flatMap((plan) => {
      const day = dayOf(plan);
      return day ? [{ label: withDay(titleOf(plan), day), value: amountOf(plan), tone: toneOf(plan) }] : [];
    }),
    section: 'aghsat',
  };
};
