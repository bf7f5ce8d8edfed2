// Purchases that are paid month by month without the terms of a bank: their due date moves on with what was paid.
import { readAmount } from '../money.ts';
import type { Aghsat, AghsatShakhs } from '../records/aghsat.ts';
import { inCalendar, monthlyDueDate } from './due-dates.ts';

/** What is missing or too much by less than this share of an installment moves no due date: people and banks round. */
export const slack = 0.01;
/** It adds up from month to month, but whoever leaves out a quarter of an installment has not paid it. */
const mostSlack = 0.25;
export const slackAfter = (months: number): number => Math.min(slack * Math.max(Math.ceil(months), 1), mostSlack);

const shareOf = (terms: AghsatShakhs | null) => (terms?.reminderDate ? readAmount(terms.mablaghMahane) : 0);

/** The amount due every month; 0 when the plan has none, so that its whole rest falls due on one day. */
export const monthlyShare = (plan: Aghsat): number => (plan.aghsatBanki ? 0 : shareOf(plan.aghsatShakhs));

export const monthsPaid = (paid: number, share: number): number => Math.floor(paid / share + slackAfter(paid / share));

/** The terms after payments that changed the paid amount. Back, when some were taken back. */
export function movedByPayments(terms: AghsatShakhs, paidBefore: number, paidAfter: number): AghsatShakhs {
  const share = shareOf(terms);
  const months = share > 0 ? monthsPaid(paidAfter, share) - monthsPaid(paidBefore, share) : 0;
  const due = inCalendar(new Date(terms.reminderDate ?? 0));
  const moved = months && due && monthlyDueDate(terms, due, months);
  return moved ? { ...terms, reminderDate: moved.toISOString() } : terms;
}
