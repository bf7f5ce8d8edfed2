// When a goal will be reached, and whether that is in time: by its monthly plan, else by what a usual month put in.
// Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import {
  addMonths,
  jalaliMonthLength,
  jalaliToDate,
  toJalali,
  type When,
  type YearMonth,
  yearMonthOf,
} from '../jalali.ts';
import { medianOf } from '../median.ts';
import type { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { plannedMonthly } from './goal.ts';
import { clampGrowth } from './growth.ts';
import type { Unit } from './units.ts';
import { costOf, type GoalValue, isReached, signOf } from './value.ts';

export interface GoalPace {
  /** Its share of a month; null while nobody knows, and then nothing is said of when it comes. */
  readonly monthly: number | null;
  /** Until it is reached, at least 1 before that; null: not within ten years. */
  readonly monthsLeft: number | null;
  readonly date: Date | null;
  /** What each month has to bring for the deadline; null without one, or when no share comes before it. */
  readonly neededMonthly: number | null;
  /** What will be missing on the deadline. */
  readonly behind: number;
  /** False for a goal that is late. One that has only just begun may still find its pace. */
  readonly isOnTrack: boolean;
  /** The finished months since the first deposit. */
  readonly historyMonths: number;
}

/** By how much a unit grows in a year; 0 for money and where nobody knows. */
export type GrowthOf = (unit: Unit) => number;

export interface PaceOptions {
  /** What each month brings beyond its share; below 0: less. */
  readonly change?: number;
  /** The growth of what the savings are kept in, where that is not the unit of the latest deposit. */
  readonly savingGrowth?: number;
  /** The day of the month on which the money comes, for a goal without a deposit. */
  readonly payday?: number;
}

const longest = 120;

/** @param deposits the oldest first */
export function goalPace(
  goal: Hadaf,
  deposits: readonly HadafVariz[],
  value: GoalValue,
  growthOf: GrowthOf,
  now: When,
  { change = 0, savingGrowth = growthOfSavings(deposits, growthOf), payday = 1 }: PaceOptions = {},
): GoalPace {
  const nets = monthlyNets(deposits, now);
  const history = nets.slice(0, -1);
  const share = plannedMonthly(goal) || (history.length > 0 ? usualOf(history) : null);
  const monthly = share === null && change <= 0 ? null : Math.max((share ?? 0) + change, 0);
  const nothing = { monthsLeft: null, date: null, neededMonthly: null, behind: 0, isOnTrack: true };
  const unknown = { monthly, ...nothing, historyMonths: history.length };
  if (!value.isPriced || !(value.target > 0)) return unknown;
  if (isReached(value)) return { ...unknown, monthsLeft: 0, date: new Date(now) };

  const depositDay = toJalali(deposits.findLast((deposit) => signOf(deposit) > 0)?.tarikh ?? now).day;
  const course = new Course(value, {
    monthly,
    putIn: Math.max(nets.at(-1) ?? 0, 0),
    day: deposits.length > 0 ? depositDay : payday,
    saved: clampGrowth(savingGrowth),
    target: clampGrowth(growthOf(goal)),
    now,
  });
  const reached = monthly === null ? null : course.reachedIn();
  const when = {
    ...unknown,
    monthsLeft: reached && Math.max(reached.month, 1),
    date: reached?.date ?? null,
  };
  if (!goal.tarikhHadaf) return when;
  const hasPassed = dayNumber(goal.tarikhHadaf) < dayNumber(now);
  const behind = hasPassed ? value.remaining : monthly === null ? 0 : course.missingOn(goal.tarikhHadaf);
  const isBegun = history.length > 0;
  return {
    ...when,
    neededMonthly: course.neededFor(goal.tarikhHadaf),
    behind,
    isOnTrack: behind <= 0 || !(isBegun || hasPassed),
  };
}

/** What it asks for each month: its own plan, else what its deadline needs. */
export const askedMonthly = (goal: Hadaf, { neededMonthly }: Pick<GoalPace, 'neededMonthly'>): number =>
  plannedMonthly(goal) || neededMonthly || 0;

/** "begun": it has no pace yet, or would miss its day as it goes and may still find one. */
export type Standing = 'reached' | 'onTrack' | 'begun' | 'behind';

/** Whoever says whether a goal is on track asks here, so that all say the same. */
export function standingOf(value: GoalValue, { isOnTrack, behind, monthly }: GoalPace): Standing {
  if (isReached(value)) return 'reached';
  if (!isOnTrack) return 'behind';
  return behind > 0 || monthly === null ? 'begun' : 'onTrack';
}

const growthOfSavings = (deposits: readonly HadafVariz[], growthOf: GrowthOf) => {
  const latest = deposits.findLast((deposit) => signOf(deposit) > 0);
  return latest ? growthOf(latest) : 0;
};

/** The next month has the next number. */
function monthNumber(when: When): number {
  const { year, month } = yearMonthOf(when);
  return year * 12 + month;
}

/** What each month brought since the first deposit, blank ones too, the present one last. More taken than given is nothing. */
export function monthlyNets(deposits: readonly HadafVariz[], now: When): readonly number[] {
  const [first] = deposits;
  if (!first) return [0];
  const begin = monthNumber(first.tarikh);
  const nets: number[] = Array.from({ length: Math.max(monthNumber(now) - begin, 0) + 1 }, () => 0);
  for (const deposit of deposits) {
    const month = monthNumber(deposit.tarikh) - begin;
    if (month in nets) nets[month]! += costOf(deposit);
  }
  return nets.map((net) => Math.max(net, 0));
}

/** What a single large month brought promises nothing, and where only every second one brings something, neither does that. */
const usualOf = (nets: readonly number[]): number =>
  Math.min(medianOf(nets), nets.reduce((sum, net) => sum + net, 0) / nets.length);

interface Saving {
  readonly monthly: number | null;
  /** What this month has brought already. */
  readonly putIn: number;
  /** On which the share of each month comes. */
  readonly day: number;
  /** The yearly growth of both sides. */
  readonly saved: number;
  readonly target: number;
  readonly now: When;
}

/** What the coming months bring to a goal: this one what its share still lacks, each later one a share. */
class Course {
  readonly #value: GoalValue;
  readonly #saving: Saving;
  readonly #growth: readonly [saved: number, target: number];

  constructor(value: GoalValue, saving: Saving) {
    this.#value = value;
    this.#saving = saving;
    this.#growth = [(1 + saving.saved) ** (1 / 12), (1 + saving.target) ** (1 / 12)];
  }

  /** What is missing after so many later months; below 0: what is left over. */
  #missingAfter(months: number): number {
    const { monthly, putIn } = this.#saving;
    const [savedGrows, targetGrows] = this.#growth;
    let saved = this.#value.current + Math.max((monthly ?? 0) - putIn, 0);
    for (let month = 1; month <= months; month++) saved = saved * savedGrows + (monthly ?? 0);
    return this.#value.target * targetGrows ** months - saved;
  }

  #depositIn(month: number): Date {
    const { year, month: of }: YearMonth = addMonths(yearMonthOf(this.#saving.now), month);
    return jalaliToDate(year, of, Math.min(this.#saving.day, jalaliMonthLength(year, of)));
  }

  /** Whose deposit day the deadline allows. */
  #laterMonths(deadline: When): number {
    let months = 0;
    while (months < longest && dayNumber(this.#depositIn(months + 1)) <= dayNumber(deadline)) months++;
    return months;
  }

  reachedIn(): { readonly month: number; readonly date: Date } | null {
    const { monthly, now } = this.#saving;
    const [savedGrows, targetGrows] = this.#growth;
    if (!monthly && targetGrows >= savedGrows) return null;
    for (let month = 0; month <= longest; month++) {
      if (this.#missingAfter(month) > 0.5) continue;
      return { month, date: new Date(Math.max(+this.#depositIn(month), +startOfDay(now))) };
    }
    return null;
  }

  missingOn(deadline: When): number {
    const missing = this.#missingAfter(this.#laterMonths(deadline));
    // An estimate of three digits.
    return missing > 0.5 ? Number(missing.toPrecision(3)) : 0;
  }

  neededFor(deadline: When): number | null {
    const { monthly, putIn, now } = this.#saving;
    if (dayNumber(deadline) < dayNumber(now)) return null;
    const later = this.#laterMonths(deadline);
    const isShareOpen = monthly === null ? putIn <= 0 : putIn < monthly;
    const shares = later + (isShareOpen ? 1 : 0);
    const [savedGrows, targetGrows] = this.#growth;
    const missing = this.#value.target * targetGrows ** later - this.#value.current * savedGrows ** later;
    // What comes too late as it goes takes more, and not less: then this month has brought its share.
    const isLate = later > 0 && missing / shares <= (monthly ?? 0) && this.missingOn(deadline) > 0;
    return shares > 0 ? Math.max(missing, 0) / (isLate ? later : shares) : null;
  }
}
