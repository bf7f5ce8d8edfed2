// What a payment does to a plan. The device and the server both compute it and must come to the same result, down to the
// ids, so that a payment made offline stands as it was once the server has it.
import { dayNumber } from '../day-number.ts';
import { idBeside } from '../ids.ts';
import type { When } from '../jalali.ts';
import { amountText, readAmount } from '../money.ts';
import type { Aghsat, AghsatItem } from '../records/aghsat.ts';
import { dueDateOfNumber } from './due-dates.ts';
import { movedByPayments, slack } from './monthly-purchase.ts';
import { dust, isPaid, isSettled, planPaid, sumItemAmounts } from './plan.ts';
import { buildInstallmentSchedule, type InstallmentScheduleItem } from './schedule.ts';

export interface InstallmentPayment {
  /** Names the payment everywhere: in its request, in what it leaves in the plan, and as the id of its transaction. */
  readonly id: string;
  readonly tarikhPardakht: string;
  readonly amount: number;
  readonly description?: string | null;
  /** It is one installment, though the bank took a little more or less. */
  readonly settles?: boolean;
  /** The transaction that it is known by among the household's expenses. */
  readonly transactionId?: string | null;
}

/** What a payment gives to one installment. */
interface Share {
  readonly installment: InstallmentScheduleItem | undefined;
  readonly amount: number;
  readonly isPaid: boolean;
}

export function withPayment(plan: Aghsat, paid: InstallmentPayment, now: When): Aghsat {
  const items = [...plan.items];
  const payment = { ...paid, amount: paid.amount - penaltyIn(plan, paid, now) };
  const shares = sharesOf(plan, payment, now);
  for (const [place, { installment, amount, isPaid: isWhole }] of shares.entries()) {
    const mablagh = amountText(amount);
    const createdAt = new Date(now).toISOString();
    const transactionId = payment.transactionId ?? null;
    const link = { id: payment.id, mablagh, createdAt, transactionId, tarikhPardakht: null };
    const status = isWhole ? 'paid' : 'pending';
    const begun = items.findIndex(({ id }) => id === installment?.itemId);
    const held = items[begun];
    if (held) {
      const sum = amountText(readAmount(held.mablagh) + amount);
      const part = { ...link, tarikhPardakht: payment.tarikhPardakht };
      items[begun] = { ...held, mablagh: sum, status, transactions: [...held.transactions, part] };
      continue;
    }
    items.push({
      id: place === shares.length - 1 ? payment.id : idBeside(payment.id, place + 1),
      tarikhPardakht: payment.tarikhPardakht,
      mablagh,
      status,
      description: payment.description ?? null,
      madrakCount: 0,
      transactions: [link],
    });
  }
  return withItems(plan, items);
}

/** So much of a late installment a bank may ask for besides. */
const mostPenalty = 0.25;

/** What was paid besides one installment that was late is a penalty: it pays nothing of the next one. */
export function penaltyIn(plan: Aghsat, { amount, tarikhPardakht }: InstallmentPayment, now: When): number {
  const due = plan.aghsatBanki && buildInstallmentSchedule(plan, now).find(({ left }) => left > 0);
  const isLate = due?.dueDate && dayNumber(tarikhPardakht) > dayNumber(due.dueDate);
  if (!isLate || due.partPaid > 0) return 0;
  const besides = amount - due.left;
  return besides > due.left * slack && besides <= due.left * mostPenalty ? besides : 0;
}

/** Fills one installment after the other. The last one takes whatever is over. */
function sharesOf(plan: Aghsat, { amount, settles = false }: InstallmentPayment, now: When): Share[] {
  const open = plan.aghsatBanki ? buildInstallmentSchedule(plan, now).filter(({ left }) => left > 0) : [];
  if (settles || open.length === 0) return [{ installment: open[0], amount, isPaid: true }];
  const shares: Share[] = [];
  let money = amount;
  for (const [place, installment] of open.entries()) {
    const rest = money - installment.left;
    const isLast = rest <= dust || place === open.length - 1;
    shares.push({ installment, amount: isLast ? money : installment.left, isPaid: rest >= -dust });
    if (isLast) break;
    money = rest;
  }
  return shares;
}

/**
 * Whether a payment of the same amount came in since its sender last saw how much was paid: two people of a household wrote
 * down the same one, most likely.
 */
export function isPaidMeanwhile(plan: Aghsat, amount: number, seenPaid: number): boolean {
  let unseen = planPaid(plan) - seenPaid;
  const newestFirst = plan.items
    .flatMap(({ transactions }) => transactions)
    .sort((a, b) => Date.parse(b.createdAt ?? '') - Date.parse(a.createdAt ?? ''));
  for (const { mablagh } of newestFirst) {
    if (unseen <= dust) return false;
    const paid = readAmount(mablagh);
    // The other one may have left out the penalty.
    if (amount >= paid * (1 - slack) && amount <= paid * (1 + mostPenalty)) return true;
    unseen -= paid;
  }
  return false;
}

/** The plan with these payments and everything that follows from them. */
export function withItems(plan: Aghsat, items: readonly AghsatItem[]): Aghsat {
  const paidCount = items.filter(isPaid).length;
  const count = plan.aghsatBanki?.teadadAghsat || paidCount;
  const paid = {
    ...plan,
    items,
    tedadAghsatPardakhtShode: Math.min(paidCount, count),
    mablaghPardakhtShode: amountText(sumItemAmounts(items)),
  };
  const terms = plan.aghsatShakhs;
  return {
    ...paid,
    aghsatBanki: withNextDue(paid),
    aghsatShakhs: terms && movedByPayments(terms, planPaid(plan), planPaid(paid)),
  };
}

function withNextDue(plan: Aghsat): Aghsat['aghsatBanki'] {
  const terms = plan.aghsatBanki;
  const next = terms && !isSettled(plan) ? dueDateOfNumber(terms, plan.tedadAghsatPardakhtShode) : null;
  return terms && { ...terms, tarikhNextAghsat: next?.toISOString() ?? null };
}
