// How a payment that was found in the past is shown, wherever it is offered.
import { useAtomValue } from 'jotai';
import { rialCurrencyId } from '#core/model/money.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { RecurringPatternCandidate } from '#core/model/recurring-patterns.ts';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider, categoryPathLabel } from '#features/categories/index.ts';

export function usePatternLook(money: MoneyWriter) {
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return ({ title, categoryId, typicalAmount, currencyId }: RecurringPatternCandidate) => {
    const category = categoriesById.get(categoryId);
    return {
      /** The category stands in where the transactions had no title. */
      title: title || (category ? categoryPathLabel(category, categoriesById) : ''),
      icon: iconFromKey(category?.icon ?? ''),
      color: category ? colorFromHex(category.iconColor) : colorOf('primary'),
      amount: money.own(typicalAmount, currencyId || rialCurrencyId),
    };
  };
}
