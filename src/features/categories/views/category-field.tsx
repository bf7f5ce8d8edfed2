// The form field by which a record chooses its category.
import { useAtomValue } from 'jotai';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { RecordPickerField } from '#core/ui/fields/record-picker-field.tsx';
import { categoryPathLabel } from '../logic/category-tree.ts';
import { categoriesByIdProvider } from '../store/lists.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import type { CategoryPickerOptions } from './category-picker-sheet.tsx';
import { showCategoryPicker } from './open-category-picker.ts';

/**
 * Turns a category id held by a form into a field with badge and label, and opens the picker sheet
 * to change it. The remaining props travel on to the picker untouched, while its selected id and
 * title come from the field's own value and label.
 */
export interface CategoryFieldProps extends Omit<CategoryPickerOptions, 'selectedId' | 'title'> {
  /** The id of the chosen category. */
  value: string | null;
  onChanged: (categoryId: string) => void;
  /** "Category" without it. */
  label?: string;
  required?: boolean;
  /**
   * When false, the field is dimmed and made inert, so neither pointer nor keyboard reaches it. It
   * is enabled by default.
   */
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
  // Null and an id that the map does not hold both end as undefined. The badge then gets no
  // category and the text stays undefined.
  const category = categoriesById.get(value ?? '');
  return (
    <div className={enabled ? '' : 'opacity-55'} inert={!enabled}>
      <RecordPickerField
        face={<CategoryIconBadge category={category} size={32} />}
        hint={t('انتخاب دسته', 'Pick a category', 'اختر الفئة')}
        label={label}
        onChanged={onChanged}
        pick={() => showCategoryPicker({ ...picker, selectedId: value, title: label })}
        required={required}
        text={category && categoryPathLabel(category, categoriesById)}
      />
    </div>
  );
}
