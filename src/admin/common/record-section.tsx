// A short list of records as one part of a page: all of them, and the way to a new one.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { rightTo } from '#core/model/staff-rights.ts';
import type { Query } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { usePagedListState } from '#core/ui/lists/paged-list-view.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { openRecordForm } from './record-form.tsx';
import { RecordLine, useRecords } from './record-list.tsx';
import type { EditedRecords } from './staff-records.ts';

interface RecordSectionProps<T extends { readonly id: string }> {
  records: EditedRecords<T>;
  title: string;
  detail?: string;
  query?: Query;
  /** What is to be said of them, once they are known. */
  notice?: (records: readonly T[]) => ReactNode;
}

export function RecordSection<T extends { readonly id: string }>(props: RecordSectionProps<T>) {
  const { records, title, detail, query, notice } = props;
  const t = useTexts();
  // Reads again when the revision of the table changes, so nothing here has to refresh the list
  // after a form closes.
  const list = useRecords(records, query);
  const { items, error, loadedOnce } = usePagedListState(list);
  const { allows } = useAtomValue(permissionSetProvider);
  // Without the right to update this stays undefined, and RecordLine then gives its row no press
  // handler. Deleting is not decided here: RecordLine asks for that right itself.
  const edit = allows(rightTo(records.right, 'update'))
    ? (record: T) => void openRecordForm(records, record)
    : undefined;
  // What shows depends on the rows first. While there are some, an error is not shown and they
  // stay in view. With none, the error is tested before loadedOnce, so a failed first reading
  // offers a retry instead of an endless skeleton, and the empty notice appears only after a
  // reading without error. The notice function follows the same line: it may get an empty array,
  // but only once that is known to be the answer.
  return (
    <section>
      <SectionHeading detail={detail} title={title} />
      {(items.length > 0 || (loadedOnce && !error)) && notice?.(items)}
      {items.map((record) => (
        <RecordLine key={record.id} onPress={edit} record={record} records={records} />
      ))}
      {items.length === 0 &&
        (error !== undefined ? (
          <NoAnswer error={error} onRetry={list.loadInitial} />
        ) : loadedOnce ? (
          <EmptyNotice title={t(...records.empty.title)} />
        ) : (
          <LoadingSkeleton blocks={1} padding="none" />
        ))}
      {allows(rightTo(records.right, 'create')) && (
        <AppButton
          icon="add"
          label={t(...records.form.new)}
          onPress={() => void openRecordForm(records)}
          variant="outline"
        />
      )}
    </section>
  );
}
