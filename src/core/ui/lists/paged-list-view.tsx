// Shows a list of the server that is read page by page: placeholder, rows, and what went wrong.
import { Fragment, type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { words } from '#core/model/words.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { LoadingSkeleton } from '../messages/loading-skeleton.tsx';
import { NoAnswer } from '../messages/state-panels.tsx';
import { showFailureToast } from '../messages/toast.tsx';
import { LoadAhead } from './load-ahead.tsx';
import { idOf, PagedListController, type PageFetcher } from './paged-list.ts';
import { PullToRefresh } from './pull-to-refresh.tsx';

/** The list of a screen: read when the screen opens, and anew whenever `key` (its filter) changes. */
export function usePagedList<T>(
  fetcher: PageFetcher<T>,
  key: string | number = '',
  pageSize?: number,
): PagedListController<T> {
  const [controller] = useState(() => new PagedListController(fetcher, pageSize));
  useEffect(() => controller.open(fetcher, key), [controller, fetcher, key]);
  // What could not be read without a network comes with it.
  useEffect(
    () =>
      onlineChanged.listen((online) => {
        if (online && controller.state.error !== undefined) void controller.loadInitial();
      }),
    [controller],
  );
  return controller;
}

/** What the list knows by now, for what is said beside its rows. */
export const usePagedListState = <T,>(controller: PagedListController<T>) =>
  useSyncExternalStore(controller.listen, () => controller.state);

export interface PagedListViewProps<T> {
  controller: PagedListController<T>;
  itemBuilder: (item: T, index: number) => ReactNode;
  header?: ReactNode;
  /** As classes. */
  padding?: string;
  emptyView: ReactNode;
  /** Shows only the items for which it holds. */
  filter?: (item: T) => boolean;
  /** For items that all fall through the filter; the empty view when absent. */
  noMatchView?: ReactNode;
  /** Mostly the controller's refresh; gives false when it failed. */
  onRefresh?: () => Promise<boolean>;
}

export function PagedListView<T>(props: PagedListViewProps<T>) {
  const { header, padding = 'px-16 pt-8 pb-16', onRefresh } = props;
  const refresh = async () => {
    if (!(await onRefresh!())) showFailureToast();
  };
  return (
    <PullToRefresh onRefresh={onRefresh && refresh}>
      <div className={`flex grow flex-col ${padding}`}>
        {header}
        <PagedListBody {...props} />
      </div>
    </PullToRefresh>
  );
}

function PagedListBody<T>(props: PagedListViewProps<T>) {
  const { controller, itemBuilder, emptyView, filter, noMatchView = emptyView } = props;
  const { items, error, loadedOnce } = usePagedListState(controller);
  if (items.length === 0) {
    if (error !== undefined) return <NoAnswer error={error} onRetry={controller.loadInitial} />;
    return loadedOnce ? emptyView : <LoadingSkeleton padding="none" />;
  }
  const shown = filter ? items.filter(filter) : items;
  return (
    <>
      {shown.length === 0 ? (
        noMatchView
      ) : (
        <>
          <Rows itemBuilder={itemBuilder} items={shown} />
          <NextPage controller={controller} />
        </>
      )}
      <LoadAhead count={items.length} distance={400} fillsScreen={!filter} onReach={controller.loadMore} />
    </>
  );
}

/** What belongs below the last row: the next page on its way, or a way to ask for it again. */
function NextPage<T>({ controller }: { controller: PagedListController<T> }) {
  const t = useTexts();
  const { error, loading } = usePagedListState(controller);
  if (error === undefined) return loading && <MoreIsComing />;
  return (
    <div className="flex justify-center py-12">
      <AppButton icon="refresh" label={t(...words.retry)} onPress={controller.loadInitial} variant="ghost" />
    </div>
  );
}

export const MoreIsComing = () => (
  <div className="flex justify-center py-18">
    <BusySpinner size={22} />
  </div>
);

interface RowsProps<T> {
  items: readonly T[];
  itemBuilder: (item: T, index: number) => ReactNode;
}

/** The rows, each known by the id of its item if it has one. */
export const Rows = <T,>({ items, itemBuilder }: RowsProps<T>) =>
  items.map((item, index) => <Fragment key={idOf(item) ?? index}>{itemBuilder(item, index)}</Fragment>);
