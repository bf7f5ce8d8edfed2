// The categories of one kind as a tree whose every level can be put into another order.
import { useAtomValue } from 'jotai';
import { type ReactNode, useId, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { meaningColors } from '#core/ui/theme/meanings.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { categoryGroups } from '../logic/category-tree.ts';
import { reorderCategories } from '../store/order.ts';
import { showCategoryActions } from './category-actions.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { openCategoryForm } from './open-category-form.tsx';

/**
 * Shows categories as parents with collapsible subcategories, each level in a reorderable list of
 * its own. A drag therefore moves a category only among its siblings, and both levels save their
 * new order through the same function. A press on a row opens the form if permissions allow it.
 * Editing mode adds the drag handles, the button for a new subcategory and the menu, from which
 * onMove can be reached. Which parents are collapsed is remembered only while the list is mounted.
 */
export interface CategoryTreeListProps {
  categories: readonly TransactionCategory[];
  onMove: (from: TransactionCategory) => void;
  /** Shows what puts them into another order, adds below them and does more with each. */
  isEditing: boolean;
}

export function CategoryTreeList({ categories, onMove, isEditing }: CategoryTreeListProps) {
  const t = useTexts();
  // Holds the ids of the closed parents and not of the open ones, so everything starts expanded,
  // including a parent that is added later.
  const [collapsed, setCollapsed] = useState<ReadonlySet<string>>(new Set());
  const toggle = (id: string) => {
    tick();
    // Builds a new set each time, because React would not notice a change within the held one.
    // From {a, b}, toggling a gives {b}, and toggling c gives {a, b, c}.
    setCollapsed((held) => new Set(held.has(id) ? [...held].filter((other) => other !== id) : [...held, id]));
  };
  // Receives one level at a time: either all parents or the children of one parent. A failure is
  // caught here and becomes a toast, so the list that waits for this promise does not see a
  // rejection.
  const reorder = (ordered: readonly TransactionCategory[]) =>
    reorderCategories(ordered).catch(() =>
      showToast({ kind: 'danger', title: t('تغییرِ ترتیب ناموفق بود', 'Reordering failed', 'فشل تغيير الترتيب') }),
    );
  const groups = categoryGroups(categories);
  // The outer list is given only the parents and hands them back one by one, so their children are
  // looked up by id.
  const childrenOf = new Map(groups.map(({ parent, children }) => [parent.id, children]));
  const nameOf = ({ name }: TransactionCategory) => name;
  return (
    <ReorderableList items={groups.map(({ parent }) => parent)} nameOf={nameOf} onReordered={reorder}>
      {(parent, handle) => {
        // The fallback covers a parent that has no entry in the map. It is then drawn like one
        // without subcategories.
        const children = childrenOf.get(parent.id) ?? [];
        // A parent without children never counts as expanded, even though its id is not among the
        // collapsed ones. This keeps an empty inner list from being rendered.
        const isExpanded = children.length > 0 && !collapsed.has(parent.id);
        return (
          <>
            <CategoryRow
              category={parent}
              childCount={children.length}
              handle={isEditing && handle}
              isEditing={isEditing}
              isExpanded={isExpanded}
              onMove={onMove}
              onToggle={() => toggle(parent.id)}
            />
            {isExpanded && (
              <div className="capped-growth ps-24 pt-8">
                <ReorderableList items={children} nameOf={nameOf} onReordered={reorder}>
                  {(child, handle) => (
                    <CategoryRow
                      category={child}
                      handle={isEditing && handle}
                      isChild
                      isEditing={isEditing}
                      onMove={onMove}
                    />
                  )}
                </ReorderableList>
              </div>
            )}
          </>
        );
      }}
    </ReorderableList>
  );
}

interface CategoryRowProps {
  category: TransactionCategory;
  /**
   * False outside editing mode, which React renders as nothing.
   */
  handle: ReactNode;
  onMove: (from: TransactionCategory) => void;
  isEditing: boolean;
  /**
   * Gives the row a smaller badge and takes away the button for a new subcategory, which keeps the
   * tree at two levels.
   */
  isChild?: boolean;
  childCount?: number;
  isExpanded?: boolean;
  onToggle?: () => void;
}

/**
 * Draws parents and children alike. The need chip appears only for the type 'hazine', and the
 * subcategories chip only with a count above zero. The menu button depends on editing mode alone
 * and not on the permission to update.
 */
function CategoryRow(props: CategoryRowProps) {
  // Rows of children pass no count, so the default of 0 hides the subcategories chip for them.
  const { category, handle, onMove, isEditing, isChild, childCount = 0, isExpanded, onToggle } = props;
  const t = useTexts();
  // Decides both whether the card can be pressed and whether a subcategory can be added. Without
  // it the card gets no onPress at all.
  const mayEdit = useAtomValue(permissionSetProvider).allows('transaction_category_update');
  const { id, name, type } = category;
  // Ties the name to the subcategories chip. A screen reader can then say whose subcategories the
  // chip opens, and useId keeps the ids of the many rows apart.
  const nameId = useId();
  return (
    <div data-row={id}>
      <AppCard
        label={t(`ویرایش ${name}`, `Edit ${name}`, `تعديل ${name}`)}
        onPress={mayEdit ? () => void openCategoryForm({ category }) : undefined}
        padding={`capped-growth flex flex-wrap items-center justify-end py-8 pe-6 ${isEditing ? '' : 'ps-12'}`}
      >
        <div className="flex whole-words basis-200 items-center">
          {handle}
          <CategoryIconBadge category={category} shape="circle" size={isChild ? 36 : 44} />
          <div className="flex whole-words flex-col gap-4 px-10">
            <span className="line-clamp-2 text-body font-bold" id={nameId}>
              {name}
            </span>
            <span className="flex flex-wrap items-center gap-6">
              {type === 'hazine' && <NeedChip category={category} />}
              {childCount > 0 && (
                <SubcategoriesChip describedBy={nameId} count={childCount} isExpanded={isExpanded} onPress={onToggle} />
              )}
            </span>
          </div>
        </div>
        {isEditing && !isChild && mayEdit && (
          <IconActionButton
            icon="add"
            label={t(`زیردسته‌ی جدید در ${name}`, `New subcategory in ${name}`, `فئة فرعية جديدة في ${name}`)}
            onPress={() => void openCategoryForm({ parentId: id, type })}
          />
        )}
        {isEditing && (
          <IconActionButton
            icon="more_vert"
            label={t(`کارهای دیگر با ${name}`, `More actions for ${name}`, `إجراءات أخرى لـ ${name}`)}
            onPress={() => void showCategoryActions(category, () => onMove(category))}
          />
        )}
      </AppCard>
    </div>
  );
}

function NeedChip({ category: { isNeed, isNeedSetAt } }: { category: TransactionCategory }) {
  const t = useTexts();
  // Must be asked before isNeed: without a time of answering, isNeed does not stand for a
  // decision, so the chip shows a question instead of need or want.
  if (!isNeedSetAt) return <StatusChip label={t('ضروری؟', 'Need?', 'ضروري؟')} />;
  return isNeed ? (
    <StatusChip label={t('ضروری', 'Need', 'ضروري')} variant={meaningColors.need} />
  ) : (
    <StatusChip label={t('دلخواه', 'Want', 'اختياري')} variant={meaningColors.want} />
  );
}

interface SubcategoriesChipProps {
  describedBy: string;
  count: number;
  /**
   * Undefined is allowed because the row's own prop is optional. The attribute is then left out
   * and the icon shows "more".
   */
  isExpanded: boolean | undefined;
  onPress: (() => void) | undefined;
}

/**
 * The invisible layer set by the `before:` classes reaches beyond the chip's edge on all sides, so
 * a finger can hit it more easily than its small size suggests. It needs the `relative` class to
 * stay bound to the chip.
 */
function SubcategoriesChip({ describedBy, count, isExpanded, onPress }: SubcategoriesChipProps) {
  const t = useTexts();
  return (
    <Button
      aria-describedby={describedBy}
      aria-expanded={isExpanded}
      className="relative flex items-center gap-2 rounded-full bg-primary/12 py-3 ps-8 pe-4 text-label-medium leading-normal font-semibold text-primary before:absolute before:-inset-8"
      onPress={onPress}
    >
      {t(`${count} زیردسته`, `${count} subcategories`, `${count} فئات فرعية`)}
      <Icon name={isExpanded ? 'expand_less' : 'expand_more'} size={14} />
    </Button>
  );
}
