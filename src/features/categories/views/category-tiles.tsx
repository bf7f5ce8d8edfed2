// The few categories that are most likely meant, large enough for a hurried finger.
import { Button } from 'react-aria-components/Button';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { fitWords } from '#core/ui/motion/fit-text.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { tintOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { useCategoryColor } from './category-color.ts';

/**
 * Shows the first few of the given categories as large tiles in a grid, at most as many as this
 * limit. The caller's order therefore decides which ones appear, and the rest are left out without
 * a sign. Each tile gives a tick and then reports its category, and the selection comes from the
 * caller.
 */
const tileCount = 6;

export interface CategoryTilesProps {
  categories: readonly TransactionCategory[];
  selectedId?: string | null;
  onPress: (category: TransactionCategory) => void;
}

/**
 * The columns fill the width by themselves, each at least 6rem or 45% of the row, whichever is
 * less. Even a narrow sheet therefore has room for two tiles side by side.
 */
export const CategoryTiles = ({ categories, selectedId, onPress }: CategoryTilesProps) => (
  <div className="grid grid-cols-[repeat(auto-fill,minmax(min(6rem,45%),1fr))] gap-8">
    {categories.slice(0, tileCount).map((category) => (
      <CategoryTile
        category={category}
        key={category.id}
        onPress={() => onPress(category)}
        selected={category.id === selectedId}
      />
    ))}
  </div>
);

interface CategoryTileProps {
  category: TransactionCategory;
  selected: boolean;
  onPress: () => void;
}

/**
 * The name's span uses the name as its key, so a renamed category gets a new element and fitWords
 * is attached afresh to the new text. Without the key, React would keep the element and only swap
 * the words.
 */
function CategoryTile({ category, selected, onPress }: CategoryTileProps) {
  const color = useCategoryColor(category);
  return (
    <Button
      aria-pressed={selected}
      className="flex min-h-92 min-w-0 flex-col items-center gap-6 rounded-16 border border-border bg-surface px-2 py-10 text-center transition-[background,scale] data-pressed:scale-96"
      onPress={() => {
        // Comes first because onPress may close the sheet that holds the tile.
        tick();
        onPress();
      }}
      style={selected ? { background: tintOf(color, 12), borderColor: color } : undefined}
    >
      <CategoryIconBadge category={category} size={40} />
      <span className="w-full text-caption leading-tight font-semibold">
        <span className="mx-auto line-clamp-2" key={category.name} ref={fitWords}>
          {category.name}
        </span>
      </span>
    </Button>
  );
}
