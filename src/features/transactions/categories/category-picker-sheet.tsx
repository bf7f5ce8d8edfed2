// The sheet in which a person picks one category.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { AppSheetFrame, showAppSheet } from '#core/ui/overlays.tsx';
import { TourTarget } from '#core/ui/tour-target.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import { categoriesProvider } from '../store/lists.ts';
import { CategoryChip, CategoryGroupCard } from './category-group-card.tsx';
import { type CategoryGroup, categoryGroups } from './category-tree.ts';

export interface CategoryPickerOptions {
  /** Only categories for this type of transaction. */
  type?: string;
  selectedId?: string | null;
  title?: string;
  /** The most fitting first. */
  suggestedIds?: readonly string[];
  /**
   * Marks the search field for a tour, so it has no effect while there are too few categories for
   * that field.
   */
  searchTourKey?: string;
}

/** Completes with the id of the picked category, or with nothing. */
export const showCategoryPickerSheet = (options: CategoryPickerOptions): Promise<string | undefined> =>
  showAppSheet<string>((close) => <CategoryPickerSheet {...options} onPick={close} />);

/**
 * Compared with the categories left after the type and the pending deletions, not with the search
 * results: seven show the field, six do not, and typing cannot make it vanish.
 */
const searchFrom = 7;
const mostSuggested = 5;

/** A parent that is called so brings all its children. */
function searchGroups(groups: readonly CategoryGroup[], query: string): readonly CategoryGroup[] {
  // With "Bread" and "Meat" below "Food", the query "Foo" keeps both children, while "Bre" keeps
  // "Food" with "Bread" alone. An empty query is part of any name, so every group passes whole.
  // Upper and lower case are told apart.
  return groups
    .map(({ parent, children }) => ({
      parent,
      children: parent.name.includes(query) ? children : children.filter(({ name }) => name.includes(query)),
    }))
    .filter(({ parent, children }) => parent.name.includes(query) || children.length > 0);
}

/**
 * The close function of the sheet arrives as onPick, so a press on a card or chip both closes the
 * sheet and settles the promise of showCategoryPickerSheet.
 */
function CategoryPickerSheet({
  type,
  selectedId = null,
  title,
  suggestedIds = [],
  searchTourKey,
  onPick,
}: CategoryPickerOptions & { onPick: (id: string) => void }) {
  const t = useTexts();
  const [text, setText] = useState('');
  // Only the search uses the trimmed text; the field keeps what was typed. Blanks alone count as
  // no query, so the suggestions stay.
  const query = text.trim();
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  // Filtered before the tree is built: a child whose parent drops out here becomes a group of its
  // own instead of vanishing with it.
  const categories = useAtomValue(categoriesProvider).filter(
    (category) => !deleted.has(category.id) && (!type || category.type === type),
  );
  // The tree comes first and the search second. The other way round, a child found by its name
  // would lose its parent and stand alone.
  const groups = searchGroups(categoryGroups(categories), query);
  // Going through the ids keeps their order of fitness. The cut comes last, so an id that is
  // deleted or of another type takes no place: of seven ids with two such, five are still shown.
  const suggested = suggestedIds
    .map((id) => categories.find((category) => category.id === id))
    .filter((category) => category !== undefined)
    .slice(0, mostSuggested);
  const list = useSelectionInSight();
  return (
    <AppSheetFrame title={title ?? t('انتخاب دسته', 'Pick a category', 'اختيار الفئة')}>
      <div className="flex flex-col gap-14" ref={list}>
        {categories.length >= searchFrom && (
          <TourTarget stepKey={searchTourKey}>
            <AppTextField
              hint={t('جست‌وجوی دسته…', 'Search category…', 'البحث عن فئة…')}
              onChanged={setText}
              prefixIcon="search"
              value={text}
            />
          </TourTarget>
        )}
        {suggested.length > 0 && !query && (
          <section className="border-border border-b pb-14">
            <h3 className="flex items-center gap-6 pb-8 text-label font-bold text-primary">
              <Icon name="auto_awesome" size={16} />
              {t('پیشنهادی', 'Suggested', 'مقترحة')}
            </h3>
            <div className="flex flex-wrap gap-6">
              {suggested.map((category) => (
                <CategoryChip category={category} key={category.id} onPick={onPick} selectedId={selectedId} />
              ))}
            </div>
          </section>
        )}
        {groups.length > 0 ? (
          <div className="flex flex-col gap-6">
            {groups.map((group) => (
              <CategoryGroupCard group={group} key={group.parent.id} onPick={onPick} selectedId={selectedId} />
            ))}
          </div>
        ) : (
          <p className="py-32 text-center text-body text-text-muted">
            {categories.length > 0
              ? t('دسته‌ای پیدا نشد', 'No category found', 'لم يتم العثور على فئة')
              : t('دسته‌ای نیست', 'No categories', 'لا توجد فئات')}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}

/** A long list opens where the chosen category is. */
function useSelectionInSight() {
  const list = useRef<HTMLDivElement>(null);
  // Runs once, after the first drawing, so that the list does not jump while someone types a
  // query.
  useEffect(() => {
    // The last match is the one in the groups, since a chosen category may also stand among the
    // suggestions above them. With nothing chosen there is no match, and the list stays at its
    // top.
    const chosen = [...list.current!.querySelectorAll('[aria-pressed=true]')].at(-1);
    chosen?.scrollIntoView({ block: 'center' });
  }, []);
  return list;
}
