// What a household pays for again and again, in the three months before a given one.
import type { Explanation } from '#core/model/explanation.ts';
import { formatNumber } from '#core/model/format.ts';
import { addMonths, type YearMonth } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import type { Wording } from '#core/model/wording.ts';
import { type AmountOf, transactionsOfMonth } from '#features/transactions/index.ts';
import { categoryEmoji } from './category-emoji.ts';

export interface SpendingHabit {
  readonly categoryId: string;
  readonly timesPerMonth: number;
  readonly amountPerTime: number;
  readonly amountPerMonth: number;
  /** Against the three months before those; null while the household has none. */
  readonly change: number | null;
}

const leastTimes = 3;

/**
 * At most three; the most frequent and most regular first.
 * @param transactions the newest first
 */
export function spendingHabitsOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  isEveryday: (transaction: Transaction) => boolean,
  reference: YearMonth,
): readonly SpendingHabit[] {
  const monthsFrom = (first: number) =>
    [first, first + 1, first + 2].map((back) => transactionsOfMonth(transactions, addMonths(reference, -back)));
  const byCategory = (months: readonly (readonly Transaction[])[]) =>
    months.map((month) =>
      Map.groupBy(
        month.filter((transaction) => transaction.categoryId !== null && isEveryday(transaction)),
        ({ categoryId }) => categoryId!,
      ),
    );

  const recent = byCategory(monthsFrom(1));
  const olderMonths = monthsFrom(4);
  const older = byCategory(olderMonths);
  const hasOlder = olderMonths.some((month) => month.length > 0);
  const countsOf = (months: typeof recent, id: string) => months.map((month) => month.get(id)?.length ?? 0);

  const habits = [...new Set(recent.flatMap((month) => [...month.keys()]))].flatMap((categoryId) => {
    const counts = countsOf(recent, categoryId);
    const times = sumOf(counts);
    const timesPerMonth = times / 3;
    if (timesPerMonth < leastTimes) return [];
    const spent = sumOf(recent.flatMap((month) => (month.get(categoryId) ?? []).map(amountOf)));
    const deviation = Math.sqrt(sumOf(counts.map((count) => (count - timesPerMonth) ** 2)) / 3) / timesPerMonth;
    const change = hasOlder ? timesPerMonth - sumOf(countsOf(older, categoryId)) / 3 : null;
    const habit = { categoryId, timesPerMonth, amountPerTime: spent / times, amountPerMonth: spent / 3, change };
    return [{ habit, score: timesPerMonth / (1 + deviation) }];
  });
  return habits
    .toSorted((a, b) => b.score - a.score)
    .slice(0, 3)
    .map(({ habit }) => habit);
}

const sumOf = (numbers: readonly number[]) => numbers.reduce((sum, number) => sum + number, 0);

/** A sentence about the first, and a row for each; undefined without habits. */
export function explainHabits(habits: readonly SpendingHabit[], wording: Wording): Explanation | undefined {
  const first = habits[0];
  if (!first) return;
  const { language, amount, categoryName } = wording;
  const t = textsIn[language];
  const count = (number: number) => formatNumber(number, { language });
  const name = categoryName(first.categoryId);
  const [times, each, monthly] = [
    count(first.timesPerMonth),
    amount(first.amountPerTime),
    amount(first.amountPerMonth),
  ];
  const emoji = categoryEmoji(name);
  const ending = emoji && ` ${emoji}`;
  const sentence = t(
    `ماهی ${times} بار ${name}، هر بار ${each} — ماهی ${monthly}${ending}`,
    `${times}x a month \u2068${name}\u2069, ${each} each time — ${monthly}/month${ending}`,
    `${times} مرة في الشهر ${name}، كل مرة ${each} — شهريًا ${monthly}${ending}`,
  );
  return {
    text: sentence + changeText(first.change ?? 0, wording),
    tone: 'neutral',
    rows: habits.map(({ categoryId, timesPerMonth, amountPerMonth }) => ({
      label: `${categoryEmoji(categoryName(categoryId))} ${categoryName(categoryId)}`.trim(),
      value: t(
        `ماهی ${count(timesPerMonth)} بار · ${amount(amountPerMonth)}`,
        `${count(timesPerMonth)}x a month · ${amount(amountPerMonth)}`,
        `${count(timesPerMonth)} مرة في الشهر · ${amount(amountPerMonth)}`,
      ),
    })),
  };
}

function changeText(change: number, { language }: Wording): string {
  if (Math.abs(change) < 1) return '';
  const t = textsIn[language];
  const size = roundAway(Math.abs(change));
  return change > 0
    ? t(
        ` نسبت به سه ماه قبل ${size} بار بیشتر`,
        ` — ${size} more times than 3 months ago`,
        ` مقارنة بثلاثة أشهر مضت، أكثر بـ${size} مرة`,
      )
    : t(
        ` نسبت به سه ماه قبل ${size} بار کمتر`,
        ` — ${size} fewer times than 3 months ago`,
        ` مقارنة بثلاثة أشهر مضت، أقل بـ${size} مرة`,
      );
}
