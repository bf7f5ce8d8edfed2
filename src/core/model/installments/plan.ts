// What a plan of installments says about itself: how much there is to pay, how much is paid, whether it is over.
import { amountText, readAmount } from '../money.ts';
import type { Aghsat, AghsatItem } from '../records/aghsat.ts';

/** Less than this is what rounding left over. */
export const dust = 0.5;

export const planTotal = (plan: Aghsat): number => readAmount(plan.mablaghKol);
export const planPaid = (plan: Aghsat): number => readAmount(plan.mablaghPardakhtShode);
/** Below 0 when more was paid than there was to pay. */
export const planRemaining = (plan: Aghsat): number => planTotal(plan) - planPaid(plan);

/** What binary fractions leave over is no amount. */
export const exceedsRemaining = (plan: Aghsat, amount: number): boolean => amount - planRemaining(plan) > 0.0001;

/** From 0 to 1. */
export const installmentPaidRatio = (plan: Aghsat): number =>
  planTotal(plan) > 0 ? Math.min(Math.max(planPaid(plan) / planTotal(plan), 0), 1) : 0;

/** By its amount, or because every installment was paid, though the bank took a little less for some. */
export function isSettled(plan: Aghsat): boolean {
  const count = plan.aghsatBanki?.teadadAghsat ?? 0;
  return planRemaining(plan) <= dust || (count >= 1 && plan.tedadAghsatPardakhtShode >= count);
}

/** Money that others owe the person. */
export const isReceivable = (plan: Aghsat): boolean => plan.jahat === 'talab';

export const isPaid = (item: AghsatItem): boolean => item.status === 'paid';
export const sumItemAmounts = (items: readonly AghsatItem[]): number =>
  items.reduce((sum, { mablagh }) => sum + readAmount(mablagh), 0);

/** As the money moved: an installment that was paid in parts stands once for each of them, with its own day. */
export const asPaid = (items: readonly AghsatItem[]): readonly AghsatItem[] =>
  items.flatMap((item) => {
    const later = item.transactions.filter(({ tarikhPardakht }) => tarikhPardakht);
    if (later.length === 0) return [item];
    const parts = later.map((link) => ({
      ...item,
      mablagh: link.mablagh,
      tarikhPardakht: link.tarikhPardakht,
      transactions: [link],
    }));
    const rest = readAmount(item.mablagh) - sumItemAmounts(parts);
    const transactions = item.transactions.filter((link) => !later.includes(link));
    return rest > dust ? [{ ...item, mablagh: amountText(rest), transactions }, ...parts] : parts;
  });

/** What a loan takes every month; 0 for a purchase, whose terms nobody vouches for, and once it is paid off. */
export const monthlyAmount = (plan: Aghsat): number => (isSettled(plan) ? 0 : agreedMonthlyAmount(plan));

export function agreedMonthlyAmount(plan: Aghsat): number {
  const terms = plan.aghsatBanki;
  if (!terms) return 0;
  const typed = readAmount(terms.mablahgEachAghsat);
  const each = typed > 0 ? typed : planTotal(plan) / Math.max(terms.teadadAghsat, 1);
  return terms.bazPardakhtType === 'roozane' ? (each * 30) / daysBetween(terms) : each;
}

export const daysBetween = ({ bazPardakhtValue }: { readonly bazPardakhtValue: number }): number =>
  bazPardakhtValue > 0 ? bazPardakhtValue : 30;

/** An amount in rials, in which all are added up; null, and not counted, when nobody knows its rate. */
export type InRials = (amount: number, currencyId: string) => number | null;

/** Of one plan; 0 without a rate. */
export const planRials = (plan: Aghsat, amount: number, inRials: InRials): number =>
  inRials(amount, plan.currencyId) ?? 0;
