// How a week or some months went, for sentences that praise, warn or compare. The sums that stand beside them are those of
// the books. Every sum is in rials.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { CategoriesById } from '../plan/spending.ts';
import { type Diary, monthBesideLast, monthSpan, type Span, weekBesideLast, within } from './compare.ts';
import { type CategorySpending, flowOf, type MoneyFlow } from './flow.ts';
import { isIncomeFiled, type Movement } from './meaning.ts';

/** With what a stretch of time is judged. */
export interface Judging {
  readonly movements: readonly Movement[];
  readonly diary: Diary;
  readonly categories: CategoriesById;
  /** Whether all is well today. */
  readonly isAllWell: boolean;
}

export interface Judgement extends MoneyFlow {
  /** Enough of what came in has a category to speak of it. */
  readonly isIncomeFiled: boolean;
  readonly mayPraise: boolean;
  /** Everyday spending of the last month, or of the week, beside the one before; null where they cannot be compared. */
  readonly change: SpendingChange | null;
}

export interface SpendingChange {
  /** 0.1: a tenth more. */
  readonly share: number;
  readonly now: number;
  /** Up to the same day. */
  readonly before: number;
  /** The largest differences first. */
  readonly categories: readonly { readonly categoryId: string | null; readonly change: number }[];
}

interface Days {
  readonly isWeek: boolean;
  readonly first: When;
  readonly last: When;
}

export function judge(judging: Judging, { isWeek, first, last }: Days, today: When): Judgement {
  const { movements, diary, categories, isAllWell } = judging;
  const from = dayNumber(first);
  const isRunning = dayNumber(last) >= dayNumber(today);
  const end = isRunning ? new Date(today) : new Date(last);
  const own = within(movements, { from, length: dayNumber(end) - from + 1 });
  const compare = isWeek ? weekBesideLast : monthBesideLast;
  const { spent, byNow, change } = compare(diary, movements, categories, end);
  return {
    ...flowOf(own),
    isIncomeFiled: isIncomeFiled(own),
    mayPraise: (isAllWell || !isRunning) && !own.some(({ meaning }) => meaning === 'spike'),
    change:
      change === null
        ? null
        : { share: change / 100, now: spent, before: byNow, categories: differences(movements, isWeek, end) },
  };
}

function differences(movements: readonly Movement[], isWeek: boolean, end: Date): SpendingChange['categories'] {
  const start = isWeek ? dayNumber(end) - ((end.getDay() + 1) % 7) : monthSpan(end).from;
  const length = dayNumber(end) - start + 1;
  const before = isWeek ? { from: start - 7, length } : monthSpan(end, -1);
  const sharesIn = (span: Span): readonly CategorySpending[] => flowOf(within(movements, span)).categories;
  const changes = new Map(
    sharesIn({ ...before, length: Math.min(length, before.length) }).map(({ categoryId, amount }) => [
      categoryId,
      -amount,
    ]),
  );
  for (const { categoryId, amount } of sharesIn({ from: start, length })) {
    changes.set(categoryId, (changes.get(categoryId) ?? 0) + amount);
  }
  return Array.from(changes, ([categoryId, change]) => ({ categoryId, change }))
    .filter(({ change }) => change !== 0)
    .sort((a, b) => Math.abs(b.change) - Math.abs(a.change))
    .slice(0, 3);
}
