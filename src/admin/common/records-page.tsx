// The whole page of a kind of records: the list with its search and its filters, a button for a new one, and what a tap on
// a row does, which is mostly to open the form.
import { useAtomValue } from 'jotai';
import { type ReactNode, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rightTo } from '#core/model/staff-rights.ts';
import type { Query } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import type { PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import type { Chosen, ListFilter } from './filters/list-filters.ts';
import { type PageFilters, useFilters } from './filters/use-filters.tsx';
import { filterBy } from './list-query.ts';
import { NothingFound } from './nothing-found.tsx';
import { openRecordForm } from './record-form.tsx';
import { RecordList, type RecordListProps, useRecords } from './record-list.tsx';
import { StaffPage } from './staff-page.tsx';
import type { EditedRecords, StaffRecords } from './staff-records.ts';

export interface RecordsPageProps<T extends { readonly id: string }> extends Pick<RecordListProps<T>, 'actions'> {
  /** Without a form they are only read, unless `onPress` and `add` say otherwise. */
  records: StaffRecords<T> | EditedRecords<T>;
  /** Stands above the first row; its figures may be filters. */
  header?: (list: PagedListController<T>, filters: PageFilters) => ReactNode;
  /** Such as the order of the list. */
  query?: Query;
  /** Which fields the server looks through, joined by commas. */
  search?: { readonly hint: TextTriple; readonly fields: string };
  filters?: readonly ListFilter[];
  /** The filters that are in force from the start. */
  chosen?: Chosen;
  /** What else the header offers. */
  tools?: readonly ToolbarAction[];
  /** What a tap on a row does; it opens the form when left out. */
  onPress?: (record: T) => void;
  /** How a new one begins, where that is more than an empty form. */
  add?: { readonly label: TextTriple; readonly run: (known: readonly T[]) => void };
  /** Rows are there to be read. */
  readOnly?: boolean;
}

export function RecordsPage<T extends { readonly id: string }>(props: RecordsPageProps<T>) {
  const { records, header, query, search, filters = [], chosen, tools = [], actions, readOnly = false } = props;
  const t = useTexts();
  const searchBox = useRef<PageSearch>(null);
  const [typed, setTyped] = useState('');
  const filter = useFilters(filters, chosen);
  const sought = typed.trim();
  const list = useRecords(records, {
    ...query,
    ...filter.query,
    ...(search && sought && filterBy(search.fields, 'like', sought)),
  });
  const edited = 'form' in records ? records : undefined;
  const { add = edited && { label: edited.form.new, run: () => void openRecordForm(edited) } } = props;
  const { onPress = edited && ((record: T) => void openRecordForm(edited, record)) } = props;
  const mayCreate = useAtomValue(permissionSetProvider).allows(rightTo(records.right, 'create'));
  usePageAction(
    add && mayCreate
      ? { primary: { icon: 'add', label: t(...add.label), onPress: () => add.run(list.state.items) } }
      : undefined,
  );
  const clear = () => {
    filter.clear();
    searchBox.current?.closeSearch();
  };
  return (
    <StaffPage
      {...filter.header}
      actions={[...filter.header.actions, ...tools]}
      maxVisibleActions={2}
      onSearchChanged={setTyped}
      ref={searchBox}
      searchHint={search && t(...search.hint)}
    >
      <RecordList
        actions={actions}
        emptyView={(filter.isFiltered || sought !== '') && <NothingFound onClear={clear} />}
        header={
          <>
            {header?.(list, filter)}
            {filter.bar}
          </>
        }
        list={list}
        onPress={readOnly ? undefined : onPress}
        records={records}
      />
    </StaffPage>
  );
}
