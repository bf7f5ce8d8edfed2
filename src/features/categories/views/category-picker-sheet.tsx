// The sheet in which a person picks one category, and may put the categories in order on the way.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { NoneFound, SearchBox } from '#core/ui/fields/search-box.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { type TourMark, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { categoryGroups, searchGroups } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { mostUsedCategoriesProvider } from '../store/most-used.ts';
import { showCategoryActions } from './category-actions.ts';
import { CategoryGroupCard } from './category-group-card.tsx';
import { CategoryTiles } from './category-tiles.tsx';
import { openCategoryForm } from './open-category-form.tsx';

/**
 * Opens a sheet that ends with the id of one category, either an existing one or one created on
 * the spot. The visible categories are narrowed by type, grouped into parents and children, and
 * filtered by the search text. Above them stand the likely ones, suggestions before the most used.
 * Permissions decide whether categories can be added, edited or opened in a menu. Every way of
 * picking goes through onPick, which closes the sheet with the id.
 */
export interface CategoryPickerOptions {
  /** Only categories for this type of transaction. */
  type?: string;
  selectedId?: string | null;
  title?: string;
  /** The most fitting first. */
  suggestedIds?: readonly string[];
  searchTourKey?: TourMark;
  createTourKey?: TourMark;
}

/** Completes with the id of the picked category, or with nothing. */
export const showCategoryPicker = (options: CategoryPickerOptions = {}): Promise<string | undefined> =>
  showAppSheet<string>((close) => <CategoryPickerSheet {...options} onPick={close} />);

/**
 * The number of categories from which searching and the likely tiles appear. Six categories show
 * neither, seven show the search box.
 */
const searchFrom = 7;

function CategoryPickerSheet({
  type,
  selectedId = null,
  title,
  suggestedIds = [],
  searchTourKey,
  createTourKey,
  onPick,
}: CategoryPickerOptions & { onPick: (id: string) => void }) {
  const t = useTexts();
  const [text, setText] = useState('');
  const permissions = useAtomValue(permissionSetProvider);
  // Everything below works on this list, so the limit for the search counts only categories of the
  // requested type. Without a type all visible ones stay.
  const categories = useAtomValue(visibleCategoriesProvider).filter((category) => !type || category.type === type);
  const hasSearch = categories.length >= searchFrom;
  // Text counts only while the search box is there. If the list shrinks from 7 to 6 with something
  // typed, the box disappears and the old text no longer filters out of sight.
  const query = hasSearch ? text.trim() : '';
  const groups = searchGroups(categoryGroups(categories), query);
  // Goes through the ids and not through the categories, which keeps the order of the suggestions.
  // Ids that are not visible or belong to another type find nothing and are dropped.
  const suggested = suggestedIds
    .map((id) => categories.find((category) => category.id === id))
    .filter((category) => category !== undefined);
  // `includes` compares objects and not ids, so this relies on both providers handing out the same
  // category objects.
  const mostUsed = useAtomValue(mostUsedCategoriesProvider).filter((category) => categories.includes(category));
  // The set removes repeats and keeps the first place of each: suggestions A, B with most used B,
  // C give A, B, C. The tiles show only the first few, so the order decides who gets one.
  const likely = [...new Set([...suggested, ...mostUsed])];
  const [isEditing, setEditing] = useState(false);
  const list = useSelectionInSight();

  const canCreate = permissions.allows('transaction_category_create');
  // Either permission is enough for the menu and the edit button.
  const canManage =
    permissions.allows('transaction_category_update') || permissions.allows('transaction_category_delete');
  // Opens the form with the picker's type and, from a group card, the parent's id. A created
  // category is picked at once, which also closes this sheet. If the form ends without one, the
  // picker stays open as it was.
  const create = async (parentId?: string) => {
    tick();
    const created = await openCategoryForm({ type, parentId });
    if (created) onPick(created.id);
  };
  // Shared by all group cards. Leaving onMenu undefined takes away both the long touch and the
  // menu buttons.
  const choice = {
    selectedId,
    onPick,
    onMenu: canManage ? showCategoryActions : undefined,
    isEditing,
  };
  return (
    <AppSheetFrame title={title ?? t('انتخاب دسته', 'Pick a category', 'اختيار الفئة')}>
      <div className="flex flex-col gap-14" ref={list}>
        {likely.length > 0 && hasSearch && !query && !isEditing && (
          <section className="flex flex-col gap-8">
            <GroupHeading>
              {suggested.length > 0 && <Icon className="text-primary" name="auto_awesome" size={16} />}
              {suggested.length > 0
                ? t('پیشنهادی', 'Suggested', 'مقترحة')
                : t('پرکاربردها', 'Used most', 'الأكثر استخدامًا')}
            </GroupHeading>
            <CategoryTiles categories={likely} onPress={({ id }) => onPick(id)} selectedId={selectedId} />
          </section>
        )}
        {hasSearch && (
          <TourTarget stepKey={searchTourKey}>
            <SearchBox
              hint={t('جست‌وجوی دسته…', 'Search category…', 'البحث عن فئة…')}
              onChanged={setText}
              value={text}
            />
          </TourTarget>
        )}
        {canManage && categories.length > 0 && !query && (
          <div className="-my-6 flex flex-wrap items-center justify-between gap-x-8">
            <GroupHeading>{t('همه‌ی دسته‌ها', 'All categories', 'كل الفئات')}</GroupHeading>
            <AppButton
              icon={isEditing ? 'check' : 'edit'}
              label={isEditing ? t('تمام', 'Done', 'تم') : t(...words.edit)}
              onPress={() => setEditing(!isEditing)}
              size="xs"
              variant="link"
            />
          </div>
        )}
        {groups.length > 0 ? (
          <div className="flex flex-col gap-6">
            {groups.map((group) => (
              <CategoryGroupCard
                group={group}
                key={group.parent.id}
                {...choice}
                onAddChild={canCreate && isEditing ? () => void create(group.parent.id) : undefined}
              />
            ))}
          </div>
        ) : (
          (query || !canCreate) && (
            <NoneFound
              text={
                categories.length > 0
                  ? t('دسته‌ای پیدا نشد', 'No category found', 'لم يتم العثور على فئة')
                  : t('دسته‌ای نیست', 'No categories', 'لا توجد فئات')
              }
            />
          )
        )}
        {canCreate && !query && (
          <TourTarget stepKey={createTourKey}>
            <NewCategoryButton onPress={() => void create()} />
          </TourTarget>
        )}
      </div>
    </AppSheetFrame>
  );
}

function NewCategoryButton({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  return (
    <Button
      className="flex w-full items-center gap-8 rounded-16 border border-primary/35 bg-primary/12 p-10 text-start text-body font-semibold text-primary"
      onPress={onPress}
    >
      <Icon name="add" size={22} />
      {t('دسته‌ی جدید', 'New category', 'فئة جديدة')}
    </Button>
  );
}

/** A long list opens where the chosen category is, unless that stands among the first already. */
function useSelectionInSight() {
  // Must be attached to an element that is always rendered, since the effect reads it without a
  // check.
  const list = useRef<HTMLDivElement>(null);
  // The empty dependency list limits this to the opening of the sheet. Running it again later
  // would move the list while the person scrolls or types.
  useEffect(() => {
    // Takes the first pressed element in document order. The tiles come before the groups, so a
    // chosen category that has a tile is found there and the sheet does not jump down to its place
    // in the list.
    const chosen = list.current!.querySelector('[aria-pressed=true]');
    // With nothing chosen there is no match, and the list stays at its beginning.
    chosen?.scrollIntoView({ block: 'center' });
  }, []);
  return list;
}
