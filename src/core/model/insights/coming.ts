// What comes once a year, found in years of records, which only the server holds.

import { dayNumber } from '../day-number.ts';
import { isoDateText, type When } from '../jalali.ts';
import type { DearMonth } from '../plan/dear-month.ts';
import type { RentRenewal } from '../plan/rent-renewal.ts';
import { roundUp } from '../plan/split.ts';
import type { YearlyCost } from '../plan/yearly-costs.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';

/**
 * Findings may run without it; they then read an empty list or stop early, and say nothing.
 */
export interface ComingCosts {
  readonly yearly: readonly YearlyCost[];
  readonly rents: readonly RentRenewal[];
  /** The next month, if it costs more every year. */
  readonly dearMonth: DearMonth | null;
}

const month = 30;
/**
 * Negative for a day that has passed, which isAhead therefore turns away.
 */
const daysUntil = (date: When, today: When) => dayNumber(date) - dayNumber(today);
/** Early enough to save for it. */
const isAhead = (date: When, today: When) => daysUntil(date, today) >= 3 && daysUntil(date, today) <= 2 * month;

const yearlyCost: Finding = {
  code: 'annual.upcoming',
  tone: 'info',
  tier: 3,
  find: ({ coming, facts: { books, today } }) =>
    (coming?.yearly ?? []).flatMap(({ categoryId, date, rials, timesAYear }) => {
      // A category that is gone or has a blank name cannot be spoken of, so its cost is dropped.
      const title = books.categories.get(categoryId)?.name.trim();
      // What comes more than twice a year is not treated as a yearly cost.
      if (!title || timesAYear > 2 || !isAhead(date, today)) return [];
      const expectedRial = Math.round(rials);
      // Whole months still to go, at most 2 because isAhead ends at 60 days. The step divides by
      // one more, as the current month can save too: 12 million due in 50 days gives 1 month and
      // 12 / 2 = 6 a month. Under 30 days no step is given.
      const months = Math.floor(daysUntil(date, today) / month);
      return {
        fact: { number: expectedRial, unit: 'rial', period: isoDateText(date) } as const,
        says: say('ins.annual.upcoming', { title, date: isoDateText(date), expectedRial }),
        step: months > 0 ? say('ins.annual.upcoming.action', { sinkingRial: roundUp(rials / (months + 1)) }) : null,
        evidence: [`category:${categoryId}`],
        ref: categoryId,
        route: '/app/timeline',
        approx: true,
      };
    }),
};

const dearMonth: Finding = {
  code: 'season.upcoming',
  tone: 'info',
  tier: 4,
  lasts: 'month',
  // The month arrives already chosen, so no distance in days is checked here as it is for the
  // other two.
  find({ coming }) {
    if (!coming?.dearMonth) return;
    const { month: next, more, share } = coming.dearMonth;
    // The share is a fraction and is told in percent: 0.25 becomes 25.
    const figures = { month: next, factorPct: share * 100, extraRial: Math.round(more) };
    return {
      fact: { number: figures.extraRial, unit: 'rial' },
      says: say('ins.season.upcoming', figures),
      step: say('ins.season.upcoming.action', { extraRial: figures.extraRial }),
      route: '/app/plan',
      approx: true,
    };
  },
};

const rentRenewal: Finding = {
  code: 'rent.anniversary',
  tone: 'info',
  tier: 3,
  find: ({ coming, facts: { today } }) =>
    (coming?.rents ?? [])
      .filter((rent) => isAhead(rent.date, today))
      .map(({ ruleId, date: day, rise, rials }) => {
        const date = isoDateText(day);
        // The id goes into a query string and is encoded so that its characters cannot break the
        // route.
        const about = { route: `/app/recurring?rule=${encodeURIComponent(ruleId)}`, ref: ruleId } as const;
        const fact = { number: daysUntil(day, today), unit: 'days', period: date } as const;
        // Without a known rise only the date can be told, with no amount to prepare for.
        if (rise === null) return { ...about, fact, says: say('ins.rent.anniversary.date', { date }) };
        // A rise of 0.2 on a rent of 100 million is told as 20 percent, and the step names 20
        // million more, rounded up.
        return {
          ...about,
          fact,
          says: say('ins.rent.anniversary.maybe', { date, increasePct: rise * 100 }),
          step: say('ins.rent.anniversary.action', { increaseRial: roundUp(rials * rise) }),
          approx: true,
        };
      }),
};

export const comingFindings: readonly Finding[] = [yearlyCost, rentRenewal, dearMonth];
