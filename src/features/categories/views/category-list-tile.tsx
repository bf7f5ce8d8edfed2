// One category among several to choose from.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { categoryPathLabel } from '../logic/category-tree.ts';
import { categoriesByIdProvider } from '../store/lists.ts';
import { CategoryIconBadge } from './category-badge.tsx';

/**
 * Draws one category as a full-width button, marked by colour and a check icon when selected and
 * by a chevron otherwise. It holds no selection of its own: the caller passes `selected` and
 * reacts to onPress.
 */
export interface CategoryListTileProps {
  category: TransactionCategory;
  selected?: boolean;
  onPress: () => void;
}

export function CategoryListTile({ category, selected = false, onPress }: CategoryListTileProps) {
  // The label is a path and not just the name, so it needs the map of categories to find others by
  // id. Two subcategories with the same name can thus be told apart by their parents.
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return (
    <Button
      aria-pressed={selected}
      className={`mb-8 flex w-full items-center gap-12 rounded-16 border p-12 text-start ${selected ? 'border-primary bg-primary/12' : 'border-border bg-surface-muted'}`}
      onPress={onPress}
    >
      <CategoryIconBadge category={category} shape="circle" size={36} />
      <span className="whole-words text-body">{categoryPathLabel(category, categoriesById)}</span>
      <Icon
        className={selected ? 'text-primary' : 'text-icon-muted'}
        name={selected ? 'check_circle' : 'chevron_right'}
        size={20}
      />
    </Button>
  );
}
