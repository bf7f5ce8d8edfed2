// What the past says about a payment, as the form of recurring payments takes it.
import { rialCurrencyId } from '#core/model/money.ts';
import type { RecurringPatternCandidate } from '#core/model/recurring-patterns.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import type { RuleForm } from '../logic/rule-form.ts';

export function prefillOf(pattern: RecurringPatternCandidate, categoriesById: CategoriesById): Partial<RuleForm> {
  const { categoryId, title, typicalAmount, currencyId, nextDate, period } = pattern;
  return {
    type: categoriesById.get(categoryId)?.type ?? 'hazine',
    categoryId,
    title,
    amountText: String(Math.round(typicalAmount)),
    currencyId: currencyId || rialCurrencyId,
    startDate: nextDate,
    interval: period,
  };
}
