// A page for what the server notes and nobody edits: the newest rows first, and all that is known of one behind a tap.
import { type ReactNode, useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import { type Doc, isoText } from '#core/model/record.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { words } from '#core/model/words.ts';
import { resourceApi } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import { PagedListView, usePagedList, usePagedListState } from '#core/ui/lists/paged-list-view.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice, EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import type { Chosen, ListFilter } from './filters/list-filters.ts';
import { useFilters } from './filters/use-filters.tsx';
import { NothingFound } from './nothing-found.tsx';
import { RowCard } from './row-card.tsx';
import { StaffPage } from './staff-page.tsx';
import type { RecordRow } from './staff-records.ts';

/**
 * The English label is the React key in the sheet, so it must differ between the columns of a
 * table, and from that of `words.date`.
 */
export interface TableColumn {
  readonly label: TextTriple;
  /** Left out of the sheet where it is empty. */
  readonly text: (row: Doc) => string;
  /** A path, a number, a payload: from left to right in every language. */
  readonly latin?: boolean;
}

/**
 * What one kind of log has to supply; `TablePage` and the sheet behind a row do the drawing from
 * it.
 */
export interface StaffTable {
  /** Of the list on the server, without the leading "/". */
  readonly path: string;
  /**
   * Called for the card, and once more by the sheet, which takes only the title from it.
   */
  readonly row: (row: Doc, t: Texts, language: AppLanguage) => RecordRow;
  /**
   * The date needs no column of its own: the sheet puts it before these.
   */
  readonly columns: readonly TableColumn[];
  /**
   * May return plain text, since the page normalizes it in the same way as what was typed. Only
   * what is in it can be found.
   */
  readonly searchTextOf: (row: Doc) => string;
  readonly searchHint: TextTriple;
  /** What the list can be narrowed down to. */
  readonly filters?: readonly ListFilter[];
  /** Stands below a row; `renew` reads the list again. */
  readonly below?: (row: Doc, renew: () => void) => ReactNode;
}

export interface TablePageProps {
  table: StaffTable;
  /** The filters that are in force from the start. */
  chosen?: Chosen | undefined;
  /**
   * Placed after the actions that the filters bring along.
   */
  actions?: readonly ToolbarAction[];
}

/**
 * Gives '' where `createdAt` holds no usable time. Both callers count on that: the card then shows
 * no note, and the sheet leaves the date out.
 */
const momentOf = (row: Doc, language: AppLanguage) => {
  const at = isoText(textOf(row.createdAt));
  return at ? formatJalaliDateTime(at, language) : '';
};

/**
 * Narrows the list in two ways. Filters become part of the query, so the server answers with other
 * rows; typed text only hides rows that are already loaded. That is why there are two empty views:
 * `emptyView` for a list without rows, and `noMatchView` for loaded rows of which none fits the
 * text.
 */
export function TablePage({ table, chosen, actions = [] }: TablePageProps) {
  const t = useTexts();
  const language = useLanguage();
  const [search, setSearch] = useState('');
  const filter = useFilters(table.filters ?? [], chosen);
  // The filters are spread last, so one that sets `sort` itself would win over this order.
  const query = { sort: '-createdAt', ...filter.query };
  // `docOf` reads each row as a loose document, so the columns have to cope with fields that are
  // absent or of another type.
  const { fetchPage } = resourceApi(table.path, docOf);
  // The query is a new object at each render, while its JSON text stays the same as long as the
  // filters do. The text can therefore tell whether the list is still the same one; the object
  // could not.
  const list = usePagedList((page, limit) => fetchPage(page, limit, query), JSON.stringify(query));
  // When only blanks were typed, nothing is left here, and the list gets no filter at all instead
  // of one that is run on each row.
  const sought = normalizeForSearch(search.trim());
  return (
    <StaffPage
      {...filter.header}
      actions={[...filter.header.actions, ...actions]}
      maxVisibleActions={2}
      onSearchChanged={setSearch}
      searchHint={t(...table.searchHint)}
    >
      <PagedListView
        controller={list}
        emptyView={
          filter.isFiltered ? (
            <NothingFound onClear={filter.clear} />
          ) : (
            <EmptyStateView icon="inbox" title={t('هنوز چیزی ثبت نشده', 'No records yet', 'لا توجد سجلات بعد')} />
          )
        }
        header={filter.bar}
        filter={sought ? (row) => normalizeForSearch(table.searchTextOf(row)).includes(sought) : undefined}
        itemBuilder={(row) => (
          <div className="pb-8">
            <RowCard
              {...table.row(row, t, language)}
              note={momentOf(row, language)}
              onPress={() => void showAppSheet(() => <RowSheet row={row} table={table} />)}
            />
            {table.below?.(row, () => void list.refresh())}
          </div>
        )}
        noMatchView={<NotAmongLatest list={list} />}
        onRefresh={list.refresh}
        padding="pt-4"
      />
    </StaffPage>
  );
}

/** Only what has come is searched: there may be more. */
function NotAmongLatest({ list }: { list: PagedListController<Doc> }) {
  const t = useTexts();
  const { items, page, lastPage, loading } = usePagedListState(list);
  const count = items.length;
  // With the last page loaded the search has seen everything, and the answer is final. Otherwise,
  // say at page 2 of 5 with 40 rows, the notice speaks of the latest 40 and offers to load more;
  // the same text is then tried on the rows that arrive.
  if (page >= lastPage) return <EmptyNotice title={t('چیزی پیدا نشد', 'Nothing found', 'لم يتم العثور على شيء')} />;
  return (
    <EmptyNotice
      action={
        <AppButton
          label={t('جست‌وجو در قدیمی‌ترها', 'Search older entries', 'ابحث في الأقدم')}
          loading={loading}
          onPress={() => void list.loadMore()}
          variant="outline"
        />
      }
      title={t(
        `در ${count} مورد آخر چیزی پیدا نشد`,
        `Nothing among the latest ${count}`,
        `لا شيء بين آخر ${count} عناصر`,
      )}
    />
  );
}

/**
 * Shows the row as it was at the tap; a later refresh of the list does not reach an open sheet. It
 * reads the language through its own hooks rather than from the page.
 */
function RowSheet({ row, table }: { row: Doc; table: StaffTable }) {
  const t = useTexts();
  const language = useLanguage();
  const columns: readonly TableColumn[] = [
    { label: words.date, text: () => momentOf(row, language) },
    ...table.columns,
  ];
  // `text` runs here and again when the value is drawn, so it should give the same result for the
  // same row. A text of blanks alone is not empty and keeps its line.
  const shown = columns.filter(({ text }) => text(row) !== '');
  return (
    <AppSheetFrame title={<bdi>{table.row(row, t, language).title}</bdi>}>
      <dl className="flex flex-col">
        {shown.map(({ label, text, latin }) => (
          <div className="border-b border-divider py-10 last:border-0" key={label[1]}>
            <dt className="text-caption text-text-muted">{t(...label)}</dt>
            <dd className="text-body wrap-anywhere whitespace-pre-wrap">
              <bdi className="inline-block max-w-full" dir={latin ? 'ltr' : 'auto'}>
                {latin ? text(row) : localizedDigits(text(row), language)}
              </bdi>
            </dd>
          </div>
        ))}
      </dl>
    </AppSheetFrame>
  );
}
