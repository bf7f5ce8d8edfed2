// Where the demo family works, and the days since the beginning of last month.
import { startOfDay } from '#core/model/day-number.ts';
import { addMonths, isoDateText, jalaliMonthStart, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

/**
 * Hours are counted from the start of the day, may have fractions, and go beyond 24 when work ends
 * on the next day. Without a kind it is 'work'.
 */
interface Day {
  readonly from?: number;
  readonly to?: number;
  readonly kind?: 'leave';
}

interface Job {
  readonly key: string;
  readonly doc: object;
  /** What is done on the day; nothing on a free one. Weekdays begin with Saturday as 1. */
  day(weekday: number, day: number): Day | undefined;
}

const jobs: readonly Job[] = [
  {
    key: 'office',
    doc: {
      employerName: 'دفتر فنی سازه',
      childCount: 2,
      isMarried: true,
      seniorityYears: 3,
    },
    // The first match wins, so the 9th is leave and the 17th a night shift whatever the weekday.
    // Hour 30 is six in the morning after. Weekday 7 is worked only when it falls in the first
    // seven days of the month, weekday 6 not at all, and on days divisible by 5 the others last
    // until 17:30.
    day(weekday, day) {
      if (day === 9) return { kind: 'leave' };
      if (day === 17) return { from: 22, to: 30 };
      if (weekday === 7) return day <= 7 ? { from: 9, to: 13 } : undefined;
      return weekday <= 5 ? { from: 8, to: day % 5 === 0 ? 17.5 : 15 } : undefined;
    },
  },
  {
    key: 'school',
    doc: {
      employerName: 'آموزشگاه زبان',
      contractType: 'saati',
      payBasis: 'hourly',
      hourlyRate: '350000',
      syncTransaction: true,
    },
    day: (weekday) => (weekday === 2 || weekday === 4 ? { from: 16, to: 19 } : undefined),
  },
];

/** What his account gets each month, without allowances and before taxes. */
const baseSalaryOf = (net: number) => String(Math.round((net * 0.92) / 100_000) * 100_000);

/**
 * Only gathers the changes and writes nothing itself. The ids are made from the job's key and the
 * date, so both must stay as they are for a shift to keep its id.
 */
export function work({ id, until, payments }: Household): Change[] {
  const changes: Change[] = [];
  // The last payment with this title counts. A net of 50,000,000 gives a base of 46,000,000;
  // without such a payment the base is '0'.
  const salary = payments.findLast(({ due }) => due?.title === 'حقوق امیر')?.toman ?? 0;
  for (const { key, doc, day: doneOn } of jobs) {
    const employmentId = id(`job ${key}`);
    changes.push({
      kind: 'employment',
      id: employmentId,
      doc: { baseSalary: baseSalaryOf(salary), ...doc, currencyId: tomanCurrencyId },
    });
    const today = startOfDay(until);
    // Begins with the first day of the previous Jalali month and stops before today, which is not
    // over yet.
    for (let date = jalaliMonthStart(addMonths(yearMonthOf(until), -1)); date < today; date = startOfDay(date, 1)) {
      const { weekday, day } = toJalali(date);
      const done = doneOn(weekday, day);
      if (!done) continue;
      const at = (hours: number) => new Date(date.getTime() + hours * 3_600_000).toISOString();
      const shift = id(`shift ${key} ${isoDateText(date)}`);
      const { kind = 'work', from, to } = done;
      // A day of leave has no hours: its shift is recorded all the same, with no punches.
      const punches =
        from && to ? [{ id: id(`punch ${key} ${isoDateText(date)}`), checkIn: at(from), checkOut: at(to) }] : [];
      // The date is that of the day on which the shift began, also when it ends after midnight.
      changes.push({
        kind: 'work-shift',
        id: shift,
        doc: { employmentId, workDate: date.toISOString(), kind, punches },
      });
    }
  }
  return changes;
}
