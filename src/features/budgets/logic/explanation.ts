// Whether a budget lasts the month, in a sentence with its figures.
import type { Budget } from '#core/model/budgets/budget.ts';
import { type RestOf, runoutOf } from '#core/model/budgets/month-figures.ts';
import { daysLeft, type MonthPlace } from '#core/model/budgets/month-place.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { Texts } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import { words } from '#core/model/words.ts';

interface Words {
  readonly t: Texts;
  readonly money: MoneyWriter;
  readonly nameOf: (budget: Budget) => string;
  readonly restOf: RestOf;
}

/**
 * Zero days has a sentence of its own, since a count would read badly there. Of the three
 * languages only the English text tells 1 day from several.
 */
export const runsOutText = (t: Texts, days: number): string =>
  days === 0
    ? t('امروز تمام می‌شود', 'runs out today', 'تنفد اليوم')
    : t(
        `${days} روز دیگر تمام می‌شود`,
        days === 1 ? 'runs out in 1 day' : `runs out in ${days} days`,
        `تنفد بعد ${days} أيام`,
      );

/** Nothing about a budget of which nothing was spent yet. */
function explain(budget: Budget, place: MonthPlace, { t, money, nameOf, restOf }: Words): Explanation | undefined {
  const { amount, spentAmount, currencyId } = budget;
  const { kind, days } = runoutOf(budget, place, restOf(budget));
  // Past this line `kind` is one of the keys of `verdicts`, which is what lets `verdicts[kind]`
  // below be looked up without a fallback.
  if (kind === 'unknown') return;
  const name = nameOf(budget);
  const left = daysLeft(place);
  // All three verdicts are written out and one is picked by `kind`. `as const` keeps each tone a
  // literal, as `Explanation` and the search by tone in `explainWorst` need it.
  const verdicts = {
    exceeded: {
      tone: 'risk',
      emoji: '🚫',
      text: t(
        `${name}: تمام شده و ${left} روز مانده`,
        `${name}: used up, ${left === 1 ? '1 day' : `${left} days`} left`,
        `${name}: نفدت وبقي ${left} أيام`,
      ),
    },
    runsOut: {
      tone: 'watch',
      emoji: '⏳',
      text: `${name}: ${runsOutText(t, days)}`,
    },
    lasts: { tone: 'ok', emoji: '✅', text: t(`${name}: طبق برنامه`, `${name}: on plan`, `${name}: وفق الخطة`) },
  } as const;
  // What remains stops at zero: with a cap of 100 and 130 spent the row shows 0, not -30.
  const rows = [
    { label: t('خرج‌شده', 'Spent', 'المصروف'), value: money.own(spentAmount, currencyId) },
    { label: t('سقف', 'Cap', 'السقف'), value: money.own(amount, currencyId) },
    { label: t(...words.remaining), value: money.own(Math.max(amount - spentAmount, 0), currencyId) },
  ];
  return { ...verdicts[kind], rows };
}

interface Explained {
  readonly budget: Budget;
  readonly explanation: Explanation;
}

/** The one of several budgets that most needs it. */
export function explainWorst(budgets: readonly Budget[], place: MonthPlace, words: Words): Explained | undefined {
  // A budget that has no explanation adds an empty list and so drops out; the others stay paired
  // with theirs, in the order given.
  const all = budgets.flatMap((budget): Explained | never[] => {
    const explanation = explain(budget, place, words);
    return explanation ? { budget, explanation } : [];
  });
  const first = (tone: Explanation['tone']) => all.find(({ explanation }) => explanation.tone === tone);
  // Tone decides first, then the order of the list: of ok, watch, risk, risk the third is taken.
  // When neither search finds one, the first entry is returned, or undefined if nothing could be
  // explained.
  return first('risk') ?? first('watch') ?? all[0];
}
