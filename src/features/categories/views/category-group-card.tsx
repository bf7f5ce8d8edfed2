// A category with its subcategories, to choose one of them.
import { Button } from 'react-aria-components/Button';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { useLongPress } from '#core/ui/buttons/long-press.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';
import type { CategoryGroup } from '../logic/category-tree.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { useCategoryColor } from './category-color.ts';

/**
 * Shows a parent category as a large button with its subcategories as chips below, and reports the
 * id of whichever is pressed. Parent and chips share one set of choice props, so selection,
 * picking and the menu behave alike on both levels. The menu opens by a long touch whenever onMenu
 * is given, and also by a visible button while editing. Nothing is stored here: the selection
 * comes in from the caller and goes back through onPick.
 */
interface ChoiceProps {
  selectedId: string | null;
  onPick: (id: string) => void;
  /** What else can be done with a category, after a long touch; without it nothing can. */
  onMenu?: (category: TransactionCategory) => void;
  /** Shows the ways to do so. */
  isEditing: boolean;
}

export interface CategoryGroupCardProps extends ChoiceProps {
  group: CategoryGroup;
  /**
   * Adds a plus chip after the last subcategory. It stands in the row of chips, so a group without
   * subcategories does not show it.
   */
  onAddChild?: () => void;
}

/**
 * Everything but the group and onAddChild is kept together in `choice` and spread into each chip.
 * A prop added to ChoiceProps reaches the chips without further wiring.
 */
export function CategoryGroupCard({ group, onAddChild, ...choice }: CategoryGroupCardProps) {
  const t = useTexts();
  const { parent, children } = group;
  const { selectedId, onPick, onMenu, isEditing } = choice;
  // Only the parent's own id counts here. When a subcategory is selected, its chip is marked and
  // the parent stays plain.
  const selected = parent.id === selectedId;
  const color = useCategoryColor(parent);
  // The hook must run on every render, so a missing onMenu is passed on as undefined instead of
  // skipping the call. The function is wrapped because it needs to know its category.
  const longPress = useLongPress(onMenu && (() => onMenu(parent)));
  return (
    <div>
      <div
        className="flex items-center rounded-16 border-[1.2px] border-transparent transition-colors duration-160"
        style={selected ? { background: tintOf(color, 10), borderColor: color } : undefined}
      >
        <Button
          aria-pressed={selected}
          className="flex whole-words items-center rounded-16 py-8 ps-10 text-start"
          onPress={() => onPick(parent.id)}
          {...longPress}
        >
          <CategoryIconBadge category={parent} size={38} />
          <span className="whole-words px-10">
            <span className="line-clamp-2 text-body font-bold" style={{ color: selected ? color : undefined }}>
              {parent.name}
            </span>
            {children.length > 0 && (
              <span className="block text-label-small font-normal text-text-secondary">
                {t(`${children.length} زیردسته`, `${children.length} subcategories`, `${children.length} فئات فرعية`)}
              </span>
            )}
          </span>
          {selected && <Icon className="me-6" color={color} name="check_circle" size={18} />}
        </Button>
        {onMenu && isEditing && <MoreActionsButton category={parent} onPress={() => onMenu(parent)} size={26} />}
      </div>
      {children.length > 0 && (
        <div className="ms-18 mt-6 flex flex-wrap gap-8 border-divider border-s-[1.2px] ps-12">
          {children.map((child) => (
            <CategoryChip category={child} key={child.id} {...choice} />
          ))}
          {onAddChild && <AddSubcategoryChip onPress={onAddChild} parentName={parent.name} />}
        </div>
      )}
    </div>
  );
}

/**
 * Draws one subcategory with the same gestures as the parent. The menu button stands beside the
 * pick button and not within it, because buttons cannot be nested and a press on the menu must not
 * pick the category. While that button shows, the pick button gives up its end padding to it.
 */
function CategoryChip({
  category,
  selectedId,
  onPick,
  onMenu,
  isEditing,
}: ChoiceProps & { category: TransactionCategory }) {
  // The selected colours come from the category itself through the inline style, while the classes
  // supply the plain look only when it is not selected.
  const selected = category.id === selectedId;
  const color = useCategoryColor(category);
  const longPress = useLongPress(onMenu && (() => onMenu(category)));
  return (
    <div
      className={`flex items-center rounded-full border transition-colors duration-160 min-h-44 ${selected ? 'font-bold' : 'border-border bg-surface-muted font-medium'}`}
      style={selected ? { background: tintOf(color, 12), borderColor: color, color } : undefined}
    >
      <Button
        aria-pressed={selected}
        className={`flex items-center gap-6 self-stretch rounded-full py-5 ps-6 text-caption ${onMenu && isEditing ? '' : 'pe-10'}`}
        onPress={() => onPick(category.id)}
        {...longPress}
      >
        <CategoryIconBadge category={category} size={22} />
        <span className="line-clamp-2 max-w-120 text-start @max-[16rem]:max-w-none">{category.name}</span>
        {selected && <Icon name="check" size={13} />}
      </Button>
      {onMenu && isEditing && <MoreActionsButton category={category} onPress={() => onMenu(category)} size={18} />}
    </div>
  );
}

interface MoreActionsButtonProps {
  category: TransactionCategory;
  onPress: () => void;
  /**
   * Sets the visible circle and the icon, which takes 0.6 of it: 26 gives an icon of 15.6 and 18
   * gives 10.8. The button around them keeps its own fixed size, so a small circle does not make a
   * small target.
   */
  size: number;
}

/**
 * The icon alone says nothing to a screen reader, so the label names the category. That also tells
 * the many equal buttons of a list apart.
 */
function MoreActionsButton({ category, onPress, size }: MoreActionsButtonProps) {
  const t = useTexts();
  return (
    <Button
      aria-label={t(
        `کارهای دیگر با ${category.name}`,
        `More actions for ${category.name}`,
        `إجراءات أخرى لـ ${category.name}`,
      )}
      className="grid size-44 shrink-0 place-items-center rounded-full text-icon-muted"
      onPress={onPress}
    >
      <span
        className="grid place-items-center rounded-full border border-border bg-surface"
        style={{ width: scaled(size), height: scaled(size) }}
      >
        <Icon name="more_vert" size={size * 0.6} />
      </span>
    </Button>
  );
}

/**
 * The chip shows just a plus sign. The parent's name is needed for the spoken label, which says
 * where the new subcategory will go.
 */
function AddSubcategoryChip({ onPress, parentName }: { onPress: () => void; parentName: string }) {
  const t = useTexts();
  return (
    <Button
      aria-label={t(
        `زیردسته‌ی جدید در ${parentName}`,
        `New subcategory in ${parentName}`,
        `فئة فرعية جديدة في ${parentName}`,
      )}
      className="flex min-h-36 items-center rounded-full border border-primary/35 bg-primary/12 px-10 py-7 text-primary"
      onPress={onPress}
    >
      <Icon name="add" size={16} />
    </Button>
  );
}
