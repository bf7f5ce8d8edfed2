// What a household pays for again and again.
import { within } from '#core/model/advice/compare.ts';
import type { Facts } from '#core/model/advice/facts.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { textsIn } from '#core/model/language.ts';
import { medianOf } from '#core/model/median.ts';
import { roundAway } from '#core/model/round.ts';
import type { Wording } from '#core/model/wording.ts';
import { categoryEmoji } from './category-emoji.ts';

export interface SpendingHabit {
  readonly categoryId: string;
  /**
   * A whole number of at least three; the median of the told months, not a mean.
   */
  readonly timesPerMonth: number;
  readonly amountPerTime: number;
  readonly amountPerMonth: number;
  /** The last three told months against the three before; null while there are fewer. */
  readonly change: number | null;
}

/**
 * A category bought less often than this in a typical month is no habit, however much it costs.
 */
const leastTimes = 3;
const compared = 3;

/** At most three; the most frequent and most regular first. */
export function spendingHabitsOf(facts: Facts): readonly SpendingHabit[] {
  // A told month in which a category was not bought still counts for it, with 0 times.
  const months = facts.advice.toldMonths.map((span) => within(facts.movements, span));
  const habits = [...facts.habits.keys()].flatMap((categoryId) => {
    const amountPerMonth = sentences.usually(facts, categoryId);
    // An empty list drops the category. Without a usual monthly amount there would be nothing to
    // divide among the times.
    if (categoryId === null || amountPerMonth === null) return [];
    // Other movements of the same category, such as those that are no consumption, must not raise
    // the count.
    const bought = months.map((month) =>
      month.filter((one) => one.categoryId === categoryId && one.meaning === 'consumption'),
    );
    const counts = bought.map(({ length }) => length);
    // Whole times: what each of them cost has to add up to the month beside it.
    const timesPerMonth = Math.round(medianOf(counts));
    if (timesPerMonth < leastTimes) return [];
    // Taken from the monthly amount and not from the purchases, so that both figures agree in a
    // sentence: 300,000 over 3 times is 100,000 each. The check above keeps the divisor from being
    // 0.
    const amountPerTime = amountPerMonth / timesPerMonth;
    // How far a typical month strays from the usual count, as a share of it. Counts of 4, 5 and 9
    // give 5 times and distances of 1, 0 and 4, so the spread is 1 / 5 = 0.2.
    const spread = medianOf(counts.map((count) => Math.abs(count - timesPerMonth))) / timesPerMonth;
    // A difference in times a month, above 0 when it became more. It takes six told months, and
    // medians keep one unusual month from deciding it.
    const change =
      counts.length >= 2 * compared
        ? medianOf(counts.slice(-compared)) - medianOf(counts.slice(-2 * compared, -compared))
        : null;
    const habit = { categoryId, timesPerMonth, amountPerTime, amountPerMonth, change };
    // Irregular habits are marked down: 5 times with a spread of 0.2 score 5 / 1.2, about 4.2, and
    // rank below a steady 5.
    return [{ habit, score: timesPerMonth / (1 + spread) }];
  });
  return habits
    .toSorted((a, b) => b.score - a.score)
    .slice(0, 3)
    .map(({ habit }) => habit);
}

/** A sentence about the first, and a row for each; undefined without habits. */
export function explainHabits(habits: readonly SpendingHabit[], wording: Wording): Explanation | undefined {
  const first = habits[0];
  if (!first) return;
  const { language, amount, categoryName } = wording;
  const t = textsIn[language];
  const name = categoryName(first.categoryId);
  // A small amount that rounds to 0 is shown as it is, since a habit that costs nothing each time
  // would make no sense.
  const [times, each, monthly] = [
    first.timesPerMonth,
    // A mean is not known to the toman.
    amount(roundAway(first.amountPerTime, -4) || first.amountPerTime),
    amount(first.amountPerMonth),
  ];
  const emoji = categoryEmoji(name);
  const ending = emoji && ` ${emoji}`;
  const sentence = t(
    `ماهی ${times} بار ${name}، هر بار ${each} — ماهی ${monthly}`,
    `${times}x a month \u2068${name}\u2069, ${each} each time — ${monthly}/month`,
    `${times} مرة في الشهر ${name}، كل مرة ${each} — شهريًا ${monthly}`,
  );
  // An unknown change is treated like none, and both add no words to the sentence.
  return {
    text: sentence + changeText(first.change ?? 0, wording) + ending,
    tone: 'neutral',
    rows: habits.map(({ categoryId, timesPerMonth, amountPerMonth }) => ({
      label: `${categoryEmoji(categoryName(categoryId))} ${categoryName(categoryId)}`.trim(),
      value: t(
        `ماهی ${timesPerMonth} بار · ${amount(amountPerMonth)}`,
        `${timesPerMonth}x a month · ${amount(amountPerMonth)}`,
        `${timesPerMonth} مرة في الشهر · ${amount(amountPerMonth)}`,
      ),
    })),
  };
}

function changeText(change: number, { language }: Wording): string {
  // Less than one whole time is too little to tell.
  if (Math.abs(change) < 1) return '';
  const t = textsIn[language];
  // The sign is dropped here because the words below say whether it became more or fewer.
  const size = roundAway(Math.abs(change));
  return change > 0
    ? t(
        `؛ نسبت به سه ماه قبل ${size} بار بیشتر`,
        ` — ${size} more times than 3 months ago`,
        `؛ أكثر بـ${size} مرة مقارنة بثلاثة أشهر مضت`,
      )
    : t(
        `؛ نسبت به سه ماه قبل ${size} بار کمتر`,
        ` — ${size} fewer times than 3 months ago`,
        `؛ أقل بـ${size} مرة مقارنة بثلاثة أشهر مضت`,
      );
}
