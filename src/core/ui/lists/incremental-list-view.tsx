// A long list that is in memory already, built 20 rows at a time so that it appears at once.
import { type Key, type ReactNode, useState } from 'react';
import { LoadAhead } from './load-ahead.tsx';
import { MoreIsComing, Rows } from './paged-list-view.tsx';

export interface IncrementalListViewProps<T> {
  items: readonly T[];
  itemBuilder: (item: T, index: number) => ReactNode;
  /** What sums up or narrows the list: one below the other. */
  header?: ReactNode;
  footer?: ReactNode;
  /** As classes. */
  padding?: string;
  pageSize?: number;
  /** A new value (another filter, say) starts again with the first rows. */
  resetKey?: Key | null;
}

export function IncrementalListView<T>({
  items,
  itemBuilder,
  header,
  footer,
  padding = '',
  pageSize = 20,
  resetKey = null,
}: IncrementalListViewProps<T>) {
  const [shown, setShown] = useState({ count: pageSize, key: resetKey });
  const count = shown.key === resetKey ? shown.count : pageSize;
  const more = () => setShown({ count: count + pageSize, key: resetKey });
  return (
    <div className={padding}>
      {header && <div className="flex flex-col gap-14 pb-14">{header}</div>}
      <Rows itemBuilder={itemBuilder} items={items.slice(0, count)} />
      {count < items.length && (
        <>
          <LoadAhead count={count} distance={600} onReach={more} />
          <MoreIsComing />
        </>
      )}
      {footer}
    </div>
  );
}
