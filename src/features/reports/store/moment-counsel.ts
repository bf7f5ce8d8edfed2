// Why a month costs more, and what could be done about it.
import type { Getter } from 'jotai';
import { monthSpan, within } from '#core/model/advice/compare.ts';
import { incomeIn } from '#core/model/advice/meaning.ts';
import { jalaliMonthLength, toJalali } from '#core/model/jalali.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { isNeed } from '#core/model/plan/spending.ts';
import { flowOfRule, isRuleEnded, monthlyTimes } from '#core/model/recurring.ts';
import { type Counsel, reasonsIn } from '#core/model/story-slides.ts';
import { recentFactsProvider } from '#core/money/advice.ts';
import { categoryCostsProvider } from '#core/money/category-costs.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { amountInRialsProvider, isOfMetric, transactionsOfMonth } from '#features/transactions/index.ts';
import { halfYearOf, incomeRhythm, stepsBack, stepsToKeepMore } from '../logic/counsel-steps.ts';
import { periodFiguresOf, wordingProvider } from './figures.ts';
import { habitsProvider } from './story.ts';
import { recentlyToldProvider } from './transactions.ts';

/**
 * Takes the place of a list that has not arrived yet. An array of `never` fits wherever a readonly
 * list of some other type is wanted, so one constant serves transactions, rules and habits alike.
 */
const none: readonly never[] = [];
/**
 * Both counsels cut their reasons to this many, after filtering, so an entry that is dropped does
 * not use up a place.
 */
const mostReasons = 3;

/** A category costs more than it usually does. */
export function spendUpCounsel(get: Getter, categoryId: string): Counsel | undefined {
  const [t, { amount, categoryName }] = [get(textsProvider), get(wordingProvider)];
  const found = get(categoryCostsProvider).find((cost) => cost.categoryId === categoryId);
  const facts = get(recentFactsProvider);
  // No counsel without facts, without a cost entry for the category, with a usual of zero, or when
  // the month has not passed the usual. With a usual of 500, a month at 500 gives undefined and
  // one at 501 goes on. The story is then shown without counsel.
  if (!facts || !found || found.usual === 0 || found.thisMonth <= found.usual) return;
  const { thisMonth, usual } = found;
  const name = categoryName(categoryId);
  const today = toJalali(get(todayProvider));
  const amountOf = get(amountInRialsProvider);
  // Sorting goes by the value in rials, so purchases in different currencies can be compared, and
  // it has to come before the cut: 40, 90, 10 and 70 become 90, 70 and 40. While the transactions
  // are not known the list is empty and the counsel has no reasons.
  const purchases = transactionsOfMonth(get(recentlyToldProvider) ?? none, today)
    .filter((transaction) => transaction.categoryId === categoryId && isOfMetric(transaction, 'expense'))
    .toSorted((a, b) => amountOf(b) - amountOf(a))
    .slice(0, mostReasons);
  // A purchase with a missing or blank description goes by the category's name, because `||` also
  // passes over the empty text that `trim` leaves. The habit given to `stepsBack` is undefined
  // when none is known for this category.
  return {
    why: {
      text: t(
        `${name} این ماه ${amount(thisMonth)} شد؛ معمولت ${amount(usual)} است`,
        `${name} reached ${amount(thisMonth)} this month; you usually spend ${amount(usual)}`,
        `${name} بلغ ${amount(thisMonth)} هذا الشهر؛ والمعتاد ${amount(usual)}`,
      ),
      heading: t('بزرگ‌ترین خریدهای همین دسته', 'The biggest purchases in this category', 'أكبر المشتريات في هذه الفئة'),
      compared: [
        { label: t('این ماه', 'This month', 'هذا الشهر'), rials: thisMonth },
        { label: t('معمولت', 'Your usual', 'معدّلك'), rials: usual },
      ],
      reasons: purchases.map((purchase) => ({
        label: purchase.description?.trim() || name,
        rials: amountOf(purchase),
      })),
    },
    plan: {
      text: t(`${name} رو به روالِ خودت برگردون`, `Bring ${name} back to your usual`, `أعد ${name} إلى معدّلك المعتاد`),
      steps: stepsBack({
        cost: { ...found, categoryId },
        facts,
        nameOf: categoryName,
        day: today.day,
        monthLength: jalaliMonthLength(today.year, today.month),
        habit: get(habitsProvider)?.habits.find((habit) => habit.categoryId === categoryId),
      }),
    },
  };
}

