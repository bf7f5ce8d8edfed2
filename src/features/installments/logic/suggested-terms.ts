// What the payments so far say about the terms of a purchase that nobody wrote down, or wrote down wrong.
import { dayNumber } from '#core/model/day-number.ts';
import { monthlyDueDate } from '#core/model/installments/due-dates.ts';
import { isPaid, planTotal } from '#core/model/installments/plan.ts';
import { toJalali } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';

export interface SuggestedTerms {
  /** The middle one of the payments; null without any. */
  readonly monthly: number | null;
  /** On which day of the month most were made. */
  readonly day: number | null;
  readonly principal: number | null;
}

function middleOf(amounts: readonly number[]): number | null {
  const sorted = amounts.toSorted((a, b) => a - b);
  const half = sorted.length / 2;
  if (half === 0) return null;
  return (sorted[Math.ceil(half) - 1]! + sorted[Math.floor(half)]!) / 2;
}

/** Of days with as many payments the earlier one. */
function mostFrequent(days: readonly number[]): number | null {
  const counts = [...Map.groupBy(days, (day) => day)].map(([day, same]) => ({ day, count: same.length }));
  return counts.sort((a, b) => b.count - a.count || a.day - b.day)[0]?.day ?? null;
}

export function suggestTerms(plan: Aghsat): SuggestedTerms {
  const paid = plan.items.filter((item) => isPaid(item) && readAmount(item.mablagh) > 0);
  const reminder = plan.aghsatShakhs?.reminderDate;
  const days = paid.flatMap(({ tarikhPardakht }) => (tarikhPardakht ? [toJalali(tarikhPardakht).day] : []));
  return {
    monthly: middleOf(paid.map(({ mablagh }) => readAmount(mablagh))),
    day: mostFrequent(days) ?? (reminder ? toJalali(reminder).day : null),
    principal: planTotal(plan) > 0 ? planTotal(plan) : null,
  };
}

/** In days. Whoever pays monthly has the next part before them by then. */
const longestPause = 45;

/** When the next part is due once the monthly amount is put right: a wrong one has moved the date by the wrong months. */
export function nextDueOnceRight({ items, aghsatShakhs: terms }: Aghsat): Date | null {
  if (!terms?.reminderDate) return null;
  const held = new Date(terms.reminderDate);
  const paidOn = items
    .flatMap(({ tarikhPardakht }) => tarikhPardakht ?? [])
    .toSorted()
    .at(-1);
  const pause = paidOn ? dayNumber(held) - dayNumber(paidOn) : 1;
  return paidOn && (pause <= 0 || pause > longestPause) ? monthlyDueDate(terms, paidOn, 1) : held;
}
