// The one place where a person sets up a category or changes one.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { lateEdit } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ColorField } from '#core/ui/fields/color-field.tsx';
import { IconField } from '#core/ui/fields/icon-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import {
  type CategoryEditing,
  type CategoryForm,
  categoriesOfForm,
  type NeedChoice,
  type NewCategoryStart,
  newCategory,
  possibleParents,
  startCategoryForm,
  subcategoriesOf,
} from '../logic/category-form.ts';
import { categoriesByIdProvider, categoriesProvider } from '../store/lists.ts';
import { useNeedGuess } from './need-guess.ts';

/**
 * Builds the form for a new category or for changes to an existing one. What the person enters is
 * held as form state, and a guess about need or want is laid over it at render time until the
 * person answers that question. Saving turns the combined form into records: a new category is
 * created, while an edited one is saved together with the other records that its change touches.
 * The fields shown depend on the state: a type only without a parent, a parent only without
 * subcategories, and the need question only for the type 'hazine'.
 */
export interface CategoryFormOptions extends NewCategoryStart {
  /** The one to edit; without it the form makes a new one. */
  category?: TransactionCategory;
}

export function CategoryFormSheet({ category: edited, ...start }: CategoryFormOptions) {
  const t = useTexts();
  const categories = useAtomValue(categoriesProvider);
  // Follows the stored record while the sheet is open, so it can change under the form. For a new
  // category it is undefined.
  const present = useAtomValue(categoriesByIdProvider).get(edited?.id ?? '');
  // State without a setter keeps the value of the first render. This is the record as it stood
  // when the sheet opened, which saving later sets beside the present one.
  const [before] = useState(present);
  // Made once through the initializer, so the new category keeps the same id through every render
  // of this sheet.
  const [blank] = useState(() => newCategory(newId()));
  const editing: CategoryEditing = { category: edited ?? blank, isNew: !edited, categories };
  // Holds only what was entered or set at the start. The guess is never written into it, so fields
  // should show `form` and changes should go through `change`.
  const [chosen, setForm] = useFormState(() => startCategoryForm(editing, start));
  const [isNeedChosen, setNeedChosen] = useState(false);
  // Merges into the state held at that moment and not into the one last rendered, so two changes
  // in quick succession do not undo each other.
  const change = (part: Partial<CategoryForm>) => setForm((held) => ({ ...held, ...part }));

  // Reports tell needs from wants among what was spent.
  const hasNeed = chosen.type === 'hazine';
  // The second argument allows a guess only for a new category of type 'hazine' whose need
  // question is still unanswered. An edited category keeps its own answer.
  const guess = useNeedGuess(chosen.name, hasNeed && editing.isNew && !isNeedChosen);
  // True becomes 'need' and false becomes 'want', while undefined leaves the chosen value as it
  // is. Because saving reads `form`, a guess that nobody corrected is stored too.
  const form = guess === undefined ? chosen : { ...chosen, need: guess ? ('need' as const) : ('want' as const) };

  const save = async () => {
    // The first record is the category itself, and the rest are others that must be written with
    // it. They are passed on only when editing.
    const [saved, ...followers] = categoriesOfForm(form, editing, new Date(now()));
    // Inside this function `save` means the collection's method and hides the function around it.
    const { create, save } = collections['transaction-category'];
    // lateEdit gets the form's result together with the record from the opening of the sheet and
    // the one stored now. Without those two it could not tell which fields were changed here and
    // which changed elsewhere meanwhile.
    await (edited ? save(lateEdit(TransactionCategory, saved!, before, present), ...followers) : create(saved!));
    return saved;
  };

  return (
    <FormSheet
      missing={[form.name.trim() === '' && t(...words.name)]}
      onSaved={() => showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') })}
      save={save}
      title={
        edited
          ? t('ویرایش دسته', 'Edit category', 'تعديل الفئة')
          : form.parentId
            ? t('زیردسته‌ی جدید', 'New subcategory', 'فئة فرعية جديدة')
            : t('دسته‌ی جدید', 'New category', 'فئة جديدة')
      }
    >
      <AppTextField
        autofocus={editing.isNew}
        label={t(...words.name)}
        onChanged={(name) => change({ name })}
        value={form.name}
      />
      {!form.parentId && <TypeChoice editing={editing} onChanged={(type) => change({ type })} value={form.type} />}
      {subcategoriesOf(editing).length === 0 && (
        <SelectField
          label={t('دسته‌ی والد', 'Parent category', 'الفئة الرئيسية')}
          onChanged={(parentId) => change({ parentId })}
          options={[
            {
              value: null,
              label: t('بدون والد (دسته‌ی اصلی)', 'No parent (top-level category)', 'بدون فئة رئيسية (فئة أساسية)'),
            },
            ...possibleParents(form, editing).map(({ id, name }) => ({ value: id, label: name })),
          ]}
          value={form.parentId}
        />
      )}
      {hasNeed && (
        <NeedQuestion
          canStayOpen={!editing.category.isNeedSetAt}
          isGuess={guess !== undefined}
          onChanged={(need) => {
            // Any press counts as an answer, even one on the guessed value. Without this flag the
            // guess would go on overriding the pressed choice, since `form` prefers it to the held
            // need.
            setNeedChosen(true);
            change({ need });
          }}
          value={form.need}
        />
      )}
      <IconField
        color={colorFromHex(form.color)}
        iconKey={form.icon}
        label={t('آیکن', 'Icon', 'الأيقونة')}
        onChanged={(icon) => change({ icon })}
      />
      <ColorField label={t('رنگ', 'Colour', 'اللون')} onChanged={(color) => change({ color })} value={form.color} />
    </FormSheet>
  );
}

interface TypeChoiceProps {
  editing: CategoryEditing;
  value: string;
  onChanged: (type: string) => void;
}

/** Transactions stay what they are, so a category that holds some keeps its type. */
function TypeChoice({ editing, value, onChanged }: TypeChoiceProps) {
  const t = useTexts();
  const transactions = useAtomValue(collections.transaction.listProvider);
  // Subcategories count as well: a single transaction in a child is enough to fix the type of its
  // parent.
  const ids = new Set([editing.category, ...subcategoriesOf(editing)].map(({ id }) => id));
  // While the transactions are not loaded, the category counts as in use. An existing category
  // therefore shows the choice only once it is known that nothing is filed in it.
  const isInUse = transactions?.some(({ categoryId }) => categoryId && ids.has(categoryId)) ?? true;
  // A new category gets the choice at once, whatever the transactions say.
  if (!editing.isNew && isInUse) return null;
  return (
    <SegmentedFilter
      segments={[
        { key: 'hazine', label: t(...words.expense), color: colorOfMeaning('expense') },
        { key: 'daramad', label: t(...words.income), color: colorOfMeaning('income') },
      ]}
      onChanged={onChanged}
      selectedKey={value}
    />
  );
}

interface NeedQuestionProps {
  value: NeedChoice;
  onChanged: (need: NeedChoice) => void;
  /**
   * Changes the colour and wording of the line below the choice, so that the person sees the
   * selected answer is a suggestion.
   */
  isGuess: boolean;
  /** Whoever answered once no longer needs a way around the answer. */
  canStayOpen: boolean;
}

/**
 * Offers need and want, and 'unknown' only as long as the category has no time at which the
 * question was answered. The hint below explains either the guess or what the answer is used for.
 */
function NeedQuestion({ value, onChanged, isGuess, canStayOpen }: NeedQuestionProps) {
  const t = useTexts();
  // Serves both as the heading and as the name of the first segment.
  const label = t('ضروری', 'Need', 'ضروري');
  return (
    <div className="flex flex-col gap-6" id="cat-need-toggle">
      <p className="text-label text-text-secondary">{label}</p>
      <SegmentedFilter
        segments={[
          { key: 'need', label, color: colorOfMeaning('need') },
          { key: 'want', label: t('دلخواه', 'Want', 'اختياري'), color: colorOfMeaning('want') },
          ...(canStayOpen
            ? [{ key: 'unknown', label: t('نمی‌دونم', 'Not sure', 'لا أعرف'), color: colorOf('neutral') } as const]
            : []),
        ]}
        onChanged={onChanged}
        selectedKey={value}
      />
      <p className={`text-caption ${isGuess ? 'text-primary' : 'text-text-muted'}`}>
        {isGuess
          ? t(
              'پیشنهادِ وارنو از روی نام؛ اگه درست نیست عوضش کن.',
              'Varnu’s guess from the name; change it if it’s wrong.',
              'تخمين وارنو من الاسم؛ غيّره إن لم يكن صحيحًا.',
            )
          : t(
              'دسته‌های ضروری از دسته‌های دلخواه در گزارش‌ها جدا می‌شوند.',
              'Need categories are separated from want categories in reports.',
              'الفئات الضرورية تُفصل عن الفئات الاختيارية في التقارير.',
            )}
      </p>
    </div>
  );
}
