// What everyday life usually costs. Every sum is in rials.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { type Diary, type Span, within } from './compare.ts';
import { everydayIn, type Movement } from './meaning.ts';

/** What tells how a month usually is, with how many days each part stands for; a month stands for itself. */
export interface UsualParts {
  readonly parts: readonly (readonly Movement[])[];
  readonly days: number | null;
}

const fewestDays = 14;

const fewestLivedDays = 3;

/** What a finished day has cost since the household came, over four weeks at most; null on the first days. */
export function dayLived(diary: Diary, movements: readonly Movement[], now: number): number | null {
  const length = Math.min(now - diary.first, 28);
  return length >= fewestLivedDays ? everydayIn(within(movements, { from: now - length, length })) / length : null;
}

/** The told months; before there is one, the finished days since the household came, once they tell enough. */
export function usualPartsOf(
  diary: Diary,
  told: readonly Span[],
  movements: readonly Movement[],
  today: When,
): UsualParts | null {
  if (told.length > 0) return { parts: told.map((span) => within(movements, span)), days: null };
  const length = dayNumber(today) - diary.first;
  const sofar = { from: diary.first, length };
  if (length < fewestDays || !diary.isTold(sofar)) return null;
  return { parts: [within(movements, sofar)], days: length };
}

/** Of a month that is so long; null while nobody knows. */
export function usualMonth(
  usual: UsualParts | null,
  monthLength: number,
  isCounted: (movement: Movement) => boolean = () => true,
): number | null {
  if (!usual) return null;
  const { parts, days } = usual;
  const sum = medianOf(parts.map((part) => everydayIn(part.filter(isCounted))));
  return Math.max(days === null ? sum : (sum / days) * monthLength, 0);
}
