// What is paid again and again, and how much that is: "اینترنت خونه رو دادم".
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';

export interface Regular {
  readonly title: string;
  readonly rials: number;
  /** When this month's was written down; undefined where the next payment is due. */
  readonly recorded?: Date;
}

/** Paid some days sooner, it is still the next one. */
const soonest = 12 * dayMs;

const fewest = 3;

/** "پول سرویس هستی رو ریختم": nobody made a rule of it, and it was as much each of the last months. */
function sameEachMonth({ basis, pieces }: Question): Regular | undefined {
  const { db, owner, now, rates } = basis;
  const [title, ...others] = pieces.length === 1 ? pieces[0]!.titles : [];
  if (!title || others.length > 0) return;
  const paid = transactionsBetween(db, owner, startOfDay(now, -fewest * mostDays), startOfDay(now, 1))
    .filter(({ transactionType, description }) => transactionType === 'hazine' && description === title)
    .map((one) => ({ at: Date.parse(one.tarikh ?? ''), rials: rialsOf(one, rates) ?? 0 }))
    .toSorted((a, b) => b.at - a.at);
  const [last] = paid;
  const isMonthly = paid.every(({ at }, index) => index === 0 || paid[index - 1]!.at - at > leastDays * dayMs);
  if (!last || paid.length < fewest || !isMonthly || paid.some(({ rials }) => rials !== last.rials)) return;
  const isRecorded = now - last.at < mostDays * dayMs - soonest;
  return { title, rials: last.rials, ...(isRecorded && { recorded: new Date(last.at) }) };
}
/** Of a month. */
const [leastDays, mostDays] = [25, 32];

/** The one that was named, and how much it is each time. */
export function regularOf(question: Question): Regular | undefined {
  const { basis, pieces } = question;
  const { recordsOf, rates, now } = basis;
  const named = pieces.flatMap((piece) => [...piece.named, ...piece.parts]).filter(({ kind }) => kind === 'rule');
  const ids = new Set(named.map(({ id }) => id));
  const rules = recordsOf('recurring-transaction', RecurringTransaction).filter(
    ({ id, active, transactionType }) => active && transactionType === 'hazine' && ids.has(id),
  );
  const [rule] = rules;
  if (!rule) return sameEachMonth(question);
  if (rules.length > 1) return;
  const rials = rates.inRials(Number(rule.mablagh), rule.currencyId);
  const isRecorded = Date.parse(rule.nextRunAt) > now + soonest && rule.lastRunAt;
  return rials
    ? { title: rule.title ?? '', rials, ...(isRecorded && { recorded: new Date(rule.lastRunAt!) }) }
    : undefined;
}
