// A category with its subcategories, to choose one of them.
import { Button } from 'react-aria-components/Button';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icon.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { tintOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import type { CategoryGroup } from './category-tree.ts';

/**
 * What a group's card and a chip share, so that one choice runs through both: the id of either is
 * compared with selectedId, and null marks nothing.
 */
interface ChoiceProps {
  selectedId: string | null;
  /**
   * Gets the id of a parent or of a child alike; the picker sheet closes with it at once.
   */
  onPick: (id: string) => void;
}

/**
 * The parent is a choice of its own, not just a heading, and its children become chips with the
 * same selectedId and onPick. Without children both the count and the indented row are left out,
 * and the card is the button alone.
 */
export function CategoryGroupCard({ group, selectedId, onPick }: ChoiceProps & { group: CategoryGroup }) {
  const t = useTexts();
  const { parent, children } = group;
  // Only the parent's own id counts: when a child is chosen, its chip is marked and the parent
  // stays plain. The mark also sets aria-pressed, by which the picker sheet finds where to scroll.
  const selected = parent.id === selectedId;
  const color = colorFromHex(parent.iconColor);
  return (
    <div>
      <Button
        aria-pressed={selected}
        className="flex w-full items-center rounded-16 border-[1.2px] border-transparent px-10 py-8 text-start transition-colors"
        onPress={() => onPick(parent.id)}
        style={selected ? { background: tintOf(color, 10), borderColor: color } : undefined}
      >
        <CategoryIconBadge category={parent} size={38} />
        <span className="min-w-0 grow ps-10">
          <span className="line-clamp-2 text-body font-bold" style={{ color: selected ? color : undefined }}>
            {parent.name}
          </span>
          {children.length > 0 && (
            <span className="block text-label-small text-text-secondary">
              {children.length}
              {t(' زیردسته', ' subcategories', ' فئات فرعية')}
            </span>
          )}
        </span>
        {selected && <Icon color={color} name="check_circle" size={18} />}
      </Button>
      {children.length > 0 && (
        <div className="ms-18 mt-6 flex flex-wrap gap-8 border-divider border-s-[1.2px] ps-12">
          {children.map((child) => (
            <CategoryChip category={child} key={child.id} onPick={onPick} selectedId={selectedId} />
          ))}
        </div>
      )}
    </div>
  );
}

/**
 * Used below a parent and among the suggestions of the picker sheet, so one category can be on
 * screen twice, marked in both places when chosen.
 */
export function CategoryChip({ category, selectedId, onPick }: ChoiceProps & { category: TransactionCategory }) {
  const selected = category.id === selectedId;
  const color = colorFromHex(category.iconColor);
  return (
    <Button
      aria-pressed={selected}
      className={`flex min-h-36 items-center gap-6 rounded-full border py-5 ps-6 pe-10 text-caption transition-colors ${selected ? 'font-bold' : 'border-border bg-surface-muted font-medium'}`}
      onPress={() => onPick(category.id)}
      style={selected ? { background: tintOf(color, 12), borderColor: color, color } : undefined}
    >
      <CategoryIconBadge category={category} size={22} />
      <span className="line-clamp-2 max-w-120">{category.name}</span>
      {selected && <Icon name="check" size={13} />}
    </Button>
  );
}
