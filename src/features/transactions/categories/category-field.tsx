// The form field by which a record chooses its category.
import { useAtomValue } from 'jotai';
import { PickerField } from '#core/ui/picker-field.tsx';
import { categoriesByIdProvider } from '../store/lists.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { showCategoryPickerSheet } from './category-picker-sheet.tsx';
import { categoryPathLabel } from './category-tree.ts';

export interface CategoryFieldProps {
  /** The id of the chosen category. */
  value: string | null;
  onChanged: (categoryId: string) => void;
  /** The type of transaction that the category is for. */
  type: string;
  /** "دسته" without it. */
  label?: string;
  required?: boolean;
  /** The most fitting first. */
  suggestedIds?: readonly string[];
  searchTourKey?: string;
}

/** Its usual label and its hint are Persian in every language. */
export function CategoryField({
  value,
  onChanged,
  type,
  label = 'دسته',
  required,
  suggestedIds,
  searchTourKey,
}: CategoryFieldProps) {
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const category = categoriesById.get(value ?? '');
  const pick = async () => {
    const picked = await showCategoryPickerSheet({
      type,
      selectedId: value,
      title: label,
      suggestedIds,
      searchTourKey,
    });
    if (picked) onChanged(picked);
    return picked !== undefined;
  };
  return (
    <PickerField
      hint="انتخاب دسته"
      label={label}
      leading={
        <span className="-my-6 me-10 flex">
          <CategoryIconBadge category={category} size={32} />
        </span>
      }
      onPick={pick}
      required={required}
      text={category && categoryPathLabel(category, categoriesById)}
    />
  );
}
