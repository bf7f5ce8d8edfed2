// The caps that the demo family set itself, as its own months suggest them: one that this month has gone past, one that is
// nearly used up, and calmer ones.
import { roundUp } from '#core/model/budgets/suggestions.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { type Cap, kind } from '#server/features/budgets/budgets.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

const food = ['سوپرمارکت', 'میوه و سبزی', 'نان', 'گوشت و مرغ'];
const outings = ['رستوران', 'کافه'];
/** By the category that a budget is for: those below it. */
const tight: Readonly<Record<string, readonly string[]>> = {
  رفت‌وآمد: ['بنزین', 'تاکسی', 'مترو و اتوبوس', 'سرویس و تعمیر خودرو'],
  آموزش: ['مدرسه و دانشگاه', 'کلاس'],
  سلامت: ['پزشک', 'دارو'],
  فرزند: ['فرزند'],
};

/** So much of a usual month must be spent before its cap can be in danger. */
const serious = 0.4;

export function budgets({ id, category, payments, until }: Household): Change[] {
  const now = yearMonthOf(until);
  const monthsAgo = (count: number) => ymOf(addMonths(now, -count));
  const spentOn = (names: readonly string[], month: number) =>
    payments
      .filter((payment) => names.includes(payment.category) && ymOf(yearMonthOf(payment.at)) === month)
      .reduce((sum, { toman }) => sum + toman, 0);
  const usual = (names: readonly string[]) =>
    Math.max([1, 2, 3].reduce((sum, count) => sum + spentOn(names, monthsAgo(count)), 0) / 3, 100_000);
  const used = (names: readonly string[]) => spentOn(names, monthsAgo(0)) / usual(names);
  const mostUsed = (groups: readonly (readonly string[])[]) => groups.toSorted((a, b) => used(b) - used(a))[0]!;
  /** The cap of which this month has used the share so far. */
  const capUsedTo = (share: number, names: readonly string[]) =>
    roundUp(used(names) > serious ? spentOn(names, monthsAgo(0)) / share : usual(names));

  const budget = (name: string, ...caps: readonly Cap[]): Change => ({
    kind,
    id: id(`budget ${name}`),
    doc: { categoryId: category(name), currencyId: tomanCurrencyId, caps, until: null },
  });
  const since = (months: number, amount: number, isActive = true): Cap => ({
    from: monthsAgo(months),
    amount,
    isActive,
  });

  const exceeded = mostUsed(Object.values(tight));
  const [exceededName] = Object.entries(tight).find(([, names]) => names === exceeded)!;
  const [nearName] = mostUsed(food.map((name) => [name]));
  return [
    budget('خوراک خانه', since(9, roundUp(0.8 * usual(food))), since(2, roundUp(1.1 * usual(food)))),
    budget(nearName!, since(4, capUsedTo(0.88, [nearName!]))),
    budget(exceededName, since(6, capUsedTo(1.12, exceeded))),
    budget('بیرون‌بر و رستوران', since(5, roundUp(usual(outings)))),
    budget('تفریح و سفر', since(9, 3_000_000), since(1, 3_000_000, false)),
  ];
}
