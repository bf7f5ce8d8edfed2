// The ways back for a category that costs more than its budget.
import { forecastOf } from '#core/model/budgets/month-figures.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import { restOfBudgets } from '#core/model/budgets/rest.ts';
import { roundUp as roundCap } from '#core/model/budgets/suggestions.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { Recovery } from '#core/model/plan/recovery.ts';
import { roundDown } from '#core/model/plan/split.ts';
import { roundAway } from '#core/model/round.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from './basis.ts';
import { recoveryAnswer, type Way } from './recovery-answer.ts';

/** Undefined where neither the category nor the budget is known. */
export function budgetRecoveryAnswer(basis: Basis, categoryId: string, budgetId: string): Recovery | undefined {
  const { db, owner, now, rates, categories, t, money } = basis;
  const month = yearMonthOf(now);
  // A budget id, when given, decides alone; the category is compared only without one. Inactive
  // budgets are not found in either case.
  const budget = budgetsInMonth(db, owner, month).find(
    (held) => held.isActive && (budgetId ? held.id === budgetId : held.categoryId === categoryId),
  );
  // The budget's own category goes before the one asked for, so a request that names only a budget
  // still finds its category.
  const category = categories.get(budget?.categoryId ?? categoryId);
  if (!category) return;
  const title = category.name;
  // Every sum below is compared in rials, whatever the currency of the budget. One that cannot be
  // converted counts as 0.
  const inRials = (amount: number) => rates.inRials(amount, budget?.currencyId) ?? 0;
  // Negative while something is left of the budget. The subject shows that as 0, but the check
  // after it needs the sign.
  const over = budget ? inRials(budget.spentAmount - budget.amount) : 0;
  const subject = { kind: 'category', id: category.id, title, behindRial: roundAway(Math.max(over, 0)) };
  // Nothing to make up for, so the answer has no ways. Everything below may count on a budget that
  // is overspent by more than zero.
  if (!budget || over <= 0) return recoveryAnswer(subject);

  const place = placeInMonth(month, now);
  const rest = restOfBudgets(factsFor(basis, now), [budget], budget.currencyId);
  const spent = inRials(budget.spentAmount);
  // A month cannot end below what is already spent, so a missing or lower forecast gives way to
  // that sum. This keeps `expected - spent` at zero or more.
  const expected = Math.max(inRials(forecastOf(budget, place, rest) ?? 0), spent);
  const enough = roundCap(expected);
  // Next month pays for this one: with a limit of 10,000,000 and 12,000,000 spent, 8,000,000
  // remains. When the excess is as large as the limit or larger, nothing remains and that way is
  // left out.
  const nextCap = inRials(budget.amount) - over;
  // Half of an even daily share: 6,000,000 over 30 days is 200,000 a day, so 100,000 before
  // rounding down. Rounding may bring a small budget to 0, and a cap of nothing is not offered.
  const daily = roundDown(inRials(budget.amount) / place.length / 2);
  // Who would spend no more than that anyway does not slow down with it.
  const isSlower = daily * daysLeft(place) < expected - spent;
  const write = (rials: number) => money.ofRials(roundAway(rials));
  // A way that does not apply stands here as false. Raising the limit applies to every overspent
  // budget; the other two depend on the sums above. Only that first way carries a draft of a
  // budget to confirm, the others are just acknowledged.
  const ways: readonly (Way | false)[] = [
    {
      kind: 'raise_limit',
      title: t('سقف رو بالا ببر', 'Raise the limit', 'ارفع الحد'),
      text: t(
        `با این روند این ماه حدودِ ${write(enough)} خرج می‌شه؛ سقف رو واقعی کن.`,
        `At this rate the month costs about ${write(enough)}; make the limit a real one.`,
        `بهذا المعدل يكلف الشهر نحو ${write(enough)}؛ اجعل الحد واقعيًا.`,
      ),
      tradeOff: t('پولِ آزادِ این ماه کمتر می‌شه', 'Less left to spend this month', 'يتبقى للإنفاق أقل هذا الشهر'),
      effectRial: enough,
      confirm: { kind: 'budget_draft', draft: { budgetId: budget.id, amountRial: roundAway(enough) } },
    },
    daily > 0 &&
      isSlower && {
        kind: 'daily_cap',
        title: t('از امروز آروم‌تر', 'Slow down from today', 'تمهّل من اليوم'),
        text: t(
          `تا آخر ماه روزی حداکثر ${write(daily)} براش خرج کن.`,
          `Spend at most ${write(daily)} a day on it until the month ends.`,
          `أنفق عليه ${write(daily)} يوميًا كحد أقصى حتى نهاية الشهر.`,
        ),
        tradeOff: t('چند هفته باید حواست باشه', 'A few weeks of paying attention', 'بضعة أسابيع من الانتباه'),
        effectRial: daily,
        confirm: { kind: 'ack' },
      },
    nextCap > 0 && {
      kind: 'carry_over',
      title: t('از ماهِ بعد کم کن', 'Take it from next month', 'اخصمه من الشهر القادم'),
      text: t(
        `ماهِ بعد با ${write(nextCap)} سر کن تا جبران بشه.`,
        `Manage with ${write(nextCap)} next month to make up for it.`,
        `تدبّر بـ${write(nextCap)} الشهر القادم للتعويض.`,
      ),
      tradeOff: t('ماهِ بعد دستت بسته‌تره', 'Next month will be tighter', 'الشهر القادم سيكون أضيق'),
      effectRial: nextCap,
      confirm: { kind: 'ack' },
    },
  ];
  return recoveryAnswer(subject, ways);
}
