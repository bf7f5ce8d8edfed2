// A list of the office, read page by page. It follows what colleagues change, and its rows can be deleted with an undo.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { revisionOf } from '#core/live/revisions.ts';
import { calledIn } from '#core/model/given-names.ts';
import { rightTo } from '#core/model/staff-rights.ts';
import type { Query } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import { PagedListView, usePagedList } from '#core/ui/lists/paged-list-view.tsx';
import type { SwipeAction } from '#core/ui/lists/swipe-action-row.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { RowCard } from './row-card.tsx';
import { apiOf, deletionOf, type StaffRecords } from './staff-records.ts';

type Held = { readonly id: string };

/** The records that the query asks for, read again with each change of one of them. */
export function useRecords<T extends Held>(records: StaffRecords<T>, query: Query = {}): PagedListController<T> {
  const api = apiOf(records);
  const list = usePagedList((page, limit) => api.fetchPage(page, limit, query), JSON.stringify(query));
  const revision = useAtomValue(revisionOf(records.table));
  // Also on the way back from another page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was changed is the reason to read again
  useEffect(() => {
    if (list.state.loadedOnce) void list.refresh();
  }, [list, revision]);
  return list;
}

interface RowAction extends SwipeAction {
  readonly run: () => unknown;
}

export interface RecordListProps<T extends Held> {
  records: StaffRecords<T>;
  list: PagedListController<T>;
  onPress?: ((record: T) => void) | undefined;
  /** What can be done with a row besides opening and deleting it. */
  actions?: ((record: T) => readonly RowAction[]) | undefined;
  header?: ReactNode;
  /** Takes the place of the usual words where a filter lets nothing through. */
  emptyView?: ReactNode;
}

export function RecordList<T extends Held>({ header, emptyView, ...rows }: RecordListProps<T>) {
  const { records, list } = rows;
  const { icon, message, title } = records.empty;
  const t = useTexts();
  return (
    <PagedListView
      controller={list}
      emptyView={emptyView || <EmptyStateView icon={icon} message={t(...message)} title={t(...title)} />}
      header={header}
      itemBuilder={(record) => <RecordLine {...rows} record={record} />}
      onRefresh={list.refresh}
      padding="pt-4"
    />
  );
}

interface RecordLineProps<T extends Held> extends Pick<RecordListProps<T>, 'records' | 'onPress' | 'actions'> {
  record: T;
}

/** One row, with what can be done with it. */
export function RecordLine<T extends Held>({ records, record, onPress, actions = () => [] }: RecordLineProps<T>) {
  const { deleting, right, row } = records;
  const t = useTexts();
  const language = useLanguage();
  const question = deleting.question ?? deleting.instead?.question;
  const mayDelete = useAtomValue(permissionSetProvider).allows(rightTo(right, 'delete'));
  const line = row(calledIn(language, records.table, record), t, language);
  const titleId = `row-${record.id}`;
  return (
    <SwipeToDelete
      actions={actions(record)}
      canDelete={mayDelete && (deleting.isOffered?.(record) ?? true)}
      deletedMessage={t(...deleting.done)}
      confirmMessage={question && t(...question)}
      deleteLabel={deleting.instead && t(...deleting.instead.label)}
      deletePolicy={deleting.policy}
      itemId={record.id}
      labelledBy={line.below ? titleId : undefined}
      onDelete={deletionOf(records, record.id)}
      onAction={(wanted) =>
        actions(record)
          .find(({ key }) => key === wanted)
          ?.run()
      }
      onPress={onPress && (() => onPress(record))}
    >
      <RowCard {...line} titleId={titleId} />
    </SwipeToDelete>
  );
}
