// A list whose rows can be put into another order: dragged by their handles, or moved with the arrow keys.
import { type KeyboardEvent, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';

export interface ReorderableListProps<T> {
  items: readonly T[];
  /** Names a row for screen readers. */
  nameOf: (item: T) => string;
  onReordered: (items: readonly T[]) => void;
  children: (item: T) => ReactNode;
}

export function ReorderableList<T extends { readonly id: string }>(props: ReorderableListProps<T>) {
  const { items, nameOf, onReordered, children } = props;
  const t = useTexts();
  const list = useRef<HTMLUListElement>(null);
  const [heldId, setHeldId] = useState<string>();

  const move = (from: number, to: number) => {
    if (to === from || to < 0 || to >= items.length) return;
    tick();
    onReordered(items.toSpliced(from, 1).toSpliced(to, 0, items[from]!));
  };
  const moveByKey = (index: number, event: KeyboardEvent) => {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    if (!step) return;
    event.preventDefault();
    move(index, index + step);
  };
  const drag = ({ clientY }: PointerEvent) => {
    if (!heldId) return;
    const from = items.findIndex(({ id }) => id === heldId);
    const rows = [...list.current!.children].map((row) => row.getBoundingClientRect());
    const to = rows.findIndex(({ top, bottom }) => clientY >= top && clientY <= bottom);
    if (to < 0) return;
    // Past its middle only: rows of different heights would otherwise trade places back and forth.
    const { top, height } = rows[to]!;
    if (to > from === clientY > top + height / 2) move(from, to);
  };

  return (
    <ul
      className="flex flex-col gap-8"
      onLostPointerCapture={() => setHeldId(undefined)}
      onPointerMove={drag}
      ref={list}
    >
      {items.map((item, index) => (
        <li
          className={`flex items-center rounded-16 border border-border bg-surface ${item.id === heldId ? 'relative z-10 scale-[1.02] shadow-card' : 'shadow-raised'}`}
          key={item.id}
        >
          <button
            aria-label={t(
              `جابه‌جایی ${nameOf(item)} با کلیدهای بالا و پایین`,
              `Move ${nameOf(item)} with the up and down keys`,
              `تحريك ${nameOf(item)} بمفتاحي أعلى وأسفل`,
            )}
            className="grid min-h-48 w-40 shrink-0 cursor-grab touch-none place-items-center self-stretch rounded-12 text-text-muted"
            // Keeps the sheet around it from following the finger.
            data-touchable=""
            onKeyDown={(event) => moveByKey(index, event)}
            onPointerDown={({ pointerId }) => {
              // The list holds on to the finger: a row that changes its place would let go.
              list.current!.setPointerCapture(pointerId);
              setHeldId(item.id);
            }}
            type="button"
          >
            <Icon name="drag_indicator" size={20} />
          </button>
          <div className="min-w-0 grow">{children(item)}</div>
        </li>
      ))}
    </ul>
  );
}
