// Asks about what somebody pays every month by hand whether the app may remember it, shortly before it comes again.
import { paidBeforeEntered } from '#core/model/advice/came.ts';
import { isUnfiled, linksOf, rentCategories } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { recurringPatterns, withoutRules } from '#core/model/recurring-patterns.ts';
import { daysIn, type Source } from '#server/api/telling.ts';
import { booksFor } from '#server/features/advice/advice.ts';

const hour = 10;
/** In days. */
const shortlyBefore = 3;

/**
 * Returns at most one suggestion. It collects the expenses that nothing else explains, lets
 * recurringPatterns find what repeats, drops what a rule already covers, and picks the first that
 * comes soon.
 */
export const foundPatterns: Source = (household, span) => {
  // Stops before the books are gathered, which spares that work for spans with no day to tell on.
  if (daysIn(span, hour).length === 0) return [];
  const { t, money, language } = household;
  const books = booksFor(household, span.until);
  const links = linksOf(books);
  const paidBefore = paidBeforeEntered(books.plans);
  const patterns = recurringPatterns();
  // What pays a loan or a debt is due there already.
  for (const transaction of books.transactions) {
    const isFree = !links.has(transaction.id) && !paidBefore.has(transaction.id);
    // Only expenses go in, and none that is linked or was paid before its plan was entered.
    // Otherwise a loan's instalments would be suggested as a new monthly payment beside the plan
    // they belong to.
    if (transaction.transactionType === 'hazine' && isFree) patterns.add(transaction);
  }
  const unknown = withoutRules(patterns.found(), books.rules, rentCategories(books.categories));
  const [next] = unknown.filter(({ title, period, nextDate, categoryId }) => {
    // Whole days from the end of the span: 1, 2 and 3 pass, while 0 or less means the payment is
    // due today or its date has gone by. A pattern also needs a title and a real category, since
    // both go into the suggestion.
    const days = dayNumber(nextDate) - dayNumber(span.until);
    return (
      title && period === 'mahane' && days > 0 && days <= shortlyBefore && !isUnfiled(categoryId, books.categories)
    );
  });
  if (!next) return [];
  const { key, title, categoryId, typicalAmount, currencyId, nextDate } = next;
  const [amount, date] = [money.own(typicalAmount, currencyId), formatJalaliDayMonth(nextDate, language)];
  // The key is built from the pattern's own key, so the same pattern gives the same key at each
  // run. The payload holds whole rials as text, or 0 if the currency has no rate.
  return [
    {
      key: `pattern ${key}`,
      news: {
        event: 'recurring.suggest',
        title: t(`هر ماه «${title}» را می‌پردازی`, `You pay “${title}” every month`, `تدفع «${title}» كل شهر`),
        message: t(
          `${amount}، بار بعد حدود ${date}. می‌خواهی یادت بیندازیم؟`,
          `${amount}, next around ${date}. Shall we remind you?`,
          `${amount}، المرة القادمة نحو ${date}. هل نذكّرك؟`,
        ),
        payload: {
          categoryId,
          title,
          amountRial: String(Math.round(books.rates.inRials(typicalAmount, currencyId) ?? 0)),
          nextExpected: nextDate.toISOString(),
        },
      },
    },
  ];
};
