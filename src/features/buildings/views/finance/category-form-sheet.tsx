// A category of what a building pays or receives.
import { newId } from '#core/model/ids.ts';
import { BuildingCategory } from '#core/model/records/building.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ColorField } from '#core/ui/fields/color-field.tsx';
import { IconField } from '#core/ui/fields/icon-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { savePart } from '../../store/changes.ts';
import { TypeFilter } from './charge-fields.tsx';
import { newCategoryText } from './texts.ts';

interface CategoryFormSheetProps {
  buildingId: string;
  category: BuildingCategory | undefined;
}

/**
 * One sheet for both adding and editing: without a category it starts a new one. The fields write
 * into a local form, and nothing reaches the store before savePart runs.
 */
export function CategoryFormSheet({ buildingId, category }: CategoryFormSheetProps) {
  const t = useTexts();
  // A new category gets its id here, before it is saved, and keeps it while the sheet is open. The
  // initial value is given as a function so that an id isn't made anew on every render.
  const [form, setForm] = useFormState(() => category ?? BuildingCategory.read({ id: newId() }));
  const opId = useAttempt(form);
  // Merges into the form as it is held at that moment, not as it was last rendered, so two changes
  // in quick succession both survive.
  const change = (part: Partial<BuildingCategory>) => setForm((held) => ({ ...held, ...part }));
  const { name, icon, iconColor, type } = form;
  // Names the field and also stands in the list of what is missing. A name of spaces only counts
  // as missing, and saving trims the rest, so " Lift " is stored as "Lift".
  const label = t('نام دسته', 'Category name', 'اسم الفئة');
  return (
    <FormSheet
      needsServer
      missing={[!name.trim() && label]}
      save={(signal) =>
        savePart('transaction-category', buildingId, { ...form, name: name.trim() }, { opId, signal }, category)
      }
      title={category ? t('ویرایش دسته', 'Edit category', 'تعديل الفئة') : newCategoryText(t)}
    >
      <AppTextField label={label} onChanged={(next) => change({ name: next })} required value={name} />
      <TypeFilter onChanged={(next) => change({ type: next })} value={type} />
      <IconField
        color={iconColor}
        iconKey={icon}
        label={t('آیکن', 'Icon', 'الأيقونة')}
        onChanged={(next) => change({ icon: next })}
      />
      <ColorField
        label={t('رنگ', 'Colour', 'اللون')}
        onChanged={(next) => change({ iconColor: next })}
        value={iconColor}
      />
    </FormSheet>
  );
}
