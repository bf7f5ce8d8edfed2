// What a household will pay and be done with: loans that end, rents that are renewed, what comes every year.
import { dayNumber } from '#core/model/day-number.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import {
  addJalaliMonths,
  addMonths,
  formatJalaliMonthYear,
  isoDateText,
  jalaliToDate,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { expenseMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { amountForCurrencyScale, readAmount } from '#core/model/money.ts';
import { mainCategoryOf } from '#core/model/plan/spending.ts';
import { yearlyCosts } from '#core/model/plan/yearly-costs.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { flowOfRule, isRuleEnded } from '#core/model/recurring.ts';
import { roundAway } from '#core/model/round.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { type Basis, livingAmong } from './basis.ts';
import type { TimelineEvent } from './goal-dates.ts';

export const loanEnds = ({ recordsOf, rates, now, t }: Basis): TimelineEvent[] =>
  recordsOf('aghsat', Aghsat)
    .filter((plan) => !isReceivable(plan) && !isSettled(plan))
    .flatMap((plan) => {
      const last = buildInstallmentSchedule(plan, now).at(-1);
      if (!last?.dueDate) return [];
      return [
        {
          id: `loan:${plan.id}`,
          kind: 'loan_freedom',
          date: last.dueDate,
          title: plan.title,
          amountRial: roundAway(rates.inRials(last.left, plan.currencyId) ?? 0),
          status: 'info',
          route: `/app/aghsat/${encodeURIComponent(plan.id)}`,
          refId: plan.id,
          note: t('آخرین قسط', 'The last installment', 'آخر قسط'),
        },
      ];
    });

/** The day itself and the same one in each year after it. */
const yearly = (first: Date, years: number): readonly Date[] =>
  Array.from({ length: years }, (_, index) => addJalaliMonths(first, 12 * index));

/** A rent goes up when its contract is renewed: a year after it last did, or a year after it began. */
export function rentRenewals(
  { recordsOf, categories, rates, now, t }: Basis,
  past: readonly Transaction[],
  years: number,
): TimelineEvent[] {
  return recordsOf('recurring-transaction', RecurringTransaction)
    .filter((rule) => flowOfRule(rule) === 'out' && !isRuleEnded(rule))
    .filter(({ title, categoryId }) => /اجاره|rent/i.test(`${title} ${categories.get(categoryId ?? '')?.name}`))
    .flatMap((rule) => {
      const payments = past.filter(({ recurringTransactionId }) => recurringTransactionId === rule.id);
      // In its own money: a rent in dollars does not rise with the rate.
      const amounts = payments.map(({ mablagh, currencyId }) =>
        amountForCurrencyScale(readAmount(mablagh), currencyId),
      );
      const rise = payments.find((_, index) => index + 1 < amounts.length && amounts[index] !== amounts[index + 1]);
      const next = rule.endDate ? new Date(rule.endDate) : nextAnniversary(rise?.tarikh ?? rule.startDate, now);
      return yearly(next, years).map((date) => ({
        id: `rent:${rule.id}:${isoDateText(date)}`,
        kind: 'rent_renewal',
        date,
        title: rule.title?.trim() || t('اجاره', 'Rent', 'الإيجار'),
        amountRial: rates.inRials(readAmount(rule.mablagh), rule.currencyId) ?? 0,
        status: 'info',
        route: `/app/recurring?rule=${encodeURIComponent(rule.id)}`,
        refId: rule.id,
        note: t(
          'زمانِ تمدیدِ قرارداد؛ اجاره معمولاً بالا می‌رود',
          'The contract is renewed; rent usually goes up',
          'تجديد العقد؛ يرتفع الإيجار عادة',
        ),
      }));
    });
}

/** The day itself is none, also when it is still to come. */
function nextAnniversary(of: string, now: number): Date {
  let date = addJalaliMonths(of, 12);
  for (let years = 2; dayNumber(date) <= dayNumber(now); years++) date = addJalaliMonths(of, 12 * years);
  return date;
}

/** Less than this share of a usual month needs no plan. */
const worthKnowing = 0.1;
const mostYearly = 8;
const schooling = /مدرسه|دانشگاه|شهریه|آموزش|کلاس|school|tuition|university/i;

export function yearlyEvents(
  basis: Basis,
  past: readonly Transaction[],
  usualMonth: number,
  years: number,
): TimelineEvent[] {
  const { categories, rates, now, t, language } = basis;
  const isMisc = (id: string) => isCopyOf(categories.get(id)!, expenseMiscCategoryId);
  return yearlyCosts(livingAmong(basis, past), rates, now, usualMonth * worthKnowing)
    .filter(({ categoryId }) => categories.has(categoryId) && !isMisc(categoryId))
    .sort((a, b) => b.rials - a.rials)
    .slice(0, mostYearly)
    .flatMap(({ categoryId, date: next, rials, timesAYear }) => {
      const { name } = categories.get(categoryId)!;
      const words = normalizeForSearch(`${name} ${mainCategoryOf(categoryId, categories)?.name}`);
      const before = formatJalaliMonthYear(addMonths(yearMonthOf(next), -12), language);
      return yearly(next, years).map((date) => ({
        id: `yearly:${categoryId}:${isoDateText(date)}`,
        kind: schooling.test(words) ? 'tuition' : timesAYear > 1 ? 'season' : 'annual',
        date,
        title: name,
        amountRial: roundAway(rials),
        status: 'info',
        refId: categoryId,
        note: t(`مثل ${before}`, `As in ${before}`, `كما في ${before}`),
      }));
    });
}

export function newYears({ now, t }: Basis, years: number): TimelineEvent[] {
  const { year } = toJalali(now);
  return Array.from({ length: years + 1 }, (_, index) => {
    const next = year + index + 1;
    return {
      id: `nowruz:${next}`,
      kind: 'nowruz',
      date: jalaliToDate(next, 1),
      title: t(`نوروز ${next}`, `Nowruz ${next}`, `نوروز ${next}`),
      amountRial: 0,
      status: 'info',
      note: t(
        'خرج عید را از پیش کنار بگذار',
        'Put the money for the holidays aside in time',
        'ادخر لمصاريف العيد مسبقًا',
      ),
    };
  });
}
