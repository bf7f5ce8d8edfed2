// The colour in which a category is drawn.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { isDarkPalette, useAccentTone, useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorFromHex, shadeFrom } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';

/** Darker ones would vanish on a dark ground; one that is coloured itself swallows even more. */
const darkestOnDark = 0.16;
const darkestOnTone = 0.4;

export const categoryColorOnDark = (iconColor: string) => shadeFrom(colorFromHex(iconColor), darkestOnDark);

/**
 * Gives the colour in which a category is seen here.
 * @param isOnWhite whatever the theme, what lies below is white
 */
export function useCategoryColors(isOnWhite = false): (category: TransactionCategory) => string {
  const isDark = isDarkPalette(useColors());
  const isToned = useAccentTone() !== undefined;
  const darkest = isOnWhite ? 0 : isToned ? darkestOnTone : isDark ? darkestOnDark : 0;
  return ({ iconColor }) => shadeFrom(colorFromHex(iconColor), darkest);
}

/** The app's own without a category. */
export function useCategoryColor(category: TransactionCategory | undefined, isOnWhite?: boolean): string {
  const colorIn = useCategoryColors(isOnWhite);
  return category ? colorIn(category) : colorOf('primary');
}
