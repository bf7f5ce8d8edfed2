// Long lists and groups of chips that show their beginning until asked for more.
import { Children, type ReactNode, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';

interface ShowMoreButtonProps {
  /** How many are not shown; without any the button folds the list again. */
  hidden: number;
  pill?: boolean;
  onPress: () => void;
}

function ShowMoreButton({ hidden, pill = false, onPress }: ShowMoreButtonProps) {
  const t = useTexts();
  const label = hidden
    ? t(`نمایش ${hidden} مورد دیگر`, `Show ${hidden} more`, `عرض ${hidden} عناصر أخرى`)
    : t('نمایش کمتر', 'Show less', 'عرض أقل');
  return (
    <Button
      onPress={onPress}
      className={`flex items-center justify-center gap-4 border border-primary/35 bg-primary/8 px-12 text-caption font-bold text-primary ${
        pill ? 'rounded-full py-8' : 'mt-8 w-full rounded-12 py-9'
      }`}
    >
      {label}
      <Icon name={hidden ? 'keyboard_arrow_down' : 'keyboard_arrow_up'} size={16} />
    </Button>
  );
}

/** Shows the first rows, then all of them, then the first again. */
export function ShowMoreList({ collapsedCount, children }: { collapsedCount: number; children: ReactNode }) {
  const [isExpanded, setExpanded] = useState(false);
  const rows = Children.toArray(children);
  const shown = isExpanded ? rows : rows.slice(0, collapsedCount);
  return (
    <div className="flex flex-col">
      {shown}
      {rows.length > collapsedCount && (
        <ShowMoreButton hidden={rows.length - shown.length} onPress={() => setExpanded(!isExpanded)} />
      )}
    </div>
  );
}

export interface SteppedListProps {
  itemCount: number;
  itemBuilder: (index: number) => ReactNode;
  collapsedCount: number;
  /** How many more a tap shows; as many as at first without it. */
  moreStep?: number;
}

/** For very long lists: shows some more rows with each tap. */
export function SteppedList({ itemCount, itemBuilder, collapsedCount, moreStep = collapsedCount }: SteppedListProps) {
  const [wanted, setWanted] = useState(collapsedCount);
  // A list that was cut short, by a filter say, does not come back at its full length.
  const [lastCount, setLastCount] = useState(itemCount);
  if (itemCount !== lastCount) {
    setLastCount(itemCount);
    if (itemCount < wanted && itemCount >= collapsedCount) setWanted(itemCount);
  }
  const count = Math.min(wanted, itemCount);
  return (
    <div className="flex flex-col">
      {Array.from({ length: count }, (_, index) => itemBuilder(index))}
      {count < itemCount && <ShowMoreButton hidden={itemCount - count} onPress={() => setWanted(wanted + moreStep)} />}
    </div>
  );
}

export interface ShowMoreWrapProps<T> {
  items: readonly T[];
  /** Gives a chip with its key. */
  itemBuilder: (item: T) => ReactNode;
  collapsedCount: number;
  /** Holds for items that never hide, such as selected ones. */
  alwaysVisible: (item: T) => boolean;
}

export function ShowMoreWrap<T>({ items, itemBuilder, collapsedCount, alwaysVisible }: ShowMoreWrapProps<T>) {
  const [isExpanded, setExpanded] = useState(false);
  const shown = isExpanded ? items : items.filter((item, index) => index < collapsedCount || alwaysVisible(item));
  return (
    <div className="flex flex-wrap gap-8">
      {shown.map(itemBuilder)}
      {items.length > collapsedCount && (
        <ShowMoreButton pill hidden={items.length - shown.length} onPress={() => setExpanded(!isExpanded)} />
      )}
    </div>
  );
}
