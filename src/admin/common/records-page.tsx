// The whole page of a kind of records: the list, a button for a new one, and the form behind each row.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Query } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import { openRecordForm } from './record-form.tsx';
import { RecordList, useRecords } from './record-list.tsx';
import { StaffPage } from './staff-page.tsx';
import type { EditedRecords } from './staff-records.ts';

export interface RecordsPageProps<T extends { readonly id: string }> {
  records: EditedRecords<T>;
  /** Stands above the first row. */
  header?: (list: PagedListController<T>) => ReactNode;
  /** Such as the order of the list. */
  query?: Query;
  /** What a tap on a row does; it opens the form when left out. */
  onPress?: (record: T) => void;
  /** Rows are there to be read. */
  readOnly?: boolean;
}

export function RecordsPage<T extends { readonly id: string }>({
  records,
  header,
  query,
  onPress = (record) => void openRecordForm(records, record),
  readOnly = false,
}: RecordsPageProps<T>) {
  const t = useTexts();
  const list = useRecords(records, query);
  const mayCreate = useAtomValue(permissionSetProvider).allows(`${records.right}_create`);
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: t(...records.form.new), onPress: () => void openRecordForm(records) } }
      : undefined,
  );
  return (
    <StaffPage>
      <RecordList header={header?.(list)} list={list} onPress={readOnly ? undefined : onPress} records={records} />
    </StaffPage>
  );
}
