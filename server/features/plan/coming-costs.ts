// What a household will pay and be done with: loans that end, rents that are renewed, what comes every year.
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
import { rentRenewalsOf } from '#core/model/plan/rent-renewal.ts';
import { mainCategoryOf } from '#core/model/plan/spending.ts';
import { yearlyCosts } from '#core/model/plan/yearly-costs.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { type Basis, livingAmong } from './basis.ts';
import type { ComingEvent } from './goal-dates.ts';

/**
 * Turns what the household owes, rents and spends each year into dated events with sums in rials.
 * Loans give one event at their last installment, while rents and yearly costs are repeated for as
 * many years as the caller asks, with the same sum each time. Repeated events have their date or
 * year in the id, so that each year's can be told apart. The lists are separate for each source,
 * and joining or sorting them is up to the caller.
 */
export const loanEnds = ({ recordsOf, rates, now, t }: Basis): ComingEvent[] =>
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

export function rentRenewals(
  { recordsOf, categories, rates, now, t }: Basis,
  past: readonly Transaction[],
  years: number,
): ComingEvent[] {
  // The next renewal comes from the recurring rules and the past payments together, and `yearly`
  // then repeats it. The sum is not raised for later years; only the note says that rent tends to
  // go up.
  const rules = recordsOf('recurring-transaction', RecurringTransaction);
  return rentRenewalsOf(rules, { categories, rates, past }, now).flatMap(({ ruleId, title, date: next, rials }) =>
    yearly(next, years).map((date) => ({
      id: `rent:${ruleId}:${isoDateText(date)}`,
      kind: 'rent_renewal',
      date,
      title: title || t('اجاره', 'Rent', 'الإيجار'),
      amountRial: rials,
      status: 'info',
      route: `/app/recurring?rule=${encodeURIComponent(ruleId)}`,
      refId: ruleId,
      note: t(
        'زمانِ تمدیدِ قرارداد؛ اجاره معمولاً بالا می‌رود',
        'The contract is renewed; rent usually goes up',
        'تجديد العقد؛ يرتفع الإيجار عادة',
      ),
    })),
  );
}

/** Less than this share of a usual month needs no plan. */
const worthKnowing = 0.1;
/**
 * Limits the categories and not the events: eight categories over three years can give 24 events.
 */
const mostYearly = 8;
/**
 * Matches anywhere in the text, in Persian or English. It has no global flag, so `test` keeps no
 * position between calls and the one expression can be shared.
 */
const schooling = /مدرسه|دانشگاه|شهریه|آموزش|کلاس|school|tuition|university/i;

export function yearlyEvents(
  basis: Basis,
  past: readonly Transaction[],
  usualMonth: number,
  years: number,
): ComingEvent[] {
  const { categories, rates, now, t, language } = basis;
  // The lookup needs a category that exists, so the filter below has to ask `categories.has`
  // first.
  const isMisc = (id: string) => isCopyOf(categories.get(id)!, expenseMiscCategoryId);
  // Only living costs go in, so dues and moved money do not show up as yearly costs. With a usual
  // month of 50,000,000 the threshold is 5,000,000. The largest come first before the list is cut,
  // so the limit drops the smallest.
  return yearlyCosts(livingAmong(basis, past), rates, now, usualMonth * worthKnowing)
    .filter(({ categoryId }) => categories.has(categoryId) && !isMisc(categoryId))
    .sort((a, b) => b.rials - a.rials)
    .slice(0, mostYearly)
    .flatMap(({ categoryId, date: next, rials, timesAYear }) => {
      const { name } = categories.get(categoryId)!;
      // The main category's name is searched too, so that a subcategory with a name of its own is
      // still recognised under a main one for schooling.
      const words = normalizeForSearch(`${name} ${mainCategoryOf(categoryId, categories)?.name}`);
      // The month a year before the next date, as the reason for expecting the cost. It is the
      // same in the events of later years.
      const before = formatJalaliMonthYear(addMonths(yearMonthOf(next), -12), language);
      // The name decides before the frequency: schooling paid twice a year is still tuition, and
      // only other costs are split into those that come several times a year and those that come
      // once.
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

/**
 * No sum is known for the holidays, so the amount is 0 and the event is only a reminder.
 */
export function newYears({ now, t }: Basis, years: number): ComingEvent[] {
  const { year } = toJalali(now);
  // One more than the years asked for: in 1403 with one year ahead this gives 1404 and 1405.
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
