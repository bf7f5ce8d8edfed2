// Tells once a month of each budget that it runs out sooner than the month, is nearly spent, or is overspent.
import { sentences } from '#core/model/advice/sentences.ts';
import { type Budget, nearCap, usedShareOf } from '#core/model/budgets/budget.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { formatPercent } from '#core/model/format.ts';
import { givenName } from '#core/model/given-names.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import type { News } from '#server/api/notifications.ts';
import type { Source, Telling } from '#server/api/telling.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Household } from '#server/people/household.ts';
import { findRecord } from '#server/store/records.ts';

/**
 * Makes at most one telling for each active budget of the month that `until` falls in. newsOf goes
 * from the gravest case to the mildest: overspent, near the cap, then likely to run over, and the
 * first that fits wins. The key joins the event, the budget and the month, so a budget that gets
 * worse within a month has a new key for each stage, and the next month starts with fresh ones.
 * Budgets with an amount of zero or less are dropped first, and the checks in newsOf rely on that.
 */
export const budgetNotices: Source = (household, { until }) => {
  const { db, owner } = household;
  const month = yearMonthOf(until);
  return budgetsInMonth(db, owner, month)
    .filter(({ isActive, amount }) => isActive && amount > 0)
    .flatMap((budget): Telling[] => {
      const news = newsOf(budget, household, until);
      return news ? [{ key: `${news.event} ${budget.id} ${ymOf(month)}`, news }] : [];
    });
};

const hour = 9;

function newsOf(budget: Budget, household: Household, now: number): News | undefined {
  const { db, owner, t, language, money } = household;
  const { id, amount, spentAmount, currencyId } = budget;
  const write = (sum: number) => money.own(sum, currencyId);
  const category = findRecord(db, owner, 'transaction-category', budget.categoryId ?? '');
  const name = givenName('transaction-category', textOf(category?.doc.name), language);
  // All three kinds of news carry the same payload. The id is encoded because it goes into a query
  // string.
  const payload = {
    budgetId: id,
    route: `/app/budgets?open=${encodeURIComponent(id)}`,
    pct: Math.round(usedShareOf(budget) * 100),
  };
  // Strictly more: a budget of 100 with exactly 100 spent is not exceeded and goes on to the next
  // check.
  if (spentAmount > amount) {
    const over = write(spentAmount - amount);
    return {
      event: 'budget.exceeded',
      type: 'warning',
      title: t(`بودجه‌ی «${name}» تمام شد`, `The “${name}” budget is used up`, `انتهت ميزانية «${name}»`),
      message: t(`${over} بیشتر از سقف خرج شده.`, `${over} over the limit.`, `تجاوزت السقف بـ${over}.`),
      payload,
    };
  }
  // The overspent case has returned by now, so what is left below is zero or more.
  if (usedShareOf(budget) >= nearCap) {
    const share = formatPercent(usedShareOf(budget) * 100, language);
    const left = write(amount - spentAmount);
    return {
      event: 'budget.near_limit',
      type: 'warning',
      title: t(
        `${share} بودجه‌ی «${name}» خرج شد`,
        `${share} of the “${name}” budget is spent`,
        `أُنفق ${share} من ميزانية «${name}»`,
      ),
      message: t(`تا آخر ماه ${left} مانده.`, `${left} left for this month.`, `بقي ${left} لهذا الشهر.`),
      payload,
    };
  }
  // The two cases above are facts and are told at any hour; a forecast waits until nine by the
  // server's local clock. Returning here also spares the work of gathering the facts.
  if (new Date(now).getHours() < hour) return;
  // Without a forecast the 0 makes this the negative of the amount, which is above zero here, so
  // the next line ends it without news.
  const over = (sentences.budgetRunsOver(factsFor(household, now), budget) ?? 0) - amount;
  if (over <= 0) return;
  // Two significant digits are enough for a guess: 1,234,567 becomes "1.2e+6" as text, and Number
  // turns that into 1,200,000.
  const about = write(Number(over.toPrecision(2)));
  return {
    event: 'budget.pace',
    title: t(
      `بودجه‌ی «${name}» زودتر از ماه تمام می‌شود`,
      `The “${name}” budget won’t last the month`,
      `ميزانية «${name}» لن تكفي حتى نهاية الشهر`,
    ),
    message: t(
      `با این روند حدود ${about} بیشتر از سقف می‌شود.`,
      `At this pace it will run about ${about} over.`,
      `بهذا المعدّل ستتجاوز السقف بنحو ${about}.`,
    ),
    payload,
  };
}
