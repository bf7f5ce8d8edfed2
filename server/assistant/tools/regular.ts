// What is paid again and again, and how much that is: "اینترنت خونه رو دادم".
import { dayMs } from '#core/model/day-number.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Question } from '../question.ts';

/** Paid some days sooner, it is still the next one. */
const soonest = 12 * dayMs;

/** The one that was named: its amount in rials where the next payment is due, null where this one is written down already. */
export function regularOf({ basis, pieces }: Question): number | null | undefined {
  const { recordsOf, rates, now } = basis;
  const named = pieces.flatMap((piece) => [...piece.named, ...piece.parts]).filter(({ kind }) => kind === 'rule');
  const ids = new Set(named.map(({ id }) => id));
  const rules = recordsOf('recurring-transaction', RecurringTransaction).filter(
    ({ id, active }) => active && ids.has(id),
  );
  const [rule] = rules;
  if (!rule || rules.length > 1 || rule.transactionType !== 'hazine') return;
  if (Date.parse(rule.nextRunAt) > now + soonest) return null;
  return (rates.inRials(Number(rule.mablagh), rule.currencyId) ?? 0) || undefined;
}
