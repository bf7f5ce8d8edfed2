// A table that is sorted by a tap on the head of a column, and scrolls sideways as one piece. Equal rows stand by their key.
import { type ReactNode, useState } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

export interface SortableColumn<T> {
  /**
   * The second text of the triple is also the React key of the column's cells, so it must differ
   * between columns.
   */
  readonly label: TextTriple;
  /** Rows without a value gather at the low end. */
  readonly valueOf: (row: T) => number | null;
  /**
   * What the cell shows. Sorting never looks at it, only at valueOf, so the two have to speak of
   * the same figure.
   */
  readonly view: (row: T) => ReactNode;
}

export interface SortableTableProps<T> {
  label: string;
  rows: readonly T[];
  /**
   * Must be unique among the rows: it is the React key and also settles the order of equal rows.
   */
  keyOf: (row: T) => string;
  /** Names the row, in the first column. */
  head: { readonly label: TextTriple; readonly view: (row: T) => ReactNode };
  columns: readonly SortableColumn<T>[];
  /** By which column it is sorted at first, the largest on top. */
  sortedBy: number;
  isMarked?: (row: T) => boolean;
}

/** @param isFalling the largest first */
export function sorted<T>(
  rows: readonly T[],
  figureOf: (row: T) => number | null,
  keyOf: (row: T) => string,
  isFalling: boolean,
): readonly T[] {
  // Flips only the comparison of values. For 3 against 7 with the largest first, the result is 1,
  // which puts 7 ahead.
  const order = isFalling ? -1 : 1;
  // Minus infinity stands in for null, so such rows come last when falling and first when rising.
  // Two of them compare as equal and go on to their keys.
  const value = (row: T) => figureOf(row) ?? Number.NEGATIVE_INFINITY;
  // toSorted returns a new array, so the rows of the caller keep their order.
  return rows.toSorted((a, b) => {
    const [one, other] = [value(a), value(b)];
    // Ties go by key, ascending in both directions, so turning the sort round does not shuffle
    // equal rows.
    return one === other ? (keyOf(a) < keyOf(b) ? -1 : 1) : one < other ? -order : order;
  });
}

export function SortableTable<T>({ label, rows, keyOf, head, columns, sortedBy, isMarked }: SortableTableProps<T>) {
  const t = useTexts();
  // sortedBy is read at the first render only; a later change of the prop does not move the sort.
  const [sort, setSort] = useState({ column: sortedBy, isFalling: true });
  // A tap on the chosen column turns it round; a tap on another starts with the largest first.
  const choose = (column: number) => setSort({ column, isFalling: column === sort.column ? !sort.isFalling : true });
  // Sorted anew at each render, so fresh rows fall into place. The index must point at an existing
  // column, or reading valueOf throws.
  const shown = sorted(rows, columns[sort.column]!.valueOf, keyOf, sort.isFalling);
  return (
    <section aria-label={label} className="overflow-x-auto">
      <table className="min-w-full text-caption">
        <thead className="text-label-small text-text-secondary">
          <tr className="border-b border-divider">
            <th className="min-w-130 py-8 text-start font-bold">{t(...head.label)}</th>
            {columns.map((column, index) => {
              const isChosen = index === sort.column;
              return (
                <th
                  aria-sort={isChosen ? (sort.isFalling ? 'descending' : 'ascending') : undefined}
                  className="min-w-52 p-0 font-bold"
                  key={column.label[1]}
                >
                  <button
                    className={`flex min-h-40 w-full items-center justify-center gap-2 px-4 ${isChosen ? 'text-primary' : ''}`}
                    onClick={() => choose(index)}
                    type="button"
                  >
                    {t(...column.label)}
                    {isChosen && <Icon name={sort.isFalling ? 'arrow_downward' : 'arrow_upward'} size={12} />}
                  </button>
                </th>
              );
            })}
          </tr>
        </thead>
        <tbody>
          {shown.map((row) => (
            <tr className={isMarked?.(row) ? 'bg-danger-soft' : ''} key={keyOf(row)}>
              <th className="py-8 pe-8 text-start font-semibold">{head.view(row)}</th>
              {columns.map((column) => (
                <td className="px-4 py-8 text-center" key={column.label[1]}>
                  {column.view(row)}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}