/** What repeats each month and could go, the dearest first. */
function subscriptionsOf(get: Getter) {
  const categories = get(categoriesByIdProvider);
  const inRials = get(inRialsProvider);
  // The test against `false` is strict: a rule stays only when `isNeed` plainly says no, and an
  // answer such as undefined keeps it out of what could go.
  return (get(collections['recurring-transaction'].listProvider) ?? none)
    .filter((rule) => !isRuleEnded(rule) && flowOfRule(rule) === 'out' && isNeed(rule.categoryId, categories) === false)
    .map((rule) => {
      // A rule without an expected amount counts as 0 here and falls out at the filter on `rials`
      // below.
      const { amount = 0, currencyId } = expectedAmount(rule, none);
      const name = rule.title?.trim() || rule.description?.trim() || get(wordingProvider).categoryName(rule.categoryId);
      // Multiplying by the times per month makes rules of different rhythms comparable before they
      // are sorted: 100 rials four times a month stands as 400, ahead of a single 300. An amount
      // that cannot be put in rials becomes 0 and is dropped.
      return { name, rials: (inRials(amount, currencyId ?? null) ?? 0) * monthlyTimes(rule) };
    })
    .filter(({ rials }) => rials > 0)
    .toSorted((a, b) => b.rials - a.rials);
}

/**
 * Months to go back, oldest first, so the incomes reach `incomeRhythm` in order of time. The
 * running month, 0, is left out because its income may still be coming.
 */
const monthsBefore = [6, 5, 4, 3, 2, 1];

/** More was spent than earned. */
export function deficitCounsel(get: Getter): Counsel | undefined {
  const facts = get(recentFactsProvider);
  const figures = get(periodFiguresOf({ kind: 'month', offset: 0 }));
  // Only missing data ends it here. That the month really is in deficit is not checked again;
  // `counselOf` calls this for a deficit moment alone.
  if (!facts || !figures) return;
  const [t, { amount, categoryName }] = [get(textsProvider), get(wordingProvider)];
  const today = get(todayProvider);
  const { income, expense } = figures;
  const costs = get(categoryCostsProvider);
  // Filtering keeps the order of `costs`, and nothing sorts it afterwards, so which three reasons
  // are shown depends on the order `categoryCostsProvider` gives. Categories with nothing spent
  // this month are removed before the cut.
  const wants = costs.filter(({ isWant }) => isWant);
  // In the month in which the household came only a part of the income was written down.
  const months = monthsBefore.map((back) => monthSpan(today, -back)).filter(({ from }) => from >= facts.diary.first);
  // The rhythm gets one income sum per month that is left. If the diary begins in the middle of
  // the month four back, the spans for 6, 5 and 4 start before it and fall out, and three sums
  // remain, for 3, 2 and 1.
  const steps = stepsToKeepMore({
    facts,
    spent: expense,
    nameOf: categoryName,
    habits: get(habitsProvider)?.habits ?? none,
    subscriptions: subscriptionsOf(get),
    rhythm: incomeRhythm(months.map((span) => incomeIn(within(facts.movements, span)))),
  });
  // When the steps add up to nothing over half a year, the spread below receives `false`, which
  // adds no key, and the plan has no horizon.
  const kept = halfYearOf(steps);
  const [came, went] = [amount(income), amount(expense)];
  return {
    why: {
      text: t(
        `این ماه ${came} اومد و ${went} رفت`,
        `${came} came in and ${went} went out this month`,
        `دخل هذا الشهر ${came} وخرج ${went}`,
      ),
      heading: t(
        'بیشترین خرج‌های دلخواه در برابرِ معمولت',
        'Your biggest optional spending vs. your usual',
        'أكبر مصاريفك الاختيارية مقارنةً بالمعتاد',
      ),
      compared: [
        { label: t('درآمد', 'Income', 'الدخل'), rials: income },
        { label: t('خرج', 'Spent', 'المصروف'), rials: expense },
      ],
      reasons: reasonsIn(wants.filter(({ thisMonth }) => thisMonth > 0).slice(0, mostReasons), categoryName),
    },
    plan: {
      text: t(
        'راه‌هایی از خرج‌های خودت برای اینکه بیشتر بمونه',
        'Ways from your own spending to keep more',
        'طرق من مصاريفك لتدّخر أكثر',
      ),
      steps,
      ...(kept > 0 && {
        horizon: t(
          `۶ ماه با همین برنامه: ${amount(kept)}`,
          `6 months on this plan: ${amount(kept)}`,
          `6 أشهر بهذه الخطة: ${amount(kept)}`,
        ),
      }),
    },
  };
}
