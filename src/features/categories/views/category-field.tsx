// The form field by which a record chooses its category.

import { useAtomValue } from 'jotai';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { categoryPathLabel } from '../logic/category-tree.ts';
import { categoriesByIdProvider } from '../store/lists.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import type { CategoryPickerOptions } from './category-picker-sheet.tsx';
import { showCategoryPicker } from './open-category-picker.ts';

export interface CategoryFieldProps extends Omit<CategoryPickerOptions, 'selectedId' | 'title'> {
  /** The id of the chosen category. */
  value: string | null;
  onChanged: (categoryId: string) => void;
  /** "Category" without it. */
  label?: string;
  required?: boolean;
  enabled?: boolean;
}

export function CategoryField({
  value,
  onChanged,
  label: ownLabel,
  required,
  enabled = true,
  ...picker
}: CategoryFieldProps) {
  const t = useTexts();
  const label = ownLabel ?? t(...words.category);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const category = categoriesById.get(value ?? '');
  const pick = async () => {
    const picked = await showCategoryPicker({ ...picker, selectedId: value, title: label });
    if (picked) onChanged(picked);
    return picked !== undefined;
  };
  return (
    <div className={enabled ? '' : 'opacity-55'} inert={!enabled}>
      <PickerField
        hint={t('انتخاب دسته', 'Select category', 'اختر الفئة')}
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
    </div>
  );
}
