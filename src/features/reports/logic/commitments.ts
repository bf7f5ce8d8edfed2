// What a household had to pay, collect or keep up in a period: done, missed, or still ahead.
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';
import { dueOfCharge } from '#core/model/dues.ts';
import type { CalendarEventKind } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import type { OwnCharge } from '#core/model/records/building.ts';
import { daysAfter, isWithinDays, type StoryPeriod } from './period.ts';

export interface Commitment extends Pick<DueEntry, 'date' | 'flow' | 'opens'> {
  /** Writing down what is spent is one, too. */
  readonly kind: CalendarEventKind | 'logging';
  readonly id: string;
  /** Empty when nobody gave it a name. */
  readonly title: string;
  /** Null when nobody knows. */
  readonly rials: number | null;
  readonly isDone: boolean;
}

export interface Commitments {
  readonly done: readonly Commitment[];
  readonly missed: readonly Commitment[];
  /** Until the end of the time that follows the period. */
  readonly ahead: readonly Commitment[];
}

/** The earliest first. What fell due in the past is never still ahead. */
export function commitmentsIn(period: StoryPeriod, all: readonly Commitment[], today: When): Commitments {
  const next = daysAfter(period);
  const isLate = ({ date }: Commitment) => dayNumber(date) < dayNumber(today);
  const sorted = all.toSorted((a, b) => dayNumber(a.date) - dayNumber(b.date));
  const within = sorted.filter(({ date }) => isWithinDays(period, date));
  const open = sorted.filter(({ isDone }) => !isDone);
  return {
    done: within.filter(({ isDone }) => isDone),
    missed: within.filter((found) => !found.isDone && isLate(found)),
    ahead: open.filter(
      (found) => !isLate(found) && (isWithinDays(period, found.date) || isWithinDays(next, found.date)),
    ),
  };
}

/** What was paid to a building. Until its manager has confirmed that, it stands on the day on which it was due. */
export function paidCharge(charge: OwnCharge): readonly Commitment[] {
  const due = charge.status !== 'pending' && dueOfCharge({ ...charge, status: 'pending' });
  if (!due) return [];
  const { kind, id, title, flow, amount: rials, date } = due;
  const opens = `/app/buildings/${encodeURIComponent(id)}`;
  return [{ kind, id, title, flow, rials, date: charge.paidAt ?? date, isDone: true, opens }];
}

/** What has to be paid of them; what comes in is no burden. */
export function burdenOf(commitments: readonly Commitment[]): { readonly count: number; readonly rials: number } {
  const toPay = commitments.filter(({ flow }) => flow === 'out');
  return { count: toPay.length, rials: toPay.reduce((sum, { rials }) => sum + (rials ?? 0), 0) };
}

/**
 * What was missed, by what it is: only a payment is late. What others did not pay is no commitment of the household, and neither
 * is a day without a note, for which nobody gave their word.
 */
export const missedApart = ({ missed }: Pick<Commitments, 'missed'>) => ({
  late: missed.filter(({ kind, flow }) => kind !== 'logging' && flow !== 'in'),
  awaited: missed.filter(({ flow }) => flow === 'in'),
  unwritten: missed.filter(({ kind }) => kind === 'logging'),
});
