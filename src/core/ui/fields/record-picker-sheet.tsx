// The sheet in which a person picks a record, adds a missing one, and edits or deletes the others. It closes with the id.
import { useState } from 'react';
import { NewRecordTile, PickerHint, PickerRow, type PickerRowProps } from '../lists/picker-row.tsx';
import { SteppedList } from '../lists/show-more.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { useCloseSheet } from '../messages/sheets.ts';
import { NoneFound, SearchBox } from './search-box.tsx';

export interface RecordPickerSheetProps<T> {
  title: string;
  records: readonly T[];
  selectedId: string | null | undefined;
  /** Those that a typed text means; each kind of record is known by something else. */
  find: (text: string) => readonly T[];
  look: (record: T) => Pick<PickerRowProps, 'leading' | 'title' | 'digits' | 'detail' | 'figure'>;
  /** For who may edit or delete: what opens that, and the words that say so. */
  more: { readonly hint: string; readonly open: (record: T) => unknown } | undefined;
  /** For who may add one, which is then the one that was looked for. */
  add: { readonly label: string; readonly open: () => Promise<{ readonly id: string } | undefined> } | undefined;
  emptyText: string;
}

/** Up to so many are found at a glance. */
const mostWithoutSearch = 6;
const shownAtFirst = 15;

export function RecordPickerSheet<T extends { readonly id: string }>(props: RecordPickerSheetProps<T>) {
  const { title, records, selectedId, find, look, more, add, emptyText } = props;
  const close = useCloseSheet();
  const [text, setText] = useState('');
  const hasSearch = records.length > mostWithoutSearch;
  const query = hasSearch ? text.trim() : '';
  const shown = query ? find(query) : records;
  const create = async (open: () => Promise<{ readonly id: string } | undefined>) => {
    const added = await open();
    if (added) close(added.id);
  };
  return (
    <AppSheetFrame title={title}>
      {hasSearch && (
        <div className="pb-12">
          <SearchBox onChanged={setText} value={text} />
        </div>
      )}
      {more && records.length > 0 && <PickerHint text={more.hint} />}
      <SteppedList
        collapsedCount={shownAtFirst}
        itemBuilder={(index) => {
          const record = shown[index]!;
          return (
            <div className="pb-8" key={record.id}>
              <PickerRow
                {...look(record)}
                onMore={more && (() => void more.open(record))}
                onPress={() => close(record.id)}
                selected={record.id === selectedId}
              />
            </div>
          );
        }}
        itemCount={shown.length}
        key={query}
      />
      {add && <NewRecordTile label={add.label} onPress={() => void create(add.open)} />}
      {!add && shown.length === 0 && <NoneFound text={emptyText} />}
    </AppSheetFrame>
  );
}
