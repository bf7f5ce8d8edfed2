// The colour in which a category is drawn.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { isDarkPalette, useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorFromHex, luminanceOf, shadeOf } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';

/** Darker ones would vanish on a dark ground. */
const darkestOnDark = 0.16;

/** The app's own without a category. */
export function useCategoryColor(category: TransactionCategory | undefined): string {
  const isDark = isDarkPalette(useColors());
  if (!category) return colorOf('primary');
  const color = colorFromHex(category.iconColor);
  const isLost = isDark && luminanceOf(color) < darkestOnDark;
  return isLost ? shadeOf(color, darkestOnDark) : color;
}
