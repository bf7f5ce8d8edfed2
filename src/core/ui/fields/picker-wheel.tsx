// A wheel of values: scrolled by finger or mouse, turned by the arrow keys, each value also a tap away.
import { type KeyboardEvent, useId, useLayoutEffect, useRef } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';

export interface PickerWheelProps {
  label: string;
  labels: readonly string[];
  index: number;
  onChanged: (index: number) => void;
  autofocus?: boolean;
  /** The Enter key. */
  onSubmitted: () => void;
}

export function PickerWheel({ label, labels, index, onChanged, autofocus, onSubmitted }: PickerWheelProps) {
  const id = useId();
  const language = useLanguage();
  const wheel = useRef<HTMLDivElement>(null);
  const count = labels.length;

  // Brings the value into the middle when it did not get there by scrolling. Also when the number of rows changed:
  // the browser moves the wheel by itself then.
  // biome-ignore lint/correctness/useExhaustiveDependencies: count is such a change
  useLayoutEffect(() => {
    const element = wheel.current!;
    if (rowInMiddle(element) !== index) element.scrollTop = index * rowHeight(element);
  }, [index, count]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only when it opens
  useLayoutEffect(() => {
    if (autofocus) wheel.current!.focus({ preventScroll: true });
  }, []);

  const turnTo = (next: number) => {
    const clamped = Math.max(0, Math.min(count - 1, next));
    if (clamped !== index) onChanged(clamped);
  };
  const turnByKey = (event: KeyboardEvent) => {
    if (event.key === 'Enter') onSubmitted();
    const next = {
      ArrowUp: index - 1,
      ArrowDown: index + 1,
      PageUp: index - 5,
      PageDown: index + 5,
      Home: 0,
      End: count,
    };
    const target = next[event.key as keyof typeof next];
    if (target === undefined) return;
    event.preventDefault();
    turnTo(target);
  };

  return (
    // The mask of the wheel would hide an outline of its own.
    <div className="relative min-w-0 select-none rounded-8 has-focus-visible:outline-3 has-focus-visible:outline-offset-2 has-focus-visible:outline-focus-ring">
      <div className="pointer-events-none absolute inset-x-0 top-1/2 h-36 -translate-y-1/2 rounded-8 bg-surface-muted" />
      <div
        aria-activedescendant={`${id}${index}`}
        aria-label={label}
        className="no-scrollbar relative h-full snap-y snap-mandatory overflow-y-auto overscroll-contain rounded-8 py-82 mask-[linear-gradient(#0004,black_41%,black_59%,#0004)]"
        data-repeatable=""
        onKeyDown={turnByKey}
        onScroll={(event) => turnTo(rowInMiddle(event.currentTarget))}
        ref={wheel}
        role="listbox"
        tabIndex={0}
      >
        {labels.map((text, row) => (
          // biome-ignore lint/a11y/useKeyWithClickEvents: the wheel listens to the keys
          <div
            aria-selected={row === index}
            className="flex h-36 snap-center items-center justify-center text-[1.0625rem] aria-selected:font-bold"
            id={`${id}${row}`}
            key={text}
            onClick={() => turnTo(row)}
            role="option"
            tabIndex={-1}
          >
            {localizedDigits(text, language)}
          </div>
        ))}
      </div>
    </div>
  );
}

const rowHeight = (wheel: Element) => wheel.firstElementChild!.getBoundingClientRect().height;
const rowInMiddle = (wheel: Element) => Math.round(wheel.scrollTop / rowHeight(wheel));
