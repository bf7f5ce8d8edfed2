// How a payment that was found in the past is shown, wherever it is offered.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { iconFromKey } from '#core/ui/icon-keys.ts';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider, categoryPathLabel } from '#features/categories/index.ts';
import type { RecurringPatternCandidate } from '../logic/patterns.ts';

export function usePatternLook() {
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return ({ title, categoryId, typicalAmount, currencyId }: RecurringPatternCandidate) => {
    const category = categoriesById.get(categoryId);
    return {
      /** The category stands in where the transactions had no title. */
      title: title || (category ? categoryPathLabel(category, categoriesById) : ''),
      icon: iconFromKey(category?.icon ?? ''),
      color: category ? colorFromHex(category.iconColor) : colorOf('primary'),
      amount: localizedDigits(formatter.format(typicalAmount, currencyId || rialCurrencyId), language),
    };
  };
}
