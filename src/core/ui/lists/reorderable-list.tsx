// A list whose rows a person puts into another order: dragged by their handles, or moved with the arrow keys.
import { type KeyboardEvent, type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { reducesMotion, tick } from '../theme/motion.ts';

export interface ReorderableListProps<T> {
  items: readonly T[];
  /** Names a row for screen readers. */
  nameOf: (item: T) => string;
  /** Runs when a row was let go in another place. The new order shows until what it returns is done. */
  onReordered: (items: readonly T[]) => unknown;
  /** Draws a row; the handle belongs at its start. */
  children: (item: T, handle: ReactNode) => ReactNode;
}

export function ReorderableList<T extends { readonly id: string }>(props: ReorderableListProps<T>) {
  const { items, nameOf, onReordered, children } = props;
  const t = useTexts();
  const list = useRef<HTMLUListElement>(null);
  const [heldId, setHeldId] = useState<string>();
  const [draft, setDraft] = useState<readonly string[]>();
  const shown = draft ? draft.flatMap((id) => items.find((item) => item.id === id) ?? []) : items;

  const moved = (from: number, to: number) => {
    const order = shown.map(({ id }) => id);
    tick();
    return order.toSpliced(from, 1).toSpliced(to, 0, order[from]!);
  };
  const commit = async (order: readonly string[]) => {
    setDraft(order);
    try {
      await onReordered(order.map((id) => items.find((item) => item.id === id)!));
    } finally {
      setDraft((present) => (present === order ? undefined : present));
    }
  };
  const moveByKey = (index: number, event: KeyboardEvent) => {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    if (!step) return;
    event.preventDefault();
    if (shown[index + step]) void commit(moved(index, index + step));
  };
  const drag = ({ clientY }: PointerEvent) => {
    if (!heldId) return;
    const from = shown.findIndex(({ id }) => id === heldId);
    const rows = [...list.current!.children].map((row) => row.getBoundingClientRect());
    const to = rows.findIndex(({ top, bottom }) => clientY >= top && clientY <= bottom);
    if (to < 0 || to === from) return;
    // Past its middle only: rows of different heights would otherwise trade places back and forth.
    const { top, height } = rows[to]!;
    if (to > from === clientY > top + height / 2) setDraft(moved(from, to));
  };
  const letGo = () => {
    setHeldId(undefined);
    if (draft) void commit(draft);
  };

  // Near the edge of the screen the list moves on under the finger.
  useEffect(() => {
    if (!heldId || !draft) return;
    const row = list.current!.children[draft.indexOf(heldId)];
    row?.scrollIntoView({ block: 'nearest', behavior: reducesMotion() ? 'auto' : 'smooth' });
  }, [heldId, draft]);

  return (
    <ul className="flex flex-col gap-8" onLostPointerCapture={letGo} onPointerMove={drag} ref={list}>
      {shown.map((item, index) => {
        const handle = (
          <button
            aria-label={t(
              `جابه‌جایی ${nameOf(item)} با کلیدهای بالا و پایین`,
              `Move ${nameOf(item)} with the up and down keys`,
              `تحريك ${nameOf(item)} بمفتاحي أعلى وأسفل`,
            )}
            className="grid min-h-48 w-40 shrink-0 cursor-grab touch-none place-items-center self-stretch rounded-12 text-text-muted"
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
        );
        return (
          <li
            className={`scroll-mt-120 scroll-mb-140 transition-[scale] ${item.id === heldId ? 'relative z-10 scale-[1.02]' : ''}`}
            key={item.id}
          >
            {children(item, handle)}
          </li>
        );
      })}
    </ul>
  );
}
