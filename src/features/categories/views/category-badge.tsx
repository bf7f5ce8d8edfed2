// The icon of a category on a tint of its colour.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';
import { useCategoryColor } from './category-color.ts';

export interface CategoryIconBadgeProps {
  category: TransactionCategory | undefined;
  /** In px at normal text size. */
  size?: number;
  /** Stands where there is no category. */
  fallbackIcon?: IconName;
  shape?: 'circle' | 'rounded';
  /** It stands on a white ground, whatever the theme. */
  isOnWhite?: boolean;
}

export function CategoryIconBadge({
  category,
  size = 42,
  fallbackIcon = 'category',
  shape = 'rounded',
  isOnWhite,
}: CategoryIconBadgeProps) {
  const color = useCategoryColor(category, isOnWhite);
  const length = scaled(size);
  return (
    <span
      className={`grid shrink-0 place-items-center ${shape === 'circle' ? 'rounded-full' : 'rounded-[30%]'}`}
      style={{ width: length, height: length, color, background: tintOf(color, 14) }}
    >
      <Icon name={category ? iconFromKey(category.icon) : fallbackIcon} size={size / 2} />
    </span>
  );
}
